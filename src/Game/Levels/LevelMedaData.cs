namespace TavinWendle;

/// <summary>What the map must know of a stage without reading its file.</summary>
public class LevelMedaData
{
    public List<Price> Rewards { get; set; } = [];

    /// <summary>1 easy, 2 medium, 3 hard; 0 if the level does not say.</summary>
    public int Complexity { get; set; }

    /// <summary>The name of its file.</summary>
    public string LevelName { get; set; } = "";
    public LevelType LevelType { get; set; }
}
