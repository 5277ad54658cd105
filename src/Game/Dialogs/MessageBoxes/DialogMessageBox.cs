namespace TavinWendle;

/// <summary>A few words and what can be answered. <see cref="StandardDialogsFactory"/> fills it.</summary>
public sealed class DialogMessageBox : DialogGeneric2
{
    [Required, Doc("The words.")]
    public Text Message { get; set; } = null!;

    public static DialogMessageBox CreateAndShow() =>
        CreateCanvasAndCreateDialog("Dialogs/Dialogs_v_2.0/MessageBox").Find<DialogMessageBox>()!;

    public DialogMessageBox SetMessage(string messageText)
    {
        Message.Value = messageText;
        return this;
    }
}
