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
        if (type == PieceType.Saw)
        {
            return board.IsCanUseSawAtCell(point);
        }
        return piece.DropTarget != (present == PieceType.Free ? PieceDropTarget.OccupiedCell : PieceDropTarget.FreeCell)
            && !board.GetCellModifiers(point).Has(CellModifierType.FogOfWar)
            && IsOfUse(type, present, point);
    }

    public bool IsOpenChest(CellPoint point) =>
        board.GetSoulForCellPoint(point)?.GetSoulForType<ChestSoul>()?.IsOpened() == true
        && GameManager.Instance.MissionController.Status == MissionStatus.InProgress;

    private bool IsOfUse(PieceType type, PieceType present, CellPoint point) => type switch
    {
        PieceType.Helicopter when PieceFactory.Instance.GetPieceAsPiece(present)?.HelicopterResist == true => false,
        PieceType.Crystal when !board.LogicProcessor.IsCanMatchUsingCrystalAtPoint(point, board.LogicMatrix, board.ModifiersMatrix, board.Souls) => false,
        _ => !BoostersUtils.IsBooster(type)
            || board.LogicProcessor.GetBoosterBehaviourByType(type) is not { } booster
            || booster.IsCanUseBoosterAtPoint(board.LogicProcessor, point, board.LogicMatrix, board.ModifiersMatrix, board.Souls),
    };

    private bool IsPaid(Piece piece, PieceDragSourceDef source) => source.Id switch
    {
        PieceDragSource.Inventory => board.GetInventoryItem(source.Tag)!.Use(),
        PieceDragSource.Shop => piece.Host.FindParent<ShopItem>() is { } item && CurrencyHelper.TryPay(item.Price, false, false, "inventory") == PaymentResult.Success,
        _ => true,
    };
}
