namespace TavinWendle;

public static partial class AnalyticsEvents
{
    /// <summary>A step of a lesson was begun or mastered.</summary>
    public static void SendTutorialStep(string tutorial, int step, AnalyticsDetails3 action)
    {
    }
}
