namespace TavinWendle;

/// <summary>What may travel with a change of scene.</summary>
public enum GlobalParams
{
    Level = 0,
    Stage = 1,
    ReturnToMapFromLevel = 2,
    Reward = 3,
    ReturnToMapDef = 4,
    Tags = 5,
}
