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

    /// <summary>The player has been told already.</summary>
    public const int Told = (int)SocialResponseCodes.Code.Undefined;

    public SocialCode Code { get; set; } = SocialCode.NotSet;

    /// <summary>The code of whoever answered. Below -1, the player has been told already.</summary>
    public int SubCode { get; set; } = -1;

    public string? Error { get; set; }
    public object? Raw { get; set; }

    public bool IsOk => Code == SocialCode.Success && string.IsNullOrEmpty(Error);

    public override string ToString() => $"\ncode:{Code} \nsubcode:{SubCode} \nerror:{Error} \nraw:{(Raw is null ? "" : Json.Write(Raw))}";
}

/// <summary>How a login ended.</summary>
public sealed class SessionSocialResponse : SocialResponse;

/// <summary>How a post went.</summary>
public sealed class SpamSocialResponse : SocialResponse
{
    public string? RequestId { get; set; }

    public List<string>? AffectedUserIds { get; set; }
}
