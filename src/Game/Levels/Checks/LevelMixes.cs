/*
 * Compares a level's goals with what its board and coming pieces can supply, and yields a fault
 * for each goal that cannot be met. Counts come from the souls on the board; for obstacles, pieces
 * still to come are added. FindFaults is an iterator, so the checks run only as the caller
 * enumerates it.
 */
namespace TavinWendle;

/// <summary>Finds what no player could win: goals that ask for more than there is, and things that rob each other.</summary>
internal sealed class LevelMixes(LevelConfig level, GameBoard board, IReadOnlyList<PieceType> comingPieces)
{
    /// <summary>Each fault with the part of the level where it lies.</summary>
    public IEnumerable<(string Part, string Text)> FindFaults(IEnumerable<Mission> goals)
    {
        if (level.CellsKillerDef is not null && Count<PieceWithCargoSoul>() > 0)
        {
            yield return ("cellsKiller", "the sheriff would take cells away on which cargo lies");
        }
        foreach (Mission goal in goals)
        {
            string target = goal.NamePart(1) ?? "";
            // The count is made only for goals of this type. Equality is enough: 5 wanted with 5
            // found passes, with 4 it is a fault.
            if (goal.MissionType == MissionName.DestroySoul && CountObstacles(GameBoardEntityUtils.FromAbbreviation(target)) is var obstacles && obstacles < goal.TargetValue)
            {
                yield return ("missions", $"{goal.Name} asks for {goal.TargetValue}, but only {obstacles} stand there or come");
            }
            // Counts only bombs already on the board; unlike obstacles, coming pieces add nothing
            // here.
            if (goal.Name == $"{nameof(MissionName.DestroyPiece)}_{PieceType.TimeBomb}" && Count<TimeBombBuffSoul>() is var bombs && bombs < goal.TargetValue)
            {
                yield return ("missions", $"{goal.Name} asks for {goal.TargetValue} bombs, but there are {bombs}");
            }
            // Only goals that belong to the building are checked against cargo; other Collect
            // goals pass without a count.
            if (level.GameBoardBuildingDef?.Missions.Contains(goal) == true && goal.MissionType == MissionName.Collect && CountCargo(target) is var parts && parts < goal.TargetValue)
            {
                yield return ("missions", $"{goal.Name} asks for {goal.TargetValue} parts, but only {parts} lie on pieces");
            }
        }
    }

    /// <summary>
    /// One entry of the board can hold several souls, so each is opened into its list before
    /// anything is counted.
    /// </summary>
    private IEnumerable<PieceSoul> Souls() => board.Souls.Values.SelectMany(static soul => soul.GetSoulsList());

    private int Count<T>() where T : PieceSoul => Souls().OfType<T>().Count();

    /// <summary>
    /// Adds up amounts, not pieces: two pieces that carry 3 and 2 of a part count as 5.
    /// </summary>
    private int CountCargo(string part) => Souls().OfType<PieceWithCargoSoul>().Where(cargo => cargo.Price.Currency.ToString() == part).Sum(static cargo => cargo.Price.Amount);

    /// <summary>
    /// Adds the master souls of this kind on the board, the coming pieces that unfold into it, and
    /// the matching entries of BoxWeights. Each such entry counts once, whatever its weight, so a
    /// box that can yield the obstacle adds one.
    /// </summary>
    private int CountObstacles(GameBoardEntityType kind) =>
        Souls().Count(soul => soul is IMasterSoul master && master.EntityType == kind)
        + comingPieces.Concat(level.BoxWeights.Select(static weight => weight.PieceType)).Count(piece => KindOf(piece) == kind);

    /// <summary>What a piece unfolds into.</summary>
    private static GameBoardEntityType KindOf(PieceType piece) => piece switch
    {
        PieceType.E2_2 or PieceType.E2_3 => GameBoardEntityType.WallBlock,
        PieceType.E3_A2 or PieceType.E3_A3 or PieceType.E3_A4 or PieceType.E3_A5 or PieceType.E3_CR or PieceType.E3_LJ or PieceType.E3_LT => GameBoardEntityType.IceBlock,
        PieceType.FA => GameBoardEntityType.Swarm,
        PieceType.SW => GameBoardEntityType.Swamp,
        _ => GameBoardEntityType.Undefine,
    };
}
