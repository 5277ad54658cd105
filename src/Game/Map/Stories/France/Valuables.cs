using static TavinWendle.StoryVerbs;

namespace TavinWendle;

/// <summary>Spoons, a tureen, the mayor's bath: each piece leaves the grass with its level, and the clerk's list with a tick.</summary>
public sealed class ValuablesGraphics : MapCollectObjectGraphics
{
    private const string Level = "w2-12-";

    [Required, Doc("The pieces. Each has the number of its level as its name.")]
    public List<SceneObject> Valuables { get; set; } = [];

    [Required, Doc("The clerk.")]
    public Animator PraepostorAnimator { get; set; } = null!;

    public override void UpdateGraphics(FsmState state, bool isLoading)
    {
        base.UpdateGraphics(state, isLoading);
        int number = state.ToEnumInt();
        if (number > (int)FsmStateValuables.Rebuilding)
        {
            PraepostorAnimator.SetTrigger("Fixed");
        }
        else if (isLoading && number <= (int)FsmStateValuables.HasResources)
        {
            Valuables.ForEach(static piece => piece.Active = !IsWon(Level + piece.Name));
        }
    }

    public override void OnSpinEffectExplosion() => PraepostorAnimator.SetTrigger("Fixed");
}
