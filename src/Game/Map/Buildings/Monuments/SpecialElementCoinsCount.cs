namespace TavinWendle;

/// <summary>How many coins a part of a monument still has to give. The progress holds the numbers.</summary>
public enum SpecialElementCoinsCount
{
    None = 0,

    /// <summary>One coin, which bursts into a heap.</summary>
    One = 1,

    /// <summary>The heap of a part just built.</summary>
    Max = 2,

    /// <summary>One coin that came with time.</summary>
    Time = 3,

    /// <summary>A heap that was asked for. The next visit doesn't show it.</summary>
    ManyCoins = 4,
}
