using Automator;

namespace TavinWendle;

/// <summary>
/// What the field does by itself after a move: trolls walk, belts turn, clouds drift, ice falls. The next piece waits until the player can have
/// seen that. A tap from before counts if the move still does what it would have done on the field that he knew.
/// </summary>
internal sealed class FieldChanges(GameBoardRenderer board)
{
    /// <summary>No tap waits longer.</summary>
    private const double SecondsToRemember = 30;

    private readonly List<Change> m_changes = [];

    private GameBoard Field => board.CurrentGameBoard;

    public FieldState Present => new(Field.LogicMatrix, Field.Souls);

    private FieldState Copy => new(Field.GetLogicMatrixClone(), Field.GetSoulsDictionaryClone());

    /// <summary>The latest move has changed these cells. They begin to look different after so many seconds.</summary>
    public void Show(float seconds, params CellPoint[] cells) => Add(seconds, cells, board.LogicProcessor.ForeseenField ?? Copy);

    /// <summary>A cell is about to change at once, without a move.</summary>
    public void ShowNow(CellPoint cell) => Add(0, [cell], Copy);

    /// <summary>Something else comes first. What the player decides before he can have seen the field after it is no move.</summary>
    public void Interrupt(float seconds) => Add(seconds, [], null);

    public bool WereSeenAt(double time)
    {
        // Asked in each frame.
        foreach (Change change in m_changes)
        {
            if (change.SeenAt > time)
            {
                return Bot.Instance.Mode == BotMode.Playing;
            }
        }
        return true;
    }

    /// <summary>The field as the player knew it at that time; nothing if no move from then counts.</summary>
    public FieldState? KnownAt(double time)
    {
        FieldState? known = Present;
        // What a cell held before its first change counts.
        foreach (Change change in Enumerable.Reverse(FindUnseen(time)))
        {
            known = change.Before is { } before ? known?.With(change.Cells, before) : null;
        }
        return known;
    }

    /// <summary>The piece does there what the player expected when he decided on it.</summary>
    public bool LeaveMove(PieceType piece, CellPoint cell, double decidedAt) =>
        KnownAt(decidedAt) is { } known && board.LogicProcessor.IsSameMove(piece, cell, known, Present);

    private List<Change> FindUnseen(double time) => Bot.Instance.Mode == BotMode.Playing ? [] : m_changes.FindAll(change => change.SeenAt > time);

    private void Add(float seconds, CellPoint[] cells, FieldState? before)
    {
        m_changes.RemoveAll(static old => old.SeenAt < Clock.RealTime - SecondsToRemember);
        Change change = new(cells, before);
        m_changes.Add(change);
        board.After(seconds, () => change.SeenAt = Clock.RealTime + Sight.OfLight);
    }

    /// <param name="Before">The field until then; nothing if no move from before counts.</param>
    private sealed record Change(CellPoint[] Cells, FieldState? Before)
    {
        public double SeenAt { get; set; } = double.PositiveInfinity;
    }
}
