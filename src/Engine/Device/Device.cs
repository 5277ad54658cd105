using System.Diagnostics;
using System.Net.NetworkInformation;

namespace TavinWendle.Engine;

/// <summary>What the game asks of the machine. Tests and settings may answer instead.</summary>
public static class Device
{
    private static DeviceState State => RunningGame.Single<DeviceState>();

    /// <summary>The language of the system's interface, such as "fr-FR".</summary>
    public static string Language
    {
        get => State.Language ??= SystemLanguage();
        set => State.Language = value;
    }

    public static int MemoryMegabytes
    {
        get => State.Memory ??= (int)Math.Min(int.MaxValue, GC.GetGCMemoryInfo().TotalAvailableMemoryBytes >> 20);
        set => State.Memory = value;
    }

    /// <summary>A wired or wireless network is there.</summary>
    public static bool HasNetwork
    {
        get => State.HasNetwork ?? NetworkInterface.GetIsNetworkAvailable();
        set => State.HasNetwork = value;
    }

    public static string Clipboard
    {
        get => State.ReadClipboard?.Invoke() ?? State.Clipboard;
        set
        {
            State.Clipboard = value;
            State.WriteClipboard?.Invoke(value);
        }
    }

    /// <summary>Opens a web address in the browser. Anything but http and https is refused.</summary>
    public static bool OpenAddress(string address)
    {
        if (!Uri.TryCreate(address, UriKind.Absolute, out Uri? uri) || (uri.Scheme != Uri.UriSchemeHttp && uri.Scheme != Uri.UriSchemeHttps))
        {
            Log.Warning($"not a web address: \"{address}\"");
            return false;
        }
        Action<string> open = State.Open ?? OpenInBrowser;
        Guard.Run(open, uri.AbsoluteUri, null, "OpenAddress");
        return true;
    }

    /// <summary>Puts a picture file beside the player's own pictures. False if there is no place for it.</summary>
    public static bool KeepPicture(string name, byte[] png) => State.KeepPicture?.Invoke(name, png) ?? false;

    /// <summary>For a moment in which nobody minds a pause: what loading has left behind is cleared away.</summary>
    public static void GiveBackMemory() => State.GiveBackMemory?.Invoke();

    /// <summary>Asks the window to close.</summary>
    public static void Quit() => State.Quit?.Invoke();

    /// <summary>Tells the player in one sentence why the game can't go on. The window stays.</summary>
    public static void Tell(string sentence)
    {
        Log.Warning($"the game can't go on: {sentence}");
        State.ShowWords?.Invoke(sentence);
    }

    /// <summary>Tells the same, and closes the game.</summary>
    public static void GiveUp(string sentence)
    {
        Tell(sentence);
        Quit();
    }

    /// <summary>Joins the window's own services, or those of a test.</summary>
    public static void Join(
        Action? quit = null, Func<string>? readClipboard = null, Action<string>? writeClipboard = null, Action<string>? open = null,
        Action<string>? showWords = null, Func<string, byte[], bool>? keepPicture = null, Action? giveBackMemory = null, Func<string>? readLanguage = null)
    {
        State.Quit = quit;
        State.ReadClipboard = readClipboard;
        State.WriteClipboard = writeClipboard;
        State.Open = open;
        State.ShowWords = showWords;
        State.KeepPicture = keepPicture;
        State.GiveBackMemory = giveBackMemory;
        State.ReadLanguage = readLanguage;
    }

    private static void OpenInBrowser(string address) =>
        Process.Start(new ProcessStartInfo(address) { UseShellExecute = true })?.Dispose();

    /// <summary>The name of the system on which the game runs.</summary>
    public static string Platform { get; } =
        OperatingSystem.IsAndroid() ? "Android" : OperatingSystem.IsWindows() ? "Windows" : OperatingSystem.IsMacOS() ? "macOS" : "Linux";

    /// <summary>The program's own culture is invariant. Where no variable names a language, as for a program opened by a double click, the window knows it.</summary>
    private static string SystemLanguage()
    {
        string[] variables = ["LANGUAGE", "LC_ALL", "LANG"];
        string named = variables.Select(Environment.GetEnvironmentVariable).FirstOrDefault(static value => !string.IsNullOrEmpty(value)) ?? "";
        named = named.Split(':', '.', '@')[0].Replace('_', '-');
        return named is not ("" or "C" or "POSIX") ? named : State.ReadLanguage?.Invoke() is { Length: > 0 } known ? known : "en-US";
    }

    private sealed class DeviceState
    {
        public string? Language { get; set; }
        public int? Memory { get; set; }
        public bool? HasNetwork { get; set; }
        public string Clipboard { get; set; } = "";
        public Action? Quit { get; set; }
        public Func<string>? ReadClipboard { get; set; }
        public Action<string>? WriteClipboard { get; set; }
        public Action<string>? Open { get; set; }
        public Action<string>? ShowWords { get; set; }
        public Func<string, byte[], bool>? KeepPicture { get; set; }
        public Action? GiveBackMemory { get; set; }
        public Func<string>? ReadLanguage { get; set; }
    }
}
