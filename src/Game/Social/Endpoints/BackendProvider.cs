using System.Text.Json.Nodes;
using Backend;
using TavinWendle;

namespace SocialModule;

/// <summary>Asks the game's backend. What can't be read counts as no answer.</summary>
public class BackendProvider : IBackendProvider
{
    private const int TimeOut = 10;
    private const int LongestPayloadField = 1500;
    private const int MostNotes = 10;

    private delegate T Reader<T>(JsonNode answer);

    public SocialNetworks Network => SocialNetworks.Facebook;

    public SocialManager SocialManager { get; set; } = null!;

    public virtual void GiftConsumeRequestAsync(Gift.Consume.RequestData data, Gift.Consume.RequestCallback callback) => Ask(
        "Gift: RequestAsync", "gift/consume",
        new() { ["ids"] = string.Join(',', data.GiftIds), ["social_network"] = NameOf(data.SocialNetwork) },
        answer =>
        {
            Expect(answer, "ok");
            JsonNode message = answer["message"]!;
            return (Count: message["consumed"]!.GetValue<int>(), Items: ReadGifts(message["items"]!, data.SocialNetwork));
        },
        (response, read, isOk) => callback(new(response, read.Count, read.Items ?? [], isOk)));

    /// <summary>A long list doesn't fit a field and goes as the body.</summary>
    public virtual void GiftSendRequestAsync(Gift.Send.RequestData data, Gift.Send.RequestCallback callback)
    {
        string payload = new JsonArray([.. data.Payload.Select(static item => item.ToJsonNode())]).ToJsonString();
        bool isShort = payload.Length <= LongestPayloadField;
        Dictionary<string, string?> fields = new() { ["social_network"] = NameOf(data.SocialNetwork) };
        if (isShort)
        {
            fields["payload"] = payload;
        }
        Ask(
            "Gift: Send: RequestAsync", "gift/send", fields,
            static answer => answer.AsArray().Select(static item => new GiftSendResponseItem(item!["value"]!)).ToList(),
            (response, items, isOk) => callback(new(response, items ?? [], isOk)),
            isShort ? null : payload);
    }

    public virtual void GiftGetRequestAsync(Gift.Get.RequestData data, Gift.Get.RequestCallback callback) => Ask(
        "Gift: RequestAsync", "gift/get",
        new() { ["social_network"] = NameOf(data.SocialNetwork) },
        answer => ReadGifts(answer, data.SocialNetwork),
        (response, items, isOk) => callback(new(response, items ?? [], isOk)));

    public virtual void UserPositionGetRequestAsync(UserPosition.Get.RequestData data, UserPosition.Get.RequestCallback callback) => Ask(
        "GetUserPositionRequestAsync", "user-position/get",
        new() { ["world"] = $"{data.World}", ["friends_ids"] = string.Join(',', data.FriendsIds), ["social_network"] = NameOf(data.SocialNetwork) },
        answer => answer.AsArray()
            .Select(item => new UserPositionItem($"{item![$"{NameOf(data.SocialNetwork)}_id"]}", item["world"]!.GetValue<int>(), $"{item["level"]}")).ToList(),
        (response, items, isOk) => callback(new(response, items ?? [], isOk)));

    public virtual void UserPositionSetRequestAsync(UserPosition.Set.RequestData data, UserPosition.Set.RequestCallback callback) => Ask(
        "SetUserPositionRequestAsync", "user-position/set",
        new() { ["world"] = $"{data.World}", ["level"] = data.Level },
        static answer => Expect(answer, "ok created", "ok updated"),
        (response, _, isOk) => callback(new(response, isOk)));

    public virtual void LoginRequestAsync(User.Login.RequestData data, User.Login.RequestCallback callback)
    {
        Dictionary<string, string?> fields = new()
        {
            ["user_id"] = data.UserId, ["social_id"] = data.SocialId, ["social_token"] = data.SocialToken, ["name"] = data.Name, ["email"] = data.Email,
            ["social_network"] = NameOf(data.SocialNetwork), ["platform"] = data.Platform,
        };
        if (data.ExchangeSocialToken)
        {
            fields["exchange_social_token"] = "true";
        }
        Ask(
            "LoginRequestAsync", "user/create-or-update", fields,
            static answer =>
            {
                (string Social, string Backend, string Support) = ($"{answer["socialToken"]}", $"{answer["backendToken"]}", $"{answer["supportId"]}");
                return Social.Length + Backend.Length > 0 ? (Social, Backend, Support) : throw new FormatException("Wrong token");
            },
            (response, read, isOk) => callback(new(response, read.Social ?? "", read.Backend ?? "", read.Support ?? "", isOk)));
    }

    public virtual void ValidateFriendsRequestAsync(User.ValidateFriends.RequestData data, User.ValidateFriends.RequestCallback callback) => Ask(
        "ValidateFriendsRequestAsync", "user/validate-friends",
        new() { ["ids"] = string.Join(',', data.Ids), ["social_network"] = NameOf(data.SocialNetwork) },
        static answer => Expect(answer, "ok", "fail") == "ok" ? [] : answer["bad_ids"]!.AsArray().Select(static id => $"{id}").ToList(),
        (response, bad, isOk) =>
        {
            User.ValidateFriends.ResponseData result = new User.ValidateFriends.ResponseData { BadIds = bad ?? [] }.ParseResult(response);
            if (result.IsOk && !isOk)
            {
                result.Code = SocialCode.Error;
                result.Error = response.ResultAsText;
            }
            callback(result);
        });

    private static string NameOf(SocialNetworks network) => $"{network}".ToLowerInvariant();

    private static string Expect(JsonNode answer, params string[] statuses) =>
        $"{answer["status"]}" is { } status && statuses.Contains(status) ? status : throw new FormatException(answer.ToJsonString());

    private static List<GiftItem> ReadGifts(JsonNode gifts, SocialNetworks network) =>
        [.. gifts.AsArray().Select(gift => new GiftItem().ConvertFromBackend(gift!, $"{NameOf(network)}_id_from")).Where(IsFromFriend)];

    /// <summary>Friends can send one life, or some notes for the band. Nothing else is ever paid, whoever says so.</summary>
    private static bool IsFromFriend(GiftItem gift) =>
        (gift.ItemType == $"{CurrencyType.Life}" && gift.Amount == 1) || (gift.ItemType == $"{CurrencyType.MerryPoint}" && gift.Amount is > 0 and <= MostNotes);

    /// <summary>One question, one answer. Whatever the backend sends, the answer comes.</summary>
    /// <param name="name">What the log calls the question.</param>
    private static void Ask<T>(
        string name, string endpoint, Dictionary<string, string?> fields, Reader<T> read, Action<BackendResponse, T?, bool> onAnswer, string? body = null)
    {
        NetworkUtils.Instance.RequestToBackend(endpoint, body, fields, response =>
        {
            response.TellFailure(name);
            if (!response.IsOk)
            {
                onAnswer(response, default, false);
                return;
            }
            T? result = default;
            bool isRead = false;
            try
            {
                result = read(response.ResultAsJson!);
                isRead = true;
            }
            catch (Exception error) when (error is InvalidOperationException or NullReferenceException or FormatException or KeyNotFoundException or ArgumentException)
            {
                Log.Warning($"{name}: Error: {error.GetType().Name} {error.Message}");
            }
            onAnswer(response, result, isRead);
        }, TimeOut);
    }
}
