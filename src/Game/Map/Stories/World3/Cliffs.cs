using static TavinWendle.StoryVerbs;

namespace TavinWendle;

/// <summary>Perkin tolls the first cliff from above and asks how one gets down. He finds out.</summary>
public sealed class Cliff1Graphics : MapWellObjectGraphics
{
    [Required, Doc("Perkin, on top of the cliff.")]
    public Animator SoldierAnimator { get; set; } = null!;

    public override void UpdateGraphics(FsmState state, bool isLoading)
    {
        base.UpdateGraphics(state, isLoading);
        SoldierAnimator.Host.Active = IsWon("w3-3") && !IsWon("w3-8");
    }
}
