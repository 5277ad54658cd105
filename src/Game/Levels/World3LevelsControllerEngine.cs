/*
 * Gives LevelsControllerEngine the data of one world: its name, main line, side branches and story
 * milestones.
 */
namespace TavinWendle;

/// <summary>The levels of the third world.</summary>
public sealed class World3LevelsControllerEngine : LevelsControllerEngine
{
    public override string CurrentWorldName => "World_3";
    public override string GetFirstLevelIndex => "w3-1";
    public override string GetLastLevelIndex => "w3-45";

    public override bool IsPieceOverridden(PieceType pieceType) => IsDressedByWorld(pieceType);

    private protected override IEnumerable<StoryMilestone> Milestones => World3Milestones.All;

    /// <summary>
    /// Six of the 45 levels have one stage and the other 39 have three, which makes 39 * 3 + 6 =
    /// 123 files.
    /// </summary>
    protected override List<LevelDefComparable> LoadMainLine() => MainLine("w3-", 1, 45, withOneStage: [9, 13, 16, 25, 31, 38]);

    protected override void LoadSideQuests(Dictionary<string, List<LevelData>> sideQuests)
    {
        AddBranch("w3-13", "w3-13-1", "w3-13-2", "w3-13-3");
        AddBranch("w3-27", "w3-27-1", "w3-27-2", "w3-27-3");
        AddBranch("w3-40", "w3-40-1", "w3-40-2", "w3-40-3");
    }
}
