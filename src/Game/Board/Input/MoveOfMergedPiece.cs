namespace TavinWendle;

/// <summary>
/// The player has seen what became of his piece, and where it may go, a moment before it floats: he taps a cell that shines, or soon will, or drags the
/// piece there. Any other tap may be meant for the next piece.
/// </summary>
internal sealed class MoveOfMergedPiece(UserInput input, Vector2 end) : TapInLevel(input)
{
    private readonly double m_madeAt = input.TouchedAt;
    private readonly bool m_isPutDown = input.FindCell(end) == Board.LogicProcessor.FloatingPiece?.Home;
    private TapOnCell? m_next;

    private static GameBoard Board => GameManager.Instance.GameBoard;

    /// <summary>What the touch means that has just ended.</summary>
    public static MoveOfMergedPiece? Find(UserInput input) =>
        Board.LogicProcessor.FloatingPiece is { Home: var home } && (EventSystem.Pointer.HasOnlySlipped ? IsTapOnLight(input, home) : input.HoveredCellTouchStart == home)
            ? new(input, Input.Pointer)
            : null;

    /// <summary>Whoever has put it down means the next piece with his next tap.</summary>
    public bool GoOnTo(CellPoint cell)
    {
        bool isForNext = m_isPutDown && cell != Board.LogicProcessor.FloatingPiece?.Home;
        if (isForNext)
        {
            m_next = new TapOnCell(Hand, cell);
        }
        return isForNext;
    }

    protected override TapAnswer Take()
    {
        if (Board.Respawn is { FloatsOver: not null } floating)
        {
            Hand.Send(floating, end, m_madeAt);
            m_next?.Keep();
        }
        return TapAnswer.Taken;
    }

    /// <summary>Once it floats, only a tap that began before needs help.</summary>
    private static bool IsTapOnLight(UserInput input, CellPoint home)
    {
        TapThroughWindow taps = input.TapThroughWindow;
        return input.FindCell(Input.Pointer) is { } cell && !Board.IsCellLocked(cell)
            && (taps.IsTooMany ? taps.IsLightForeseen && (cell != home || taps.IsSingle) : taps.IsLit);
    }
}
