/*
 * Splits the opening of a chest in two, so that a tap can come between. Animate brings the chest
 * forward, dims what is behind it and calls back when it has arrived; AnimateOpen then opens it,
 * and AnimateClose undoes the dimming and closes it. Animate has to run first, because it
 * remembers the parent that AnimateClose gives back to the sign.
 */
namespace TavinWendle;

/// <summary>The way of an event's chest: before everything else to the middle, and a sign below that asks for a tap.</summary>
public class SpecialEventRewardBoxViewAnimation : RewardBoxViewAnimation
{
    private const float FlightSeconds = 1;
    private const float FadeSeconds = 0.5f;
    private const float SecondsToOpen = 0.7f;
    private const float Length = 1.5f;

    private static readonly Vector3 s_belowChest = new(0, -300, 0);

    private SceneObject? m_tapToOpenParent;

    [Required, Doc("Dims everything behind the chest.")] public CanvasGroup FadeLayer { get; set; } = null!;
    [Required, Doc("Asks for a tap.")] public SceneObject TapToOpenAnchor { get; set; } = null!;

    /// <summary>
    /// The animator's object is what flies and grows; the component's own Host stays where it is.
    /// </summary>
    private SceneObject Chest => RewardBoxAnimator.Host;

    public override float Animate(Action? onComplete, float delay)
    {
        Vector3 middle = Camera.Main.Host.Position with { Z = Chest.Position.Z };
        // Over its neighbours.
        GetComponent<Canvas>()?.Order += 1;
        m_tapToOpenParent = TapToOpenAnchor.Parent;
        TapToOpenAnchor.Position = middle + s_belowChest;
        TapToOpenAnchor.Active = true;
        FadeLayer.Host.Active = true;
        FadeLayer.Host.Position = middle;
        FadeLayer.Alpha = 0;
        Fade(1);
        // Ready is triggered as the flight begins. The callback comes one second after the delay,
        // and the sign is hung under Host after that.
        Tweens.Sequence(this)
            .Delay(delay)
            .Then(Chest.MoveTo(middle, FlightSeconds).Ease(Ease.InOutSine))
            .At(delay, Chest.ScaleTo(new Vector3(OpenScale, OpenScale, 1), FlightSeconds).Ease(Ease.InOutSine))
            .At(delay, () => RewardBoxAnimator.SetTrigger("Ready"))
            .OnEnd(() =>
            {
                onComplete?.Invoke();
                TapToOpenAnchor.SetParent(Host, keepPlace: true);
            });
        return Length;
    }

    public virtual float AnimateOpen(Action? onComplete, float delay)
    {
        TapToOpenAnchor.Active = false;
        // However long it has waited for the tap.
        Screen.Expect(Chest);
        // Open is triggered here and not in Animate, and onComplete follows 0.7 seconds after it.
        Tweens.Sequence(this).Delay(delay).Then(() => RewardBoxAnimator.SetTrigger("Open")).Delay(SecondsToOpen).OnEnd(() => onComplete?.Invoke());
        return Length;
    }

    public override float AnimateClose(Action? onComplete, float delay)
    {
        TapToOpenAnchor.SetParent(m_tapToOpenParent, keepPlace: true);
        Fade(0);
        return base.AnimateClose(onComplete, delay);
    }

    private void Fade(float alpha)
    {
        // The fade carries the layer as its Id, so this ends an earlier one before the new one
        // starts. Otherwise a quick close would have two fades pulling at the same alpha.
        Tweens.Kill(FadeLayer);
        FadeLayer.FadeTo(alpha, FadeSeconds).Id(FadeLayer);
    }
}
