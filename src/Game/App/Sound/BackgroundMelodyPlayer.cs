using Config;

namespace TavinWendle;

/// <summary>
/// The melody of a scene. It plays on while the next scenes want the same, and unheard while music is switched off.
/// </summary>
public sealed class BackgroundMelodyPlayer : Component
{
    private const float FadeSeconds = 0.7f;

    /// <summary>The band plays behind what the player does.</summary>
    private const float Volume = 0.7f;

    private AudioSource m_audio = null!;

    [Doc("The scene's melody. Where there is one with the world's name behind its own, that one plays.")]
    public SoundClip? Clip { get; set; }

    protected override void OnCreated()
    {
        BackgroundMelodyPlayer? other = Scene.FindAll<BackgroundMelodyPlayer>().FirstOrDefault(player => player != this);
        Clip = Clip is null ? null : Library.Current.Sound($"{Clip}_{LevelsController.Instance.CurrentWorldName}") ?? Clip;
        m_audio = GetComponent<AudioSource>() ?? Host.Add<AudioSource>();
        if (other is not null && other.m_audio.Clip?.Name == Clip?.Name)
        {
            Host.Destroy();
            return;
        }
        other?.Host.Destroy();
        m_audio.Clip = Clip;
        m_audio.Loops = true;
        m_audio.Volume = Volume;
        m_audio.FadeSeconds = FadeSeconds;
        FollowSetting();
        Host.Keep();
    }

    protected override void OnStarted()
    {
        this.Hear<ContainerContentChangedEvent>(OnContentChanged);
        m_audio.Play();
    }

    private void OnContentChanged(ContainerContentChangedEvent changed)
    {
        if (changed.Key == UMFields.MUSIC.Path)
        {
            FollowSetting();
        }
    }

    private void FollowSetting() => m_audio.Muted = !UserManager.Instance.GetValue(UMFields.MUSIC);
}
