namespace TavinWendle;

/// <summary>What the boosters share: the pieces that are worth one, and the way on after one was the next piece.</summary>
internal static class BoosterTargets
{
    private static readonly PieceType[] s_types =
        [.. PieceTypeUtils.APieces.Except([PieceType.A1, PieceType.A2, PieceType.A6])];

    public static bool IsWorthBooster(PieceType type) => Array.IndexOf(s_types, type) >= 0;

    public static bool IsAnyOnBoard(LogicProcessor logicProcessor) =>
        Array.Exists(s_types, type => logicProcessor.FindAllCellWithObjectOfType(type).Count > 0);

    /// <summary>A booster that was itself the next piece makes room for another one.</summary>
    public static void DrawNextPieceAfterBooster(this LogicProcessor logicProcessor, PieceDragSource source)
    {
        if (source == PieceDragSource.Respawn)
        {
            logicProcessor.UpdateNextPiece(PieceType.None, preserveQueue: false, isHelipadUsed: false);
        }
    }

    public static void UpdateNextPiece(
        this LogicProcessor logicProcessor, PieceType pieceType, bool preserveQueue, bool isHelipadUsed) =>
        EventDispatcher.Instance.Raise(new UpdateRespawnPieceEvent
        {
            PieceType = pieceType,
            PreserveQueue = preserveQueue,
            IsHelipadUsed = isHelipadUsed,
            Matrix = logicProcessor.LogicMatrix,
            ModifiersMatrix = logicProcessor.ModifiersMatrix,
            Souls = logicProcessor.Souls,
        });

    public static void EmptyNextPiece(this LogicProcessor logicProcessor) =>
        EventDispatcher.Instance.Raise(new RespawnSetNoneEvent { PreserveQueue = false, Souls = logicProcessor.Souls });
}
