namespace TavinWendle;

/// <summary>
/// Changes from one scene to another, always behind the loading screen: what must be saved is saved, the old scene
/// makes room for an empty one, and then the new one loads.
/// </summary>
public sealed partial class ScenesManager
{
    public static ScenesManager Instance => RunningGame.Single<ScenesManager>();

    /// <summary>The scene that stands or is being loaded.</summary>
    public Scenes CurrentScene { get; set; }

    /// <summary>What travelled with the change to the current scene.</summary>
    public Dictionary<GlobalParams, object>? SceneParams { get; set; }

    public static bool IsSceneIsMap(Scenes scene) => $"{scene}".StartsWith("Map", StringComparison.Ordinal);

    public static Scenes GetSceneEnumFromString(string? name) =>
        string.IsNullOrEmpty(name) ? Scenes.Unknown : EnumUtils.ParseEnum<Scenes>(name);

    public static string GetSceneNameInBundle(Scenes scene) => $"{scene}";

    /// <summary>The map of the world in which the player is.</summary>
    public Scenes GetCurrentMapScene() => GetSceneEnumFromString(Config.UserManager.Instance.GetValue(UMFields.MAP_CURRENT_SCENE, ""));

    public void SetCurrentMapScene(Scenes scene) => Config.UserManager.Instance.SetValue(UMFields.MAP_CURRENT_SCENE, $"{scene}");

    public void ClearSceneParams() => SceneParams = null;
}
