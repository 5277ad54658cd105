/*
 * Fetches repairs from the backend and carries them out. Get asks for one by user ID and answers
 * through its callback. ConsumeAndApplyDef then has the backend mark it as taken through Consume,
 * and only after that lets ApplyChangesToConfig change the progress.
 */
using System.Globalization;
using System.Text.Json.Nodes;
using TavinWendle;

namespace Backend;

/// <summary>A repair of one player's progress, made by the people who help him.</summary>
public sealed class ClientSupportDef
{
    public string Id = "";
    /// <summary>
    /// JSON text of an object that holds configUpdate; ApplyChangesToConfig parses it again.
    /// </summary>
    public string Data = "";
    public string StartMessage = "";
    public string EndMessage = "";
}

/// <summary>
/// Gets null both when there is no repair and when the request failed.
/// </summary>
public delegate void ClientSupportGetCallback(ClientSupportDef? def);

public static partial class ClientSupport
{
    private const int TimeOut = 30;

    /// <summary>Asks whether there is a repair for this player; answers nothing if there is none.</summary>
    public static void Get(string userId, ClientSupportGetCallback callback)
    {
        Log.Info($"ClientSupport: Get: Request for ID: {userId}");
        if (string.IsNullOrEmpty(userId))
        {
            Log.Warning("ClientSupport: Get: IsNullOrEmpty(userId) == true, request SKIPPED");
            // The callback is still called, so that a caller who waits for it goes on. Here that
            // happens before Get returns.
            callback(null);
            return;
        }
        Dictionary<string, string?> fields = new() { ["user_id"] = userId };
        NetworkUtils.Instance.PostToBackend("client-support/get", fields, response => callback(Read(response)), TimeOut);
    }

    /// <summary>Tells the backend that the repair is taken, so that nobody gets it twice.</summary>
    public static void Consume(ClientSupportDef def, Action<bool> callback)
    {
        Log.Info("ClientSupport: Request...");
        if (string.IsNullOrEmpty(def.Id))
        {
            callback(false);
            return;
        }
        Dictionary<string, string?> fields = new() { ["client_support_id"] = def.Id };
        NetworkUtils.Instance.PostToBackend("client-support/consume", fields, response =>
        {
            response.TellFailure("ClientSupport: Consume");
            // A successful response is not enough: its text must be exactly "ok", or the repair
            // counts as not taken.
            callback(response.IsOk && response.ResultAsText == "ok");
        }, TimeOut);
    }

    /// <summary>Takes the repair from the backend and mends the progress; answers what went wrong, or nothing.</summary>
    public static void ConsumeAndApplyDef(ClientSupportDef def, Action<string?> callback)
    {
        Log.Info("ClientSupport: ConsumeAndApplyDef");
        Consume(def, isTaken =>
        {
            // Without the backend's word the progress stays untouched, so a repair that was
            // already taken is not applied again.
            if (!isTaken)
            {
                callback(Text("consume.error", def.Id));
                return;
            }
            // Analytics are off while the repair, and not the player, unlocks levels and writes
            // fields.
            AnalyticsController.Instance.IsEnabled = false;
            // The returned bool can be dropped: error is null exactly when the change went
            // through.
            ApplyChangesToConfig(def, out string? error);
            AnalyticsController.Instance.IsEnabled = true;
            callback(error);
        });
    }

    /// <summary>
    /// Puts the common prefix before the key: "consume.error" looks up
    /// "dlg.client.support.consume.error", and the arguments fill its placeholders in order.
    /// </summary>
    private static string Text(string key, params object?[] arguments) =>
        string.Format(CultureInfo.InvariantCulture, Translate($"dlg.client.support.{key}"), arguments);

    private static ClientSupportDef? Read(BackendResponse response)
    {
        response.TellFailure("ClientSupport");
        // Each level must be a JSON object. Anything else in its place, or nothing, gives null
        // instead of an exception.
        if (!response.IsOk || response.ResultAsJson is not JsonObject record
            || record["data"] is not JsonObject data || data["configUpdate"] is not JsonObject change)
        {
            return null;
        }
        return new ClientSupportDef
        {
            Id = $"{record["id"]}",
            Data = data.ToJsonString(),
            StartMessage = $"{change["startMessage"]}",
            EndMessage = $"{change["endMessage"]}",
        };
    }
}
