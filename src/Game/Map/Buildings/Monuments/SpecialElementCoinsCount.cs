namespace TavinWendle;

/// <summary>How many coins a part of a monument still has to give. The progress holds the numbers.</summary>
public enum SpecialElementCoinsCount
{
    None = 0,

    /// <summary>One coin, which bursts into a heap.</summary>
    One = 1,

    /// <summary>The heap of a part just built.</summary>
    Max = 2,
}
