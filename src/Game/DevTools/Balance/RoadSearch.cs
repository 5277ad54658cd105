namespace TavinWendle;

/// <summary>
/// Solves a level whose pieces are all written down: of all boards that a row of moves can lead to, it follows the most promising ones.
/// </summary>
public sealed class RoadSearch
{
    private const int BoardsFollowed = 1500;

    private readonly List<Step> m_steps = [];

    /// <summary>The moves of the best way found, or nothing.</summary>
    /// <param name="wanted">How many of the tallest wanted piece must be built.</param>
    public IPlayerProgram? Solve(LevelInPlay level, int wanted, int mostMoves, out int moves)
    {
        PieceType[] row = [level.NextPiece!.CurrentType, .. level.Board.Respawn!.Sequence.Select(static entry => entry.PieceType)];
        List<Step> front = [new Step(BoardSight.Of(level), 0, 0, default, default, -1)];
        for (moves = 1; moves <= Math.Min(mostMoves, row.Length); moves++)
        {
            Dictionary<ulong, Step> next = [];
            foreach (Step step in front)
            {
                m_steps.Add(step);
                foreach (CellPoint cell in step.Sight.OpenCells())
                {
                    BoardSight.Outcome outcome = step.Sight.Imagine(row[moves - 1], cell);
                    Step after = new(outcome.Board, step.Gain + outcome.Gain, step.Reached + outcome.Reached, cell, CellBits.CellOf(outcome.Cell), m_steps.Count - 1);
                    if (after.Reached >= wanted)
                    {
                        return new Walker(WayTo(after));
                    }
                    next.TryAdd(after.Sight.Mark(), after);
                }
            }
            front = [.. next.Values.OrderByDescending(static step => step.Worth).Take(BoardsFollowed)];
        }
        return null;
    }

    private Queue<Step> WayTo(Step last)
    {
        Stack<Step> way = [];
        for (Step step = last; step.Before >= 0; step = m_steps[step.Before])
        {
            way.Push(step);
        }
        return new Queue<Step>(way);
    }

    private sealed record Step(BoardSight Sight, float Gain, int Reached, CellPoint Drop, CellPoint End, int Before)
    {
        public float Worth { get; } = Sight.Worth() + Gain;
    }

    /// <summary>Plays the moves that were found.</summary>
    private sealed class Walker(Queue<Step> way) : IPlayerProgram
    {
        private CellPoint m_end;

        public string Name => "solver";

        public void Move(LevelInPlay level)
        {
            if (level.IsFloating)
            {
                level.Drop(m_end);
            }
            else if (way.TryDequeue(out Step? step))
            {
                m_end = step.End;
                level.Drop(step.Drop);
            }
            else
            {
                level.ThrowAwayNextPiece();
            }
        }
    }
}
