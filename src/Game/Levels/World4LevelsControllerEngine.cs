/*
 * Supplies the base class with the names, stages, branches and milestones of one world.
 */
namespace TavinWendle;

/// <summary>The levels of the fourth world.</summary>
public sealed class World4LevelsControllerEngine : LevelsControllerEngine
{
    public override string CurrentWorldName => "World_4";
    public override string GetFirstLevelIndex => "w4-1";
    public override string GetLastLevelIndex => "w4-45";

    public override bool IsPieceOverridden(PieceType pieceType) => IsDressedByWorld(pieceType);

    private protected override IEnumerable<StoryMilestone> Milestones => World4Milestones.All;

    /// <summary>
    /// Four levels have one stage and 41 have three: 41 * 3 + 4 = 127 files. The 45 must agree with
    /// GetLastLevelIndex.
    /// </summary>
    protected override List<LevelDefComparable> LoadMainLine() => MainLine("w4-", 1, 45, withOneStage: [11, 21, 30, 40]);

    protected override void LoadSideQuests(Dictionary<string, List<LevelData>> sideQuests)
    {
        AddBranch("w4-3", "w4-3-1", "w4-3-2", "w4-3-3");
        AddBranch("w4-21", "w4-21-1", "w4-21-2", "w4-21-3");
        AddBranch("w4-32", "w4-32-1", "w4-32-2", "w4-32-3", "w4-32-4");
    }
}
