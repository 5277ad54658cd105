namespace TavinWendle;

/// <summary>
/// The player has seen what became of his piece, and where it may go, a moment before it floats: he taps a cell that shines, or soon will, or drags the
/// piece there. Any other tap may be meant for the next piece.
/// </summary>
/// <param name="end">Nothing if he wanted to move the next piece instead. He is told of this one.</param>
internal sealed class MoveOfMergedPiece(UserInput input, Vector2? end, double madeAt) : TapInLevel(input)
{
    private TapOnCell? m_next;

    /// <summary>For the present touch.</summary>
    public MoveOfMergedPiece(UserInput input, Vector2? end)
        : this(input, end, input.TouchedAt)
    {
    }

    private static GameBoard Board => GameManager.Instance.GameBoard;

    /// <summary>What the touch means that has just ended.</summary>
    public static MoveOfMergedPiece? Find(UserInput input)
    {
        if (Board.LogicProcessor.FloatingPiece is not { Home: var home })
        {
            return null;
        }
        if (!EventSystem.Pointer.HasOnlySlipped)
        {
            return input.HoveredCellTouchStart == home ? new(input, Input.Pointer) : null;
        }
        if (IsTapForButton(input.TapThroughWindow))
        {
            return PutDown(input, home);
        }
        return IsTapForCell(input, home) ? new(input, Input.Pointer) : null;
    }

    /// <summary>Whoever knows what floats may have tapped for it before it merged. Anybody is told if it can't go there.</summary>
    public static MoveOfMergedPiece? Find(UserInput input, TapOnCell before) => (before.Cell != Board.LogicProcessor.FloatingPiece?.Home || Input.ClicksOnce)
        && (Board.IsCellLocked(before.Cell) ? !before.IsAnswered : HintHabits.IsKnown(HintHabits.Floating)) ? new(input, PlaceOf(before.Cell), before.MadeAt) : null;

    public static MoveOfMergedPiece PutDown(UserInput input, CellPoint home) => new(input, PlaceOf(home));

    /// <summary>Whoever has put it down, or moved it on, means the next piece with his next tap on a cell that this one can't reach.</summary>
    public bool GoOnTo(CellPoint cell)
    {
        bool isForNext = end is { } place && Hand.FindCell(place) is { } goal && cell != goal
            && (goal == Board.LogicProcessor.FloatingPiece?.Home || (Board.IsCellLocked(cell) && !Board.IsCellLocked(goal)));
        if (isForNext)
        {
            m_next = new TapOnCell(Hand, cell);
        }
        return isForNext;
    }

    protected override TapAnswer Take()
    {
        if (end is null)
        {
            Hand.Tap(null);
        }
        else if (Board.Respawn is { FloatsOver: not null } floating)
        {
            Hand.Send(floating, end.Value, madeAt);
            m_next?.Keep();
        }
        return TapAnswer.Taken;
    }

    private static Vector2 PlaceOf(CellPoint cell) => Camera.Main.ToScreen(new Vector3(Board.GameBoardRenderer!.GetCellWorldPositionInUnits(cell), 0));

    /// <summary>He knows where the button will be that puts the piece down.</summary>
    private static bool IsTapForButton(TapThroughWindow taps) => taps.IsButtonForeseen
        && Scene.Find<ChangeStateBottomPanel>()?.ButtonPlace.Host.Rect!.Covers(Input.Pointer) == true;

    /// <summary>Of several merges in a row he may have meant the first one.</summary>
    private static bool IsPutDownMeant(TapThroughWindow taps) => Board.LogicProcessor.CurrentStepMatches.Count > 1 ? taps.IsMergeWatched : taps.IsPutDownForeseen;

    /// <summary>Once it floats, only a tap that began before needs help. On a cell that will stay dark he is told so.</summary>
    private static bool IsTapForCell(UserInput input, CellPoint home)
    {
        TapThroughWindow taps = input.TapThroughWindow;
        if (input.FindCell(Input.Pointer) is not { } cell)
        {
            return false;
        }
        if (Board.IsCellLocked(cell))
        {
            return taps.IsTooMany && !taps.IsRepeated && Board.GetPieceAtCell(cell) == PieceType.Free;
        }
        return !taps.IsTooMany ? taps.IsLit : cell == home ? IsPutDownMeant(taps)
            : taps.IsStepForeseen || GameManager.Instance.TutorialController?.GetCurrentTutorial()?.HasAskedForTapOn(cell) == true;
    }
}
