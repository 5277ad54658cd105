using static TavinWendle.FsmStateWorld1Donkey;
using static TavinWendle.StoryVerbs;

namespace TavinWendle;

/// <summary>Whether the soldier can speak just now: not while he falls.</summary>
public sealed class World1DonkeySoldierAnimationListner : Component
{
    public bool IsBubbleAllowed { get; private set; }

    public void AllowBubble() => IsBubbleAllowed = true;

    public void ProhibitBubble() => IsBubbleAllowed = false;
}

/// <summary>A soldier on a branch dangles a carrot, so the donkey walks and never arrives.</summary>
public sealed class World1DonkeyGraphics : MapCollectObjectGraphics
{
    private Wait? m_fall;

    [Required, Doc("What the donkey and the soldier do.")]
    public AnimatorScenario Scenarios { get; set; } = null!;

    public override void UpdateGraphics(FsmState state, bool isLoading)
    {
        if (state == Rebuilding && !isLoading)
        {
            Play(CutBranch());
            return;
        }
        base.UpdateGraphics(state, isLoading);
        if (isLoading && state != TavinBubble && state != Rebuilding && state != Rebuilded)
        {
            Scenarios.PlayScenario(state == Disabled ? "questDonkey_ScenarioFinal" : "questDonkey_ScenarioIDLE");
        }
    }

    public override void OnSpinEffectExplosion() => m_fall = PlayThrough(Scenarios, "questDonkey_ScenarioAction");

    /// <summary>The soldier lands in the saddle, the carrot in the donkey.</summary>
    private IEnumerable<Wait> CutBranch()
    {
        Spin(SpinEffect, EffectFocusPoint, Fixed, Broken);
        yield return Wait.Until(() => m_fall is not null);
        using (HoldInput())
        {
            yield return m_fall!;
        }
        Next(Rebuilded);
    }
}
