/*
 * Writes a translated word and, after it, dots that change in an endless round. OnEnabled prepares
 * the label the first time and starts the round; OnDisabled ends it and goes back to the first
 * step. InitAnimation has to run before InitLoadingLabel, which already shows a step from the
 * array that the former fills.
 */
namespace TavinWendle;

public enum BundleLoadingLabelMode
{
    RunningDots = 0,
    ColorDots = 1,
}

/// <summary>The word for loading with dots that move.</summary>
public sealed class BundleLoadingLabel : Component
{
    private const string DefaultKey = "dialog.miniMap.progress.message";

    /// <summary>
    /// Names this label's own round, so that killing it leaves other labels running.
    /// </summary>
    private readonly string m_animationId = UniqueAnimationId.Get();
    private string[] m_animationStrings = [];
    private float m_delay;
    private string m_baseText = "";
    private bool m_isInitialized;
    private IText? m_loadingLabel;

    [Doc("How the dots move.")]
    public BundleLoadingLabelMode Mode { get; set; }

    [Doc("Key of the word; the usual one if there is none.")]
    public string BaseTextKey { get; set; } = "";

    public void Init()
    {
        m_isInitialized = true;
        InitAnimation();
        InitLoadingLabel();
    }

    /// <summary>
    /// Mode is read only here, so a later change of it needs another call. Four steps of 0.5 make a
    /// round of 2, four of 0.3 one of 1.2.
    /// </summary>
    public void InitAnimation() => (m_animationStrings, m_delay) = Mode switch
    {
        BundleLoadingLabelMode.RunningDots => (new[] { "", ".", "..", "..." }, 0.5f),
        BundleLoadingLabelMode.ColorDots =>
            (["...", "<color=\"yellow\">.</color>..", ".<color=\"yellow\">.</color>.", "..<color=\"yellow\">.</color>"], 0.3f),
        _ => throw new InvalidOperationException($"there is no way {Mode} to move dots"),
    };

    public void InitLoadingLabel()
    {
        // Once the label is found, the word isn't translated again, even if BaseTextKey changes.
        if (m_loadingLabel is null)
        {
            m_baseText = Translate(BaseTextKey.Length == 0 ? DefaultKey : BaseTextKey);
            m_loadingLabel = GetComponent<IText>();
            Show(0);
        }
    }

    public void Animate()
    {
        // Without this, a second call would leave two rounds writing to the same label.
        KillAnimation();
        Sequence round = Tweens.Sequence(m_animationId);
        for (int i = 0; i < m_animationStrings.Length; i++)
        {
            // The lambda runs after the loop has ended. It would then see i as 4, past the end of
            // the four steps, so each one needs its own copy.
            int shown = i;
            round.Delay(m_delay).Then(() => Show(shown));
        }
        round.Loops(int.MaxValue);
    }

    public void KillAnimation()
    {
        // Before Init the array of steps is empty, and Show(0) would reach outside it.
        if (m_isInitialized)
        {
            Tweens.Kill(m_animationId);
            m_loadingLabel ??= GetComponent<IText>();
            Show(0);
        }
    }

    protected override void OnEnabled()
    {
        if (!m_isInitialized)
        {
            Init();
        }
        Animate();
    }

    protected override void OnDisabled() => KillAnimation();

    private void Show(int step)
    {
        if (m_loadingLabel is { } label)
        {
            label.Value = m_baseText + m_animationStrings[step];
        }
    }
}
