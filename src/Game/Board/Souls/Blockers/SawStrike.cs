namespace TavinWendle;

/// <summary>What the saw does to obstacles of several kinds.</summary>
internal static class SawStrike
{
    private const int MoreThanAnyObstacleNeeds = 10;

    /// <summary>The obstacle opens later in the same step, with those that merges have opened.</summary>
    public static bool OpenAtOnce(BlockerSoul blocker, LogicProcessor logicProcessor, CellPoint point, PieceType pieceType)
    {
        blocker.IncLevel(MoreThanAnyObstacleNeeds);
        logicProcessor.AddAnimationToQueue(new GameBoardBlockerLightingAnimation().Init(Lightning(point)));
        CountUse(pieceType);
        return true;
    }

    public static GameBoardLightingAnimationData Lightning(CellPoint point) => new() { Point = point, Mode = GameBoardAnimationSawMode.Fog };

    public static void CountUse(PieceType pieceType) =>
        GameManager.Instance.CurrentStats.ShiftValue(LevelStatsFields.UsesSawOnPiece + pieceType, 1);
}
