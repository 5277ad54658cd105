/*
 * Describes World_1 to the base class: a main line from 0 to 45 without a prefix, and five side
 * branches.
 */
namespace TavinWendle;

/// <summary>The levels of the first world.</summary>
public sealed class EnglandLevelsControllerEngine : LevelsControllerEngine
{
    public override string CurrentWorldName => "World_1";
    public override string GetFirstLevelIndex => "1";
    /// <summary>
    /// LevelsCheck takes a file for this level as the sign that the world is complete, so keep it
    /// in step with LoadMainLine.
    /// </summary>
    public override string GetLastLevelIndex => "45";

    public override bool IsPieceOverridden(PieceType pieceType) => false;

    private protected override IEnumerable<StoryMilestone> Milestones => World1Milestones.All;

    protected override List<LevelDefComparable> LoadMainLine() =>
        MainLine("", 0, 45, withOneStage: [14, 16, 18, 22, 33, 44, 45], withTwoStages: [0]);

    protected override void LoadSideQuests(Dictionary<string, List<LevelData>> sideQuests)
    {
        AddBranch("15", "15-1", "15-2");
        AddBranch("17", "17-1", "17-2", "17-3");
        AddBranch("22", "22-1", "22-2", "22-3", "22-4");
        AddBranch("27", "27-1", "27-2", "27-3");
        // Filed under 33 although the names begin with 37.
        AddBranch("33", "37-1", "37-2", "37-3", "37-4", "37-5");
    }
}
