namespace TavinWendle;

/// <summary>
/// What the field does by itself after a move: trolls walk, belts turn, clouds drift, ice falls. The next piece waits until the player can have
/// seen that, and a tap from before is no answer to what has changed around its cell.
/// </summary>
internal sealed class FieldChanges(GameBoardRenderer board)
{
    /// <summary>Of three pieces that merge, one may lie two steps away.</summary>
    private const int StepsAround = 2;

    private readonly Dictionary<CellPoint, double> m_seenAt = [];

    /// <summary>The cells begin to look different after so many seconds.</summary>
    public void Show(float seconds, params CellPoint[] cells)
    {
        Mark(double.PositiveInfinity);
        board.After(seconds, () => Mark(Clock.RealTime + Sight.OfLight));

        void Mark(double seenAt) => Array.ForEach(cells, cell => m_seenAt[cell] = seenAt);
    }

    /// <summary>All of them, or those around a cell.</summary>
    public bool WereSeenAt(double time, CellPoint? around = null)
    {
        foreach ((CellPoint changed, double seenAt) in m_seenAt)
        {
            if (seenAt > time && (around is not { } cell || StepsBetween(changed, cell) <= StepsAround))
            {
                return false;
            }
        }
        return true;
    }

    private static int StepsBetween(CellPoint one, CellPoint other) => Math.Abs(one.x - other.x) + Math.Abs(one.y - other.y);
}
