using Backend;
using Config;

namespace TavinWendle;

// The order in which the game comes up: each step finds what the ones before have made.
public sealed partial class ApplicationController
{
    /// <summary>Without a value of its own in the settings, the advert network knows the game by this number.</summary>
    private const string AdvertAppIdKey = "AdvertSettings/AppId";

    private void Init()
    {
        ResourceTables.Load();
        LocalBackend.Open();
        ConnectToBackend();
        UserManagerInitializer.Execute();
        for (int failures = 0; !m_isInitialized; failures++)
        {
            try
            {
                OpenProgress();
                m_isInitialized = true;
            }
            catch (Exception error) when (failures < UserManager.Fallbacks)
            {
                Log.Warning($"the game can't open with this progress: {error}");
                UserManager.GoBack();
                UserManagerInitializer.ReloadAll();
            }
        }
        SetUpAdverts();
        ShowNotices();
        this.Hear<PlayerNoticeEvent>(_ => ShowNotices());
    }

    /// <summary>Everything that reads the progress. After a failure it runs again with an older one.</summary>
    private void OpenProgress()
    {
        _ = PlayingTime.Instance;
        AnalyticsController.Instance.IsEnabled = true;
        _ = GameData.Instanse;
        SocialUtils.Setup();
        UpdatesManager.Instance.CheckIntegrity();
        UpdatesManager.Instance.ApplyPendingUpdate();

        // An update may have brought another address.
        ConnectToBackend();
        LevelsController.Instance.Load(new LevelsControllerConfig { AllowInit = true, Container = UserManager.Instance });
        LevelsController.Instance.InitRewardsDictionary(true);
        PoolsInitializer.CreatePoolManagerInstanceIfNeeded();
        Timers.ReloadAllTimers();
        TaskService.Instance.SetManager(TaskManager.CreateAndInit());
        SafeDialogsQueue = new SafeDialogsQueue();
        ChallengeService.Instance.SetManager(new ChallengeManager());
        RateAppManager rateApp = new RateAppAndroidManager();
        rateApp.Init();
        RateAppService.Instance.SetManager(rateApp);
        NotificationReminderService.Instance.SetManager(new NotificationReminderManager());
        UserManager.Instance.SetValue(UMFields.FOCUS_ON, true);
        PiggyService.Instance.SetManager(new PiggyManager());
        _ = LifeController.Instance.CurrentLivesCount;
    }

    /// <summary>As soon as a screen stands and nothing else goes on, if it is still so.</summary>
    private void ShowNotices()
    {
        foreach (string key in PlayerNotice.TakeAll())
        {
            SafeDialogsQueue.AddNewOrReplaceExisting(new SafeDialogsQueueItem
            {
                Uid = key,
                CancelOnSceneChange = false,
                CancelOnUserProgressReload = false,
                SceneType = SafeDialogsQueueSceneType.Main | SafeDialogsQueueSceneType.Maps,
                Action = () =>
                {
                    if (PlayerNotice.Holds(key))
                    {
                        StandardDialogsFactory.ShowWithTitleMessageAndOk(Translate("notice.title"), Translate(key));
                    }
                },
            });
        }
    }

    private static void ConnectToBackend() => NetworkUtils.Instance.Init(new BackendSettings
    {
        Host = RunningGame.Single<BackendChoice>().Address ?? MainConfig("BackendSettings/Host"),
        Protocol = Versions.PROTOCOL,
        ClientPlatform = Device.Platform,
        GameVersion = Versions.GAME,
        Player = static () => SocialUtils.CurrentSessionProvider is { IsLoggedInRave: true } && SocialUtils.SessionUser is { } user ? (user.UserId, user.BackendToken ?? "") : null,
    });

    private static void SetUpAdverts()
    {
        SceneObject host = new("[ADManager]");
        VTIronsourceAdvertisingManager manager = host.Add<VTIronsourceAdvertisingManager>();
        host.Add<AdvertNetworkEvents>();
        AdvertisingService.Instance.SetManager(manager);
        manager.Init(new Dictionary<string, object> { ["appid"] = MainConfig(AdvertAppIdKey), ["use_logs"] = true });
        new SceneObject("[ADListner]").Add<VTAdvertisementListener>();
    }

    // The social platform is there: now everything that needs it.
    private void OnRaveInitialized(RaveInitializedEvent initialized)
    {
        Scene.Find("[PurchaseController]")?.Add<PurchaseController>();
        ChallengeService.Current?.Authenticate(false, null);
        UpdatesManager.Instance.CheckForcedUpdate();
        LocalNotificationsController.Init(false);
        SocialUtils.Init(true, static () =>
        {
            UpdatesManager.Instance.CheckClientSupportEndShowDialogIfDataExists(true, SocialUtils.SessionUser?.UserId ?? "", null, null);
            Social.SyncController.Instance.OnApplicationStart();
            AbTestController.Update();
            UpdatesManager.Instance.CheckAndDownloadUpdates();
            SignalpostEvents.SendGameLaunched();
        });
    }

    private static string MainConfig(string key) => ConfigsCache.Instance.GetConfigData("MainConfig")?.GetValue(key, "") ?? "";
}
