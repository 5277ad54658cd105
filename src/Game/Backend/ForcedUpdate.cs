/*
 * Asks the backend for the oldest welcome and the newest version, and works out whether this game
 * must update, may update or can go on. Get posts the request, Read turns the answer into a
 * ForcedUpdateDef, and its constructor picks the action by comparing with Versions.GAME. Read may
 * then overrule that choice. The callback gets null when there is no usable answer.
 */
using System.Text.Json.Nodes;
using TavinWendle;

namespace Backend;

/// <summary>What the backend wants of this version of the game.</summary>
public enum ForcedUpdateAction
{
    Unknown = 0,
    Error = 1,
    Skip = 2,
    Soft = 3,
    Forced = 4,
}

/// <summary>Which versions of the game are still welcome, and what the others are told.</summary>
public sealed class ForcedUpdateDef
{
    public ForcedUpdateDef(string minVersion, string lastVersion, string softMessage, string forcedMessage)
    {
        MinVersion = minVersion;
        LastVersion = lastVersion;
        SoftMessage = softMessage;
        ForcedMessage = forcedMessage;
        // The minimum is tested first because a game below it is usually below the last version
        // too. Equal versions are not older. For a game 1.2.0, minimum 1.1.0 and last 1.3.0 give
        // Soft; minimum 1.3.0 gives Forced.
        Action = IsOlderThan(minVersion) ? ForcedUpdateAction.Forced : IsOlderThan(lastVersion) ? ForcedUpdateAction.Soft : ForcedUpdateAction.Skip;
    }

    public string MinVersion { get; }
    public string LastVersion { get; }
    public string SoftMessage { get; }
    public string ForcedMessage { get; }
    public ForcedUpdateAction Action { get; set; }

    // Versions are compared as texts.
    private static bool IsOlderThan(string version) => string.Compare(Versions.GAME, version, StringComparison.OrdinalIgnoreCase) < 0;
}

public delegate void ForcedUpdateGetCallback(ForcedUpdateDef? def);

public static class ForcedUpdate
{
    private const int TimeOut = 30;
    private const string NoVersion = "0";

    /// <summary>Asks which versions are welcome; answers nothing if nobody tells.</summary>
    public static void Get(ForcedUpdateGetCallback callback)
    {
        Log.Info("ForcedUpdate: Request...");
        NetworkUtils.Instance.PostToBackend("forced-update/get", null, response => callback(Read(response)), TimeOut);
    }

    private static ForcedUpdateDef? Read(BackendResponse response)
    {
        response.TellFailure("ForcedUpdate");
        if (!response.IsOk || response.ResultAsJson is not JsonObject rule)
        {
            return null;
        }
        ForcedUpdateDef def = new($"{rule["min_version"]}", $"{rule["last_version"]}", $"{rule["soft_message"]}", $"{rule["forced_message"]}");
        // A "0" in either version switches the whole rule off. Minimum "0" with last 1.3.0 would
        // give Soft for a game 1.2.0, but it becomes Skip here.
        if (def.MinVersion == NoVersion || def.LastVersion == NoVersion)
        {
            Log.Info("ForcedUpdate: empty record on server");
            def.Action = ForcedUpdateAction.Skip;
        }
        return def;
    }
}
