using System.Globalization;
using Config;

namespace TavinWendle;

// What a level has paid is handed over. The winning screen has shown it, so nobody has to ask for it again: it flies.
public sealed partial class MapController
{
    private const float SecondsBeforeFlights = 0.1f;

    private InputLocks? m_locks;
    private bool m_isHandingOver;

    private InputLocks Locks => m_locks ??= new InputLocks(this);

    private static ReturnToMapDef? GetPendingReward()
    {
        List<Price>? rewards = null;
        LevelDef? level = ReadPending(UMFields.PENDING_CLAIM_LEVEL);
        if (level is not null)
        {
            rewards = ListPriceJsonHelper.Deserialize(Progress.GetValue(UMFields.PENDING_CLAIM_REWARD, ""));
        }
        else if ((level = ReadPending(UMFields.PENDING_REWARD)) is { } old)
        {
            rewards = LevelsController.Instance.GetRewardForLevel(old.Id, old.Stage);
        }
        return level is { } won ? new ReturnToMapDef { LevelId = won.Id, Stage = won.Stage, IsCompleted = true, Rewards = rewards } : null;
    }

    /// <summary>Reads "level@stage". Anything else is dropped.</summary>
    private static LevelDef? ReadPending(Key<string> key)
    {
        string text = Progress.GetValue(key, "");
        if (text.Length == 0)
        {
            return null;
        }
        if (text.Split('@') is [{ Length: > 0 } level, { } stage] && int.TryParse(stage, NumberStyles.None, CultureInfo.InvariantCulture, out int number))
        {
            return new LevelDef(level, number);
        }
        Progress.Remove(key);
        return null;
    }

    /// <summary>Another map may show while the reward of a level elsewhere waits.</summary>
    private bool HasPlaceFor(ReturnToMapDef def) =>
        (PlayerAvatar.IsVisible && PlayerAvatar.CurrentPosition == def.LevelId) || GetLevelButton(def.LevelId) is not null;

    /// <summary>Answers whether the level lies on this map.</summary>
    private bool HandOver(ReturnToMapDef def)
    {
        if (!HasPlaceFor(def))
        {
            return false;
        }
        m_isHandingOver = true;
        DialogsQueue?.ToggleSafeTime(false, this);
        // Whoever spoke already will speak again at the next step of the story.
        foreach (DialogRebuild bubble in Scene.FindAll<DialogRebuild>())
        {
            bubble.Withdraw();
        }
        Locks.Take();
        TouchCameraControl.ForceEnableTouch = true;
        Progress.Remove(UMFields.PENDING_REWARD);
        Progress.Remove(UMFields.PENDING_CLAIM);
        RememberDelivery(def);
        Later(SecondsBeforeFlights, () => ResourcesDelivery(def, skipped =>
        {
            Locks.GiveBack();
            Progress.SetValue(UMFields.PENDING_DELIVERY_CALLBACK, "");
            AfterResourcesDelivery(def, skipped);
            UserManager.ForceSave();
            ReleaseDialogs();
        }));
        return true;
    }

    /// <summary>If the game ends now, the next one goes on behind the flights.</summary>
    private static void RememberDelivery(ReturnToMapDef def)
    {
        Progress.SetValue(UMFields.PENDING_DELIVERY_CALLBACK, $"{def.LevelId}@{def.Stage}");
        UserManager.ForceSave();
    }

    /// <summary>Waiting dialogs must not wait for ever, also if the map goes meanwhile.</summary>
    private void ReleaseDialogs()
    {
        if (m_isHandingOver)
        {
            m_isHandingOver = false;
            DialogsQueue?.ToggleSafeTime(true, this);
        }
    }
}
