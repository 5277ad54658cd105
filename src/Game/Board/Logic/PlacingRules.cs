namespace TavinWendle;

/// <summary>May this piece go on that cell?</summary>
internal sealed class PlacingRules(GameBoard board)
{
    public bool CheckCanPlacePiece(Piece piece, PieceDragSourceDef source, CellPoint point)
    {
        if (IsOpenChest(point))
        {
            GameSoundManager.IsChestOpen = true;
            return false;
        }
        PieceType type = piece.CurrentType;
        if (board.IsCellLocked(point)
            || board.GetPieceAtCell(point) == PieceType.Wall
            || board.LogicProcessor.IsCellIsBlockedFor(point, type, board.Souls))
        {
            return false;
        }
        if (type == PieceType.Saw)
        {
            return board.IsCanUseSawAtCell(point) && IsPaid(piece, source);
        }
        return IsCellFitFor(piece, point) && IsSourceReady(piece, source, point);
    }

    public bool IsOpenChest(CellPoint point) =>
        board.GetSoulForCellPoint(point)?.GetSoulForType<ChestSoul>()?.IsOpened() == true
        && GameManager.Instance.MissionController.Status == MissionStatus.InProgress;

    private bool IsCellFitFor(Piece piece, CellPoint point)
    {
        PieceType present = board.GetPieceAtCell(point);
        if (piece.DropTarget == (present == PieceType.Free ? PieceDropTarget.OccupiedCell : PieceDropTarget.FreeCell)
            || board.GetCellModifiers(point).Has(CellModifierType.FogOfWar))
        {
            return false;
        }
        return piece.CurrentType switch
        {
            PieceType.Helicopter => PieceFactory.Instance.GetPieceAsPiece(present)?.HelicopterResist != true,
            PieceType.Crystal => board.LogicProcessor.IsCanMatchUsingCrystalAtPoint(point, board.LogicMatrix, board.ModifiersMatrix, board.Souls),
            _ => true,
        };
    }

    private bool IsSourceReady(Piece piece, PieceDragSourceDef source, CellPoint point)
    {
        switch (source.Id)
        {
            case PieceDragSource.Respawn:
                return IsBoosterUsableAt(board.Respawn?.GetContainedPieceType() ?? PieceType.None, point);
            case PieceDragSource.Inventory:
                return IsBoosterUsableAt(board.GetInventoryItem(source.Tag)!.CurrentType, point) && IsPaid(piece, source);
            case PieceDragSource.Shop:
                return IsBoosterUsableAt(piece.CurrentType, point) && IsPaid(piece, source);
            default:
                return true;
        }
    }

    /// <summary>Only what comes out of the player's stock costs something.</summary>
    private bool IsPaid(Piece piece, PieceDragSourceDef source) => source.Id switch
    {
        PieceDragSource.Inventory => board.GetInventoryItem(source.Tag)!.Use(),
        PieceDragSource.Shop => piece.Host.FindParent<ShopItem>() is { } item && CurrencyHelper.TryPay(item.Price, false, false, "inventory") == PaymentResult.Success,
        _ => true,
    };

    private bool IsBoosterUsableAt(PieceType type, CellPoint point) =>
        !BoostersUtils.IsBooster(type)
        || board.LogicProcessor.GetBoosterBehaviourByType(type) is not { } booster
        || booster.IsCanUseBoosterAtPoint(board.LogicProcessor, point, board.LogicMatrix, board.ModifiersMatrix, board.Souls);
}
