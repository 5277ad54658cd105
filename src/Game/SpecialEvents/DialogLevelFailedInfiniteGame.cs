namespace TavinWendle;

/// <summary>Ends a level of the event without a win, or asks whether to leave it.</summary>
public sealed class DialogLevelFailedInfiniteGame : DialogLevelFailed
{
    public static new void CreateAndShow(bool isExit)
    {
    }
}
