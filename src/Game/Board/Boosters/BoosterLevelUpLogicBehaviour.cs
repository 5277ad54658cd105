namespace TavinWendle;

/// <summary>Raises a piece on the board to what it would merge into. The raised piece may merge at once.</summary>
public class BoosterLevelUpLogicBehaviour : IBoosterBehaviour
{
    private LogicProcessor m_logicProcessor = null!;

    public virtual PieceType BoosterType => PieceType.BoosterLevelUp;

    public virtual bool TryUseBooster(
        LogicProcessor logicProcessor, PieceType pieceToPlace, PieceDragSourceDef pieceDragSourceDef, CellPoint point)
    {
        m_logicProcessor = logicProcessor;
        return TryUsePieceLevelUp(pieceToPlace, point, pieceDragSourceDef);
    }

    public virtual bool IsCanUseBoosterAtPoint(
        LogicProcessor logicProcessor, CellPoint point,
        PieceType[,]? matrix, CellModifierType[,]? modifiersMatrix, Dictionary<object, PieceSoul>? souls) =>
        GetNextType(logicProcessor.CurrentGameBoard.GetPieceAtCell(point)) != PieceType.None;

    public bool IsCanUseBoosterInBox(LogicProcessor logicProcessor) => BoosterTargets.IsAnyOnBoard(logicProcessor);

    protected virtual bool TryUsePieceLevelUp(PieceType pieceType, CellPoint cellPoint, PieceDragSourceDef pieceDragSourceDef)
    {
        if (pieceType != BoosterType)
        {
            return false;
        }
        LogicProcessor processor = m_logicProcessor;
        PieceType from = processor.LogicMatrix[cellPoint.x, cellPoint.y];
        if (processor.GetSoulAtByType<FireBuffSoul>(cellPoint) is { } fire)
        {
            processor.RemoveSoul(fire, cellPoint);
        }
        PieceSoul? soul = processor.GetSoulAt(cellPoint);
        PieceType to = GetNextType(from);
        if (to == PieceType.None)
        {
            return false;
        }
        processor.LogicMatrix[cellPoint.x, cellPoint.y] = PieceType.Free;
        int matches = processor.GetMatchCountIfPlacePiece(to, pieceDragSourceDef.Id, cellPoint);
        if (matches < 1)
        {
            processor.LogicMatrix[cellPoint.x, cellPoint.y] = to;
        }
        else
        {
            processor.PlacePieceAndCheckMatches(to, pieceDragSourceDef.Id, cellPoint, upgradeMode: true);
        }
        EventDispatcher.Instance.Raise(new PieceBuildedEvent(to, soul, pieceDragSourceDef.Id, cellPoint, 1));
        processor.AddAnimationToQueue(new GameBoardBoosterLevelUpAnimation().Init(new GameBoardBoosterLevelUpAnimationData
        {
            Point = cellPoint,
            FromPiece = from,
            ToPiece = to,
            CurrentSoul = soul,
            MatchesCount = matches,
        }));
        processor.DrawNextPieceAfterBooster(pieceDragSourceDef.Id);
        return true;
    }

    private static PieceType GetNextType(PieceType type) => PieceFactory.Instance.GetPieceAsPiece(type)?.NextType ?? PieceType.None;
}
