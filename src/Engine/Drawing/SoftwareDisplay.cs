using System.Numerics;
using System.Runtime.CompilerServices;

namespace TavinWendle.Engine;

/// <summary>
/// Draws frames into memory without a graphics card, by the same rules as the window: pictures of scenes and
/// templates can be taken on any machine.
/// </summary>
public sealed class SoftwareDisplay : IDisplay
{
    private Sheet m_picture = new(1, 1);

    private sealed class Sheet(int width, int height) : Page(width, height)
    {
        /// <summary>They take no room before somebody writes or reads them: most sheets of a game that nobody looks at stay empty.</summary>
        public uint[] Pixels => field ??= new uint[Width * Height];

        /// <summary>The next smaller level, half as wide and high.</summary>
        public Sheet? Smaller { get; set; }
    }

    /// <summary>Quads of the last frame.</summary>
    public int Quads { get; private set; }

    public Page NewPage(int width, int height, bool target) => new Sheet(width, height);

    public void WriteRows(Page sheet, int level, int firstRow, int rows, ReadOnlySpan<byte> pixels)
    {
        Sheet target = (Sheet)sheet;
        for (; level > 0; level--)
        {
            target = target.Smaller ??= new Sheet(Math.Max(1, target.Width / 2), Math.Max(1, target.Height / 2));
        }
        Write(target, new Rect(0, firstRow, target.Width, rows), pixels[..(rows * target.Width * 4)].ToArray());
    }

    public void Drop(Page page) { }

    public void Write(Page page, Rect area, byte[] pixels)
    {
        Sheet sheet = (Sheet)page;
        int width = (int)area.Width;
        for (int y = 0; y < (int)area.Height; y++)
        {
            Span<byte> row = System.Runtime.InteropServices.MemoryMarshal.AsBytes(
                sheet.Pixels.AsSpan(((int)area.Y + y) * page.Width + (int)area.X, width));
            pixels.AsSpan(y * width * 4, width * 4).CopyTo(row);
        }
    }

    public byte[] Read(Page? target) =>
        System.Runtime.InteropServices.MemoryMarshal.AsBytes(((Sheet?)target ?? m_picture).Pixels.AsSpan()).ToArray();

    /// <summary>Time passes quickly while nobody looks.</summary>
    public bool IsAsleep { get; set; }

    /// <summary>All pages stay as they are, for whoever only asks where things lie.</summary>
    public bool IsBlind { get; set; }

    public void Draw(Page? target, Vertex[] vertices, List<DrawCall> calls)
    {
        if (IsBlind)
        {
            return;
        }
        Sheet sheet = (Sheet?)target ?? PictureOf(Screen.Size);
        Array.Fill(sheet.Pixels, target is null ? 0xff000000 : 0);
        // Each worker draws everything into a band of its own. To call them for a small picture takes longer than to draw it.
        const int WorthAWorker = 1 << 15;
        int bands = Math.Clamp(sheet.Width * sheet.Height / WorthAWorker, 1, Math.Min(Environment.ProcessorCount, sheet.Height));
        if (bands == 1)
        {
            DrawBand(sheet, new Rect(0, 0, sheet.Width, sheet.Height), vertices, calls);
        }
        else
        {
            Parallel.For(0, bands, band =>
            {
                int first = sheet.Height * band / bands;
                DrawBand(sheet, new Rect(0, first, sheet.Width, sheet.Height * (band + 1) / bands - first), vertices, calls);
            });
        }
        if (target is null)
        {
            Quads = calls.Sum(static call => call.Quads);
        }
    }

    private static void DrawBand(Sheet sheet, Rect band, Vertex[] vertices, List<DrawCall> calls)
    {
        foreach (DrawCall call in calls)
        {
            for (int quad = call.FirstQuad; quad < call.FirstQuad + call.Quads; quad++)
            {
                Span<Vertex> corners = vertices.AsSpan(quad * 4, 4);
                if ((corners[0].At + corners[3].At - corners[1].At - corners[2].At).LengthSquared() < 0.0001f)
                {
                    DrawHalf(sheet, band, call, corners[0], corners[1], corners[2], isWhole: true);
                }
                else
                {
                    DrawHalf(sheet, band, call, corners[0], corners[1], corners[2], isWhole: false);
                    DrawHalf(sheet, band, call, corners[3], corners[2], corners[1], isWhole: false);
                }
            }
        }
    }

    private Sheet PictureOf(Vector2 size)
    {
        if (m_picture.Width != (int)size.X || m_picture.Height != (int)size.Y)
        {
            m_picture = new Sheet((int)size.X, (int)size.Y);
        }
        return m_picture;
    }

    /// <summary>Half a quad from one of its corners, or all of it where its sides are parallel.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private static void DrawHalf(Sheet sheet, Rect band, in DrawCall call, in Vertex a, in Vertex b, in Vertex c, bool isWhole)
    {
        Vector2 corner = Snap(a);
        Vector2 ab = Snap(b) - corner;
        Vector2 ac = Snap(c) - corner;
        float area = ab.X * ac.Y - ab.Y * ac.X;
        if (MathF.Abs(area) < 1e-6f)
        {
            return;
        }
        Vector2 low = corner + Vector2.Min(Vector2.Zero, ab) + Vector2.Min(Vector2.Zero, ac);
        Vector2 high = corner + Vector2.Max(Vector2.Zero, ab) + Vector2.Max(Vector2.Zero, ac);
        Rect bounds = Rect.Between(low, high).Intersect(call.Crop).Intersect(band);
        if (bounds.Width <= 0 || bounds.Height <= 0)
        {
            return;
        }
        Sheet page = LevelFor((Sheet)call.Page, (b.Uv - a.Uv) / ab.Length(), (c.Uv - a.Uv) / ac.Length(), out float toSmaller);
        Sheet smaller = page.Smaller ?? page;
        Vector4 tint = Unpack(a.Color);
        Vector4 flash = Unpack(call.Flash) with { W = 1 };
        float white = a.At.Z;
        Vector2 pageSize = new(page.Width, page.Height);
        Vector2 smallerSize = new(smaller.Width, smaller.Height);
        Vector2 toRight = b.Uv - a.Uv;
        Vector2 toBelow = c.Uv - a.Uv;
        // A pixel is drawn when its middle lies inside. On an edge the quad decides that begins there.
        (int firstX, int lastX) = ((int)MathF.Ceiling(bounds.X - 0.5f), (int)MathF.Floor(bounds.Right + 0.5f));
        (int firstY, int lastY) = ((int)MathF.Ceiling(bounds.Y - 0.5f), (int)MathF.Floor(bounds.Top + 0.5f));
        for (int y = firstY; y < lastY; y++)
        {
            for (int x = firstX; x < lastX; x++)
            {
                Vector2 point = new Vector2(x + 0.5f, y + 0.5f) - corner;
                float toB = (point.X * ac.Y - point.Y * ac.X) / area;
                float toC = (ab.X * point.Y - ab.Y * point.X) / area;
                if (toB < 0 || toC < 0 || toB >= 1 || toC >= 1 || (!isWhole && toB + toC >= 1))
                {
                    continue;
                }
                Vector2 uv = a.Uv + toRight * toB + toBelow * toC;
                Vector4 color = Sample(page, uv * pageSize - new Vector2(0.5f));
                if (toSmaller > 0)
                {
                    color = Vector4.Lerp(color, Sample(smaller, uv * smallerSize - new Vector2(0.5f)), toSmaller);
                }
                color *= tint;
                color = Vector4.Lerp(color, flash * color.W, white) with { W = color.W };
                ref uint pixel = ref sheet.Pixels[(sheet.Height - 1 - y) * sheet.Width + x];
                Vector4 below = Unpack(pixel) * (1 - color.W);
                pixel = Engine.Quads.Pack(call.Blend == Blend.Erase ? below : color + below);
            }
        }
    }

    /// <summary>Quads that meet at an edge must agree about it, as on a graphics card, or a row of pixels stays free between them.</summary>
    private static Vector2 Snap(in Vertex vertex)
    {
        const float steps = 256;
        return new Vector2(MathF.Round(vertex.At.X * steps), MathF.Round(vertex.At.Y * steps)) / steps;
    }

    /// <summary>The level that fits the size on the screen, and how much of the next smaller one is mixed in.</summary>
    private static Sheet LevelFor(Sheet page, Vector2 uvToRight, Vector2 uvToBelow, out float toSmaller)
    {
        const float sharper = 0.6f;
        Vector2 size = new(page.Width, page.Height);
        float pixels = MathF.Max((uvToRight * size).Length(), (uvToBelow * size).Length());
        float level = MathF.Max(0, MathF.Log2(MathF.Max(pixels, 1)) - sharper);
        while (level >= 1 && page.Smaller is not null)
        {
            page = page.Smaller;
            level--;
        }
        toSmaller = page.Smaller is null ? 0 : level;
        return page;
    }

    private static Vector4 Sample(Sheet page, Vector2 at)
    {
        int x = (int)MathF.Floor(at.X);
        int y = (int)MathF.Floor(at.Y);
        float right = at.X - x;
        float below = at.Y - y;
        if (right < 0.004f && below < 0.004f)
        {
            return Unpack(PixelOf(page, x, y));
        }
        Vector4 upper = Vector4.Lerp(Unpack(PixelOf(page, x, y)), Unpack(PixelOf(page, x + 1, y)), right);
        Vector4 lower = Vector4.Lerp(Unpack(PixelOf(page, x, y + 1)), Unpack(PixelOf(page, x + 1, y + 1)), right);
        return Vector4.Lerp(upper, lower, below);
    }

    private static uint PixelOf(Sheet page, int x, int y) =>
        page.Pixels[Math.Clamp(y, 0, page.Height - 1) * page.Width + Math.Clamp(x, 0, page.Width - 1)];

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static Vector4 Unpack(uint color) =>
        new Vector4(color & 0xff, color >> 8 & 0xff, color >> 16 & 0xff, color >> 24) * (1 / 255f);
}
