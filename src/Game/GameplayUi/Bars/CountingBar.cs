/*
 * Drives a progress bar and its label from a value and a target, and leaves the look to derived
 * classes. Init and UpdateProgress both lead to UpdateProgressBar, which either sets everything at
 * once or starts three things: the label counts through Counter, Fill moves ProgressBarPercent,
 * and a sound follows if the target has just been reached. When the filling ends, ShowDone is
 * called if the target is reached and IsDoneShowed is not set.
 */
namespace TavinWendle;

/// <summary>A bar with a label that counts to each new value.</summary>
public abstract class CountingBar : Component, IDefaultProgressBar
{
    private const float SecondsOfBar = 0.5f;
    private const float SecondsBeforeSound = 0.25f;

    private protected readonly string ANIMATION_ID_PROGRESSBAR = UniqueAnimationId.Get();

    /// <summary>
    /// Where the next count of the label starts. Fill sets it, so it holds the value of the last
    /// animated update.
    /// </summary>
    private int m_prevCurrentValue;
    private bool m_isMissionCompleted;

    [Required, Doc("The bar.")]
    public Image ProgressBar { get; set; } = null!;

    [Doc("Width of the bar in units, where its width shows the value.")]
    public float ProgressBarWight { get; set; } = 100;

    [Doc("The icon beside the bar.")]
    public Image? Ico { get; set; }

    [Doc("The label.")]
    public Text? Text { get; set; }

    /// <summary>The share that is shown.</summary>
    public abstract float ProgressBarPercent { get; set; }

    /// <summary>
    /// Set by ShowDone in the derived bars, so that later updates of a full bar do not call it
    /// again.
    /// </summary>
    private protected bool IsDoneShowed { get; set; }

    private protected CountUp Counter { get; } = new();

    public virtual void Init(float currentProgress, float maxProgress) =>
        UpdateProgressBar((int)currentProgress, (int)maxProgress, false, 0);

    public virtual void UpdateProgress(float currentProgress, float maxProgress) =>
        UpdateProgressBar((int)currentProgress, (int)maxProgress, true, 0);

    public virtual void UpdateText(string value) => Text?.Value = value;

    public abstract void UpdateIcon(string iconUid);

    public abstract string CreateTextForProgressbar(int currentValue, int targetValue);

    public virtual void UpdateProgressBar(int currentValue, int targetValue, bool animated, float delay)
    {
        float share = (float)currentValue / targetValue;
        // Has to be worked out before the next line overwrites the flag. Going from 3 to 5 out of
        // 5 sounds, going on to 6 does not.
        bool playSound = !m_isMissionCompleted && currentValue >= targetValue;
        m_isMissionCompleted = currentValue >= targetValue;
        if (!m_isMissionCompleted)
        {
            ShowUnDone();
        }
        if (!animated)
        {
            ProgressBarPercent = share;
            // A count still running would write over the text set below.
            Counter.Stop();
            UpdateText(CreateTextForProgressbar(currentValue, targetValue));
            return;
        }
        // Comes before Fill, which replaces the value that the count starts from.
        UpdateTextDataWithAnimation(currentValue, targetValue, 0);
        // The delay holds back the sound, not the filling. With a delay of 0 the sound comes
        // halfway through the half second of filling.
        Tweens.Sequence(ANIMATION_ID_PROGRESSBAR)
            .Then(() => Fill(share, currentValue, targetValue))
            .Delay(delay + SecondsBeforeSound)
            .Then(() =>
            {
                if (playSound && this.Exists())
                {
                    PlaySoundOnComplete();
                }
            });
    }

    /// <summary>The label counts to the new value.</summary>
    public virtual void UpdateTextDataWithAnimation(int rewardValue, int targetValue, float startDelay)
    {
        int shown = m_prevCurrentValue;
        // A change of less than 2 has no numbers between to count through, and a value of 0 or
        // less is shown at once too.
        if (Math.Abs(shown - rewardValue) < 2 || rewardValue <= 0)
        {
            Counter.Stop();
            UpdateText(CreateTextForProgressbar(rewardValue, targetValue));
            return;
        }
        Counter.Run(this, shown, rewardValue, startDelay, now => UpdateText(CreateTextForProgressbar(now, targetValue)));
    }

    public virtual void ShowDone() { }

    protected virtual void ShowUnDone() { }

    protected virtual void PlaySoundOnComplete() { }

    protected virtual void AnimateIconOnUpdate(int currentValue, int prevValue, int targetValue) { }

    private void Fill(float share, int currentValue, int targetValue)
    {
        if (!this.Exists())
        {
            return;
        }
        int previous = m_prevCurrentValue;
        m_prevCurrentValue = currentValue;
        Tweens.Value(ProgressBarPercent, share, SecondsOfBar, now => ProgressBarPercent = now).Id(ANIMATION_ID_PROGRESSBAR).OnEnd(() =>
        {
            // Asks for the state at the end of the filling, so a bar that has dropped below its
            // target in the meantime shows no sign.
            if (m_isMissionCompleted && !IsDoneShowed && this.Exists())
            {
                ShowDone();
            }
        });
        if (Ico is not null)
        {
            AnimateIconOnUpdate(currentValue, previous, targetValue);
        }
    }
}
