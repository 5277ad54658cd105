/// <summary>Alerts of the phone. The game has its own boxes.</summary>
public static class qvnAlertUtils
{
    public static void showGenericErrorAlert(string title) => throw new NotImplementedException();

    public static void showCustomAlert(string title, string message) => throw new NotImplementedException();

    public static void showWithFixedSizeText() => throw new NotImplementedException();

    public static void fixFontSize() => throw new NotImplementedException();
}
