using static TavinWendle.StoryVerbs;

namespace TavinWendle;

/// <summary>The sailor as he was first drawn: beside a wreck, and under sail at once.</summary>
public sealed class SailorGraphicsOld : ObjectGraphics
{
    private const float SecondsUnderSail = 4;

    private Animator HappyAnimator => Rebuilded.Find<Animator>(inactive: true)!;

    [Required, Doc("The wreck.")]
    public SceneObject Broken { get; set; } = null!;

    [Required, Doc("The ship under sail.")]
    public SceneObject Rebuilded { get; set; } = null!;

    [Required, Doc("Plays while it is rebuilt.")]
    public SpinEffect2 SpinEffect { get; set; } = null!;

    public void SetGraphicsFixed(bool animated)
    {
        if (!animated)
        {
            ShowShip(isWhole: true, "Idle");
            return;
        }
        StartZoom();
        SpinEffect.Run(onStartCallbackExplosion: () =>
        {
            ShowShip(isWhole: true, "Swimming");
            Later(SecondsUnderSail, static () => Next(FsmStateSailor.Rebuilded));
        });
    }

    public void SetGraphicsNotFixed() => ShowShip(isWhole: false, null);

    private void ShowShip(bool isWhole, string? trigger)
    {
        Broken.Active = !isWhole;
        Rebuilded.Active = isWhole;
        if (trigger is not null)
        {
            HappyAnimator.SetTrigger(trigger);
        }
    }
}
