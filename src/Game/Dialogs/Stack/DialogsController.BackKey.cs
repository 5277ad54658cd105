namespace TavinWendle;

// The back key closes the top dialog. Without one it asks whether to leave.
public sealed partial class DialogsController
{
    public void CloseLastDialogUsingBackKey()
    {
        if (m_dialogStack.Count == 0 || !m_dialogStack[^1].IgnoreBackKey)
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
