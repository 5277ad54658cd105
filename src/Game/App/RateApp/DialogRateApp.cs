namespace TavinWendle;

/// <summary>Asks for stars.</summary>
public sealed class DialogRateApp
{
    public static void CreateAndShow()
    {
    }
}
