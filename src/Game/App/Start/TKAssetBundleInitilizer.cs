namespace TavinWendle;

/// <summary>For a scene of its own: makes the manager, and opens the start screen when it is ready.</summary>
public sealed class TKAssetBundleInitilizer : Component
{
    [Doc("Endings of pack names, such as \"hd\".")]
    public List<string> Variants { get; set; } = [];

    protected override void OnStarted()
    {
        Host.Keep();
        TKAssetBundleManager manager = new SceneObject("[Asset Bundle Manager]").Add<TKAssetBundleManager>();
        TKAssetBundleService.Instance.SetManager(manager);
        manager.Init(Variants, static () => ScenesManager.Instance.LoadScene(Scenes.Main));
    }
}
