/*
 * Plays Tavin's accident with the barrels once the ladder is whole, and poses the place before and
 * after it. SetGraphicsBroken prepares Rebuilding and Animate through ShowReady and starts
 * Incident in Animate. Incident hides the real hero, lets a second figure push, and then sends the
 * hero home and asks for Rebuilded. SetGraphicsFixed steps in where no scene has been played.
 */
using static TavinWendle.FsmStateWorld4Guard;
using static TavinWendle.StoryVerbs;

namespace TavinWendle;

/// <summary>Soldiers sit below a stack of barrels. Tavin mends the ladder, climbs up and leans on one.</summary>
[Forces("Animate>Rebuilded")]
public sealed class World4GuardGraphics : MapWellObjectGraphics
{
    private const float FadeSeconds = 0.6f;

    [Required, Doc("Tavin beside the barrels. He knows Push and Reset.")] public Animator TavinAnimator { get; set; } = null!;
    [Required, Doc("The barrels. They know Fall and Reset.")] public Animator BarrelsAnimator { get; set; } = null!;
    [Required, Doc("The soldiers on guard.")] public SceneObject SoldiersLiveHost { get; set; } = null!;
    [Required, Doc("The soldiers below the barrels.")] public SceneObject SoldiersDeadHost { get; set; } = null!;
    [Required, Doc("The hero walks here.")] public SceneObject TavinWalkEnd { get; set; } = null!;
    [Required, Doc("The camera looks here.")] public SceneObject CameraPoint { get; set; } = null!;
    [Doc("Seconds on its way.")] public float CameraTime { get; set; } = 1;
    [Doc("Seconds in which the hero is nowhere.")] public float TavinTeleportTime { get; set; } = 0.4f;
    [Doc("Seconds from his push to the fall.")] public float DelayBetweenPushAndFall { get; set; } = 0.4f;
    /// <summary>
    /// Runs beside DelayBetweenPushAndFall, not after it. With 1.1 and 0.4 the barrels have 0.7
    /// seconds to reach the soldiers, so it should stay the longer of the two.
    /// </summary>
    [Doc("Seconds from his push until the soldiers lie.")] public float HideSoldiersDelay { get; set; } = 1.1f;
    [Doc("Seconds in which he looks at it.")] public float DelayBeforeTavinTeleportToLevel { get; set; } = 1.6f;

    /// <summary>
    /// Animate and Rebuilding already show the ladder whole, although the object still counts as
    /// broken. The other states show it broken, without the second Tavin.
    /// </summary>
    public override void SetGraphicsBroken(FsmState state, bool animated)
    {
        if (state == Animate)
        {
            ShowReady();
            Play(Incident());
            return;
        }
        if (state == Rebuilding)
        {
            ShowReady();
            return;
        }
        Show(isLadderWhole: false, isOver: false);
        TavinAnimator.Host.Active = false;
    }

    /// <summary>In play, the barrels lie as they fell.</summary>
    public override void SetGraphicsFixed(FsmState state, bool animated)
    {
        // After Incident the fallen barrels stay in view and the figure is left at opacity 0, so
        // nothing is touched. Without animation, barrels and figure are switched off.
        if (!animated)
        {
            Show(isLadderWhole: true, isOver: true);
            TavinAnimator.Host.Active = false;
        }
    }

    /// <summary>For developers: he leans on them once more.</summary>
    public void OnDebugClick()
    {
        // Switches barrels and figure on before they get their Reset, as a load may have left them
        // off. Incident follows later, so that the reset can take hold first, and asks for
        // Rebuilded at its end here too.
        ShowReady();
        TavinAnimator.SetTrigger("Reset");
        BarrelsAnimator.SetTrigger("Reset");
        Later(1, () => Play(Incident()));
    }

    /// <summary>The ladder is whole, and he is up there already, but nobody can see him yet.</summary>
    private void ShowReady()
    {
        Show(isLadderWhole: true, isOver: false);
        TavinAnimator.Host.Active = true;
        // Leaves inactive sprites out, so the figure has to be switched on in the line before.
        CascadeOpacity.SetForSprite(TavinAnimator.Host, 0, includeInactive: false);
    }

    /// <summary>
    /// The barrels go with the living soldiers: when it is over, both are off and the lying ones
    /// are on.
    /// </summary>
    private void Show(bool isLadderWhole, bool isOver)
    {
        BrokenHost.Active = !isLadderWhole;
        FixedHost.Active = isLadderWhole;
        BarrelsAnimator.Host.Active = SoldiersLiveHost.Active = !isOver;
        SoldiersDeadHost.Active = isOver;
    }

    /// <summary>
    /// From the hero's arrival the defaults add up to 0.4 + 0.6 + 1.1 + 1.6 + 0.6 + 0.4 = 4.7
    /// seconds, besides the two fades of the hero himself. He fades out before the figure fades in,
    /// and the other way round at the end, so that two Tavins don't show.
    /// </summary>
    private IEnumerable<Wait> Incident()
    {
        using (HoldInput())
        {
            // Kept before he walks off, because the scene must bring him back to this place.
            Vector3 home = Hero.Host.Position;
            bool hasArrived = false;
            ScrollTo(CameraPoint, CameraTime, Ease.InOutQuad);
            Hero.FreeMove(null, TavinWalkEnd, () => hasArrived = true, scrollCameraToStartPoint: false, forceToggleVisibility: true);
            // The walk reports its end through the callback and has no fixed length here, so the
            // scene waits for the flag.
            yield return Wait.Until(() => hasArrived);
            yield return FadeHero(isVisible: false);
            yield return Wait.Seconds(TavinTeleportTime);
            yield return Fade(1);
            TavinAnimator.SetTrigger("Push");
            // Scheduled and not waited for, so the fall happens within the wait on the next line.
            At(DelayBetweenPushAndFall, DropBarrels);
            yield return Wait.Seconds(HideSoldiersDelay);
            SoldiersLiveHost.Active = false;
            SoldiersDeadHost.Active = true;
            yield return Wait.Seconds(DelayBeforeTavinTeleportToLevel);
            yield return Fade(0);
            yield return Wait.Seconds(TavinTeleportTime);
            // He is still faded out, so the leap home can't be seen.
            Hero.Host.Position = home;
            yield return FadeHero(isVisible: true);
        }
        Next(Rebuilded);
    }

    private void DropBarrels()
    {
        BarrelsAnimator.SetTrigger("Fall");
        GameSoundManager.PlayBarrelsDrop();
    }

    /// <summary>
    /// Starts the fade and returns a wait of the same length, so a caller that yields it goes on
    /// when the fade is done.
    /// </summary>
    private Wait Fade(float alpha)
    {
        CascadeOpacity.AnimateSprite(TavinAnimator.Host, alpha, FadeSeconds, null, Ease.Linear, includeInactive: true);
        return Wait.Seconds(FadeSeconds);
    }
}
