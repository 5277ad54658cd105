namespace TavinWendle;

// For whoever works on the map.
public partial class MapTopPanelController
{
    /// <summary>Offers to share, without a story that would have to come that far.</summary>
    public void OnDebug1Click()
    {
        if (GameData.Instanse.SharingData.Find(static offer => offer.Uid == "World1John") is { } john)
        {
            DialogShare.CreateAndShow(john.MessageKey, john.ImageUrl, john.FeedUrl, "", static () => StandardDialogsFactory.ShowWithTitleMessageAndOk("OK", "YO!"));
        }
    }
}
