namespace TavinWendle;

/// <summary>The ways to log in.</summary>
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

/// <summary>The player's session with friends and the network.</summary>
public static class SocialUtils
{
    public static void LogOut(bool manual, LoginChanel loginChannel, Action? onComplete) => onComplete?.Invoke();
}
