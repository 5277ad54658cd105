namespace TavinWendle;

/// <summary>May this piece go on that cell?</summary>
internal sealed class PlacingRules(GameBoard board)
{
    /// <summary>What comes out of the player's stock is paid, if it may.</summary>
    public bool CheckCanPlacePiece(Piece piece, PieceDragSourceDef source, CellPoint point)
    {
        GameSoundManager.IsChestOpen |= IsOpenChest(point);
        return Fits(piece, point) && IsPaid(piece, source);
    }

    /// <summary>Asks only.</summary>
    public bool Fits(Piece piece, CellPoint point)
    {
        PieceType type = piece.CurrentType;
        PieceType present = board.GetPieceAtCell(point);
        if (IsOpenChest(point) || board.IsCellLocked(point) || present == PieceType.Wall || board.LogicProcessor.IsCellIsBlockedFor(point, type, board.Souls))
        {
            return false;
        }
        PieceDropTarget wrong = present == PieceType.Free ? PieceDropTarget.OccupiedCell : PieceDropTarget.FreeCell;
        // Lightning strikes whatever is there, and fog too.
        return (type == PieceType.Saw || (piece.DropTarget != wrong && !board.GetCellModifiers(point).Has(CellModifierType.FogOfWar)))
            && IsOfUse(type, point);
    }

    public bool IsOpenChest(CellPoint point) =>
        board.GetSoulForCellPoint(point)?.GetSoulForType<ChestSoul>()?.IsOpened() == true
        && GameManager.Instance.MissionController.Status == MissionStatus.InProgress;

    /// <summary>Only a booster can be of no use on a cell.</summary>
    private bool IsOfUse(PieceType type, CellPoint point) =>
        board.LogicProcessor.GetBoosterBehaviourByType(type)
            ?.IsCanUseBoosterAtPoint(board.LogicProcessor, point, board.LogicMatrix, board.ModifiersMatrix, board.Souls) != false;

    private bool IsPaid(Piece piece, PieceDragSourceDef source) => source.Id switch
    {
        PieceDragSource.Inventory => board.GetInventoryItem(source.Tag)!.Use(),
        PieceDragSource.Shop => piece.Host.FindParent<ShopItem>() is { } item && CurrencyHelper.TryPay(item.Price, false, false, "inventory") == PaymentResult.Success,
        _ => true,
    };
}
