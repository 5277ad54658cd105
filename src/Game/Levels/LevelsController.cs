namespace TavinWendle;

/// <summary>Holds the engine that answers all questions about the levels of the world being played.</summary>
public sealed class LevelsController : IRemembersProgress
{
    /// <summary>The first stage of this level must be won before a player may choose another stage of any level.</summary>
    public const string STAGES_UNLOCK_LEVEL = OpeningLevels.MoreStages;

    private LevelsControllerEngine m_engine = new EnglandLevelsControllerEngine();

    public static LevelsControllerEngine Instance => RunningGame.Single<LevelsController>().m_engine;

    /// <summary>Makes the engine of another world the current one.</summary>
    public static LevelsControllerEngine ChangeLevelsEngine(Type engineType, bool isInitRewards, bool isInitSpecialEventRewards)
    {
        LevelsControllerEngine engine = (LevelsControllerEngine)Activator.CreateInstance(engineType)!;
        RunningGame.Single<LevelsController>().m_engine = engine;
        engine.Load(new LevelsControllerConfig { AllowInit = true, Container = Config.UserManager.Instance });
        if (isInitRewards)
        {
            engine.InitRewardsDictionary(isInitSpecialEventRewards);
        }
        return engine;
    }

    /// <summary>The same for the world of a map. Scenes without a world change nothing.</summary>
    public static LevelsControllerEngine ChangeLevelsEngine(Scenes scene, bool isInitRewards, bool isInitSpecialEventRewards)
    {
        return MapUtils.GetMapInfo(scene) is { } world
            ? ChangeLevelsEngine(world.LevelsControllerEngineType, isInitRewards, isInitSpecialEventRewards)
            : Instance;
    }

    /// <summary>Forgets the engine; the next one is that of the first world, not yet loaded.</summary>
    public static void Destroy() => RunningGame.ForgetSingle<LevelsController>();

    void IRemembersProgress.Forget() => Destroy();

    /// <summary>The level being played.</summary>
    void IRemembersProgress.WriteBack()
    {
        LevelUtils.SaveCurrentLevelProgress(isForceSave: false);
        LevelUtils.SaveCurrentLevelProgressInternal();
    }
}
