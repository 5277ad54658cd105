namespace TavinWendle;

/// <summary>The colours of dialog buttons.</summary>
public enum DialogButtonType
{
    None = 0,
    Orange = 1,
    Blue = 2,
}

/// <summary>One button of a dialog.</summary>
public sealed class DialogButtonDef
{
    public string Text { get; set; } = Translate("common.btn.ok");

    public DialogButtonType ButtonType { get; set; } = DialogButtonType.Orange;
}
