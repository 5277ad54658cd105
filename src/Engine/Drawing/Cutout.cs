using System.Numerics;

namespace TavinWendle.Engine;

/// <summary>
/// A dark or coloured sheet with soft openings in the shape of sprites. It is drawn into a page of its own, again only
/// when an opening or the size changed.
/// </summary>
public sealed class Cutout : Graphic
{
    private const float LargestSide = 2048;
    private const float LeastDetail = 0.7f;
    private const float MostDetail = 1.5f;

    private readonly FrameBuilder m_frame = new();
    private readonly Quads m_sheet = new();
    private readonly List<Quads> m_openings = [];
    private Page? m_page;
    private float m_scale;
    private long m_drawn;
    private Sprite? m_sprite;

    [Doc("The picture that is cut. Without one, a plain area of the colour.")]
    public Sprite? Sprite { get => m_sprite; set => Change(ref m_sprite, value); }

    [Doc("Sprites whose shapes are cut out. They are not drawn themselves.")]
    public List<SpriteRenderer> Holes { get; set; } = [];

    [Doc("Pixels of the sheet for each pixel of the screen: soft things need few.")]
    public float Detail { get; set; } = 0.5f;

    /// <summary>Takes its sprites out of the scene, before any of them is drawn.</summary>
    internal void ClaimHoles()
    {
        foreach (SpriteRenderer hole in Holes)
        {
            hole.IsHole = true;
        }
    }

    /// <summary>Draws the sheet if anything about it changed. Before the frame itself.</summary>
    internal void Renew(float pixelsPerUnit)
    {
        Vector2 units = Rect.FullSize;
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
        if (m_page?.Width != width || m_page.Height != height)
        {
            if (m_page is not null)
            {
                Screen.Display.Drop(m_page);
            }
            m_page = Screen.Display.NewPage(width, height, target: true);
            MarkChanged();
        }
        DrawSheet(m_page, scale);
    }

    protected override void Draw(Quads quads)
    {
        if (m_page is not null)
        {
            quads.Add(m_page, new Rect(0, 0, m_page.Width, m_page.Height), Rect.Box);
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
        if (Matrix3x2.Invert(toWorld, out Matrix3x2 toOwn))
        {
            for (int i = 0; i < Holes.Count; i++)
            {
                if (i == m_openings.Count)
                {
                    m_openings.Add(new Quads());
                }
                Holes[i].Cut(m_openings[i], toOwn * toSheet);
                m_frame.Add(m_openings[i], area, Blend.Erase);
            }
        }
        m_frame.Finish();
        Screen.Display.Draw(page, m_frame.Vertices, m_frame.Calls);
    }
}
