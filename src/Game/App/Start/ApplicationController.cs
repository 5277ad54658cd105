using Config;
using Tarnwick.Core;

namespace TavinWendle;

/// <summary>
/// The root of the running game. It brings everything up in a fixed order, and turns pause, resume, quit and the keys of
/// the device into what the game does about them.
/// </summary>
public sealed partial class ApplicationController : Component
{
    /// <summary>Seconds in which a further key is ignored.</summary>
    private const float Delay = 0.5f;

    private float m_keyCooldown;
    private DateTime m_pauseTimeStart;
    private bool m_isInitialized;

    public static ApplicationController? Instance
    {
        get => RunningGame.Single<Holder>().Controller;
        private set => RunningGame.Single<Holder>().Controller = value;
    }

    public PurchaseService? PurchaseService { get; private set; }

    public SafeDialogsQueue SafeDialogsQueue { get; private set; } = null!;

    protected override void OnCreated()
    {
        if (Scene.FindAll<ApplicationController>().Any(other => other != this))
        {
            Host.Active = false;
            Host.Destroy();
            return;
        }
        Logger.IsEnabled = true;
        Logger.AddTransport(new LoggerTransportPlinthConsole());
        Host.Keep();
        Host.Name = "[ApplicationController]";
        Init();
        Instance = this;
    }

    protected override void OnStarted()
    {
        GameAnalyticsToggler.UpdateState();
        Host.Add<QvnPolicyListner>();
        this.Hear<RaveInitializedEvent>(OnRaveInitialized);
        this.Hear<SceneTransitionEndedEvent>(OnSceneTransitionEnded);
        PurchaseService = PurchaseService.Instance;
    }

    protected override void OnFrame()
    {
        m_keyCooldown = Math.Max(-1, m_keyCooldown - Clock.Step);
        if (m_keyCooldown <= 0 && DevicePanel.Top is { } panel)
        {
            if (Input.IsPressed(KeyCode.Back))
            {
                m_keyCooldown = Delay;
                panel.OnBackKey();
            }
            return;
        }
        if (!InputController.Instance.InputEnabled || m_keyCooldown > 0)
        {
            return;
        }
        int key = Array.Find([KeyCode.Home, KeyCode.Back, KeyCode.Menu], Input.IsPressed);
        if (key == 0)
        {
            return;
        }
        m_keyCooldown = Delay;
        EventDispatcher.Instance.Raise(new HardwareButtonEvent { KeyCode = key });
        if (key == KeyCode.Back)
        {
            DialogsController.Instance.CloseLastDialogUsingBackKey();
        }
    }

    /// <summary>A progress with which a map stands is good.</summary>
    private static void OnSceneTransitionEnded(SceneTransitionEndedEvent e)
    {
        if (e.State == SceneTransitionState.Hided && ScenesManager.IsSceneIsMap(ScenesManager.Instance.CurrentScene))
        {
            UserManager.KeepGood();
        }
    }

    protected override void OnPaused(bool paused)
    {
        if (!m_isInitialized)
        {
            return;
        }
        if (paused)
        {
            GoToBackground();
        }
        else
        {
            ComeBack();
        }
    }

    protected override void OnQuit()
    {
        DialogsController.Instance.UnSubscribeEvents();
        PlayingTime.Instance.OnBackground();
        if (ScenesManager.Instance.CurrentScene == Scenes.Game)
        {
            DialogLevelFailed.GiveBackUnusedLife();
        }
        if (m_isInitialized)
        {
            RescheduleLocalNotifications();
        }
        // A phone pauses each game before it ends it. A window is just closed.
        PiggyService.Current?.TimerPause();
        UserManager.ForceSave();
        if (SocialUtils.IsInitilized)
        {
            Social.SyncController.Instance.OnImportantEvent(isForce: true);
        }
    }

    private void GoToBackground()
    {
        RescheduleLocalNotifications();
        UserManager.SetAutoSaveMode(AutoSaveMode.Immediate);
        if (SocialUtils.IsInitilized)
        {
            Social.SyncController.Instance.OnGoToBackground();
            PlayingTime.Instance.OnBackground();
        }
        m_pauseTimeStart = Clock.LocalNow;
        PiggyService.Current?.TimerPause();
    }

    private void ComeBack()
    {
        UserManager.SetAutoSaveMode(AutoSaveMode.Delayed);
        LocalNotificationsController.UnscheduleAll();
        if (SocialUtils.IsInitilized)
        {
            UpdatesManager.Instance.CheckAndDownloadUpdates();
            UpdatesManager.Instance.CheckForcedUpdate();
            Social.SyncController.Instance.OnGoToForeground();
        }
        UpdatesManager.Instance.CheckForcedUpdate();
        UserManager.Instance.SetValue(UMFields.FOCUS_ON, true);
        EventDispatcher.Instance.Raise(new UpdateAfterFocusEvent { NoFocusTime = (float)(Clock.LocalNow - m_pauseTimeStart).TotalSeconds });
        PiggyService.Current?.TimerResume();
        SignalpostEvents.SendGameResumed();
    }

    private static void RescheduleLocalNotifications()
    {
        LocalNotificationsController.UnscheduleAll();
        LifeController.Instance.ScheduleNotifications();
        LocalNotificationsController.ScheduleDays();
    }

    private sealed class Holder
    {
        public ApplicationController? Controller { get; set; }
    }
}
