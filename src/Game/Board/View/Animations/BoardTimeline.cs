namespace TavinWendle;

/// <summary>The time of the records. A new move drives all of it to its end at once.</summary>
internal static class BoardTimeline
{
    public static Sequence Timeline(this GameBoardRenderer board) => Tweens.Sequence(board.AnimationId);

    /// <summary>Ends a record after so many seconds. Whatever happens in its last moment, the board hears of its end.</summary>
    public static void Finish(this GameBoardRenderer board, GameBoardAnimation record, float seconds, Action? lastMoment = null) =>
        Tweens.After(seconds, () =>
        {
            if (!board.Exists())
            {
                return;
            }
            try
            {
                lastMoment?.Invoke();
            }
            finally
            {
                board.AnimationCompleted(record);
            }
        }).Id(board.AnimationId);

    /// <summary>Calls after so many seconds, or when a new move cuts the time short.</summary>
    public static void After(this GameBoardRenderer board, float seconds, Action call) =>
        Tweens.After(seconds, () =>
        {
            if (board.Exists())
            {
                call();
            }
        }).Id(board.AnimationId);

    /// <summary>The whole piece with all that belongs to it.</summary>
    public static Tween FadeTo(this Piece piece, float alpha, float seconds) =>
        Tweens.To(piece.Host, () => piece.Alpha, alpha, seconds, static (from, to, share) => from + ((to - from) * share), now => piece.Alpha = now);

    /// <summary>Gives a piece back unless it went with its scene.</summary>
    public static void GiveBack(Piece? piece)
    {
        if (piece.Exists())
        {
            PieceFactory.Instance.FastDestroy(piece);
        }
    }
}
