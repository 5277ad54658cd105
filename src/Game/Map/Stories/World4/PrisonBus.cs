/*
 * Shows a prison cart in two looks and moves between them. SetGraphicsBroken puts the peasants in
 * the cart and the guards on duty; SetGraphicsFixed shows the cart without them, the guards gone
 * and the peasants outside. OnSpinEffectExplosion makes the same change during play, with the
 * peasants fading in through EnablePeasants. Apart from that, the CameraFocus state scrolls to the
 * hero and then passes on to Highlighted.
 */
using static TavinWendle.FsmStateWorld4PrisonBus;
using static TavinWendle.StoryVerbs;

namespace TavinWendle;

/// <summary>A cart full of people who stood in the shade without a ticket.</summary>
[Forces("CameraFocus>Highlighted")]
public sealed class World4PrisonBusGraphics : MapCollectObjectGraphics
{
    private const float FadeSeconds = 0.5f;
    private const float UntilEndOfClip = 1000;

    [Required, Doc("The cart. It knows Peasants, who look out of it, and Soldiers, when it is empty.")] public Animator BusAnimator { get; set; } = null!;
    [Required, Doc("The guards.")] public SceneObject SoldiersHost { get; set; } = null!;
    [Required, Doc("The guard who breathes more slowly.")] public Animator Soldier1Animator { get; set; } = null!;
    [Required, Doc("Everybody who was in the cart.")] public SceneObject PeasantsHost { get; set; } = null!;
    [Required, Doc("He finds his cousins first.")] public Animator Peasant1Animator { get; set; } = null!;
    [Required, Doc("She finds them next.")] public Animator Peasant2Animator { get; set; } = null!;
    [Required, Doc("He finds them last.")] public Animator Peasant3Animator { get; set; } = null!;
    [Doc("The first one leaves when this is won.")] public string LevelToHidePeasant1 { get; set; } = "w4-12";
    [Doc("The second one leaves when this is won.")] public string LevelToHidePeasant2 { get; set; } = "w4-16";
    [Doc("The third one leaves when this is won.")] public string LevelToHidePeasant3 { get; set; } = "w4-20";

    public override void UpdateGraphics(FsmState state, bool isLoading)
    {
        base.UpdateGraphics(state, isLoading);
        if (state == CameraFocus)
        {
            Perform(FocusToTavin());
        }
    }

    public override void SetGraphicsFixed(FsmState state, bool animated)
    {
        BusAnimator.SetTrigger("Soldiers");
        SoldiersHost.Active = false;
        EnablePeasants(animated: false);
    }

    public override void SetGraphicsBroken(FsmState state, bool animated)
    {
        BusAnimator.SetTrigger("Peasants");
        SoldiersHost.Active = true;
        PeasantsHost.Active = false;
        // Jumps far ahead in the clip, so the cart stands in its final pose without playing the
        // way there. It has to follow SetTrigger, or the jump would be spent on the previous clip.
        BusAnimator.Advance(UntilEndOfClip);
        Soldier1Animator.Speed = 0.9f;
    }

    public override void OnSpinEffectExplosion()
    {
        EnablePeasants(animated: true);
        BusAnimator.SetTrigger("Soldiers");
        SoldiersHost.Active = false;
    }

    private void EnablePeasants(bool animated)
    {
        (Animator Animator, string Level)[] peasants =
            [(Peasant1Animator, LevelToHidePeasant1), (Peasant2Animator, LevelToHidePeasant2), (Peasant3Animator, LevelToHidePeasant3)];
        PeasantsHost.Active = true;
        for (int i = 0; i < peasants.Length; i++)
        {
            (Animator peasant, string level) = peasants[i];
            peasant.SetTrigger($"Idle{i + 1}");
            // The parent is switched, not the animator's own host, so a peasant whose level is won
            // stays hidden whatever the fade does to the sprite.
            peasant.Host.Parent!.Active = !IsWon(level);
            if (animated)
            {
                // Made clear at once, or the peasant would be seen in full until the delayed fade
                // begins.
                CascadeOpacity.SetForSprite(peasant.Host, 0, includeInactive: true);
                // The fades start at 0.3, 0.6 and 0.9 seconds, and the last ends at 1.4. A peasant
                // who has left keeps the slot: with w4-12 won, the second still waits 0.6.
                Later(0.3f * (i + 1), () => CascadeOpacity.AnimateSprite(peasant.Host, 1, FadeSeconds, null, Ease.Linear, includeInactive: true));
            }
        }
    }

    private static IEnumerable<Wait> FocusToTavin()
    {
        yield return ScrollTo(Hero.Host, 1, Ease.InOutCubic);
        Next(Highlighted);
    }
}
