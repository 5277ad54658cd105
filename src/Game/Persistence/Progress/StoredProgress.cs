using System.Security.Cryptography;
using System.Text;
using TavinWendle;

namespace Config;

/// <summary>
/// The saved progress on the disk: its text with a seal that tells whether it is whole, and the same once more beside it.
/// A text without a seal comes from an older game or from elsewhere.
/// </summary>
internal static class StoredProgress
{
    private const string CopySuffix = ".copy";
    private const string GoodSuffix = ".good";
    private const string DamagedSuffix = ".damaged";
    private const string SealBegins = "<!--";
    private const string SealEnds = "-->";
    private const int SignsOfSum = 16;

    private static PlayerPrefsFileSystem Files => PlayerPrefsFileSystem.Instance;

    public static bool Exists(string path) =>
        Files.IsFileExists(path) || Files.IsFileExists(path + CopySuffix) || Files.IsFileExists(path + GoodSuffix);

    /// <summary>False if the disk took nothing; the next saving tries again. Nothing if it has all of it already, and was not asked.</summary>
    public static bool? Write(string path, string text)
    {
        string stored = $"{text}{SealBegins}{Sum(text)}{SealEnds}";
        if (Preferences.IsSaved(path, stored) && Preferences.IsSaved(path + CopySuffix, stored))
        {
            return null;
        }

        // Only the first must be on the disk before the game goes on: the copy is for what happens to it later.
        return Files.SaveToFile(path, stored) && Preferences.SetText(path + CopySuffix, stored, isUrgent: false);
    }

    public static string Text(string path) => Files.LoadFromFile(path) ?? "";

    public static string Copy(string path) => Files.LoadFromFile(path + CopySuffix) ?? "";

    /// <summary>The last one with which a map stood.</summary>
    public static string Good(string path) => Files.LoadFromFile(path + GoodSuffix) ?? "";

    /// <summary>Nothing if the text has no seal.</summary>
    public static bool? IsWhole(string stored)
    {
        int seal = stored.LastIndexOf(SealBegins, StringComparison.Ordinal);
        return seal < 0 ? null : stored.AsSpan(seal).SequenceEqual($"{SealBegins}{Sum(stored[..seal])}{SealEnds}");
    }

    /// <summary>Keeps what is stored under another name. Somebody may still be able to mend it, and what was kept before it.</summary>
    public static void KeepDamaged(string path)
    {
        if (Files.LoadFromFile(path) is { Length: > 0 } damaged)
        {
            Preferences.SetText(FreeName(path, damaged), damaged);
        }
    }

    public static void KeepGood(string path)
    {
        if (Text(path) is { Length: > 0 } text)
        {
            Preferences.SetText(path + GoodSuffix, text, isUrgent: false);
        }
    }

    /// <summary>Puts the stored text aside and the good one in its place. False if there is none. Needs no room on the disk.</summary>
    public static bool GoBack(string path)
    {
        if (Text(path) is { Length: > 0 } damaged)
        {
            Preferences.Rename(path, FreeName(path, damaged));
        }
        Files.RemoveFile(path + CopySuffix);
        if (!Files.IsFileExists(path + GoodSuffix))
        {
            return false;
        }
        Preferences.Rename(path + GoodSuffix, path);
        return true;
    }

    private static string FreeName(string path, string damaged)
    {
        string kept = path + DamagedSuffix;
        for (int number = 2; Files.LoadFromFile(kept) is { } other && other != damaged; number++)
        {
            kept = $"{path}{DamagedSuffix}{number}";
        }
        return kept;
    }

    private static string Sum(string text) => Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(text)))[..SignsOfSum];
}
