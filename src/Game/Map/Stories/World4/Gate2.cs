/*
 * Opens the second gate and brings the hero through it. ShowGate plays a look at the gate and goes
 * on to Highlighted; Rebuilded plays the hero's passage and goes on to Disabled. The opening
 * itself hangs on the explosion of the spin effect, and a load from Rebuilded onwards shows its
 * end instead.
 */
using static TavinWendle.FsmStateWorld4Gate2;
using static TavinWendle.StoryVerbs;

namespace TavinWendle;

/// <summary>The second gate opens upwards. The crowd pushes for an hour before anybody says so.</summary>
[Forces("ShowGate>Highlighted"), Forces("Rebuilded>Disabled")]
public sealed class World4Gate2Graphics : MapCollectObjectGraphics
{
    [Required, Doc("The camera looks at the gate here.")] public SceneObject GateAnchor { get; set; } = null!;
    [Required, Doc("The hero comes out here.")] public SceneObject TavinFinalAnchor { get; set; } = null!;
    [Required, Doc("The gate. It knows Open.")] public Animator GateAnimator { get; set; } = null!;

    public override void UpdateGraphics(FsmState state, bool isLoading)
    {
        base.UpdateGraphics(state, isLoading);
        if (isLoading)
        {
            if (state.ToEnumInt() >= (int)Rebuilded)
            {
                // Starts at the end of the clip, so a loaded gate is up without lifting again.
                GateAnimator.Play("Open", at: 1);
            }
        }
        else if (state == ShowGate)
        {
            Play(ToShowGate());
        }
        else if (state == Rebuilded)
        {
            Play(ToRebuilded());
        }
        else if (state == Disabled)
        {
            Hero.StopCurrentAnimations();
        }
    }

    public override void OnSpinEffectExplosion()
    {
        GateAnimator.SetTrigger("Open");
        GameSoundManager.PlayGateLifting();
    }

    private IEnumerable<Wait> ToShowGate()
    {
        using (HoldInput())
        {
            ScrollTo(GateAnchor, 1.5f, Ease.InOutSine);
            // The scroll takes 1.5 of these 2.5 seconds, which leaves one second to look at the
            // gate.
            yield return Wait.Seconds(2.5f);
            yield return ScrollTo(Hero.Host, 1.5f, Ease.InOutSine);
        }
        Next(Highlighted);
    }

    private IEnumerable<Wait> ToRebuilded()
    {
        using (HoldInput())
        {
            yield return Wait.Seconds(1);
            FadeHero(isVisible: false);
            Puff(Hero.Host);
            yield return Wait.Seconds(1);
            // Moved a second after the fade begins, between the two puffs, so that he seems to
            // vanish here and appear there.
            Hero.Host.Position = TavinFinalAnchor.Position;
            FadeHero(isVisible: true);
            Puff(Hero.Host);
            // Nothing waits for this scroll, so the input is released and Disabled asked for while
            // the camera is on its way.
            ScrollTo(Hero.Host, 1, Ease.InOutSine);
        }
        Next(Disabled);
    }
}
