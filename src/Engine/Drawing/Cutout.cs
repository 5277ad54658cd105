/*
 * Draws a sheet with sprites erased from it into a page and shows that page as a graphic. The draw
 * order calls ClaimHoles, which ties the holes to the sheet's item, so that a marked hole marks
 * the sheet too. Renew picks a scale, compares a hash of what the page depends on and, if it
 * differs, redraws the page and finds the parts worth showing. Draw only copies those parts, so it
 * shows nothing until Renew has made a page.
 */
using System.Numerics;

namespace TavinWendle.Engine;

/// <summary>
/// A dark or coloured sheet with soft openings in the shape of sprites. It is drawn into a page of its own, again only
/// when an opening or the size changed.
/// </summary>
public sealed class Cutout : Graphic
{
    private const float LargestSide = 2048;
    /// <summary>
    /// A kept scale may lie between 0.7 and 1.5 times the wanted one: if 10 is wanted, 8 stays and
    /// 6 is replaced.
    /// </summary>
    private const float LeastDetail = 0.7f;
    private const float MostDetail = 1.5f;

    /// <summary>Side in units of the squares that are left out as a whole.</summary>
    private const float Square = 64;

    private readonly FrameBuilder m_frame = new();
    private readonly Quads m_sheet = new();
    /// <summary>
    /// Grows with the number of holes and is reused; DrawSheet fills and draws only the first
    /// Holes.Count entries.
    /// </summary>
    private readonly List<Quads> m_openings = [];
    private readonly List<Rect> m_parts = [];
    private Page? m_page;
    private float m_scale;
    private long m_drawn;
    private int m_claimed;
    private Sprite? m_sprite;

    [Doc("The picture that is cut. Without one, a plain area of the colour.")]
    public Sprite? Sprite { get => m_sprite; set => Change(ref m_sprite, value); }

    [Doc("Sprites whose shapes are cut out. They are not drawn themselves.")]
    public List<SpriteRenderer> Holes { get; set; } = [];

    [Doc("Pixels of the sheet for each pixel of the screen: soft things need few.")]
    public float Detail { get; set; } = 0.5f;

    [Doc("For round holes: share of their width inside which nothing is left of the sheet, so that it need not be drawn there.")]
    public float Clear { get; set; }

    /// <summary>Takes its sprites out of the scene, before any of them is drawn. From then on they tell it when they change.</summary>
    internal void ClaimHoles(bool isOtherOrder)
    {
        if (!isOtherOrder && Holes.Count == m_claimed)
        {
            return;
        }
        m_claimed = Holes.Count;
        foreach (SpriteRenderer hole in Holes)
        {
            hole.IsHole = true;
            hole.Item.Opened = Item;
        }
        // Puts the sheet among the marked items, which DrawOrder.Refresh walks right after the
        // claiming.
        Item.Mark();
    }

    /// <summary>Draws the sheet if anything about it changed. Before the frame itself.</summary>
    internal void Renew(float pixelsPerUnit)
    {
        Vector2 units = Rect.FullSize;
        // With a detail of 0.5, 40 pixels per unit and a sheet of 200 by 100 units, 20 is cut to
        // 2048 / 200 = 10.24. The inner 1 keeps an empty size from dividing by zero.
        float wanted = MathF.Min(Detail * pixelsPerUnit, LargestSide / MathF.Max(1, MathF.Max(units.X, units.Y)));
        // While the view zooms, the old sheet is good enough for a while.
        float scale = m_scale > wanted * LeastDetail && m_scale < wanted * MostDetail ? m_scale : wanted;
        m_scale = scale;
        int width = (int)MathF.Ceiling(units.X * scale);
        int height = (int)MathF.Ceiling(units.Y * scale);
        if (width <= 0 || height <= 0)
        {
            return;
        }
        // The sheet's own LookVersion is left out: FindParts raises it after each drawing, so the
        // state would never match. Its colour is applied only when the page is shown.
        long state = HashCode.Combine(width, height, Host.PlaceVersion, m_sprite);
        foreach (SpriteRenderer hole in Holes)
        {
            state = state * 1_000_003 + HashCode.Combine(hole.Host.PlaceVersion, hole.LookVersion, hole.IsActive);
        }
        if (m_page is not null && state == m_drawn)
        {
            return;
        }
        m_drawn = state;
        // Without a page the left side is null and differs from any width, so Height is not read
        // from null.
        if (m_page?.Width != width || m_page.Height != height)
        {
            if (m_page is not null)
            {
                Screen.Display.Drop(m_page);
            }
            m_page = Screen.Display.NewPage(width, height, target: true);
        }
        DrawSheet(m_page, scale);
        FindParts();
    }

    protected override void Draw(Quads quads)
    {
        if (m_page is not null)
        {
            Rect box = Rect.Box;
            // Taken from the page, whose sides were rounded up to whole pixels, and not from
            // m_scale.
            Vector2 pixels = new Vector2(m_page.Width, m_page.Height) / box.Size;
            foreach (Rect part in m_parts)
            {
                // Source rows count down from the top: in a box 128 high on 64 pixels, the lower
                // half starts at row 32.
                quads.Add(m_page, new Rect((part.X - box.X) * pixels.X, (box.Top - part.Top) * pixels.Y, part.Width * pixels.X, part.Height * pixels.Y), part);
            }
        }
    }

    protected override void OnDestroyed()
    {
        if (m_page is not null)
        {
            Screen.Display.Drop(m_page);
            m_page = null;
        }
    }

    /// <summary>Rows of squares in which something of the sheet is left.</summary>
    private void FindParts()
    {
        m_parts.Clear();
        Rect box = Rect.Box;
        List<(Vector2 Center, float Radius)> clear = Clear > 0 ? ClearCircles() : [];
        if (clear.Count == 0)
        {
            m_parts.Add(box);
        }
        else
        {
            for (float y = box.Y; y < box.Top; y += Square)
            {
                AddRow(box with { Y = y, Height = MathF.Min(Square, box.Top - y) }, clear);
            }
        }
        // Raises LookVersion, so that the quads are made anew from these parts and the present
        // page.
        MarkChanged();
    }

    private void AddRow(Rect row, List<(Vector2 Center, float Radius)> clear)
    {
        // Left edge of the strip not yet added. In a row from 0 to 256 with 64 to 128 clear, the
        // parts are 0 to 64 and 128 to 256.
        float begun = row.X;
        for (float x = row.X; x < row.Right; x += Square)
        {
            Rect square = row with { X = x, Width = MathF.Min(Square, row.Right - x) };
            // Measures to the farthest corner, so the whole square must lie in one circle. With
            // its centre 30 and 40 away and half a side of 32, that is about 95, inside a radius
            // of 100.
            if (clear.Exists(circle => (Vector2.Abs(square.Center - circle.Center) + square.Size / 2).Length() < circle.Radius))
            {
                Add(x);
                begun = square.Right;
            }
        }
        Add(row.Right);

        void Add(float end)
        {
            if (end > begun)
            {
                m_parts.Add(row with { X = begun, Width = end - begun });
            }
        }
    }

    private List<(Vector2 Center, float Radius)> ClearCircles()
    {
        List<(Vector2 Center, float Radius)> circles = [];
        Vector3 own = Host.Position;
        float scale = Host.WorldScale.X;
        foreach (SpriteRenderer hole in Holes)
        {
            // A hole that is partly transparent leaves some of the sheet, which must still be
            // drawn there.
            if (hole.IsActive && hole.Color.A * hole.Tint.A >= 1)
            {
                Rect bounds = hole.Bounds;
                circles.Add(((bounds.Center - new Vector2(own.X, own.Y)) / scale, bounds.Width * Clear / 2 / scale));
            }
        }
        return circles;
    }

    private void DrawSheet(Page page, float scale)
    {
        Rect box = Rect.Box;
        Rect area = new(0, 0, page.Width, page.Height);
        Matrix3x2 toSheet = Matrix3x2.CreateTranslation(-box.X, -box.Y) * Matrix3x2.CreateScale(scale);
        Sprite sprite = m_sprite ?? RunningGame.Single<Letters>().Plain;
        m_frame.Clear();
        m_sheet.Begin(toSheet, Color.White, 0, Color.White, isAdditive: false);
        m_sheet.Add(sprite.Page, sprite.Source, box.Grow(1));
        m_frame.Add(m_sheet, area);

        Matrix4x4 world = Host.World;
        Matrix3x2 toWorld = new(world.M11, world.M12, world.M21, world.M22, world.M41, world.M42);
        // A sheet scaled to nothing has no inverse and is drawn without openings.
        if (Matrix3x2.Invert(toWorld, out Matrix3x2 toOwn))
        {
            for (int i = 0; i < Holes.Count; i++)
            {
                if (i == m_openings.Count)
                {
                    m_openings.Add(new Quads());
                }
                Holes[i].Cut(m_openings[i], toOwn * toSheet);
                // Added after the sheet, since erasing works only on what is already in the page.
                m_frame.Add(m_openings[i], area, Blend.Erase);
            }
        }
        m_frame.Finish();
        Painter.Draw(page, m_frame);
    }
}
