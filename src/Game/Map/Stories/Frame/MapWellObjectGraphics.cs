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

    [Required, Doc("The states in which it is mended.")]
    public List<string> StatesWhenRebuilded { get; set; } = [];

    public virtual void UpdateGraphics(FsmState state, bool isLoading)
    {
        if (IsRebuilded(state))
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
        UpdateVisibility(IsRebuilded(GetComponent<FsmObject>()!.CurrentState) ? FixedForBatch : BrokenForBatch, false);

    protected override void OnCreated()
    {
        base.OnCreated();
        if (StatesWhenRebuilded.Count == 0)
        {
            Log.Error("MapWellObjectGraphics: Please specify at least one item in m_statesWhenRebuilded ");
        }
    }

    private bool IsRebuilded(FsmState state) => StatesWhenRebuilded.Contains(state.GetStateName());

    private void Switch(bool isFixed)
    {
        BrokenHost.Active = !isFixed;
        FixedHost.Active = isFixed;
    }
}
