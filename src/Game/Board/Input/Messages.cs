namespace TavinWendle;

/// <summary>Switches taps on the board off or on.</summary>
public sealed class ToggleUserInputEvent : GameEvent
{
    public bool IsEnabled;
}
