namespace TavinWendle;

// Dialogs that can't be answered yet.
public abstract partial class DialogGeneric2
{
    private bool m_holdsInput;

    /// <summary>Takes all input, or gives it back. At the latest that happens when the dialog goes, also with its scene.</summary>
    protected void HoldInput(bool holds)
    {
        if (m_holdsInput != holds)
        {
            m_holdsInput = holds;
            InputController.Instance.ToggleInput(!holds, this);
        }
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        HoldInput(false);
    }
}
