using Backend;

namespace TavinWendle;

/// <summary>Tells the player that there is a newer game, or that this one is too old to go on.</summary>
public sealed class DialogForcedUpdate
{
    private DialogMessageBox? m_box;

    private static DialogForcedUpdate State => RunningGame.Single<DialogForcedUpdate>();

    public static bool ShowIfPendingUpdateExists()
    {
        ForcedUpdateAction action = UpdatesManager.Instance.PendingForcedUpdate?.Action ?? ForcedUpdateAction.Unknown;
        if (action is not (ForcedUpdateAction.Soft or ForcedUpdateAction.Forced) || State.m_box is not null)
        {
            return false;
        }
        bool isForced = action == ForcedUpdateAction.Forced;
        string kind = isForced ? "dlg.forced.update.hard" : "dlg.forced.update.soft";
        DialogMessageBox box = DialogMessageBox.CreateAndShow()
            .AddTitle(Translate($"{kind}.title"))
            .SetMessage(Translate($"{kind}.message"))
            .AddButton(new DialogButtonDef { Text = Translate($"{kind}.btn.update") }, VisitAppstorePage, true)
            .AddCallbackOnEvent(DialogState.EndHideAnimation, static () => State.m_box = null);
        State.m_box = box;
        if (isForced)
        {
            box.AddButton(new DialogButtonDef { Text = Translate("common.btn.quit"), ButtonType = DialogButtonType.Blue }, Quit, true)
                .AddCallbackOnCloseButton(Quit)
                .Host.Add<ForegroundDialogHack>();
            box.GetCloseButton()?.Host.Active = false;
        }
        return true;
    }

    /// <summary>This version is welcome after all. False if nobody has been told otherwise yet.</summary>
    public static bool TakeBack()
    {
        State.m_box?.CloseDialog();
        return State.m_box is not null;
    }

    public static void VisitAppstorePage() => StorePage.Open();

    public static void Quit() => Device.Quit();
}
