using static TavinWendle.FsmStateWorld6Geysers;
using static TavinWendle.StoryVerbs;

namespace TavinWendle;

/// <summary>Soldiers sit in the springs that heat the village. Stones on one spring, and the others rise, soldiers included.</summary>
public sealed class World6GeysersGraphics : MapCollectObjectGraphics
{
    private bool m_areFlying;

    public override void UpdateGraphics(FsmState state, bool isLoading)
    {
        FsmStateWorld6Geysers now = state.To<FsmStateWorld6Geysers>();
        if (now == FsmStateWorld6Geysers.Rebuilding && !isLoading)
        {
            Play(LayStones());
            return;
        }
        base.UpdateGraphics(state, isLoading);
        if (isLoading && now is <= HasResources or Disabled)
        {
            Scenario.PlayScenario(now == Disabled ? "GeyserFree" : "GeyserSoldiersJoyGeyser");
        }
    }

    public override void OnSpinEffectExplosion() => Perform(FlyUp());

    /// <summary>Whoever flies, flies behind the pins.</summary>
    private static void HackLevelsButtonsOrder(string layer)
    {
        foreach (string level in (string[])["w6-31", "w6-32"])
        {
            foreach (Renderer part in MapController.GetLevelButton(level)!.Host.FindAll<Renderer>(inactive: true))
            {
                part.Layer = layer;
            }
        }
    }

    private IEnumerable<Wait> LayStones()
    {
        yield return Spin(SpinEffect, EffectFocusPoint, Fixed, Broken);
        yield return Wait.Until(() => !m_areFlying);
        Next(FsmStateWorld6Geysers.Rebuilded);
    }

    private IEnumerable<Wait> FlyUp()
    {
        m_areFlying = true;
        using (HoldInput())
        {
            HackLevelsButtonsOrder("Quests");
            yield return PlayThrough(Scenario, "GeyserSoldiersFall");
            HackLevelsButtonsOrder("UI");
        }
        m_areFlying = false;
    }
}
