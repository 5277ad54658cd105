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
