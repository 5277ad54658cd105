namespace TavinWendle;

/// <summary>The player drops a piece on a cell, or taps one.</summary>
internal sealed class BoardTaps(GameBoard board)
{
    private readonly string ANIMATION_ID_CANT_PLACE = UniqueAnimationId.Get();

    public bool TapGameBoardWhenPieceSelectedEvent(Piece piece, CellPoint? point, PieceDragSourceDef source, bool isTriggeredByUser)
    {
        if (point is not { } cell)
        {
            CallToRightCells();
            Refuse(isShakeAllowed: true);
            if (source.Id == PieceDragSource.RespawnLevitation)
            {
                EventDispatcher.Instance.Raise(new PieceRefusedEvent { Piece = piece, Source = source.Id });
            }
            return false;
        }
        bool isHandled = IsTapHandledAt(cell);
        if (!isHandled && board.CheckCanPlacePiece(piece, source, cell))
        {
            new TapFlight(board, piece, source, cell).Begin(isTriggeredByUser);
            return true;
        }
        if (board.LogicProcessor.GetSoulAtByType<CarouselSoul>(cell, board.Souls) is null
            && board.GameBoardRenderer?.GetPieceAt(cell) is { CurrentType: not PieceType.B1 } shown)
        {
            AnimateCantPlaceIfSelected(shown);
        }
        // The piece in hand stays still, unless it floats.
        ResetSources(isShakeAllowed: !isHandled && source.Id == PieceDragSource.RespawnLevitation);
        if (!isHandled)
        {
            CallToRightCells();
            GameSoundManager.PlayIncorrectEffect();
            EventDispatcher.Instance.Raise(new PieceRefusedEvent { Piece = piece, Source = source.Id, Point = cell });
        }
        return isHandled;
    }

    public void AnimateCantPlaceIfSelected(Piece? piece)
    {
        if (!piece.Exists() || board.GameBoardRenderer is not { } view)
        {
            return;
        }
        Tweens.Complete(ANIMATION_ID_CANT_PLACE);
        // It may be on the move, for instance while the mirror copies it.
        Vector3 home = view.GetPositionForPieceTypeInCell(view.GetCellPointForPiece(piece), piece);
        PieceBounce.SayNo(piece, home, ANIMATION_ID_CANT_PLACE).OnEnd(() => piece.Host.LocalPosition = home);
    }

    public void OnPieceDragDropEvent(PieceDragDropEvent e)
    {
        if (board.GetComponent<UserInput>() is not { IsGameBoardHover: true, HoveredCell: { } cell } input || e.Piece is not { } piece)
        {
            ResetSources(isShakeAllowed: true);
        }
        else if (board.CheckCanPlacePiece(piece, e.Source, cell))
        {
            AnalyticsEvents.DragAmount++;
            board.PlacePiece(piece, e.Source, cell);
        }
        else if (input.KeepForLesson(cell))
        {
            ResetSources(isShakeAllowed: false);
        }
        else
        {
            CallToRightCells();
            Refuse(isShakeAllowed: true);
            EventDispatcher.Instance.Raise(new PieceRefusedEvent { Piece = piece, Source = e.Source.Id, Point = cell });
        }
    }

    public void OnTapGameBoardWhenPieceSelectedEvent(TapGameBoardWhenPieceSelectedEvent e) =>
        e.IsPiecePlaced |= TapGameBoardWhenPieceSelectedEvent(e.Piece!, e.Point, e.Source, true);

    public void OnTapGameBoardWhenNoPieceSelectedEvent(TapGameBoardWhenNoPieceSelectedEvent e)
    {
        if (e.Point is { } cell)
        {
            IsTapHandledAt(cell);
        }
    }

    /// <summary>A press on a full chest opens it: what it holds comes out as a move on its cell.</summary>
    public void OnPieceReleaseEvent(PieceReleaseEvent e)
    {
        if (PieceFactory.Instance.GetPieceAsPiece(board.GetPieceAtCell(e.Point)) is not { Behaviour: PieceBehaviour.Growing } chest)
        {
            return;
        }
        if (board.GetSoulForCellPoint(e.Point)?.IsHasType<ChestSoul>() != true)
        {
            Log.Error("Growing piece without soul detected!");
        }
        else if (board.IsOpenChest(e.Point))
        {
            board.PlacePiece(chest, new PieceDragSourceDef(PieceDragSource.OpenChest, 0), e.Point);
        }
    }

    /// <summary>To be heard, and to be seen at the piece in hand.</summary>
    public static void Refuse(bool isShakeAllowed)
    {
        ResetSources(isShakeAllowed);
        GameSoundManager.PlayIncorrectEffect();
    }

    private bool IsTapHandledAt(CellPoint cell) =>
        board.LogicProcessor.GetLogicProcessesByType<ITouchListenerProcess>(cell, board.Souls).Exists(listener => listener.OnTap(cell));

    private void CallToRightCells() => board.GameBoardRenderer?.TutorialCellsController?.Call();

    private static void ResetSources(bool isShakeAllowed) => EventDispatcher.Instance.Raise(new ResetDragSourcesEvent { IsShakeAllowed = isShakeAllowed });
}
