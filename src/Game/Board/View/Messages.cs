namespace TavinWendle;

/// <summary>Nothing moves on the board any more; further steps may wait.</summary>
public sealed class GameboardAnimationsCompletedEvent : GameEvent
{
    public int AnimationsQueueCount;
}

/// <summary>The board was drawn anew from the rules.</summary>
public sealed class SyncLogicAndViewCompleteEvent : GameEvent
{
    public bool IsFastForward;
}

/// <summary>The first pieces of a level have dropped in.</summary>
public sealed class SpawnPiecesAnimationEnd : GameEvent;

/// <summary>What dropped out of the board during one step.</summary>
public sealed class BonusesDroppedEvent : GameEvent
{
    public List<BonusDef> Bonuses = [];
}

/// <summary>What still lies on the board flies to its counters at once.</summary>
public sealed class AutocollectAllResourecesEvent : GameEvent;

/// <summary>The board is drawn.</summary>
public sealed class GameBoardRendererInitEvent : GameEvent
{
    public required GameBoardRenderer CurrentGameBoardRenderer;
}

/// <summary>The butterfly flies to this place in the world next.</summary>
public sealed class UpdateButterflyEvent : GameEvent
{
    public Vector2 Position;
}

public sealed class ButterflyEndFlyingEvent : GameEvent;

/// <summary>Asks the board to fly a copy of a piece from a cell to a place in the world.</summary>
public sealed class AnimatePieceFlyEvent : GameEvent
{
    public PieceType PieceType;
    public CellPoint SourcePoint;
    public Vector3 TargetPosition;
    public Vector3 TargetScale;
    public float Delay;
}
