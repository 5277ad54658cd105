namespace TavinWendle;

/// <summary>Sends what happens in the game to whoever keeps its events.</summary>
public sealed class AnalyticsController
{
    public static AnalyticsController Instance => RunningGame.Single<AnalyticsController>();

    public bool IsEnabled { get; set; }
}
