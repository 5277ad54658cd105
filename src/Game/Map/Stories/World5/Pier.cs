/*
 * Plays the end of the pier, and of this land, through one AnimatorScenario. On loading,
 * ShowWhoIsThere sets people and wreckage from the state and the levels won. Live, the explosion
 * of the spin effect starts BlowUp, which leads to FinalDialog; later Sailing starts SailAway,
 * which leads to DropReward, where EndLand pays and opens the next land.
 */
using static TavinWendle.FsmStateWorld5Pier;
using static TavinWendle.StoryVerbs;

namespace TavinWendle;

/// <summary>The ship is chained to the pier, so the pier must go. The black knight stands on it.</summary>
[Forces("Action>Highlighted"), Forces("Rebuilded>FinalDialog"), Forces("Sailing>DropReward"), Forces("DropReward>Disabled")]
public sealed class World5PierGraphics : MapCollectObjectGraphics
{
    private const float GlideSeconds = 5;

    [Required, Doc("All that happens here.")]
    public AnimatorScenario PierScenario { get; set; } = null!;

    [Required, Doc("The camera glides here when the smoke has gone.")]
    public SceneObject FinalDialogAnchor { get; set; } = null!;

    public override void UpdateGraphics(FsmState state, bool isLoading)
    {
        base.UpdateGraphics(state, isLoading);
        if (isLoading)
        {
            // Must come before the switch, because DropReward starts EndLand on loading too, and
            // the pier should already lie in ruins by then.
            ShowWhoIsThere(isOver: state == DropReward || state == Disabled);
        }
        switch (state.To<FsmStateWorld5Pier>())
        {
            case FsmStateWorld5Pier.Action when !isLoading:
                Next(Highlighted);
                break;
            case Sailing:
                Play(SailAway());
                break;
            case DropReward:
                Play(EndLand());
                break;
        }
    }

    public override void OnSpinEffectExplosion()
    {
        FadeHero(isVisible: false);
        Perform(BlowUp());
    }

    private void ShowWhoIsThere(bool isOver)
    {
        if (!IsWon("w5-28"))
        {
            PierScenario.PlayScenario("NoBlackKnightFixed");
        }
        if (isOver)
        {
            PierScenario.PlayScenario("DestroyFixed");
        }
        // The sailor gets here by w5-40, the level that also removes him from the foot of the
        // cliff in the trolley's scene. He has a scenario for the fixed and one for the broken
        // pier, so both are played.
        if (isOver || !IsWon("w5-40"))
        {
            PierScenario.PlayScenario("NoSailorFixed");
            PierScenario.PlayScenario("NoSailorBroken");
        }
        if (isOver)
        {
            PierScenario.PlayScenario("Estinguished");
            ShowHero(isVisible: false);
        }
    }

    /// <summary>Goes on when the celebration of the rebuilding is long over.</summary>
    private IEnumerable<Wait> BlowUp()
    {
        using (HideTopPanel())
        using (HoldInput())
        {
            GameSoundManager.PlaySound("5_pier");
            yield return PlayThrough(PierScenario, "Dynamite");
            yield return PlayThrough(PierScenario, "Destroy");
            using IDisposable view = GoNear(FinalDialogAnchor, WidthOfView, HeightOfView, GlideSeconds);
            yield return PlayThrough(PierScenario, "ComeBack");
            // The scenarios and the state machine run side by side. Waiting for Rebuilded keeps
            // FinalDialog from being requested too early, and input and the close view stay held
            // until then.
            yield return Wait.Until(static () => IsIn(Rebuilded));
        }
        Next(FinalDialog);
    }

    private IEnumerable<Wait> SailAway()
    {
        using (HideTopPanel())
        using (HoldInput())
        {
            ScrollTo(FinalDialogAnchor, 1, Ease.InOutSine);
            yield return PlayThrough(PierScenario, "Sailing");
        }
        Next(DropReward);
    }

    /// <summary>Everything is settled before the world opens: its map ends this scene.</summary>
    private IEnumerable<Wait> EndLand()
    {
        yield return GiveReward();
        using (HoldInput())
        {
            yield return Wait.Seconds(1);
        }
        OpenNextLand(Disabled);
    }
}
