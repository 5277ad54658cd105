namespace TavinWendle;

/// <summary>Grows out of its place when the player sees it for the first time, and a sign beside it says what it is.</summary>
public sealed class ArrivingButton : Component
{
    private const float SecondsBefore = 1.5f;
    private const float SecondsToGrow = 0.5f;
    private const float SecondsToFade = 0.3f;
    private const float SecondsToRead = 2.5f;
    private const float SecondsOfOne = SecondsToGrow + (2 * SecondsToFade) + SecondsToRead;

    [Required, Doc("Says what it is.")]
    public CanvasGroup Sign { get; set; } = null!;

    [Doc("How many others come before it.")]
    public int Turn { get; set; }

    protected override void OnStarted()
    {
        Sign.Alpha = 0;
        if (!Host.Active || HintHabits.IsKnown(Host.Name))
        {
            return;
        }
        Vector3 size = Host.Scale;
        Host.Scale = Vector3.Zero;
        InTurn()
            .Delay(SecondsBefore + (Turn * SecondsOfOne))
            .Then(Host.ScaleTo(size, SecondsToGrow).Ease(Ease.OutBack))
            .Then(Sign.FadeTo(1, SecondsToFade))
            .Delay(SecondsToRead)
            .Then(() => HintHabits.Learn(Host.Name))
            .Then(Sign.FadeTo(0, SecondsToFade));
    }
}
