namespace TavinWendle;

/// <summary>Praise for whoever has finished every stage of a world. It comes once for each world.</summary>
public sealed class DialogAllStageComplete : DialogGeneric2
{
    [Required, Doc("The words.")]
    public Text Message { get; set; } = null!;

    public static DialogAllStageComplete? CreateAndShow()
    {
        LevelsControllerEngine levels = LevelsController.Instance;
        if (levels.IsAllStageComplete)
        {
            return null;
        }
        levels.IsAllStageComplete = true;
        DialogAllStageComplete dialog = CreateCanvasAndCreateDialog("Dialogs/DialogAllStageComplete").Find<DialogAllStageComplete>()!;
        dialog.SetTitle(Translate("dialog.allStageComplete.title"));
        return dialog.SetMessage(Translate("dialog.allStageComplete.message"));
    }

    public DialogAllStageComplete SetMessage(string messageText)
    {
        Message.Value = messageText;
        return this;
    }
}
