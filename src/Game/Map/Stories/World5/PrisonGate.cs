/*
 * Lets the sailor and then the hero out through the last door. RebuildAnimation runs
 * AnimateRebuilding, in which the guard works, the door opens and the sailor vanishes and comes
 * out; TavinTeleport then sends the hero after him with the inherited TeleportTavin. The sailor is
 * the object owned by the sailor quest, and the door belongs to the escape quest, so both are
 * looked up in the scene. On loading, the result is set up without any animation.
 */
using static TavinWendle.FsmStateWorld5PrisonGate;
using static TavinWendle.StoryVerbs;

namespace TavinWendle;

/// <summary>The last door has no lock, only a lever on the outside. Somebody must ask nicely, then pull.</summary>
[Forces("RebuildAnimation>Rebuilded"), Forces("TavinTeleport>Disabled")]
public sealed class World5PrisonGateGraphics : HeroTeleport
{
    private const float FadeSeconds = 0.4f;

    [Required, Doc("He pulls the lever for a uniform, and is gone at the next visit.")] public Animator Guard { get; set; } = null!;
    [Doc("Seconds before the door moves.")] public float DelayBeforeDoorOpeningStart { get; set; } = 0.8f;
    [Doc("Seconds until the sailor goes.")] public float DelayBeforeDoorOpened { get; set; } = 1.8f;
    [Required, Doc("The camera looks at the door.")] public SceneObject DoorCameraPoint { get; set; } = null!;
    [Doc("Seconds in which the camera follows the sailor.")] public float SailorCameraTime { get; set; } = 1;
    [Doc("Seconds until he is seen outside.")] public float DelayBeforeSailorReveal { get; set; } = 1.1f;
    [Required, Doc("Shown where the sailor vanishes.")] public SceneObject SailorSpawnParticle1 { get; set; } = null!;
    [Required, Doc("Shown where he comes out.")] public SceneObject SailorSpawnParticle2 { get; set; } = null!;
    [Required, Doc("He waits here until the door opens.")] public SceneObject SailorInside { get; set; } = null!;
    [Required, Doc("His place outside.")] public SceneObject SailorEndPosition { get; set; } = null!;
    [Doc("Seconds before the hero follows.")] public float DelayBeforeHide { get; set; } = 0.4f;

    /// <summary>
    /// MoveWalk uses these two as keys into Hero.PlayerPoints, so both levels must have an entry
    /// there.
    /// </summary>
    protected override string From => "w5-16";

    protected override string To => "w5-17";

    private static World5EscapeGraphics EscapeQuest => Scene.Find<World5EscapeGraphics>()!;

    private static SceneObject Sailor => Scene.Find<World5SailorSavingGraphics>()!.GetSailor();

    public override void UpdateGraphics(FsmState state, bool isLoading)
    {
        base.UpdateGraphics(state, isLoading);
        // Both ends are excluded: in Hi the sailor is left where he is, and from RebuildAnimation
        // on other code moves him.
        if (isLoading && state.To<FsmStateWorld5PrisonGate>() is > Hi and < RebuildAnimation)
        {
            MoveSailor(SailorInside);
        }
        switch (state.To<FsmStateWorld5PrisonGate>())
        {
            case Rebuilding:
                HoldCamera();
                break;
            case RebuildAnimation:
                Play(AnimateRebuilding());
                break;
            case TavinTeleport:
                Play(TeleportTavin(Disabled, DelayBeforeHide));
                break;
            // Restores on loading what the animations left behind. Live, nothing happens here, so
            // the guard stays in view until the next visit.
            case Disabled when isLoading:
                MoveSailor(SailorEndPosition);
                EscapeQuest.OpenDoor1(animated: false);
                Guard.Host.Active = false;
                break;
        }
    }

    public IEnumerable<Wait> AnimateRebuilding()
    {
        using (HoldInput())
        {
            MoveWalk();
            ScrollTo(DoorCameraPoint, SailorCameraTime, Ease.InOutCubic);
            Guard.SetTrigger("Work");
            yield return Wait.Seconds(DelayBeforeDoorOpeningStart);
            EscapeQuest.OpenDoor1(animated: true);
            GameSoundManager.PlaySound("2_gate_opening");
            yield return Wait.Seconds(DelayBeforeDoorOpened);
            Guard.SetTrigger("Wave");
            // The steps are handed on one by one, so the sailor's exit stays inside HoldInput and
            // Rebuilded comes after it.
            foreach (Wait step in TeleportSailor())
            {
                yield return step;
            }
        }
        Next(Rebuilded);
    }

    /// <summary>The map opens with a view of the door, and stays there until the next scene change begins.</summary>
    private void HoldCamera()
    {
        // The flag is static and would outlive this object, so its reset is arranged at once and
        // tied to the scene change.
        BasicIntro.IsIntro = true;
        IDisposable view = UntilGone(static () => BasicIntro.IsIntro = false);
        this.Hear<StartSceneTransitionEvent>(_ => view.Dispose());
        ScrollTo(DoorCameraPoint, 0);
    }

    private IEnumerable<Wait> TeleportSailor()
    {
        Show(SailorSpawnParticle1, Sailor);
        Fade(0);
        yield return Wait.Seconds(FadeSeconds);
        // With the defaults the flight takes 1 second and the wait 1.1, so the camera is there 0.1
        // seconds before he appears.
        ScrollTo(SailorEndPosition, SailorCameraTime, Ease.InOutCubic);
        yield return Wait.Seconds(DelayBeforeSailorReveal);
        MoveSailor(SailorEndPosition);
        Show(SailorSpawnParticle2, SailorEndPosition);
        Fade(1);
        yield return Wait.Seconds(FadeSeconds);
    }

    private static void MoveSailor(SceneObject to)
    {
        Sailor.SetParent(to, keepPlace: true);
        // Whatever place SetParent has kept, this puts him exactly on his new parent.
        Sailor.LocalPosition = Vector3.Zero;
    }

    /// <summary>
    /// It returns nothing to wait for, so a caller that needs the end must wait FadeSeconds itself.
    /// </summary>
    private static void Fade(float alpha) => CascadeOpacity.AnimateSprite(Sailor, alpha, FadeSeconds, null, Ease.Linear, includeInactive: true);
}
