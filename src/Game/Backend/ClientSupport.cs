using TavinWendle.Engine;

namespace Backend;

/// <summary>A repair of one player's progress, made by the people who help him.</summary>
public sealed class ClientSupportDef
{
    public string Id = "";
    public string Data = "";
    public string StartMessage = "";
    public string EndMessage = "";
}

public delegate void ClientSupportGetCallback(ClientSupportDef? def);

public static partial class ClientSupport
{
    /// <summary>Asks whether there is a repair for this player; answers nothing if there is none.</summary>
    public static void Get(string userId, ClientSupportGetCallback callback) => RunningGame.Current.Answer(() => callback(null));
}
