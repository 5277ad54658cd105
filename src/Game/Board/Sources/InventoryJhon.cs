namespace TavinWendle;

/// <summary>The slot of the helicopter. From its use until the piece that it lifts has landed, it counts as the helipad.</summary>
public class InventoryJhon : InventoryItem
{
    public override void SetPiece(PieceType type, Vector3 position, int skin, bool inShop)
    {
        base.SetPiece(type, position, skin, inShop);
        if (m_piece is { CurrentType: PieceType.Helicopter })
        {
            DeselectPiece(PieceDeselectReason.Custom);
        }
    }

    public override bool Use()
    {
        if (!base.Use())
        {
            return false;
        }
        if (m_dragSource == PieceDragSource.Inventory)
        {
            m_dragSource = PieceDragSource.Helipad;
        }
        UpdateInventoryIcon();
        return true;
    }

    public override void CreateNewPiece() => SpawnHelicopter(HelicopterState.Active);

    public void SpawnHelicopter(HelicopterState state)
    {
        ForceSetPiece(PieceType.Helicopter, 0, false);
        GetHelicopterClass()?.SetState(state);
    }

    public Helicopter? GetHelicopterClass() => m_piece?.GetComponent<Helicopter>();

    protected override void OnStarted()
    {
        base.OnStarted();
        GetHelicopterClass()?.SetState(HelicopterState.Active);
        this.Hear<UpdateHelipadPieceEvent>(OnUpdateHelipadPieceEvent, ListnerPriority.High);
    }

    /// <summary>The source of the piece has changed by John's use, so only the tag tells whether this slot is meant.</summary>
    protected override void OnMoveSelectedPieceToPositionEvent(MoveSelectedPieceToPositionEvent e)
    {
        if (IsTapModeEnabled && IsPieceSelected && e.Source == new PieceDragSourceDef(PieceDragSource.Inventory, Tag))
        {
            MoveSelectedPieceToPosition(e.Position, e.Dt);
        }
    }

    protected override void OnUpdateInventoryPieceEvent(UpdateInventoryPieceEvent e)
    {
    }

    /// <summary>A free one that still lies here stays: another John came out of the bag.</summary>
    private void OnUpdateHelipadPieceEvent(UpdateHelipadPieceEvent e)
    {
        if (e.Tag != Tag || IsFree)
        {
            return;
        }
        m_dragSource = PieceDragSource.Inventory;
        if (UpdateInventoryPiece())
        {
            SpawnHelicopter(HelicopterState.Active);
        }
        UpdateInventoryIcon();
    }
}
