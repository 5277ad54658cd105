/*
 * Translates between the game's gift calls and the backend's requests. Getting and consuming go
 * straight to the backend controller; sending first posts through the spam controller and stores
 * the gifts after that. Both controllers must be in SocialManager by the time of the call.
 */
using Backend;
using TavinWendle;

namespace SocialModule;

/// <summary>Gifts lie at the backend; friends hear of them through their network.</summary>
public class GiftProvider : IGiftsProvider
{
    public SocialNetworks Network => SocialNetworks.Facebook;

    public SocialManager SocialManager { get; set; } = null!;

    private BackendController Backend => SocialManager.GetController<BackendController>()!;

    /// <summary>
    /// ParseResult reads the backend's response first; Unless then takes the answer's own IsOk into
    /// account.
    /// </summary>
    public virtual void GiftGetAsync(GiftGetCallback callback) => Backend.GiftGetRequestAsync(new(Network), answer =>
        callback(new GiftGetResponse { Items = answer.Items }.ParseResult(answer.BackendResponse).Unless(answer.IsOk)));

    public virtual void GiftConsumeAsync(List<string> giftIds, GiftConsumeCallback callback) => Backend.GiftConsumeRequestAsync(new(giftIds, Network), answer =>
        callback(new GiftConsumeResponse { Items = answer.Items, ConsumedCount = answer.ConsumedCount }.ParseResult(answer.BackendResponse).Unless(answer.IsOk)));

    /// <summary>If the network doesn't carry the news, nothing is sent.</summary>
    public virtual void GiftSendAsync(List<GiftSendRequestItem> items, Dictionary<string, object> postSettings, GiftSendCallback callback) =>
        SocialManager.GetController<SpamController>()!.PostAsync(postSettings, post =>
        {
            // One response serves both steps: it takes the outcome of the post, and after a good
            // post the items and the outcome of the backend.
            GiftSendResponse response = new GiftSendResponse().ParseResult(post);
            // Returning here keeps a gift from being stored when its post has failed.
            if (!response.IsOk)
            {
                callback(response);
                return;
            }
            Backend.GiftSendRequestAsync(new(Network, items), answer =>
            {
                response.Items = answer.Items;
                callback(response.ParseResult(answer.BackendResponse).Unless(answer.IsOk));
            });
        });
}
