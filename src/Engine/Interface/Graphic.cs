using System.Numerics;

namespace TavinWendle.Engine;

/// <summary>Something drawn on a canvas. It fills the box of its object.</summary>
[Needs(typeof(UiRect))]
public abstract class Graphic : Drawable
{
    [Doc("Whether a press on it ends here. Controls always take the pointer.")]
    public bool TakesPointer { get; set; }

    [Doc("Size in units of what can be touched, around the middle of the box; 0 is the box itself.")]
    public Vector2 TouchSize { get; set; }

    /// <summary>The box that it fills.</summary>
    public UiRect Rect => Host.Rect!;

    public override Rect OwnBounds => Rect.Box;
}

/// <summary>Catches the pointer and draws nothing.</summary>
public sealed class Touchable : Graphic
{
    public Touchable() => TakesPointer = true;

    protected override void Draw(Quads quads) { }
}
