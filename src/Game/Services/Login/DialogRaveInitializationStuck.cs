namespace TavinWendle;

/// <summary>Tells that the social platform does not answer.</summary>
public static class DialogRaveInitializationStuck
{
    public static void CreateAndShow()
    {
    }
}
