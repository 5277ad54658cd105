/*
 * Drives a chest with tweens and animator triggers, and calls back when the movement is over.
 * Animate brings it to the camera and opens it, while AnimateHide and AnimateClose differ in
 * nothing but the trigger that they hand to Go.
 */
namespace TavinWendle;

/// <summary>Lets a chest fly to the middle of the picture and open, or go.</summary>
public class RewardBoxViewAnimation : Component
{
    private const float FlightSeconds = 1;
    private const float SecondsToOpen = 0.7f;
    private const float SecondsToGo = 1;

    [Required, Doc("The chest. It knows the triggers Open, Hide and Close.")]
    public Animator RewardBoxAnimator { get; set; } = null!;

    [Doc("Its size in the middle of the picture.")]
    public float OpenScale { get; set; } = 4;

    /// <summary>Answers how many seconds it takes.</summary>
    public virtual float Animate(Action? onComplete, float delay)
    {
        const float Length = 1.5f;
        Vector3 middle = Camera.Main.Host.Position;
        // At(delay) sets the growing beside the flight, not after it. With a delay of 2, Open is
        // triggered at 3 seconds and onComplete runs at 3.7.
        Tweens.Sequence(this)
            .Delay(delay)
            .Then(Host.MoveTo(middle with { Z = Host.Position.Z }, FlightSeconds).Ease(Ease.InOutSine))
            .At(delay, Host.ScaleTo(new Vector3(OpenScale, OpenScale, 1), FlightSeconds).Ease(Ease.InOutSine))
            .Then(() => RewardBoxAnimator.SetTrigger("Open"))
            .Delay(SecondsToOpen)
            .OnEnd(() => onComplete?.Invoke());
        return Length;
    }

    public virtual float AnimateHide(Action? onComplete, float delay) => Go("Hide", onComplete, delay);

    public virtual float AnimateClose(Action? onComplete, float delay) => Go("Close", onComplete, delay);

    private float Go(string trigger, Action? onComplete, float delay)
    {
        Tweens.Sequence(this).Delay(delay).Then(() => RewardBoxAnimator.SetTrigger(trigger)).Delay(SecondsToGo).OnEnd(() => onComplete?.Invoke());
        // The moment when onComplete runs: a delay of 0.5 gives 1.5.
        return delay + SecondsToGo;
    }
}
