namespace Automator;

/// <summary>Plays the game by itself, for tests.</summary>
public partial class Bot
{
    public static Bot Instance => RunningGame.Single<Bot>();

    public BotMode Mode { get; set; }
}

public enum BotMode
{
    Disabled = 0,
    Recording = 1,
    Playing = 2,
}
