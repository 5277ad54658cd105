namespace TavinWendle;

/// <summary>What a land has to offer for a day of the event: for each level, the first stage that is still open.</summary>
public sealed class LevelStagesCompletionSummary(MapInfo world)
{
    public MapInfo World { get; } = world;

    public Scenes Scene => World.Scene;

    /// <summary>How many second and third stages wait. First ones are never among them.</summary>
    public int[] NotCompletedCount { get; } = new int[3];

    public List<LevelDef> LevelsToPlay { get; } = [];
}
