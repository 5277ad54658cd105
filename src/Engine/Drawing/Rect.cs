using System.Numerics;

namespace TavinWendle.Engine;

/// <summary>A box from its lower left corner; y goes up. In page pixels y goes down from the upper left corner.</summary>
public readonly record struct Rect(float X, float Y, float Width, float Height)
{
    public float Right => X + Width;
    public float Top => Y + Height;
    public Vector2 Center => new(X + Width / 2, Y + Height / 2);
    public Vector2 Size => new(Width, Height);
    public bool IsEmpty => Width <= 0 || Height <= 0;

    public float Area => Width * Height;

    public static Rect Between(Vector2 lowest, Vector2 highest) =>
        new(lowest.X, lowest.Y, highest.X - lowest.X, highest.Y - lowest.Y);

    public static Rect Around(Vector2 center, Vector2 size) => new(center.X - size.X / 2, center.Y - size.Y / 2, size.X, size.Y);

    public bool Contains(Vector2 point) => point.X >= X && point.X <= Right && point.Y >= Y && point.Y <= Top;

    public bool Encloses(Rect other) => other.X >= X && other.Right <= Right && other.Y >= Y && other.Top <= Top;

    public bool Overlaps(Rect other) => X < other.Right && other.X < Right && Y < other.Top && other.Y < Top;

    /// <summary>The smallest box around all of them. Without any, it is empty.</summary>
    public static Rect Around(IEnumerable<Rect> boxes) => boxes.DefaultIfEmpty().Aggregate(static (all, one) => all.Union(one));

    /// <summary>The smallest box around both.</summary>
    public Rect Union(Rect other) => Between(
        new Vector2(MathF.Min(X, other.X), MathF.Min(Y, other.Y)),
        new Vector2(MathF.Max(Right, other.Right), MathF.Max(Top, other.Top)));

    /// <summary>What lies in both; without anything in common its size is 0.</summary>
    public Rect Intersect(Rect other)
    {
        float left = MathF.Max(X, other.X);
        float bottom = MathF.Max(Y, other.Y);
        return new Rect(left, bottom,
            MathF.Max(0, MathF.Min(Right, other.Right) - left), MathF.Max(0, MathF.Min(Top, other.Top) - bottom));
    }

    /// <summary>The shortest way that brings all of it into this room.</summary>
    public Vector2 StepInto(Rect room) => new(
        MathF.Max(0, room.X - X) + MathF.Min(0, room.Right - Right), MathF.Max(0, room.Y - Y) + MathF.Min(0, room.Top - Top));

    public Rect MoveBy(Vector2 way) => this with { X = X + way.X, Y = Y + way.Y };

    public Rect Grow(float by) => new(X - by, Y - by, Width + 2 * by, Height + 2 * by);
}

/// <summary>The four corners of a rectangle in the world, in its own order, whatever way it is turned.</summary>
public readonly record struct Corners(Vector3 BottomLeft, Vector3 TopLeft, Vector3 TopRight, Vector3 BottomRight);

/// <summary>Widths in units along the four sides of a picture that are not stretched.</summary>
public readonly record struct Borders(float Left, float Top, float Right, float Bottom)
{
    public bool IsEmpty => Left == 0 && Top == 0 && Right == 0 && Bottom == 0;
}

/// <summary>Free room in units inside the four sides of a box.</summary>
public readonly record struct Padding(float Left, float Top, float Right, float Bottom)
{
    public Padding(float all) : this(all, all, all, all)
    {
    }

    public Vector2 Size => new(Left + Right, Top + Bottom);

    /// <summary>One number for all sides, or four: left, top, right, bottom.</summary>
    public static Padding Parse(string text) => ContentValues.Numbers(text, 1, 4) switch
    {
        [float all] => new Padding(all),
        [float left, float top, float right, float bottom] => new Padding(left, top, right, bottom),
        _ => throw new FormatException($"\"{text}\" should be 1 or 4 numbers"),
    };
}
