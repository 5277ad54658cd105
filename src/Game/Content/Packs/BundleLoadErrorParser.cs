using System.Globalization;

namespace TavinWendle;

/// <summary>Tells the player why packs did not arrive.</summary>
public static class BundleLoadErrorParser
{
    private const string Generic = "dialog.miniMap.bundle.load.error";

    private static readonly string[] s_connection =
    [
        "connect to destination host", "socket", "connection was reset", "failed to receive data", "transfer closed with",
    ];

    private static readonly string[] s_space =
    [
        "failed to initialize cache for the assetbundle", "failed to decompress data for the assetbundle", "write compressed chunk",
        "space left", "not enough space", "failed to create temporary cache",
    ];

    public static void PrintErrorToLog(BundleLoadResult result)
    {
        if (!result.IsOk)
        {
            Log.Warning($"BundleLoadErrorParser: PrintErrorToLog: {result}");
        }
    }

    public static string BuildLocalizedMessage(BundleLoadResult result)
    {
        PrintErrorToLog(result);
        if (result.IsOk)
        {
            return "";
        }
        if (PackCache.Current.IsProgramDamaged)
        {
            // The same sentence waits for a quiet moment.
            if (ApplicationController.Instance?.SafeDialogsQueue is { } queue && queue.IsItemInQueue(PlayerNotice.PartIsDamaged))
            {
                queue.Remove(PlayerNotice.PartIsDamaged);
            }
            return Translate(PlayerNotice.PartIsDamaged);
        }
        if (result.ConnectionProblemDetected || Tells(result, s_connection))
        {
            return Translate(Generic);
        }
        if (result.Code > 0)
        {
            try
            {
                return string.Format(CultureInfo.InvariantCulture, Translate(Generic + ".format"), result.Code);
            }
            catch (FormatException)
            {
                // A translation with broken braces must not hide the trouble itself.
            }
        }
        return Translate(Tells(result, s_space) ? Generic + ".no.free.space" : Generic);
    }

    private static bool Tells(BundleLoadResult result, string[] signs) =>
        result.Message is { } message && Array.Exists(signs, sign => message.Contains(sign, StringComparison.OrdinalIgnoreCase));
}
