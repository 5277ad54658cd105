namespace TavinWendle;

public enum LoginChanel
{
    None = 0,
    Qvn = 1,
    Facebook = 2,
    Twitter = 3,
    Plus = 4,
    Emulator = 5,
    PlinthEditor = 6,
}

/// <summary>The social layer has finished an initialisation.</summary>
public sealed class SocialInitEvent : GameEvent;

/// <summary>The one door to friends, gifts and accounts.</summary>
public static class SocialUtils
{
    /// <summary>Spelled as everybody asks for it.</summary>
    public static bool IsInitilized => RunningGame.Single<State>().IsInitilized;

    /// <summary>Who is signed in, or nobody.</summary>
    public static SocialUser? SessionUser => null;

    /// <summary>The player's friends are known.</summary>
    public static bool IsLoggedInSocial => false;

    public static bool IsLoggedInRave => false;

    public static void Setup()
    {
    }

    public static void Init(bool isForRave, Action? onComplete)
    {
        RunningGame.Single<State>().IsInitilized = true;
        onComplete?.Invoke();
        EventDispatcher.Instance.Raise(new SocialInitEvent());
    }

    public static void LogOut(bool manual, LoginChanel loginChannel, Action? onComplete) => onComplete?.Invoke();

    private sealed class State
    {
        public bool IsInitilized { get; set; }
    }
}

/// <summary>A player as the friends' service knows him.</summary>
public sealed class SocialUser
{
    public string UserId = "";
    public string Name = "";
    public string SupportId = "";
    public string? BackendToken;
}
