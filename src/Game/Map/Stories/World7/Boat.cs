/*
 * Rebuilds the boat and takes the hero across in it. The spin's explosion starts the crossing,
 * keeps its wait in m_crossing and sends the hero on board alongside. RebuildAndCross waits for
 * the spin, then for the crossing, sets the hero down on the other side and moves on to Rebuilded.
 */
using static TavinWendle.FsmStateWorld7Boat;
using static TavinWendle.StoryVerbs;

namespace TavinWendle;

/// <summary>A boat without ropes is a bath. With rigging it sails, over ice where it must.</summary>
public sealed class World7BoatGraphics : MapCollectObjectGraphics
{
    private Wait? m_crossing;

    [Required, Doc("The boat with all that belongs to it.")]
    public SceneObject Boat { get; set; } = null!;

    [Doc("Seconds until the hero has gone on board.")]
    public float TavinHideDelay { get; set; } = 0.5f;

    public override void UpdateGraphics(FsmState state, bool isLoading)
    {
        if (state == Rebuilding && !isLoading)
        {
            Play(RebuildAndCross());
            return;
        }
        base.UpdateGraphics(state, isLoading);
        // The idle and finished pictures are for loading only, and three states are left as the
        // base class drew them.
        if (!isLoading || state == QuestBubble || state == Rebuilding || state == Rebuilded)
        {
            return;
        }
        Scenario.PlayScenario(state == Disabled ? "CompletedQuest" : "IDLE");
    }

    public override void OnSpinEffectExplosion()
    {
        m_crossing = PlayThrough(Scenario, "CutScene");
        ToggleFriendsAvatars();
        // Perform runs this beside the crossing: half a second after the explosion the hero
        // vanishes, as if he had stepped in.
        Perform(GoOnBoard());
    }

    /// <summary>Once it has arrived it only lies there.</summary>
    public override void OnBatchStart(BatchStartEvent e)
    {
        if (IsIn(Disabled))
        {
            // Baking waits for Disabled because the boat still moves before that. Inactive
            // renderers are included.
            Bake([.. Boat.FindAll<Renderer>(inactive: true).Select(static part => part.Host)]);
        }
        base.OnBatchStart(e);
    }

    private static void ToggleFriendsAvatars() => KeepFriendsOff("w7-23");

    private IEnumerable<Wait> GoOnBoard()
    {
        using (HoldInput())
        {
            yield return Wait.Seconds(TavinHideDelay);
            yield return PuffHero(isVisible: false);
        }
    }

    private IEnumerable<Wait> RebuildAndCross()
    {
        yield return Spin(SpinEffect, EffectFocusPoint, Fixed, Broken);
        // The explosion sets this during the spin, so it must not be read earlier.
        yield return m_crossing!;
        using (HoldInput())
        {
            yield return PlayThrough(Scenario, "TavinTeleport");
            // The way out is moved while the hero is still invisible, before he is puffed in.
            MoveOutPoint("w7-22", "w7-23");
            yield return PuffHero(isVisible: true);
        }
        Next(Rebuilded);
    }
}
