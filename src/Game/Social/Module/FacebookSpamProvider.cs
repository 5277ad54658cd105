/*
 * Turns a loose dictionary of settings into a shared link or an app request and sends it through
 * SocialNetwork. PostAsync picks the way by the post type; PostFeed and PostAppRequest build the
 * message and read the result with the same ParsePost, so the caller gets a SpamSocialResponse
 * from both. Nothing is kept between calls.
 */
using System.Globalization;
using TavinWendle;

namespace SocialModule;

/// <summary>Puts something before the player's friends, or tells some of them that a gift waits.</summary>
public class FacebookSpamProvider : ISpamProvider
{
    /// <summary>
    /// Stands for "no maximum" in the settings; the network is given null in its place.
    /// </summary>
    private const int NoLimit = -1;

    public static class Parameters
    {
        public const string PostType = "posttype";
        public const string FeedPostType = "feed";
        public const string AppRequestPostType = "apprequest";
        public const string FeedLinkUrl = "feedlinkurl";
        public const string FeedPictureUrl = "feedpictureurl";
        public const string FeedLinkTitle = "feedlinktitle";
        public const string FeedLinkDescription = "feedlinkdescription";
        public const string AppRequestMessage = "apprequestmessage";
        public const string AppRequestDialogTitle = "apprequestdialogtitle";
        public const string AppRequestToIds = "apprequesttoids";
        public const string AppRequestFilterIds = "apprequestfilterids";
        public const string AppRequestExcludeIds = "apprequestexcludeids";
        public const string AppRequestMaxIds = "apprequestmaxids";
        public const string AppRequestData = "apprequestdata";
    }

    public SocialNetworks Network => SocialNetworks.Facebook;

    public SocialManager SocialManager { get; set; } = null!;

    public virtual void PostAsync(Dictionary<string, object> settings, Action<SpamSocialResponse> onComplete)
    {
        // Without a post type the link is shared. The value is compared as exact text, so "feed"
        // matches and "Feed" doesn't.
        switch (settings.GetValueOrDefault(Parameters.PostType, Parameters.FeedPostType))
        {
            case Parameters.FeedPostType:
                PostFeed(settings, onComplete);
                break;
            case Parameters.AppRequestPostType:
                PostAppRequest(settings, onComplete);
                break;
        }
    }

    /// <summary>
    /// The picture goes last here, after title and description. Texts that aren't given are sent
    /// empty.
    /// </summary>
    protected virtual void PostFeed(Dictionary<string, object> settings, Action<SpamSocialResponse> onComplete) => SocialNetwork.Instance.ShareLink(
        new SocialNetworkLink(
            TextOf(settings, Parameters.FeedLinkUrl), TextOf(settings, Parameters.FeedLinkTitle),
            TextOf(settings, Parameters.FeedLinkDescription), TextOf(settings, Parameters.FeedPictureUrl)),
        result => onComplete(new SpamSocialResponse().Read(response => response.ParsePost(result))));

    protected virtual void PostAppRequest(Dictionary<string, object> settings, Action<SpamSocialResponse> onComplete)
    {
        // Without an entry this is -1, and the message gets null; 5 or "5" gives a maximum of 5.
        // An entry of 0 stays 0 and doesn't mean "no maximum".
        int most = Convert.ToInt32(settings.GetValueOrDefault(Parameters.AppRequestMaxIds, NoLimit), CultureInfo.InvariantCulture);
        // The id lists must have the right type already: one of another type becomes null without
        // an error, as if it weren't given. A List<string> passes, a single string doesn't. The
        // filters take a List<string> as well, but not a List<int>, because numbers aren't objects
        // until they are boxed.
        SocialNetworkMessage message = new(
            TextOf(settings, Parameters.AppRequestMessage),
            TextOf(settings, Parameters.AppRequestDialogTitle),
            settings.GetValueOrDefault(Parameters.AppRequestToIds) as IEnumerable<string>,
            settings.GetValueOrDefault(Parameters.AppRequestFilterIds) as IEnumerable<object>,
            settings.GetValueOrDefault(Parameters.AppRequestExcludeIds) as IEnumerable<string>,
            most == NoLimit ? null : most,
            TextOf(settings, Parameters.AppRequestData));
        SocialNetwork.Instance.SendAppRequest(message, result => onComplete(new SpamSocialResponse().Read(response => response.ParsePost(result))));
    }

    /// <summary>Only the network's own pages ask what came with a message.</summary>
    protected virtual void GetAppRequestData()
    {
    }

    /// <summary>
    /// Null and a missing key both give an empty text; other values give their own text.
    /// </summary>
    private static string TextOf(Dictionary<string, object> settings, string key) => $"{settings.GetValueOrDefault(key)}";
}
