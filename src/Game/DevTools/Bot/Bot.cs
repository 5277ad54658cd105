namespace Automator;

/// <summary>Plays the game by itself, for tests.</summary>
public partial class Bot
{
    public static Bot Instance => RunningGame.Single<Bot>();

    /// <summary>What a program plays can be played again.</summary>
    public BotMode Mode
    {
        get;
        set
        {
            field = value;
            TavinWendle.RandomUtils.Repeats = value != BotMode.Disabled;
        }
    }
}

public enum BotMode
{
    Disabled = 0,
    Recording = 1,
    Playing = 2,
}
