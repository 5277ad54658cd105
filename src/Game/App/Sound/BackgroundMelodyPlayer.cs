using Config;

namespace TavinWendle;

/// <summary>
/// The melody of a scene. It plays on while the next scenes want the same, and unheard while music is switched off.
/// </summary>
public sealed class BackgroundMelodyPlayer : Component
{
    private AudioSource m_audio = null!;

    [Doc("The scene's melody.")]
    public SoundClip? Clip { get; set; }

    protected override void OnCreated()
    {
        BackgroundMelodyPlayer? other = Scene.FindAll<BackgroundMelodyPlayer>().FirstOrDefault(player => player != this);
        m_audio = GetComponent<AudioSource>() ?? Host.Add<AudioSource>();
        if (other is not null && other.m_audio.Clip?.Name == Clip?.Name)
        {
            Host.Destroy();
            return;
        }
        other?.Host.Destroy();
        m_audio.Clip = Clip;
        m_audio.Loops = true;
        FollowSetting();
        Host.Keep();
    }

    protected override void OnStarted()
    {
        EventDispatcher.Instance.AddListener<ContainerContentChangedEvent>(OnContentChanged);
        m_audio.Play();
    }

    protected override void OnDestroyed() => EventDispatcher.Instance.RemoveListener<ContainerContentChangedEvent>(OnContentChanged);

    private void OnContentChanged(ContainerContentChangedEvent changed)
    {
        if (changed.Key == UMFields.MUSIC.Path)
        {
            FollowSetting();
        }
    }

    private void FollowSetting() => m_audio.Muted = !UserManager.Instance.GetValue(UMFields.MUSIC);
}
