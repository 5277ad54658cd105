using System.Numerics;

namespace TavinWendle.Engine;

/// <summary>A drawn letter on the page. Left and top are seen from its place on the base line, in pixels; top goes up.</summary>
internal sealed record Patch(Page Page, Rect Source, int Left, int Top);

/// <summary>The pages on which letters are drawn, each once for every size that shows. There are only as many as it takes.</summary>
internal sealed class Letters
{
    private const int PageWidth = 2048;
    private const int PageHeight = 512;
    private const int MostPages = 4;
    private const int Gap = 1;
    private const int PlainSize = 8;

    private readonly Dictionary<(Letter, int, int, int), Patch?> m_patches = [];
    private readonly List<Page> m_pages = [];
    private int m_page;
    private int m_x;
    private int m_y;
    private int m_rowHeight;

    /// <summary>Changes when all pages were full and all letters must be drawn again.</summary>
    public int Version { get; private set; }

    /// <summary>A white area for pictures without a sprite. It lies beside the first letters, so both share a draw call.</summary>
    public Sprite Plain => field ??= MakePlain();

    /// <summary>
    /// The letter at a size in pixels of one em, grown by the outline's width, whose lower side reaches further down.
    /// Nothing for blanks.
    /// </summary>
    public Patch? Find(Letter letter, float size, float outline = 0, float drop = 0)
    {
        const int steps = 8;
        (Letter, int, int, int) key = (letter, (int)(size * steps), (int)(outline * steps), (int)(drop * steps));
        if (!m_patches.TryGetValue(key, out Patch? patch))
        {
            patch = Draw(letter, size, outline, drop);
            m_patches[key] = patch;
        }
        return patch;
    }

    /// <summary>Forgets all letters if the pages are full, before a frame is made.</summary>
    public void MakeRoom()
    {
        if (m_page < MostPages)
        {
            return;
        }
        m_patches.Clear();
        (m_page, m_x, m_y, m_rowHeight) = (0, PlainSize + Gap, 0, PlainSize);
        Version++;
    }

    private Patch? Draw(Letter letter, float size, float outline, float drop)
    {
        byte[] coverage = letter.File.Draw(letter.Glyph, size, out int width, out int height, out int left, out int top);
        if (coverage.Length == 0)
        {
            return null;
        }
        float growth = outline + letter.File.Growth * size;
        if (growth > 0)
        {
            coverage = LetterGrowth.Grow(coverage, ref width, ref height, growth, drop, out int margin);
            left -= margin;
            top += margin;
        }
        return Place(width, height, coverage) is { } source ? new Patch(m_pages[m_page], source, left, top) : null;
    }

    private Rect? Place(int letterWidth, int letterHeight, byte[] coverage)
    {
        (int width, int height) = (letterWidth + 2 * Gap, letterHeight + 2 * Gap);
        if (width > PageWidth || height > PageHeight)
        {
            return null;
        }
        _ = Plain;
        if (m_x + width > PageWidth)
        {
            m_x = 0;
            m_y += m_rowHeight;
            m_rowHeight = 0;
        }
        if (m_y + height > PageHeight && m_page < MostPages)
        {
            m_page++;
            (m_x, m_y, m_rowHeight) = (0, 0, 0);
        }
        if (m_page == MostPages)
        {
            // Shows from the next frame on, when there is room again.
            return null;
        }
        if (m_page == m_pages.Count)
        {
            m_pages.Add(NewPage());
        }
        // Its rim is drawn, too: older letters may have lain here.
        byte[] pixels = new byte[width * height * 4];
        for (int i = 0; i < coverage.Length; i++)
        {
            (int y, int x) = Math.DivRem(i, letterWidth);
            pixels.AsSpan(((y + Gap) * width + x + Gap) * 4, 4).Fill(coverage[i]);
        }
        Screen.Display.Write(m_pages[m_page], new Rect(m_x, m_y, width, height), pixels);
        Rect letter = new(m_x + Gap, m_y + Gap, letterWidth, letterHeight);
        m_x += width;
        m_rowHeight = Math.Max(m_rowHeight, height);
        return letter;
    }

    private Sprite MakePlain()
    {
        m_pages.Add(NewPage());
        byte[] white = new byte[PlainSize * PlainSize * 4];
        Array.Fill(white, (byte)255);
        Screen.Display.Write(m_pages[0], new Rect(0, 0, PlainSize, PlainSize), white);
        (m_x, m_rowHeight) = (PlainSize + Gap, PlainSize);
        const float inset = 2;
        return new Sprite("plain", Vector2.One, new Vector2(0.5f), default, m_pages[0],
            new Rect(inset, inset, PlainSize - 2 * inset, PlainSize - 2 * inset));
    }

    private static Page NewPage() => Screen.Display.NewPage(PageWidth, PageHeight, target: false);
}
