namespace TavinWendle;

/// <summary>Asks whether to leave the game.</summary>
public sealed class DialogExit : DialogGeneric2
{
    [Required, Doc("The question.")]
    public Text Message { get; set; } = null!;

    public static DialogExit CreateAndShow()
    {
        DialogExit dialog = CreateCanvasAndCreateDialog("Dialogs/DialogExit").Find<DialogExit>()!;
        dialog.SetTitle(Localizator.Instance.Get("quit.dialog.title"));
        dialog.Message.Value = Localizator.Instance.Get("quit.dialog.message");
        return dialog;
    }

    protected override void OnStarted() => this
        .AddButton(new DialogButtonDef { Text = Localizator.Instance.Get("common.btn.cancel") })
        .AddButton(new DialogButtonDef { ButtonType = DialogButtonType.Blue }, Quit, false);

    private static void Quit() => Device.Quit();
}
