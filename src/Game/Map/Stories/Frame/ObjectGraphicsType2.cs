namespace TavinWendle;

/// <summary>A look that an <see cref="ObjectLogicType2"/> switches.</summary>
public interface IObjectGraphicsType2 : IObjectGraphicsType1
{
    /// <summary>The object has just been mended.</summary>
    void ShowEffects();
}

/// <summary>Broken, and mended at once when its quest is won.</summary>
public class ObjectGraphicsType2 : ObjectGraphics, IObjectGraphicsType2
{
    [Required, Doc("How it looks before.")]
    public SceneObject Broken { get; set; } = null!;

    [Required, Doc("How it looks afterwards.")]
    public SceneObject Fixed { get; set; } = null!;

    public virtual void SetGraphicsFixed(FsmState state, bool animated) => Switch(isFixed: true);

    public virtual void SetGraphicsBroken(FsmState state, bool animated) => Switch(isFixed: false);

    public virtual void ShowEffects() => StartZoom();

    private void Switch(bool isFixed)
    {
        Broken.Active = !isFixed;
        Fixed.Active = isFixed;
        UpdateVisibility(FixedForBatch, isFixed);
        UpdateVisibility(BrokenForBatch, !isFixed);
    }
}
