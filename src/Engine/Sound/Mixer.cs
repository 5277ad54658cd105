namespace TavinWendle.Engine;

/// <summary>
/// Adds up all that sounds to one stream of 16-bit stereo, 44.1 kHz. An output may read it on a thread of its own.
/// </summary>
public sealed class Mixer
{
    public const int Rate = 44100;

    private const int BlockLength = 512;

    /// <summary>What would be louder turns everything down at once, and then slowly lets go.</summary>
    private const float Loudest = 0.97f * short.MaxValue;
    private const float LettingGo = 1 / (0.4f * Rate);

    /// <summary>One channel gets a late echo, the other one takes it away: the band stands on a stage, not in a point.</summary>
    private const int EchoLength = Rate * 13 / 1000;
    private const float EchoVolume = 0.22f;

    /// <summary>Merges of one chain follow each other in between. Coins come faster, a player's moves more slowly.</summary>
    private const double ShortestChainPause = 0.5;
    private const double LongestChainPause = 2;

    private static readonly int[] s_scale = [0, 2, 4, 7, 9];

    private readonly Lock m_lock = new();
    private readonly RunningGame m_game = RunningGame.Current;
    private readonly List<Voice> m_voices = [];
    private readonly Dictionary<SoundClip, Climb> m_climbs = [];
    private readonly Random m_chance = new(1);
    private readonly float[] m_sum = new float[BlockLength];
    private readonly float[] m_echo = new float[EchoLength];
    private int m_echoPlace;
    private float m_volume = 1;
    private bool m_wasHeard = true;
    private double m_time;
    private double m_lastRealTime = Clock.RealTime;

    public Mixer() => m_game.During(FrameStage.Drawing, _ => Frame());

    public static Mixer Current => RunningGame.Single<Mixer>();

    /// <summary>What makes the sound heard. Without a device, time passes all the same.</summary>
    public IAudioOutput Output { get; set; } = new SilentOutput();

    /// <summary>The next samples, left and right in turn. Silent while the game is paused.</summary>
    public void Read(Span<short> stereo)
    {
        while (stereo.Length > 0)
        {
            Span<short> block = stereo[..Math.Min(stereo.Length, BlockLength * 2)];
            Lazy<short[]>? missing;
            lock (m_lock)
            {
                missing = FindMissing(block.Length / 2);
                if (missing is null)
                {
                    Mix(block);
                    stereo = stereo[block.Length..];
                }
            }
            // Whoever starts or changes a sound meanwhile doesn't wait for a tune.
            _ = missing?.Value;
        }
    }

    /// <summary>Lets time pass without making the samples.</summary>
    public void Skip(double seconds)
    {
        lock (m_lock)
        {
            double samples = seconds * Rate;
            foreach (Voice voice in m_voices)
            {
                voice.Skip(samples);
            }
            FinishStep(samples);
        }
    }

    internal void Change(Voice voice, Action<Voice> change)
    {
        lock (m_lock)
        {
            change(voice);
        }
    }

    internal void Start(Voice voice, float delay)
    {
        lock (m_lock)
        {
            voice.Start(delay, voice.Loops ? 1 : Pitch(voice.Clip!, m_time + delay));
            if (!m_voices.Contains(voice))
            {
                m_voices.Add(voice);
            }
        }
    }

    private void Frame()
    {
        double now = Clock.RealTime;
        Output.Frame(this, now - m_lastRealTime);
        m_lastRealTime = now;
    }

    private void Mix(Span<short> block)
    {
        // The last block before a pause sinks to silence, and the first one after it rises.
        bool isHeard = !m_game.IsPaused;
        if (!isHeard && !m_wasHeard)
        {
            block.Clear();
            return;
        }
        Span<float> sum = m_sum.AsSpan(0, block.Length / 2);
        sum.Clear();
        foreach (Voice voice in m_voices)
        {
            voice.Share = 1 / MathF.Sqrt(CopiesOf(voice.Clip));
            voice.Mix(sum);
        }
        FinishStep(sum.Length);
        Write(sum, block);
        if (isHeard != m_wasHeard)
        {
            Fade(block, isRising: isHeard);
            m_wasHeard = isHeard;
        }
    }

    private Lazy<short[]>? FindMissing(int samples)
    {
        foreach (Voice voice in m_voices)
        {
            if (voice.FindMissing(samples) is { } piece)
            {
                return piece;
            }
        }
        return null;
    }

    private void FinishStep(double samples)
    {
        m_time += samples / Rate;
        m_voices.RemoveAll(static voice => !voice.IsPlaying && !voice.IsFading);
    }

    private int CopiesOf(SoundClip? clip)
    {
        int copies = 0;
        foreach (Voice voice in m_voices)
        {
            copies += voice.Clip == clip && voice.IsPlaying ? 1 : 0;
        }
        return Math.Max(1, copies);
    }

    private float Pitch(SoundClip clip, double at)
    {
        float pitch = 1 + clip.Variation * (m_chance.NextSingle() * 2 - 1);
        if (clip.ClimbWithin == 0)
        {
            return pitch;
        }
        Climb last = m_climbs.GetValueOrDefault(clip, new Climb(double.NegativeInfinity, 0, true));
        Climb next = last.Next(at, clip);
        m_climbs[clip] = next;
        int step = next.Step;
        int halfTones = step / s_scale.Length * 12 + s_scale[step % s_scale.Length];
        return pitch * MathF.Pow(2, halfTones / 12f);
    }

    private void Write(ReadOnlySpan<float> sum, Span<short> stereo)
    {
        float peak = 1;
        foreach (float sample in sum)
        {
            peak = Math.Max(peak, MathF.Abs(sample));
        }
        float allowed = Math.Min(1, Loudest / (peak * (1 + EchoVolume)));
        m_volume = Math.Min(m_volume, allowed);
        for (int i = 0; i < sum.Length; i++)
        {
            float echo = m_echo[m_echoPlace] * EchoVolume;
            m_echo[m_echoPlace] = sum[i];
            m_echoPlace = (m_echoPlace + 1) % EchoLength;
            m_volume = Math.Min(allowed, m_volume + LettingGo);
            stereo[i * 2] = Cut((sum[i] + echo) * m_volume);
            stereo[i * 2 + 1] = Cut((sum[i] - echo) * m_volume);
        }
    }

    private static void Fade(Span<short> stereo, bool isRising)
    {
        for (int i = 0; i < stereo.Length; i++)
        {
            stereo[i] = (short)(stereo[i] * (isRising ? i : stereo.Length - i) / stereo.Length);
        }
    }

    // The echo may still carry the peak of the last block.
    private static short Cut(float sample) => (short)Math.Clamp(sample, -Loudest, Loudest);

    /// <summary>Where a clip that is played again and again stands on the scale.</summary>
    private readonly record struct Climb(double At, int Step, bool IsRising)
    {
        /// <summary>Up the scale, and down again. A chain only rises, beyond its usual top if it must.</summary>
        public Climb Next(double at, SoundClip clip)
        {
            double pause = at - At;
            int most = Math.Max(1, clip.ClimbSteps);
            if (pause > clip.ClimbWithin)
            {
                return new Climb(at, 0, true);
            }
            if (pause is > ShortestChainPause and < LongestChainPause)
            {
                return new Climb(at, Math.Min(Step + 1, 2 * most), true);
            }
            bool isRising = Step == 0 || (IsRising && Step < most);
            return new Climb(at, Step + (isRising ? 1 : -1), isRising);
        }
    }
}
