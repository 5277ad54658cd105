namespace TavinWendle;

/// <summary>The same congratulation for a goal of an event: the board goes on behind it.</summary>
public sealed class WellDoneEventGame : WellDone
{
    protected override void StartHideСertainAnimation()
    {
        HideAnimation();
        Later(SecondsBeforeNext, CompleteEndHideAnimationCallback);
    }
}
