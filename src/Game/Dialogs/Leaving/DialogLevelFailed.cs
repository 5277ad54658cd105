namespace TavinWendle;

/// <summary>Ends a level without a win, or asks whether to leave it.</summary>
public partial class DialogLevelFailed
{
    public static void CreateAndShow(bool isExit)
    {
    }
}
