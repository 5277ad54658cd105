/*
 * Shows the wall as it is shot to pieces in three steps, and keeps the cannon that does it. Two of
 * the shots belong to the wall's own states and end in Next. The others are called by the
 * catapult's and the arsenal's graphics, which wait for them in their own coroutines. On loading
 * no shot is fired, and ShowLook sets the wall and the soldiers to match the state.
 */
using static TavinWendle.FsmStateWorld7BrokenWall;
using static TavinWendle.StoryVerbs;

namespace TavinWendle;

/// <summary>Each shot makes the hole larger, until only furniture is large enough for it.</summary>
public sealed class World7BrokenWallLogic : MapWellObjectLogic
{
    public override void OnClick(string? tag = null)
    {
        // In these states the camera goes back to the hero in half a second. The click still
        // reaches the base class afterwards.
        if (IsIn(Highlighted, QuestBubble, WaitForQuest))
        {
            ScrollTo(Hero.Host, 0.5f, Ease.InOutSine);
        }
        base.OnClick(tag);
    }
}

/// <summary>The wall, and the cannon that fires at it until it belongs to a story of its own.</summary>
[Forces("CanonShot2>Highlighted"), Forces("CanonShot3>QuestBubble")]
public sealed class World7BrokenWallGraphics : MapWellObjectGraphics
{
    [Required, Doc("The wall and the shots.")]
    public AnimatorScenario WallShotScenario { get; set; } = null!;

    [Required, Doc("The black knight's soldiers before the wall.")]
    public AnimatorScenario BrokenWallSoldiersScenario { get; set; } = null!;

    [Required, Doc("The cannon.")]
    public SceneObject Cannon { get; set; } = null!;

    [Required, Doc("Its gunner.")]
    public SceneObject Cannoner { get; set; } = null!;

    [Required, Doc("Those who give him orders.")]
    public SceneObject Crowd { get; set; } = null!;

    public override void UpdateGraphics(FsmState state, bool isLoading)
    {
        base.UpdateGraphics(state, isLoading);
        if (isLoading)
        {
            ShowLook(state.To<FsmStateWorld7BrokenWall>());
        }
        else if (state == FsmStateWorld7BrokenWall.CanonShot2)
        {
            // The next state is handed over as a callback, so Shoot need not know whose story it
            // serves.
            CanonShot2(static () => Next(Highlighted));
        }
        else if (state == FsmStateWorld7BrokenWall.CanonShot3)
        {
            CanonShot3(static () => Next(QuestBubble));
        }
    }

    /// <summary>The cannon's answer to the catapult.</summary>
    public void CanonShot1(Action onComplete) => Play(Shoot("WallShot(Catapult)", onComplete));

    public void CanonShot2(Action onComplete) => Play(Shoot("WallShot#1(BrokenWall)", onComplete));

    /// <summary>Now the soldiers find the hole worth a visit.</summary>
    public void CanonShot3(Action onComplete) => Play(Shoot("WallShot#2(BrokenWall)", onComplete, "TeleportToWall"));

    /// <summary>This one goes over the wall. Answers a wait until the ball is on its way.</summary>
    public Wait ShootOverWall() => PlayThrough(WallShotScenario, "ShotOverWall");

    public void HideCannonAndCannoner() => Cannon.Active = Cannoner.Active = false;

    /// <summary>
    /// The hiding methods differ in what stays: the crowd, nothing, or the cannon. Other stories
    /// call them when they take these figures over.
    /// </summary>
    public void HideCannonAndCannonerAndCrowd() => Cannon.Active = Cannoner.Active = Crowd.Active = false;

    public void HideCannonerAndCrowd() => Cannoner.Active = Crowd.Active = false;

    private void ShowLook(FsmStateWorld7BrokenWall state)
    {
        switch (state)
        {
            case Hi:
                // The first hole comes from the catapult's story, so in Hi the wall is broken only
                // if that story is over.
                if (IsIn(FsmStateWorld7Catapult.Disabled))
                {
                    WallShotScenario.PlayScenario("WallBroken_1");
                }
                BrokenWallSoldiersScenario.PlayScenario("IDLE");
                break;
            case Highlighted:
                WallShotScenario.PlayScenario("WallBroken_2");
                break;
            // This is the look after the third shot: the largest hole, with the soldiers already
            // moved to it as TeleportToWall does live.
            case WaitForQuest or Rebuilding:
                WallShotScenario.PlayScenario("WallBroken_3");
                BrokenWallSoldiersScenario.PlayScenario("TeleportIDLE");
                break;
            case Disabled:
                WallShotScenario.PlayScenario("WallBroken_3");
                // The hole stays at its third size, but the soldiers are back in their first pose.
                BrokenWallSoldiersScenario.PlayScenario("IDLE");
                break;
        }
    }

    /// <summary>
    /// Plays the shot to its end, then the soldiers' scene if one is named. For CanonShot3 that
    /// means shot, soldiers, callback; for the other two shots the middle step falls away.
    /// </summary>
    private IEnumerable<Wait> Shoot(string shot, Action onComplete, string? soldiers = null)
    {
        using (HoldInput())
        {
            yield return PlayThrough(WallShotScenario, shot);
            if (soldiers is not null)
            {
                yield return PlayThrough(BrokenWallSoldiersScenario, soldiers);
            }
        }
        // The callback stands outside the block, so input is free again before the next state
        // begins or the caller's wait ends.
        onComplete();
    }
}
