namespace TavinWendle;

/// <summary>The social layer has finished an initialisation.</summary>
public sealed class SocialInitEvent : GameEvent;

public sealed class SocialLogInEvent : GameEvent;

public sealed class SocialLogInCancelledEvent : GameEvent;

public sealed class SocialLogInErrorEvent : GameEvent
{
    public string? Error;
}

public sealed class SocialLogOutEvent : GameEvent;
