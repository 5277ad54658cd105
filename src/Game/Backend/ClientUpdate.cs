/*
 * Asks the backend which content updates are still missing here and hands the answer to the
 * caller's callback. GetUpdatesList builds the fields and posts them; Read turns the answer into a
 * list of definitions. The callback gets null on failure, but an empty list when the backend has
 * nothing new.
 */
using System.Text.Json.Nodes;
using Config;
using TavinWendle;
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
    private const int TimeOut = 30;

    /// <summary>Asks for the updates that this game has not installed yet; answers nothing if nobody tells.</summary>
    public static void GetUpdatesList(string? clientGroup, ClientUpdateGetUpdatesListCallback callback)
    {
        Log.Info("ClientUpdate: Request updates list...");
        Dictionary<string, string?> fields = new() { ["client_group"] = clientGroup };
        // The field is left out when no ids are stored, so the backend is not sent an empty list.
        if (UserManager.Instance.GetValue(UMFields.APPLIED_UPDATE_IDS, "") is { Length: > 0 } installed)
        {
            fields["installed_ids"] = installed;
        }
        NetworkUtils.Instance.PostToBackend("client-update/get-updates-list", fields, response => callback(Read(response)), TimeOut);
    }

    private static List<ClientUpdateDef>? Read(BackendResponse response)
    {
        Log.Info($"ClientUpdate: get-updates-list request ended with result: {response.IsOk}");
        try
        {
            // The spread builds the whole list inside the try, so a missing or misshapen "updates"
            // node, or a null entry, ends in the catch and gives null, not half a list.
            return response.IsOk ? [.. response.ResultAsJson!["updates"]!.AsArray().Select(Read)] : null;
        }
        catch (Exception error) when (error is InvalidOperationException or NullReferenceException)
        {
            Log.Warning($"ClientUpdate: GetList Error: {error.Message}");
            return null;
        }
    }

    // Ids may be numbers.
    private static ClientUpdateDef Read(JsonNode? update) => new() { Id = $"{update!["id"]}", Url = $"{update["url"]}" };
}
