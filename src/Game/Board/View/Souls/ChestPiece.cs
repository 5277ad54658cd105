/*
 * Shows a chest's keys on a progress bar, shakes it while the bar is full and cross-fades to the
 * open chest. Setting CurrentLevel or MaxLevel refreshes the bar, and OnFrame reads the bar to
 * decide on shaking. The two Animate methods hand their tweens the caller's id, so that the caller
 * can stop them.
 */
namespace TavinWendle;

/// <summary>A chest that collects keys. When it has them all, it shakes until it is opened.</summary>
public sealed class ChestPiece : SoulController, IPiecePreview
{
    private const float SecondsToOpen = 0.5f;
    private const float SecondsToFade = 1;

    private int m_currentLevel;
    /// <summary>
    /// With 0 an empty chest would count as full and shake.
    /// </summary>
    private int m_maxLevel = 1;
    private float m_currentPhase;

    [Required, Doc("The keys that it has.")]
    public GrowingProgressController Progress { get; set; } = null!;

    [Doc("Shakes it.")]
    public Animator? Animator { get; set; }

    [Required, Doc("The closed chest.")]
    public SpriteRenderer ClosedSprite { get; set; } = null!;

    [Required, Doc("The open chest.")]
    public SpriteRenderer OpenedSprite { get; set; } = null!;

    [Doc("Shortest time between two shakes.")]
    public float MinPhase { get; set; } = 2;

    [Doc("Longest time between two shakes.")]
    public float MaxPhase { get; set; } = 3;

    public int CurrentLevel
    {
        get => m_currentLevel;
        set
        {
            m_currentLevel = value;
            Refresh();
        }
    }

    public int MaxLevel
    {
        get => m_maxLevel;
        set
        {
            m_maxLevel = value;
            Refresh();
        }
    }

    public void Refresh()
    {
        // Max goes first, because Progress is clamped to it. The unclamped level is kept here:
        // level 3 set while the maximum is 1 shows 1/1, and 3/5 once the maximum is 5.
        Progress.Max = m_maxLevel;
        Progress.Progress = m_currentLevel;
    }

    public void AnimateOpen(int animationId)
    {
        Progress.Host.Active = false;
        OpenedSprite.Host.Active = true;
        OpenedSprite.Alpha = 0;
        OpenedSprite.FadeTo(1, SecondsToOpen).Id(animationId);
        ClosedSprite.FadeTo(0, SecondsToOpen).Id(animationId);
    }

    public void AnimateDisappear(int animationId) => OpenedSprite.FadeTo(0, SecondsToFade).Id(animationId);

    public void EnablePreviewMode() => Progress.Host.Active = false;

    protected override void OnStarted()
    {
        Animator?.Enabled = false;
        // Zero lets the first shake come in the first frame with a full bar.
        m_currentPhase = 0;
        Refresh();
    }

    protected override void OnFrame()
    {
        if (Progress.Progress < Progress.Max || Animator is not { } shake)
        {
            return;
        }
        m_currentPhase -= Clock.Step;
        if (m_currentPhase <= 0)
        {
            shake.Enabled = true;
            shake.Rebind();
            m_currentPhase = RandomUtils.FloatRange(MinPhase, MaxPhase);
        }
    }
}
