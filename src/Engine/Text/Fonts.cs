using FontStashSharp.Interfaces;
using FontStashSharp.Rasterizers.StbTrueTypeSharp;

namespace TavinWendle.Engine;

/// <summary>One letter of one face: where it comes from and how far it moves the next one, in em.</summary>
internal sealed record Letter(FontFile File, int Glyph, float Advance);

/// <summary>A font file beside the program.</summary>
internal sealed class FontFile(string name, float linesPerEm)
{
    private const float MeasuredAt = 1024;

    private IFontSource? m_source;

    private IFontSource Source => m_source ??= new StbTrueTypeSharpLoader(new StbTrueTypeSharpSettings()).Load(FontFolder.Read(name));

    public int? Find(int sign) => Source.GetGlyphId(sign);

    public float AdvanceOf(int glyph)
    {
        Source.GetGlyphMetrics(glyph, MeasuredAt * linesPerEm, out int advance, out _, out _, out _, out _);
        return advance / MeasuredAt;
    }

    public float Kerning(int glyph, int next) =>
        Source.GetGlyphKernAdvance(glyph, next, MeasuredAt * linesPerEm) / MeasuredAt;

    /// <summary>
    /// The letter's coverage at a size in pixels of one em. Left and top are where it begins, seen from its place on
    /// the base line; top goes up.
    /// </summary>
    public byte[] Draw(int glyph, float size, out int width, out int height, out int left, out int top)
    {
        Source.GetGlyphMetrics(glyph, size * linesPerEm, out _, out int x0, out int y0, out int x1, out int y1);
        (width, height, left, top) = (x1 - x0, y1 - y0, x0, -y0);
        byte[] coverage = new byte[Math.Max(0, width * height)];
        if (coverage.Length > 0)
        {
            Source.RasterizeGlyphBitmap(glyph, size * linesPerEm, coverage, 0, width, height, width);
        }
        return coverage;
    }
}

/// <summary>The bytes of the fonts, read once for all running games.</summary>
internal static class FontFolder
{
    private static readonly System.Collections.Concurrent.ConcurrentDictionary<string, byte[]> s_read = new();

    private static string PathOf(string name) => Path.Combine(AppContext.BaseDirectory, "fonts", name);

    public static bool Has(string name) => File.Exists(PathOf(name));

    public static byte[] Read(string name) => s_read.GetOrAdd(name, static name => File.ReadAllBytes(PathOf(name)));
}

/// <summary>Tells which texts can be shown.</summary>
public static class Lettering
{
    /// <summary>The signs of a text that no font has.</summary>
    public static IEnumerable<string> MissingIn(string text) =>
        text.EnumerateRunes().Where(static sign => sign.Value >= ' ' && !RunningGame.Single<Fonts>().Has(sign.Value))
            .Select(static sign => sign.ToString()).Distinct();
}

/// <summary>Finds and measures letters. What the main font lacks comes from those for East Asian languages, where they are.</summary>
internal sealed class Fonts
{
    private const float RobotoLines = 1.171875f;
    private const int Missing = '?';

    private readonly FontFile?[] m_faces = new FontFile?[4];
    private readonly Dictionary<(FontFace, int), Letter> m_letters = [];
    private readonly Dictionary<(Letter, Letter), float> m_kernings = [];
    private readonly FontFile[] m_fallbacks =
        [.. new[] { ("DroidSansFallback.ttf", 1.30859375f), ("NanumGothicBold.ttf", 1.15f) }
            .Where(static font => FontFolder.Has(font.Item1)).Select(static font => new FontFile(font.Item1, font.Item2))];

    public Letter Find(FontFace face, int sign)
    {
        if (!m_letters.TryGetValue((face, sign), out Letter? letter))
        {
            letter = Read(face, sign);
            m_letters[(face, sign)] = letter;
        }
        return letter;
    }

    /// <summary>How much closer two letters stand, in em; mostly 0.</summary>
    public float Kerning(Letter letter, Letter next)
    {
        if (letter.File != next.File)
        {
            return 0;
        }
        if (!m_kernings.TryGetValue((letter, next), out float kerning))
        {
            kerning = letter.File.Kerning(letter.Glyph, next.Glyph);
            m_kernings[(letter, next)] = kerning;
        }
        return kerning;
    }

    /// <summary>Whether any font has this letter.</summary>
    public bool Has(int sign) => sign == Missing || Find(FontFace.Regular, sign) != Find(FontFace.Regular, Missing);

    private Letter Read(FontFace face, int sign)
    {
        FontFile file = m_faces[(int)face] ??= new FontFile($"Roboto-{face}.ttf", RobotoLines);
        if (file.Find(sign) is { } glyph and not 0)
        {
            return new Letter(file, glyph, file.AdvanceOf(glyph));
        }
        foreach (FontFile fallback in m_fallbacks)
        {
            if (fallback.Find(sign) is { } other and not 0)
            {
                return new Letter(fallback, other, fallback.AdvanceOf(other));
            }
        }
        return sign == Missing ? new Letter(file, 0, file.AdvanceOf(0)) : Find(face, Missing);
    }
}
