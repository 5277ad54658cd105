/*
 * Gives CountingBar a look with an icon, a label such as 3/5 and two images for a reached target.
 * ProgressBarPercent turns the share into either the fill of a picture or a width. Init sets the
 * two images to match the starting value and hands on to the base class. After an animated update
 * has filled the bar, the base class calls ShowDone, which hands both images to DoneMark.
 */
namespace TavinWendle;

/// <summary>A value out of a maximum, with an icon and perhaps a sign that it is reached.</summary>
public class TargetUIObjectCommon : CountingBar
{
    private float progressBarPercent;

    [Doc("The bar grows with the value instead of laying bare what is reached.")]
    public bool IsInverseProgressBarWight { get; set; }

    [Doc("The picture of the bar is filled instead of changing its width.")]
    public bool IsFilledProgressBarImage { get; set; }

    [Doc("Laid over the bar when the value is reached.")]
    public Image? ProgressBarDone { get; set; }

    [Doc("The sign that the value is reached.")]
    public Image? IconDone { get; set; }

    [Doc("Words instead of numbers when the value is reached.")]
    public bool LabelToCustomTextOnFull { get; set; }

    [Doc("Those words.")]
    public string LabelToCustomTextOnFullId { get; set; } = "common.label.full";

    /// <summary>
    /// Read only when ProgressBarPercent is set, so a new value shows with the next change of the
    /// share.
    /// </summary>
    [Doc("How much of the picture a full bar fills.")]
    public float ProgressBarPercentOffset { get; set; } = 1;

    public override float ProgressBarPercent
    {
        get => progressBarPercent;
        set
        {
            // Clamped first, so a value above its target does not draw beyond a full bar.
            progressBarPercent = Math.Clamp(value, 0, 1);
            if (IsFilledProgressBarImage)
            {
                // Half a share with an offset of 0.64 fills 0.32 of the picture.
                ProgressBar.Fill = progressBarPercent * ProgressBarPercentOffset;
                return;
            }
            UiRect box = ProgressBar.Host.Rect!;
            // At a share of 0.25 and a width of 100 the bar is 75 wide, or 25 with
            // IsInverseProgressBarWight.
            box.Size = box.Size with { X = ProgressBarWight * (IsInverseProgressBarWight ? progressBarPercent : 1 - progressBarPercent) };
        }
    }

    public override void Init(float currentProgress, float maxProgress)
    {
        // Lets ShowDone run again for the new goal. The base class sets the bar without animation
        // here and does not reach ShowDone, so a goal already met needs its images set in this
        // method.
        IsDoneShowed = false;
        if (IconDone is { } icon && ProgressBarDone is { } bar)
        {
            ResetDone(icon, currentProgress >= maxProgress);
            ResetDone(bar, currentProgress >= maxProgress);
        }
        base.Init(currentProgress, maxProgress);
    }

    public virtual void UpdateProgressWithAnimation(int currentValue, int targetValue, bool isAnimate) =>
        UpdateProgressBar(currentValue, targetValue, isAnimate, 0);

    /// <summary>
    /// Takes iconUid as a texture path, where TargetUIObjectBuffDuration takes it as the id of a
    /// sprite. The loader is added on first use.
    /// </summary>
    public override void UpdateIcon(string iconUid)
    {
        if (Ico is not null)
        {
            (Ico.GetComponent<ImageLoader>() ?? Ico.Host.Add<ImageLoader>()).TexturePath = iconUid;
        }
    }

    /// <summary>
    /// Also called for each number on the way of a count, so the words appear only when the count
    /// has reached the target.
    /// </summary>
    public override string CreateTextForProgressbar(int currentValue, int targetValue) =>
        LabelToCustomTextOnFull && currentValue >= targetValue ? Translate(LabelToCustomTextOnFullId) : $"{currentValue}/{targetValue}";

    public virtual void HideDoneCheckmark(bool isAnimate, float duration)
    {
        if (IconDone is not { } icon)
        {
            return;
        }
        // A sign that is half faded or less is cleared at once, as there is little left to fade.
        if (isAnimate && icon.Alpha > 0.5f)
        {
            Tweens.Sequence(ANIMATION_ID_PROGRESSBAR).Then(icon.FadeTo(0, duration));
        }
        else
        {
            icon.Alpha = 0;
        }
    }

    public override void ShowDone()
    {
        // Set before the images are looked at, so a bar without them counts as done as well.
        IsDoneShowed = true;
        if (IconDone is not { } icon || ProgressBarDone is not { } bar)
        {
            return;
        }
        Tweens.Sequence(ANIMATION_ID_PROGRESSBAR).Delay(0.3f);
        DoneMark.Show(icon, bar, withSound: true);
    }

    /// <summary>With a sign the sound comes together with the sign.</summary>
    protected override void PlaySoundOnComplete()
    {
        if (IconDone is null && ProgressBarDone is null)
        {
            GameSoundManager.PlayTargetCompleteEffect();
        }
    }

    /// <summary>
    /// Fill checks Ico before it calls this, and Ico! relies on that.
    /// </summary>
    protected override void AnimateIconOnUpdate(int currentValue, int prevValue, int targetValue) =>
        Tweens.Sequence(ANIMATION_ID_PROGRESSBAR).Then(Ico!.Host.ScaleTo(1.2f, 0.5f).Ease(Ease.OutBack));

    private void ResetDone(Image image, bool isDone)
    {
        // Only a sign that can be seen and no longer holds is faded out. Otherwise the alpha is
        // set directly, to 1 for a goal already met.
        if (!isDone && image.Alpha > 0.5f)
        {
            Tweens.Sequence(ANIMATION_ID_PROGRESSBAR).Then(image.FadeTo(0, 0.5f));
        }
        else
        {
            image.Alpha = isDone ? 1 : 0;
        }
    }
}
