namespace TavinWendle;

/// <summary>Pulses once the dialog stands, together with all others of its number.</summary>
public sealed class LevelStartAnimationTarget : Component
{
    [Doc("Lower ones pulse first.")]
    public int Index { get; set; }
}
