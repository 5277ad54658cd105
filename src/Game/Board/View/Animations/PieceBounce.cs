namespace TavinWendle;

/// <summary>Everything on the board is of soft rubber.</summary>
internal static class PieceBounce
{
    /// <summary>What has just landed is squeezed and rises again about its foot.</summary>
    public static void Land(GameBoardRenderer board, Piece piece)
    {
        Vector3 size = piece.Host.Scale;
        board.Timeline()
            .Then(piece.Host.ScaleTo(size * new Vector3(1.14f, 0.84f, 1), 0.07f))
            .Then(piece.Host.ScaleTo(size * new Vector3(0.95f, 1.07f, 1), 0.09f).Ease(Ease.InOutSine))
            .Then(piece.Host.ScaleTo(size, 0.1f).Ease(Ease.InOutSine));
    }

    /// <summary>Shakes the piece. It ends a little beside its home, so whoever calls leads it back.</summary>
    public static Tween SayNo(Piece piece, Vector3 home, string id)
    {
        const float Width = 7;
        const float Seconds = 0.06f;
        const int Shakes = 6;
        return Tweens.Sequence(id)
            .Then(piece.Host.MoveLocalTo(home with { X = home.X - Width }, Seconds, Axes.X))
            .Then(piece.Host.MoveLocalTo(home with { X = home.X + Width }, Seconds, Axes.X))
            .Loops(Shakes);
    }

    /// <summary>Swells for a moment when something strikes it.</summary>
    public static Sequence Bump(this Sequence timeline, Piece piece, Vector3 size) =>
        timeline.Then(piece.Host.ScaleTo(size * 1.3f, 0.1f)).Then(piece.Host.ScaleTo(size, 0.2f));
}
