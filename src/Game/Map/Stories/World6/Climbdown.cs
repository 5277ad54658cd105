/*
 * Shows the cliff, the provisions at its top and the hero's way down. The logic class decides when
 * to look down: at once on a live arrival in Highlighted, by a tap otherwise. The graphics class
 * plays the scenario of each state, and its two coroutines end by asking for the next state. The
 * two share one flag, NeedToShowBagsSpawn, which the logic sets and the graphics use up.
 */
using static TavinWendle.FsmStateWorld6Climbdown;
using static TavinWendle.StoryVerbs;

namespace TavinWendle;

/// <summary>The way down is a cliff, and a soldier's dog guards the bottom.</summary>
public sealed class World6ClimbdownLogic : MapWellObjectLogic
{
    public override void ChangeState(bool isLoading, FsmTransition? transition)
    {
        if (transition is { } move && move.StateFrom == Hi)
        {
            // Set before the base call, so that a graphics update made in there already finds the
            // flag.
            GetComponent<World6ClimbdownGraphics>()!.NeedToShowBagsSpawn = true;
        }
        base.ChangeState(isLoading, transition);
        // A loaded Highlighted starts nothing here and waits for OnClick.
        if (!isLoading && IsIn(Highlighted))
        {
            Run(LookDown());
        }
    }

    public override void OnClick(string? tag = null)
    {
        if (IsIn(Highlighted))
        {
            Next(CameraAnimation);
        }
        else
        {
            base.OnClick(tag);
        }
    }

    /// <summary>Whoever arrives above the cliff looks down at once. Later it takes a tap.</summary>
    private static IEnumerable<Wait> LookDown()
    {
        // The frame in between lets the running ChangeState finish before the next state is asked
        // for.
        yield return Wait.Frame;
        Next(CameraAnimation);
    }
}

/// <summary>A nut carries the rope, two bags of food carry the dog.</summary>
[Forces("CameraAnimation>TavinBubble"), Forces("Animation>Rebuilded")]
public sealed class World6ClimbdownGraphics : MapWellObjectGraphics
{
    private const float EffectSeconds = 2;

    /// <summary>The bags arrive only once.</summary>
    public bool NeedToShowBagsSpawn { get; set; }

    [Required, Doc("The cloud in which the hero appears.")] public SceneObject SpawnEffect { get; set; } = null!;
    [Required, Doc("A bag of food.")] public SceneObject Bag1 { get; set; } = null!;
    [Required, Doc("Another one.")] public SceneObject Bag2 { get; set; } = null!;
    [Required, Doc("He holds the dog, or the other way round.")] public SceneObject Soldier { get; set; } = null!;
    [Required, Doc("His dog.")] public SceneObject Dog { get; set; } = null!;

    /// <summary>Rope, bags and dog show all there is to see.</summary>
    public override void UpdateGraphics(FsmState state, bool isLoading)
    {
        FsmStateWorld6Climbdown now = state.To<FsmStateWorld6Climbdown>();
        // Past Hi the bags have already come, so a loaded map has them without the spawn scene.
        if (isLoading && now != Hi)
        {
            Bag1.Active = Bag2.Active = true;
        }
        switch (now)
        {
            case Hi or Highlighted or WaitForQuest when isLoading:
                Scenario.PlayScenario("HiddenRope");
                break;
            case CameraAnimation:
                // The flag is read before it is cleared. After leaving Hi the first look plays
                // ShowProvisions, a later one CameraMove.
                Play(LookDown(NeedToShowBagsSpawn ? "ShowProvisions" : "CameraMove"));
                NeedToShowBagsSpawn = false;
                break;
            case FsmStateWorld6Climbdown.Rebuilding:
                ShowHero(false);
                Scenario.PlayScenario("TavinOnRope");
                break;
            case Animation:
                Play(ClimbDown());
                break;
            case Disabled when isLoading:
                Scenario.PlayScenario("Below");
                // Soldier and dog stay at the bottom until the polar bear's story is Disabled.
                Soldier.Active = Dog.Active = !IsIn(FsmStateWorld6PolarBear.Disabled);
                break;
        }
    }

    private IEnumerable<Wait> LookDown(string scenario)
    {
        using (HoldInput())
        {
            yield return PlayThrough(Scenario, scenario);
        }
        Next(TavinBubble);
    }

    private IEnumerable<Wait> ClimbDown()
    {
        // Rebuilding hides him too, but the map may be loaded straight into Animation.
        ShowHero(false);
        using (HoldInput())
        {
            yield return PlayThrough(Scenario, "TovinMove");
            yield return PlayThrough(Scenario, "Teleport");
            // From here he walks on, and not back up the cliff.
            SceneObject foot = Hero.PlayerPoints["w6-41"].PlayerPointIn;
            // With the exit of w6-40 on the entrance of w6-41, the stretch between them has no
            // length.
            Hero.PlayerPoints["w6-40"].PlayerPointOut.Position = foot.Position;
            Hero.Host.Position = foot.Position;
            // Not awaited: he fades in during the second of waiting below, together with cloud and
            // sound.
            FadeHero(true);
            SpawnEffectAtPos(SpawnEffect, Hero.Host.Position, EffectSeconds);
            GameSoundManager.PlayCharAppearEffect();
            yield return Wait.Seconds(1);
        }
        Next(FsmStateWorld6Climbdown.Rebuilded);
    }
}
