using System.Diagnostics;

namespace TavinWendle.Builder;

/// <summary>Tells whoever waits for long work how far it is.</summary>
internal sealed class BuildProgress(TextWriter messages, string work)
{
    private static readonly TimeSpan s_pause = TimeSpan.FromSeconds(5);

    private readonly Stopwatch m_sinceMessage = Stopwatch.StartNew();
    private readonly Lock m_lock = new();
    private int m_total;
    private int m_done;

    /// <summary>So many things more will be gone through.</summary>
    public void Expect(int things)
    {
        lock (m_lock)
        {
            m_total += things;
        }
    }

    public void Advance(int things = 1)
    {
        lock (m_lock)
        {
            m_done += things;
            if (m_sinceMessage.Elapsed >= s_pause)
            {
                m_sinceMessage.Restart();
                messages.WriteLine($"{work}: {100 * m_done / Math.Max(1, m_total)} %");
            }
        }
    }
}
