/*
 * Runs the trolley from its repair to the foot of the cliff. Rebuilded passes straight on to
 * TrolleyAnimation, where AnimateTrolley moves the things and AnimateTrolleyCamera moves the view,
 * side by side and on one clock. The ride ends by lighting the tree of the fire quest and asking
 * for ArchitectBubble; VillageCamera later shows that fire and sets up the final scene while the
 * camera is away. The hero is hidden at the explosion and comes back in SetupFinalScene.
 */
using static TavinWendle.FsmStateWorld5Trolley;
using static TavinWendle.StoryVerbs;

namespace TavinWendle;

/// <summary>Three wheels and no brake: down the cliff, through a scaffold, past a cup of tea.</summary>
[Forces("Rebuilded>TrolleyAnimation"), Forces("TrolleyAnimation>ArchitectBubble"), Forces("VillageCamera>TavinBubble")]
public sealed class World5TrolleyGraphics : MapCollectObjectGraphics
{
    /// <summary>
    /// The height of the view at the burning tree, used in place of the usual HeightOfView.
    /// </summary>
    private const float HeightOfFire = 420;
    private const float RideSpeed = 0.85f;
    /// <summary>
    /// A drawing order high enough to bring the beam in front of the passing trolley.
    /// </summary>
    private const int BeforeEverything = 1000;
    private const string SailorLeavesAfter = "w5-40";

    [Required, Doc("The button over the trolley.")] public SceneObject TrolleyQuestButton { get; set; } = null!;
    [Required, Doc("The trolley without wheels.")] public SceneObject TrolleyBroken { get; set; } = null!;
    [Required, Doc("It sets off. Knows the trigger Start.")] public Animator TrolleyMove1 { get; set; } = null!;
    [Required, Doc("It goes over the edge. Knows the trigger Move.")] public Animator TrolleyMove2 { get; set; } = null!;
    [Required, Doc("It has arrived.")] public SceneObject TrolleyMove3 { get; set; } = null!;
    [Doc("Seconds until it sets off.")] public float TrolleyMove1Time { get; set; } = 0.6f;
    /// <summary>
    /// This and the next four times count from the start of the ride, not from the step before.
    /// AnimateTrolley subtracts TrolleyMove2Time from the later ones, so they must not be smaller
    /// than it.
    /// </summary>
    [Doc("Seconds until it goes over the edge.")] public float TrolleyMove2Time { get; set; } = 2.4f;
    [Doc("Seconds until it arrives.")] public float TrolleyMove3Time { get; set; } = 5;
    [Doc("Seconds until it meets the cup.")] public float KickTime { get; set; } = 4.1f;
    [Doc("Seconds until the cup is gone.")] public float SwitchNpcTime { get; set; } = 5.2f;
    [Doc("Seconds until somebody asks about the cup.")] public float ArchitectBubbleTime { get; set; } = 6.6f;
    [Required, Doc("What hides the trolley at the edge.")] public SceneObject CliffMask { get; set; } = null!;
    [Required, Doc("The near beam of the scaffold.")] public SpriteRenderer CliffMaskPart2 { get; set; } = null!;
    [Doc("Seconds from the edge until the beam is in front.")] public float CliffMaskPart2OrderChangeDelay { get; set; } = 0.7f;
    [Required, Doc("The architect.")] public SceneObject Architect { get; set; } = null!;
    [Required, Doc("His tea. Knows the trigger Kick.")] public Animator Cup { get; set; } = null!;
    [Required, Doc("The camera looks here first.")] public SceneObject CameraTrolleyMove1Point { get; set; } = null!;
    [Required, Doc("Then here.")] public SceneObject CameraTrolleyMove2Point { get; set; } = null!;
    [Doc("Seconds until it goes to the first place.")] public float CameraTrolleyMove1Delay { get; set; } = 0.4f;
    /// <summary>
    /// Counted from the start, like the first delay, so it must not be smaller than that one.
    /// </summary>
    [Doc("Seconds until it goes to the second one.")] public float CameraTrolleyMove2Delay { get; set; } = 2.4f;
    [Doc("Seconds on the first way.")] public float CameraTrolleyMove1Time { get; set; } = 1.6f;
    [Doc("Seconds on the second way.")] public float CameraTrolleyMove2Time { get; set; } = 2.6f;
    [Required, Doc("The wheel of the first level.")] public SceneObject TrolleyPart1 { get; set; } = null!;
    [Required, Doc("The wheel of the second one.")] public SceneObject TrolleyPart2 { get; set; } = null!;
    [Required, Doc("The wheel of the third one.")] public SceneObject TrolleyPart3 { get; set; } = null!;
    [Doc("Seconds of each flight over the village.")] public float CameraVillageTime { get; set; } = 1.8f;
    /// <summary>
    /// Counted from the start of the first flight, so it includes CameraVillageTime.
    /// </summary>
    [Doc("Seconds until the camera comes back.")] public float CameraVillageReturnDelay { get; set; } = 5.6f;
    [Required, Doc("The camera comes back here.")] public SceneObject CameraVillageStart { get; set; } = null!;
    [Required, Doc("It flies here.")] public SceneObject CameraVillageEnd { get; set; } = null!;
    [Required, Doc("What stays at the foot of the cliff.")] public SceneObject FinalHost { get; set; } = null!;
    [Required, Doc("The sailor there.")] public SceneObject SailorHost { get; set; } = null!;

    private static World5FireGraphics Tree => Scene.Find<World5FireGraphics>()!;

    private static SceneObject Sailor => Scene.Find<World5SailorSavingGraphics>()!.GetSailor();

    public override void UpdateGraphics(FsmState state, bool isLoading)
    {
        base.UpdateGraphics(state, isLoading);
        switch (state.To<FsmStateWorld5Trolley>())
        {
            // While the prison gate is in Rebuilding, its own view holds the camera, and this
            // button stays out of it.
            case Hi when IsIn(FsmStateWorld5PrisonGate.Rebuilding):
                TrolleyQuestButton.Active = false;
                break;
            case Rebuilded:
                Next(TrolleyAnimation);
                break;
            case TrolleyAnimation:
                // Friends are taken off these levels before the ride begins, so that none of them
                // stands in the picture.
                ToggleFriendsAvatars();
                Play(AnimateTrolley());
                Perform(AnimateTrolleyCamera());
                break;
            case VillageCamera:
                Play(AnimateVillageCamera());
                break;
            // The wheels are used up by now, whichever levels have been won.
            case Disabled:
                UpdateTrolleyParts(hideAll: true);
                break;
        }
    }

    public override void SetGraphicsFixed(FsmState state, bool animated)
    {
        base.SetGraphicsFixed(state, animated);
        Sailor.Active = TrolleyBroken.Active = false;
        // Animated means that the ride is still to come: the first trolley and the mask are made
        // ready, and the final scene below is left out, as it would give away the ending.
        if (animated)
        {
            TrolleyMove1.Host.Active |= state == Rebuilded;
            CliffMask.Active = true;
            return;
        }
        Cup.Host.Active = false;
        Architect.Active = FinalHost.Active = true;
        // He has left for the pier once w5-40 is won. With &= he is taken away here but never put
        // back.
        SailorHost.Active &= !IsWon(SailorLeavesAfter);
    }

    public override void SetGraphicsBroken(FsmState state, bool animated)
    {
        base.SetGraphicsBroken(state, animated);
        Cup.Host.Active = true;
        // The architect stays hidden until the cup is hit, and Kick brings him out.
        Architect.Active = FinalHost.Active = false;
        UpdateTrolleyParts(hideAll: false);
    }

    public override void OnSpinEffectExplosion()
    {
        Sailor.Active = TrolleyBroken.Active = false;
        TrolleyMove1.Host.Active = true;
        // Done while the hero is about to vanish, so nobody sees his path being moved.
        HackTavin();
        ShowHero(isVisible: false);
    }

    public void UpdateTrolleyParts(bool hideAll)
    {
        // A wheel goes when hideAll is set or its level is won. Otherwise &= leaves it as it was,
        // so one that is already hidden does not return.
        TrolleyPart1.Active &= !hideAll && !IsWon("w5-17", 2);
        TrolleyPart2.Active &= !hideAll && !IsWon("w5-18", 2);
        TrolleyPart3.Active &= !hideAll && !IsWon("w5-19", 2);
    }

    /// <summary>
    /// Asked at the start and at the end of a batch. Both must get the same answer, or the trolley
    /// would be baked and still drawn, or hidden without being baked.
    /// </summary>
    public bool IsCanBatchBrokenTrolley() => IsIn(Hi);

    public override void OnBatchStart(BatchStartEvent e) => Bake(TrolleyBroken, IsCanBatchBrokenTrolley());

    public override void OnBatchEnd(BatchEndEvent e)
    {
        TrolleyBroken.Active &= !IsCanBatchBrokenTrolley();
        base.OnBatchEnd(e);
    }

    private static void ToggleFriendsAvatars() => KeepFriendsOff("w5-21", "w5-22", "w5-23", "w5-24", "w5-25", "w5-26");

    /// <summary>The hero goes by rail: his walk to the next level begins where the rails end.</summary>
    private static void HackTavin() => Hero.PlayerPoints["w5-20"].PlayerPointOut.Position = Hero.PlayerPoints["w5-21"].PlayerPointIn.Position;

    private IEnumerable<Wait> AnimateTrolley()
    {
        using (HideTopPanel())
        using (HoldInput())
        {
            GameSoundManager.PlaySound("3_trolley", delay: 0.2f);
            // It sets off at 0.6 seconds while the sequence goes on waiting, and it has until 2.4
            // before the second trolley takes its place.
            At(TrolleyMove1Time, () => SetOff(TrolleyMove1, "Start"));
            yield return Wait.Seconds(TrolleyMove2Time);
            using (ChangeSpeed(RideSpeed))
            {
                // One trolley goes off as the other comes on, in the same step, so there are never
                // two and never a gap.
                TrolleyMove1.Host.Active = false;
                SetOff(TrolleyMove2, "Move");
                At(CliffMaskPart2OrderChangeDelay, () => CliffMaskPart2.Order = BeforeEverything);
                // By the defaults, counted from the edge: the beam comes forward at 0.7, the cup
                // is hit at 1.7, the trolley arrives at 5 - 2.4 = 2.6, the cup is gone at 2.8, and
                // the wait ends at 4.2. The order of the lines is not the order of events.
                At(TrolleyMove3Time - TrolleyMove2Time, Arrive);
                At(KickTime - TrolleyMove2Time, Kick);
                At(SwitchNpcTime - TrolleyMove2Time, () => Cup.Host.Active = false);
                yield return Wait.Seconds(ArchitectBubbleTime - TrolleyMove2Time);
            }
        }
        // Lit before the state changes, so the tree is already burning when VillageCamera flies
        // there.
        Tree.ToggleSceneToTotalDestruction();
        Next(ArchitectBubble);
    }

    private IEnumerable<Wait> AnimateTrolleyCamera()
    {
        yield return Wait.Seconds(CameraTrolleyMove1Delay);
        using IDisposable atTheTop = GoNear(CameraTrolleyMove1Point, WidthOfView, HeightOfView, CameraTrolleyMove1Time);
        // The first view starts at 0.4 and takes 1.6 seconds, so it has settled at 2.0, and the
        // second starts at 2.4. Both are held until the method ends at 6.6, together with the
        // ride, and are then released in reverse order.
        yield return Wait.Seconds(CameraTrolleyMove2Delay - CameraTrolleyMove1Delay);
        using IDisposable atTheScaffold = GoNear(CameraTrolleyMove2Point, WidthOfView, HeightOfView, CameraTrolleyMove2Time);
        yield return Wait.Seconds(ArchitectBubbleTime - CameraTrolleyMove2Delay);
    }

    /// <summary>In the village somebody has lit a tree. Meanwhile everybody gets out.</summary>
    private IEnumerable<Wait> AnimateVillageCamera()
    {
        using (HoldInput())
        {
            yield return ScrollTo(CameraVillageEnd, CameraVillageTime, Ease.InOutCubic);
            using (GoNear(Tree.DialogPointBroken, WidthOfView, HeightOfFire))
            {
                // 5.6 - 1.8 = 3.8 seconds at the fire. A return delay shorter than the flight
                // would make this negative.
                yield return Wait.Seconds(CameraVillageReturnDelay - CameraVillageTime);
            }
            // The camera is still at the village here, so the swap at the cliff goes unseen. After
            // the flight back it would happen before the player's eyes.
            SetupFinalScene();
            yield return ScrollTo(CameraVillageStart, CameraVillageTime, Ease.InOutCubic);
        }
        Next(TavinBubble);
    }

    private void SetupFinalScene()
    {
        FinalHost.Active = true;
        Cup.Host.Active = TrolleyMove3.Active = false;
        // The same point from which HackTavin lets his next walk begin, so he sets off from where
        // he stands.
        Hero.Host.Position = Hero.PlayerPoints["w5-21"].PlayerPointIn.Position;
        ShowHero(isVisible: true);
    }

    private static void SetOff(Animator trolley, string trigger)
    {
        // The object is switched on first, because an animator on an inactive object does not act
        // on a trigger.
        trolley.Host.Active = true;
        trolley.SetTrigger(trigger);
    }

    private void Arrive()
    {
        TrolleyMove2.Host.Active = false;
        TrolleyMove3.Active = true;
    }

    private void Kick()
    {
        Cup.SetTrigger("Kick");
        Architect.Active = true;
        ShakeScene();
    }

    private static void ShakeScene() => Camera.Main.Shake(0.4f, 15);
}
