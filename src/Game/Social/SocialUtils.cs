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

/// <summary>The one door to friends, gifts and accounts.</summary>
public static partial class SocialUtils
{
    /// <summary>Spelled as everybody asks for it.</summary>
    public static bool IsInitilized => RunningGame.Single<State>().IsInitilized;

    /// <summary>Who is signed in, or nobody.</summary>
    public static VTSessionUser? SessionUser => IsLoggedInRave ? Session.SetupSessionUserFromRave() : null;

    /// <summary>The player's friends are known.</summary>
    public static bool IsLoggedInSocial => IsLoggedInRave && FbTokenHelper.SyncPlinthFbWithNative() is not null;

    public static bool IsLoggedInRave => RaveController.Instance is { IsLoggedIn: true };

    public static bool IsReady => IsInitilized;

    private static VTFacebookSessionProvider Session => VTFacebookSessionProvider.Instance;

    public static void Setup()
    {
    }

    /// <summary>The account is there: finds out who plays.</summary>
    public static void Init(bool isForRave, Action? onComplete) => Session.InitAsync(login =>
    {
        RunningGame.Single<State>().IsInitilized = true;
        if (login is { IsOk: true })
        {
            OnLoginCallback(login, null);
        }
        onComplete?.Invoke();
        EventDispatcher.Instance.Raise(new SocialInitEvent());
    });

    private sealed class State
    {
        public bool IsInitilized { get; set; }
    }
}
