using Backend;

namespace TavinWendle;

/// <summary>Offers a repair of the progress that somebody has prepared for this player.</summary>
public static class DialogClientSupport
{
    private static SafeDialogsQueue? Queue => ApplicationController.Instance?.SafeDialogsQueue;

    public static void ShowStartMessage(ClientSupportDef def, Action? onCancel)
    {
        Queue?.Remove("ClientSupport");
        SetState(ClientSupportState.StartMessage);
        DialogMessageBox.CreateAndShow()
            .AddTitle(Translate("dlg.client.support.start.title"))
            .SetMessage(def.StartMessage)
            .AddButton(new DialogButtonDef(), () => Apply(def, static isApplied =>
            {
                if (isApplied)
                {
                    Queue?.OnUserProgressReloaded();
                }
            }))
            .AddButton(new DialogButtonDef { Text = Translate("common.btn.cancel"), ButtonType = DialogButtonType.Blue }, () =>
            {
                SetState(ClientSupportState.Cancelled);
                onCancel?.Invoke();
            });
    }

    public static void Apply(ClientSupportDef def, Action<bool> onClomplete) => ClientSupport.ConsumeAndApplyDef(def, error =>
    {
        bool isApplied = string.IsNullOrEmpty(error);
        if (isApplied)
        {
            ShowEndMessage(def);
        }
        else
        {
            ShowError(error!);
        }
        onClomplete(isApplied);
    });

    /// <summary>Then the whole game begins anew on the mended progress.</summary>
    public static void ShowEndMessage(ClientSupportDef def)
    {
        SetState(ClientSupportState.EndMessage);
        if (string.IsNullOrWhiteSpace(def.EndMessage))
        {
            SetState(ClientSupportState.Completed);
            return;
        }
        StandardDialogsFactory.ShowWithTitleMessageAndOk(Translate("dlg.client.support.end.title"), def.EndMessage)
            .SetCallbackOnEvent(DialogState.EndHideAnimation, static () =>
            {
                ScenesManager.Instance.LoadScene(Scenes.Main);
                SetState(ClientSupportState.Completed);
            });
    }

    public static void ShowError(string error)
    {
        SetState(ClientSupportState.Error);
        StandardDialogsFactory.ShowError(error);
    }

    private static void SetState(ClientSupportState state) => UpdatesManager.Instance.SupportState = state;
}
