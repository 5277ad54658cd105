/*
 * Supplies the base class with what sets this world apart: level names, stage counts, branches and
 * milestones.
 */
namespace TavinWendle;

/// <summary>The levels of the fifth world.</summary>
public sealed class World5LevelsControllerEngine : LevelsControllerEngine
{
    public override string CurrentWorldName => "World_5";
    public override string GetFirstLevelIndex => "w5-1";
    public override string GetLastLevelIndex => "w5-45";

    public override bool IsPieceOverridden(PieceType pieceType) => IsDressedByWorld(pieceType);

    private protected override IEnumerable<StoryMilestone> Milestones => World5Milestones.All;

    protected override List<LevelDefComparable> LoadMainLine() => MainLine("w5-", 1, 45, withOneStage: [4, 16, 30, 40]);

    /// <summary>
    /// AddBranch reads Levels, which throws until it has been set, so the main line has to be there
    /// first.
    /// </summary>
    protected override void LoadSideQuests(Dictionary<string, List<LevelData>> sideQuests)
    {
        AddBranch("w5-6", "w5-6-1", "w5-6-2", "w5-6-3");
        AddBranch("w5-30", "w5-30-1", "w5-30-2", "w5-30-3");
    }
}
