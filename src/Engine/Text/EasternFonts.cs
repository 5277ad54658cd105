using System.Collections.Concurrent;

namespace TavinWendle.Engine;

/// <summary>The name of a font file, and which font of it if there are several.</summary>
internal readonly record struct FontPlace(string Name, int Number = 0);

/// <summary>Fonts beside the program, and those of the player's own system. Each is read once for all running games.</summary>
internal static class FontFolders
{
    private static readonly ConcurrentDictionary<FontPlace, byte[]?> s_read = new();

    private static readonly string[] s_folders =
    [
        Path.Combine(AppContext.BaseDirectory, "fonts"),
        Environment.GetFolderPath(Environment.SpecialFolder.Fonts),
        "/usr/share/fonts/opentype/noto", "/usr/share/fonts/noto-cjk", "/usr/share/fonts/google-noto-cjk",
        "/usr/share/fonts/truetype/nanum", "/usr/share/fonts/truetype/droid",
        "/System/Library/Fonts", "/System/Library/Fonts/Supplemental",
    ];

    public static byte[]? Read(FontPlace place) => s_read.GetOrAdd(place, static place =>
    {
        string? file = s_folders.Select(folder => Path.Combine(folder, place.Name)).FirstOrDefault(File.Exists);
        byte[]? bytes = file is null ? null : File.ReadAllBytes(file);
        if (bytes is not null)
        {
            FontTables.Choose(bytes, place.Number);
        }
        return bytes;
    });
}

/// <summary>Knows which fonts have the letters of East Asian languages.</summary>
internal static class EasternFonts
{
    private const int Bold = 600;
    private const float GrowthOfThinOnes = 0.03f;

    // The best first. On each system at least one of them comes with the language.
    private static readonly Dictionary<string, FontPlace[]> s_fonts = new()
    {
        ["ja"] = [new("NotoSansCJK-Bold.ttc", 0), new("YuGothB.ttc"), new("meiryob.ttc"), new("ヒラギノ角ゴシック W6.ttc")],
        ["zh"] = [new("NotoSansCJK-Bold.ttc", 2), new("msyhbd.ttc"), new("DroidSansFallbackFull.ttf"), new("STHeiti Medium.ttc")],
        ["ko"] = [new("NotoSansCJK-Bold.ttc", 1), new("malgunbd.ttf"), new("NanumGothicBold.ttf"), new("AppleSDGothicNeo.ttc")],
    };

    public static IEnumerable<string> Languages => s_fonts.Keys;

    public static FontFile? Open(string language)
    {
        foreach (FontPlace place in s_fonts.GetValueOrDefault(language) ?? [])
        {
            try
            {
                if (FontFolders.Read(place) is { } bytes)
                {
                    return new FontFile(bytes) { Growth = FontTables.Weight(bytes) < Bold ? GrowthOfThinOnes : 0 };
                }
            }
            catch (Exception error)
            {
                Log.Warning($"The font {place.Name} cannot be read: {error.Message}");
            }
        }
        return null;
    }
}
