namespace TavinWendle;

/// <summary>Somebody as the friends' service knows him.</summary>
public class SocialUser
{
    public string? SocialId { get; set; }
    public string? Name { get; set; }
    public string? FirstName { get; set; }
    public string? PhotoUrl { get; set; }
    public string? Email { get; set; }

    public override string ToString() => $"{Name} [{SocialId}]";
}

/// <summary>The player himself.</summary>
public class SessionUser : SocialUser;

/// <summary>The player with what the backend gave him. The token proves who he is: it never goes into a log.</summary>
public sealed class VTSessionUser : SessionUser
{
    public string UserId { get; set; } = "";
    public string? BackendToken { get; set; }

    /// <summary>A number to read out to whoever helps him.</summary>
    public string? SupportId { get; set; }
}
