/*
 * Turns an open way into the wood into a guarded post. A loaded map gets its look in one step from
 * ShowPost; when Alarm is entered during play, ToAlarm builds the post piece by piece and then
 * asks for Highlighted. The base class plays the part in which the hero passes as a bush, with the
 * plant, cloud and duration given here.
 */
using static TavinWendle.FsmStateWorld5Alarm;
using static TavinWendle.StoryVerbs;

namespace TavinWendle;

/// <summary>The officer wakes up, the bell rings, the wood is closed. Then a bush walks by.</summary>
[Forces("Alarm>Highlighted")]
public sealed class World5AlarmGraphics : Disguise
{
    [Required, Doc("The officer, asleep.")] public SceneObject SleepingOfficer { get; set; } = null!;
    [Required, Doc("The officer, awake. Knows the trigger WakeUp.")] public Animator AlarmOfficer { get; set; } = null!;
    [Required, Doc("The bell. Knows the trigger Alarm.")] public Animator AlarmBell { get; set; } = null!;
    [Required, Doc("Who rings it.")] public SceneObject SoldierWithBell { get; set; } = null!;
    [Required, Doc("The first guard.")] public SceneObject SoldierSecurity1 { get; set; } = null!;
    [Required, Doc("The second guard.")] public SceneObject SoldierSecurity2 { get; set; } = null!;
    [Required, Doc("The first barrier.")] public SceneObject Blockpost1 { get; set; } = null!;
    [Required, Doc("The second barrier.")] public SceneObject Blockpost2 { get; set; } = null!;
    [Required, Doc("The open way into the wood.")] public SceneObject ForestView { get; set; } = null!;
    [Required, Doc("The bush with the hero inside.")] public Animator TavinInBushAnimator { get; set; } = null!;
    [Required, Doc("Template of the cloud in which somebody appears.")] public SceneObject FsSpawnEffect { get; set; } = null!;
    [Required, Doc("Where the second guard stands at first.")] public SceneObject DefaulSoldierPosAnchor { get; set; } = null!;
    [Required, Doc("Where he stands from the alarm on.")] public SceneObject AlarmSoldierPosAnchor { get; set; } = null!;

    protected override Animator Plant => TavinInBushAnimator;

    protected override SceneObject SpawnEffect => FsSpawnEffect;

    /// <summary>
    /// Disguise spends 4.5 seconds of this before the second walk, which leaves 3 for it. The value
    /// has to stay above 4.5.
    /// </summary>
    protected override float WaySeconds => 7.5f;

    public override void UpdateGraphics(FsmState state, bool isLoading)
    {
        base.UpdateGraphics(state, isLoading);
        if (isLoading)
        {
            // Goes by enum order: Highlighted and later states are guarded, earlier ones open.
            ShowPost(isGuarded: state.ToEnumInt() >= (int)Highlighted);
        }
        else if (state == Alarm)
        {
            Play(ToAlarm());
        }
    }

    private void ShowPost(bool isGuarded)
    {
        SleepingOfficer.Active = ForestView.Active = !isGuarded;
        // These two are switched on by ToAlarm. They stay on after it and are gone with the next
        // load.
        AlarmOfficer.Host.Active = SoldierWithBell.Active = false;
        SoldierSecurity1.Active = Blockpost1.Active = Blockpost2.Active = isGuarded;
        // The second guard is moved here, not switched on or off.
        SoldierSecurity2.Position = (isGuarded ? AlarmSoldierPosAnchor : DefaulSoldierPosAnchor).Position;
    }

    private IEnumerable<Wait> ToAlarm()
    {
        using (HoldInput())
        {
            ScrollTo(SleepingOfficer, 1, Ease.InOutSine);
            GameSoundManager.PlaySound("4_alarm", delay: 0.7f);
            yield return Wait.Seconds(1.7f);
            SleepingOfficer.Active = false;
            AlarmOfficer.Host.Active = SoldierWithBell.Active = true;
            AlarmOfficer.SetTrigger("WakeUp");
            yield return Wait.Seconds(3.4f);
            ScrollTo(AlarmBell.Host, 1, Ease.InOutSine);
            // Shorter than the scroll, so the bell rings 0.3 seconds before the camera arrives.
            yield return Wait.Seconds(0.7f);
            AlarmBell.SetTrigger("Alarm");
            GameSoundManager.PlaySound("4_alarm");
            yield return Wait.Seconds(1);
            ForestView.Active = false;
            yield return Wait.Seconds(2);
            ScrollTo(SoldierSecurity1, 1, Ease.InOutSine);
            yield return Wait.Seconds(1);
            Spawn(SoldierSecurity1);
            yield return Wait.Seconds(0.5f);
            // Must precede Spawn, which puts the cloud at his current position. The Spawn at the
            // default anchor marks the place he left.
            SoldierSecurity2.Position = AlarmSoldierPosAnchor.Position;
            Spawn(SoldierSecurity2);
            Spawn(DefaulSoldierPosAnchor);
            yield return Wait.Seconds(0.5f);
            Spawn(Blockpost1);
            yield return Wait.Seconds(0.5f);
            Spawn(Blockpost2);
            yield return Wait.Seconds(2);
        }
        // Not waited for, so Highlighted is asked for while the camera is still on its way back.
        ScrollTo(Hero.Host, 1, Ease.InOutSine);
        Next(Highlighted);
    }
}
