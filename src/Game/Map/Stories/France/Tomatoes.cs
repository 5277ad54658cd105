/*
 * Shows the tomatoes, peasants and soldiers as far as the story has come, and stages the battle
 * that follows Rebuilded. UpdateGraphics sets up a loaded map and leaves live changes to the base
 * class. SetGraphicsFixed leads into the battle: the call with Rebuilded arms m_isReadyForBattle,
 * the next one with another state spends it on Fight, and without it the people go straight to
 * their last poses. Fight itself moves the story on to FinalDialog, after it has given back the
 * input and the view.
 */
using static TavinWendle.FsmStateTomatoes;
using static TavinWendle.StoryVerbs;

namespace TavinWendle;

/// <summary>A village out of patience, with ripe tomatoes. The knight runs, his men surrender and ask for bread.</summary>
[Forces("Battle>FinalDialog")]
public sealed class TomatoesGraphics : MapCollectObjectGraphics
{
    private const string BlackKnightUnlockAtLevel = "w2-9";
    private const string Level = "w2-16-";
    private const float DelayBeforeBattle = 1.5f;
    private const float DelayBeforeDisabled = 6;

    /// <summary>
    /// Set in Rebuilded and spent by the next fixed state. A map loaded beyond Rebuilded finds it
    /// false, so the battle is not fought again.
    /// </summary>
    private bool m_isReadyForBattle;

    [Required, Doc("What still grows. Each has the number of its level as its name.")] public List<SceneObject> GardenTomatoes { get; set; } = [];
    [Required, Doc("What is picked, named the same way.")] public List<SceneObject> ReceivedTomatoes { get; set; } = [];
    [Required, Doc("They know the triggers Idle and Shot.")] public List<Animator> Peasants { get; set; } = [];
    [Required, Doc("They know the triggers Fight and Surrender.")] public List<Animator> Soldiers { get; set; } = [];
    [Required, Doc("He knows the trigger Run.")] public Animator BlackKnightAnimator { get; set; } = null!;
    [Required, Doc("Tomatoes in the air.")] public SceneObject Barrage { get; set; } = null!;

    public override void UpdateGraphics(FsmState state, bool isLoading)
    {
        base.UpdateGraphics(state, isLoading);
        if (!isLoading)
        {
            return;
        }
        int number = state.ToEnumInt();
        // Garden and heap answer the same question in opposite ways: once w2-16-3 is won, the
        // plant named 3 goes and the heap named 3 appears. The heaps vanish from Rebuilded on.
        if (number <= (int)HasResources)
        {
            GardenTomatoes.ForEach(static plant => plant.Active = !IsPicked(plant));
        }
        ReceivedTomatoes.ForEach(heap => heap.Active = IsPicked(heap) && number < (int)Rebuilded);
        if (state == Disabled)
        {
            Show(Soldiers, isVisible: false);
            Show(Peasants, isVisible: false);
        }
        ToggleFriendsAvatars(state);
    }

    public override void SetGraphicsBroken(FsmState state, bool animated)
    {
        base.SetGraphicsBroken(state, animated);
        bool areHere = LevelsController.Instance.IsLevelUnlocked(BlackKnightUnlockAtLevel);
        Show(Soldiers, areHere);
        BlackKnightAnimator.Host.Active = areHere;
    }

    public override void SetGraphicsFixed(FsmState state, bool animated)
    {
        base.SetGraphicsFixed(state, animated);
        if (state == Rebuilded)
        {
            m_isReadyForBattle = true;
        }
        else if (m_isReadyForBattle)
        {
            // Cleared before the scene starts, so that a further fixed state cannot start a second
            // battle.
            m_isReadyForBattle = false;
            Play(Fight());
        }
        else
        {
            ToComplete();
        }
    }

    private static bool IsPicked(SceneObject tomatoes) => IsWon(Level + tomatoes.Name);

    private static void Show(List<Animator> people, bool isVisible) => people.ForEach(one => one.Host.Active = isVisible);

    /// <summary>The levels around the village stay free for what comes.</summary>
    private static void ToggleFriendsAvatars(FsmState state)
    {
        // HasResources keeps the levels free without further question. WantResources does so if
        // the step to HasResources could be taken already, and Highlighted needs w2-20 won as
        // well.
        bool canPay = FsmController.Instance.CheckTransitionConditions(new FsmState(WantResources), new FsmState(HasResources));
        if (state == HasResources || (canPay && (state == WantResources || (state == Highlighted && IsWon("w2-20")))))
        {
            KeepFriendsOff("w2-20", "w2-21", "w2-22", "w2-23", "w2-24");
        }
    }

    private void ToComplete()
    {
        Soldiers.ForEach(static soldier => soldier.SetTrigger("Surrender"));
        Peasants.ForEach(static peasant => peasant.SetTrigger("Idle"));
        BlackKnightAnimator.Host.Active = false;
    }

    private IEnumerable<Wait> Fight()
    {
        // Input is held until the last pause is over. The view and the top panel, taken inside,
        // are given back just before it, in reverse order.
        using (HoldInput())
        {
            BlackKnightAnimator.SetTrigger("Run");
            yield return Wait.Seconds(DelayBeforeBattle);
            GameSoundManager.PlayBlackknightRunEffect();
            using IDisposable clearView = HideTopPanel();
            using IDisposable view = GoNear(Barrage, WidthOfView, HeightOfView);
            using (PlayBarrage())
            {
                for (int i = 0; i < Peasants.Count; i++)
                {
                    // Each delayed shot needs its own variable: the loop counter is shared, and
                    // would stand at Peasants.Count by the time the later shots run. The shots
                    // start at 0, 0.3, 0.6 seconds and so on.
                    Animator peasant = Peasants[i];
                    At(i * 0.3f, () => peasant.SetTrigger("Shot"));
                }
                At(0.3f, () => Soldiers.ForEach(static soldier => soldier.SetTrigger("Fight")));
                yield return Wait.Seconds(DelayBeforeDisabled);
            }
            ToComplete();
            yield return Wait.Seconds(1.5f);
        }
        Next(FinalDialog);
    }

    /// <summary>
    /// Whoever disposes the answer stops the looping sound and hides the barrage, so Fight has both
    /// gone before the surrender.
    /// </summary>
    private IDisposable PlayBarrage()
    {
        Barrage.Active = true;
        GameSoundManager.PlayTomatoesLoopEffect();
        return UntilGone(() =>
        {
            GameSoundManager.StopTomatoesLoopEffect();
            Barrage.Active = false;
        });
    }
}
