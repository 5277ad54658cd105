using Config;

namespace TavinWendle;

/// <summary>
/// The start screen. It waits until the social platform and the packs are ready, then for the player, and leads to the
/// first level or to the present map.
/// </summary>
public class MainScreenController : Component
{
    private const string BackgroundTemplate = "MainScreen/MainSceneBackground";
    private const string GameLaunchPack = "gameLaunch";
    private const string FirstLevel = "1";

    private SmartLoginController? m_smartLoginController;
    private int m_frame;
    private bool m_stayOnMainAfterLoading;
    private bool m_isGenericBundlesLoaded;
    private bool m_isGameLaunchPackLoadingInProgress;
    private bool m_isBundlesDownloadForCurrentMapSceneInProgress;
    private bool m_isBundleLoadErrorDisplayed;
    private bool m_isPlayCalled;
    private bool m_isPlayAwaited;

    [Required, Doc("Shows the version of the game.")]
    public Text TextVersion { get; set; } = null!;

    [Required, Doc("Leads to the player's account.")]
    public BtnConnect BtnConnect { get; set; } = null!;

    private static SafeDialogsQueue? Queue => ApplicationController.Instance?.SafeDialogsQueue;

    private static Scenes CurrentMap => ScenesManager.Instance.GetCurrentMapScene();

    public static bool IsFirstLevelCompleted() =>
        LevelsController.Instance is not EnglandLevelsControllerEngine levels || levels.IsStageCompleted(FirstLevel, 1);

    public void OnBtnPlayClick()
    {
        GameSoundManager.PlayButtonClickEffect();
        Play();
    }

    /// <summary>Tries the store out.</summary>
    public void OnDebugClick()
    {
        if (DeveloperSwitch.IsOn)
        {
            PurchaseController.sharedInstance?.processBeginPurchaseByIndex(1);
        }
    }

    public void Play()
    {
        if (m_isPlayCalled)
        {
            return;
        }
        if (VariantLoader.Instance is { } loader && !(loader.IsCommonLoaded && loader.IsLoadedPackForScene(CurrentMap)))
        {
            // Whoever is quicker than the packs waits for them.
            m_isPlayAwaited = true;
            ShowLoading(SceneTransitionState.Showed, animated: true);
            return;
        }
        SceneTransition.Instanse?.SetLoadingModeToNormal();
        m_isPlayCalled = true;
        if (IsFirstLevelCompleted())
        {
            ScenesManager.Instance.LoadScene(CurrentMap);
        }
        else
        {
            UserManager.Instance.SetValue(UMFields.MAP_IS_INTRO_COMPLETED, true);
            ScenesManager.Instance.LoadScene(Scenes.Game, new Dictionary<GlobalParams, object>
            {
                [GlobalParams.Level] = FirstLevel,
                [GlobalParams.Stage] = "1",
            });
        }
        Queue?.ToggleSafeTime(true, this);
    }

    protected override void OnCreated() => Queue?.ToggleSafeTime(false, this);

    protected override void OnStarted()
    {
        this.Hear<BundlesLoadedEvent>(OnBundlesLoaded);
        this.Hear<RaveInitializedEvent>(OnRaveInitialized);
        this.Hear<RaveInitializationStuckEvent>(OnRaveStuck);
        TextVersion.Value = "v" + Versions.GetUserFriendlyGameVersion();
        // It stands behind everything from the first frame on, however late the platform is.
        if (ResourcesManager.Instance.Load<SceneObject>(BackgroundTemplate, allowCache: true) is { } background)
        {
            background.Copy(Host.Parent).Index = 0;
        }
        if (SocialUtils.IsInitilized)
        {
            BuildInterface();
        }
        else
        {
            this.Hear<SocialInitEvent>(OnSocialInit);
        }
        CheckReadiness();
    }

    /// <summary>The coins for a name still fly to their counter. Whoever taps a button meanwhile need not do so again.</summary>
    protected override void OnFrame()
    {
        if (!InputController.Instance.InputEnabled && DialogsController.Instance.GetCountDialogs() == 0 && Input.Touches is [{ Phase: TouchPhase.Began } touch, ..])
        {
            new TapWhileWindowsMove(touch.Position, null).Keep();
        }
    }

    // The second frame is the first in which everybody has started.
    protected override void OnLateFrame()
    {
        if (m_frame == 2 || ++m_frame != 2 || RaveController.Instance is not { IsInitialized: true } || VariantLoader.Instance is not { IsCommonLoaded: true })
        {
            return;
        }
        if (m_stayOnMainAfterLoading && !m_isBundlesDownloadForCurrentMapSceneInProgress && !m_isGameLaunchPackLoadingInProgress)
        {
            ShowLoading(SceneTransitionState.Hided, animated: false);
        }
    }

    protected override void OnDestroyed()
    {
        m_smartLoginController?.OnDestroy();
    }

    protected virtual void CompleteInitialization()
    {
        bool isMapLoaded = VariantLoader.Instance!.IsLoadedPackForScene(CurrentMap);
        if (isMapLoaded && (m_isGenericBundlesLoaded || BundleLoader.Instance.IsCached(GameLaunchPack)))
        {
            if (!m_stayOnMainAfterLoading || m_isPlayAwaited)
            {
                Play();
                return;
            }
            ShowLoading(SceneTransitionState.Hided, animated: true);
            Queue?.ToggleSafeTime(true, this);
            SignalpostEvents.SendLoadGame();
        }
        else if (m_isBundlesDownloadForCurrentMapSceneInProgress)
        {
            return;
        }
        else if (!isMapLoaded)
        {
            LoadCurrentMap();
        }
        else if (!m_isGenericBundlesLoaded)
        {
            LoadGameLaunchPack();
        }
    }

    private void BuildInterface()
    {
        // The social layer reports twice.
        if (m_stayOnMainAfterLoading)
        {
            return;
        }
        m_stayOnMainAfterLoading = true;
        int bonus = GameData.Instanse.LoginBonus;
        m_smartLoginController = new SmartLoginController
        {
            LoginReward = new LoginReward { Rewards = [new Price(CurrencyType.Coin, bonus)], ForSocialOnly = true },
        };
        BtnConnect.Init(m_smartLoginController, BtnConnectLocation.Main, false, bonus, "main_screen");
    }

    private void LoadCurrentMap()
    {
        m_isBundlesDownloadForCurrentMapSceneInProgress = true;
        Scenes map = CurrentMap;
        // What lies on this machine is there before the player has found the button.
        if (map != Scenes.MapEngland && !BundleLoader.Instance.IsCached(map))
        {
            if (SceneTransition.Instanse is not { Panel.IsActive: true })
            {
                ShowLoading(SceneTransitionState.Showed, animated: true);
            }
            SceneTransition.Instanse?.SetLoadingModeToBundle($"{BundleName.KeyByScene(map)}");
        }
        VariantLoader.Instance!.LoadBundlesForCurrentMap(map, false, () => m_isBundlesDownloadForCurrentMapSceneInProgress = false);
    }

    private void LoadGameLaunchPack()
    {
        if (m_isGameLaunchPackLoadingInProgress)
        {
            return;
        }
        m_isGameLaunchPackLoadingInProgress = true;
        ShowLoading(SceneTransitionState.Showed, animated: false);
        SceneTransition.Instanse?.SetLoadingModeToBundle(GameLaunchPack);
        BundleLoader.TryLoadSizeForPack(GameLaunchPack);
        BundleLoader.Instance.Load(GameLaunchPack, _ =>
        {
            SceneTransition.Instanse?.SetLoadingModeToNormal();
            ShowLoading(SceneTransitionState.Showed, animated: false);
            m_isGenericBundlesLoaded = true;
            CompleteInitialization();
        }, false);
    }

    private void CheckReadiness()
    {
        if (SocialUtils.IsInitilized && RaveController.Instance is { IsInitialized: true } && VariantLoader.Instance is { IsCommonLoaded: true })
        {
            CompleteInitialization();
        }
    }

    private void OnRaveInitialized(RaveInitializedEvent initialized) => CheckReadiness();

    private void OnRaveStuck(RaveInitializationStuckEvent stuck)
    {
        ShowLoading(SceneTransitionState.Hided, animated: false);
        DialogRaveInitializationStuck.CreateAndShow();
    }

    private void OnSocialInit(SocialInitEvent initialized)
    {
        if (SocialUtils.IsInitilized)
        {
            BuildInterface();
            CheckReadiness();
        }
    }

    private void OnBundlesLoaded(BundlesLoadedEvent loaded)
    {
        if (loaded.IsCommon || (!loaded.IsSilent && loaded.Result is { IsOk: true }))
        {
            CheckReadiness();
        }
        else if (!loaded.IsSilent && (loaded.Result is not null || loaded.TargetScene != Scenes.MapEngland))
        {
            ReportFailure(loaded.Result);
        }
    }

    private void ReportFailure(BundleLoadResult? result)
    {
        ShowLoading(SceneTransitionState.Hided, animated: true);
        bool isOnline = NetworkUtils.Instance.CheckInternetConnection();
        if (m_isBundleLoadErrorDisplayed || (result is null && isOnline))
        {
            return;
        }
        m_isBundleLoadErrorDisplayed = true;
        if (isOnline || PackCache.Current.IsProgramDamaged)
        {
            ShowError("common.title.error", BundleLoadErrorParser.BuildLocalizedMessage(result ?? new BundleLoadResult()));
        }
        else
        {
            ShowError("internet.dialog.title", Translate("internet.dialog.unsuccessConnection.message"));
        }
    }

    private void ShowError(string titleKey, string message) => StandardDialogsFactory.ShowWithTitleMessageAndButton(
        Translate(titleKey), message, Translate("common.btn.tryagain"), false, TryAgain, TryAgain);

    private void TryAgain()
    {
        m_isBundleLoadErrorDisplayed = false;
        CheckReadiness();
    }

    /// <summary>Once the next scene is on its way, the loading screen belongs to that one, whatever still gets ready here.</summary>
    private void ShowLoading(SceneTransitionState state, bool animated)
    {
        if (!m_isPlayCalled)
        {
            EventDispatcher.Instance.Raise(new StartSceneTransitionEvent { State = state, Animated = animated });
        }
    }
}
