namespace TavinWendle;

/// <summary>The shop drawer gets its piece back.</summary>
public sealed class UpdateItemShopEvent : GameEvent
{
    public PieceType PieceType;
}

/// <summary>The hints show the piece in hand again.</summary>
public sealed class UpdateRespawnHintEvent : GameEvent;

public enum ShopAnimationAction
{
    Unknown = 0,
    Showing = 1,
    Showed = 2,
    Hiding = 3,
    Hided = 4,
}

/// <summary>How far the shop drawer is.</summary>
public sealed class ShopAnimationActionEvent : GameEvent
{
    public ShopAnimationAction Action;
}

/// <summary>The player looks into the drawer, so its button needs no number.</summary>
public sealed class ResetShopIndicatorEvent : GameEvent;

/// <summary>The counter is to run down to the moves, for this reward.</summary>
public sealed class RunCounterToMovesEvent : GameEvent
{
    public IReadOnlyList<Price> Reward { get; set; } = [];
}
