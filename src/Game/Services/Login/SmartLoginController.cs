/*
 * Carries a player through a login: a press on the button starts it, events report how it went,
 * and the state of the sync decides whether the reward is paid now or a dialog comes first. The
 * constructor attaches handlers to the shared EventDispatcher, and OnDestroy must take them off
 * again. OnLogInEvent and OnSyncStatusChangedEvent both end in ProcessSyncStatus, which closes the
 * loading dialog and pays through ProvideLoginReward. Views keep themselves registered in m_views,
 * and UpdateViews tells them afresh whether somebody is logged in to Rave.
 */
using Config;
using Social;

namespace TavinWendle;

/// <summary>What the first login pays.</summary>
public sealed class LoginReward
{
    /// <summary>
    /// ProvideLoginReward changes this very list before it pays: entries in lives go out, and one
    /// with the missing number comes in. With room for 5 lives and 3 left, 5 lives become 2; with
    /// none missing they are gone.
    /// </summary>
    public List<Price> Rewards = [];
    /// <summary>
    /// When set, a login without a social network pays nothing and leaves the bonus unused, so a
    /// later social login can still bring it.
    /// </summary>
    public bool ForSocialOnly;
}

/// <summary>
/// Leads a login from the button to its reward, and keeps the views of one screen up to date. The screen ends it with
/// OnDestroy.
/// </summary>
public sealed partial class SmartLoginController
{
    private readonly List<ISmartLoginClient> m_views = [];

    public SmartLoginController()
    {
        LeakWatcher.Watch(this);
        EventDispatcher events = EventDispatcher.Instance;
        events.AddListener<SocialLogInEvent>(OnLogInEvent);
        events.AddListener<SocialLogOutEvent>(OnLogOutEvent);
        events.AddListener<SocialLogInErrorEvent>(OnSocialLogInErrorEvent);
        events.AddListener<SocialLogInCancelledEvent>(OnSocialLogInCancelledEvent);
        events.AddListener<RaveInitializedEvent>(OnRaveInitializedEvent);
        events.AddListener<LocalizationChangedEvent>(OnLocalizationChangedEvent);
    }

    public LoginReward? LoginReward { get; set; }

    public void RegisterView(ISmartLoginClient view)
    {
        if (!m_views.Contains(view))
        {
            m_views.Add(view);
            UpdateViews();
        }
    }

    public void DeregisterView(ISmartLoginClient view) => m_views.Remove(view);

    public void LoginButtonClick(bool forceSocial, string analytics)
    {
        GameSoundManager.PlayButtonClickEffect();
        if (!SocialUtils.CheckForInternetConnection(isShowDialog: true))
        {
            return;
        }
        if (!SocialUtils.IsInitilized)
        {
            StandardDialogsFactory.ShowError(Translate("dlg.rave.init.error.message"));
        }
        else if (SocialUtils.IsLoggedInSocial)
        {
            ManageButtonClick();
        }
        else if (forceSocial || !SocialUtils.IsLoggedInRave)
        {
            // Stays up until an event answers: ProcessSyncStatus, an error, a cancellation or a
            // logout hides it.
            DialogLoading.CreateAndShow();
            SocialUtils.ConnectSocialButtonClick(forceSocial, analytics);
        }
    }

    public void ManageButtonClick()
    {
        DialogLoading.CreateAndShow();

        // He may be about to play on elsewhere, or to make room for somebody else.
        SyncController.Instance.OnImportantEvent(isForce: true);
        SocialUtils.ManageProfile(() =>
        {
            DialogLoading.Hide();
            UpdateViews();
        });
    }

    public void OnDestroy()
    {
        EventDispatcher events = EventDispatcher.Instance;
        events.RemoveListener<SocialLogInEvent>(OnLogInEvent);
        events.RemoveListener<SocialLogOutEvent>(OnLogOutEvent);
        events.RemoveListener<SocialLogInErrorEvent>(OnSocialLogInErrorEvent);
        events.RemoveListener<SocialLogInCancelledEvent>(OnSocialLogInCancelledEvent);
        events.RemoveListener<RaveInitializedEvent>(OnRaveInitializedEvent);
        events.RemoveListener<LocalizationChangedEvent>(OnLocalizationChangedEvent);
        // Attached only while a login waits for its data, so it may still be there when the screen
        // goes.
        events.RemoveListener<SyncStatusChangedEvent>(OnSyncStatusChangedEvent);
    }

    private void OnRaveInitializedEvent(RaveInitializedEvent initialized)
    {
        UpdateViews();
        if (!SocialUtils.IsRaveUserExistsButNotConnectedToBackend)
        {
            return;
        }
        // Nobody pressed a button here, so without a connection it stays silent, where
        // LoginButtonClick asks for a dialog.
        if (NetworkUtils.Instance.CheckInternetConnection())
        {
            SocialUtils.ProcessRaveLogin(automatic: true, "automatic");
        }
    }

    private void OnLogInEvent(SocialLogInEvent loggedIn)
    {
        UpdateViews();
        SyncStatus status = SyncController.Instance.GetSyncStatus();
        if (status is SyncStatus.Unknown or SyncStatus.Loading or SyncStatus.NoData)
        {
            // Attached before OnLogin, so that a change of status during that call isn't missed.
            EventDispatcher.Instance.AddListener<SyncStatusChangedEvent>(OnSyncStatusChangedEvent);
        }
        if (status is SyncStatus.Unknown or SyncStatus.NoData)
        {
            SyncController.Instance.OnLogin();
            // OnLogin may have moved the status on, so it is read again; Loading then leaves the
            // rest to the listener.
            status = SyncController.Instance.GetSyncStatus();
        }
        ProcessSyncStatus(status);
    }

    private void OnSyncStatusChangedEvent(SyncStatusChangedEvent changed) => ProcessSyncStatus(changed.SyncStatus);

    // One login can come here twice; what has been done once is not done again.
    private void ProcessSyncStatus(SyncStatus status)
    {
        if (status == SyncStatus.Loading)
        {
            return;
        }
        // With any status but Loading the waiting is over, so later changes of the sync no longer
        // come here.
        EventDispatcher.Instance.RemoveListener<SyncStatusChangedEvent>(OnSyncStatusChangedEvent);
        DialogLoading.Hide();
        if (status == SyncStatus.DataAvailable)
        {
            // The choice comes first; the dialog pays afterwards.
            UserManager.Instance.SetValue(UMFields.FIRST_RAVE_LOGIN, true);
            UpdateViews();
            DialogSync.CreateAndShow(DialogSyncDef.ForWaitingCopy(this), doNotShowErrorMessagebox: false);
            return;
        }
        // The flag lets the event out once; a login that found data to choose from has set it
        // already and sends none.
        if (!UserManager.Instance.GetValue(UMFields.FIRST_RAVE_LOGIN) && SocialUtils.IsLoggedInRave)
        {
            AnalyticsEvents.SendFirstLoginEvent();
            UserManager.Instance.SetValue(UMFields.FIRST_RAVE_LOGIN, true);
        }
        ProvideLoginReward(static _ => { });
    }

    private void OnSocialLogInErrorEvent(SocialLogInErrorEvent failed)
    {
        UpdateViews();
        DialogLoading.Hide();
        string error = failed.Error ?? "";
        // Giving up is no failure to be shown. It is looked for first, so a text like "Canceled
        // after timeout" opens no dialog, though it speaks of a timeout too.
        if (error.Contains("cancelled", StringComparison.OrdinalIgnoreCase) || error.Contains("canceled", StringComparison.OrdinalIgnoreCase))
        {
            return;
        }
        if (error.Length == 0 || error.Contains("timeout", StringComparison.OrdinalIgnoreCase)
            || error.Contains("CONNECTION_FAILURE", StringComparison.OrdinalIgnoreCase))
        {
            StandardDialogsFactory.ShowNoInternetError();
        }
        else
        {
            StandardDialogsFactory.ShowError(error);
        }
    }

    private void OnSocialLogInCancelledEvent(SocialLogInCancelledEvent cancelled) => DialogLoading.Hide();

    private void OnLogOutEvent(SocialLogOutEvent loggedOut)
    {
        DialogLoading.Hide();
        UpdateViews();
    }

    private void OnLocalizationChangedEvent(LocalizationChangedEvent changed) => UpdateViews();

    private void UpdateViews()
    {
        bool isLoggedIn = SocialUtils.IsLoggedInRave;
        // A copy is walked, because a view may register or deregister while it is toggled, and a
        // changed list would break the loop.
        foreach (ISmartLoginClient view in m_views.ToArray())
        {
            if (isLoggedIn)
            {
                view.ToggleToLoggedState();
            }
            else
            {
                view.ToggleToNotLoggedState();
            }
        }
    }
}
