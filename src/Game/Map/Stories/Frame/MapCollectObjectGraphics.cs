namespace TavinWendle;

/// <summary>A look that a <see cref="MapCollectObjectLogic"/> shows.</summary>
public interface IMapCollectObjectGraphics
{
    void UpdateGraphics(FsmState state, bool isLoading);
}

/// <summary>Something that takes what the player has collected, and is rebuilt in a flash.</summary>
[Forces("Rebuilding>Rebuilded")]
public class MapCollectObjectGraphics : ObjectGraphics, IMapCollectObjectGraphics
{
    [Required, Doc("How it looks before.")]
    public SceneObject Broken { get; set; } = null!;

    [Required, Doc("How it looks afterwards.")]
    public SceneObject Fixed { get; set; } = null!;

    [Doc("The states in which it is mended. Without any, those after Rebuilding.")]
    public List<string> StatesWhenRebuilded { get; set; } = [];

    [Required, Doc("Plays while it is rebuilt.")]
    public SpinEffect2 SpinEffect { get; set; } = null!;

    [Doc("The camera goes there meanwhile.")]
    public SceneObject? EffectFocusPoint { get; set; }

    public virtual void UpdateGraphics(FsmState state, bool isLoading)
    {
        if (!isLoading && state.GetStateName() == "Rebuilding")
        {
            AnimateRebuildingUsingSpinEffect(SpinEffect, state.Beside("Rebuilded"), EffectFocusPoint, Fixed, Broken);
        }
        else if (state.IsRebuilded(StatesWhenRebuilded))
        {
            SetGraphicsFixed(state, !isLoading);
        }
        else
        {
            SetGraphicsBroken(state, !isLoading);
        }
    }

    /// <summary>Animated, the flash has switched the looks already.</summary>
    public virtual void SetGraphicsFixed(FsmState state, bool animated)
    {
        if (!animated)
        {
            Broken.Active = false;
            Fixed.Active = true;
        }
    }

    public virtual void SetGraphicsBroken(FsmState state, bool animated)
    {
        Broken.Active = true;
        Fixed.Active = false;
    }

    public override void OnBatchEnd(BatchEndEvent e) =>
        UpdateVisibility(GetComponent<FsmObject>()!.CurrentState.IsRebuilded(StatesWhenRebuilded) ? FixedForBatch : BrokenForBatch, false);
}
