namespace TavinWendle;

/// <summary>What the game reports about itself stays on this machine: the last events, for whoever looks into them.</summary>
internal sealed class EventDiary
{
    private const int MostEvents = 500;

    private readonly Queue<string> m_events = new();

    public bool logCustomEvent(
        string name, long value, long level, string details1, string details2, string details3, string? additionalDetails) =>
        Write($"{name} {value} {level} {details1} {details2} {details3} {additionalDetails}");

    public void logCustomPlacement(string placementName) => Write($"placement {placementName}");

    public void preloadCustomPlacement(string placementName)
    {
    }

    public void logRewardedVideoSeenWithProvider(string provider) => Write($"video {provider}");

    public void logRewardedVideoSeenWithProvider(string provider, string videoLocation) => Write($"video {provider} {videoLocation}");

    private bool Write(string line)
    {
        m_events.Enqueue(line);
        if (m_events.Count > MostEvents)
        {
            m_events.Dequeue();
        }
        return true;
    }
}
