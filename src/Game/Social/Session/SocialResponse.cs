namespace TavinWendle;

/// <summary>How a question to the friends' service, the account or the backend ended.</summary>
public enum SocialCode
{
    NotSet = -1,
    Success = 0,
    Canceled = 1,
    Error = 2,
    ConnectionError = 3,
    AuthError = 4,
    ExceptionError = 5,
}

/// <summary>What comes back from the social layer.</summary>
public class SocialResponse
{
    /// <summary>The backend doesn't know who asks.</summary>
    public const int NotLoggedIn = 666001;

    public SocialCode Code { get; set; } = SocialCode.NotSet;

    /// <summary>The code of whoever answered. Below -1, the player has been told already.</summary>
    public int SubCode { get; set; } = -1;

    public string? Error { get; set; }
    public object? Raw { get; set; }

    public bool IsOk => Code == SocialCode.Success && string.IsNullOrEmpty(Error);
}

/// <summary>How a login ended.</summary>
public sealed class SessionSocialResponse : SocialResponse;

public static class SocialResponseExtension
{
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
}
