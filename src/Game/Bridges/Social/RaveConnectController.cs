namespace RAVESDK;

/// <summary>Connects the account of the player with one network. Its owner ends it with <see cref="OnDestroy"/>.</summary>
public sealed class RaveConnectController
{
    private readonly string? m_plugin;
    private string? m_processId;

    public RaveConnectController(string? pluginName)
    {
        m_plugin = pluginName;
        RaveDevice.Call("RaveConnectControllerControllerWithPlugin", m_plugin);
    }

    /// <summary>Hears every state from now on.</summary>
    public void SetObserver(RaveConnectControllerCallback? callback)
    {
        object?[] back = RaveDevice.Back(callback);
        m_processId = (string?)back[^1];
        RaveDevice.Call("RaveConnectControllerSetObserver", [m_plugin, .. back]);
    }

    public void AttemptConnect() => RaveDevice.Call("RaveConnectControllerAttemptConnect", m_plugin);

    public void AttemptDisconnect() => RaveDevice.Call("RaveConnectControllerAttemptDisconnect", m_plugin);

    public void OnDestroy()
    {
        if (m_processId is not null)
        {
            RaveCallbackManager.DeleteCallback(m_processId);
            RaveDevice.Call("RaveConnectControllerDelete", m_plugin);
        }
    }
}
