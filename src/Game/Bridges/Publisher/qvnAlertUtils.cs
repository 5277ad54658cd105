/// <summary>Alerts of other platforms, which fail at once here. The game has boxes of its own.</summary>
public static class qvnAlertUtils
{
    public static void showGenericErrorAlert(string title) => throw new NotImplementedException();

    public static void showCustomAlert(string title, string message) => throw new NotImplementedException();

    public static void showWithFixedSizeText() => throw new NotImplementedException();

    public static void fixFontSize() => throw new NotImplementedException();
}
