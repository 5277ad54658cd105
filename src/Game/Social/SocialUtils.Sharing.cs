using Automator;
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

    /// <summary>The story goes on at once. The offer comes right after it, or never if a chest comes instead. Only the bot always has it.</summary>
    public static void ShowSharingDialogLater(string sharingUid, Action goOn)
    {
        if (Bot.Instance.Mode == BotMode.Playing || MapController.DialogsQueue is not { } queue)
        {
            ShowSharingDialog(sharingUid, goOn);
            return;
        }
        queue.AddNewOrReplaceExisting(new SafeDialogsQueueItem
        {
            Uid = sharingUid, SceneType = SafeDialogsQueueSceneType.Maps, IsMinor = true,
            Action = () => ShowSharingDialog(sharingUid, null),
        });
        Tweens.After(MissingOfferDelay, goOn);
    }

    /// <summary>Makes a link ready for the player's friends. That needs no account.</summary>
    public static void ShareUrl(string url, string title, string description, string analytics, Action<SpamSocialResponse> onComplete)
    {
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
            RegisterResponse("ShareUrl", $"{response}");
            onComplete(response);
        });
    }
}
