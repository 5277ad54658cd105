namespace Automator;

/// <summary>One step of a scenario. It tells by a message that it has ended, or leaves the bot with something to wait for.</summary>
public interface IBotAction
{
    void Execute();
}
