namespace RAVESDK;

/// <summary>The device's side of one network: whoever asks for it hears every state from then on, until it ends.</summary>
public abstract class RavePluginController<TCallback>
    where TCallback : Delegate
{
    private readonly string? m_plugin;
    private string? m_processId;

    protected RavePluginController(string? pluginName)
    {
        m_plugin = pluginName;
        Call("ControllerWithPlugin");
    }

    public void SetObserver(TCallback? callback)
    {
        object?[] back = RaveDevice.Back(callback);
        m_processId = (string?)back[^1];
        Call("SetObserver", back);
    }

    /// <summary>Called by the owner. Without an observer there is nothing to end.</summary>
    public void OnDestroy()
    {
        if (m_processId is not null)
        {
            RaveCallbackManager.DeleteCallback(m_processId);
            Call("Delete");
        }
    }

    private protected void Call(string operation, params object?[] arguments) =>
        RaveDevice.Call(GetType().Name + operation, [m_plugin, .. arguments]);
}

/// <summary>Connects the account of the player with one network.</summary>
public sealed class RaveConnectController(string? pluginName) : RavePluginController<RaveConnectControllerCallback>(pluginName)
{
    public void AttemptConnect() => Call(nameof(AttemptConnect));

    public void AttemptDisconnect() => Call(nameof(AttemptDisconnect));
}

/// <summary>Fetches the friends of the player from one network, or forgets them.</summary>
public sealed class RaveConnectFriendsController(string? pluginName) : RavePluginController<RaveConnectFriendsControllerCallback>(pluginName)
{
    public void AttemptGetFriends() => Call(nameof(AttemptGetFriends));

    public void AttemptForgetFriends() => Call(nameof(AttemptForgetFriends));
}
