namespace TavinWendle;

/// <summary>A tapped cell is far from the piece: it flies there, and is placed when it lands. Nothing else can be done meanwhile.</summary>
internal sealed class TapFlight(GameBoard board, Piece piece, PieceDragSourceDef source, CellPoint cell)
{
    private const float UnitsPerSecondAfterTap = 2000;
    private const float UnitsPerSecondByItself = 900;

    public void Begin(bool isTriggeredByUser)
    {
        float seconds = 0;
        Vector2 target = default;
        if (board.GameBoardRenderer is { } view)
        {
            Vector3 offset = piece.GameBoardPositionOffset;
            target = view.GetCellWorldPositionInUnits(cell) + new Vector2(offset.X, offset.Y);
            Vector3 from = piece.Host.Position;
            seconds = Vector2.Distance(new Vector2(from.X, from.Y), target) / (isTriggeredByUser ? UnitsPerSecondAfterTap : UnitsPerSecondByItself);
        }
        EventDispatcher.Instance.Raise(new MoveSelectedPieceToPositionEvent { Position = target, Dt = seconds, Source = source });
        IDisposable held = board.HoldInput();
        Tweens.After(seconds, () =>
        {
            held.Dispose();
            if (board.Exists())
            {
                AnalyticsEvents.TapAmount += isTriggeredByUser ? 1 : 0;
                board.PlacePiece(piece, source, cell);
            }
        });
    }
}
