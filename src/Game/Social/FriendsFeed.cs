namespace TavinWendle;

/// <summary>
/// Where a player tells his friends something. Nothing leaves this machine by itself: the words lie ready to be pasted, the
/// picture beside his own ones.
/// </summary>
public static class FriendsFeed
{
    /// <summary>Answers "kept" if there is a picture too, else "copied".</summary>
    public static string Post(SocialNetworkLink link)
    {
        Device.Clipboard = string.Join('\n', new[] { link.Title, link.Description, link.Address }.Where(static line => line.Length > 0));
        return KeepPictureOf(link.Address) ? "kept" : "copied";
    }

    private static bool KeepPictureOf(string address) =>
        GameData.Instanse.SharingData.Find(def => def.FeedUrl == address) is { } shared
        && Library.Current.FindSprite(Path.ChangeExtension(shared.ImageUrl, null)) is { } sprite
        && SpriteFile.ToPng(sprite) is { Length: > 0 } png
        && Device.KeepPicture(Path.GetFileName(shared.ImageUrl), png);
}
