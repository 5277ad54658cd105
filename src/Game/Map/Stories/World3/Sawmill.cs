/*
 * Fells the old tree and shows John at work. ShowTree passes at once to SideQuestUnlock; the spin
 * effect's explosion starts the fall and John's axe, and SetGraphicsFixed puts the tree at the end
 * of its fall.
 */
using static TavinWendle.FsmStateSawmill;
using static TavinWendle.StoryVerbs;

namespace TavinWendle;

/// <summary>One old tree leans over the mill and worries everybody. John fells it beside the mill, not through it.</summary>
[Forces("ShowTree>SideQuestUnlock")]
public sealed class SawmillGraphics : SettledGraphics
{
    private const float FellingSeconds = 3;

    [Required, Doc("The old tree. It knows FallDown and its end, Fall.")]
    public Animator TreeAnimator { get; set; } = null!;

    [Required, Doc("John with the axe. He works by Felling.")]
    public Animator JohnAnimator { get; set; } = null!;

    public override void UpdateGraphics(FsmState state, bool isLoading)
    {
        base.UpdateGraphics(state, isLoading);
        // John is here once w3-31 is won. A load in Disabled leaves him out, while a live change
        // to it lets him stay.
        JohnAnimator.Host.Active = IsWon("w3-31") && !(isLoading && state == Disabled);
        if (state == ShowTree)
        {
            ToShowTree();
        }
    }

    public override void SetGraphicsFixed(FsmState state, bool animated)
    {
        base.SetGraphicsFixed(state, animated);
        // At 1 the animation stands at its end, so a loaded map shows the tree lying without a
        // fall.
        TreeAnimator.Play("Fall", at: 1);
    }

    public override void OnSpinEffectExplosion()
    {
        TreeAnimator.SetTrigger("FallDown");
        JohnAnimator.Host.Active = true;
        JohnAnimator.Set("Felling", true);
        GameSoundManager.PlayTreeCutEffect();
        At(FellingSeconds, () => JohnAnimator.Set("Felling", false));
    }

    /// <summary>Everybody sees it at once.</summary>
    public void ToShowTree() => Next(SideQuestUnlock);
}
