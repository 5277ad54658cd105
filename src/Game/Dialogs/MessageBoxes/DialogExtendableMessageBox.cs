namespace TavinWendle;

/// <summary>A message whose look the caller can change.</summary>
public sealed class DialogExtendableMessageBox : DialogGeneric2
{
    [Required, Doc("The words.")]
    public Text Message { get; set; } = null!;

    public static DialogExtendableMessageBox CreateAndShow() =>
        CreateCanvasAndCreateDialog("Dialogs/Dialogs_v_2.0/ExtendableMessageBox").Find<DialogExtendableMessageBox>()!;

    public DialogExtendableMessageBox SetMessage(string messageText)
    {
        Message.Value = messageText;
        return this;
    }
}
