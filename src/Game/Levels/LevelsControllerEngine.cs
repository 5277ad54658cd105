using Config;

namespace TavinWendle;

/// <summary>
/// The levels of one world and what the player has reached there: which are unlocked, which stages are won, and how often
/// each was tried.
/// </summary>
public abstract partial class LevelsControllerEngine
{
    private Dictionary<string, LevelData>? m_levels;
    private LevelsControllerConfig? m_config;

    /// <summary>The world's name in the progress, such as "World_1".</summary>
    public abstract string CurrentWorldName { get; }

    /// <summary>The level that is unlocked first.</summary>
    public abstract string GetFirstLevelIndex { get; }

    /// <summary>The last level of the main line.</summary>
    public abstract string GetLastLevelIndex { get; }

    public bool IsInitialize => m_levels is not null;

    /// <summary>By id: the main line, then the branches. Saved lines keep this order.</summary>
    public Dictionary<string, LevelData> Levels
    {
        get => m_levels ?? throw new InvalidOperationException($"the levels of {CurrentWorldName} are not loaded");
        set => m_levels = value;
    }

    /// <summary>The branches by the level of the main line at which they hang.</summary>
    public Dictionary<string, List<LevelData>> SideQuests { get; } = [];

    /// <summary>The world's end was celebrated.</summary>
    public bool IsAllStageComplete
    {
        get => Saved.GetValue(UMFields.IS_All_STAGE_COMPLETE(CurrentWorldName));
        set => Saved.SetValue(UMFields.IS_All_STAGE_COMPLETE(CurrentWorldName), value);
    }

    public bool IsNextWorldUnlocked
    {
        get => Saved.GetValue(UMFields.LEVELS_LAST_UNLOCKED(CurrentWorldName)) == 1;
        set => Saved.SetValue(UMFields.LEVELS_LAST_UNLOCKED(CurrentWorldName), value ? 1 : 0);
    }

    /// <summary>How far the stories of the map are at each level, in order.</summary>
    private protected virtual IEnumerable<StoryMilestone> Milestones => [];

    private Container Saved => m_config?.Container ?? UserManager.Instance;

    /// <summary>Whether this world dresses the piece in a template of its own.</summary>
    public abstract bool IsPieceOverridden(PieceType pieceType);

    /// <summary>The files of the main line in the order of play.</summary>
    protected virtual List<LevelDefComparable> LoadMainLine() => [];

    /// <summary>Adds the side branches.</summary>
    protected virtual void LoadSideQuests(Dictionary<string, List<LevelData>> sideQuests)
    {
    }

    /// <summary>Brings the stories of the map in line with the level that was reached by a jump. The map shows them when it is next loaded.</summary>
    public void UpdateFsmToCorrespondCurrentLevel()
    {
        PiggyService.Current?.Reinit();
        StoryMilestone.Reach(this, Milestones);
    }

    /// <summary>Where the won levels put a story object; nothing if they don't say.</summary>
    public FsmState? GetReachedState(string objectName) => StoryMilestone.StateOf(objectName, this, Milestones);

    public void Destroy()
    {
    }

    /// <summary>The pieces that every world after the first draws in its own way.</summary>
    protected static bool IsDressedByWorld(PieceType pieceType) =>
        pieceType is (>= PieceType.A1 and <= PieceType.A5) or PieceType.A6 or PieceType.B1 or PieceType.B2 or PieceType.B3;

    /// <summary>The files of numbered levels, three to each but for those that are named.</summary>
    protected static List<LevelDefComparable> MainLine(string prefix, int from, int to, int[] withOneStage, int[]? withTwoStages = null)
    {
        const int Stages = 3;
        List<string> files = [];
        for (int level = from; level <= to; level++)
        {
            int stages = withOneStage.Contains(level) ? 1 : withTwoStages?.Contains(level) == true ? 2 : Stages;
            files.AddRange(Enumerable.Range(1, stages).Select(stage => LevelUtils.GetLevelFileName($"{prefix}{level}", stage)));
        }
        return LevelUtils.CheckAndParseLevelNames(files);
    }

    /// <summary>Adds a branch of levels with one stage each.</summary>
    protected void AddBranch(string key, params string[] levels) => SideQuests.Add(
        key, LevelUtils.CreateLevelsData(Levels, LevelUtils.CheckAndParseLevelNames(Array.ConvertAll(levels, static id => LevelUtils.GetLevelFileName(id, 1)))));
}
