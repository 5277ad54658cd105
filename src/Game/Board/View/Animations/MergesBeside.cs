namespace TavinWendle;

/// <summary>Shows how the merges beside an obstacle strike it, one after another, each after it was seen itself.</summary>
internal static class MergesBeside
{
    private const float SecondsBeforeFirst = MatchAnimator.PIECE_PLACE_TIME + 0.1f;
    private const float SecondsOfBump = 0.3f;

    public const float SecondsOfOne = MatchAnimator.STEP_TIME - 0.35f;

    /// <param name="hits">One entry for each merge: 0 when it was not beside the obstacle.</param>
    public static void Strike(GameBoardRenderer board, CellPoint point, Piece piece, IReadOnlyList<int> hits, Vector3 size, Action<int> onHit)
    {
        Sequence timeline = board.Timeline().Delay(SecondsBeforeFirst);
        foreach (int hit in hits)
        {
            timeline.Delay(SecondsOfOne);
            if (hit < 1)
            {
                timeline.Delay(SecondsOfBump);
                continue;
            }
            timeline.Then(() =>
            {
                // It may have been opened before the last merge was seen.
                if (piece.Exists() && board.GetPieceAt(point) == piece)
                {
                    onHit(hit);
                }
            });
            timeline.Bump(piece, size);
        }
    }
}
