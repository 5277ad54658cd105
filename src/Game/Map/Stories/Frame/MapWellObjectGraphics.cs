namespace TavinWendle;

/// <summary>A look that a <see cref="MapWellObjectLogic"/> shows.</summary>
public interface IWellObjectGraphics
{
    void UpdateGraphics(FsmState state, bool isLoading);
}

/// <summary>Something that is mended on a field, and stands mended on the map when that level is won.</summary>
public class MapWellObjectGraphics : MapObjectBatch, IWellObjectGraphics
{
    [Required, Doc("How it looks before.")]
    public SceneObject BrokenHost { get; set; } = null!;

    [Required, Doc("How it looks afterwards.")]
    public SceneObject FixedHost { get; set; } = null!;

    [Doc("The states in which it is mended. Without any, those after Rebuilding.")]
    public List<string> StatesWhenRebuilded { get; set; } = [];

    public virtual void UpdateGraphics(FsmState state, bool isLoading)
    {
        if (state.IsRebuilded(StatesWhenRebuilded))
        {
            SetGraphicsFixed(state, !isLoading);
        }
        else
        {
            SetGraphicsBroken(state, !isLoading);
        }
    }

    public virtual void SetGraphicsFixed(FsmState state, bool animated) => Switch(isFixed: true);

    public virtual void SetGraphicsBroken(FsmState state, bool animated) => Switch(isFixed: false);

    public override void OnBatchEnd(BatchEndEvent e) =>
        UpdateVisibility(GetComponent<FsmObject>()!.CurrentState.IsRebuilded(StatesWhenRebuilded) ? FixedForBatch : BrokenForBatch, false);

    private void Switch(bool isFixed)
    {
        BrokenHost.Active = !isFixed;
        FixedHost.Active = isFixed;
    }
}
