using TavinWendle.Engine;

namespace Backend;

/// <summary>A content update and the address of its archive.</summary>
public sealed class ClientUpdateDef
{
    public string Id = "";
    public string Url = "";
}

public delegate void ClientUpdateGetUpdatesListCallback(List<ClientUpdateDef>? updates);

public static class ClientUpdate
{
    /// <summary>Asks for the updates that this game has not installed yet; answers nothing if nobody tells.</summary>
    public static void GetUpdatesList(string? clientGroup, ClientUpdateGetUpdatesListCallback callback) =>
        RunningGame.Current.Answer(() => callback(null));
}
