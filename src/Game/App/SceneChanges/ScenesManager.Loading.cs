namespace TavinWendle;

// The steps of a change.
public sealed partial class ScenesManager
{
    private const float PollInterval = 0.05f;

    private readonly string m_loadingUpdater = UniqueAnimationId.Get();
    private Scenes m_lastMap = Scenes.MapEngland;

    /// <summary>The one way to another scene.</summary>
    public void LoadScene(
        Scenes scene, Dictionary<GlobalParams, object>? sceneParams = null, Action? onComplete = null, float delayBeforeSwap = 0)
    {
        if (CurrentScene == Scenes.Game)
        {
            LevelUtils.SaveCurrentLevelProgress(isForceSave: true);
        }
        SafeDialogsQueue? dialogs = ApplicationController.Instance?.SafeDialogsQueue;
        dialogs?.ToggleSafeTime(false, this);
        Tweens.Sequence()
            .Delay(SceneTransition.AnimationLength)
            .Then(() =>
            {
                onComplete?.Invoke();
                Load(scene, sceneParams, delayBeforeSwap);
            })
            .Delay(delayBeforeSwap)
            .Then(() => dialogs?.ToggleSafeTime(true, this));
        EventDispatcher.Instance.Raise(new StartSceneTransitionEvent { Scene = scene, State = SceneTransitionState.Showed, Animated = true });
    }

    public void ReloadCurrentScene(Action? onComplete = null) => LoadScene(CurrentScene, SceneParams, onComplete);

    /// <summary>The loading screen tells that the new scene stands.</summary>
    public void OnLoadComplete()
    {
        InputController.Instance.ToggleInput(true, this);
        m_lastMap = IsSceneIsMap(CurrentScene) ? CurrentScene : m_lastMap;
        EventDispatcher.Instance.Raise(new SceneChangedEvent { Scene = CurrentScene });
    }

    /// <summary>
    /// A scene that can't be shown leads back: from a level to its map, from a map to the start screen and to the map before
    /// it. There the player is told.
    /// </summary>
    public void OnLoadFailed(Scenes scene)
    {
        if (scene == Scenes.Main)
        {
            Device.GiveUp(PlayerNotice.GameIsDamaged);
            return;
        }
        if (scene == GetCurrentMapScene())
        {
            SetCurrentMapScene(m_lastMap == scene ? Scenes.MapEngland : m_lastMap);
        }
        ApplicationController.Instance?.SafeDialogsQueue.AddNewOrReplaceExisting(new SafeDialogsQueueItem
        {
            Uid = "SceneLoadError",
            SceneType = SafeDialogsQueueSceneType.Main | SafeDialogsQueueSceneType.Maps,
            CancelOnSceneChange = false,
            Action = () => StandardDialogsFactory.ShowError(
                scene == Scenes.Game ? Translate("load.level.dialog.error") : BundleLoadErrorParser.BuildLocalizedMessage(new BundleLoadResult())),
        });
        CurrentScene = Scenes.Preloader;
        LoadScene(scene == Scenes.Game ? GetCurrentMapScene() : Scenes.Main);
    }

    /// <summary>From the splash to the start screen, without a loading screen.</summary>
    public IEnumerable<Wait> LoadFirstScene()
    {
        SceneLoad load = Scene.Load(nameof(Scenes.Main));
        while (!load.Done && !load.Failed)
        {
            yield return Wait.Frame;
            Log.Info($"Load Main scene: {load.Progress}");
        }
        if (load is { Failed: true, IsReplaced: false })
        {
            OnLoadFailed(Scenes.Main);
            yield break;
        }
        Log.Info("Load Main scene: Done!");
        CurrentScene = Scenes.Main;
        Device.GiveBackMemory();
    }

    /// <summary>Loads the current map, or one whose packs are there.</summary>
    public void LoadCurrentMapScene()
    {
        Scenes wanted = GetCurrentMapScene();
        Scenes chosen = BundleLoader.Instance.GetState(wanted) == BundleDefState.Completed ? wanted
            : MapUtils.GetMapInfos().Find(world => world.Scene <= wanted && BundleLoader.Instance.GetState(world.Scene) == BundleDefState.Completed)?.Scene
            ?? wanted;
        if (chosen != wanted)
        {
            Config.UserManager.Instance.SetValue(UMFields.MAP_CURRENT_SCENE_NEED_TO_LOAD, $"{wanted}");
            SetCurrentMapScene(chosen);
        }
        Load(chosen, null, 0);
    }

    private void Load(Scenes scene, Dictionary<GlobalParams, object>? sceneParams, float delayBeforeSwap)
    {
        if (IsSceneIsMap(scene))
        {
            PrepareMap(scene, sceneParams);
        }
        Scenes before = CurrentScene;
        IsReloaded = before == scene && sceneParams is not null && SceneParams == sceneParams;
        SceneParams = sceneParams;
        CurrentScene = scene;
        PoolsInitializer.ClearAll();
        PieceFactory.Instance.Clear();
        ResourcesManager.Instance.Clear();
        if (before != Scenes.Unknown)
        {
            Social.SyncController.Instance.OnSceneChange();
        }
        CornerCrossSellController.Instance?.OnSceneChange();
        SceneLoad load = Scene.Load(nameof(Scenes.Preloader));
        Tweens.Kill(m_loadingUpdater);
        Tweens.Sequence(m_loadingUpdater).Then(Poll).Delay(PollInterval).Loops(int.MaxValue);

        void Poll()
        {
            if (load.Done)
            {
                Tweens.Kill(m_loadingUpdater);
                Screen.MakeRoom();
                // What was bought just before is still shown.
                InputController.Instance.EndWithScene(typeof(SceneTransition), typeof(PurchaseService));
                ApplicationController.Instance?.SafeDialogsQueue.EndWithScene(typeof(ScenesManager));
                EventDispatcher.Instance.Raise(new SceneTransitionLoadSceneEvent
                {
                    Scene = scene, SceneParams = sceneParams, DelayBeforeSceneSwap = delayBeforeSwap,
                });
            }
        }
    }

    private void PrepareMap(Scenes scene, Dictionary<GlobalParams, object>? sceneParams)
    {
        // Coming back from a level must not take long.
        if (sceneParams is null)
        {
            UpdatesManager.Instance.ApplyPendingUpdate();
        }
        if (MapUtils.GetMapInfo(GetCurrentMapScene()) is { } world)
        {
            LevelsController.ChangeLevelsEngine(world.LevelsControllerEngineType, isInitRewards: true, isInitSpecialEventRewards: true);
        }
        if (VariantLoader.Instance is not { } loader)
        {
            return;
        }
        loader.RemoveBundles(scene);
        if (BundleLoader.Instance.IsCached(BundleName.EventGamePack) && !loader.IsLoadedPack(BundleName.EventGamePack))
        {
            BundleLoader.Instance.Load(BundleName.EventGamePack, static _ => { }, isSilent: false);
        }
    }
}
