namespace TavinWendle;

/// <summary>Sets a fresh map up, one step a frame, so that no frame takes long. The loading screen lifts on the way.</summary>
public sealed class MapLoader : Component
{
    private int m_step;
    private MapController m_mapController = null!;

    private IReadOnlyList<Action> Steps => field ??= [Prepare, LoadStory, DrawStillMap, ShowPendingRewards, ShowHero, LiftLoadingScreen, OfferMissingMap, WelcomePlayer];

    protected override void OnCreated()
    {
        m_mapController = Scene.Find<MapController>()!;
        World1Migrator.Migrate();
    }

    protected override void OnLateFrame()
    {
        if (m_step == 0)
        {
            // All other steps need what this one makes: it comes again until it succeeds.
            Prepare();
            m_step++;
        }
        else if (m_step < Steps.Count)
        {
            Steps[m_step++]();
        }
    }

    private static void Prepare()
    {
        new SceneObject("[SpecialEventStateController]").Add<SpecialEventStateController>();
        new SceneObject("[RequestsDeliveryChecker]").Add<RequestsDeliveryChecker>();
        PoolsInitializer.CreatePoolManagerInstanceIfNeeded();
        PieceFactory.Instance.Initialize();
        PoolsInitializer.InitObjectsOnMap();
    }

    private void LoadStory()
    {
        FsmController.Instance.LoadStates(new FsmIntegrityHelper());
        m_mapController.UpdateLevelsVisibilityToCorrespondBlockers();
        m_mapController.KeepHeroOnOpenRoad();
        m_mapController.FriendsPositionsController?.Init();
        EventDispatcher.Instance.Raise(new BatchStartEvent());
        TaskService.Current?.OnSceneChange();
        SceneTransition.Instanse?.StandStill();
    }

    private static void DrawStillMap() => Scene.Find<MapButchingController>()?.MakeScreenshot();

    private void ShowPendingRewards()
    {
        // The ground lies on its tiles now, and its own pictures are no longer needed.
        Screen.MakeRoom();
        m_mapController.UpdateSpecialEventLevelsCache(allowReinitLevelsEngine: true);
        m_mapController.CorrectUiTargetSendEvent();
    }

    /// <summary>The builders' boards hang by now: the view makes room for them.</summary>
    private void ShowHero()
    {
        if (!BasicIntro.IsIntro)
        {
            m_mapController.ProcessCameraScroll();
        }
    }

    private static void LiftLoadingScreen()
    {
        EventDispatcher.Instance.Raise(new StartSceneTransitionEvent { State = SceneTransitionState.Hided, Animated = true });
        PurchaseController.RestoreIfReady();
    }

    /// <summary>The player wanted a map whose pack was not there.</summary>
    private static void OfferMissingMap()
    {
        Config.Container progress = Config.UserManager.Instance;
        if (!progress.IsValueExists(UMFields.MAP_CURRENT_SCENE_NEED_TO_LOAD))
        {
            return;
        }
        Scenes scene = ScenesManager.GetSceneEnumFromString(progress.GetValue(UMFields.MAP_CURRENT_SCENE_NEED_TO_LOAD));
        StandardDialogsFactory.ShowWithTitleMessageAndOk(
            Translate("dialog.miniMap.download.title"),
            Translate("dialog.miniMap.download.message"),
            () => DialogMiniMap.CreateAndShow(storyCompleted: false, scene));
        progress.Remove(UMFields.MAP_CURRENT_SCENE_NEED_TO_LOAD);
    }

    private static void WelcomePlayer()
    {
        new SceneObject("[DailyBonusController]").Add<DailyBonusController>();
        RateAppService.Current?.Show();
        UpdatesManager.Instance.OnMapSceneLoaded();
    }
}
