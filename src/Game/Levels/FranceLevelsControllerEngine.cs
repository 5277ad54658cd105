/*
 * Describes World_2 to the base class: a main line from w2-1 to w2-45, with no level 0, and five
 * side branches.
 */
namespace TavinWendle;

/// <summary>The levels of the second world.</summary>
public sealed class FranceLevelsControllerEngine : LevelsControllerEngine
{
    public override string CurrentWorldName => "World_2";
    public override string GetFirstLevelIndex => "w2-1";
    /// <summary>
    /// Must stay the end of the main line, since LevelsCheck demands the whole world once this
    /// level has a file.
    /// </summary>
    public override string GetLastLevelIndex => "w2-45";

    /// <summary>
    /// Unlike the first world, this one can dress pieces in its own way.
    /// </summary>
    public override bool IsPieceOverridden(PieceType pieceType) => IsDressedByWorld(pieceType);

    private protected override IEnumerable<StoryMilestone> Milestones => World2Milestones.All;

    protected override List<LevelDefComparable> LoadMainLine() => MainLine("w2-", 1, 45, withOneStage: [3, 6, 36, 41, 43, 45]);

    protected override void LoadSideQuests(Dictionary<string, List<LevelData>> sideQuests)
    {
        AddBranch("w2-3", "w2-3-1", "w2-3-2");
        AddBranch("w2-8", "w2-8-1", "w2-8-2", "w2-8-3");
        AddBranch("w2-12", "w2-12-1", "w2-12-2", "w2-12-3");
        AddBranch("w2-16", "w2-16-1", "w2-16-2", "w2-16-3");
        AddBranch("w2-36", "w2-36-1", "w2-36-2", "w2-36-3");
    }
}
