/*
 * Asks the network for friends and hands the callback one checked list. GetFriendsAsync looks at
 * the session and builds the first query; RequestNextPage adds each page to a list that travels
 * from call to call, and calls itself while there is a next link; ValidateOnBackend then gives the
 * final answer. SocialManager must be set before that, and must hold a session controller and a
 * backend controller.
 */
using System.Globalization;
using System.Text.Json;
using System.Text.Json.Nodes;
using Backend;
using TavinWendle;

namespace SocialModule;

/// <summary>The player's friends who play too: the network names them page by page, and the backend strikes out those whom it doesn't know.</summary>
public class FacebookFriendsProvider(Dictionary<string, object>? options = null) : IFriendsProvider
{
    public const int DEFAULT_PAGE_SIZE = 100;

    private readonly Dictionary<string, object> m_options = options ?? [];

    public static class Parameters
    {
        public const string PageSize = "pagesize";
        public const string PictureType = "picturetype";
        public const string PictureWidht = "picturewidth";
        public const string PictureHeight = "pictureheight";
        public const string AppLinkUrl = "applinkurl";
        public const string PreviewImageUrl = "previewimageurl";
    }

    public SocialNetworks Network { get; set; } = SocialNetworks.Facebook;

    public SocialManager SocialManager { get; set; } = null!;

    public virtual void GetFriendsAsync(RequestFriendsCallback callback)
    {
        // Without a login the callback gets AuthError at once, before anything is sent.
        if (!SocialManager.GetController<SessionController>()!.IsLoggedIn)
        {
            callback(new GetFriendsResponse { Code = SocialCode.AuthError });
            return;
        }
        // Text counts too: "50" gives 50, and no entry gives 100. Text that is no number throws
        // here, before the request, and the callback isn't called.
        int size = Convert.ToInt32(m_options.GetValueOrDefault(Parameters.PageSize, DEFAULT_PAGE_SIZE), CultureInfo.InvariantCulture);
        RequestNextPage(string.Create(CultureInfo.InvariantCulture,
            $"me/friends?fields=id,name,first_name,email,picture.type({Option(Parameters.PictureType)}).width({Option(Parameters.PictureWidht)}).height({Option(Parameters.PictureHeight)})&limit={size})"), [], callback);
    }

    /// <summary>
    /// A missing address becomes an empty text, because null interpolates to nothing. The link goes
    /// out without title and description.
    /// </summary>
    public virtual void InviteAsync(Dictionary<string, object> settings, Action<SocialResponse> onComplete) =>
        SocialNetwork.Instance.ShareLink(
            new SocialNetworkLink($"{settings.GetValueOrDefault(Parameters.AppLinkUrl)}", "", "", $"{settings.GetValueOrDefault(Parameters.PreviewImageUrl)}"),
            result => onComplete(new SocialResponse().Read(response => response.ParseResult(result))));

    protected virtual void ValidateOnBackend(List<SocialFriend> friends, RequestFriendsCallback callback)
    {
        // With nobody to check the backend is spared: a success, with the empty list the response
        // starts with.
        if (friends.Count == 0)
        {
            callback(new GetFriendsResponse { Code = SocialCode.Success });
            return;
        }
        User.ValidateFriends.RequestData question = new(Network, [.. friends.Select(static friend => friend.SocialId!)]);
        SocialManager.GetController<BackendController>()!.ValidateFriendsRequestAsync(question, answer =>
        {
            GetFriendsResponse response = new GetFriendsResponse().ParseResult(answer);
            // If the backend fails, Friends stays empty, so unchecked friends aren't passed on. If
            // it answers for ids 1, 2 and 3 with 2 in BadIds, 1 and 3 remain in their order.
            if (answer.IsOk)
            {
                friends.RemoveAll(friend => answer.BadIds.Contains(friend.SocialId!));
                response.Friends = friends;
            }
            callback(response);
        });
    }

    /// <summary>
    /// No entry gives an empty text: without options the query holds
    /// picture.type().width().height().
    /// </summary>
    private object Option(string name) => m_options.GetValueOrDefault(name, "");

    /// <summary>One page that fails ends all: half a list of friends is none.</summary>
    private void RequestNextPage(string path, List<SocialFriend> friends, RequestFriendsCallback callback) => SocialNetwork.Instance.Get(path, result =>
    {
        if (!string.IsNullOrEmpty(result.Error))
        {
            callback(new GetFriendsResponse().ParseResult(result));
            return;
        }
        string? next;
        // The try covers the reading alone, so that what the callback or the next request throws
        // doesn't pass for a broken page.
        try
        {
            JsonNode root = JsonNode.Parse(result.RawResult!)!;
            // The list may lie under "friends" or at the root itself; both shapes are read alike.
            JsonNode page = root["friends"] ?? root;
            friends.AddRange(page["data"]!.AsArray().Select(static one => new SocialFriend().ConvertFromFacebook(one!)));
            next = page["paging"]?["next"]?.ToString();
        }
        catch (Exception error) when (error is JsonException or InvalidOperationException or NullReferenceException or ArgumentNullException)
        {
            // A missing "data" comes here as a NullReferenceException, a missing reply as an
            // ArgumentNullException. Both end as an ordinary failed answer.
            callback(new GetFriendsResponse().ParseResult(error));
            return;
        }
        if (string.IsNullOrEmpty(next))
        {
            ValidateOnBackend(friends, callback);
        }
        else
        {
            // The link serves as the path as it stands, and the same list goes along: 100 friends
            // from one page and 20 from the next reach the backend as 120.
            RequestNextPage(next, friends, callback);
        }
    });
}
