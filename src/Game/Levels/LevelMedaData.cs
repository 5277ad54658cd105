namespace TavinWendle;

/// <summary>What the map must know of a stage without reading its file.</summary>
public class LevelMedaData
{
    public List<Price> Rewards { get; set; } = [];

    /// <summary>A <see cref="LevelComplexity"/>.</summary>
    public int Complexity { get; set; }

    /// <summary>The name of its file.</summary>
    public string LevelName { get; set; } = "";
    public LevelType LevelType { get; set; }
}

public enum LevelComplexity
{
    /// <summary>The level does not say.</summary>
    Unknown = 0,
    Easy = 1,
    Medium = 2,
    Hard = 3,
}
