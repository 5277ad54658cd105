/*
 * Tells the base class the level range, stage counts, branches and milestones of this world.
 */
namespace TavinWendle;

/// <summary>The levels of the seventh world.</summary>
public sealed class World7LevelsControllerEngine : LevelsControllerEngine
{
    public override string CurrentWorldName => "World_7";
    public override string GetFirstLevelIndex => "w7-1";
    public override string GetLastLevelIndex => "w7-45";

    public override bool IsPieceOverridden(PieceType pieceType) => IsDressedByWorld(pieceType);

    private protected override IEnumerable<StoryMilestone> Milestones => World7Milestones.All;

    protected override List<LevelDefComparable> LoadMainLine() => MainLine("w7-", 1, 45, withOneStage: [3, 10, 17, 25, 34, 42]);

    /// <summary>
    /// Meant to run once for each instance: AddBranch adds to the dictionary SideQuests, which
    /// throws on a key it already has.
    /// </summary>
    protected override void LoadSideQuests(Dictionary<string, List<LevelData>> sideQuests)
    {
        AddBranch("w7-4", "w7-4-1", "w7-4-2", "w7-4-3");
        AddBranch("w7-20", "w7-20-1", "w7-20-2", "w7-20-3");
        AddBranch("w7-36", "w7-36-1", "w7-36-2", "w7-36-3");
    }
}
