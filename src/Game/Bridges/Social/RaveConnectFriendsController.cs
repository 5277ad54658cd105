namespace RAVESDK;

/// <summary>Fetches the friends of the player from one network, or forgets them. Its owner ends it with <see cref="OnDestroy"/>.</summary>
public sealed class RaveConnectFriendsController
{
    private readonly string? m_plugin;
    private string? m_processId;

    public RaveConnectFriendsController(string? pluginName)
    {
        m_plugin = pluginName;
        RaveDevice.Call("RaveConnectFriendsControllerControllerWithPlugin", m_plugin);
    }

    /// <summary>Hears every state from now on.</summary>
    public void SetObserver(RaveConnectFriendsControllerCallback? callback)
    {
        object?[] back = RaveDevice.Back(callback);
        m_processId = (string?)back[^1];
        RaveDevice.Call("RaveConnectFriendsControllerSetObserver", [m_plugin, .. back]);
    }

    public void AttemptGetFriends() => RaveDevice.Call("RaveConnectFriendsControllerAttemptGetFriends", m_plugin);

    public void AttemptForgetFriends() => RaveDevice.Call("RaveConnectFriendsControllerAttemptForgetFriends", m_plugin);

    public void OnDestroy()
    {
        if (m_processId is not null)
        {
            RaveCallbackManager.DeleteCallback(m_processId);
            RaveDevice.Call("RaveConnectFriendsControllerDelete", m_plugin);
        }
    }
}
