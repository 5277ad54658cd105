namespace TavinWendle;

/// <summary>An early tap on a cell: the next piece goes there as soon as it can, and a full chest opens.</summary>
internal sealed class TapOnCell(UserInput input, CellPoint cell) : TapInLevel(input)
{
    // In a long frame he has tapped some time before that.
    private readonly double m_seenAt = Clock.RealTime;

    private readonly bool m_isFirst = !input.HasBegun;

    private readonly int m_move = Board.CurrentStep;

    public CellPoint Cell => cell;

    public double MadeAt { get; } = input.TouchedAt;

    /// <summary>It has taken what lay over the cell, or sent a speaker away. If no piece can go there, the player has not tapped in vain, and is told nothing.</summary>
    public bool IsAnswered { get; set; }

    /// <summary>The booster in hand was taken up for it, and not the next piece.</summary>
    public bool IsForBooster { get; set; }

    /// <summary>
    /// A free cell can be meant for any piece, an occupied one for those that need something there, such as lightning. What the player has not
    /// seen yet strikes only what is in the way, never a piece of his, and John lifts one only if he was seen. Where the last piece has come down since,
    /// the player has only tapped twice.
    /// </summary>
    public bool IsMeant => cell == Board.LogicProcessor.CurrentStepDef.Point ? IsFree && m_move == Board.CurrentStep
        : WasFree || (Board.Respawn is { } next && IsForOccupiedCells(next.ComingPieceType)
            && (LightingLogicBehaviour.IsInTheWay(Board, cell) || (next.ComingPieceType == PieceType.Helicopter && next.WasMeantFor(cell, MadeAt))));

    public override bool IsOnOpenCell => IsMeant && !Board.IsCellLocked(cell) && (IsFree || IsForOccupiedCells(Board.Respawn!.GetContainedPieceType()));

    /// <summary>It opens a chest, whatever else he does meanwhile.</summary>
    public bool IsOnFullChest => Board.IsOpenChest(cell);

    public bool IsFree => Board.GetPieceAtCell(cell) == PieceType.Free;

    /// <summary>The piece merges there, and the next one doesn't.</summary>
    public bool IsOnlyFor(Piece piece) => IsFree && Board.Fits(piece, cell) && Board.Respawn is { } next
        && Board.LogicProcessor.GetMatchCountIfPlacePiece(next.GetContainedPieceType(), next.DragSource, cell) == 0;

    /// <summary>To the player's eyes.</summary>
    private bool WasFree => Hand.Changes is { } changes ? changes.KnownAt(MadeAt)?.At(cell) == PieceType.Free : IsFree;

    private static GameBoard Board => GameManager.Instance.GameBoard;

    /// <summary>If he has tapped another free cell just before, in vain, he has decided on both moves, and that one comes first.</summary>
    public override void Keep()
    {
        if (Hand.UnheardTap.FindBefore(this) is { } first)
        {
            first.Next = this;
            first.Keep();
        }
        else
        {
            base.Keep();
        }
    }

    /// <summary>Whoever taps on and on is only restless.</summary>
    public bool IsPlannedWith(TapOnCell next) => cell != next.Cell && IsFree && next.IsFree && Next is null
        && next.MadeAt > MadeAt && next.MadeAt - m_seenAt < Sight.OfPlan;

    /// <summary>He can't wait for the first piece. Should somebody speak before it comes, he thinks again.</summary>
    protected override TapAnswer Answer() => !m_isFirst ? base.Answer() : !Hand.HasBegun ? TapAnswer.Wait : Hand.Turn == Turn.Speech ? TapAnswer.Taken : base.Answer();

    protected override TapAnswer Take()
    {
        if (IsOnFullChest)
        {
            // The piece that he holds by now goes to its cell first, and so does one that floats.
            if (Hand.IsAnythingShown || Input.Touches.Count > 0 || InputController.Instance.Levitation)
            {
                return TapAnswer.Wait;
            }
            EventDispatcher.Instance.Raise(new PieceReleaseEvent { Point = cell });
            return TapAnswer.Taken;
        }
        if (Board.IsCellLocked(cell) && GameManager.Instance.TutorialController?.GetCurrentTutorial()?.AnswersTapOn(cell) == true)
        {
            return TapAnswer.Taken;
        }
        if (!IsMeant || Hand.IsOtherPieceSelected != IsForBooster || (Board.IsCellLocked(cell) && (IsAnswered || SecondsAgo > Sight.OfSentence)))
        {
            // Something else stands there by now, or he has taken up another piece. A cell that is closed refuses only the tap that he has just made.
            return TapAnswer.Taken;
        }
        if (Hand.SelectedPieceDef is not null && Input.Touches.Count == 0)
        {
            Hand.Tap(cell, MadeAt);
            return TapAnswer.Taken;
        }
        return TapAnswer.NotYet;
    }

    private static bool IsForOccupiedCells(PieceType piece) =>
        PieceFactory.Instance.GetPieceAsPiece(piece) is { DropTarget: not PieceDropTarget.FreeCell };
}
