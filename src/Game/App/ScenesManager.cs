namespace TavinWendle;

/// <summary>Changes from one scene to another.</summary>
public sealed class ScenesManager
{
    public static ScenesManager Instance => RunningGame.Single<ScenesManager>();

    public void LoadScene(
        Scenes scene, Dictionary<GlobalParams, object>? sceneParams = null, Action? onComplete = null, float delayBeforeSwap = 0)
    {
    }

    public void ReloadCurrentScene()
    {
    }
}
