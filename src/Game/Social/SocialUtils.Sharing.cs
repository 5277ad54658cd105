using SocialModule;

namespace TavinWendle;

// Telling friends of what was reached.
public static partial class SocialUtils
{
    private const float MissingOfferDelay = 0.01f;

    /// <summary>Offers to tell of one moment, by its name in the table, and calls when the player has decided.</summary>
    public static void ShowSharingDialog(string sharingUid, Action? onComplete, string? analytics = null)
    {
        if (GameData.Instanse.SharingData.Find(def => def.Uid == sharingUid) is { } offer)
        {
            string item = (string.IsNullOrEmpty(analytics) ? sharingUid : analytics).ToLowerInvariant();
            DialogShare.CreateAndShow(offer.MessageKey, offer.ImageUrl, offer.FeedUrl, item, onComplete);
            return;
        }
        Log.Error($"SocialUtils: ShowSharingDialog: def for key '{sharingUid}' not found!");
        if (onComplete is not null)
        {
            Tweens.After(MissingOfferDelay, onComplete);
        }
    }

    /// <summary>Puts a link before the player's friends. Who isn't among friends yet is asked to join them first.</summary>
    public static void ShareUrl(string url, string title, string description, string analytics, Action<SocialResponse> onComplete)
    {
        const string Method = "ShareUrl";
        void Answer(SocialResponse response)
        {
            RegisterResponse(Method, $"{response}");
            onComplete(response);
        }
        if (!IsConnected(Method, isShowDialog: true, onComplete))
        {
            return;
        }
        if (!IsLoggedInSocial)
        {
            LoginRaveAndSocial("dlg_share", login =>
            {
                if (login.IsOk && IsLoggedInSocial)
                {
                    ShareUrl(url, title, description, analytics, onComplete);
                }
                else
                {
                    Answer(login);
                }
            });
            return;
        }
        Dictionary<string, object> post = new()
        {
            [FacebookSpamProvider.Parameters.PostType] = FacebookSpamProvider.Parameters.FeedPostType,
            [FacebookSpamProvider.Parameters.FeedLinkUrl] = url,
            [FacebookSpamProvider.Parameters.FeedLinkTitle] = title,
            [FacebookSpamProvider.Parameters.FeedLinkDescription] = description,
        };
        SocialService.Spam.PostAsync(post, response =>
        {
            if (response.IsOk)
            {
                AnalyticsEvents.SendSocialShareEvent(analytics);
            }
            Answer(response);
        });
    }
}
