namespace TavinWendle;

/// <summary>
/// Where a player tells his friends something. Nothing leaves this machine by itself: the words lie ready to be pasted, the
/// picture beside his own ones, and a note says so.
/// </summary>
public static class FriendsFeed
{
    public static void Post(SocialNetworkLink link, Action onComplete)
    {
        Device.Clipboard = string.Join('\n', new[] { link.Title, link.Description, link.Address }.Where(static line => line.Length > 0));
        TextPage.ShowNote(KeepPictureOf(link.Address) ? "share.kept" : "share.copied", onComplete);
    }

    private static bool KeepPictureOf(string address) =>
        GameData.Instanse.SharingData.Find(def => def.FeedUrl == address) is { } shared
        && Library.Current.FindSprite(Path.ChangeExtension(shared.ImageUrl, null)) is { } sprite
        && SpriteFile.ToPng(sprite) is { Length: > 0 } png
        && Device.KeepPicture(Path.GetFileName(shared.ImageUrl), png);
}
