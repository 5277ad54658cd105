namespace TavinWendle;

/// <summary>Hands words to whichever program the player writes to his friends with: they lie ready to be pasted, and a note says so.</summary>
public static class ShareSheet
{
    public static void Open(string subject, string body, string link, string chooser, Action onClosed)
    {
        Device.Clipboard = string.Join('\n', subject, body, link);
        TextPage.ShowNote("share.copied", onClosed, title: chooser);
    }
}
