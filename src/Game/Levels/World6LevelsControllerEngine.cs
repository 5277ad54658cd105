/*
 * Tells the base class which levels, branches and milestones make up this world.
 */
namespace TavinWendle;

/// <summary>The levels of the sixth world.</summary>
public sealed class World6LevelsControllerEngine : LevelsControllerEngine
{
    public override string CurrentWorldName => "World_6";
    public override string GetFirstLevelIndex => "w6-1";
    public override string GetLastLevelIndex => "w6-45";

    public override bool IsPieceOverridden(PieceType pieceType) => IsDressedByWorld(pieceType);

    private protected override IEnumerable<StoryMilestone> Milestones => World6Milestones.All;

    /// <summary>
    /// Three levels have one stage and 42 have three: 42 * 3 + 3 = 129 files.
    /// </summary>
    protected override List<LevelDefComparable> LoadMainLine() => MainLine("w6-", 1, 45, withOneStage: [8, 22, 40]);

    protected override void LoadSideQuests(Dictionary<string, List<LevelData>> sideQuests)
    {
        AddBranch("w6-9", "w6-9-1", "w6-9-2", "w6-9-3");
        AddBranch("w6-22", "w6-23-1", "w6-23-2", "w6-23-3");
    }
}
