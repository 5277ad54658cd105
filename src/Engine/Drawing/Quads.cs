using System.Diagnostics.CodeAnalysis;
using System.Numerics;

namespace TavinWendle.Engine;

/// <summary>
/// The quads of one thing, ready to be drawn. Whoever fills them speaks in the thing's own units; they are kept in
/// pixels until something about the thing changes.
/// </summary>
public sealed class Quads
{
    private Vertex[] m_vertices = new Vertex[4];
    private Vector2[] m_corners = new Vector2[4];
    private Run[] m_runs = new Run[1];
    private Matrix3x2 m_toPixels;
    private Vector4 m_base;
    private uint m_color;
    private float m_white;
    private uint m_flash;
    private bool m_isAdditive;
    private Vector2 m_lowest;
    private Vector2 m_highest;
    private float m_leastScale;
    private float m_mostScale;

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
    public float PixelsPerUnit => ScaleOf(m_toPixels);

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
        m_leastScale = 0;
        m_mostScale = float.PositiveInfinity;
        m_base = color.ToVector();
        m_white = white;
        m_isAdditive = isAdditive;
        m_flash = Pack(flash.ToVector() with { W = 1 });
        Paint(Color.White);
    }

    /// <summary>Moves the quads that are there; answers whether they are right in the new place, or must be made anew.</summary>
    internal bool Follow(in Matrix3x2 toPixels, bool isResting)
    {
        if (m_mostScale < float.PositiveInfinity)
        {
            float scale = ScaleOf(toPixels);
            if (isResting || scale < m_leastScale || scale > m_mostScale)
            {
                return false;
            }
        }
        m_toPixels = toPixels;
        m_lowest = new Vector2(float.MaxValue);
        m_highest = new Vector2(float.MinValue);
        for (int i = 0; i < Count * 4; i++)
        {
            Vector2 at = Vector2.Transform(m_corners[i], toPixels);
            m_vertices[i].At = new Vector3(at, m_vertices[i].At.Z);
            m_lowest = Vector2.Min(m_lowest, at);
            m_highest = Vector2.Max(m_highest, at);
        }
        return true;
    }

    internal void Fetch()
    {
        _ = Volatile.Read(ref m_highest.Y);
        _ = Volatile.Read(ref m_vertices[0].Color);
        _ = Volatile.Read(ref m_corners[0].X);
    }

    /// <summary>The quads are right only while the thing moves, and at these scales. Without any, they must be made anew for each place.</summary>
    internal void KeepBetween(float leastScale, float mostScale) => (m_leastScale, m_mostScale) = (leastScale, mostScale);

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
        Span<Vector2> corners = m_corners.AsSpan((Count - 1) * 4, 4);
        (corners[0], corners[1], corners[2], corners[3]) = (a, b, c, d);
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
            Array.Resize(ref m_corners, m_vertices.Length);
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

    private static float ScaleOf(in Matrix3x2 toPixels) => MathF.Sqrt(toPixels.M21 * toPixels.M21 + toPixels.M22 * toPixels.M22);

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

/// <summary>
/// All that a frame needs of some quads. Cameras keep it side by side for what they see: most of that rests, and to look for it
/// all over the memory takes longer than to draw it.
/// </summary>
internal readonly struct SeenQuads(Quads quads, Crop? crop = null)
{
    private readonly int m_runs = quads.RunCount;
    private readonly Quads.Run m_firstRun = quads.RunCount > 0 ? quads.Runs[0] : default;

    public Quads Quads { get; } = quads;
    public Crop? Crop { get; } = crop;
    public Vertex[] Vertices { get; } = quads.Vertices;
    public Rect Bounds { get; } = quads.Bounds;

    [UnscopedRef]
    public ReadOnlySpan<Quads.Run> Runs => m_runs == 1 ? new(in m_firstRun) : Quads.Runs;
}
