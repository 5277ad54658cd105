using Automator;

namespace TavinWendle;

// Taps on the board: they send the selected piece to a cell, or touch what lies there.
public partial class UserInput
{
    private readonly TapThroughWindow m_tapThroughWindow = new();

    private TapAhead? m_tapAhead;
    private bool m_hasBegun;

    /// <summary>The player has tapped the cell of his next piece before he had it.</summary>
    public bool IsTapWaiting => Ahead.IsWaiting;

    /// <summary>It is also a cell that takes a piece now.</summary>
    public bool IsOpenCellWaiting => Ahead.IsOnOpenCell;

    /// <summary>A lesson is about to speak, or speaks. Until it opens a cell, no tap is wrong.</summary>
    internal static bool IsBoardClosed => GameManager.Instance.GameBoard is var board && board.GetLockedCellsCount() >= board.LogicMatrix.Length;

    /// <summary>The lesson has said what comes first, such as the basket. A tap on the board is an error then, and waits for nothing.</summary>
    internal static bool IsBoardRefused => IsBoardClosed && GameManager.Instance.TutorialController?.GetCurrentTutorial() is { IsPointing: true };

    /// <summary>A tap on any other window only answers that one. What is unwrapped asks nothing, so the tap that hurries it counts on the board too.</summary>
    internal static bool IsTapForBoard => DialogsController.Instance.GetLastDialog() is null or TutorialMessage || IsAnythingPassing;

    /// <summary>The board can't answer yet, or something that asks nothing is still in front of it.</summary>
    internal static bool IsTapToWait =>
        !InputController.Instance.InputEnabled || DialogsController.Instance is { IsBrightening: true } || IsAnythingPassing;

    /// <summary>A present is unwrapped, or the goals are shown.</summary>
    private static bool IsAnythingPassing =>
        DialogsController.Instance.GetLastDialog() is DialogBuyInventory or DialogLevelTarget;

    /// <summary>Whoever taps on the goals themselves wants them to go. Once they leave, he means the field behind them.</summary>
    private static bool IsTapOnGoals =>
        EventSystem.Pointer.Under?.Host.FindParent<DialogLevelTarget>() is { CurrentDialogState: not DialogState.StartHideAnimation };

    /// <summary>The present touch began before the player could see what it would do.</summary>
    internal bool IsTapTooMany => m_tapThroughWindow.IsTooMany;

    /// <summary>The player still looks at the board as a whole.</summary>
    internal bool IsBoardNew => m_tapThroughWindow.IsBoardNew;

    /// <summary>When the last touch began.</summary>
    internal double TouchedAt { get; private set; }

    /// <summary>The player has seen what the field has done by itself. Until then the next piece waits. The bot sees all at once.</summary>
    internal bool AreChangesSeen => WereChangesSeenAt(Clock.RealTime);

    private TapAhead Ahead => m_tapAhead ??= new(this);

    internal bool IsNextPieceSelected => SelectedPieceDef is { Source: PieceDragSource.Respawn or PieceDragSource.RespawnLevitation };

    public override void OnTouchBegan(Vector3 touchPosition)
    {
        if (InputController.Instance.InputEnabled)
        {
            IsMouseAboveGameField(out CellPoint? cell);
            HoveredCellTouchStart = cell;
        }
    }

    public override void OnTouchEnded(Vector3 touchPosition)
    {
        if (InputController.Instance.InputEnabled)
        {
            EndHover();
            TouchEnded(touchPosition);
        }
    }

    /// <summary>A booster has come into the player's hand. He may have tapped the cell for it while it was unwrapped.</summary>
    public void UseWhereTapped(InventoryItem slot, Piece booster)
    {
        if (Ahead.TakeFor(booster) is { } pixel)
        {
            m_reach.Begin(slot, slot.Host.Position, pixel);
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
        TutorialGeneric? lesson = GameManager.Instance.TutorialController?.GetCurrentTutorial();
        if (cell is { } tapped && lesson?.AnswersTapOn(tapped) == true)
        {
            return;
        }
        if (SelectedPieceDef is null && cell is { } wanted)
        {
            lesson?.TakeUpFor(wanted);
        }
        if (SelectedPieceDef is null || !WereChangesSeenAt(TouchedAt, cell) || (IsNextPieceSelected && !AreChangesSeen))
        {
            EventDispatcher.Instance.Raise(new TapGameBoardWhenNoPieceSelectedEvent { Point = cell, IsSwipe = isSwipe });
            KeepOrForget(position);
            return;
        }
        Ahead.Forget();
        if (IsBoardClosed && !IsBoardRefused && IsTapForBoard && IsNextPieceSelected && Ahead.IsMeant(position))
        {
            Ahead.Keep(position);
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

    /// <summary>The piece in hand goes to the cell at this pixel, if there is one. Only the next piece may have to wait for it.</summary>
    public void SendTo(Vector2 pixel)
    {
        Vector3 tap = new(pixel, 0);
        if (FindCell(tap) is null)
        {
            return;
        }
        if (SelectedPieceDef is not null && !IsNextPieceSelected)
        {
            Repeat(tap);
        }
        else
        {
            CarryOut(tap);
        }
    }

    /// <summary>A tap that had to wait for another piece. If that may be meant for its cell, it waits on, in case something is shown first.</summary>
    public void CarryOut(Vector3 tap)
    {
        if (IsEnabled && Ahead.IsMeant(tap))
        {
            Ahead.Keep(tap);
        }
        else
        {
            TouchEnded(tap);
        }
    }

    /// <summary>What the player has tapped before he was told something new isn't for that.</summary>
    public void ForgetTap() => Ahead.Forget();

    /// <summary>The tap that was kept is carried out as if it were made now.</summary>
    internal void Repeat(Vector3 tap)
    {
        HoveredCellTouchStart = null;
        TouchEnded(tap);
    }

    /// <summary>Something that lay over the board has taken the present tap, and hands it on to a cell for the piece in hand. On any other it was meant only for that thing.</summary>
    internal void TapThrough()
    {
        Vector3 tap = new(Input.Pointer, 0);
        if (SelectedPieceDef?.Piece is not { } piece || (FindCell(tap) is { } cell && GetComponent<GameBoardRenderer>()?.FindCellsFor(piece).Contains(cell) == true))
        {
            CarryOut(tap);
        }
    }

    /// <summary>The player has tapped the cell before its light was free for him. False if no lesson lights it.</summary>
    internal bool TapLitCell(Vector2 pixel)
    {
        Vector3 tap = new(pixel, 0);
        bool isLit = FindCell(tap) is { } cell && GetComponent<GameBoardRenderer>()?.TutorialCellsController?.IsLit(cell) == true;
        if (isLit)
        {
            Repeat(tap);
        }
        return isLit;
    }

    /// <summary>At a pixel.</summary>
    internal CellPoint? FindCell(Vector3 pixel) =>
        IsIntersectionWithGameFieldInPosition(out CellPoint? cell, FindPointer(new Vector2(pixel.X, pixel.Y))) ? cell : null;

    internal bool WereChangesSeenAt(double time, CellPoint? around = null) =>
        Bot.Instance.Mode == BotMode.Playing || GetComponent<GameBoardRenderer>()?.Changes.WereSeenAt(time, around) != false;

    private void KeepOrForget(Vector3 tap)
    {
        if (Ahead.IsMeantUnseen(tap) && !IsBoardRefused)
        {
            Ahead.Keep(tap);
        }
        else
        {
            Ahead.Forget();
        }
    }

    /// <summary>Keeps the present tap if it can be meant for the next piece. What is tapped before the board opens for the first time only hurries the beginning.</summary>
    private void KeepTapForNextPiece()
    {
        Vector3 tap = new(Input.Pointer, 0);
        if (IsEnabled && m_hasBegun && IsTapForBoard && !IsTapOnGoals && Ahead.IsMeantUnseen(tap))
        {
            Ahead.Keep(tap);
        }
    }

    // The release of the engine comes with a place in the world; the tap is looked for where the pointer is.
    void ITouched.OnReleased(Vector3 at)
    {
        if (!m_tapThroughWindow.IsTooMany && InputController.Instance.InputEnabled && Bot.Instance.Mode != BotMode.Playing)
        {
            TouchEnded(new Vector3(Input.Pointer, 0));
        }
    }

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
