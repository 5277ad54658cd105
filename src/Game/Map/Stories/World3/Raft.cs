/*
 * Takes the raft through its story: the soldiers push off on the whole one, the logs are won back,
 * and Tavin and John cross on the mended one. UpdateGraphics first puts logs, John, rafts and hero
 * where the state wants them, then PlaySceneOf starts the scene of that state, if it has one.
 * LookAtSoldiers and Cross move the story on by Next, while PushOff just plays. The hero is hidden
 * while a figure of him rides on the raft, and Cross brings him back on the far shore.
 */
using static TavinWendle.FsmStateRaft;
using static TavinWendle.StoryVerbs;

namespace TavinWendle;

/// <summary>One raft is one toll, four logs are four. The logs come back, and two friends float to the far shore.</summary>
[Forces("RaftIntro>SoldierAndRaft"), Forces("Swim>Sharing")]
public sealed class RaftGraphics : MapCollectObjectGraphics
{
    [Required, Doc("The mended raft, empty, where it has landed.")] public SceneObject Moored { get; set; } = null!;
    [Required, Doc("The soldiers on the whole raft.")] public SceneObject SoldiersRoot { get; set; } = null!;
    [Required, Doc("The mended raft, on which both friends cross. It knows the trigger Move.")] public Animator RaftAnimator { get; set; } = null!;
    [Required, Doc("The raft on which the soldiers push off. It knows the trigger Move.")] public Animator RaftFullAnimator { get; set; } = null!;
    [Required, Doc("What they left behind.")] public Animator RaftBrokenAnimator { get; set; } = null!;
    [Required, Doc("John on the shore. He waves by Hand.")] public Animator JohnLandAnimator { get; set; } = null!;
    [Required, Doc("John on board. He rows by Raft.")] public Animator JohnRaftAnimator { get; set; } = null!;
    [Required, Doc("Tavin on board. He steps off where this is at the end.")] public SceneObject TavinAnchor { get; set; } = null!;
    [Required, Doc("The camera follows the raft to here.")] public SceneObject LevelFinalPositionAnchor { get; set; } = null!;
    [Required, Doc("John waits here with the whole raft.")] public SceneObject JohnAnchorPos1 { get; set; } = null!;
    [Required, Doc("He waits here without one.")] public SceneObject JohnAnchorPos2 { get; set; } = null!;
    [Required, Doc("The logs along the road. The name of each is the level whose second stage gives it back.")] public List<SceneObject> RaftParts { get; set; } = [];

    public override void UpdateGraphics(FsmState state, bool isLoading)
    {
        base.UpdateGraphics(state, isLoading);
        foreach (SceneObject part in RaftParts)
        {
            // A log named 12 lies on the road until w3-12 is won with stage 2.
            part.Active = !IsWon($"w3-{part.Name}", 2);
        }
        FsmStateRaft now = state.To<FsmStateRaft>();
        bool isWhole = now <= Highlighted;
        // Up to Highlighted John is put beside the whole raft at each update. Later live states
        // leave him where he stands, and a load puts him at his second place.
        if (isLoading || isWhole)
        {
            PutJohn(isWhole ? JohnAnchorPos1 : JohnAnchorPos2);
        }
        // In a live game PushOff moves the whole raft away by animation, so switching the rafts
        // here is left to loading.
        if (isLoading)
        {
            ShowRafts(isWhole);
        }
        if (now <= Rebuilding)
        {
            JohnLandAnimator.Set("Hand", true);
        }
        if (now is FsmStateRaft.Rebuilded or Swim)
        {
            HideHero();
        }
        // A map loaded from Swim on shows the crossing as done: the moored raft stands in for the
        // animated one.
        if (now >= Swim && isLoading)
        {
            RaftAnimator.Host.Active = false;
            Moored.Active = true;
        }
        PlaySceneOf(now, isLoading);
    }

    /// <summary>The hero is on board already.</summary>
    public override void OnSpinEffectExplosion() => HideHero();

    public override void OnBatchStart(BatchStartEvent e) => Bake(BrokenForBatch.SelectMany(static part => part.FindAll<Renderer>(inactive: true)).Select(static part => part.Host));

    private static void HideHero() => Hero.ToggleVisibility(isVisible: false, animated: false, null, showParticle: false);

    private void PlaySceneOf(FsmStateRaft state, bool isLoading)
    {
        // RaftIntro plays after a load too. The other scenes belong to a live change and are
        // skipped on loading.
        switch (state)
        {
            case RaftIntro:
                Play(LookAtSoldiers());
                break;
            case SoldierAndRaftBack when !isLoading:
                Play(PushOff());
                break;
            case Swim when !isLoading:
                Play(Cross());
                break;
            case Disabled when !isLoading:
                JohnRaftAnimator.Set("Raft", false);
                break;
        }
    }

    private void PutJohn(SceneObject place)
    {
        JohnLandAnimator.Host.Active = true;
        JohnLandAnimator.Host.Position = place.Position;
    }

    private void ShowRafts(bool isWhole)
    {
        RaftFullAnimator.Host.Active = SoldiersRoot.Active = isWhole;
        RaftBrokenAnimator.Host.Active = !isWhole;
    }

    private IEnumerable<Wait> LookAtSoldiers()
    {
        using (HoldInput())
        {
            yield return Wait.Seconds(0.2f);
            yield return ScrollTo(SoldiersRoot, 1.5f, Ease.OutCubic);
        }
        Next(SoldierAndRaft);
    }

    private IEnumerable<Wait> PushOff()
    {
        using (HoldInput())
        {
            RaftFullAnimator.SetTrigger("Move");
            GameSoundManager.PlayRaftEffect();
            // Not waited for: input comes back after 1.2 seconds, 0.3 before the camera arrives.
            ScrollTo(JohnAnchorPos1, 1.5f, Ease.OutCubic);
            yield return Wait.Seconds(1.2f);
        }
    }

    private IEnumerable<Wait> Cross()
    {
        using (HoldInput())
        {
            RaftAnimator.SetTrigger("Move");
            JohnRaftAnimator.Set("Raft", true);
            GameSoundManager.PlayRaftEffect();
            yield return ScrollTo(LevelFinalPositionAnchor, 4, Ease.Linear);
            // Read after the ride, because the anchor travels with the raft. The hero is placed
            // and shown before the figure on board goes, so that Tavin steps off where he was last
            // seen.
            Hero.Host.Position = TavinAnchor.Position;
            Hero.ToggleVisibility(isVisible: true, animated: false, null, showParticle: false);
            TavinAnchor.Active = false;
        }
        Next(Sharing);
    }
}
