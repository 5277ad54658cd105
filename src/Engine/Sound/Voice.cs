namespace TavinWendle.Engine;

/// <summary>One clip on its way through the mixer.</summary>
internal sealed class Voice
{
    /// <summary>Silence to full takes at least this long, so that nothing clicks.</summary>
    private const float ShortestFade = 0.005f;

    private Tape? m_tape;
    private double m_place;
    private double m_wait;
    private float m_gain;

    public SoundClip? Clip { get; private set; }
    public float Volume { get; set; } = 1;
    public bool Loops { get; set; }
    public bool IsMuted { get; set; }

    /// <summary>Seconds from silence to full loudness and back.</summary>
    public float FadeSeconds { get; set => field = Math.Max(ShortestFade, value); } = ShortestFade;

    /// <summary>Copies of one clip share their loudness.</summary>
    public float Share { get; set; } = 1;

    public bool IsPlaying { get; private set; }

    /// <summary>Stopped, but not silent yet.</summary>
    public bool IsFading => !IsPlaying && m_gain > 0;

    public float Time
    {
        get => Clip is null ? 0 : (float)(m_place / Clip.Rate);
        set => m_place = Clip is null ? 0 : Math.Clamp((double)value * Clip.Rate, 0, Math.Max(0, Clip.SampleCount - 1));
    }

    private double Step { get; set; }

    public void Load(SoundClip? clip)
    {
        if (Clip != clip)
        {
            IsPlaying = false;
            m_gain = 0;
            m_place = 0;
            Clip = clip;
            m_tape = clip?.Tune is { } tune ? new Tape(tune) : null;
            // The beginning is unpacked until it starts.
            FindMissing(0);
        }
    }

    public void Start(float delay, float pitch)
    {
        IsPlaying = true;
        m_wait = Math.Max(0, delay) * Mixer.Rate;
        Step = (double)Clip!.Rate / Mixer.Rate * pitch;
        // Clips begin softly by themselves; one that starts in the middle must not click.
        m_gain = m_place > 0 ? 0 : Target;
    }

    public void Stop()
    {
        if (IsPlaying)
        {
            IsPlaying = false;
            m_gain = m_wait > 0 ? 0 : m_gain;
        }
        if (m_gain == 0)
        {
            m_place = 0;
        }
    }

    /// <summary>The piece of a tune without which so many samples can't be mixed yet, if there is one. It is on its way.</summary>
    public Lazy<short[]>? FindMissing(int samples) => m_tape?.FindMissing((int)m_place, (int)(samples * Step) + 2);

    /// <summary>Adds the next samples to what is there.</summary>
    public void Mix(Span<float> sum)
    {
        int first = Wait(sum.Length);
        float smoothing = 1 / (FadeSeconds * Mixer.Rate);
        int length = Clip!.SampleCount;
        for (int i = first; i < sum.Length; i++)
        {
            if (m_place >= length && !Wrap(length))
            {
                return;
            }
            float target = IsPlaying ? Target : 0;
            m_gain = target > m_gain ? Math.Min(target, m_gain + smoothing) : Math.Max(target, m_gain - smoothing);
            if (m_gain == 0 && !IsPlaying)
            {
                m_place = 0;
                return;
            }
            int at = (int)m_place;
            float sample = SampleAt(at);
            float next = at + 1 < length ? SampleAt(at + 1) : Loops ? SampleAt(0) : 0;
            float share = (float)(m_place - at);
            sum[i] += (sample + (next - sample) * share) * m_gain;
            m_place += Step;
        }
    }

    /// <summary>Moves on unheard.</summary>
    public void Skip(double samples)
    {
        if (!IsPlaying)
        {
            m_gain = 0;
            m_place = 0;
            return;
        }
        double waited = Math.Min(m_wait, samples);
        m_wait -= waited;
        m_place += (samples - waited) * Step;
        while (IsPlaying && m_place >= Clip!.SampleCount)
        {
            Wrap(Clip.SampleCount);
        }
    }

    private float Target => IsMuted ? 0 : Volume * Share;

    private short SampleAt(int place) => m_tape is null ? Clip!.SampleAt(place) : m_tape[place];

    private int Wait(int samples)
    {
        int waited = (int)Math.Min(Math.Ceiling(m_wait), samples);
        m_wait = Math.Max(0, m_wait - waited);
        return waited;
    }

    /// <summary>At the end of the clip: false if that was all.</summary>
    private bool Wrap(int length)
    {
        if (Loops && IsPlaying && length > 0)
        {
            m_place -= length;
            return true;
        }
        IsPlaying = false;
        m_place = 0;
        m_gain = 0;
        return false;
    }
}
