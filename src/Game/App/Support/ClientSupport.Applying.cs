/*
 * Turns the configUpdate object of a repair into a change of the saved progress.
 * ApplyChangesToConfig reads it, compares its version with that of the game, and hands it to one
 * of three ways: a reset, a whole new progress, or a list of single fields. The last two go
 * through UserManagerInitializer, which puts the former progress back if they throw. A failure
 * that brings no text of its own gets a general one at the end.
 */
using System.Text.Json;
using System.Text.Json.Nodes;
using System.Xml;
using System.Xml.Linq;
using Config;
using TavinWendle;

namespace Backend;

// What a repair does to the progress: all of it or nothing.
public static partial class ClientSupport
{
    /// <summary>
    /// These numbers go into the same "error.wrong.data" text, so that it still tells the three
    /// failures apart.
    /// </summary>
    private const int UnreadableRepair = 2;
    private const int FailedChange = 3;
    private const int UnreadableData = 4;

    /// <summary>False with the reason, in the player's words, if the progress is as it was.</summary>
    public static bool ApplyChangesToConfig(ClientSupportDef def, out string? error)
    {
        error = null;
        JsonNode update;
        string version;
        try
        {
            // The "!" checks nothing at run time. If configUpdate is missing, update is null and
            // the next line throws the NullReferenceException that is caught below.
            update = JsonNode.Parse(def.Data)!["configUpdate"]!;
            version = $"{update["version"]}";
            Log.Info($"Client support: ApplyChangesToConfig: method: {update["method"]}");
        }
        catch (Exception fault) when (fault is JsonException or InvalidOperationException or NullReferenceException)
        {
            Log.Warning($"Error when parse version: {fault.Message}");
            error = Text("error.wrong.data", UnreadableRepair);
            return false;
        }
        // The version must match that of the game letter for letter; "*" fits any game.
        if (version != "*" && version != Versions.GAME)
        {
            error = Text("incorrect.version.error", Versions.GAME, version);
            return false;
        }
        // An unknown method leaves this false, and so ends as a failed change with the general
        // text.
        bool isApplied = false;
        switch ($"{update["method"]}")
        {
            case "reset":
                isApplied = ApplyChangesForResetMode();
                break;
            case "full":
                isApplied = ApplyChangesForFullMode(update, out error);
                break;
            case "fields":
                isApplied = ApplyChangesForFieldsMode(update, out error);
                break;
            default:
                Log.Warning($"Unknown mode for update config: {update["method"]}");
                break;
        }
        if (!isApplied)
        {
            Log.Warning("Error when Apply configUpdate");
            // Keeps the closer reason that a way has given. A change that was rolled back gives
            // none and gets number 3 here.
            error ??= Text("error.wrong.data", FailedChange);
        }
        return isApplied;
    }

    private static bool ApplyChangesForResetMode()
    {
        // ResetAll returns nothing, so coming back from it without an exception counts as success.
        UserManagerInitializer.ResetAll();
        return true;
    }

    private static bool ApplyChangesForFullMode(JsonNode update, out string? error)
    {
        string text = $"{update["data"]}";
        try
        {
            // Only tests that the text is well-formed XML, before the progress is touched, so that
            // a broken one gets number 4. Whether it is a progress at all is checked by
            // ReplaceCurrentProgressFile.
            _ = XDocument.Parse(text);
        }
        catch (XmlException fault)
        {
            return Refuse(fault, out error);
        }
        error = null;
        return UserManagerInitializer.ReplaceCurrentProgressFile(text, regenerateInstallId: false, reloadScene: false);
    }

    private static bool ApplyChangesForFieldsMode(JsonNode update, out string? error)
    {
        string level;
        bool completesAll;
        List<ClientSupportFieldDescription> changes;
        try
        {
            level = $"{update["setLevel"]}";
            completesAll = update["completeAllStages"]?.GetValue<bool>() ?? false;
            // The list is filled here, inside the try: a field with a wrong action, type or value
            // throws before anything has changed.
            changes = [.. update["data"]!["fields"]!.AsArray().Select(static field =>
                new ClientSupportFieldDescription($"{field!["p"]}", $"{field["v"]}", $"{field["t"]}", $"{field["a"]}"))];
        }
        catch (Exception fault) when (fault is InvalidOperationException or NullReferenceException or FormatException or OverflowException or NotImplementedException)
        {
            return Refuse(fault, out error);
        }
        error = null;
        return UserManagerInitializer.ModifyConfigWithFailSafe(() =>
        {
            // Levels come first, so a field that names something the unlocking also wrote has the
            // last word. If any change throws, the levels are rolled back with it.
            CheatSheetLevelsController.UnlockLevelsAndProvideReward(level, completesAll);
            changes.ForEach(static change => change.Apply(UserManager.Instance));
        });
    }

    private static bool Refuse(Exception fault, out string? error)
    {
        Log.Warning($"Error when parse ClientSupportDef json: {fault.Message}");
        error = Text("error.wrong.data", UnreadableData);
        return false;
    }
}
