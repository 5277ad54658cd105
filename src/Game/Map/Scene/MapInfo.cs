using Config;

namespace TavinWendle;

/// <summary>What drifts through the air of a map.</summary>
[Flags]
public enum EnvironementEffects
{
    Butterflies = 1,
    Snow = 2,
    Leaves = 4,
}

/// <summary>A world: its map, its levels, its monument and the end of its story.</summary>
public sealed class MapInfo
{
    public required int Index { get; init; }
    public required string LocalizedNameKey { get; init; }
    public required Scenes Scene { get; init; }
    public required Type LevelsControllerEngineType { get; init; }
    public required SpecialBuildingType SpecialBuildingType { get; init; }
    public required CurrencyType SpecialBuildingCurrency { get; init; }
    public required FsmState FsmStateWhenStoryCompleted { get; init; }
    public required EnvironementEffects EnvironementEffects { get; init; }

    /// <summary>The world's name in the progress.</summary>
    public string WorldName => NameOf(Index);

    /// <summary>The first world is always open, each other one as soon as the story before it has ended.</summary>
    public bool IsUnlocked(Container? progress = null) =>
        Index == 1 || (progress ?? UserManager.Instance).GetValue(UMFields.LEVELS_LAST_UNLOCKED(NameOf(Index - 1))) == 1;

    private static string NameOf(int index) => $"World_{index}";
}
