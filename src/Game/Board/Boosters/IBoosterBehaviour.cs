namespace TavinWendle;

/// <summary>What a booster does when it is dropped on the board.</summary>
public interface IBoosterBehaviour
{
    PieceType BoosterType { get; }

    /// <summary>Applies the booster to the working copies of the step; false if it is another's, or cannot act.</summary>
    bool TryUseBooster(
        LogicProcessor logicProcessor, PieceType pieceToPlace, PieceDragSourceDef pieceDragSourceDef, CellPoint point);

    /// <summary>May it be dropped on this cell?</summary>
    bool IsCanUseBoosterAtPoint(
        LogicProcessor logicProcessor, CellPoint point,
        PieceType[,]? matrix, CellModifierType[,]? modifiersMatrix, Dictionary<object, PieceSoul>? souls);

    /// <summary>Is there any use for it on the present board?</summary>
    bool IsCanUseBoosterInBox(LogicProcessor logicProcessor);

    /// <summary>All cells on which it may be used. Only the lightning is ever asked.</summary>
    List<CellPoint> GetPointsCanUseBooster(
        LogicProcessor logicProcessor,
        PieceType[,] matrix, CellModifierType[,]? modifiersMatrix, Dictionary<object, PieceSoul>? souls) =>
        throw new NotSupportedException();
}
