using TavinWendle;

namespace Automator;

/// <summary>An action of the bot has done its work.</summary>
public sealed class BotActionCompletedEvent : GameEvent
{
    /// <summary>Names the action, for people who read logs.</summary>
    public string Reason = "";
}

/// <summary>The bot's finger comes down, stays or leaves.</summary>
public sealed class BotInputEvent : GameEvent
{
    public BotTouchState BotTouchState;
    public Vector2 Position;
}

public enum BotTouchState
{
    None = 0,
    Down = 1,
    Hold = 2,
    Up = 3,
}
