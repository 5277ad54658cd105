namespace TavinWendle;

/// <summary>Ready-made message boxes. Texts come translated.</summary>
public static class StandardDialogsFactory
{
    public static void ShowError(string message)
    {
    }

    public static void ShowWithTitleMessageAndButton(
        string title, string message, string buttonLabel, bool isShowCloseButton, Action? onOkAction, Action? onCloseAction)
    {
    }

    public static void ShowWithTitleMessageAndTwoButtons(
        string title, string message, string buttonOkLabel, string buttonNoLabel, Action? onOkAction, Action? onCloseAction)
    {
    }
}
