/*
 * Turns the live states of the circus into short scenes for the camera and the hero. Zoom shows
 * the seal and then the wagon, Rebuilding hides the hero, and Rebuilded brings him back further on
 * and closes the story with Disabled. OnSpinEffectExplosion sends the camera after the wagon apart
 * from these states. A load plays none of this and settles only whether Fixed is visible.
 */
using static TavinWendle.FsmStateCircus;
using static TavinWendle.StoryVerbs;

namespace TavinWendle;

/// <summary>Only the circus may pass the gate, so the hero leaves with it. The seal decides when.</summary>
[Forces("Zoom>QuestBubble"), Forces("Rebuilded>Disabled")]
public sealed class CircusGraphics : MapCollectObjectGraphics
{
    [Required, Doc("The camera follows the wagon to here.")]
    public SceneObject ScrollMapTarget { get; set; } = null!;

    [Required, Doc("The seal.")]
    public SceneObject SealTarget { get; set; } = null!;

    [Required, Doc("The wagon.")]
    public SceneObject WagonTarget { get; set; } = null!;

    public override void UpdateGraphics(FsmState state, bool isLoading)
    {
        base.UpdateGraphics(state, isLoading);
        if (isLoading)
        {
            // The &= can only switch Fixed off: other states keep what the base call has chosen.
            Fixed.Active &= state != Disabled;
            return;
        }
        switch (state.To<FsmStateCircus>())
        {
            case Zoom:
                Play(LookAround());
                break;
            case Rebuilding:
                ShowHero(false);
                break;
            case Rebuilded:
                Play(Leave());
                break;
        }
    }

    public override void OnSpinEffectExplosion()
    {
        GameSoundManager.PlaySound("wagon");
        ScrollTo(ScrollMapTarget, 4.5f, Ease.InOutSine);
    }

    private IEnumerable<Wait> LookAround()
    {
        using (HoldInput())
        {
            ScrollTo(SealTarget, 1, Ease.InOutSine);
            yield return Wait.Seconds(2.5f);
            ScrollTo(WagonTarget, 1, Ease.InOutSine);
            // The state changes while input is still held. The last second of the hold covers the
            // scroll to the wagon.
            Next(QuestBubble);
            yield return Wait.Seconds(1);
        }
    }

    /// <summary>He gets out at the next level: the way to it begins there now.</summary>
    private IEnumerable<Wait> Leave()
    {
        using (HoldInput())
        {
            yield return Wait.Seconds(2.5f);
            // Moved before the fade, so the point is in its new place by the time he can be seen.
            Hero.PlayerPoints["w2-33"].PlayerPointOut.Position = Hero.PlayerPoints["w2-34"].PlayerPointIn.Position;
            FadeHero(isVisible: true);
            Fixed.Active = false;
        }
        Next(Disabled);
    }
}
