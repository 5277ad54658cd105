namespace TavinWendle;

/// <summary>A look that an <see cref="ObjectLogicType1{TState}"/> switches.</summary>
public interface IObjectGraphicsType1
{
    void SetGraphicsFixed(FsmState state, bool animated);

    void SetGraphicsBroken(FsmState state, bool animated);
}

/// <summary>Broken until it is rebuilt in a flash.</summary>
[Forces("Rebuilding>Rebuilded")]
public abstract class ObjectGraphicsType1 : ObjectGraphics, IObjectGraphicsType1
{
    [Required, Doc("How it looks before.")]
    public SceneObject Broken { get; set; } = null!;

    [Required, Doc("How it looks afterwards.")]
    public SceneObject Fixed { get; set; } = null!;

    [Required, Doc("Plays while it is rebuilt.")]
    public SpinEffect2 SpinEffect { get; set; } = null!;

    [Doc("The camera goes there meanwhile.")]
    public SceneObject? EffectFocusPoint { get; set; }

    public virtual void SetGraphicsFixed(FsmState state, bool animated)
    {
        if (animated)
        {
            AnimateRebuildingUsingSpinEffect(SpinEffect, state.Beside("Rebuilded"), EffectFocusPoint, Fixed, Broken);
            return;
        }
        Broken.Active = false;
        Fixed.Active = true;
    }

    public virtual void SetGraphicsBroken(FsmState state, bool animated)
    {
        Broken.Active = true;
        Fixed.Active = false;
    }
}
