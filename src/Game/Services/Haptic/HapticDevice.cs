namespace TavinWendle;

public enum HapticPulse
{
    None,
    SelectionChange,
    LightImpact,
    MediumImpact,
    HeavyImpact,
    Success,
    Warning,
    Failure,
}

/// <summary>What shakes the player's hand. A desk doesn't, so the last pulse is only remembered.</summary>
public sealed class HapticDevice
{
    public HapticPulse Last { get; private set; }

    public void Trigger(HapticPulse pulse) => Last = pulse;
}
