using System.Numerics;

namespace TavinWendle.Engine;

/// <summary>
/// Cuts everything below it to its box. Sprites ten or more orders above its canvas are let out, so that a piece
/// can be dragged away from it.
/// </summary>
[Needs(typeof(UiRect))]
public sealed class Crop : Component
{
    private const int FreeOrders = 10;

    internal Crop? Above { get; set; }
    internal Canvas? Canvas { get; set; }

    /// <summary>What is left to be seen, in pixels of the view that was drawn last.</summary>
    internal Rect Area { get; private set; }

    /// <summary>Finds the area in a view; answers whether it changed.</summary>
    internal bool Renew(in View view)
    {
        Corners corners = Host.Rect!.WorldCorners();
        Vector2 a = Pixel(corners.BottomLeft, view);
        Vector2 b = Pixel(corners.TopRight, view);
        Rect area = Rect.Between(Vector2.Min(a, b), Vector2.Max(a, b)).Intersect(Above?.Area ?? view.Area);
        bool isNew = area != Area;
        Area = area;
        return isNew;
    }

    internal bool Contains(Vector3 at)
    {
        Vector3 own = Host.ToOwn(at with { Z = Host.Position.Z });
        return Host.Rect!.Box.Contains(new Vector2(own.X, own.Y));
    }

    internal bool Cuts(DrawItem item) =>
        item.Thing is Graphic || Canvas is null
        || (item.Layer <= Layers.IndexOf(Canvas.Layer) && ((Renderer)item.Thing).Order < Canvas.Order + FreeOrders);

    private static Vector2 Pixel(Vector3 world, in View view)
    {
        Vector2 pixel = Vector2.Transform(new Vector2(world.X, world.Y), view.ToPixels);
        return new Vector2(MathF.Round(pixel.X), MathF.Round(pixel.Y));
    }
}
