/*
 * Plays the fisherman's story: his arrival, the look at the soldiers on the ice, the rolling
 * snowball and the snow figure at the end. On loading, the scenario is picked from the state and
 * from CanPay, and the villagers are placed by the state of the first granary. A live rebuilding
 * bypasses the base method and runs Roll, while the explosion of the effect starts Fall beside it.
 * The two meet through m_isFalling, and then Roll asks for Rebuilded.
 */
using static TavinWendle.FsmStateWorld6Mountain;
using static TavinWendle.StoryVerbs;

namespace TavinWendle;

/// <summary>Soldiers sit on the fisherman's hole. A snowball starts small at the top of the Fell, and is not small at the bottom.</summary>
[Forces("FishermanAnimation>FishermanBubble"), Forces("CameraAnimation>Highlighted")]
public sealed class World6MountainGraphics : MapCollectObjectGraphics
{
    private const float FadeSeconds = 0.6f;

    /// <summary>
    /// Up from the start of Fall until the hero is back. Roll waits for it to drop.
    /// </summary>
    private bool m_isFalling;

    [Required, Doc("The fisherman.")] public Animator FishermanAnimator { get; set; } = null!;
    [Required, Doc("She waits for grain.")] public Animator Peasant1Animator { get; set; } = null!;
    [Required, Doc("So does he.")] public Animator Peasant2Animator { get; set; } = null!;
    [Required, Doc("She stands here once there is grain.")] public SceneObject Peasant1Point { get; set; } = null!;
    [Required, Doc("His place then.")] public SceneObject Peasant2Point { get; set; } = null!;
    [Required, Doc("The snowball, held by a wedge.")] public SceneObject Snowball { get; set; } = null!;
    [Required, Doc("Tavin as the children see him: out of snow, with a snowball.")] public SceneObject TavinWithSnowball { get; set; } = null!;
    [Required, Doc("It stands here in the end.")] public SceneObject TavinFinalPoint { get; set; } = null!;
    [Required, Doc("Fades it.")] public TKSpriteRendererGroup TavinSpriteGroup { get; set; } = null!;
    [Doc("Seconds before it comes.")] public float TavinSpawnDelay { get; set; } = 0.5f;
    [Required, Doc("The soldiers on the ice.")] public SceneObject CameraPoint { get; set; } = null!;
    [Doc("Seconds to the soldiers.")] public float CameraToTime { get; set; } = 1.4f;
    [Doc("Seconds back to the hero.")] public float CameraFromTime { get; set; } = 1.4f;
    [Doc("Seconds with the soldiers.")] public float CameraDelayBeforeReturn { get; set; } = 1.6f;
    [Required, Doc("The camera follows the snowball to here.")] public SceneObject CameraSnowballPoint { get; set; } = null!;
    [Doc("Seconds before it follows.")] public float CameraSnowballDelay { get; set; } = 0.9f;
    [Doc("Seconds on the way.")] public float CameraSnowballTime { get; set; } = 1.7f;
    [Doc("How it sets off and arrives.")] public Ease CameraSnowballEase { get; set; } = Ease.InOutCubic;

    /// <summary>
    /// True in WantResources too, if the conditions for HasResources are already met; asking does
    /// not change the state.
    /// </summary>
    private static bool CanPay => IsIn(HasResources)
        || (IsIn(WantResources) && FsmController.Instance.CheckTransitionConditions(new FsmState(WantResources), new FsmState(HasResources)));

    public override void UpdateGraphics(FsmState state, bool isLoading)
    {
        FsmStateWorld6Mountain now = state.To<FsmStateWorld6Mountain>();
        // Only the base call is replaced. The fisherman's mood below is still set.
        if (now == FsmStateWorld6Mountain.Rebuilding && !isLoading)
        {
            Play(Roll());
        }
        else
        {
            base.UpdateGraphics(state, isLoading);
        }
        if (isLoading)
        {
            Scenario.PlayScenario(now == Disabled ? "fixed" : CanPay ? "prepare_soldiers" : "broken");
            // Played on top of "broken", since beyond Hi the fisherman has already arrived. Loaded
            // in WantResources without enough resources, both play; in HasResources only
            // "prepare_soldiers" does.
            if (now is not (Hi or Disabled) && !CanPay)
            {
                Scenario.PlayScenario("teleport_fisherman_instant");
            }
            TogglePeasantsAndBarrels();
        }
        // A trigger stays set until the animator uses it, so a leftover Sad could otherwise
        // compete with a new Happy.
        FishermanAnimator.ResetTrigger("Happy");
        FishermanAnimator.ResetTrigger("Sad");
        FishermanAnimator.SetTrigger(now == Disabled ? "Happy" : "Sad");
        switch (now)
        {
            case Hi when !isLoading:
                Scenario.PlayScenario("broken");
                break;
            case FishermanAnimation:
                Play(Arrive());
                break;
            case CameraAnimation:
                Play(LookAtSoldiers());
                break;
            case Disabled when !isLoading:
                Play(TakeSnowball());
                break;
        }
    }

    public override void OnSpinEffectExplosion()
    {
        KeepFriendsOff("w6-6", "w6-7", "w6-8");
        Perform(Fall());
    }

    /// <summary>While it may roll at any moment, the snowball stays alive.</summary>
    public override void OnBatchStart(BatchStartEvent e) => Snowball.Active &= !CanPay;

    public override void OnBatchEnd(BatchEndEvent e)
    {
        if (CanPay)
        {
            // Counterpart of OnBatchStart, which switches the snowball off when CanPay holds. In
            // that case the base method is left out.
            Snowball.Active = true;
        }
        else
        {
            base.OnBatchEnd(e);
        }
    }

    /// <summary>Where the people of Mittenfell are depends on their grain.</summary>
    private void TogglePeasantsAndBarrels()
    {
        // The first granary being Disabled counts as grain in the village. Until then the two
        // change their mood but not their place.
        bool isFed = IsIn(FsmStateWorld6Granary1.Disabled);
        Peasant1Animator.SetTrigger(isFed ? "Happy2" : "Sad2");
        Peasant2Animator.SetTrigger(isFed ? "Happy1" : "Sad1");
        if (isFed)
        {
            Peasant1Animator.Host.SetParent(Peasant1Point, keepPlace: false);
            Peasant2Animator.Host.SetParent(Peasant2Point, keepPlace: false);
            Peasant1Animator.Host.LocalPosition = Peasant2Animator.Host.LocalPosition = Vector3.Zero;
        }
    }

    private IEnumerable<Wait> Arrive()
    {
        using (HoldInput())
        {
            yield return PlayThrough(Scenario, "teleport_fisherman");
        }
        Next(FishermanBubble);
    }

    private IEnumerable<Wait> LookAtSoldiers()
    {
        using (HoldInput())
        {
            yield return ScrollTo(CameraPoint, CameraToTime, Ease.InOutCubic);
            yield return Wait.Seconds(CameraDelayBeforeReturn);
            yield return ScrollTo(Hero.Host, CameraFromTime, Ease.InOutCubic);
        }
        Next(Highlighted);
    }

    /// <summary>The flash of the rebuilding pulls out the wedge; the rest is gravity.</summary>
    private IEnumerable<Wait> Roll()
    {
        yield return Spin(SpinEffect, EffectFocusPoint, Fixed, Broken);
        // Spin may end before the snowball is down. The flag has to be up by then, or this wait
        // passes at once.
        yield return Wait.Until(() => !m_isFalling);
        Next(FsmStateWorld6Mountain.Rebuilded);
    }

    private IEnumerable<Wait> Fall()
    {
        m_isFalling = true;
        using (HoldInput())
        {
            ShowHero(false);
            // The wait is kept and yielded further down, so that sound and camera run during the
            // fall. With the defaults the camera leaves at 0.9 and arrives at 2.6.
            Wait fallen = PlayThrough(Scenario, "fall");
            yield return Wait.Seconds(CameraSnowballDelay);
            GameSoundManager.PlayMountain();
            ScrollTo(CameraSnowballPoint, CameraSnowballTime, CameraSnowballEase);
            yield return fallen;
            // Still under the flag, so Rebuilded does not come before the hero is visible again.
            yield return FadeHero(true);
        }
        m_isFalling = false;
    }

    /// <summary>
    /// Asks for no further state when it is done.
    /// </summary>
    private IEnumerable<Wait> TakeSnowball()
    {
        using (HoldInput())
        {
            TavinSpriteGroup.Cache();
            TavinSpriteGroup.ForceUpdateEveryFrame = true;
            yield return Wait.Seconds(TavinSpawnDelay);
            // Awaited, because the figure is moved and turned next and must be invisible by then,
            // 0.5 + 0.6 = 1.1 seconds after the start.
            yield return Fade(0);
            TavinWithSnowball.SetParent(TavinFinalPoint, keepPlace: false);
            TavinWithSnowball.LocalPosition = Vector3.Zero;
            // Mirrors it left to right relative to its present scale, so a second run would turn
            // it back.
            TavinWithSnowball.Scale *= new Vector3(-1, 1, 1);
            TavinWithSnowball.Active = true;
            // Not awaited: the input is free again while the figure fades in.
            Fade(1);
        }
    }

    private Wait Fade(float alpha)
    {
        // Starts from the present alpha and runs on its own. The returned wait lasts as long and
        // may be ignored.
        Tweens.To(TavinSpriteGroup, () => TavinSpriteGroup.Alpha, alpha, FadeSeconds, float.Lerp, value => TavinSpriteGroup.Alpha = value);
        return Wait.Seconds(FadeSeconds);
    }
}
