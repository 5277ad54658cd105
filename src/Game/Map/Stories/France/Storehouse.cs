/*
 * Redraws two places on the map after the base class has done its part. StorehouseGraphics empties
 * its chests level by level once its state is Disabled. StewardGraphics sets off the horn with the
 * fixed look, and dresses the hero at the explosion or, after a load, in UpdateGraphics.
 */
using static TavinWendle.StoryVerbs;

namespace TavinWendle;

/// <summary>Three chests of other people's things. Each is emptied with its level.</summary>
public sealed class StorehouseGraphics : MapWellObjectGraphics
{
    [Required, Doc("What is in the chests, from the first to the last.")]
    public List<SceneObject> Loot { get; set; } = [];

    [Doc("The gold in them.")]
    public List<SceneObject> Gold { get; set; } = [];

    public override void UpdateGraphics(FsmState state, bool isLoading)
    {
        base.UpdateGraphics(state, isLoading);
        if (state == FsmStateStorehouse.Disabled)
        {
            UpdateChestsContent();
        }
    }

    private void UpdateChestsContent()
    {
        // Stops at the first level that is not won: with w2-36-1 and w2-36-3 won but not w2-36-2,
        // only the first chest is emptied.
        for (int i = 0; i < Loot.Count && IsWon($"w2-36-{i + 1}"); i++)
        {
            Loot[i].Active = false;
            // Gold may be shorter than Loot; a missing entry gives null and is passed over.
            Gold.ElementAtOrDefault(i)?.Active = false;
        }
    }
}

/// <summary>Nobody fights without armour. The horn opens the tournament.</summary>
public sealed class StewardGraphics : MapCollectObjectGraphics
{
    [Required, Doc("The steward. He knows the trigger Gorn.")]
    public Animator StewardAnimator { get; set; } = null!;

    /// <summary>Whoever has put on armour wears it until the last fight is over.</summary>
    public override void UpdateGraphics(FsmState state, bool isLoading)
    {
        base.UpdateGraphics(state, isLoading);
        // Compares by the order of the enum, so moving a state across Rebuilding changes whether
        // the hero is dressed after a load.
        if (isLoading && state.To<FsmStateSteward>() > FsmStateSteward.Rebuilding && !IsIn(FsmStateFinalBattleBlackKnight.Disabled))
        {
            DressHero();
        }
    }

    public override void OnSpinEffectExplosion() => DressHero();

    public override void SetGraphicsFixed(FsmState state, bool animated)
    {
        base.SetGraphicsFixed(state, animated);
        StewardAnimator.SetTrigger("Gorn");
    }

    private static void DressHero() => Hero.SetSkin(PlayerAvatarSkin.Tournament);
}
