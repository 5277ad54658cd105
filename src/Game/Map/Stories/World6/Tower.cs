/*
 * Shows the tower's story: the moods of the hunter and the two peasants, and the hunter's move to
 * the lake. UpdateGraphics derives the moods from whether the state lies beyond Rebuilding, and
 * places the hunter directly on loading or before the mending. In CameraFly it starts GoAhead
 * instead, which moves him while the camera travels and then calls Next with Disabled. The spin's
 * explosion cheers everyone up at once, ahead of the next state.
 */
using static TavinWendle.FsmStateWorld6Tower;
using static TavinWendle.StoryVerbs;

namespace TavinWendle;

/// <summary>The tower gets its horns back, and the hunter goes ahead to the lake.</summary>
[Forces("CameraFly>Disabled")]
public sealed class World6TowerGraphics : MapCollectObjectGraphics
{
    private const float PeasantsBegin = 0.6f;
    private const float HandsBackBefore = 0.2f;

    [Required, Doc("He moves on with the story.")] public SceneObject Hunter { get; set; } = null!;
    [Required, Doc("His place before the tower has its horns.")] public SceneObject HunterBrokenPoint { get; set; } = null!;
    [Required, Doc("His place by the lake.")] public SceneObject HunterFixedPoint { get; set; } = null!;
    [Required, Doc("By the lake, once level 18 is won.")] public SceneObject HunterFixedPointForNextQuest { get; set; } = null!;
    [Required, Doc("On the far shore, once level 19 is won.")] public SceneObject HunterFixedPointAfterNextQuest { get; set; } = null!;
    [Required, Doc("She lives below the tower.")] public Animator Peasant1Animator { get; set; } = null!;
    [Required, Doc("So does he.")] public Animator Peasant2Animator { get; set; } = null!;
    [Required, Doc("The camera waits for the hunter here.")] public SceneObject CameraPoint { get; set; } = null!;
    [Doc("Seconds before the camera leaves.")] public float CameraWait1Time { get; set; } = 0.7f;
    [Doc("Seconds before it returns.")] public float CameraWait3Time { get; set; } = 1.4f;
    [Doc("Seconds of each flight, above 0.2.")] public float CameraFlyTime { get; set; } = 1.6f;

    public override void UpdateGraphics(FsmState state, bool isLoading)
    {
        base.UpdateGraphics(state, isLoading);
        // This compares the numbers of the enum, so its order matters: a state declared after
        // Rebuilding counts as mended.
        bool isMended = state.ToEnumInt() > (int)FsmStateWorld6Tower.Rebuilding;
        if (state == CameraFly)
        {
            TeleportHunter(animated: true, toBridge: true);
            return;
        }
        TogglePeasantsAnimation(isMended);
        if (isMended)
        {
            ToggleHunterAnimationToHappy();
        }
        // When the tower is mended live, the hunter stays where he stands, because CameraFly will
        // move him in view of the player.
        if (isLoading || !isMended)
        {
            TeleportHunter(animated: false, toBridge: isMended && !IsWon("w6-19"));
        }
    }

    public override void OnSpinEffectExplosion()
    {
        ToggleHunterAnimationToHappy();
        TogglePeasantsAnimation(isHappy: true);
    }

    public void ToggleHunterAnimationToHappy() => Trigger(Hunter, "Happy");

    public void TogglePeasantsAnimation(bool isHappy)
    {
        // A trigger that was set but not yet used would still fire later and undo the new mood, so
        // both are cleared first.
        foreach (string old in (string[])["Happy1", "Sad2"])
        {
            Peasant1Animator.ResetTrigger(old);
            Peasant2Animator.ResetTrigger(old);
        }
        Peasant1Animator.SetTrigger(isHappy ? "Happy1" : "Sad2");
        // The second peasant is played directly from 0.6 on, while the first goes through a
        // trigger, so the two do not move in step.
        Peasant2Animator.Play(isHappy ? "PeasantsHappy" : "PeasantW6SadIDLE", at: PeasantsBegin);
    }

    /// <summary>Where there is bread, there are people.</summary>
    public void MovePeasantsToGranary(bool animated) => Scenario.PlayScenario(animated ? "TeleportPeasantsAnimated" : "TeleportPeasants");

    /// <summary>
    /// The animated form only starts GoAhead, which calls back here with animated false for the
    /// actual move.
    /// </summary>
    public void TeleportHunter(bool animated, bool toBridge)
    {
        if (animated)
        {
            Play(GoAhead(toBridge));
            return;
        }
        // The order decides: a won w6-19 beats toBridge. Otherwise toBridge false gives the broken
        // point, and with toBridge true a won w6-18 chooses between the two places by the lake.
        SceneObject place = IsWon("w6-19") ? HunterFixedPointAfterNextQuest
            : !toBridge ? HunterBrokenPoint : IsWon("w6-18") ? HunterFixedPointForNextQuest : HunterFixedPoint;
        Hunter.SetParent(place, keepPlace: false);
        (Hunter.LocalPosition, Hunter.Scale) = (Vector3.Zero, Vector3.One);
    }

    private IEnumerable<Wait> GoAhead(bool toBridge)
    {
        using (HoldInput())
        {
            Puff(Hunter);
            // He is gone before the camera leaves and is moved while inactive, so he seems to have
            // walked ahead.
            Hunter.Active = false;
            yield return Wait.Seconds(CameraWait1Time);
            yield return ScrollTo(CameraPoint, CameraFlyTime, Ease.InOutCubic);
            TeleportHunter(animated: false, toBridge);
            Puff(Hunter);
            Hunter.Active = true;
            ToggleHunterAnimationToHappy();
            yield return Wait.Seconds(CameraWait3Time);
            ScrollTo(Hero.Host, CameraFlyTime, Ease.InOutCubic);
            // The flight back is not awaited itself. With the default of 1.6 the wait is 1.4
            // seconds, and input returns 0.2 before the camera arrives. CameraFlyTime must stay
            // above 0.2 to keep this wait positive.
            yield return Wait.Seconds(CameraFlyTime - HandsBackBefore);
        }
        Next(Disabled);
    }
}
