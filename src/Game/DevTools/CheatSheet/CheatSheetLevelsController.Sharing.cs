using System.Xml.Linq;
using Config;

namespace TavinWendle;

// What a tester hands to a developer.
public sealed partial class CheatSheetLevelsController
{
    private const string RootName = "config";

    /// <summary>The whole progress, as text to paste.</summary>
    public void OnPrintPrefs()
    {
        string progress = UserManager.Instance.Serialize(RootName);
        CopyToClipboard(PrettyXml(progress));
        StandardDialogsFactory.ShowWithTitleMessageAndOk("Hooray!", "Player prefs XML copied to Clipboard!");
    }

    /// <summary>One element a line, without a declaration.</summary>
    public static string PrettyXml(string xml) => XElement.Parse(xml).ToString();

    public static void CopyToClipboard(string text) => Device.Clipboard = text;

    /// <summary>The log files and the progress, put together in a folder that opens.</summary>
    public void SendEmail()
    {
        LogForwarder.Instance.CloseStream();
        IReadOnlyList<string> logs = LogForwarder.GetLogFiles();
        string[] names = [.. logs.Select(static file => Path.GetFileName(file)), "progress.xml"];
        string[] contents = [.. logs.Select(static file => Files.ReadText(file) ?? ""), UserManager.Instance.Serialize(RootName)];
        DeviceBridge.Call("tarnwick.core.common.FileSharer", "Share", names, contents);
    }
}
