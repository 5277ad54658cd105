using System.Numerics;

namespace TavinWendle.Engine;

/// <summary>
/// The quads of one thing, ready to be drawn. Whoever fills them speaks in the thing's own units; they are kept in
/// pixels until something about the thing changes.
/// </summary>
public sealed class Quads
{
    private Vertex[] m_vertices = new Vertex[4];
    private Run[] m_runs = new Run[1];
    private Matrix3x2 m_toPixels;
    private Vector4 m_base;
    private uint m_color;
    private float m_white;
    private uint m_flash;
    private bool m_isAdditive;
    private Vector2 m_lowest;
    private Vector2 m_highest;

    internal readonly record struct Run(Page Page, int First, int Count, uint Flash);

    internal Vertex[] Vertices => m_vertices;
    internal int Count { get; private set; }
    internal int RunCount { get; private set; }
    internal ReadOnlySpan<Run> Runs => m_runs.AsSpan(0, RunCount);

    /// <summary>The box around all quads, in pixels.</summary>
    internal Rect Bounds => Count == 0 ? default : Rect.Between(m_lowest, m_highest);

    /// <summary>From the thing's own units to pixels.</summary>
    public Matrix3x2 ToPixels => m_toPixels;

    /// <summary>Pixels of one own unit.</summary>
    public float PixelsPerUnit => MathF.Sqrt(m_toPixels.M21 * m_toPixels.M21 + m_toPixels.M22 * m_toPixels.M22);

    /// <summary>The thing has not moved since it was drawn last: fine details may be set on whole pixels.</summary>
    public bool IsResting { get; internal set; }

    internal void Clear()
    {
        Count = 0;
        RunCount = 0;
    }

    internal void Begin(in Matrix3x2 toPixels, Color color, float white, Color flash, bool isAdditive)
    {
        Clear();
        m_lowest = new Vector2(float.MaxValue);
        m_highest = new Vector2(float.MinValue);
        m_toPixels = toPixels;
        m_base = color.ToVector();
        m_white = white;
        m_isAdditive = isAdditive;
        m_flash = Pack(flash.ToVector() with { W = 1 });
        Paint(Color.White);
    }

    /// <summary>The colour of the quads that follow; it multiplies that of the thing.</summary>
    public void Paint(Color color) => m_color = Premultiply(m_base * color.ToVector());

    /// <summary>The colour of the quads that follow, whatever colour the thing has; they fade with it.</summary>
    public void PaintOver(Color color) => m_color = Premultiply(color.ToVector() with { W = color.A * m_base.W });

    /// <summary>Quads that follow show only their silhouette, in this colour, faded like the thing.</summary>
    internal void PaintSilhouette(Color color)
    {
        m_white = 1;
        m_flash = Pack(color.ToVector() with { W = 1 });
        m_color = Premultiply(new Vector4(1, 1, 1, color.A * m_base.W));
    }

    /// <summary>Back from silhouettes to the picture itself.</summary>
    internal void PaintPicture(float white, Color flash)
    {
        m_white = white;
        m_flash = Pack(flash.ToVector() with { W = 1 });
        Paint(Color.White);
    }

    /// <summary>A part of a page, in page pixels from its upper left, in a box of own units.</summary>
    public void Add(Page page, Rect source, Rect box) => Add(page, source,
        new Vector2(box.X, box.Top), new Vector2(box.Right, box.Top), new Vector2(box.X, box.Y), new Vector2(box.Right, box.Y));

    /// <summary>The same between four free corners: upper left, upper right, lower left, lower right.</summary>
    public void Add(Page page, Rect source, Vector2 a, Vector2 b, Vector2 c, Vector2 d)
    {
        Vector2 size = new(page.Width, page.Height);
        Vector2 from = new Vector2(source.X, source.Y) / size;
        Vector2 to = new Vector2(source.Right, source.Top) / size;
        AddPixels(page, from, to, Vector2.Transform(a, m_toPixels), Vector2.Transform(b, m_toPixels),
            Vector2.Transform(c, m_toPixels), Vector2.Transform(d, m_toPixels));
    }

    /// <summary>Four points inside the box, 0 to 1 from its lower left, each with its own place in the picture.</summary>
    internal void AddFree(Page page, Rect source, Rect box, Vector2 a, Vector2 b, Vector2 c, Vector2 d)
    {
        Vector2 corner = new(box.X, box.Y);
        Add(page, source, corner + a * box.Size, corner + b * box.Size, corner + c * box.Size, corner + d * box.Size);
        Vector2 size = new(page.Width, page.Height);
        Span<Vector2> points = [a, b, c, d];
        for (int i = 0; i < 4; i++)
        {
            m_vertices[(Count - 1) * 4 + i].Uv =
                new Vector2(source.X + points[i].X * source.Width, source.Top - points[i].Y * source.Height) / size;
        }
    }

    /// <summary>A quad whose corners are pixels already.</summary>
    internal void AddPixels(Page page, Vector2 from, Vector2 to, Vector2 a, Vector2 b, Vector2 c, Vector2 d)
    {
        int first = Count * 4;
        if (first + 4 > m_vertices.Length)
        {
            Array.Resize(ref m_vertices, m_vertices.Length * 2);
        }
        Set(first, a, from);
        Set(first + 1, b, new Vector2(to.X, from.Y));
        Set(first + 2, c, new Vector2(from.X, to.Y));
        Set(first + 3, d, to);
        m_lowest = Vector2.Min(Vector2.Min(m_lowest, a), Vector2.Min(b, Vector2.Min(c, d)));
        m_highest = Vector2.Max(Vector2.Max(m_highest, a), Vector2.Max(b, Vector2.Max(c, d)));
        Count++;
        if (RunCount > 0 && m_runs[RunCount - 1] is var last && last.Page == page && last.Flash == m_flash)
        {
            m_runs[RunCount - 1] = last with { Count = last.Count + 1 };
            return;
        }
        if (RunCount == m_runs.Length)
        {
            Array.Resize(ref m_runs, RunCount * 2);
        }
        m_runs[RunCount++] = new Run(page, Count - 1, 1, m_flash);
    }

    private void Set(int place, Vector2 at, Vector2 uv)
    {
        ref Vertex vertex = ref m_vertices[place];
        vertex.At = new Vector3(at, m_white);
        vertex.Color = m_color;
        vertex.Uv = uv;
    }

    private uint Premultiply(Vector4 color)
    {
        float alpha = Math.Clamp(color.W, 0, 1);
        Vector4 shown = color * alpha;
        shown.W = m_isAdditive ? 0 : alpha;
        return Pack(shown);
    }

    internal static uint Pack(Vector4 color)
    {
        Vector4 bytes = Vector4.Clamp(color, Vector4.Zero, Vector4.One) * 255 + new Vector4(0.5f);
        return (uint)bytes.X | (uint)bytes.Y << 8 | (uint)bytes.Z << 16 | (uint)bytes.W << 24;
    }
}
