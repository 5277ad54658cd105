namespace TavinWendle;

/// <summary>What a map is told when the player comes back from a level.</summary>
public record struct ReturnToMapDef
{
    public string? LevelId { get; set; }
    public int Stage { get; set; }
    public bool IsCompleted { get; set; }
    public List<Price>? Rewards { get; set; }
    public List<string>? Tags { get; set; }
}
