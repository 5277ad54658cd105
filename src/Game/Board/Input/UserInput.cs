using Automator;

namespace TavinWendle;

/// <summary>
/// Turns touches on the board into messages, and knows over which cell a piece hangs. Pieces are dragged by their
/// sources; here they are only followed.
/// </summary>
public partial class UserInput : CommonBehaviour, ITouched
{
    private const float OFFSET_FINGER = RegionForPiece.HeightAboveFinger;
    private const float CELL_RATIO = 0.65f;
    private const float Everywhere = 4000;

    private readonly UberArrowRegionItems m_uberHighlight = new();
    private InputLocks? m_openings;
    private IDisposable? m_toggling;
    private GameBoardSettings? m_gameBoardSettings;
    private Piece? m_draggingObject;
    private CellPoint? m_touchCellPoint;

    // The field took taps when the last touch began.
    private bool m_wasOpen;

    public delegate void GameBoardHoverEnter();

    public delegate void GameBoardHoverLeave();

    public delegate void GameBoardHoverMove(CellPoint point, Piece? draggingObject);

    /// <summary>The finger has come onto the board.</summary>
    public GameBoardHoverEnter? OnGameBoardHoverEnter { get; set; }

    /// <summary>The finger has left the board or was lifted.</summary>
    public GameBoardHoverLeave? OnGameBoardHoverLeave { get; set; }

    /// <summary>Another cell lies under the finger, or under the piece that it drags.</summary>
    public GameBoardHoverMove? OnGameBoardHoverMove { get; set; }

    /// <summary>A finger is down over the board.</summary>
    public bool IsGameBoardHover { get; internal set; }

    /// <summary>The cell under the finger or under the piece that it drags.</summary>
    public CellPoint? HoveredCell { get; internal set; }

    /// <summary>Where the last press on the board began.</summary>
    public CellPoint? HoveredCellTouchStart { get; private set; }

    /// <summary>Taps on the board count.</summary>
    public bool IsEnabled { get; private set; } = true;

    public SelectedPieceDef? SelectedPieceDef { get; private set; }

    private InputLocks Openings => m_openings ??= new InputLocks(this);

    internal bool IsAnythingShown => GetComponent<GameBoardRenderer>() is { CurrentlyPlaingAnimationsCount: > 0 };

    internal FieldChanges? Changes => GetComponent<GameBoardRenderer>()?.Changes;

    private GameBoardSettings Settings => m_gameBoardSettings ??= GetComponent<GameBoardSettings>()!;

    /// <summary>The cell under the pointer; with a dragged piece, the cell under the piece.</summary>
    public bool IsMouseAboveGameField(out CellPoint? point) => IsAboveGameField(Input.Pointer, m_draggingObject, out point);

    private bool IsAboveGameField(Vector2 pixel, Piece? dragged, out CellPoint? point)
    {
        float raise = dragged.Exists() ? dragged.GetHeight() * CELL_RATIO * OFFSET_FINGER : 0;
        return IsIntersectionWithGameFieldInPosition(out point, FindPointer(pixel) + new Vector2(0, raise));
    }

    /// <summary>The cell at a place on the board. Its edge is outside.</summary>
    public bool IsIntersectionWithGameFieldInPosition(out CellPoint? point, Vector2 position)
    {
        point = null;
        GameBoardSettings board = Settings;
        Vector2 cell = board.SizeOfOneCell;
        Vector2 fromCorner = position + (cell / 2);
        if (fromCorner.X <= 0 || fromCorner.X >= (board.FieldWidth * cell.X) + board.OffsetWidth
            || fromCorner.Y <= 0 || fromCorner.Y >= (board.FieldHeight * cell.Y) + board.OffsetHeight)
        {
            return false;
        }
        point = new CellPoint(
            Math.Min((int)(fromCorner.X / cell.X), board.FieldWidth - 1),
            Math.Min((int)(fromCorner.Y / cell.Y), board.FieldHeight - 1));
        return true;
    }

    protected override void OnStarted()
    {
        this.Hear<PieceDragDropEvent>(_ => m_draggingObject = null);
        this.Hear<PieceDragStartEvent>(_ => m_draggingObject = null);
        this.Hear<PieceDragMoveEvent>(drag => m_draggingObject = drag.Piece);
        this.Hear<PieceDragCancelEvent>(_ => m_draggingObject = null);
        this.Hear<PieceSelectedEvent>(OnPieceSelectedEvent);
        this.Hear<PieceDeselectedEvent>(OnPieceDeselectedEvent);
        m_toggling = this.Hear<ToggleUserInputEvent>(toggle => IsEnabled = toggle.IsEnabled);
        this.Hear<GameOverEvent>(OnGameOverEvent);
        this.Hear<DeselectAllPiecesEvent>(_ => SelectedPieceDef = null);
        this.Hear<ReviveEvent>(_ => IsEnabled = true);
        this.Hear<OpenChestStartEvent>(_ => Openings.Take());
        this.Hear<OpenChestEndEvent>(_ => Openings.GiveBack());
        this.Hear<GameBoardInitEvent>(OnGameBoardInitEvent);
        this.Hear<BotInputEvent>(OnBotInputEvent);
        this.Hear<HighlightLevitationCellsEvent>(_ => TapThroughWindow.ShowLight());
        this.Hear<LevitatePieceEvent>(OnLevitatePieceEvent);
        this.Hear<UpdateRespawnPieceEvent>(OnUpdateRespawnPieceEvent, ListnerPriority.Low);
        this.Hear<StartPieceLevitation>(_ => TakeTouches(everywhere: true));
        this.Hear<EndPieceLevitation>(_ => TakeTouches(everywhere: false));
    }

    protected override void OnDestroyed()
    {
        m_uberHighlight.Destroy();
    }

    protected override void OnFrame()
    {
        m_hasBegun |= InputController.Instance.InputEnabled;
        if (EarlyTap.Waiting is TapInLevel { IsNew: true })
        {
            Input.KeepNextPress();
        }
        TapThroughWindow.Watch(Turn);
        UnheardTap.Watch();
        if (!HasBegun)
        {
            HearPreviewTaps();
        }
        bool isTapped = Input.Touches is [{ Phase: TouchPhase.Began }, ..];
        bool isClosed = Turn == Turn.Show || !InputController.Instance.InputEnabled;
        if (isTapped)
        {
            TouchedAt = Input.DecidedAt;
            m_wasOpen = !isClosed;
        }
        if (isClosed)
        {
            if (isTapped)
            {
                KeepTap();
            }
            return;
        }
        if (isTapped && DialogsController.Instance.GetLastDialog() is TextBober { IsTapTooEarly: true })
        {
            UnheardTap.Remember();
        }
        if (FollowHand() is { } cell)
        {
            TellPress(cell);
        }
    }

    /// <summary>Finds the cell below the finger, or below the piece that it drags.</summary>
    internal CellPoint? FollowHand()
    {
        if (!IsMouseAboveGameField(out CellPoint? found) || Input.Touches.Count + BotInput.Instance.TouchCount == 0 || found is not { } cell)
        {
            EndHover();
            return null;
        }
        if (!IsGameBoardHover)
        {
            IsGameBoardHover = true;
            OnGameBoardHoverEnter?.Invoke();
        }
        if (HoveredCell != cell)
        {
            HoveredCell = cell;
            OnGameBoardHoverMove?.Invoke(cell, m_draggingObject);
        }
        return cell;
    }

    private void TellPress(CellPoint cell)
    {
        TouchPhase phase = Input.Touches is [var touch, ..] ? touch.Phase : TouchPhase.Stationary;
        if (phase is not (TouchPhase.Began or TouchPhase.Ended)
            || InputController.Instance.Levitation
            || DialogsController.Instance.GetCountDialogs() > 0)
        {
            return;
        }
        if (phase == TouchPhase.Began)
        {
            m_touchCellPoint = IsAskedByBag || TapThroughWindow.IsTooMany ? null : cell;
            EventDispatcher.Instance.Raise(new PiecePressEvent { Point = cell });
        }
        else if (cell == m_touchCellPoint)
        {
            if (!IsAnythingShown)
            {
                EventDispatcher.Instance.Raise(new PieceReleaseEvent { Point = cell });
            }
            else if (GetComponent<GameBoard>()?.IsOpenChest(cell) == true)
            {
                new TapOnCell(this, cell).Keep();
            }
        }
    }

    private void EndHover()
    {
        if (IsGameBoardHover)
        {
            HoveredCell = null;
            IsGameBoardHover = false;
            OnGameBoardHoverLeave?.Invoke();
        }
    }

    private void OnGameBoardInitEvent(GameBoardInitEvent e)
    {
        if (e.CurrentGameBoard == GetComponent<GameBoard>())
        {
            TakeTouches(everywhere: false);
        }
    }

    /// <summary>All cells can be touched, and nothing beside them. Only while a piece floats a tap anywhere is answered.</summary>
    private void TakeTouches(bool everywhere)
    {
        if (GetComponent<TouchArea>() is { } area)
        {
            Vector2 cells = new(Settings.FieldWidth, Settings.FieldHeight);
            area.Size = (cells * Settings.SizeOfOneCell) + new Vector2(everywhere ? Everywhere : 0);
            area.Offset = (cells - Vector2.One) * Settings.SizeOfOneCell / 2;
        }
    }

    private void OnGameOverEvent(GameOverEvent e)
    {
        IsEnabled = false;
        m_toggling?.Dispose();
    }

    /// <summary>Who taps again has seen the light by then, and means it.</summary>
    private void OnLevitatePieceEvent(LevitatePieceEvent e)
    {
        if (EarlyTap.Waiting is MoveOfMergedPiece or TapOnCell { IsOnFullChest: true })
        {
            return;
        }
        TapOnCell? tap = EarlyTap.Waiting as TapOnCell;
        MoveOfMergedPiece? move = tap is not null ? MoveOfMergedPiece.Find(this, tap)
            : EarlyTap.Waiting is TapOnSource { MayBeForButton: true } && TapThroughWindow.IsButtonKnown ? MoveOfMergedPiece.PutDown(this, e.Point) : null;
        if (move is not null)
        {
            move.Keep();
        }
        else if (EarlyTap.Forget<TapInLevel>() && tap is not { IsAnswered: true })
        {
            Input.RefuseClick();
        }
    }

    /// <summary>A present has come into the place of the piece that was meant. What the player himself has had lifted or copied he may have tapped for.</summary>
    private static void OnUpdateRespawnPieceEvent(UpdateRespawnPieceEvent e)
    {
        if (e.PieceType != PieceType.None
            && GameManager.Instance.GameBoard.LogicProcessor.CurrentStepDef.StepPieceType is not (PieceType.Helicopter or PieceType.BoosterClonePiece)
            && (EarlyTap.Waiting is TapOnSource { IsForNextPiece: true }
                || (EarlyTap.Waiting is TapOnCell { IsFree: true } tap && GameManager.Instance.GameBoard.Respawn?.WasMeantFor(tap.Cell, tap.MadeAt) != true)))
        {
            EarlyTap.Forget<TapInLevel>();
        }
    }
}
