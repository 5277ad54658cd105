namespace TavinWendle;

public enum SpinEffect2SoundWhenAnimationStarts
{
    Repair = 0,
    Spin = 1,
    NoSound = 2,
}

public enum SpinEffect2SoundWhenAnimationCompleted
{
    RepairCongrats = 0,
    WinEpic = 1,
    NoSound = 2,
}

/// <summary>
/// Celebrates a repair: what was spent circles the object, is drawn into it and vanishes in a flash, in which the owner
/// shows the new look.
/// </summary>
public partial class SpinEffect2 : Component
{
    private TouchCameraControl? m_scrollToDisableTouch;
    private IDisposable? m_inputHold;

    [Doc("One icon circles for each of them.")]
    public List<CurrencyType> Items { get; set; } = [];

    [Doc("What they circle. Without it, this object.")]
    public SceneObject? Center { get; set; }

    [Doc("Effects that begin with the circling.")]
    public List<string> DustParticles { get; set; } = [];

    [Doc("Effects of the flash.")]
    public List<string> FlashParticles { get; set; } = [];

    [Doc("An effect that follows each icon.")]
    public string TrailParticle { get; set; } = "";

    [Doc("The sound at the start.")]
    public SpinEffect2SoundWhenAnimationStarts SoundOnStart { get; set; }

    [Doc("The sound of the flash.")]
    public SpinEffect2SoundWhenAnimationCompleted SoundOnComplete { get; set; }

    [Doc("Seconds in which an icon appears.")]
    public float FadeTime { get; set; } = 1;

    [Doc("Units between the centre and the icons.")]
    public float OrbitHeight { get; set; } = 200;

    [Doc("Seconds from the centre out to the orbit.")]
    public float OrbitTime { get; set; } = 0.8f;

    [Doc("Full turns in each of the two laps.")]
    public int LoopsCount { get; set; } = 1;

    [Doc("Seconds of a lap.")]
    public float LoopTime { get; set; } = 1.2f;

    [Doc("Seconds between two icons.")]
    public float SpawnDelay { get; set; } = 0.1f;

    [Doc("Full turns while they are drawn in.")]
    public int CollapseLoopsCount { get; set; } = 1;

    [Doc("Seconds from the orbit back to the centre.")]
    public float CollapseTime { get; set; } = 0.5f;

    [Doc("Seconds of the last turn.")]
    public float CollapseLoopTime { get; set; } = 1.2f;

    [Doc("Seconds of the last turn before they are drawn in.")]
    public float CollapseDelay { get; set; } = 0.8f;

    [Doc("Seconds between the flash and the end.")]
    public float DelayBeforeEndCallback { get; set; } = 3;

    public bool IsUpdateSortingOrder { get; set; }
    public int CurrentSoritngOrder { get; set; }
    public string CurrentSortingLayer { get; set; } = Layers.Default;

    private float Interval => CollapseDelay + CollapseTime + (2 * LoopsCount * LoopTime);

    /// <summary>Effects made from now on lie in that layer, in that order.</summary>
    public virtual void UpdateSorting(string sortingLayer, int sortingOrder)
    {
        IsUpdateSortingOrder = true;
        CurrentSortingLayer = sortingLayer;
        CurrentSoritngOrder = sortingOrder;
    }

    /// <summary>To look at it.</summary>
    public void DebugRun() => Run();

    public void Run(Action? onTimeToRunTransition = null, Action? onEndCallback = null, Action? onStartCallbackExplosion = null)
    {
        ToggleScroll(false);
        Animate(MakeIcons(), onTimeToRunTransition, onEndCallback, onStartCallbackExplosion);
    }

    protected override void OnCreated() => Center ??= Host;

    protected override void OnStarted() => m_scrollToDisableTouch = Scene.Find<TouchCameraControl>();

    protected virtual void PlaySoundOnAnimate()
    {
        switch (SoundOnStart)
        {
            case SpinEffect2SoundWhenAnimationStarts.Repair: GameSoundManager.PlayBuildObjectEffect(); break;
            case SpinEffect2SoundWhenAnimationStarts.Spin: GameSoundManager.PlayBuildObjectSpinEffect(); break;
            case SpinEffect2SoundWhenAnimationStarts.NoSound: break;
            default: throw new ArgumentOutOfRangeException(nameof(PlaySoundOnAnimate));
        }
    }

    protected virtual void PlaySoundOnAnimateFinal()
    {
        GameSoundManager.StopBuildObjectEffects();
        switch (SoundOnComplete)
        {
            case SpinEffect2SoundWhenAnimationCompleted.RepairCongrats: GameSoundManager.PlayCongratulateEffect(); break;
            case SpinEffect2SoundWhenAnimationCompleted.WinEpic: GameSoundManager.PlayWinEpic(0); break;
            case SpinEffect2SoundWhenAnimationCompleted.NoSound: break;
            default: throw new ArgumentOutOfRangeException(nameof(PlaySoundOnAnimateFinal));
        }
    }

    // On a map the player may look around while the rest waits.
    private void ToggleScroll(bool isEnabled)
    {
        if (m_scrollToDisableTouch is not null)
        {
            m_inputHold?.Dispose();
            m_inputHold = isEnabled ? null : this.HoldInput();
            m_scrollToDisableTouch.ForceEnableTouch = !isEnabled;
        }
    }
}
