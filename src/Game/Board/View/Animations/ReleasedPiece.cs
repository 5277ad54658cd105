namespace TavinWendle;

/// <summary>Something rises out of an obstacle and flies to the place that will hold it.</summary>
internal static class ReleasedPiece
{
    public const float Depth = -7;
    public const float SecondsBeforeFlight = 1.1f;
    public const float SecondsToFly = 1;

    private const float SecondsBeforeRise = 0.5f;
    private const float SecondsToRise = 0.5f;
    private const float Height = 70;
    private const int OrderBehind = -1;

    /// <summary>A piece of which the board does not know, above its cell. Whoever taps that means the obstacle until he can have seen it go.</summary>
    public static Piece Take(GameBoardRenderer board, CellPoint point, PieceType type, float alpha, float scale)
    {
        Departures.Add(Rect.Around(board.GetCellWorldPositionInUnits(point), board.CurrentGameBoard.Settings.SizeOfOneCell), SecondsBeforeRise + Sight.OfLight);
        Piece piece = board.AddDummyPieceToBoard(point, type, respectFastForward: false, 0);
        piece.SetSortingOrder(2);
        piece.Color = Color.White with { A = alpha };
        piece.Host.Position = piece.Host.Position with { Z = Depth };
        piece.Host.Scale = new Vector3(scale);
        return piece;
    }

    /// <summary>The rise and the flight, as steps from a moment of the timeline on.</summary>
    public static Sequence Fly(this Sequence timeline, Piece piece, RegionForPiece target, float from, float scale, float swollen, float flight)
    {
        SceneObject thing = piece.Host;
        Vector3 start = thing.Position;
        return timeline
            .At(from + SecondsBeforeRise, piece.FadeTo(1, 0.4f))
            .At(from + SecondsBeforeRise, thing.MoveTo(start + new Vector3(0, Height, 0), SecondsToRise).Ease(Ease.OutQuint))
            .At(from + SecondsBeforeRise, thing.ScaleTo(scale * swollen, SecondsToRise))
            .At(from + flight, thing.MoveTo(target.PlaceFor(piece) with { Z = Depth }, SecondsToFly).Ease(Ease.InOutQuint))
            .At(from + flight + (SecondsToFly / 2), () => StepBehind(piece, target));
    }

    /// <summary>What John has just lifted stays in view: the player lays it first.</summary>
    public static void StepBehind(Piece piece, RegionForPiece target)
    {
        if (target is Respawn { IsPieceLifted: true })
        {
            piece.SetSortingOrder(OrderBehind);
        }
    }
}
