/*
 * Animates the icon of a strength bar and the light behind it. ShowDone starts a long pulse,
 * ShowUnDone brings both back to size 1, and a rise in value gives the icon one short swell.
 * IsDoneShowed guards the first two against a repeated call, and each of the three kills the
 * running sequence before it starts its own.
 */
namespace TavinWendle;

/// <summary>The strength of a blizzard. When it is full, the icon pulses until the storm breaks loose.</summary>
public sealed class BlizzardProgressBarView : TargetUIObjectCommon
{
    private const float Swollen = 1.4f;
    private const float ShineSwollen = Swollen * 1.2f;

    // One for all blizzards: only the one that changed last pulses.
    private const string iconAnimationId = nameof(BlizzardProgressBarView);

    [Required, Doc("Light behind the icon.")]
    public SceneObject IconShine { get; set; } = null!;

    public override void ShowDone()
    {
        if (IsDoneShowed)
        {
            return;
        }
        IsDoneShowed = true;
        Tweens.Kill(iconAnimationId);
        // Both grow for 0.3 s and shrink for 0.6 s; 10000 rounds of 0.9 s last two and a half
        // hours.
        Tweens.Sequence(iconAnimationId)
            .At(0, Ico!.Host.ScaleTo(Swollen, 0.3f).Ease(Ease.Linear)).At(0, IconShine.ScaleTo(ShineSwollen, 0.3f).Ease(Ease.Linear))
            .At(0.3f, Ico.Host.ScaleTo(1, 0.6f).Ease(Ease.Linear)).At(0.3f, IconShine.ScaleTo(1, 0.6f).Ease(Ease.Linear))
            .Loops(10000);
    }

    protected override void ShowUnDone()
    {
        if (!IsDoneShowed)
        {
            return;
        }
        IsDoneShowed = false;
        Tweens.Kill(iconAnimationId);
        Tweens.Sequence(iconAnimationId)
            .Then(Ico!.Host.ScaleTo(1, 0.25f).Ease(Ease.InOutSine))
            .With(IconShine.ScaleTo(1, 0.25f).Ease(Ease.InOutSine));
    }

    protected override void AnimateIconOnUpdate(int currentValue, int prevValue, int targetValue)
    {
        // A fall or an equal value leaves a running sequence alone.
        if (prevValue < currentValue)
        {
            Tweens.Kill(iconAnimationId);
            Tweens.Sequence(iconAnimationId)
                .Then(Ico!.Host.ScaleTo(1.3f, 0.15f).Ease(Ease.InSine))
                .Then(Ico.Host.ScaleTo(1, 0.3f).Ease(Ease.OutSine));
        }
    }

    protected override void PlaySoundOnComplete() { }
}
