namespace TavinWendle;

/// <summary>What a map is told when the player comes back from a level.</summary>
public record struct ReturnToMapDef
{
    public string? LevelId { get; set; }
    public int Stage { get; set; }
    public bool IsCompleted { get; set; }

    /// <summary>One for each currency, though a level can pay coins in two parts: counters rise once.</summary>
    public List<Price>? Rewards { get; set => field = value is null ? null : Price.Sum(value); }

    public List<string>? Tags { get; set; }
}
