namespace TavinWendle;

/// <summary>Whether a clip starts while copies of it play.</summary>
public enum AudioPlayMode
{
    ForcePlay = 0,

    /// <summary>Not while one plays.</summary>
    SingleClip = 1,

    /// <summary>Not while one is in its first half.</summary>
    HalfLapping = 2,
}

/// <summary>Plays sounds by their ids, each copy on a source of its own. A scene has one player.</summary>
public sealed class AudioManager : Component
{
    private readonly List<AudioSource> m_audioSources = [];

    /// <summary>Nothing while no scene has a player.</summary>
    public static AudioManager? Instance => RunningGame.HasSingle<AudioManager>() ? RunningGame.Single<AudioManager>() : null;

    public void PlayClip(string id, float volume) => Play(id, false, AudioPlayMode.ForcePlay, 0, volume);

    public void PlayClip(string id, AudioPlayMode mode, float delay) => Play(id, false, mode, delay, 1);

    public void PlayClipLooped(string id, AudioPlayMode mode, float delay) => Play(id, true, mode, delay, 1);

    /// <summary>Plays the second clip when the first one ends, or at once if it doesn't play.</summary>
    public void PlayAfterClip(string id, string idToFollow, AudioPlayMode mode) =>
        Play(idToFollow, false, mode, GetAudioSource(id) is { Clip: { } clip } playing ? clip.Length - playing.Time : 0, 1);

    public void StopClip(string id)
    {
        foreach (AudioSource source in SourcesOf(id).ToArray())
        {
            source.Stop();
        }
    }

    public bool ClipIsPaying(string id) => GetAudioSource(id) is not null;

    public AudioSource? GetAudioSource(string id) => SourcesOf(id).FirstOrDefault();

    /// <summary>Starts unless more than so many copies play already, as loud as the source was used last.</summary>
    public void PlayClipLimit(string id, int limit)
    {
        if (FindClip(id) is { } clip && SourcesOf(id).Count() <= limit)
        {
            AudioSource source = FreeSource();
            source.Clip = clip;
            source.Loops = false;
            source.Play();
        }
    }

    public void PlayClipLimit(string id, float volume, float delay, int limit, float startTime)
    {
        if (FindClip(id) is { } clip && SourcesOf(id).Count() <= limit)
        {
            Start(clip, false, volume, delay, startTime);
        }
    }

    protected override void OnCreated()
    {
        if (Instance.Exists())
        {
            Host.Destroy();
            return;
        }
        RunningGame.SetSingle(this);
    }

    /// <summary>Who goes on before a fanfare is over still hears its last chord, softer and softer.</summary>
    protected override void OnDisabled()
    {
        const float SecondsOfRinging = 0.7f;
        foreach (AudioSource source in m_audioSources)
        {
            source.FadeSeconds = SecondsOfRinging;
        }
    }

    protected override void OnDestroyed()
    {
        if (Instance == this)
        {
            RunningGame.ForgetSingle<AudioManager>();
        }
    }

    private static SoundClip? FindClip(string id)
    {
        SoundClip? clip = TKAudioService.Instance.Manager?.GetAudioClipById(id);
        if (clip is null)
        {
            Log.Missing("[AudioManager]: clip not founded with uid: " + id);
        }
        return clip;
    }

    private IEnumerable<AudioSource> SourcesOf(string id) => m_audioSources.Where(source => source.IsPlaying && source.Clip?.Name == id);

    private void Play(string id, bool isLooped, AudioPlayMode mode, float delay, float volume)
    {
        if (FindClip(id) is not { } clip)
        {
            return;
        }
        bool isRefused = mode switch
        {
            AudioPlayMode.SingleClip => ClipIsPaying(id),
            AudioPlayMode.HalfLapping => SourcesOf(id).Any(source => source.Time / clip.Length < 0.5f),
            _ => false,
        };
        if (!isRefused)
        {
            Start(clip, isLooped, volume, delay, 0);
        }
    }

    private void Start(SoundClip clip, bool isLooped, float volume, float delay, float startTime)
    {
        AudioSource source = FreeSource();
        source.Clip = clip;
        source.Loops = isLooped;
        source.Volume = volume;
        source.Time = Math.Max(0, startTime);
        source.Play(Math.Max(0, delay));
    }

    private AudioSource FreeSource()
    {
        if (m_audioSources.Find(source => !source.IsPlaying) is { } free)
        {
            return free;
        }
        AudioSource added = new SceneObject("AudioSource", Host).Add<AudioSource>();
        m_audioSources.Add(added);
        return added;
    }
}
