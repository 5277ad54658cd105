namespace TavinWendle.Engine;

/// <summary>Plays one clip at a time.</summary>
public sealed class AudioSource : Component
{
    private readonly Voice m_voice = new();

    [Doc("The sound that it plays.")]
    public SoundClip? Clip
    {
        get => m_voice.Clip;
        set => Mixer.Current.Change(m_voice, voice => voice.Load(value));
    }

    [Doc("How loud it is, 0 to 1.")]
    public float Volume
    {
        get => m_voice.Volume;
        set => Mixer.Current.Change(m_voice, voice => voice.Volume = Math.Clamp(value, 0, 1));
    }

    [Doc("Begins again at its end.")]
    public bool Loops
    {
        get => m_voice.Loops;
        set => Mixer.Current.Change(m_voice, voice => voice.Loops = value);
    }

    [Doc("Plays on unheard.")]
    public bool Muted
    {
        get => m_voice.IsMuted;
        set => Mixer.Current.Change(m_voice, voice => voice.IsMuted = value);
    }

    [Doc("Seconds that it takes to get loud or silent.")]
    public float FadeSeconds
    {
        get => m_voice.FadeSeconds;
        set => Mixer.Current.Change(m_voice, voice => voice.FadeSeconds = value);
    }

    /// <summary>From the call that starts it to the end of the clip, a delay included.</summary>
    public bool IsPlaying => m_voice.IsPlaying;

    /// <summary>Seconds from the beginning of the clip. It can be set before it plays.</summary>
    public float Time
    {
        get => m_voice.Time;
        set => Mixer.Current.Change(m_voice, voice => voice.Time = value);
    }

    /// <summary>Starts from where <see cref="Time"/> stands, after so many seconds.</summary>
    public void Play(float delay = 0)
    {
        if (IsActive && Clip is not null)
        {
            Mixer.Current.Start(m_voice, delay);
        }
    }

    public void Stop() => Mixer.Current.Change(m_voice, static voice => voice.Stop());

    protected override void OnDisabled() => Stop();
}
