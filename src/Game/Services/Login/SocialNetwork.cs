using System.Text.Json.Nodes;
using TavinWendle.BackendService;

namespace TavinWendle;

/// <summary>What lets the game speak to the network of friends.</summary>
public sealed record SocialAccessToken(string TokenString, string UserId, DateTime ExpireDate, IReadOnlyList<string> Permissions);

/// <summary>How the game wants to be known there. The circle of the valley takes whatever it is told.</summary>
public sealed record SocialNetworkSettings(
    string AppId, bool Cookie, bool Logging, bool Status, bool Xfbml, bool FrictionLessRequest, string? AuthResponse);

/// <summary>Words to friends: to those named, or to all but some, and to no more than so many.</summary>
public sealed record SocialNetworkMessage(
    string Text, string Title, IEnumerable<string>? To, IEnumerable<object>? Filters, IEnumerable<string>? Excluded, int? Most, string Data);

/// <summary>A page that friends are to see, and what stands beside it. Any of it may be empty.</summary>
public sealed record SocialNetworkLink(string Address, string Title, string Description, string Picture);

/// <summary>What the network of friends answers: a text in JSON, or why there is none.</summary>
public sealed record SocialNetworkResult(string? RawResult, string? Error = null, bool Cancelled = false);

/// <summary>
/// The network of friends, as far as the game itself is signed in there. It is the circle of the valley: its people are
/// everybody's friends, and no word leaves this machine.
/// </summary>
public sealed class SocialNetwork
{
    private const string Offline = "Couldn't resolve host name";
    private const int PageSize = 100;

    public static SocialNetwork Instance => RunningGame.Single<SocialNetwork>();

    public SocialAccessToken? CurrentAccessToken { get; set; }

    public bool IsLoggedIn => CurrentAccessToken is not null;

    public bool IsInitialized { get; private set; }

    private static IEnumerable<JsonObject> People => Neighbours.All.Select(static one => new JsonObject
    {
        ["id"] = one.Id,
        ["name"] = one.Name,
        ["first_name"] = one.Name,
        ["picture"] = new JsonObject { ["data"] = new JsonObject { ["url"] = Backend.LocalBackend.PictureOf(one.Picture), ["is_silhouette"] = false } },
    });

    /// <summary>Ready in the next frame. It never has to cover the game.</summary>
    public void Init(SocialNetworkSettings settings, Action<bool> onHide, Action onComplete) => Tweens.After(0, () =>
    {
        IsInitialized = true;
        onComplete();
    });

    public void LogOut() => CurrentAccessToken = null;

    /// <summary>Answers "me" and "me/friends", a hundred friends a page.</summary>
    public void Get(string path, Action<SocialNetworkResult> onAnswer) => Answer(() =>
    {
        if (path.StartsWith("me/friends", StringComparison.Ordinal))
        {
            int page = path.Split("&page=") is [_, string number] ? int.Parse(number, System.Globalization.CultureInfo.InvariantCulture) : 0;
            JsonObject answer = new() { ["data"] = new JsonArray([.. People.Skip(page * PageSize).Take(PageSize)]), ["paging"] = new JsonObject() };
            if (Neighbours.All.Count > (page + 1) * PageSize)
            {
                answer["paging"]!["next"] = $"me/friends?&page={page + 1}";
            }
            return new(answer.ToJsonString());
        }
        string name = RaveController.Instance?.CurrentRaveDisplayName ?? "";
        return new(new JsonObject { ["id"] = CurrentAccessToken?.UserId ?? "", ["name"] = name, ["first_name"] = name.Split(' ')[0] }.ToJsonString());
    }, onAnswer);

    /// <summary>Puts a page before the player's friends, or asks new ones to come and play.</summary>
    public void ShareLink(SocialNetworkLink link, Action<SocialNetworkResult> onAnswer) =>
        FriendsFeed.Post(link, () => onAnswer(new(new JsonObject { ["id"] = "1" }.ToJsonString())));

    /// <summary>Tells friends that something waits for them.</summary>
    public void SendAppRequest(SocialNetworkMessage message, Action<SocialNetworkResult> onAnswer) => Answer(() => new(new JsonObject
    {
        ["request"] = "1",
        ["to"] = new JsonArray([.. Receivers(message).Select(static id => (JsonNode)id)]),
    }.ToJsonString()), onAnswer);

    // A filter chooses between people who play and people who don't. In the circle all do.
    private static IEnumerable<string> Receivers(SocialNetworkMessage message) =>
        (message.To ?? Neighbours.All.Select(static one => one.Id)).Except(message.Excluded ?? []).Take(message.Most ?? int.MaxValue);

    private static void Answer(Func<SocialNetworkResult> answer, Action<SocialNetworkResult> onAnswer) => Tweens.After(0, () =>
        onAnswer(NetworkUtils.Instance.CheckInternetConnection() ? answer() : new SocialNetworkResult(null, Offline)));
}
