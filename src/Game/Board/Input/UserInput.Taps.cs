using Automator;

namespace TavinWendle;

// Taps on the board: they send the selected piece to a cell, or touch what lies there.
public partial class UserInput
{
    private const float SecondsAhead = 1.5f;

    private (Vector3 Place, double Time)? m_tapAhead;

    /// <summary>The player has tapped the cell of his next piece before he had it.</summary>
    public bool IsTapWaiting => m_tapAhead is not null;

    /// <summary>It is also a cell that takes a piece now.</summary>
    public bool IsOpenCellWaiting => m_tapAhead is { } tap && IsFreeAt(tap.Place, isOpen: true);

    /// <summary>A lesson is about to speak, or speaks. Until it opens a cell, no tap is wrong.</summary>
    private static bool IsBoardClosed => GameManager.Instance.GameBoard is var board && board.GetLockedCellsCount() >= board.LogicMatrix.Length;

    /// <summary>Until it has landed, only the cells beside a merged piece are open. What the player taps elsewhere is meant for the next one.</summary>
    private static bool IsSomethingRising => GameManager.Instance.GameBoard.IsLevitationOnLastStep;

    /// <summary>A tap on any other window only answers that one.</summary>
    internal static bool IsTapForBoard => DialogsController.Instance.GetLastDialog() is null or TutorialMessage;

    private bool IsNextPieceSelected => SelectedPieceDef is { Source: PieceDragSource.Respawn or PieceDragSource.RespawnLevitation };

    public override void OnTouchBegan(Vector3 touchPosition)
    {
        if (InputController.Instance.InputEnabled)
        {
            m_isReaching = IsSomethingRising && ReachFor(FindSource(touchPosition), touchPosition);
            IsMouseAboveGameField(out CellPoint? cell);
            HoveredCellTouchStart = cell;
        }
    }

    /// <summary>The player touches a source that rests at the moment.</summary>
    public bool ReachFor(RegionForPiece? source, Vector3 at)
    {
        if (source is not null)
        {
            m_reach.Begin(source, at);
        }
        return source is not null;
    }

    public override void OnTouchEnded(Vector3 touchPosition)
    {
        if (InputController.Instance.InputEnabled)
        {
            EndHover();
            TouchEnded(touchPosition);
        }
    }

    /// <summary>The end of a touch, in pixels of the picture.</summary>
    public void TouchEnded(Vector3 position)
    {
        if (!IsEnabled || !InputController.Instance.InputEnabled)
        {
            return;
        }
        IsIntersectionWithGameFieldInPosition(out CellPoint? cell, FindPointer(new Vector2(position.X, position.Y)));
        bool isSwipe = cell is not null && HoveredCellTouchStart is not null && cell != HoveredCellTouchStart;
        if (isSwipe && IsSomethingRising && !GameManager.Instance.GameBoard.IsCellLocked(HoveredCellTouchStart!.Value))
        {
            // He drags the merged piece, perhaps before it floats, and lays no other one.
            GameManager.Instance.GameBoard.MoveFloatingPiece(HoveredCellTouchStart!.Value, cell!.Value);
            return;
        }
        if (SelectedPieceDef is null)
        {
            EventDispatcher.Instance.Raise(new TapGameBoardWhenNoPieceSelectedEvent { Point = cell, IsSwipe = isSwipe });
            m_tapAhead = cell is { } tapped && GameManager.Instance.GameBoard.GetPieceAtCell(tapped) == PieceType.Free ? (position, Clock.Time) : null;
            return;
        }
        m_tapAhead = null;
        if (IsBoardClosed && IsTapForBoard && IsNextPieceSelected && IsFreeAt(position))
        {
            m_tapAhead = (position, Clock.Time);
            return;
        }
        if (isSwipe && StartsOnPiece(cell!.Value))
        {
            cell = HoveredCellTouchStart;
        }
        if (SelectedPieceDef is { } selected)
        {
            EventDispatcher.Instance.Raise(new TapGameBoardWhenPieceSelectedEvent
            {
                Piece = selected.Piece,
                Point = cell,
                Source = new PieceDragSourceDef(selected.Source, selected.Tag),
            });
        }
    }

    /// <summary>The piece in hand goes to the cell at this pixel, if there is one.</summary>
    public void SendTo(Vector2 pixel)
    {
        if (IsIntersectionWithGameFieldInPosition(out _, FindPointer(pixel)))
        {
            CarryOut(new Vector3(pixel, 0));
        }
    }

    /// <summary>A tap that had to wait for another piece. On a free cell it waits on, if something is shown first.</summary>
    public void CarryOut(Vector3 tap)
    {
        if (IsEnabled && IsFreeAt(tap))
        {
            m_tapAhead = (tap, Clock.Time);
        }
        else
        {
            TouchEnded(tap);
        }
    }

    /// <summary>Keeps the present tap if it is on a free cell. What is tapped before the first move only hurries the beginning.</summary>
    private void KeepTapForNextPiece()
    {
        GameBoard board = GameManager.Instance.GameBoard;
        if (IsEnabled && board.CurrentStep > 0 && IsTapForBoard
            && IsMouseAboveGameField(out CellPoint? cell) && board.GetPieceAtCell(cell!.Value) == PieceType.Free)
        {
            m_tapAhead = (new Vector3(Input.Pointer, 0), Clock.Time);
        }
    }

    /// <summary>As long as the player has to wait, his tap doesn't grow old. After a speech he knows more, and taps anew.</summary>
    private void HoldTapAhead()
    {
        if (m_tapAhead is { } tap)
        {
            m_tapAhead = IsTapForBoard ? tap with { Time = Clock.Time } : null;
        }
    }

    /// <summary>The player was ahead of the next piece: it goes where he has tapped, as soon as it can.</summary>
    private void RepeatTapAhead()
    {
        if (m_tapAhead is not { } tap)
        {
            return;
        }
        if (Clock.Time - tap.Time > SecondsAhead || !IsTapForBoard || !IsFreeAt(tap.Place, isOpen: !IsBoardClosed && !IsSomethingRising)
            || (SelectedPieceDef is not null && !IsNextPieceSelected))
        {
            // Somebody speaks, something else stands there by now, or the player has taken up another piece: he did not mean that.
            m_tapAhead = null;
        }
        else if (IsBoardClosed)
        {
            HoldTapAhead();
        }
        else if (SelectedPieceDef is not null && Input.Touches.Count == 0)
        {
            m_tapAhead = null;
            HoveredCellTouchStart = null;
            TouchEnded(tap.Place);
        }
        else if (GetComponent<GameBoardRenderer>() is { CurrentlyPlaingAnimationsCount: > 0 })
        {
            HoldTapAhead();
        }
    }

    /// <summary>What was tapped before the piece floated was meant for the next one. Where it would move this one now, the player looks and taps again.</summary>
    private void OnLevitatePiece(LevitatePieceEvent e)
    {
        if (m_tapAhead is { } tap && IsIntersectionWithGameFieldInPosition(out CellPoint? cell, FindPointer(new Vector2(tap.Place.X, tap.Place.Y)))
            && (cell == e.Point || GetComponent<GameBoard>()?.Respawn?.IsDrawnTo(cell!.Value) == true))
        {
            m_tapAhead = null;
        }
    }

    /// <summary>A present has come into the place of the piece that was meant.</summary>
    private void OnNextPiece(UpdateRespawnPieceEvent e)
    {
        if (e.PieceType != PieceType.None)
        {
            m_tapAhead = null;
        }
    }

    private bool IsFreeAt(Vector3 place, bool isOpen = false) =>
        IsIntersectionWithGameFieldInPosition(out CellPoint? cell, FindPointer(new Vector2(place.X, place.Y)))
        && GameManager.Instance.GameBoard is var board
        && board.GetPieceAtCell(cell!.Value) == PieceType.Free
        && !(isOpen && board.IsCellLocked(cell.Value));

    // The release of the engine comes with a place in the world; the tap is looked for where the pointer is.
    void ITouched.OnReleased(Vector3 at)
    {
        bool isForSource = m_isReaching;
        m_isReaching = false;
        if (!isForSource && InputController.Instance.InputEnabled && Bot.Instance.Mode != BotMode.Playing)
        {
            TouchEnded(new Vector3(Input.Pointer, 0));
        }
    }

    /// <summary>While a piece floats, the board hears the touches on the sources too.</summary>
    private static RegionForPiece? FindSource(Vector3 at)
    {
        GameBoard board = GameManager.Instance.GameBoard;
        RegionForPiece?[] sources = [board.Storage, board.Helipad, .. board.GetInventoryItems()];
        return Array.Find(sources, source => source.Exists() && source.Host.IsActive && source.GetComponent<TouchArea>()?.Contains(new Vector2(at.X, at.Y)) == true);
    }

    /// <summary>In the board's own units. The bot's finger knows no other ones.</summary>
    private Vector2 FindPointer(Vector2 pixels)
    {
        Vector3 own = Bot.Instance.Mode == BotMode.Playing ? BotInput.Instance.MousePosition : Host.ToOwn(Camera.Main.ToWorld(pixels));
        return new Vector2(own.X, own.Y);
    }

    private void OnBotInputEvent(BotInputEvent e)
    {
        switch (e.BotTouchState)
        {
            case BotTouchState.None or BotTouchState.Down or BotTouchState.Hold:
                break;
            case BotTouchState.Up:
                TouchEnded(new Vector3(e.Position, 0));
                break;
            default:
                throw new ArgumentOutOfRangeException(nameof(e), e.BotTouchState, "a finger does nothing else");
        }
    }

    /// <summary>
    /// Who tries to drag a piece that lies on the board is shown where the pieces come from.
    /// </summary>
    private bool StartsOnPiece(CellPoint end)
    {
        GameBoard board = GameManager.Instance.GameBoard;
        if (board.GetPieceAtCell(HoveredCellTouchStart!.Value) == PieceType.Free)
        {
            return false;
        }
        if (board.GetPieceAtCell(end) == PieceType.Free && GameManager.Instance.TutorialController?.GetCurrentTutorial() is null && board.Respawn is { } next)
        {
            m_uberHighlight.Flash(next);
        }
        return true;
    }

    private void OnPieceSelectedEvent(PieceSelectedEvent e) =>
        SelectedPieceDef = new SelectedPieceDef { Piece = e.Piece, Source = e.Source, Tag = e.Tag };

    private void OnPieceDeselectedEvent(PieceDeselectedEvent e)
    {
        if (SelectedPieceDef is { } selected && selected.Source == e.Source
            && (selected.Tag == 0 || e.Reason != PieceDeselectReason.AnotherRegionSelected))
        {
            SelectedPieceDef = null;
        }
    }

    private void OnDeselectAllPiecesEvent(DeselectAllPiecesEvent e) => SelectedPieceDef = null;
}
