using FontStashSharp.Interfaces;
using FontStashSharp.Rasterizers.StbTrueTypeSharp;

namespace TavinWendle.Engine;

/// <summary>One letter of one face: where it comes from and how far it moves the next one, in em.</summary>
internal sealed record Letter(FontFile File, int Glyph, float Advance);

/// <summary>A font and the measures of its letters in em.</summary>
internal sealed class FontFile(byte[] bytes)
{
    private const float MeasuredAt = 1024;

    private readonly IFontSource m_source = new StbTrueTypeSharpLoader(new StbTrueTypeSharpSettings()).Load(bytes);
    private readonly float m_linesPerEm = FontTables.LinesPerEm(bytes);

    /// <summary>By so many em its strokes are drawn wider, as it has no bold letters.</summary>
    public float Growth { get; init; }

    public int? Find(int sign) => m_source.GetGlyphId(sign);

    public float AdvanceOf(int glyph)
    {
        m_source.GetGlyphMetrics(glyph, MeasuredAt * m_linesPerEm, out int advance, out _, out _, out _, out _);
        return advance / MeasuredAt;
    }

    public float Kerning(int glyph, int next) =>
        m_source.GetGlyphKernAdvance(glyph, next, MeasuredAt * m_linesPerEm) / MeasuredAt;

    /// <summary>
    /// The letter's coverage at a size in pixels of one em. Left and top are where it begins, seen from its place on
    /// the base line; top goes up.
    /// </summary>
    public byte[] Draw(int glyph, float size, out int width, out int height, out int left, out int top)
    {
        m_source.GetGlyphMetrics(glyph, size * m_linesPerEm, out _, out int x0, out int y0, out int x1, out int y1);
        (width, height, left, top) = (x1 - x0, y1 - y0, x0, -y0);
        byte[] coverage = new byte[Math.Max(0, width * height)];
        if (coverage.Length > 0)
        {
            m_source.RasterizeGlyphBitmap(glyph, size * m_linesPerEm, coverage, 0, width, height, width);
        }
        return coverage;
    }
}

/// <summary>Tells which texts can be shown.</summary>
public static class Lettering
{
    /// <summary>The language of the texts, such as "ja". Japanese, Korean and Chinese write the same signs differently; Turkish has capitals of its own.</summary>
    public static string Language { set => RunningGame.Single<Fonts>().Language = value; }

    /// <summary>The signs of a text that no font has.</summary>
    public static IEnumerable<string> MissingIn(string text) =>
        text.EnumerateRunes().Where(static sign => sign.Value >= ' ' && !RunningGame.Single<Fonts>().Has(sign.Value))
            .Select(static sign => sign.ToString()).Distinct();
}

/// <summary>Finds and measures letters. What the main font lacks comes from those for East Asian languages, as far as they are there.</summary>
internal sealed class Fonts
{
    private const int Missing = '?';

    private readonly FontFile?[] m_faces = new FontFile?[4];
    private readonly Dictionary<(FontFace, int), Letter> m_letters = [];
    private readonly Dictionary<(Letter, Letter), float> m_kernings = [];
    private readonly Dictionary<string, FontFile?> m_eastern = [];
    private string m_language = "";

    public string Language
    {
        get => m_language;
        set
        {
            if (value != m_language)
            {
                m_language = value;
                m_letters.Clear();
            }
        }
    }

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
        FontFile file = m_faces[(int)face] ??= new FontFile(FontFolders.Read(new FontPlace($"Roboto-{face}.ttf"))!);
        if (file.Find(sign) is { } glyph and not 0)
        {
            return new Letter(file, glyph, file.AdvanceOf(glyph));
        }
        foreach (string language in EasternFonts.Languages.Prepend(m_language).Distinct())
        {
            if (!m_eastern.TryGetValue(language, out FontFile? eastern))
            {
                m_eastern[language] = eastern = EasternFonts.Open(language);
            }
            if (eastern?.Find(sign) is { } other and not 0)
            {
                return new Letter(eastern, other, eastern.AdvanceOf(other));
            }
        }
        return sign == Missing ? new Letter(file, 0, file.AdvanceOf(0)) : Find(face, Missing);
    }
}
