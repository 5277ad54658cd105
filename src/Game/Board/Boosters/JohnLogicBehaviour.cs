namespace TavinWendle;

/// <summary>The helicopter lifts a piece off the board, with the souls that belong to it, and makes it the next piece.</summary>
public class JohnLogicBehaviour : IBoosterBehaviour
{
    /// <summary>The inventory slot of the helicopter. From there the piece on offer is kept.</summary>
    public const int InventoryTag = 1006;

    private LogicProcessor m_logicProcessor = null!;

    public virtual PieceType BoosterType => PieceType.Helicopter;

    public virtual bool TryUseBooster(
        LogicProcessor logicProcessor, PieceType pieceToPlace, PieceDragSourceDef pieceDragSourceDef, CellPoint point)
    {
        m_logicProcessor = logicProcessor;
        return TryUseHelicopter(pieceToPlace, point, pieceDragSourceDef.Tag);
    }

    public virtual bool IsCanUseBoosterAtPoint(
        LogicProcessor logicProcessor, CellPoint point,
        PieceType[,]? matrix, CellModifierType[,]? modifiersMatrix, Dictionary<object, PieceSoul>? souls) =>
        PieceFactory.Instance.GetPieceAsPiece(logicProcessor.CurrentGameBoard.GetPieceAtCell(point))?.HelicopterResist != true;

    /// <summary>Useful when two pieces of one type could be brought together.</summary>
    public virtual bool IsCanUseBoosterInBox(LogicProcessor logicProcessor)
    {
        foreach (PieceType type in PieceTypeUtils.APieces.Concat(PieceTypeUtils.BPieces))
        {
            List<CellPoint> cells = logicProcessor.FindAllCellWithObjectOfType(type, logicProcessor.LogicMatrix);
            cells.RemoveAll(cell => logicProcessor.GetLogicProcessesByType<ICellBlockProcess>(cell)
                .Exists(static process => process.IsCellBlocked(PieceType.Helicopter)));
            if (cells.Count > 1)
            {
                return true;
            }
        }
        return false;
    }

    private bool TryUseHelicopter(PieceType pieceType, CellPoint cellPoint, int tag)
    {
        if (pieceType != BoosterType)
        {
            return false;
        }
        LogicProcessor processor = m_logicProcessor;
        PieceType lifted = processor.LogicMatrix[cellPoint.x, cellPoint.y];
        processor.LogicMatrix[cellPoint.x, cellPoint.y] = PieceType.Free;
        PieceSoul? soul = processor.GetSoulAt(cellPoint);
        Drop<FireBuffSoul>(cellPoint);
        Drop<CarouselPieceSoul>(cellPoint);
        if (processor.GetSoulAtByType<JohnPieceSoul>(cellPoint) is null)
        {
            soul = new JohnPieceSoul();
            processor.AddSoul(cellPoint, soul);
        }
        EventDispatcher.Instance.Raise(new UpdateHelipadPieceEvent { pieceToSet = lifted, Tag = tag });
        bool isPieceOnOfferKept = tag == InventoryTag;
        if (!isPieceOnOfferKept)
        {
            processor.EmptyNextPiece();
        }
        processor.UpdateNextPiece(lifted, preserveQueue: isPieceOnOfferKept, isHelipadUsed: true);
        processor.RenameSoulKeyByDependency(SoulDependency.Piece, cellPoint, PieceDragSource.Respawn);
        processor.AddAnimationToQueue(new GameBoardAnimationUseHelicopter
        {
            Point = cellPoint,
            PieceType = lifted,
            Soul = soul,
            RegionTag = tag,
        });
        return true;
    }

    private void Drop<T>(CellPoint cellPoint) where T : PieceSoul
    {
        if (m_logicProcessor.GetSoulAtByType<T>(cellPoint) is { } soul)
        {
            m_logicProcessor.RemoveSoul(soul, cellPoint);
        }
    }
}
