namespace TavinWendle;

// A booster that the queue brings goes into its slot, where it waits as a free one.
public partial class Respawn
{
    private void MovePieceToInventory(PieceType type, UpdateRespawnPieceEvent e)
    {
        if (!Piece.IsPieceIsBooster(type) || Board.GetInventoryItem(type) is not { } slot)
        {
            return;
        }
        if (Sequence.Count == 0)
        {
            AddRandomPiece();
        }
        if (!slot.IsFree && !slot.IsBlocked)
        {
            slot.CreateNewPiece();
            slot.IsFree = true;
            AnalyticsEvents.SendUpdateBoosterEvent(slot.CurrencyType, false, "inventory");
        }
        e.PieceType = PieceType.None;
        e.PreserveQueue = false;
        OnUpdateRespawnPieceEvent(e);
    }
}
