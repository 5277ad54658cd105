using System.Collections.Concurrent;
using System.Runtime.InteropServices;

namespace TavinWendle.Tests.Map;

/// <summary>
/// Listens while a story plays: a clip and the scene that it belongs to don't know of each other. But when the view shakes,
/// something has hit, and that is to be heard in the same moment.
/// </summary>
internal sealed class HitsAreHeard(Action<string> fault) : IAudioOutput
{
    /// <summary>Nobody notices less.</summary>
    private const double SecondsApart = 0.15;
    private const float SecondsOfStep = 0.02f;

    private static readonly ConcurrentDictionary<string, bool[]> s_hits = [];

    private double m_now;
    private double m_heard = double.NegativeInfinity;
    private double? m_seen;
    private bool m_wasShaking;

    public void Frame(Mixer mixer, double seconds)
    {
        mixer.Skip(seconds);
        m_now += seconds;
        AudioSource[] playing = [.. AudioManager.Instance?.Host.FindAll<AudioSource>().Where(static source => source is { IsPlaying: true, Time: > 0, Loops: false }) ?? []];
        if (playing.Any(IsHitting))
        {
            m_heard = m_now;
        }
        HearFanfare(playing);
        bool isShaking = Camera.Main is { } camera && Tweens.IsRunning(camera);
        if (isShaking && !m_wasShaking)
        {
            m_seen = m_now;
        }
        m_wasShaking = isShaking;
        if (m_now - m_seen > SecondsApart)
        {
            if (m_heard < m_seen - SecondsApart)
            {
                fault(string.Join(", ", ["the view shakes when nothing hits", .. playing.Select(static source => $"{source.Clip} is at {source.Time:0.0} s")]));
            }
            m_seen = null;
        }
    }

    /// <summary>What leads up to the flash of a repair only fades when the fanfare begins.</summary>
    private void HearFanfare(AudioSource[] playing)
    {
        const double SecondsOfFading = 0.6;
        bool begins = playing.Any(static source => source is { Clip.Name: "repair_congrats", Time: < 0.05f });
        if (begins && playing.FirstOrDefault(static source => source.Clip!.Name is "repair_process" or "spin" && source.Clip.Length - source.Time > SecondsOfFading) is { } late)
        {
            fault($"{late.Clip} goes on for {late.Clip!.Length - late.Time:0.0} s over the fanfare");
        }
    }

    /// <summary>At least half as loud as the clip ever gets.</summary>
    private static bool IsHitting(AudioSource source) =>
        s_hits.GetOrAdd(source.Clip!.Name, static (_, clip) => FindHits(clip), source.Clip).ElementAtOrDefault((int)(source.Time / SecondsOfStep));

    private static bool[] FindHits(SoundClip clip)
    {
        short[] samples = MemoryMarshal.Cast<byte, short>(clip.ToBytes().AsSpan(SoundClip.HeaderLength)).ToArray();
        double[] steps = [.. samples.Chunk((int)(clip.Rate * SecondsOfStep)).Select(static step => Math.Sqrt(step.Average(static sample => (double)sample * sample)))];
        double loudest = steps.Max();
        return [.. steps.Select(step => step > loudest / 2)];
    }
}
