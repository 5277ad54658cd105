using System.Globalization;

namespace TavinWendle;

/// <summary>Opens a level or the map without splash and start screen, for whoever works on it.</summary>
public sealed class LevelShortcut : Component
{
    private string m_level = "";
    private int m_stage;
    private bool m_isLoadingMap;
    private bool m_isForMap;

    /// <summary>Opens the level as soon as the program has loaded what all levels need.</summary>
    public static void OpenAfterStart(string level, int stage)
    {
        LevelShortcut shortcut = new SceneObject("[LevelShortcut]").Add<LevelShortcut>();
        (shortcut.m_level, shortcut.m_stage) = (level, stage);
        shortcut.Host.Keep();
    }

    /// <summary>Opens the map as soon as the program has loaded it, with everything as if the player had come to that level.</summary>
    public static void OpenMapAfterStart(string reachedLevel)
    {
        LevelShortcut shortcut = new SceneObject("[LevelShortcut]").Add<LevelShortcut>();
        (shortcut.m_level, shortcut.m_isForMap) = (reachedLevel, true);
        shortcut.Host.Keep();
    }

    /// <summary>Opens a level in the place of the present scene. All packs must be there.</summary>
    public static void Open(string level, int stage)
    {
        EnterLandOf(level);
        ScenesManager.Instance.CurrentScene = Scenes.Game;
        ScenesManager.Instance.SceneParams = Parameters(level, stage);
        Scene.Load(nameof(Scenes.Game));
    }

    protected override void OnFrame()
    {
        if (Scene.Find<UISplashController>() is { } splash)
        {
            splash.Enabled = false;
        }
        if (!m_isLoadingMap && VariantLoader.Instance is { IsCommonLoaded: true } packs)
        {
            // The level leads back to its map.
            m_isLoadingMap = true;
            EnterLandOf(m_level);
            packs.LoadBundlesForCurrentMap(ScenesManager.Instance.GetCurrentMapScene(), isSilent: true, () => Run(LoadLevel()));
        }
    }

    private IEnumerable<Wait> LoadLevel()
    {
        if (SceneTransition.Instanse is null)
        {
            // It hears of a change of scene from the next frame on.
            Library.Current.Template("LoadingScreen")!.Copy();
            yield return Wait.Frame;
        }
        if (m_isForMap)
        {
            // Only the newest land has tasks of the story.
            for (int world = 1; world < LevelUtils.GetWorldFromLevelId(m_level); world++)
            {
                Config.UserManager.Instance.SetValue(UMFields.LEVELS_LAST_UNLOCKED(MapUtils.GetMapInfo(world)!.WorldName), 1);
            }
            // Without it the next start would begin with the very first level.
            EnterLandOf("1");
            LevelsController.Instance.SetStageCompleted("1", 1, 0);
            EnterLandOf(m_level);
            LevelData? skipped = LevelsController.Instance.GetLastUnlockedLevel();
            CheatSheetLevelsController.ForceUnlockLevel(m_level);
            for (; skipped is not null && LevelUtils.CompareLevelsPositions(skipped.Id, m_level, LevelComparsionResult.Before); skipped = skipped.Next)
            {
                CheatSheetLevelsController.ProvideRewardFromLevelExcludingCoins(skipped.Id, 1);
            }
            ScenesManager.Instance.LoadScene(ScenesManager.Instance.GetCurrentMapScene());
        }
        else if (LevelsController.Instance.IsStageExist(m_level, m_stage))
        {
            ScenesManager.Instance.LoadScene(Scenes.Game, Parameters(m_level, m_stage));
        }
        else
        {
            Log.Warning($"There is no stage {m_stage} of level {m_level}");
            ScenesManager.Instance.LoadScene(Scenes.Main);
        }
        Host.Destroy();
    }

    private static void EnterLandOf(string level)
    {
        // The levels of an event belong to no land.
        MapInfo? land = MapUtils.GetMapInfo(LevelUtils.GetWorldFromLevelId(level));
        LevelsController.ChangeLevelsEngine(land?.LevelsControllerEngineType ?? typeof(InfiniteLevelsControllerEngine), land is not null, land is not null);
        if (land is not null)
        {
            ScenesManager.Instance.SetCurrentMapScene(land.Scene);
        }
    }

    private static Dictionary<GlobalParams, object> Parameters(string level, int stage) => new()
    {
        [GlobalParams.Level] = level,
        [GlobalParams.Stage] = stage.ToString(CultureInfo.InvariantCulture),
    };
}
