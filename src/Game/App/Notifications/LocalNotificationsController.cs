namespace TavinWendle;

/// <summary>Tells the player outside the game that lives are full, or that Millbrook misses them.</summary>
public static class LocalNotificationsController
{
    /// <summary>Test mode: everything comes within seconds.</summary>
    public static bool IsDebugMode => RunningGame.Single<State>().IsDebugMode;

    public static void ScheduleLifes(int delayInSeconds)
    {
    }

    private sealed class State
    {
        public bool IsDebugMode { get; set; }
    }
}
