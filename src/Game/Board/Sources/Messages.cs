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

/// <summary>The player has bought a way to go on.</summary>
public sealed class ReviveEvent : GameEvent;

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
