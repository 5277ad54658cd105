namespace TavinWendle.BackendService;

/// <summary>Lets everybody do something so many times a minute, or a day.</summary>
internal sealed class RateLimit(int most, TimeSpan period, TimeProvider time)
{
    private readonly Dictionary<string, int> m_counts = [];
    private long m_period;

    public bool Allows(string who)
    {
        long now = time.GetUtcNow().Ticks / period.Ticks;
        if (now != m_period)
        {
            m_period = now;
            m_counts.Clear();
        }
        int count = m_counts.GetValueOrDefault(who);
        m_counts[who] = count + 1;
        return count < most;
    }
}
