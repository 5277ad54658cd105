using Config;
using TavinWendle;
using TavinWendle.Engine;

namespace Social;

/// <summary>
/// Keeps a copy of the progress with the game's backend. While another installation's copy waits there, nothing writes
/// over it until the player has chosen between the two.
/// </summary>
public sealed partial class SyncController
{
    private readonly float MIN_DELAY_BEFORE_CHECK_ON_GO_TO_FOREGROUND = Setting("MinDelayBeforeCheckOnForeground");

    // The copy that is known there is this installation's own, or the player has chosen.
    private bool m_flagLocalValid;

    // It is known how the copies stand.
    private bool m_flagRequestCompleted;
    private bool m_isSendInProgress;

    // One sending follows the other, so that the newest progress is the last to arrive.
    private bool m_isSendWanted;
    private bool m_isChosenWanted;
    private DateTime m_lastCheckAfterGoToForeground;
    private SyncStatus m_syncStatus;

    // An answer for a player who has logged out meanwhile tells nothing about the one who plays now, and one from before the last
    // sending nothing about the copy that lies there now.
    private int m_session;

    // The copy that the player has decided against, until the backend has the other one.
    private PendingProgress? m_declinedCopy;

    // Whose game the backend was last asked about, and as which installation's.
    private (string Account, string InstallId)? m_player;

    // The same at his logout, with the game. Its last moves may not have been sent.
    private (string Account, string InstallId, string Game)? m_leftGame;

    public SyncController() => LeakWatcher.Watch(this);

    public static SyncController Instance => RunningGame.Single<SyncController>();

    /// <summary>The copy that waits for the player's choice, or nothing.</summary>
    public PendingProgress? PendingProgress { get; private set; }

    /// <summary>The key of the words that tell what went wrong last, or nothing.</summary>
    public string? LastError { get; private set; }

    public SyncStatus GetSyncStatus() => m_syncStatus;

    public void OnApplicationStart() => Check();

    public void OnLogin() => Check();

    public void OnLogout()
    {
        if (m_player is var (account, installId))
        {
            m_leftGame = (account, installId, PlayedGame.Current);
            m_player = null;
        }
        m_session++;
        PendingProgress = null;
        m_declinedCopy = null;
        m_flagLocalValid = false;
        m_flagRequestCompleted = false;
        m_isSendInProgress = m_isSendWanted = m_isChosenWanted = false;
        m_lastDownloadTime = DateTime.MinValue;
        ChangeSyncStatus(SyncStatus.Unknown);
    }

    public void OnSceneChange()
    {
        if (!m_flagRequestCompleted)
        {
            Check();
        }
    }

    public void OnGoToBackground() => SendOrCheck(force: false);

    public void OnGoToForeground()
    {
        if (SecondsSince(m_lastCheckAfterGoToForeground) >= MIN_DELAY_BEFORE_CHECK_ON_GO_TO_FOREGROUND)
        {
            m_lastCheckAfterGoToForeground = Clock.UtcNow;
            m_flagLocalValid = false;
            m_flagRequestCompleted = false;
            Check();
        }
    }

    /// <summary>Something worth keeping has happened. By force it is sent at once; it still never writes over another copy.</summary>
    public void OnImportantEvent(bool isForce = false) => SendOrCheck(isForce);

    /// <summary>Bought goods go into the account soon. A copy that waits there still waits: the backend refuses to write over it.</summary>
    public void OnInappPurchase()
    {
        m_flagLocalValid = true;
        Send(force: false);
    }

    /// <summary>The player keeps the progress of this device, and not the copy that he was shown.</summary>
    public void OnSyncToLocal(PendingProgress copy) => SendChosen(copy);

    /// <summary>The player has taken the copy, which is the progress of this device now.</summary>
    public void OnSyncToCloud(PendingProgress copy) => SendChosen(copy);

    /// <summary>Asks whether another copy waits.</summary>
    public void Check()
    {
        if (!SocialUtils.IsReady || !SocialUtils.IsLoggedInRave)
        {
            ChangeSyncStatus(SyncStatus.NoData);
        }
        else if (TakeUpLeftGame())
        {
            Send(force: true);
        }
        else if (!m_flagRequestCompleted)
        {
            LookAgain(static () => { });
        }
    }

    /// <summary>The player may have gone on elsewhere since the copy was found. Calls back if one waits.</summary>
    public void LookAgain(Action onFound)
    {
        SyncStatus before = m_syncStatus;
        ChangeSyncStatus(SyncStatus.Loading);
        int session = m_session;
        DownloadProgress((status, progress) =>
        {
            OnChecked(session, before, status, progress);
            if (PendingProgress is not null)
            {
                onFound();
            }
        });
    }

    /// <summary>Sends the progress; by force without a look at when it was last sent.</summary>
    public void Send(bool force) => Send(force, isChosen: false);

    private static float Setting(string name) => ConfigsCache.Instance.GetConfigData("MainConfig")?.GetValue($"SyncSettings/{name}", 0) ?? 0;

    private static double SecondsSince(DateTime time) => (Clock.UtcNow - time).TotalSeconds;

    private void SendOrCheck(bool force)
    {
        if (m_flagRequestCompleted || force)
        {
            Send(force);
        }
        else
        {
            Check();
        }
    }

    private void SendChosen(PendingProgress copy)
    {
        m_flagLocalValid = true;
        m_declinedCopy = copy;
        PendingProgress = null;
        Send(force: true, isChosen: true);
    }

    private void Send(bool force, bool isChosen)
    {
        if (!SocialUtils.IsLoggedInRave || (!force && (!m_flagLocalValid || m_isSendInProgress)))
        {
            return;
        }
        if (m_isSendInProgress)
        {
            m_isSendWanted = true;
            m_isChosenWanted |= isChosen;
            return;
        }
        SyncStatus before = m_syncStatus;
        ChangeSyncStatus(SyncStatus.Loading);
        m_isSendInProgress = true;
        int session = m_session;
        UploadProgress(force, isChosen, (status, progress) => OnSent(session, before, isChosen, status, progress));
    }

    private void OnChecked(int session, SyncStatus before, SyncControllerDownloadRequestStatus status, PendingProgress progress)
    {
        if (session != m_session)
        {
            return;
        }
        m_flagRequestCompleted |= status is SyncControllerDownloadRequestStatus.Same or SyncControllerDownloadRequestStatus.Empty or SyncControllerDownloadRequestStatus.Available;
        switch (status)
        {
            case SyncControllerDownloadRequestStatus.Same or SyncControllerDownloadRequestStatus.Empty:
                KnownCopy.Mark = progress.Mark;
                Settle(null);
                break;
            case SyncControllerDownloadRequestStatus.Available when IsDeclined(progress) || IsThisGame(progress):
                SendChosen(progress);
                break;
            case SyncControllerDownloadRequestStatus.Available:
                Settle(progress);
                break;
            case SyncControllerDownloadRequestStatus.Fail:
                PendingProgress = null;
                m_flagRequestCompleted = false;
                ChangeSyncStatus(SyncStatus.Error);
                break;
            case SyncControllerDownloadRequestStatus.Cancelled:
                ChangeSyncStatus(before);
                break;
        }
    }

    private void OnSent(int session, SyncStatus before, bool wasChosen, SyncControllerUploadRequestStatus status, PendingProgress progress)
    {
        if (session != m_session)
        {
            return;
        }
        m_isSendInProgress = false;
        if (status == SyncControllerUploadRequestStatus.Ok)
        {
            // What is sent next goes on from this copy.
            m_session++;
            m_flagRequestCompleted = m_flagLocalValid = true;
            m_declinedCopy = null;
            KnownCopy.OnArrived(progress.Mark);
        }
        if (m_isSendWanted && (status != SyncControllerUploadRequestStatus.Conflict || m_isChosenWanted))
        {
            bool isChosen = m_isChosenWanted;
            m_isSendWanted = m_isChosenWanted = false;
            Send(force: true, isChosen);
            return;
        }
        m_isSendWanted = false;
        switch (status)
        {
            case SyncControllerUploadRequestStatus.Ok:
                Settle(null);
                break;

            // Only the mark is new, or not even that: he has answered already.
            case SyncControllerUploadRequestStatus.Conflict
                when (!wasChosen || progress.Mark != m_declinedCopy?.Mark) && (IsDeclined(progress) || IsThisGame(progress)):
                SendChosen(progress);
                break;
            case SyncControllerUploadRequestStatus.Conflict:
                Settle(progress);
                if (wasChosen)
                {
                    // He has played on elsewhere before he answered, so he hasn't seen this game yet.
                    DialogSync.CreateAndShow(DialogSyncDef.ForWaitingCopy(), doNotShowErrorMessagebox: false);
                }
                break;
            case SyncControllerUploadRequestStatus.Fail:
                ChangeSyncStatus(SyncStatus.Error);
                break;
            case SyncControllerUploadRequestStatus.Cancelled:
                ChangeSyncStatus(before);
                break;
        }
    }

    /// <summary>The choice was made while the backend did not answer, and nobody has played elsewhere since.</summary>
    private bool IsDeclined(PendingProgress waiting) => waiting.ConfigText == m_declinedCopy?.ConfigText;

    /// <summary>Whoever logs out and in again without playing on is still the installation whose copy lies there.</summary>
    private bool TakeUpLeftGame()
    {
        if (m_leftGame is not var (account, installId, game))
        {
            return false;
        }
        m_leftGame = null;
        if (SocialUtils.SessionUser?.UserId != account || PlayedGame.Current != game)
        {
            return false;
        }
        UserManager.Instance.SetValue(UMFields.INSTALL_ID, installId);
        return true;
    }

    /// <summary>The very game of this device waits there: only the installation has another name.</summary>
    private static bool IsThisGame(PendingProgress waiting) => PlayedGame.Describe(waiting.ConfigText!) == PlayedGame.Current;

    private void Settle(PendingProgress? waiting)
    {
        PendingProgress = waiting;
        m_flagLocalValid = waiting is null;
        ChangeSyncStatus(waiting is null ? SyncStatus.NoData : SyncStatus.DataAvailable);
    }

    private void ChangeSyncStatus(SyncStatus status)
    {
        m_syncStatus = status;
        EventDispatcher.Instance.Raise(new SyncStatusChangedEvent { SyncStatus = status });
    }
}
