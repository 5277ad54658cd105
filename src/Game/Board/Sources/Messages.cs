namespace TavinWendle;

/// <summary>Empties the next-piece slot.</summary>
public sealed class RespawnSetNoneEvent : GameEvent
{
    /// <summary>The piece on offer goes back to the head of the queue.</summary>
    public bool PreserveQueue;
    public Dictionary<object, PieceSoul>? Souls;
}

/// <summary>Builds the queue of coming pieces.</summary>
public sealed class RespawnSetSpawnSequence : GameEvent
{
    public string? FirstDropSequence;
    public string? SecondDropSequence;
    public DropSequenceSwitch[] SequenceSwitch = [];
    public RandomPieceWeightModifier[] CustomDropWeights = [];
}

/// <summary>Sets what the helipad of that tag holds.</summary>
public sealed class UpdateHelipadPieceEvent : GameEvent
{
    public PieceType pieceToSet;
    public int Tag;
    public int Skin;
}

/// <summary>A booster slot has lost its piece to the board.</summary>
public sealed class UpdateInventoryPieceEvent : GameEvent
{
    public int Tag;
}

public sealed class PiecePlacedToStorageEvent : GameEvent
{
    public PieceType PieceType;
}

/// <summary>Switches the slot of one booster.</summary>
public sealed class ToggleInventoryForPieceEvent : GameEvent
{
    public bool Enabled;
    public bool Animated;
    public CurrencyType Type;
}

/// <summary>The player can or cannot take this piece out of the shop drawer.</summary>
public sealed class ShopItemAvailabilityChangedEvent : GameEvent
{
    public PieceType PieceType;
    public bool IsAvailable;
}

public enum HelipadAnimationState
{
    Unknown = 0,
    Show = 1,
    Hide = 2,
    Jump = 3,
}

/// <summary>The helicopter moves its pad.</summary>
public sealed class ChangeHelipadAnimationState : GameEvent
{
    public HelipadAnimationState State;
}

/// <summary>Holds the shop drawer still while a piece is pulled out of it.</summary>
public sealed class ToggleShopScrollEvent : GameEvent
{
    public bool IsEnabled;
}

/// <summary>Sends a selected piece home, with a shake unless told otherwise.</summary>
public sealed class ResetDragSourcesEvent : GameEvent
{
    public PieceDragSource source;
    public bool IsShakeAllowed = true;
}

public sealed class CleanStorageEvent : GameEvent;

public class SetNewPieceEvent : GameEvent
{
    public PieceType PieceType = PieceType.Free;

    /// <summary>The piece on offer goes back to the head of the queue.</summary>
    public bool PreserveQueue;
}

/// <summary>Gives the next-piece slot this piece, or with no type the next one of its queue.</summary>
public sealed class UpdateRespawnPieceEvent : SetNewPieceEvent
{
    public UpdateRespawnPieceEvent() => PieceType = PieceType.None;

    public PieceType[,]? Matrix;
    public CellModifierType[,]? ModifiersMatrix;
    public Dictionary<object, PieceSoul>? Souls;
    public bool IsHelipadUsed;
}

public sealed class UndoMoveEvent : GameEvent;

public sealed class SaveUndoMovePointEvent : GameEvent;
