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

/// <summary>John could jump the second cliff, but the cliff could not stand it.</summary>
public sealed class Cliff2Graphics : MapWellObjectGraphics
{
    [Required, Doc("John, until the hero has gone on.")]
    public SceneObject John { get; set; } = null!;

    public override void UpdateGraphics(FsmState state, bool isLoading)
    {
        base.UpdateGraphics(state, isLoading);
        bool hasWords = state.ToEnumInt() is > (int)FsmStateCliff2.HighlightButton and < (int)FsmStateCliff2.Disabled;
        John.Active = hasWords || (IsWon("w3-13") && !IsWon("w3-17"));
    }
}
