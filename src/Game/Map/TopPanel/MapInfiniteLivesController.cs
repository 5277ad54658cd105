namespace TavinWendle;

/// <summary>
/// How long no life is taken. After a present it shows the time before it, and counts up when the present has landed.
/// </summary>
public sealed class MapInfiniteLivesController : Component
{
    private const float TickSeconds = 0.25f;
    private const float CountSeconds = 1.5f;
    private const int MostSteps = 30;

    private readonly string m_animationId = UniqueAnimationId.Get();
    private int m_lastRealRemainingSeconds = -1;
    private bool m_isCountingInProgress;

    [Required, Doc("The time.")]
    public Text LblTimer { get; set; } = null!;

    private static long Remaining => LifeController.Instance.GetRemainingInfiniteLivesTime();

    public void RunTimerAnimation() => Tweens.Sequence(m_animationId).Then(UpdateData).Delay(TickSeconds).Loops(Tween.Endless);

    public void KillAll()
    {
        Tweens.Kill(m_animationId);
        m_isCountingInProgress = false;
    }

    /// <summary>Counts up by what was added. At the end the real time follows what is shown.</summary>
    public void StartHackedAnimation(int secondsToAdd)
    {
        if (m_isCountingInProgress)
        {
            return;
        }
        KillAll();
        m_isCountingInProgress = true;
        m_lastRealRemainingSeconds = Clamp((long)m_lastRealRemainingSeconds - secondsToAdd);
        SetLabelTo(m_lastRealRemainingSeconds);
        int steps = Math.Min(secondsToAdd, MostSteps);
        Sequence counting = Tweens.Sequence(m_animationId);
        for (int i = 1; i < steps; i++)
        {
            int shown = m_lastRealRemainingSeconds + i * (secondsToAdd / steps);
            counting.Delay(CountSeconds / steps).Then(() => SetLabelTo(shown));
        }
        counting.OnEnd(() =>
        {
            int end = Clamp((long)m_lastRealRemainingSeconds + secondsToAdd);
            SetLabelTo(end);
            LifeController.Instance.AdjustInfiniteLivesTimerBySeconds((int)(end - Remaining));
            RunTimerAnimation();
        });
    }

    public void SetLabelTo(int seconds)
    {
        TimeSpan time = TimeSpan.FromSeconds(Math.Max(0, seconds));
        LblTimer.Value = $"{time.Hours:00}:{time.Minutes:00}:{time.Seconds:00}";
    }

    public void UpdateData() => SetLabelTo(Clamp(Remaining));

    protected override void OnEnabled() => RunTimerAnimation();

    protected override void OnStarted()
    {
        SetLabelTo(0);
        this.Hear<UpdateResourceValueEvent>(OnUpdateResourceValue, ListnerPriority.Low);
    }

    protected override void OnDisabled() => KillAll();

    private static int Clamp(long seconds) => (int)Math.Clamp(seconds, 0, int.MaxValue);

    private void OnUpdateResourceValue(UpdateResourceValueEvent e)
    {
        if (e is { Currency: CurrencyType.InfiniteLives, IsFromRewardAnimation: false, Delta: > 0 })
        {
            m_lastRealRemainingSeconds = Clamp(Remaining);
            Tweens.Kill(m_animationId);
            SetLabelTo(m_lastRealRemainingSeconds - e.Delta);
        }
    }
}
