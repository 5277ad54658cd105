using Tarnwick.Core;

namespace TavinWendle;

// May this piece go on that cell?
public partial class GameBoard
{
    /// <summary>Pieces of the shop and of the booster slots are paid by asking, so ask once, just before the move.</summary>
    public bool CheckCanPlacePiece(Piece piece, PieceDragSourceDef source, CellPoint point)
    {
        if (IsOpenChest(point))
        {
            GameSoundManager.IsChestOpen = true;
            return false;
        }
        PieceType type = piece.CurrentType;
        if (IsCellLocked(point)
            || GetPieceAtCell(point) == PieceType.Wall
            || LogicProcessor.IsCellIsBlockedFor(point, type, m_souls))
        {
            return false;
        }
        if (type == PieceType.Saw)
        {
            return IsCanUseSawAtCell(point) && (source.Id != PieceDragSource.Inventory || GetInventoryItem(source.Tag)!.Use());
        }
        return IsCellFitFor(piece, point) && IsSourceReady(piece, source, point);
    }

    private bool IsCellFitFor(Piece piece, CellPoint point)
    {
        PieceType present = GetPieceAtCell(point);
        if (piece.DropTarget == (present == PieceType.Free ? PieceDropTarget.OccupiedCell : PieceDropTarget.FreeCell)
            || GetCellModifiers(point).Has(CellModifierType.FogOfWar))
        {
            return false;
        }
        return piece.CurrentType switch
        {
            PieceType.Helicopter => PieceFactory.Instance.GetPieceAsPiece(present)?.HelicopterResist != true,
            PieceType.Crystal => LogicProcessor.IsCanMatchUsingCrystalAtPoint(point),
            _ => true,
        };
    }

    private bool IsSourceReady(Piece piece, PieceDragSourceDef source, CellPoint point)
    {
        switch (source.Id)
        {
            case PieceDragSource.Respawn:
                return IsBoosterUsableAt(Respawn?.GetContainedPieceType() ?? PieceType.None, point);
            case PieceDragSource.Inventory:
                InventoryItem slot = GetInventoryItem(source.Tag)!;
                return IsBoosterUsableAt(slot.CurrentType, point) && slot.Use();
            case PieceDragSource.Shop:
                return piece.Host.FindParent<ShopItem>() is { } item
                    && CurrencyHelper.TryPay(item.Price, false, false, "inventory") == PaymentResult.Success;
            default:
                return true;
        }
    }

    private bool IsBoosterUsableAt(PieceType type, CellPoint point) =>
        !BoostersUtils.IsBooster(type)
        || LogicProcessor.GetBoosterBehaviourByType(type) is not { } booster
        || booster.IsCanUseBoosterAtPoint(LogicProcessor, point, LogicMatrix, m_modifiersMatrix, m_souls);

    private bool IsOpenChest(CellPoint point) =>
        GetSoulForCellPoint(point)?.GetSoulForType<ChestSoul>()?.IsOpened() == true
        && GameManager.Instance.MissionController.Status == MissionStatus.InProgress;
}
