using Config;

namespace TavinWendle;

/// <summary>The seven worlds.</summary>
public static class MapUtils
{
    private const EnvironementEffects Summer = EnvironementEffects.Butterflies | EnvironementEffects.Leaves;

    private static readonly MapInfo[] s_mapInfos =
    [
        World<EnglandLevelsControllerEngine>(1, "dialog.miniMap.england", Scenes.MapEngland,
            SpecialBuildingType.Castle, CurrencyType.Flower, FsmStateSailor1.Sailed, Summer),
        World<FranceLevelsControllerEngine>(2, "dialog.miniMap.france", Scenes.MapFrance,
            SpecialBuildingType.Gallery, CurrencyType.Picture, FsmStateFinalBattleBlackKnight.Disabled, Summer),
        World<World3LevelsControllerEngine>(3, "dialog.miniMap.world.3", Scenes.MapWorld3,
            SpecialBuildingType.WaterMill, CurrencyType.Mechanism, FsmStateGates.Disabled, Summer),
        World<World4LevelsControllerEngine>(4, "dialog.miniMap.world.4", Scenes.MapWorld4,
            SpecialBuildingType.World4Observatory, CurrencyType.World4Spyglass, FsmStateWorld4Storage.Disabled, Summer),
        World<World5LevelsControllerEngine>(5, "dialog.miniMap.world.5", Scenes.MapWorld5,
            SpecialBuildingType.World5AncientRuins, CurrencyType.World5Column, FsmStateWorld5Pier.Disabled, Summer),
        World<World6LevelsControllerEngine>(6, "dialog.miniMap.world.6", Scenes.MapWorld6,
            SpecialBuildingType.World6Fortress, CurrencyType.World6Cannon, FsmStateWorld6PolarBear.Disabled, EnvironementEffects.Snow),
        World<World7LevelsControllerEngine>(7, "dialog.miniMap.world.7", Scenes.MapWorld7,
            SpecialBuildingType.World7Port, CurrencyType.World7Bell, FsmStateWorld7Cannon.Disabled, EnvironementEffects.Snow),
    ];

    public static MapInfo? GetMapInfo(Scenes scene) => Array.Find(s_mapInfos, info => info.Scene == scene);

    /// <summary>By its number, from 1.</summary>
    public static MapInfo? GetMapInfo(int index) => Array.Find(s_mapInfos, info => info.Index == index);

    public static MapInfo? GetMapInfo(string worldName) => Array.Find(s_mapInfos, info => info.WorldName == worldName);

    public static List<MapInfo> GetMapInfos() => [.. s_mapInfos];

    public static int GetMapsCount() => s_mapInfos.Length;

    public static MapInfo GetLastMapInfo() => s_mapInfos[^1];

    /// <summary>The furthest world that can be reached without passing a closed one.</summary>
    public static MapInfo GetLastUnlockedMapInfo(Container? progress = null) => s_mapInfos.TakeWhile(info => info.IsUnlocked(progress)).Last();

    public static bool MapInfoIsLastUnlocked(Scenes scene) => MapInfoIsLastUnlocked(GetMapInfo(scene)!.Index);

    public static bool MapInfoIsLastUnlocked(int index) => GetLastUnlockedMapInfo().Index == index;

    public static bool MapInfoIsLastUnlocked(string worldName) => GetLastUnlockedMapInfo().WorldName == worldName;

    private static MapInfo World<TEngine>(
        int index, string nameKey, Scenes scene, SpecialBuildingType monument, CurrencyType currency, Enum storyEnd, EnvironementEffects effects)
        where TEngine : LevelsControllerEngine => new()
        {
            Index = index,
            LocalizedNameKey = nameKey,
            Scene = scene,
            LevelsControllerEngineType = typeof(TEngine),
            SpecialBuildingType = monument,
            SpecialBuildingCurrency = currency,
            FsmStateWhenStoryCompleted = new FsmState(storyEnd),
            EnvironementEffects = effects,
        };
}
