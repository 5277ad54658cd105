namespace TavinWendle;

/// <summary>
/// The names of all packs and pack groups, where each pack lies and under which address. A pack is named without its
/// quality; packs that are loaded together form a group: one for each world, and two generic ones.
/// </summary>
public static partial class BundleName
{
    public const string RES = "res";
    public const string COMMON_MAIN = "commonmain";
    public const string GRAPHICS_MAIN = "graphicsmain";
    public const string SCENE_MAIN = "scenemain";
    public const string COMMON = "common";
    public const string GRAPHICS_COMMON = "graphicscommon";
    public const string SCENE_COMMON = "scenecommon";
    public const string SCENE_WORLD = "sceneworld";
    public const string GRAPHICS_WORLD = "graphicsworld";

    /// <summary>The group that the start screen asks for. It has no packs.</summary>
    public const string GameLaunchPack = "gameLaunch";
    public const string EventGamePack = "eventgame";

    private const string EventGameCommon = "eventgamecommon";
    private const string EventGame1 = "eventgame1";

    /// <summary>The groups of the worlds; a name is also the group's id.</summary>
    public enum Key
    {
        World1 = 0,
        World2 = 1,
        World3 = 2,
        World4 = 3,
        World5 = 4,
        World6 = 5,
        World7 = 6,
        World8 = 7,
        World9 = 8,
        World10 = 9,
    }

    public static IReadOnlyList<string> QualityDependencyBundleNames { get; } = [EventGameCommon, EventGame1];

    public static IReadOnlyList<string> CloudBundleNames { get; } = [EventGameCommon, EventGame1];

    public static IReadOnlyList<string> GenericBundleNames { get; } = [EventGameCommon, EventGame1];

    public static IReadOnlyDictionary<string, IReadOnlyList<string>> GenericBundlePacks { get; } = new Dictionary<string, IReadOnlyList<string>>
    {
        [GameLaunchPack] = [],
        [EventGamePack] = [EventGameCommon, EventGame1],
    };

    /// <summary>Groups that are fetched quietly while the player is on a map.</summary>
    public static IReadOnlyList<string> SilentUpdateBundlePacks { get; } = [EventGamePack];

    /// <summary>The world whose map this is.</summary>
    public static Key KeyByScene(Scenes scene) => scene switch
    {
        Scenes.MapEngland => Key.World1,
        Scenes.MapFrance => Key.World2,
        _ => EnumUtils.TryParse($"{scene}".Replace("Map", ""), out Key key) ? key : Key.World1,
    };

    /// <summary>The packs of a world, in the order in which they load.</summary>
    public static List<string> GetNames(Key key) => [$"{SCENE_WORLD}{(int)key + 1}", $"{GRAPHICS_WORLD}{(int)key + 1}"];

    /// <summary>The packs of a group.</summary>
    public static List<string> GetNames(string packId)
    {
        if (GenericBundlePacks.TryGetValue(packId, out IReadOnlyList<string>? names))
        {
            return [.. names.SelectMany(GetNames)];
        }
        if (GenericBundleNames.Contains(packId))
        {
            return [packId.ToLowerInvariant()];
        }
        return EnumUtils.TryParse(packId, out Key key) ? GetNames(key) : [];
    }

    /// <summary>The name with the quality that this device gets, such as "graphicsmain.fhd".</summary>
    public static string GetQualityBundleName(string name) =>
        HasQualities(name) ? $"{name}.{VariantLoader.Instance?.CurrentQualityPack ?? VariantLoader.QualityPack.fhd}" : name;

    public static List<string> GetQualityBundleVariant(string name) =>
        HasQualities(name) ? [.. Enum.GetNames<VariantLoader.QualityPack>().Select(quality => $"{name}.{quality}")] : [name];

    private static bool HasQualities(string name) =>
        name is GRAPHICS_MAIN or GRAPHICS_COMMON || name.Contains(GRAPHICS_WORLD) || QualityDependencyBundleNames.Contains(name);
}
