namespace TavinWendle;

public enum SadnessType { None, Location, Bottom, Middle, CloudLeft, CloudRight, Static }

public enum SadnessDisappearGroup { None, OnLocationUnlock, OnRebuild, All }

/// <summary>Which part an object has in the gloom over a land that waits for help.</summary>
public sealed class SadnessDef : Component
{
    [Doc("What kind of gloom it is.")]
    public SadnessType SadnessType { get; set; }

    [Doc("Number of the place that it belongs to.")]
    public int Location { get; set; }

    [Doc("What takes it away.")]
    public SadnessDisappearGroup DisappearGroup { get; set; }
}
