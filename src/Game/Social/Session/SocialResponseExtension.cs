using System.Text.Json;
using System.Text.Json.Nodes;
using SocialModule;

namespace TavinWendle;

/// <summary>Turns what networks and the backend answer into the game's own records.</summary>
public static class SocialResponseExtension
{
    private const string Offline = "Couldn't resolve host name";

    public static T ParseResult<T>(this T response, BackendResponse answer) where T : SocialResponse
    {
        response.Raw = answer.ResponseAsText;
        if (answer.IsOk)
        {
            response.Code = SocialCode.Success;
            return response;
        }
        response.SubCode = answer.Code;
        response.Code = answer.IsConnectionError ? SocialCode.ConnectionError
            : answer.Code == SocialResponse.NotLoggedIn ? SocialCode.AuthError : SocialCode.Error;
        response.Error = answer.ErrorAsText.Length > 0 ? answer.ErrorAsText : answer.ResultAsText;
        return response;
    }

    /// <summary>The answer came, but could not be read.</summary>
    public static T Unless<T>(this T response, bool isRead) where T : SocialResponse
    {
        if (response.IsOk && !isRead)
        {
            response.Code = SocialCode.Error;
        }
        return response;
    }

    public static T ParseResult<T>(this T response, SocialResponse other) where T : SocialResponse
    {
        (response.Code, response.SubCode, response.Error, response.Raw) = (other.Code, other.SubCode, other.Error, other.Raw);
        return response;
    }

    public static T ParseResult<T>(this T response, Exception error) where T : SocialResponse
    {
        (response.Code, response.Error, response.Raw) = (SocialCode.ExceptionError, error.Message, error.GetType().Name);
        return response;
    }

    public static T ParseResult<T>(this T response, SocialNetworkResult result) where T : SocialResponse
    {
        response.Code = !result.Cancelled && string.IsNullOrEmpty(result.Error) ? SocialCode.Success : SocialCode.Error;
        response.Error = result.Error;
        response.Raw = result.RawResult;
        if (string.IsNullOrEmpty(result.RawResult))
        {
            response.Code = result.Error == Offline ? SocialCode.ConnectionError : response.Code;
            return response;
        }
        JsonNode? raw = JsonNode.Parse(result.RawResult);
        if (IsTrue(raw?["cancelled"]))
        {
            response.Code = SocialCode.Canceled;
        }
        if (!string.IsNullOrEmpty(result.Error) && raw?["error"] is JsonObject error)
        {
            response.SubCode = (error["error_subcode"] ?? error["code"])?.GetValue<int>() ?? response.SubCode;
            response.Code = $"{error["type"]}" == "OAuthException" ? SocialCode.AuthError : response.Code;
        }
        return response;
    }

    /// <summary>An answer that makes no sense is an error of its own.</summary>
    public static T Read<T>(this T response, Action<T> parse) where T : SocialResponse
    {
        try
        {
            parse(response);
            return response;
        }
        catch (Exception error) when (error is JsonException or InvalidOperationException)
        {
            return response.ParseResult(error);
        }
    }

    public static SpamSocialResponse ParsePost(this SpamSocialResponse response, SocialNetworkResult result)
    {
        response.ParseResult(result);
        if (!string.IsNullOrEmpty(result.RawResult))
        {
            Log.Warning($"SpamSocialResponse ParseResult => {result.RawResult}");
            JsonNode? raw = JsonNode.Parse(result.RawResult);
            response.AffectedUserIds = [];
            response.RequestId = (raw?["request"] ?? raw?["id"])?.ToString();
        }
        return response;
    }

    /// <summary>A friend without a photograph of his own has none.</summary>
    public static T ConvertFromFacebook<T>(this T user, JsonNode profile) where T : SocialUser
    {
        user.SocialId = $"{profile["id"]}";
        user.Name = $"{profile["name"]}";
        user.FirstName = $"{profile["first_name"]}";
        user.Email = profile["email"]?.ToString() ?? user.Email;
        JsonNode? picture = profile["picture"]?["data"];
        if (user is not SocialFriend || !IsTrue(picture?["is_silhouette"]))
        {
            user.PhotoUrl = picture?["url"]?.ToString() ?? user.PhotoUrl;
        }
        return user;
    }

    public static GiftItem ConvertFromBackend(this GiftItem gift, JsonNode node, string socialNetworkField)
    {
        gift.SocialIdFrom = $"{node[socialNetworkField]}";
        gift.Id = $"{node["id"]}";
        gift.ItemType = $"{node["item_type"]}";
        gift.Amount = node["amount"]!.GetValue<int>();
        gift.IsRequest = node["is_request"]!.GetValue<int>() != 0;
        gift.IsCanBack = node["is_can_back"]!.GetValue<int>() != 0;
        gift.IsUsed = node["is_used"]!.GetValue<int>() != 0;
        return gift;
    }

    private static bool IsTrue(JsonNode? node) => node?.GetValueKind() == JsonValueKind.True;
}
