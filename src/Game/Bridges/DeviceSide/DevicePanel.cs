namespace TavinWendle;

/// <summary>A panel of the device lies over the whole game. While it is open, the back key belongs to it.</summary>
public abstract class DevicePanel : Component
{
    private static List<DevicePanel> Open => RunningGame.Single<OpenPanels>().Panels;

    /// <summary>The panel that lies on top.</summary>
    public static DevicePanel? Top => Open.Count > 0 ? Open[^1] : null;

    /// <summary>What the back key does. A question that needs an answer stays.</summary>
    public virtual void OnBackKey()
    {
    }

    protected override void OnCreated() => Open.Add(this);

    protected override void OnDestroyed() => Open.Remove(this);

    private sealed class OpenPanels
    {
        public List<DevicePanel> Panels { get; } = [];
    }
}
