using System.Globalization;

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
    public static SocialUser? SessionUser => !IsLoggedInRave ? null : new SocialUser
    {
        UserId = RaveController.Instance!.CurrentRaveId ?? "",
        Name = RaveController.Instance.CurrentRaveDisplayName ?? "",
        SupportId = SupportIdOf(RaveController.Instance.CurrentRaveId ?? ""),
    };

    /// <summary>The player's friends are known.</summary>
    public static bool IsLoggedInSocial => IsLoggedInRave && FbTokenHelper.SyncPlinthFbWithNative() is not null;

    public static bool IsLoggedInRave => RaveController.Instance is { IsLoggedIn: true };

    public static void Setup()
    {
    }

    public static void Init(bool isForRave, Action? onComplete)
    {
        RunningGame.Single<State>().IsInitilized = true;
        onComplete?.Invoke();
        EventDispatcher.Instance.Raise(new SocialInitEvent());
    }

    // A number that is short enough to be read out to somebody.
    private static string SupportIdOf(string userId) =>
        uint.TryParse(userId.AsSpan(0, Math.Min(userId.Length, 7)), NumberStyles.HexNumber, null, out uint number) ? $"{number}" : "";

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
