/*
 * Shows the second granary: the look at its roof, the barrel, the fall of the snow and the hero's
 * return. Three states start a coroutine that holds the input, plays its scene and then asks for
 * the next state. From Rebuilding on the hero is hidden at a waiting point, and ReturnToRoad
 * brings him back. The guards' first appearance is ordered from outside, by World6IntroGraphics.
 */
using static TavinWendle.FsmStateWorld6Granary2;
using static TavinWendle.StoryVerbs;

namespace TavinWendle;

/// <summary>The roof carries a winter's snow, and the guards stand under it. One barrel against the wall will do.</summary>
[Forces("CameraAnimation>Highlighted"), Forces("Rebuilded>TavinDialog"), Forces("TeleportTavin>Disabled")]
public sealed class World6Granary2Graphics : MapWellObjectGraphics
{
    private const float GlitterSeconds = 5;

    [Required, Doc("The camera looks at the roof.")] public SceneObject CameraTarget { get; set; } = null!;
    [Doc("Seconds of each flight.")] public float CameraTime { get; set; } = 1.4f;
    [Doc("Seconds at the granary.")] public float CameraWaitTime { get; set; } = 2;
    [Required, Doc("Shows where a winter's snow lies.")] public SceneObject SnowHighlightParticle { get; set; } = null!;
    [Required, Doc("It lies here.")] public SceneObject SnowHighlightPoint { get; set; } = null!;
    [Required, Doc("The hero waits here while another one rolls the barrel.")] public SceneObject FakeTavinPosForClaim { get; set; } = null!;

    public override void UpdateGraphics(FsmState state, bool isLoading)
    {
        base.UpdateGraphics(state, isLoading);
        switch (state.To<FsmStateWorld6Granary2>())
        {
            case Hi:
                // Before the intro is over the place starts empty, because the tour shows the
                // guards arriving.
                Scenario.PlayScenario(IsIn(FsmStateWorld6Intro.Disabled) ? "Before" : "EmptyStartQuest");
                break;
            case CameraAnimation:
                Play(MoveCameraToGranary());
                break;
            // Shares its body with Rebuilding. It must stand above the general WaitForQuest case,
            // which would otherwise take this one too.
            case WaitForQuest when isLoading && IsWon("w6-22"):
            case FsmStateWorld6Granary2.Rebuilding:
                Scenario.PlayScenario("IDLE");
                HideTavin();
                break;
            case Highlighted or QuestBubble or WaitForQuest when isLoading:
                Scenario.PlayScenario("Before");
                break;
            case FsmStateWorld6Granary2.Rebuilded:
                Play(ShakeRoof());
                break;
            case TeleportTavin:
                Play(ReturnToRoad());
                break;
            case Disabled when isLoading:
                Scenario.PlayScenario("EmptyEndQuest");
                // Without a tower in the scene nothing is moved.
                Scene.Find<World6TowerGraphics>()?.MovePeasantsToGranary(animated: false);
                break;
        }
    }

    public void ShowSoldiersAnimated() => Scenario.PlayScenario("SoldiersShow");

    private void HideTavin()
    {
        Hero.Host.SetParent(FakeTavinPosForClaim, keepPlace: true);
        // The zero sets him on the waiting point, whatever place the line above has kept.
        Hero.Host.LocalPosition = Vector3.Zero;
        ShowHero(false);
    }

    private IEnumerable<Wait> MoveCameraToGranary()
    {
        using (HoldInput())
        {
            yield return ScrollTo(CameraTarget, CameraTime, Ease.InOutCubic);
            // The glitter is asked for 5 seconds and the look lasts 2, so it is still there when
            // the camera turns back.
            SpawnEffectAtPos(SnowHighlightParticle, SnowHighlightPoint.Position, GlitterSeconds);
            yield return Wait.Seconds(CameraWaitTime);
        }
        // Not awaited: Highlighted begins while the camera is still on its way.
        ScrollTo(Hero.Host, CameraTime, Ease.InOutCubic);
        Next(Highlighted);
    }

    private IEnumerable<Wait> ShakeRoof()
    {
        using (HoldInput())
        {
            yield return PlayThrough(Scenario, "Fall");
        }
        Next(TavinDialog);
    }

    private IEnumerable<Wait> ReturnToRoad()
    {
        using (HoldInput())
        {
            yield return PlayThrough(Scenario, "MoveTavinToPin");
            // He is placed while still hidden; fading him in first would show him at the waiting
            // point.
            Hero.SetInitialPosition();
            yield return FadeHero(true);
        }
        Next(Disabled);
    }
}
