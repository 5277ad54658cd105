namespace TavinWendle;

/// <summary>A scene of the win. It stands where its template puts it, and leaves once: what follows it must not come twice.</summary>
public abstract class PassingDialog : DialogGeneric2
{
    protected bool IsLeaving { get; private set; }

    public override void UpdateStartPosition()
    {
    }

    public override void CloseDialog()
    {
        if (!IsLeaving)
        {
            IsLeaving = true;
            base.CloseDialog();
        }
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        IgnoreBackKey = true;
    }
}
