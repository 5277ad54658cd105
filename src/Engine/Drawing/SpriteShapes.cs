using System.Numerics;

namespace TavinWendle.Engine;

/// <summary>The ways in which one picture fills a box.</summary>
internal static class SpriteShapes
{
    private static readonly Vector2[] s_around =
    [
        new(1, 0), new(0.707f, 0.707f), new(0, 1), new(-0.707f, 0.707f),
        new(-1, 0), new(-0.707f, -0.707f), new(0, -1), new(0.707f, -0.707f),
    ];

    /// <summary>Silhouettes in eight directions, to lie behind the picture.</summary>
    public static void AddOutline(Quads quads, Sprite sprite, Rect box, float width, Color color)
    {
        quads.PaintSilhouette(color);
        foreach (Vector2 direction in s_around)
        {
            quads.Add(sprite.Page, sprite.Source, box with { X = box.X + direction.X * width, Y = box.Y + direction.Y * width });
        }
    }

    /// <summary>
    /// Nine parts. The borders keep their size, and shrink together when the box is smaller than both. A picture that points
    /// down at its pivot, as a bubble does, keeps that point, too, and is stretched on both sides of it.
    /// </summary>
    public static void AddSliced(Quads quads, Sprite sprite, Rect box)
    {
        Borders borders = sprite.Borders;
        if (borders.IsEmpty)
        {
            quads.Add(sprite.Page, sprite.Source, box);
            return;
        }
        float shrinkX = MathF.Min(1, box.Width / MathF.Max(borders.Left + borders.Right, 0.001f));
        float shrinkY = MathF.Min(1, box.Height / MathF.Max(borders.Top + borders.Bottom, 0.001f));
        Vector2 pixels = sprite.Source.Size / sprite.Size;
        Rect source = sprite.Source;
        (float from, float to) = PointOf(sprite);
        float spare = box.Width - borders.Left - borders.Right - (to - from);
        bool isPointed = to > from && spare > 0;
        float left = box.X + borders.Left * shrinkX;
        float right = box.Right - borders.Right * shrinkX;
        float point = left + spare * (from - borders.Left) / (sprite.Size.X - borders.Left - borders.Right - to + from);
        Span<float> x = isPointed ? [box.X, left, point, point + to - from, right, box.Right] : [box.X, left, right, box.Right];
        Span<float> y = [box.Top, box.Top - borders.Top * shrinkY, box.Y + borders.Bottom * shrinkY, box.Y];
        float sourceLeft = source.X + borders.Left * pixels.X;
        float sourceRight = source.Right - borders.Right * pixels.X;
        Span<float> u = isPointed
            ? [source.X, sourceLeft, source.X + from * pixels.X, source.X + to * pixels.X, sourceRight, source.Right]
            : [source.X, sourceLeft, sourceRight, source.Right];
        Span<float> v = [source.Y, source.Y + borders.Top * pixels.Y, source.Top - borders.Bottom * pixels.Y, source.Top];
        for (int row = 0; row < 3; row++)
        {
            for (int column = 0; column < x.Length - 1; column++)
            {
                if (x[column + 1] > x[column] && y[row] > y[row + 1])
                {
                    Rect part = new(x[column], y[row + 1], x[column + 1] - x[column], y[row] - y[row + 1]);
                    (float across, float width) = KeepSharp(u[column], u[column + 1] - u[column], column > 0 && column < x.Length - 2 ? part.Width * pixels.X : float.MaxValue);
                    (float down, float height) = KeepSharp(v[row], v[row + 1] - v[row], row == 1 ? part.Height * pixels.Y : float.MaxValue);
                    quads.Add(sprite.Page, new Rect(across, down, width, height), part);
                }
            }
        }
    }

    /// <summary>Between the borders, of a part squashed to less than half only the middle is shown: too much on a few pixels blurs into what lies beside the picture.</summary>
    private static (float Start, float Length) KeepSharp(float start, float length, float shown)
    {
        float kept = MathF.Min(length, shown * 2);
        return (start + (length - kept) / 2, kept);
    }

    /// <summary>From where to where a picture keeps its width around a pivot in its lower border; nothing for all others.</summary>
    private static (float From, float To) PointOf(Sprite sprite)
    {
        Borders borders = sprite.Borders;
        float point = sprite.Pivot.X * sprite.Size.X;
        return sprite.Pivot.Y * sprite.Size.Y < borders.Bottom / 2 && point > borders.Left && point < sprite.Size.X - borders.Right
            ? ((borders.Left + point) / 2, (sprite.Size.X - borders.Right + point) / 2)
            : default;
    }

    /// <summary>Repeats the picture from the lower left corner on; what does not fit is cut.</summary>
    public static void AddTiles(Quads quads, Sprite sprite, Rect box, Vector2 tile)
    {
        const int mostPerSide = 100;
        Vector2 count = Vector2.Min(box.Size / tile, new Vector2(mostPerSide));
        for (float y = 0; y < count.Y - 0.001f; y++)
        {
            for (float x = 0; x < count.X - 0.001f; x++)
            {
                Rect cell = new(box.X + x * tile.X, box.Y + y * tile.Y, tile.X, tile.Y);
                AddPart(quads, sprite, cell, new Vector2(MathF.Min(1, count.X - x), MathF.Min(1, count.Y - y)));
            }
        }
    }

    /// <summary>A share of the picture from the left and from below; the rest of the box stays empty.</summary>
    public static void AddPart(Quads quads, Sprite sprite, Rect box, Vector2 share)
    {
        if (share.X <= 0 || share.Y <= 0)
        {
            return;
        }
        Rect source = sprite.Source;
        quads.Add(sprite.Page,
            new Rect(source.X, source.Y + source.Height * (1 - share.Y), source.Width * share.X, source.Height * share.Y),
            new Rect(box.X, box.Y, box.Width * share.X, box.Height * share.Y));
    }

    /// <summary>A share of the box from the left. A picture with borders keeps both ends whole, however short the bar is; any other is cut.</summary>
    public static void AddBar(Quads quads, Sprite sprite, Rect box, float share)
    {
        Borders borders = sprite.Borders;
        if (share <= 0 || borders.Left + borders.Right <= 0)
        {
            AddPart(quads, sprite, box, new Vector2(share, 1));
            return;
        }
        // The ends grow and shrink with the height, so that they stay round.
        float scale = box.Height / sprite.Size.Y;
        float left = borders.Left * scale;
        float right = borders.Right * scale;
        float middle = MathF.Max(0, box.Width * share - left - right);
        Rect source = sprite.Source;
        float pixels = source.Width / sprite.Size.X;
        float sourceLeft = borders.Left * pixels;
        float sourceRight = borders.Right * pixels;
        quads.Add(sprite.Page, source with { Width = sourceLeft }, box with { Width = left });
        if (middle > 0)
        {
            (float across, float width) = KeepSharp(source.X + sourceLeft, source.Width - sourceLeft - sourceRight, middle / scale * pixels);
            quads.Add(sprite.Page, source with { X = across, Width = width }, box with { X = box.X + left, Width = middle });
        }
        quads.Add(sprite.Page, source with { X = source.Right - sourceRight, Width = sourceRight }, box with { X = box.X + left + middle, Width = right });
    }

    /// <summary>A share of the picture clockwise from the top, cut into eighths.</summary>
    public static void AddAround(Quads quads, Sprite sprite, Rect box, float share)
    {
        if (share >= 1)
        {
            quads.Add(sprite.Page, sprite.Source, box);
            return;
        }
        Vector2 middle = new(0.5f);
        for (int eighth = 0; eighth < share * 8; eighth++)
        {
            Vector2 from = OnEdge(eighth / 8f);
            Vector2 to = OnEdge(MathF.Min(share, (eighth + 1) / 8f));
            AddTriangle(quads, sprite, box, middle, from, to);
        }
    }

    /// <summary>Where a ray that has turned clockwise from the top meets the edge of a square from 0 to 1.</summary>
    private static Vector2 OnEdge(float turn)
    {
        (float sin, float cos) = MathF.SinCos(turn * MathF.Tau);
        Vector2 way = new(sin, cos);
        return new Vector2(0.5f) + way * (0.5f / MathF.Max(MathF.Abs(way.X), MathF.Abs(way.Y)));
    }

    private static void AddTriangle(Quads quads, Sprite sprite, Rect box, Vector2 a, Vector2 b, Vector2 c) =>
        quads.AddFree(sprite.Page, sprite.Source, box, a, b, c, c);
}
