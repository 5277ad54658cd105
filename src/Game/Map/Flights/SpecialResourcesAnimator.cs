namespace TavinWendle;

/// <summary>
/// Shows how something that the story hands over gets to where it is needed: it rises, travels there and pops, and the
/// camera goes along.
/// </summary>
public class SpecialResourcesAnimator : Component
{
    private const float RiseSeconds = 1.3f;
    private const float TravelSeconds = 0.8f;

    private static readonly Vector3 s_rise = new(0, 100, 0);

    [Required, Doc("The icon begins here.")]
    public SceneObject Start { get; set; } = null!;

    [Required, Doc("It goes there.")]
    public SceneObject Finish { get; set; } = null!;

    [Doc("What flies.")]
    public CurrencyType Currency { get; set; }

    [Required, Doc("The icon hangs here.")]
    public Canvas CanvasImage { get; set; } = null!;

    [Doc("The sails of the windmill fly themselves.")]
    public SceneObject? ImageBlade { get; set; }

    public virtual void PlayAnimation(Action? onCompleteCallback) =>
        Perform(Currency == CurrencyType.SpecialWindMillBlades && ImageBlade.Exists() ? FlyBlade(ImageBlade, onCompleteCallback) : FlyIcon(onCompleteCallback));

    private IEnumerable<Wait> FlyBlade(SceneObject blade, Action? onComplete)
    {
        const float UntilTold = 0.1f;
        Later(0.3f, FollowWithCamera);
        blade.MoveBy(s_rise, RiseSeconds).Ease(Ease.OutExpo);
        yield return Wait.Seconds(RiseSeconds);
        blade.MoveTo(Finish.Position, TravelSeconds).Ease(Ease.InOutSine);
        yield return Wait.Seconds(TravelSeconds);
        yield return Pop(blade);
        blade.Destroy();
        yield return Wait.Seconds(UntilTold);
        onComplete?.Invoke();
    }

    private IEnumerable<Wait> FlyIcon(Action? onComplete)
    {
        const float UntilTold = 2.1f;
        using (this.HoldInput())
        {
            EmptyImage icon = EmptyImage.FastInstantiate(Currency, CanvasImage.Host);
            SceneObject thing = icon.Host;
            Image picture = icon.GetComponent<Image>()!;
            thing.Position = Start.Position;
            thing.Scale = Vector3.Zero;
            picture.Alpha = 0;
            yield return Wait.Seconds(0.3f);
            Tweens.Sequence().Delay(0.4f).Then(picture.FadeTo(1, 0.2f));
            thing.ScaleTo(1, 0.7f).Ease(Ease.InExpo);
            Later(0.3f, FollowWithCamera);
            thing.MoveBy(s_rise, RiseSeconds).Ease(Ease.OutExpo);
            yield return Wait.Seconds(RiseSeconds);
            if (Travel(thing) is { } travel)
            {
                travel.Ease(Ease.InOutSine);
                yield return Wait.Seconds(TravelSeconds);
            }
            yield return Pop(thing);
            icon.FastDestroy();
            yield return Wait.Seconds(UntilTold);
            onComplete?.Invoke();
        }
    }

    /// <summary>Tools leap, scissors go straight, and other things stay where they rose.</summary>
    private Tween? Travel(SceneObject icon)
    {
        const float Height = 150;
        return Currency switch
        {
            CurrencyType.SpecialHammer or CurrencyType.SpecialHoney => icon.JumpTo(Finish.Position - s_rise, Height, 1, TravelSeconds),
            CurrencyType.SpecialScissors => icon.MoveTo(Finish.Position, TravelSeconds),
            _ => null,
        };
    }

    private static Wait Pop(SceneObject thing)
    {
        const float GrowSeconds = 0.2f;
        const float VanishSeconds = 0.1f;
        Tweens.Sequence().Then(thing.ScaleTo(1.3f, GrowSeconds)).Then(thing.ScaleTo(0, VanishSeconds));
        return Wait.Seconds(GrowSeconds + VanishSeconds);
    }

    private void FollowWithCamera() => EventDispatcher.Instance.Raise(new ScrollMapToTransformEvent
    {
        Transform = Finish, Animated = true, AnimationTime = 2.2f, Ease = Ease.InOutCubic,
    });
}
