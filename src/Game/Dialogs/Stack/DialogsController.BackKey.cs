namespace TavinWendle;

// The back key closes the top dialog. Without one it asks whether to leave.
public sealed partial class DialogsController
{
    /// <summary>A dialog that still moves would stay, but its answer would be given: the key waits for it like a click.</summary>
    public void CloseLastDialogUsingBackKey()
    {
        if (m_dialogStack.Count == 0 || m_dialogStack[^1] is { IgnoreBackKey: false, CurrentDialogState: DialogState.Displayed })
        {
            CloseLastDialog();
        }
    }

    /// <summary>Also closes a dialog that ignores the back key.</summary>
    public void CloseLastDialog()
    {
        if (m_dialogStack.Count > 0)
        {
            m_dialogStack[^1].OnButtonClose();
        }
        else if (ScenesManager.Instance.CurrentScene == Scenes.Game)
        {
            DialogLevelFailed.CreateAndShow(isExit: true);
        }
        else
        {
            DialogExit.CreateAndShow();
        }
    }
}
