using System.Numerics;

namespace TavinWendle.Engine;

/// <summary>Fades, colours, sizes and moves of what can be seen. Fades belong to the picture, moves to its object.</summary>
public static class Fades
{
    /// <summary>Alpha alone; the colour stays.</summary>
    public static Tween FadeTo(this Drawable thing, float alpha, float seconds) =>
        Tweens.To(thing, () => thing.Alpha, alpha, seconds, Mix, now => thing.Alpha = now);

    public static Tween FadeTo(this CanvasGroup group, float alpha, float seconds) =>
        Tweens.To(group, () => group.Alpha, alpha, seconds, Mix, now => group.Alpha = now);

    public static Tween ColorTo(this Drawable thing, Color color, float seconds) =>
        Tweens.To(thing, () => thing.Color, color, seconds, Color.Lerp, now => thing.Color = now);

    /// <summary>The second colour.</summary>
    public static Tween TintTo(this Drawable thing, Color color, float seconds) =>
        Tweens.To(thing, () => thing.Tint, color, seconds, Color.Lerp, now => thing.Tint = now);

    public static Tween SizeTo(this UiRect rect, Vector2 size, float seconds) =>
        Tweens.To(rect.Host, () => rect.Size, size, seconds, Vector2.Lerp, now => rect.Size = now);

    /// <summary>Moves the box to a place seen from its anchors.</summary>
    public static Tween MoveTo(this UiRect rect, Vector2 to, float seconds, Axes axes = Axes.Plane) =>
        Tweens.To(rect.Host, () => rect.AnchoredPosition, to, seconds, Vector2.Lerp, now => rect.AnchoredPosition = new Vector2(
            (axes & Axes.X) != 0 ? now.X : rect.AnchoredPosition.X, (axes & Axes.Y) != 0 ? now.Y : rect.AnchoredPosition.Y));

    private static float Mix(float from, float to, float share) => from + (to - from) * share;
}
