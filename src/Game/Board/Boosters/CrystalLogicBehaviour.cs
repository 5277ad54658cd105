namespace TavinWendle;

/// <summary>Becomes the neighbour that merges best, and merges with it.</summary>
public class CrystalLogicBehaviour : IBoosterBehaviour
{
    private LogicProcessor m_logicProcessor = null!;

    public PieceType BoosterType => PieceType.Crystal;

    public bool TryUseBooster(
        LogicProcessor logicProcessor, PieceType pieceToPlace, PieceDragSourceDef pieceDragSourceDef, CellPoint point)
    {
        m_logicProcessor = logicProcessor;
        return TryUseCrystal(pieceToPlace, pieceDragSourceDef.Id, point);
    }

    public bool IsCanUseBoosterAtPoint(
        LogicProcessor logicProcessor, CellPoint point,
        PieceType[,]? matrix, CellModifierType[,]? modifiersMatrix, Dictionary<object, PieceSoul>? souls) =>
        logicProcessor.IsCanMatchUsingCrystalAtPoint(point, matrix, modifiersMatrix, souls);

    public bool IsCanUseBoosterInBox(LogicProcessor logicProcessor)
    {
        PieceType[,] matrix = logicProcessor.LogicMatrix;
        foreach (CellPoint cell in BoardCells.Of(matrix))
        {
            if (matrix[cell.x, cell.y] == PieceType.Free)
            {
                // Notes the type with which it would merge.
                logicProcessor.IsCanMatchUsingCrystalAtPoint(cell, matrix, logicProcessor.ModifiersMatrix, logicProcessor.Souls);
            }
        }
        return logicProcessor.TargetCrystalMatchDef.Exists(static target => BoosterTargets.IsWorthBooster(target.Key));
    }

    protected virtual bool TryUseCrystal(PieceType pieceToPlace, PieceDragSource pieceDragSource, CellPoint point)
    {
        if (pieceToPlace != BoosterType)
        {
            return false;
        }
        LogicProcessor processor = m_logicProcessor;
        PieceType best = processor.FindBestMatchForCrystal(point, processor.LogicMatrix, processor.Souls);
        processor.LogicMatrix[point.x, point.y] = best;
        processor.DrawNextPieceAfterBooster(pieceDragSource);
        if (best != PieceType.Free)
        {
            processor.PlacePieceAndCheckMatches(best, pieceDragSource, point, upgradeMode: true);
            processor.AddAnimationToQueue(new GameBoardAnimationUseCrystal { Point = point });
        }
        return true;
    }
}
