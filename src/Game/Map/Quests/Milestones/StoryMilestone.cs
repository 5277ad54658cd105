using Config;

namespace TavinWendle;

/// <summary>
/// What a player who has come past a level has seen: where the people of the map stand by then, and what goes with it.
/// Whoever jumps to a later level gets all of it at once.
/// </summary>
internal sealed class StoryMilestone
{
    private readonly Func<LevelsControllerEngine, string, bool> m_isReached;
    private readonly StoryEffect[] m_effects;

    private StoryMilestone(Func<LevelsControllerEngine, string, bool> isReached, StoryEffect[] effects) => (m_isReached, m_effects) = (isReached, effects);

    public static StoryMilestone Always(params StoryEffect[] effects) => new(static (_, _) => true, effects);

    /// <summary>A later level of the main line is open.</summary>
    public static StoryMilestone After(string level, params StoryEffect[] effects) => new((_, last) => LevelUtils.CompareLevelsPositions(last, level, LevelComparsionResult.After), effects);

    /// <summary>No later one is.</summary>
    public static StoryMilestone UpTo(string level, params StoryEffect[] effects) => new((_, last) => LevelUtils.CompareLevelsPositions(last, level, LevelComparsionResult.BeforeOrSame), effects);

    /// <summary>The last level of the land is won.</summary>
    public static StoryMilestone Won(string level, params StoryEffect[] effects) => new((levels, _) => levels.IsStageCompleted(level, 1), effects);

    /// <summary>Opens the first level of a side road.</summary>
    public static StoryEffect Open(string level) => new(levels => levels.UnlockLevel(level));

    /// <summary>Wins a side road to its end.</summary>
    public static StoryEffect Finish(string level) => new(levels => levels.CompleteSideQuestDebug(level));

    public static StoryEffect Win(string level, int stage)
    {
        const int Score = 1024;
        return new(levels => levels.SetStageCompleted(level, stage, Score));
    }

    public static StoryEffect Set(Key<bool> flag) => Set(() => flag);

    public static StoryEffect Set(Func<Key<bool>> flag) => new(_ => UserManager.Instance.SetValue(flag(), true));

    /// <summary>Nothing of it is left.</summary>
    public static StoryEffect Spend(CurrencyType currency) => new(_ => UserManager.Instance.SetValue(UMFields.Balance(currency), 0));

    public static void Reach(LevelsControllerEngine levels, IEnumerable<StoryMilestone> all)
    {
        foreach (StoryEffect effect in Reached(levels, all).ToArray())
        {
            effect.Bring(levels);
        }
    }

    /// <summary>Where a story object stands by now at the least; nothing if its time has not come.</summary>
    public static FsmState? StateOf(string objectName, LevelsControllerEngine levels, IEnumerable<StoryMilestone> all) =>
        Reached(levels, all).Select(static effect => effect.State is null ? null : new FsmState(effect.State)).LastOrDefault(state => state?.GetObjectName() == objectName);

    private static IEnumerable<StoryEffect> Reached(LevelsControllerEngine levels, IEnumerable<StoryMilestone> all)
    {
        string last = levels.GetLastUnlockedLevelId();
        return all.Where(one => one.m_isReached(levels, last)).SelectMany(static one => one.m_effects);
    }
}

/// <summary>One thing that a milestone brings along; a state of a story object counts as one.</summary>
internal sealed record StoryEffect(Action<LevelsControllerEngine> Bring, Enum? State = null)
{
    public static implicit operator StoryEffect(Enum state) => new(_ => FsmController.Instance.SetStateForNotLoadedObject(state), state);
}
