/*
 * Plays the closing fight of the land as a chain of states. UpdateGraphics shows and hides the
 * figures by comparing the state with ranges, so it depends on the order in which
 * FsmStateFinalBattleBlackKnight declares its values. SetGraphicsFixed asks SceneOf for the scene
 * that belongs to the state and plays it. Each scene ends by naming the state that follows, which
 * brings the next update. From states without a scene, such as BattleReady or Swim, this class
 * does not move on by itself.
 */
using static TavinWendle.FsmStateFinalBattleBlackKnight;
using static TavinWendle.StoryVerbs;

namespace TavinWendle;

/// <summary>The hero hits the flagpole, the flag wraps up the knight, the knight finds the water, and a frog finds the knight. The land ends with it.</summary>
[Forces("Rebuilded>BattlePrepare"), Forces("BattlePrepare>BattleReady"), Forces("BattleReady2>BattleReady3"), Forces("Battle>Swim"), Forces("Swim2>Final"), Forces("Final2>Disabled")]
public sealed class FinalFightBlackKnightGraphics : MapCollectObjectGraphics
{
    private const float LookSeconds = 0.5f;

    [Required, Doc("They are lit one by one.")] public List<SceneObject> FireAnimators { get; set; } = [];
    [Required, Doc("The knight's flag. It knows the trigger Fall.")] public Animator FlagAnimator { get; set; } = null!;
    [Required, Doc("The hero in the fight.")] public ClipPlayer TavinBattleAnimator { get; set; } = null!;
    [Required, Doc("What he stands on. It knows the trigger RunAway.")] public Animator TavinBattleRootAnimator { get; set; } = null!;
    [Required, Doc("The knight. He knows the triggers Flag, Run, Jump, Swim and SwimOut, and the word Running.")] public Animator BlackKnightBattleAnimator { get; set; } = null!;
    [Required, Doc("The knight as he waits for the hero.")] public SceneObject KnightBeforeFight { get; set; } = null!;
    [Required, Doc("All of him.")] public SceneObject BlackKnightBattleRoot { get; set; } = null!;
    [Required, Doc("He swims here.")] public SceneObject BlackKnightSwimAnchor { get; set; } = null!;
    [Doc("His place before the fight.")] public Vector3 DefaultPositionBlackKnight { get; set; }
    [Doc("He jumps from here.")] public Vector3 JumpPositionBlackKnight { get; set; }
    [Required, Doc("His soldiers.")] public List<Animator> BlackKnightSoldiers { get; set; } = [];
    [Required, Doc("Somebody appears.")] public SceneObject SpawnEffect { get; set; } = null!;
    [Required, Doc("A great splash, where it happens.")] public SceneObject WaterEffect { get; set; } = null!;
    [Required, Doc("The frog's splash.")] public SceneObject FrogWaterEffect { get; set; } = null!;

    private SceneObject TavinFigure => TavinBattleRootAnimator.Host;

    /// <summary>
    /// Searched for on first use and kept once found. While nothing is found each use searches
    /// again, and the callers' ?. then skips the assignment.
    /// </summary>
    private SceneObject? TournamentKnight => field ??= Scene.Find<TournamentKnight3Graphics>()?.KnightRoot;

    public override void UpdateGraphics(FsmState state, bool isLoading)
    {
        base.UpdateGraphics(state, isLoading);
        // Both serve as templates for SpawnEffectAt, so they themselves are hidden again on each
        // update.
        SpawnEffect.Active = WaterEffect.Active = false;
        ShowFight(state.To<FsmStateFinalBattleBlackKnight>(), isLoading);
        ToggleFriendsAvatars(state);
    }

    public override void SetGraphicsBroken(FsmState state, bool animated)
    {
        base.SetGraphicsBroken(state, animated);
        TavinFigure.Active = BlackKnightBattleRoot.Active = false;
    }

    /// <summary>
    /// The flag animated reaches only the base call. A scene starts with either value, and a state
    /// that SceneOf does not know plays nothing.
    /// </summary>
    public override void SetGraphicsFixed(FsmState state, bool animated)
    {
        base.SetGraphicsFixed(state, animated);
        if (SceneOf(state.To<FsmStateFinalBattleBlackKnight>()) is { } scene)
        {
            Play(scene);
        }
    }

    /// <summary>
    /// ShowFight still counts both knights as visible in Rebuilding, so they are taken away here
    /// without a change of state. Another update in Rebuilding would show them again.
    /// </summary>
    public override void OnSpinEffectExplosion()
    {
        TournamentKnight?.Active = KnightBeforeFight.Active = false;
        ShowHero(false);
    }

    private static void ToggleFriendsAvatars(FsmState state)
    {
        // Asks whether the step from WantResources to HasResources could be made now. If so, Hi
        // and WantResources are treated like HasResources below; if not, only HasResources itself
        // counts.
        bool canPay = FsmController.Instance.CheckTransitionConditions(new FsmState(WantResources), new FsmState(HasResources));
        if (state == HasResources || (canPay && (state == WantResources || state == Hi)))
        {
            KeepFriendsOff("w2-40", "w2-41", "w2-42", "w2-43", "w2-44", "w2-45");
        }
    }

    /// <summary>
    /// Each range begins with the state that a scene moves on to, not with the one in which the
    /// scene plays. The torches are off in Rebuilded, LightTorches lights them, and from
    /// BattlePrepare on the range keeps them lit. The fighters follow the same pattern with
    /// MeetKnight and BattleReady, the soldiers with CallSoldiers and BattleReady3. When you shift
    /// a range, shift the scene with it, or figures appear too early or vanish after their
    /// entrance.
    /// </summary>
    private void ShowFight(FsmStateFinalBattleBlackKnight state, bool isLoading)
    {
        FlagAnimator.Host.Active = state <= Battle;
        TavinFigure.Active = state is >= BattleReady and <= Final2;
        KnightBeforeFight.Active = state is >= Knight and <= Rebuilding;
        // After SwimAway a live change to Final or Sharing leaves him on, so he does not vanish
        // with the change of state. A load in those two states starts without him.
        BlackKnightBattleRoot.Active = state is >= BattleReady and <= Swim2 || (!isLoading && state is Final or Sharing);
        BlackKnightSoldiers.ForEach(soldier => soldier.Host.Active = state is BattleReady3 or Battle);
        FireAnimators.ForEach(torch => torch.Active = state is >= BattlePrepare and <= Final2);
        TournamentKnight?.Active = state <= Rebuilding;
        if (state >= Rebuilded)
        {
            ShowHero(false);
        }
    }

    private IEnumerable<Wait>? SceneOf(FsmStateFinalBattleBlackKnight state) => state switch
    {
        Rebuilded => LightTorches(),
        BattlePrepare => MeetKnight(),
        BattleReady2 => CallSoldiers(),
        Battle => Fight(),
        Swim2 => SwimAway(),
        Final2 => RunAway(),
        _ => null,
    };

    private void SpawnEffectAt(SceneObject template, Vector3 at)
    {
        const float Seconds = 2;
        SpawnEffectAtPos(template, at, Seconds);
    }

    /// <summary>
    /// The value aside shifts only the effect. The figure itself becomes active where it already
    /// stands.
    /// </summary>
    private void Appear(SceneObject who, float aside = 0)
    {
        SpawnEffectAt(SpawnEffect, who.Position + new Vector3(aside, 0, 0));
        GameSoundManager.PlayCharAppearEffect();
        who.Active = true;
    }

    /// <summary>
    /// Takes 0.4 seconds plus 0.4 for each torch: five torches hold the input for 2.4 seconds. An
    /// empty list waits 0.4 and moves on.
    /// </summary>
    private IEnumerable<Wait> LightTorches()
    {
        const float Between = 0.4f;
        using (HoldInput())
        {
            ScrollTo(TavinFigure, LookSeconds, Ease.OutExpo);
            yield return Wait.Seconds(Between);
            foreach (SceneObject torch in FireAnimators)
            {
                torch.Active = true;
                GameSoundManager.PlayTorchEffect();
                yield return Wait.Seconds(Between);
            }
        }
        Next(BattlePrepare);
    }

    /// <summary>
    /// Both fighters are still hidden by ShowFight in this state. Appear switches them on one
    /// second apart, and BattleReady then keeps them.
    /// </summary>
    private IEnumerable<Wait> MeetKnight()
    {
        using (HoldInput())
        {
            ScrollTo(TavinFigure, LookSeconds, Ease.OutExpo);
            yield return Wait.Seconds(0.5f);
            Appear(TavinFigure);
            yield return Wait.Seconds(1);
            Appear(BlackKnightBattleRoot);
            ScrollTo(BlackKnightBattleRoot, LookSeconds, Ease.OutExpo);
            yield return Wait.Seconds(1);
        }
        Next(BattleReady);
    }

    private IEnumerable<Wait> CallSoldiers()
    {
        const float Aside = 112.1f;
        using (HoldInput())
        {
            ScrollTo(TavinFigure, LookSeconds, Ease.OutExpo);
            yield return Wait.Seconds(0);
            foreach (Animator soldier in BlackKnightSoldiers)
            {
                // The first soldier's effect lies at his x minus 112.1, that of any other at x
                // plus 112.1. The order of the list therefore matters.
                Appear(soldier.Host, soldier == BlackKnightSoldiers[0] ? -Aside : Aside);
                yield return Wait.Seconds(1);
            }
        }
        Next(BattleReady3);
    }

    /// <summary>
    /// Seconds from the start: shot at 1, flag falls at 2, it reaches the knight at 2.65, he runs
    /// at 3.65, jumps at 5.55, splashes at 6.05, swims at 7.55, the frog comes at 8.85, and the end
    /// is at 9.15. The waits add up, so changing one moves everything after it, and the clips must
    /// be checked against the new times.
    /// </summary>
    private IEnumerable<Wait> Fight()
    {
        // The two later views are using declarations inside this block, so none is given up while
        // the next one opens. At the end they are disposed in reverse: the swimming place, the
        // water, the knight, then the input and the panel.
        using (HideTopPanel())
        using (HoldInput())
        using (GoNear(BlackKnightBattleRoot, WidthOfView, HeightOfView, LookSeconds))
        {
            // Turn and place are set before the first clip, so the fight starts from the same pose
            // wherever he stood.
            PutKnight(turn: 0);
            BlackKnightBattleRoot.LocalPosition = DefaultPositionBlackKnight;
            yield return Wait.Seconds(1);
            TavinBattleAnimator.Play("TavinShot");
            TavinBattleAnimator.Blend("TavinShotArrow");
            GameSoundManager.PlayArrowsFlyEffect();
            yield return Wait.Seconds(1);
            GameSoundManager.PlayFalldownFlag();
            FlagAnimator.SetTrigger("Fall");
            yield return Wait.Seconds(0.65f);
            GameSoundManager.PlayTorchEffect();
            BlackKnightBattleAnimator.SetTrigger("Flag");
            yield return Wait.Seconds(1);
            GameSoundManager.PlayBlackknightYellEffect();
            BlackKnightBattleAnimator.SetTrigger("Run");
            BlackKnightBattleAnimator.Set("Running", true);
            yield return Wait.Seconds(0.5f);
            using IDisposable atTheWater = GoNear(WaterEffect, WidthOfView, HeightOfView, 1);
            yield return Wait.Seconds(1.4f);
            // Running was set to true and keeps that value, so it is taken back before the jump is
            // triggered.
            BlackKnightBattleAnimator.Set("Running", false);
            BlackKnightBattleAnimator.SetTrigger("Jump");
            PutKnight(turn: 180);
            BlackKnightBattleRoot.LocalPosition = JumpPositionBlackKnight;
            yield return Wait.Seconds(0.5f);
            SpawnEffectAt(WaterEffect, WaterEffect.Position);
            GameSoundManager.PlaySplash();
            using IDisposable inTheWater = GoNear(BlackKnightSwimAnchor, WidthOfView, HeightOfView, 1);
            yield return Wait.Seconds(1.5f);
            PutKnight(turn: 0);
            // The anchor is an object in the scene, so its world position is used. The places
            // before the fight and for the jump are plain values, applied as local positions.
            BlackKnightBattleRoot.Position = BlackKnightSwimAnchor.Position;
            BlackKnightBattleAnimator.SetTrigger("Swim");
            yield return Wait.Seconds(1.3f);
            SpawnEffectAt(FrogWaterEffect, FrogWaterEffect.Position);
            GameSoundManager.PlayFrogEffect();
            yield return Wait.Seconds(0.3f);
        }
        Next(Swim);
    }

    private void PutKnight(float turn) => BlackKnightBattleRoot.Rotation = new Vector3(0, turn, 0);

    private IEnumerable<Wait> SwimAway()
    {
        using (HoldInput())
        {
            BlackKnightBattleAnimator.SetTrigger("SwimOut");
            GameSoundManager.PlaySplash();
            // The second splash falls in the middle of the two-second wait that follows.
            At(1, GameSoundManager.PlaySplash);
            yield return Wait.Seconds(2);
        }
        Next(Final);
    }

    /// <summary>The counters are back before the chest opens. Everything is settled before the world opens: its map ends this scene.</summary>
    private IEnumerable<Wait> RunAway()
    {
        using (HideTopPanel())
        using (HoldInput())
        {
            TavinBattleAnimator.Play("RunLoop", loop: true);
            TavinBattleRootAnimator.SetTrigger("RunAway");
            GameSoundManager.PlayMovementOnMapEffect();
            yield return Wait.Seconds(0.5f);
        }
        yield return GiveReward();
        // Here the state is not set through Next: Disabled goes along with the call that opens the
        // next land.
        OpenNextLand(Disabled);
    }
}
