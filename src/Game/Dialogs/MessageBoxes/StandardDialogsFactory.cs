namespace TavinWendle;

/// <summary>
/// Ready-made message boxes. Texts come translated. The answers' actions run at the click, while the box still slides out.
/// </summary>
public static class StandardDialogsFactory
{
    public static DialogMessageBox ShowError(string message) =>
        Show(Translate("common.title.error"), message).AddButton(new DialogButtonDef());

    public static DialogMessageBox ShowWithTitleMessageAndOk(string title, string message, Action? onOkAction = null, Action? onCloseAction = null)
    {
        return Show(title, message, onCloseAction).AddButton(new DialogButtonDef(), onOkAction);
    }

    public static DialogMessageBox ShowNotImplementedPopup(Action? onOkAction = null) => ShowWithTitleMessageAndOk(
        Translate("dialog.functionality.not.Implemented.title"), Translate("dlg.coming.soon.title"), onOkAction);

    /// <summary>Whether the backend can be asked. If not, the player is told where he asked for it.</summary>
    public static bool CheckInternetConnection(this NetworkUtils network, bool showErrorDialogAutomatically)
    {
        bool isConnected = network.CheckInternetConnection();
        if (!isConnected && showErrorDialogAutomatically)
        {
            ShowNoInternetError();
        }
        return isConnected;
    }

    /// <summary>The callback waits until the box is gone, however it was closed.</summary>
    public static DialogMessageBox ShowNoInternetError(Action? callback = null)
    {
        DialogMessageBox box = Show(Translate("internet.dialog.title"), Translate("internet.dialog.unsuccessConnection.message"))
            .AddButton(new DialogButtonDef());
        return callback is null ? box : box.AddCallbackOnEvent(DialogState.EndHideAnimation, callback);
    }

    public static DialogMessageBox ShowWithTitleMessageAndButton(
        string title, string message, string buttonLabel, bool isShowCloseButton, Action? onOkAction = null, Action? onCloseAction = null)
    {
        DialogMessageBox box = Show(title, message, onCloseAction);
        ToggleCloseButton(box, isShowCloseButton);
        return box.AddButton(new DialogButtonDef { Text = buttonLabel }, onOkAction);
    }

    /// <summary>The blue button, the close button and the back key all mean no.</summary>
    public static DialogMessageBox ShowWithTitleMessageAndTwoButtons(
        string title, string message, string buttonOkLabel, string buttonNoLabel, Action? onOkAction = null, Action? onCloseAction = null)
    {
        DialogMessageBox box = Show(title, message, onCloseAction);
        ToggleCloseButton(box, true);
        return box.AddButton(new DialogButtonDef { Text = buttonOkLabel }, onOkAction)
            .AddButton(new DialogButtonDef { Text = buttonNoLabel, ButtonType = DialogButtonType.Blue }, onCloseAction);
    }

    public static DialogMessageBox ShowWithTitleMessageAndTwoButtonsAndToggle(
        string title, string message, string toggleLabel, string buttonOkLabel, string buttonNoLabel,
        Action<bool>? onToggleAction = null, Action? onOkAction = null, Action? onCloseAction = null)
    {
        DialogMessageBox box = ShowWithTitleMessageAndTwoButtons(title, message, buttonOkLabel, buttonNoLabel, onOkAction, onCloseAction);
        box.AddToggle(toggleLabel, onToggleAction);
        return box;
    }

    /// <summary>Somebody speaks in a moment; until then input is locked.</summary>
    public static void ShowBoberWithDelay(
        float delay, IReadOnlyList<string> texts, Action? onClose, TextBoberEnum boberType, Direction direction, DialogState actionState)
    {
        InputController.HoldFor(delay, nameof(ShowBoberWithDelay), () =>
        {
            TextBoberDef def = new() { Direction = direction };
            foreach (string text in texts)
            {
                def.AddTextToQueue(text);
            }
            TextBober bubble = TextBober.CreateAndShow(def).SetTypeBoberAndUpdateTexture(boberType);
            if (onClose is not null)
            {
                bubble.SetCallbackOnEvent(actionState, onClose);
            }
        });
    }

    private static DialogMessageBox Show(string title, string message, Action? onCloseAction = null)
    {
        DialogMessageBox box = DialogMessageBox.CreateAndShow();
        if (onCloseAction is not null)
        {
            box.SetCallbackOnCloseButton(onCloseAction);
        }
        return box.AddTitle(title).SetMessage(message);
    }

    private static void ToggleCloseButton(DialogMessageBox box, bool isShown)
    {
        if (box.GetCloseButton() is { } button)
        {
            button.Host.Active = isShown;
        }
    }
}
