/*
 * Plays the cannon's story, from its powder to the reward, and takes the cannon over from the
 * broken wall. In live states UpdateGraphics starts a coroutine that holds input, panel and
 * camera, plays one scene and then calls Next. The white knight belongs to the arsenal's graphics,
 * so her coming and going are played there. On loading, ShowLook restores the picture, and
 * ToggleCannonFromOtherQuests decides which story shows the cannon.
 */
using static TavinWendle.FsmStateWorld7Cannon;
using static TavinWendle.StoryVerbs;

namespace TavinWendle;

/// <summary>There is powder, but nothing to fire. Tavin fills his kettle with oil.</summary>
[Forces("Animation>BkBubble"), Forces("BKAwayAnimation>Sharing"), Forces("WKSpawn>WKBubble"), Forces("DropReward>Disabled")]
public sealed class World7CannonGraphics : MapCollectObjectGraphics
{
    private const float WidthOfShot = 440;
    private const float HeightOfShot = 400;

    [Required, Doc("The camera looks here while the black knight leaves and his sister comes.")]
    public SceneObject WalkView { get; set; } = null!;

    [Required, Doc("The camera sees his sister off from here.")]
    public SceneObject HomeView { get; set; } = null!;

    private static World7BrokenWallGraphics Wall => Scene.Find<World7BrokenWallGraphics>()!;

    private static World7ArsenalGraphics Arsenal => Scene.Find<World7ArsenalGraphics>()!;

    public override void UpdateGraphics(FsmState state, bool isLoading)
    {
        base.UpdateGraphics(state, isLoading);
        if (isLoading)
        {
            ShowLook(state.To<FsmStateWorld7Cannon>());
        }
        else if (state == Animation)
        {
            Play(Act("CutScene", EffectFocusPoint!, BkBubble));
        }
        else if (state == BKAwayAnimation)
        {
            Play(Act("HideBk", WalkView, Sharing));
        }
        else if (state == WKSpawn)
        {
            Play(SpawnWk());
        }
        else if (state == FsmStateWorld7Cannon.DropReward)
        {
            Play(DropReward());
        }
    }

    public override void OnSpinEffectExplosion()
    {
        Scenario.PlayScenario("CannonWithPowder");
        // The wall's cannon is hidden as this story's own one appears, so that there are not two.
        Wall.HideCannonAndCannonerAndCrowd();
        // The smoke of the shot must not hide them.
        LiftPins("w7-43", "w7-44", "w7-45");
        // Until the end he stands beside the cannon.
        ShowHero(isVisible: false);
    }

    private void ShowLook(FsmStateWorld7Cannon state)
    {
        if (state is Highlighted or WantResources or HasResources)
        {
            // A false answer means that the wall's cannon is still the one on show, so this
            // story's scenario must not be played.
            if (ToggleCannonFromOtherQuests(state))
            {
                Scenario.PlayScenario("CannonBeforePowder");
            }
        }
        else if (state == Disabled)
        {
            // The answer is not needed here: for Disabled it is true, and the call is made to hide
            // the wall's figures.
            ToggleCannonFromOtherQuests(state);
            Scenario.PlayScenario("QuestCompleted");
            ShowHero(isVisible: false);
        }
    }

    /// <summary>Once the powder is there, the cannon belongs to this story.</summary>
    private static bool ToggleCannonFromOtherQuests(FsmStateWorld7Cannon state)
    {
        // The pattern covers both Highlighted and WantResources, and the condition after it
        // applies to either. While the step to HasResources is not open, both answer false and
        // leave the wall's cannon alone. HasResources skips the check: the gunner and crowd go,
        // and the answer is true.
        if (state is Highlighted or WantResources && !FsmController.Instance.CheckTransitionConditions(new FsmState(WantResources), new FsmState(HasResources)))
        {
            return false;
        }
        if (state == Disabled)
        {
            Wall.HideCannonAndCannonerAndCrowd();
        }
        else
        {
            Wall.HideCannonerAndCrowd();
        }
        return true;
    }

    /// <summary>
    /// One frame for two scenes: it plays the scene with the camera on the view, lets go of input,
    /// panel and camera, and then enters the given state.
    /// </summary>
    private IEnumerable<Wait> Act(string scene, SceneObject view, FsmStateWorld7Cannon next)
    {
        using (HideTopPanel())
        using (HoldInput())
        using (GoNear(view, WidthOfShot, HeightOfShot))
        {
            yield return PlayThrough(Scenario, scene);
        }
        Next(next);
    }

    private IEnumerable<Wait> SpawnWk()
    {
        bool isHere = false;
        using (HideTopPanel())
        using (HoldInput())
        using (GoNear(WalkView, WidthOfShot, HeightOfShot))
        {
            Arsenal.TeleportWhiteKnightToCannon(() => isHere = true);
            // The arsenal reports by callback, so a flag turns that into something the coroutine
            // can wait for. Without the callback this wait would not end, and input would stay
            // held.
            yield return Wait.Until(() => isHere);
        }
        Next(WKBubble);
    }

    private IEnumerable<Wait> DropReward()
    {
        using (HideTopPanel())
        using (HoldInput())
        using (GoNear(HomeView, WidthOfShot, HeightOfShot))
        {
            // Her walk in the arsenal's scenario runs beside this story's own scene, and only the
            // latter is waited for.
            Arsenal.SendWhiteKnightHome();
            yield return PlayThrough(Scenario, "GoHome");
        }
        yield return GiveReward();
        using (HoldInput())
        {
            yield return Wait.Seconds(1);
        }
        // The main line's task is cleared before Disabled is entered. Without a current task
        // service this step is skipped.
        TaskService.Current?.SetMainLineTask(null, TaskStatus.New);
        Next(Disabled);
    }
}
