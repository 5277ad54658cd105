using static TavinWendle.FsmStateWorld7Fort;
using static TavinWendle.StoryVerbs;

namespace TavinWendle;

/// <summary>The fort of bells: its gate is shut against enemies, and against friends.</summary>
public sealed class World7FortLogic : MapWellObjectLogic;

/// <summary>Tavin arrives before the gate. Later a rope ladder hangs from the wall.</summary>
[Forces("Hi>PeasantBubble"), Forces("CameraMove>TavinBubble")]
public sealed class World7FortGraphics : MapWellObjectGraphics
{
    private IDisposable? m_panel;

    [Required, Doc("The hero comes from here.")]
    public SceneObject TavinStartPoint { get; set; } = null!;

    public override void UpdateGraphics(FsmState state, bool isLoading)
    {
        base.UpdateGraphics(state, isLoading);
        if (state.To<FsmStateWorld7Fort>() >= Highlighted)
        {
            m_panel?.Dispose();
        }
        switch (state.To<FsmStateWorld7Fort>())
        {
            case Hi:
                m_panel = HideTopPanel(animated: false);
                Play(AnimateTavinSpawn());
                Scenario.PlayScenario("IDLE");
                break;
            case CameraMove:
                Play(MoveCameraToFort());
                break;
            case Highlighted:
                TaskService.Current?.SetMainLineTaskByUid(7, "World7Fort");
                Scenario.PlayScenario("IDLE");
                break;
            case WaitForQuest:
                Scenario.PlayScenario("IDLE");
                break;
            case Rebuilding or Rebuilded or Disabled:
                Scenario.PlayScenario("CompletedQuest");
                break;
        }
        if (isLoading && (state == Rebuilding || state == Rebuilded))
        {
            HackPlayerOutPoint();
        }
    }

    /// <summary>The hero has climbed over the wall, and stands in the yard.</summary>
    private static void HackPlayerOutPoint() => MoveOutPoint("w7-3", "w7-4");

    private IEnumerable<Wait> AnimateTavinSpawn()
    {
        bool hasArrived = false;
        using (HoldInput())
        {
            Hero.Host.Position = TavinStartPoint.Position;
            ShowHero(isVisible: false);
            FadeHero(isVisible: true);
            Hero.FreeMove(TavinStartPoint, MapController.GetLevelButton("w7-1")!.PlayerPointIn, () => hasArrived = true, scrollCameraToStartPoint: true, forceToggleVisibility: false);
            yield return Wait.Until(() => hasArrived);
        }
        Hero.DoDefaultState();
        Next(PeasantBubble);
    }

    private IEnumerable<Wait> MoveCameraToFort()
    {
        using (HoldInput())
        {
            yield return PlayThrough(Scenario, "CameraMove");
        }
        Next(TavinBubble);
    }
}
