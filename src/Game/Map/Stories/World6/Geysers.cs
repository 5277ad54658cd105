/*
 * Runs the rebuilding of the springs as two coroutines, tied by m_areFlying: LayStones spins the
 * effect, and FlyUp, started by the explosion, sends the soldiers up. The state moves on to
 * Rebuilded when both are through.
 */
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
        // A live rebuilding skips the base method; a loaded one goes through it.
        if (now == FsmStateWorld6Geysers.Rebuilding && !isLoading)
        {
            Play(LayStones());
            return;
        }
        base.UpdateGraphics(state, isLoading);
        // This relies on the order of the states: everything up to HasResources still has its
        // soldiers.
        if (isLoading && now is <= HasResources or Disabled)
        {
            Scenario.PlayScenario(now == Disabled ? "GeyserFree" : "GeyserSoldiersJoyGeyser");
        }
    }

    public override void OnSpinEffectExplosion() => Perform(FlyUp());

    private IEnumerable<Wait> LayStones()
    {
        yield return Spin(SpinEffect, EffectFocusPoint, Fixed, Broken);
        // The flag has to be up when Spin ends, or this wait passes at once.
        yield return Wait.Until(() => !m_areFlying);
        Next(FsmStateWorld6Geysers.Rebuilded);
    }

    /// <summary>Whoever flies, flies behind the pins.</summary>
    private IEnumerable<Wait> FlyUp()
    {
        m_areFlying = true;
        using (HoldInput())
        using (LiftPins("w6-31", "w6-32"))
        {
            yield return PlayThrough(Scenario, "GeyserSoldiersFall");
        }
        m_areFlying = false;
    }
}
