namespace TavinWendle;

// The back key closes whatever lies on top, and so does a tap beside it. Where nothing is open it asks whether to leave, except during the splash, which has
// no dialogs yet.
public sealed partial class DialogsController
{
    /// <summary>
    /// A dialog that still waits leaves unseen. One that moves, or leaves already, would only answer once more: the key
    /// does nothing to it, like a click.
    /// </summary>
    public void CloseLastDialogUsingBackKey()
    {
        if (m_dialogStack.Count == 0 && CloseWithoutDialog())
        {
            return;
        }
        if (m_dialogStack.Count == 0 || m_dialogStack[^1] is
            { IgnoreBackKey: false, CurrentDialogState: DialogState.Displayed or DialogState.Began or DialogState.BeganWaiting })
        {
            CloseLastDialog();
        }
    }

    /// <summary>A tap on the dimmed scene is one on the cross of the dialog above it, but not a second one on the button that opened it.</summary>
    private void CloseByTapBeside()
    {
        if (m_dialogStack is [.., DialogGeneric2 { IsNoticed: true, IgnoreBackKey: false, IgnoreTapBeside: false } top]
            && (top.IsOld || !IsOpener(Pointing.Record.Position)))
        {
            top.GetCloseButton()?.Press();
        }
        else if (EarlyTap.Waiting is null)
        {
            Input.RefuseClick();
        }
    }

    /// <summary>At this pixel lies the button of a level, or the slot of a booster.</summary>
    private static bool IsOpener(Vector2 pixel) => Scene.Find<PlayNextButton>()?.Covers(pixel) == true
        || TouchArea.At(Camera.Main.ToWorld(pixel).AsVector2())?.Host.GetComponent<InventoryItem>() is not null;

    /// <summary>Words on the map, the drawers of board and map, the card of a task and the settings of the start screen are no dialogs.</summary>
    private static bool CloseWithoutDialog()
    {
        if (DialogRebuild.Open is { } speech)
        {
            speech.PressBeside();
            return true;
        }
        if (RunningGame.HasSingle<GameManager>() && GameManager.Instance.IsShopOpened && Scene.Find<ChangeStateBottomPanel>() is { } drawer)
        {
            drawer.OnHideShop();
            return true;
        }
        return MapController.Instance?.TopPanelController.ShutBoosters() == true
            || Scene.Find<TaskBarView>()?.CloseCard() == true
            || Scene.Find<MainScreenSettings>()?.Fold() == true;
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
        else if (ScenesManager.Instance.CurrentScene != Scenes.Unknown)
        {
            DialogExit.CreateAndShow();
        }
    }
}
