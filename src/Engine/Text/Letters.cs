using System.Numerics;

namespace TavinWendle.Engine;

/// <summary>A drawn letter on the page. Left and top are seen from its place on the base line, in pixels; top goes up.</summary>
internal sealed record Patch(Page Page, Rect Source, int Left, int Top);

/// <summary>The page on which letters are drawn, each once for every size that shows.</summary>
internal sealed class Letters
{
    private const int PageSize = 2048;
    private const int Gap = 1;
    private const int PlainSize = 8;

    private readonly Dictionary<(Letter, int, int, int), Patch?> m_patches = [];
    private Page? m_page;
    private int m_x;
    private int m_y;
    private int m_rowHeight;

    /// <summary>Changes when the page was full and all letters must be drawn again.</summary>
    public int Version { get; private set; }

    /// <summary>A white area for pictures without a sprite. It lies beside the letters, so both share a draw call.</summary>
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

    /// <summary>Forgets all letters if the page is full, before a frame is made.</summary>
    public void MakeRoom()
    {
        if (m_y < PageSize)
        {
            return;
        }
        m_patches.Clear();
        (m_x, m_y, m_rowHeight) = (PlainSize, 0, PlainSize);
        Version++;
    }

    private Patch? Draw(Letter letter, float size, float outline, float drop)
    {
        byte[] coverage = letter.File.Draw(letter.Glyph, size, out int width, out int height, out int left, out int top);
        if (coverage.Length == 0)
        {
            return null;
        }
        if (outline > 0)
        {
            coverage = LetterGrowth.Grow(coverage, ref width, ref height, outline, drop, out int margin);
            left -= margin;
            top += margin;
        }
        byte[] pixels = new byte[coverage.Length * 4];
        for (int i = 0; i < coverage.Length; i++)
        {
            pixels.AsSpan(i * 4, 4).Fill(coverage[i]);
        }
        return Place(width, height, pixels) is { } source ? new Patch(m_page!, source, left, top) : null;
    }

    private Rect? Place(int width, int height, byte[] pixels)
    {
        if (m_page is null)
        {
            m_page = Screen.Display.NewPage(PageSize, PageSize, target: false);
            _ = Plain;
        }
        if (m_x + width + Gap > PageSize)
        {
            m_x = 0;
            m_y += m_rowHeight + Gap;
            m_rowHeight = 0;
        }
        if (m_y + height + Gap > PageSize)
        {
            // Shows from the next frame on, when there is room again.
            m_y = PageSize;
            return null;
        }
        Rect area = new(m_x, m_y, width, height);
        Screen.Display.Write(m_page, area, pixels);
        m_x += width + Gap;
        m_rowHeight = Math.Max(m_rowHeight, height);
        return area;
    }

    private Sprite MakePlain()
    {
        m_page ??= Screen.Display.NewPage(PageSize, PageSize, target: false);
        byte[] white = new byte[PlainSize * PlainSize * 4];
        Array.Fill(white, (byte)255);
        Screen.Display.Write(m_page, new Rect(0, 0, PlainSize, PlainSize), white);
        (m_x, m_rowHeight) = (PlainSize + Gap, PlainSize);
        const float inset = 2;
        return new Sprite("plain", Vector2.One, new Vector2(0.5f), default, m_page,
            new Rect(inset, inset, PlainSize - 2 * inset, PlainSize - 2 * inset));
    }
}
