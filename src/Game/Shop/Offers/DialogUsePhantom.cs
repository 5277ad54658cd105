namespace TavinWendle;

/// <summary>Asks whether to put the player's own crystal where the hint shows.</summary>
public sealed class DialogUsePhantom : DialogGeneric2
{
    [Required, Doc("The hint.")] public Text Message { get; set; } = null!;
    [Required, Doc("Takes it.")] public Button ButtonUse { get; set; } = null!;

    public static DialogUsePhantom CreateAndShow() => CreateCanvasAndCreateDialog("Dialogs/DialogUsePhantom").Find<DialogUsePhantom>()!;

    /// <summary>The action waits until the dialog is gone, so that the player sees what it does.</summary>
    public void SetButtonAction(Action onUse)
    {
        Message.Value = PieceIcons.AddImageInText(Translate("dialog.usePhantom.message"));
        ButtonUse.Clicked.Add(() =>
        {
            ButtonUse.Clicked.Clear();
            GameSoundManager.PlayButtonClickEffect();
            SetCallbackOnEvent(DialogState.EndHideAnimation, onUse);
            CloseDialog();
        });
    }
}
