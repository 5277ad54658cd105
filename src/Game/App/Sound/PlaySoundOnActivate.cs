namespace TavinWendle;

/// <summary>Plays a sound when its object appears.</summary>
public sealed class PlaySoundOnActivate : Component
{
    [Doc("Clip id.")]
    public string SoundId { get; set; } = "";

    [Doc("From 0 to 1.")]
    public float Volume { get; set; } = 1;

    [Doc("Seconds until it starts.")]
    public float Delay { get; set; }

    [Doc("Each time the object is switched on.")]
    public bool IsPlayOnEnable { get; set; }

    [Doc("Once, when the object starts.")]
    public bool IsPlayOnStart { get; set; }

    public void Play() => GameSoundManager.PlaySound(SoundId, Volume, isLoop: false, Delay);

    protected override void OnStarted()
    {
        if (IsPlayOnStart)
        {
            Play();
        }
    }

    protected override void OnEnabled()
    {
        if (IsPlayOnEnable)
        {
            Play();
        }
    }
}

/// <summary>Clicks: its <see cref="Play"/> is called by the button.</summary>
public sealed class PlaySoundOnBtnClick : Component
{
    public void Play() => GameSoundManager.PlayButtonClickEffect();
}
