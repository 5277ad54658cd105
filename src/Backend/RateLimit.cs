namespace TavinWendle.BackendService;

/// <summary>Lets everybody do something so many times a minute, or a day.</summary>
internal sealed class RateLimit(int most, TimeSpan period, TimeProvider time)
{
    private readonly Dictionary<string, int> m_counts = [];
    private long m_period;

    /// <param name="times">Some things count as if they were done so often.</param>
    public bool Allows(string who, int times = 1)
    {
        long now = time.GetUtcNow().Ticks / period.Ticks;
        if (now != m_period)
        {
            m_period = now;
            m_counts.Clear();
        }
        int count = m_counts.GetValueOrDefault(who) + times;
        if (count > most)
        {
            return false;
        }
        m_counts[who] = count;
        return true;
    }
}
