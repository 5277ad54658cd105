namespace TavinWendle;

/// <summary>A countdown that goes on while the game is closed. It knows its end by the device's clock and by the backend's.</summary>
public interface ITimer
{
    void Kill(bool removeFromConfig);

    DateTime StartUtcTimeLocal { get; }
    DateTime StartUtcTimeServer { get; }
    DateTime EndUtcTimeLocal { get; }
    DateTime EndUtcTimeServer { get; }
    string Name { get; }
    string? Payload { get; }
    bool NoVaildation { get; }
    bool IsTriggered { get; }
    bool IsValidated { get; }
    double DelayInSeconds { get; }
}
