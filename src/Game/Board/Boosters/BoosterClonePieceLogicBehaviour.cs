namespace TavinWendle;

/// <summary>Copies a piece of the board into the next-piece slot. The board stays as it is.</summary>
public class BoosterClonePieceLogicBehaviour : IBoosterBehaviour
{
    private readonly IReadOnlyList<PieceType> m_ignorePieces = [PieceType.Obstacle, PieceType.Ash, PieceType.TimeBomb];

    private LogicProcessor m_logicProcessor = null!;

    public virtual PieceType BoosterType => PieceType.BoosterClonePiece;

    public virtual bool TryUseBooster(
        LogicProcessor logicProcessor, PieceType pieceToPlace, PieceDragSourceDef pieceDragSourceDef, CellPoint point)
    {
        m_logicProcessor = logicProcessor;
        return TryUseBoosterClonePiece(pieceToPlace, point, pieceDragSourceDef);
    }

    public virtual bool IsCanUseBoosterAtPoint(
        LogicProcessor logicProcessor, CellPoint point,
        PieceType[,]? matrix, CellModifierType[,]? modifiersMatrix, Dictionary<object, PieceSoul>? souls) =>
        !m_ignorePieces.Contains(logicProcessor.CurrentGameBoard.GetPieceAtCell(point));

    public bool IsCanUseBoosterInBox(LogicProcessor logicProcessor) => BoosterTargets.IsAnyOnBoard(logicProcessor);

    protected virtual bool TryUseBoosterClonePiece(PieceType pieceType, CellPoint cellPoint, PieceDragSourceDef pieceDragSourceDef)
    {
        if (pieceType != BoosterType)
        {
            return false;
        }
        LogicProcessor processor = m_logicProcessor;
        PieceType target = processor.LogicMatrix[cellPoint.x, cellPoint.y];
        PieceSoul? soul = processor.GetSoulAt(cellPoint);
        bool wasNextPiece = pieceDragSourceDef.Id == PieceDragSource.Respawn;
        if (wasNextPiece)
        {
            processor.EmptyNextPiece();
        }
        processor.UpdateNextPiece(target, preserveQueue: !wasNextPiece, isHelipadUsed: false);
        if (processor.GetSoulAtByType<BoosterClonePieceSoul>(PieceDragSource.Respawn) is null)
        {
            soul = new BoosterClonePieceSoul();
            processor.AddSoul(PieceDragSource.Respawn, soul);
        }
        processor.AddAnimationToQueue(new GameBoardBoosterClonePieceAnimation().Init(new GameBoardBoosterClonePieceAnimationData
        {
            Point = cellPoint,
            TargetPieceType = target,
            CurrentSoul = soul,
            InventoryTag = pieceDragSourceDef.Tag,
        }));
        return true;
    }
}
