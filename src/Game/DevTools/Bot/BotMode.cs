namespace Automator;

/// <summary>Who holds the pointer. In every mode but the first one, chance always falls in the same way.</summary>
public enum BotMode
{
    Disabled = 0,
    Recording = 1,
    Playing = 2,
}
