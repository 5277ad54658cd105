namespace TavinWendle;

/// <summary>The versions of this build.</summary>
public static class Versions
{
    /// <summary>The format of the saved progress.</summary>
    public const int USER_PROGRESS = 21;

    /// <summary>The cache of downloaded packs.</summary>
    public const int BUNDLE = 1095;

    public const string GAME = "2.0.007";
    public const string PROTOCOL = "v2";
    public const string SERVER = "Prod";
}
