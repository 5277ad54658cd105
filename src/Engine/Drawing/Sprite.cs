using System.Numerics;

namespace TavinWendle.Engine;

/// <summary>
/// A picture with its size, borders and pivot in units, whatever quality its page has. The pivot counts from the
/// lower left corner, 0 to 1 in each direction; the source is its place on the page, in pixels from the upper left.
/// </summary>
public sealed record Sprite(string Name, Vector2 Size, Vector2 Pivot, Borders Borders, Page Page, Rect Source)
{
    /// <summary>The same picture in grey, where the build made one.</summary>
    public Sprite? Grey { get; init; }

    /// <summary>A picture of its own page, one pixel a unit, with its pivot in the middle.</summary>
    public static Sprite Whole(string name, Page page) =>
        new(name, new Vector2(page.Width, page.Height), new Vector2(0.5f), default, page, new Rect(0, 0, page.Width, page.Height));

    public override string ToString() => Name;
}
