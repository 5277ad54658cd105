using Automator;

namespace TavinWendle;

// Taps on the board: they send the selected piece to a cell, or touch what lies there.
public partial class UserInput
{
    /// <summary>
    /// Whoever taps on a coin, on the goals, or on what is unwrapped, wants it to go. Once he can have seen that leave, or has taken up a piece, he means
    /// the field behind it.
    /// </summary>
    private static bool IsTapOnShow => EarlyTap.Waiting is not TapOnSource
        && (Departures.WereAt(Input.Pointer) || DialogsController.Instance.GetLastDialog()?.IsMeantBy(Input.Pointer) == true);

    private UnheardTap? m_unheard;

    // The piece that he has laid last. It flies there as long as the board counts no further move.
    private (PieceType Piece, CellPoint Cell, int Move)? m_laid;

    internal TapThroughWindow TapThroughWindow { get; } = new();

    internal UnheardTap UnheardTap => m_unheard ??= new UnheardTap(this);

    /// <summary>When the last touch began.</summary>
    internal double TouchedAt { get; private set; }

    /// <summary>The piece in hand came out of the basket or a slot.</summary>
    internal bool IsOtherPieceSelected => SelectedPieceDef is { Source: not (PieceDragSource.Respawn or PieceDragSource.RespawnLevitation) };

    /// <summary>The present tap is on a cell of which a lesson speaks.</summary>
    internal bool IsTapAskedFor => FindCell(Input.Pointer) is { } cell && GameManager.Instance.TutorialController?.GetCurrentTutorial()?.HasAskedForTapOn(cell) == true;

    /// <summary>Once he lets go, the piece in hand has its cell.</summary>
    internal bool IsPressingOpenCell => Input.Touches is [{ IsDrag: false, Phase: not TouchPhase.Ended } press, ..]
        && FindCell(press.Position) is { } cell && new TapOnCell(this, cell).IsOnOpenCell;

    public override void OnTouchBegan(Vector3 touchPosition)
    {
        if (InputController.Instance.InputEnabled)
        {
            IsMouseAboveGameField(out CellPoint? cell);
            HoveredCellTouchStart = cell;
            if (SelectedPieceDef is null && cell is { } wanted && new TapOnCell(this, wanted) is { IsFree: true, IsMeant: true })
            {
                GameManager.Instance.GameBoard.Respawn?.ComeBackFor(wanted);
            }
        }
    }

    public override void OnTouchEnded(Vector3 touchPosition)
    {
        EndHover();
        TouchEnded(touchPosition);
    }

    /// <summary>The end of a touch, in pixels of the picture. The field still hears it while somebody comes in to speak, but it isn't for the field.</summary>
    public void TouchEnded(Vector3 position)
    {
        CellPoint? cell = FindCell(position.AsVector2());
        if (InputController.Instance.InputEnabled && Turn != Turn.Speech)
        {
            Tap(cell, isSwipe: cell is not null && HoveredCellTouchStart is not null && cell != HoveredCellTouchStart);
        }
        else if (!EventSystem.Pointer.HasOnlySlipped && EarlyTap.Forget<TapOnCell>())
        {
            // The tap that waits has become a drag, whose end counts.
            KeepForUnseenPiece(cell);
        }
        else if (EventSystem.Pointer.HasOnlySlipped && m_wasOpen && Turn == Turn.Show)
        {
            // Something has begun between press and release.
            KeepTap();
        }
    }

    /// <summary>
    /// The selected piece goes to this cell, if it can. A tap for the next piece waits until the player has that piece, and has seen what
    /// changed meanwhile.
    /// </summary>
    /// <param name="decidedAt">Without it, when the last touch began.</param>
    internal void Tap(CellPoint? cell, double? decidedAt = null, bool isSwipe = false)
    {
        if (!IsEnabled)
        {
            return;
        }
        if (!InputController.Instance.InputEnabled)
        {
            KeepForUnseenPiece(cell);
            return;
        }
        if (cell is { } goal && EarlyTap.Waiting is TapOnSource reach && reach.GoOnTo(goal))
        {
            return;
        }
        if (decidedAt is null && UnheardTap.IsFollowed)
        {
            KeepForUnseenPiece(cell);
            return;
        }
        TutorialGeneric? lesson = GameManager.Instance.TutorialController?.GetCurrentTutorial();
        if (cell is { } tapped && lesson?.AnswersTapOn(tapped) == true)
        {
            return;
        }
        if (SelectedPieceDef is null && cell is { } wanted)
        {
            lesson?.TakeUpFor(wanted);
        }
        if (EarlyTap.Waiting is not TapOnCell { IsOnFullChest: true })
        {
            EarlyTap.Forget<TapOnCell>();
        }
        if (SelectedPieceDef is { Source: PieceDragSource.Inventory, Piece: { } gift } && GetComponent<GameBoard>() is { } board
            && board.GetInventoryItem(gift.CurrentType) is { IsUnexpected: true } slot)
        {
            bool isOnlyForGift = cell is { } lit && new TapOnCell(this, lit).IsOnlyFor(gift);
            if (!isOnlyForGift && cell is { } place && board.Respawn?.GetContainedPiece() is { } next && board.Fits(next, place))
            {
                // The gift is of no use there, or the next piece is, too.
                EventDispatcher.Instance.Raise(new SelectPieceInRegionEvent { Source = PieceDragSource.Respawn });
            }
            else if (!isOnlyForGift || slot.IsUnseen)
            {
                slot.Nod();
                HearNextClick();
                return;
            }
        }
        if (SelectedPieceDef is null || (!IsOtherPieceSelected && (Turn == Turn.Field || IsLessonComing)))
        {
            EventDispatcher.Instance.Raise(new TapGameBoardWhenNoPieceSelectedEvent { Point = cell, IsSwipe = isSwipe });
            KeepForUnseenPiece(cell);
            return;
        }
        if (cell is { } aim && SelectedPieceDef.Source == PieceDragSource.Respawn && Bot.Instance.Mode != BotMode.Playing)
        {
            GameManager.Instance.GameBoard.Respawn?.MakeWayFor(aim, decidedAt ?? TouchedAt);
        }
        if (cell is { } target && SelectedPieceDef.Piece is { } inHand && IsOtherMove(inHand, target, decidedAt ?? TouchedAt))
        {
            BoardTaps.Refuse(isShakeAllowed: true);
            HearNextClick();
            return;
        }
        if (isSwipe && StartsOnPiece(cell!.Value))
        {
            cell = HoveredCellTouchStart;
        }
        if (SelectedPieceDef is { } selected)
        {
            TapGameBoardWhenPieceSelectedEvent move = new()
            {
                Piece = selected.Piece,
                Point = cell,
                Source = new PieceDragSourceDef(selected.Source, selected.Tag),
            };
            EventDispatcher.Instance.Raise(move);
            if (move is { IsPiecePlaced: true, Piece: { } piece, Point: { } end })
            {
                m_laid = (piece.CurrentType, end, GameManager.Instance.GameBoard.CurrentStep);
            }
        }
    }

    /// <summary>
    /// A thing that lay over the board has taken the present tap, and hands it on to a cell that takes the piece in hand. On any other cell the
    /// tap was meant only for that thing.
    /// </summary>
    internal void TapThrough()
    {
        if (FindCell(Input.Pointer) is { } cell
            && (SelectedPieceDef?.Piece is not { } piece || GetComponent<GameBoardRenderer>()?.FindCellsFor(piece).Contains(cell) == true))
        {
            Tap(cell);
            (EarlyTap.Waiting as TapOnCell)?.IsAnswered = true;
        }
    }

    /// <summary>The present tap is clearly nearer to the middle of its cell than to this place.</summary>
    internal bool IsPointerNearerToCell(Vector2 place)
    {
        const float Clearly = 15;
        Vector2 tapped = Camera.Main.ToWorld(Input.Pointer).AsVector2();
        return FindCell(Input.Pointer) is { } cell
            && Vector2.Distance(tapped, GetComponent<GameBoardRenderer>()!.GetCellWorldPositionInUnits(cell)) + Clearly < Vector2.Distance(tapped, place);
    }

    /// <summary>The source has just got a finger that may have dragged for a while already, and may let go before the next frame.</summary>
    internal void CarryOn(ITouched source)
    {
        if (Input.Touches is [{ IsDrag: true } touch, ..])
        {
            source.OnDragged(Camera.Main.ToWorld(touch.Position));
            FollowHand();
        }
    }

    /// <summary>The source's piece goes where a drag of it would have ended at this pixel: to a cell, or into the basket.</summary>
    internal void Send(RegionForPiece source, Vector2 end, double decidedAt)
    {
        if (source.GetContainedPiece() is not { } piece)
        {
            return;
        }
        source.TakeUp();
        GameBoard board = GameManager.Instance.GameBoard;
        if (IsAboveGameField(end, piece, out CellPoint? cell))
        {
            Tap(cell, decidedAt);
        }
        else if (board.Storage is { } basket && basket.IsBelow(piece, Camera.Main.ToWorld(end)))
        {
            basket.TakeSelectedPiece();
        }
    }

    internal CellPoint? FindCell(Vector2 pixel) => IsIntersectionWithGameFieldInPosition(out CellPoint? cell, FindPointer(pixel)) ? cell : null;

    /// <summary>
    /// Since the player has decided on the move, it has come to do something else, or a present has brought a crystal into the place of his piece. It
    /// shakes, and he thinks again.
    /// </summary>
    private bool IsOtherMove(Piece piece, CellPoint cell, double decidedAt)
    {
        GameBoard board = GameManager.Instance.GameBoard;
        return Changes?.LeaveMove(piece.CurrentType, cell, decidedAt) == false
            || (SelectedPieceDef!.Source == PieceDragSource.Respawn && BoostersUtils.IsBooster(piece.CurrentType) && board.GetPieceAtCell(cell) == PieceType.Free
                && board.Respawn?.WasMeantFor(cell, decidedAt) == false && Bot.Instance.Mode != BotMode.Playing);
    }

    /// <summary>The present tap comes while nothing can be done.</summary>
    private void KeepTap()
    {
        if (Pointing.At(Input.Pointer)?.Host.FindParent<Bonus>() is { } coin && !IsPointerNearerToCell(coin.Host.Position.AsVector2()))
        {
            // That is all he wants, and it needs no turn.
            coin.FlyAndCollect();
            return;
        }
        bool isOnField = IsMouseAboveGameField(out CellPoint? cell);
        HoveredCellTouchStart = cell;
        bool isFirstPieceToCome = TapThroughWindow.IsBoardNew && !IsNextPieceSeen;
        if (isOnField && isFirstPieceToCome)
        {
            GameManager.Instance.GameBoard.Respawn?.Nod();
        }
        if (Turn == Turn.Speech)
        {
            // He can't be touched before he stands, and what lies behind him would hear it.
            Pointing.HandOver(this);
            if (IsTapAskedFor)
            {
                KeepForUnseenPiece(cell);
            }
            else
            {
                UnheardTap.Remember();
            }
            return;
        }
        bool isWindowUnseen = DialogsController.Instance.GetLastDialog() is { } window ? window is DialogLevelTarget { IsSeen: false } : !HasBegun;
        if (isOnField && isWindowUnseen && !TapThroughWindow.IsRepeated)
        {
            KeepForUnseenPiece(cell);
            return;
        }
        if (Turn != Turn.Show || TapThroughWindow.IsTooMany || IsTapOnShow)
        {
            UnheardTap.RememberBehindGoals();
            return;
        }
        if (IsSomebodySpeaking && isFirstPieceToCome)
        {
            // Before the player has seen that, he only hurries whoever comes in to speak.
            return;
        }
        if (isOnField && new TapOnCell(this, cell!.Value) is { IsOnFullChest: true } chest)
        {
            chest.Keep();
            return;
        }
        bool isOnSource = !isOnField || cell == GameManager.Instance.GameBoard.Respawn?.FloatsOver;
        if (isOnSource && TapOnSource.KeepAt(Camera.Main.ToWorld(Input.Pointer), this))
        {
            return;
        }
        if (isOnField && (EarlyTap.Waiting is not TapOnSource reach || !reach.GoOnTo(cell!.Value)))
        {
            KeepForUnseenPiece(cell);
        }
        else if (!isOnField && !InputController.Instance.InputEnabled && Pointing.At(Input.Pointer)?.Host.FindParent<Button>() is not null)
        {
            new TapWhileWindowsMove(Input.Pointer, null).Keep();
        }
    }

    /// <summary>A lesson has closed the field and is about to speak. What was dropped there goes to its cell once that opens, as with a tap.</summary>
    internal bool KeepForLesson(CellPoint cell)
    {
        bool isKept = IsLessonComing && !IsOtherPieceSelected;
        if (isKept)
        {
            KeepForUnseenPiece(cell);
        }
        return isKept;
    }

    /// <summary>
    /// The present touch has closed a speech. If it has dragged the next piece to a cell, that goes there, and if a tap for it waits, the last free cell
    /// counts that the player has tapped.
    /// </summary>
    internal void KeepMovePastSpeech()
    {
        PointerRecord pointer = EventSystem.Pointer;
        if (pointer.HasOnlySlipped
            ? EarlyTap.Waiting is TapOnCell || UnheardTap.IsFollowed || IsTapAskedFor
            : GameManager.Instance.GameBoard.Respawn?.GetComponent<TouchArea>()?.Contains(Camera.Main.ToWorld(pointer.PressPosition).AsVector2()) == true)
        {
            KeepForUnseenPiece(FindCell(Input.Pointer))?.IsAnswered = pointer.HasOnlySlipped;
        }
    }

    private void HearPreviewTaps()
    {
        foreach ((Vector2 pixel, double time) in RunningGame.Single<PreviewTaps>().Take().Where(tap => tap.Time < Host.AliveSince))
        {
            TouchedAt = time;
            KeepForUnseenPiece(FindCell(pixel));
        }
    }

    /// <summary>Whoever knows what merged pieces do taps there for the new one.</summary>
    private bool WillBeFree(CellPoint cell) => m_laid is { } laid && Changes is { Present: var field } && GameManager.Instance.GameBoard is var board
        && laid.Move == board.CurrentStep && board.LogicProcessor.FindMerged(laid.Piece, laid.Cell, field).Contains(cell);

    /// <summary>The next piece can't be seen yet.</summary>
    private TapOnCell? KeepForUnseenPiece(CellPoint? tapped)
    {
        if (tapped is not { } cell)
        {
            return null;
        }
        TapOnCell tap = new(this, cell);
        if (tap.IsMeant || WillBeFree(cell))
        {
            tap.Keep();
            return tap;
        }
        if (tap.IsFree)
        {
            // Something has yet to leave the cell.
            HearNextClick();
        }
        return null;
    }

    /// <summary>The field has changed under the click. Who clicks again at once has seen that and means it, unless he clicks on everything twice.</summary>
    private static void HearNextClick()
    {
        if (Input.ClicksOnce)
        {
            Input.RefuseClick();
        }
    }

    // The release of the engine comes with a place in the world; the tap is looked for where the pointer is.
    void ITouched.OnReleased(Vector3 at)
    {
        if (EventSystem.Pointer.HasOnlySlipped
            && (IsTapOnShow || (EarlyTap.Waiting is MoveOfMergedPiece before && FindCell(Input.Pointer) is { } next && before.GoOnTo(next))))
        {
            UnheardTap.RememberBehindGoals();
            Input.KeepClick();
            if (DialogsController.Instance.GetCountDialogs() == 0)
            {
                // It has gone already. If he clicks there again, he means the field.
                HearNextClick();
            }
        }
        else if (MoveOfMergedPiece.Find(this) is { } move)
        {
            move.Keep();
        }
        else if (!TapThroughWindow.IsTooMany && Bot.Instance.Mode != BotMode.Playing)
        {
            TouchEnded(new Vector3(Input.Pointer, 0));
        }
        else if (TapThroughWindow.IsRepeated && GameManager.Instance.GameBoard.Respawn is { IsPieceSelected: true } stump)
        {
            // He sees what is in his hand now.
            stump.Nod();
        }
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
}
