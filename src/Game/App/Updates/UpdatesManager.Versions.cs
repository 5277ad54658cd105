using Backend;
using Config;

namespace TavinWendle;

public enum ClientSupportState
{
    Unknown = 0,
    NoData = 1,
    Error = 2,
    StartMessage = 3,
    EndMessage = 4,
    Completed = 5,
    Cancelled = 6,
}

public delegate void CheckClientSupportCallback(bool isDialogShowed);

// Is this version of the game still welcome, and does somebody want to help this player?
public sealed partial class UpdatesManager
{
    private const string ForcedUpdateUid = "ForcedUpdate";
    private const string CurrentVersion = "current_version";

    private bool m_isForcedUpdateCheckInProgress;

    /// <summary>Least seconds between two questions for the newest version.</summary>
    public static float FORCED_UPDATES_CHECK_TIME => Setting("ForcedUpdatesCheckTime");

    /// <summary>What the backend said last.</summary>
    public ForcedUpdateDef? PendingForcedUpdate { get; private set; }

    public ClientSupportState SupportState { get; set; }

    private static SafeDialogsQueue? Dialogs => ApplicationController.Instance?.SafeDialogsQueue;

    /// <summary>
    /// Asks whether the game itself must be updated. One that was too old is told so at once, and asks all the same: the answer may
    /// have been a slip.
    /// </summary>
    public void CheckForcedUpdate()
    {
        if (m_isForcedUpdateCheckInProgress)
        {
            return;
        }
        ReadStoredAnswer();
        ForcedUpdateDef? held = PendingForcedUpdate?.Action == ForcedUpdateAction.Forced ? PendingForcedUpdate : null;
        if (held is not null)
        {
            OnForcedUpdateDataAquired();
        }
        else if (IsTooEarly(UMFields.FORCED_REQUEST_TIMESTAMP, FORCED_UPDATES_CHECK_TIME))
        {
            EventDispatcher.Instance.Raise(new ForcedUpdateCheckCompletedEvent { Action = ForcedUpdateAction.Unknown });
            return;
        }
        m_isForcedUpdateCheckInProgress = true;
        ForcedUpdate.Get(answer =>
        {
            PendingForcedUpdate = answer ?? held;
            if (answer is not null && (held is not null || answer.Action is ForcedUpdateAction.Soft or ForcedUpdateAction.Forced))
            {
                Store(answer);
            }
            if (held is not null && PendingForcedUpdate!.Action != ForcedUpdateAction.Forced && !DialogForcedUpdate.TakeBack())
            {
                Dialogs?.Remove(ForcedUpdateUid);
            }
            OnForcedUpdateDataAquired();
        });
    }

    /// <summary>A map shows at once what cannot wait.</summary>
    public void OnMapSceneLoaded()
    {
        if (PendingForcedUpdate?.Action == ForcedUpdateAction.Forced)
        {
            Dialogs?.Remove(ForcedUpdateUid);
            DialogForcedUpdate.ShowIfPendingUpdateExists();
        }
    }

    /// <summary>Asks whether there is help for this player and offers it, in safe mode at the next quiet moment.</summary>
    public void CheckClientSupportEndShowDialogIfDataExists(
        bool safeMode, string userId, Action? onSupportDialogCancel, CheckClientSupportCallback? onComplete) => ClientSupport.Get(userId, def =>
    {
        if (def is null)
        {
            SupportState = ClientSupportState.NoData;
        }
        else if (safeMode)
        {
            Dialogs?.AddNewOrReplaceExisting(new SafeDialogsQueueItem
            {
                Uid = "ClientSupport",
                CancelOnSceneChange = false,
                CancelOnUserProgressReload = true,
                Priority = int.MaxValue,
                SceneType = SafeDialogsQueueSceneType.Main | SafeDialogsQueueSceneType.Maps,
                Action = () => DialogClientSupport.ShowStartMessage(def, onSupportDialogCancel),
            });
        }
        else
        {
            DialogClientSupport.ShowStartMessage(def, onSupportDialogCancel);
        }
        onComplete?.Invoke(def is not null && !safeMode);
    });

    // The last answer counts as long as the game is the same, and only for who still plays with a server.
    private void ReadStoredAnswer()
    {
        if (NetworkUtils.Instance.IsAtHome)
        {
            return;
        }
        Container? stored = UserManager.Instance.GetValue<Container?>(UMFields.PENDING_FORCED_UPDATE.Path, null);
        if (stored is null || !stored.IsValueExists(CurrentVersion))
        {
            return;
        }
        if (stored.GetValue(CurrentVersion, "") != Versions.GAME)
        {
            stored.Clear();
            return;
        }
        PendingForcedUpdate = new ForcedUpdateDef(
            stored.GetValue("min_version", ""), stored.GetValue("last_version", ""), stored.GetValue("soft_message", ""), stored.GetValue("forced_message", ""));
    }

    private static void Store(ForcedUpdateDef answer)
    {
        Container stored = new();
        stored.SetValue("forced_message", answer.ForcedMessage);
        stored.SetValue("soft_message", answer.SoftMessage);
        stored.SetValue("last_version", answer.LastVersion);
        stored.SetValue("min_version", answer.MinVersion);
        stored.SetValue(CurrentVersion, Versions.GAME);
        UserManager.Instance.SetValue(UMFields.PENDING_FORCED_UPDATE, stored);
    }

    private void OnForcedUpdateDataAquired()
    {
        m_isForcedUpdateCheckInProgress = false;
        if (PendingForcedUpdate is not { } answer)
        {
            return;
        }
        UserManager.Instance.SetValue(UMFields.FORCED_REQUEST_TIMESTAMP, Clock.UtcNow);
        Log.Info($"CheckForcedUpdate result: cur: {Versions.GAME}, min: {answer.MinVersion}, last: {answer.LastVersion}, action: {answer.Action}");
        if (answer.Action is ForcedUpdateAction.Soft or ForcedUpdateAction.Forced)
        {
            bool isForced = answer.Action == ForcedUpdateAction.Forced;
            Dialogs?.AddNewOrReplaceExisting(new SafeDialogsQueueItem
            {
                Uid = ForcedUpdateUid,
                CancelOnSceneChange = isForced,
                CancelOnUserProgressReload = true,
                SceneType = isForced ? SafeDialogsQueueSceneType.Main : SafeDialogsQueueSceneType.Maps,
                Action = static () => DialogForcedUpdate.ShowIfPendingUpdateExists(),
            });
        }
    }
}
