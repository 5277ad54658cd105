/*
 * Shows the arsenal being shot open, rebuilt and used to arm the army. The shot is borrowed from
 * the broken wall's graphics, which are looked up in the scene, and Next with KnightBubble follows
 * it. In a live rebuild the spin's explosion starts the army's parade and leaves its wait in
 * m_parade, which RebuildAndParade yields after the spin. The cannon story calls the two public
 * methods to move the white knight.
 */
using static TavinWendle.FsmStateWorld7Arsenal;
using static TavinWendle.StoryVerbs;

namespace TavinWendle;

/// <summary>A shot opens the arsenal, all but its door. The army arms itself in the kitchen.</summary>
[Forces("CannonShot>KnightBubble")]
public sealed class World7ArsenalGraphics : MapCollectObjectGraphics
{
    private const float HeightOfShot = 420;

    /// <summary>
    /// Set in OnSpinEffectExplosion and read after the spin. The explosion must therefore come
    /// before the spin's wait ends, or there is nothing to yield.
    /// </summary>
    private Wait? m_parade;

    [Required, Doc("What the army does.")]
    public AnimatorScenario ScenarioArmy { get; set; } = null!;

    [Required, Doc("The shot.")]
    public AnimatorScenario ScenarioDestroy { get; set; } = null!;

    [Required, Doc("The arsenal before the shot. It hides the ruin.")]
    public SceneObject ArsenalMask { get; set; } = null!;

    [Required, Doc("What burns after the shot.")]
    public SceneObject Flames { get; set; } = null!;

    [Required, Doc("The white knight, as long as she is needed here.")]
    public SceneObject WhiteKnight { get; set; } = null!;

    public override void UpdateGraphics(FsmState state, bool isLoading)
    {
        // Only a live rebuild skips the base update, since RebuildAndParade runs the spin itself.
        // On loading, Rebuilding is drawn by the base class.
        if (state == Rebuilding && !isLoading)
        {
            Play(RebuildAndParade());
            return;
        }
        base.UpdateGraphics(state, isLoading);
        if (isLoading)
        {
            ShowLook(state.To<FsmStateWorld7Arsenal>());
        }
        else if (state == FsmStateWorld7Arsenal.CannonShot)
        {
            Play(CannonShot());
        }
    }

    public override void OnSpinEffectExplosion()
    {
        Flames.Active = false;
        bool isOver = false;
        m_parade = Wait.Until(() => isOver);
        // The second scene starts from the first one's callback, and only the end of the second
        // sets isOver. The parade's wait thus covers both.
        ScenarioArmy.PlayScenario("IDLEWithWeapons", _ => ScenarioArmy.PlayScenario("CutScene", _ => isOver = true));
    }

    /// <summary>Supper is nearly ready.</summary>
    public void SendWhiteKnightHome() => ScenarioArmy.PlayScenario("GoHome");

    /// <summary>The white knight goes to meet her brother.</summary>
    public void TeleportWhiteKnightToCannon(Action onComplete) => ScenarioArmy.PlayScenario("CannonTeleport", _ => onComplete());

    /// <summary>
    /// This also shows her: she is active until the cannon's story is Disabled, and hidden from
    /// then on.
    /// </summary>
    private void HideWhiteKnight() => WhiteKnight.Active = !IsIn(FsmStateWorld7Cannon.Disabled);

    private void ShowLook(FsmStateWorld7Arsenal state)
    {
        switch (state)
        {
            case Hi:
                ScenarioArmy.PlayScenario("IDLE");
                break;
            case Highlighted or WantResources or HasResources:
                ArsenalMask.Active = false;
                Flames.Active = true;
                break;
            case Disabled:
                ArsenalMask.Active = false;
                ScenarioArmy.PlayScenario("CompletedQuest");
                ScenarioArmy.PlayScenario("TunnelTeleport");
                // It comes after both scenarios, so the cannon story's state has the last word on
                // whether she is seen.
                HideWhiteKnight();
                break;
        }
    }

    private IEnumerable<Wait> CannonShot()
    {
        using (HoldInput())
        {
            World7BrokenWallGraphics wall = Scene.Find<World7BrokenWallGraphics>()!;
            yield return wall.ShootOverWall();
            // The ruin's host is switched on before its scene is played on it.
            ScenarioDestroy.Host.Active = true;
            using (GoNear(EffectFocusPoint!, WidthOfView, HeightOfShot))
            {
                yield return PlayThrough(ScenarioDestroy, "DestroyArsenal");
            }
            // The mask goes only when the destruction has played, so the ruin it hid takes over
            // from the scene's last picture.
            ArsenalMask.Active = false;
            wall.HideCannonAndCannoner();
        }
        Next(KnightBubble);
    }

    private IEnumerable<Wait> RebuildAndParade()
    {
        yield return Spin(SpinEffect, EffectFocusPoint, Fixed, Broken);
        using (HoldInput())
        {
            yield return m_parade!;
        }
        // This must come before Next, so that the mode is already set if the new state makes the
        // hero walk.
        Hero.SetTeleportModeForNextWalk();
        Next(Rebuilded);
    }
}
