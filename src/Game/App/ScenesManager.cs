using Tarnwick.Core;

namespace TavinWendle;

/// <summary>Changes from one scene to another.</summary>
public sealed class ScenesManager
{
    public static ScenesManager Instance => RunningGame.Single<ScenesManager>();

    /// <summary>The scene that stands or is being loaded.</summary>
    public Scenes CurrentScene { get; set; }

    /// <summary>What travelled with the change to the current scene.</summary>
    public Dictionary<GlobalParams, object>? SceneParams { get; set; }

    /// <summary>The map of the world in which the player is.</summary>
    public Scenes GetCurrentMapScene() =>
        Config.UserManager.Instance.GetValue("Map/CurrentScene", "") is { Length: > 0 } name ? EnumUtils.ParseEnum<Scenes>(name) : Scenes.Unknown;

    public void LoadScene(
        Scenes scene, Dictionary<GlobalParams, object>? sceneParams = null, Action? onComplete = null, float delayBeforeSwap = 0)
    {
    }

    public void ReloadCurrentScene()
    {
    }
}
