namespace TavinWendle.Dialogs;

/// <summary>Closes the box about a locked booster as soon as a tutorial has something to say.</summary>
public sealed class DialogLockedBoosterWatcher : Component
{
    private DialogGeneric2? m_dlg;

    protected override void OnStarted() => m_dlg = GetComponent<DialogMessageBox>();

    protected override void OnFrame()
    {
        if (m_dlg.Exists() && DialogsController.Instance.GetDialog(typeof(TutorialMessage)) is not null)
        {
            m_dlg.CloseDialog();
            Host.Remove(this);
        }
    }
}
