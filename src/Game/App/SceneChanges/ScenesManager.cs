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

    /// <summary>The present scene was there before, just the same: the player begins a level anew.</summary>
    public bool IsReloaded { get; private set; }

    /// <summary>What travelled with the change to the current scene.</summary>
    public Dictionary<GlobalParams, object>? SceneParams { get; set; }

    public static bool IsSceneIsMap(Scenes scene) => $"{scene}".StartsWith("Map", StringComparison.Ordinal);

    /// <summary>Unknown also for a name that no scene has.</summary>
    public static Scenes GetSceneEnumFromString(string? name) =>
        Enum.TryParse(name, ignoreCase: true, out Scenes scene) && Enum.IsDefined(scene) ? scene : Scenes.Unknown;

    public static string GetSceneNameInBundle(Scenes scene) => $"{scene}";

    /// <summary>The map of the world in which the player is: the first one, if what is saved names no map.</summary>
    public Scenes GetCurrentMapScene()
    {
        string saved = Config.UserManager.Instance.GetValue(UMFields.MAP_CURRENT_SCENE, "");
        Scenes scene = GetSceneEnumFromString(saved);
        return saved.Length == 0 || MapUtils.GetMapInfo(scene) is not null ? scene : Scenes.MapEngland;
    }

    public void SetCurrentMapScene(Scenes scene) => Config.UserManager.Instance.SetValue(UMFields.MAP_CURRENT_SCENE, $"{scene}");

    public void ClearSceneParams() => SceneParams = null;
}
