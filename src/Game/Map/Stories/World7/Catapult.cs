/*
 * Shows the ram at the gate, the catapult's shot at it and the cannon's reply. A live rebuild runs
 * the spin, whose explosion starts the catapult and keeps its wait in m_shot for RebuildAndShoot.
 * CannonShot later borrows the first shot from the broken wall and goes on to FinalDialog. The top
 * panel stays hidden across several states, from the rebuild until Sharing.
 */
using static TavinWendle.FsmStateWorld7Catapult;
using static TavinWendle.StoryVerbs;

namespace TavinWendle;

/// <summary>Soldiers knock at the gate with a ram, and the catapult answers the door.</summary>
[Forces("CannonShot>FinalDialog")]
public sealed class World7CatapultGraphics : MapCollectObjectGraphics
{
    /// <summary>
    /// A field and not a using block, because the panel must outlast the coroutine. It is null if
    /// the story was loaded after the rebuild, hence the null check in Sharing.
    /// </summary>
    private IDisposable? m_panel;
    private Wait? m_shot;

    public override void UpdateGraphics(FsmState state, bool isLoading)
    {
        if (state == Rebuilding && !isLoading)
        {
            m_panel = HideTopPanel();
            Play(RebuildAndShoot());
            return;
        }
        base.UpdateGraphics(state, isLoading);
        if (isLoading)
        {
            ShowLook(state.To<FsmStateWorld7Catapult>());
        }
        else if (state == FsmStateWorld7Catapult.CannonShot)
        {
            Play(CannonShot());
        }
        else if (state == Sharing)
        {
            m_panel?.Dispose();
        }
        else if (state == Disabled)
        {
            // Live, only the gate has to open. On loading, ShowLook first clears the soldiers away
            // as well.
            Scenario.PlayScenario("GateOpen-BatteringBroken");
        }
    }

    public override void OnSpinEffectExplosion()
    {
        // Set at the explosion, before Rebuilded is entered, so it is ready for his next walk.
        PrepareTavinToTeleport();
        m_shot = PlayThrough(Scenario, "CatapultShootBatteringRam");
    }

    /// <summary>From the yard he gets to the open gate without a road.</summary>
    private static void PrepareTavinToTeleport() => Hero.SetTeleportModeForNextWalk();

    private void ShowLook(FsmStateWorld7Catapult state)
    {
        if (state is Hi or Highlighted or WantResources or HasResources)
        {
            Scenario.PlayScenario("BatteringRamKickGate");
        }
        else if (state == Disabled)
        {
            Scenario.PlayScenario("NoSoldierBatteringBroken");
            Scenario.PlayScenario("GateOpen-BatteringBroken");
        }
    }

    private IEnumerable<Wait> RebuildAndShoot()
    {
        yield return Spin(SpinEffect, EffectFocusPoint, Fixed, Broken);
        using (HoldInput())
        {
            // The explosion must have set this during the spin. Waiting here keeps Rebuilded back
            // until the ram is broken.
            yield return m_shot!;
        }
        Next(Rebuilded);
    }

    private IEnumerable<Wait> CannonShot()
    {
        bool isOver = false;
        using (HoldInput())
        {
            // CanonShot1 only starts the shot and returns. The flag holds this coroutine, and with
            // it the input, until the wall reports the end.
            Scene.Find<World7BrokenWallGraphics>()!.CanonShot1(() => isOver = true);
            yield return Wait.Until(() => isOver);
        }
        Next(FinalDialog);
    }
}
