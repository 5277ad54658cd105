namespace TavinWendle;

/// <summary>Switches everything below the board on or off.</summary>
public sealed class ToggleBottomPanelEvent : GameEvent
{
    public bool Enabled;
    public bool IsAnimate = true;
}

public sealed class ToggleShopButtonEvent : GameEvent
{
    public bool Enabled;
}

/// <summary>The shop drawer gets its piece back.</summary>
public sealed class UpdateItemShopEvent : GameEvent
{
    public PieceType PieceType;
}

/// <summary>The hints show the piece in hand again.</summary>
public sealed class UpdateRespawnHintEvent : GameEvent;

/// <summary>Holds the shop drawer still while a piece is pulled out of it.</summary>
public sealed class ToggleShopScrollEvent : GameEvent
{
    public bool IsEnabled;
}

/// <summary>Shows or hides the button that closes the shop drawer.</summary>
public sealed class ToggleShopCloseButtonEvent : GameEvent
{
    public bool IsEnabled;
}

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
