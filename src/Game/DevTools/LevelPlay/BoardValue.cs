/*
 * Scores a single move by trying it on paper: After asks the board's rules what the drop would
 * lead to and adds up wanted pieces, obstacles beside the merge and the state of the cells left
 * behind. Higher is better, and Impossible marks drops that cannot be made. The wanted piece is
 * read once, when the object is made, so a change of mission needs a new object.
 */
namespace TavinWendle;

/// <summary>How good a board looks to somebody who wants to merge on.</summary>
internal sealed class BoardValue(GameBoard board)
{
    private const int OfGoal = 1000;
    private const int OfObstacle = 120;
    private const int OfFreeCell = 12;
    /// <summary>
    /// Must stay far below what a real move can score, so that such a drop is not picked over one
    /// that can be made.
    /// </summary>
    private const int Impossible = -100000;

    private readonly PieceType m_wanted = FindWanted();

    /// <summary>What the board is worth after the piece was dropped there.</summary>
    public int After(PieceType type, CellPoint cell)
    {
        LogicProcessor rules = board.LogicProcessor;
        PieceType present = board.GetPieceAtCell(cell);
        if (type == PieceType.Saw)
        {
            // A saw needs a piece to remove and costs what that piece is worth, so the best it
            // reaches is 0, on a worthless one.
            return present == PieceType.Free ? Impossible : -Worth(present);
        }
        if (type == PieceType.Crystal)
        {
            // A crystal is scored as the piece it would best match in that cell. On a taken cell
            // it becomes Free, which the next test turns into Impossible, as it does when no match
            // is found.
            type = present == PieceType.Free ? rules.FindBestMatchForCrystal(cell, board.LogicMatrix, board.Souls) : PieceType.Free;
        }
        if (present != PieceType.Free || type == PieceType.Free)
        {
            return Impossible;
        }
        bool isMerge = rules.FindMatches(
            true, board.LogicMatrix, board.Souls, cell, type,
            out PieceType[,] after, out _, out List<CellPoint> matched, out _, out List<MatchStepDef> steps, out _);
        if (!isMerge)
        {
            // Without a merge the piece is just laid down, on a clone, so the array handed out by
            // the rules is not changed.
            after = (PieceType[,])after.Clone();
            after[cell.x, cell.y] = type;
        }
        int goals = steps.Count(step => step.newPiece == m_wanted) * OfGoal;
        // A merge that makes one wanted piece beside two obstacles gives 1000 + 240, plus the
        // value of the cells. Obstacles count only when there is a merge.
        return goals + (isMerge ? CountObstaclesBeside([cell, .. matched]) * OfObstacle : 0) + Of(after);
    }

    /// <summary>Free cells are good, and so are equal pieces that touch: the more they are worth, the better.</summary>
    private int Of(PieceType[,] cells)
    {
        int value = 0;
        for (int x = 0; x < cells.GetLength(0); x++)
        {
            for (int y = 0; y < cells.GetLength(1); y++)
            {
                PieceType type = cells[x, y];
                if (type == PieceType.Free)
                {
                    value += OfFreeCell;
                    continue;
                }
                // Looks only towards higher x and y, so each touching pair counts once: three
                // equal pieces in a row make two pairs. Beyond the edge None stands in for a
                // neighbour.
                value += Beside(type, x + 1 < cells.GetLength(0) ? cells[x + 1, y] : PieceType.None);
                value += Beside(type, y + 1 < cells.GetLength(1) ? cells[x, y + 1] : PieceType.None);
            }
        }
        return value;
    }

    private static int Beside(PieceType one, PieceType other) => one == other ? Worth(one) : 0;

    /// <summary>
    /// A simple piece outside APieces gives 5 + 3 = 8. Inside that list the place counts: 5 for the
    /// first, 11 for the third. Pieces that are not simple give 0.
    /// </summary>
    private static int Worth(PieceType type) => PieceTypeUtils.PieceIsSimple(type)
        ? 5 + (3 * (PieceTypeUtils.PieceIsA(type) ? ((List<PieceType>)[.. PieceTypeUtils.APieces]).IndexOf(type) : 1))
        : 0;

    private int CountObstaclesBeside(List<CellPoint> cells) => cells
        .SelectMany(board.LogicProcessor.GetCellsNearPoint).Distinct()
        .Count(cell => board.GetSoulForCellPoint(cell)?.IsHasType<BlockerSoul>() == true);

    /// <summary>
    /// Without a mission, or when that part of its name is no PieceType, the result is None and no
    /// goal is rewarded.
    /// </summary>
    private static PieceType FindWanted() =>
        GameManager.Instance.MissionController.GetCurrentBuildMission()?.NamePart(1) is { } name && Enum.TryParse(name, out PieceType wanted)
            ? wanted
            : PieceType.None;
}
