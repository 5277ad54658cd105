using System.Diagnostics;

namespace TavinWendle.Builder;

/// <summary>Tells whoever waits for a long build how far it is.</summary>
internal sealed class BuildProgress(TextWriter messages)
{
    private static readonly TimeSpan s_pause = TimeSpan.FromSeconds(5);

    private readonly Stopwatch m_sinceMessage = Stopwatch.StartNew();
    private readonly Lock m_lock = new();
    private int m_done;

    /// <summary>How many pictures and sounds the build goes through.</summary>
    public int Total { get; set; }

    public void Advance(int things = 1)
    {
        lock (m_lock)
        {
            m_done += things;
            if (m_sinceMessage.Elapsed >= s_pause)
            {
                m_sinceMessage.Restart();
                messages.WriteLine($"Drawing pictures and playing melodies: {100 * m_done / Math.Max(1, Total)} %");
            }
        }
    }
}
