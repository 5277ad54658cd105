namespace TavinWendle.BackendService;

/// <summary>Lets everybody do something so many times a minute.</summary>
internal sealed class RateLimit(int most, TimeProvider time)
{
    private readonly Dictionary<string, int> m_counts = [];
    private long m_minute;

    public bool Allows(string who)
    {
        long minute = time.GetUtcNow().Ticks / TimeSpan.TicksPerMinute;
        if (minute != m_minute)
        {
            m_minute = minute;
            m_counts.Clear();
        }
        int count = m_counts.GetValueOrDefault(who);
        m_counts[who] = count + 1;
        return count < most;
    }
}
