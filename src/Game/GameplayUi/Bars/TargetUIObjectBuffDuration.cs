/*
 * Shows a CountingBar the other way round, as what is left: at 30 of 120 with a width of 100 the
 * bar is 75 wide and the label says 90.
 */
namespace TavinWendle;

/// <summary>Counts down: the label says what remains, and the bar shrinks.</summary>
public class TargetUIObjectBuffDuration : CountingBar
{
    private float progressBarPercent;

    [Doc("Played when nothing remains.")]
    public string SoundOnComplete { get; set; } = "target";

    public override float ProgressBarPercent
    {
        get => progressBarPercent;
        set
        {
            progressBarPercent = value;
            UiRect box = ProgressBar.Host.Rect!;
            // Past the target the width stays at 0 instead of turning negative.
            box.Size = box.Size with { X = ProgressBarWight * (1 - Math.Clamp(value, 0, 1)) };
        }
    }

    public override void UpdateIcon(string iconUid) => Ico?.Sprite = IconManager.Instance.GetSpriteById(iconUid);

    public override string CreateTextForProgressbar(int currentValue, int targetValue) => $"{Math.Max(0, targetValue - currentValue)}";

    /// <summary>
    /// Called when the filling ends; while the flag stays set, CountingBar does not call it again.
    /// </summary>
    public override void ShowDone()
    {
        IsDoneShowed = true;
        Tweens.Sequence(ANIMATION_ID_PROGRESSBAR).Delay(0.3f);
    }

    protected override void PlaySoundOnComplete() => GameSoundManager.PlaySound(SoundOnComplete);
}
