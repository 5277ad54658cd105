/*
 * Frees the thief, flies the key to the lock and opens the way to the next land. UpdateGraphics
 * starts OpenGate in DropReward; that scene waits for FlyKey, hands out the reward of the main
 * line task, waits for its callback and goes on to Disabled through OpenNextLand. The gate itself
 * is moved by TrapForSheriffGraphics.
 */
using static TavinWendle.FsmStateGates;
using static TavinWendle.StoryVerbs;

namespace TavinWendle;

/// <summary>A thief is tied up at the gate, with the sheriff's key in her forty-first pocket.</summary>
[Forces("DropReward>Disabled")]
public sealed class GatesGraphics : MapCollectObjectGraphics
{
    [Required, Doc("The thief. She knows Free.")] public Animator Thief { get; set; } = null!;
    [Required, Doc("The key comes out of her pocket here.")] public SceneObject ResFlyFrom { get; set; } = null!;
    [Required, Doc("It flies to the lock.")] public SceneObject ResFlyTo { get; set; } = null!;
    [Required, Doc("The key.")] public SceneObject KeyIco { get; set; } = null!;
    [Doc("Seconds in which the key grows.")] public float ScaleTime { get; set; } = 0.5f;
    [Doc("How it grows.")] public Ease ScaleEase { get; set; } = Ease.OutBack;
    [Doc("Seconds of its flight.")] public float FlyTime { get; set; } = 1.2f;
    [Doc("How it flies.")] public Ease FlyEase { get; set; } = Ease.InOutSine;
    [Doc("Degrees between its flight and its swing, clockwise.")] public float SideMoveAngle { get; set; } = 90;
    [Doc("How far it swings.")] public float SideMoveLen { get; set; } = 60;
    [Doc("How it swings.")] public Ease SideMoveEase { get; set; } = Ease.OutSine;
    [Doc("Degrees by which it turns.")] public float RotateAngle { get; set; } = 360;
    [Doc("Seconds in which it turns.")] public float RotateTime { get; set; } = 1.2f;
    [Doc("Seconds between the open gate and the reward.")] public float DelayBeforeComingSoon { get; set; } = 1.5f;

    /// <summary>
    /// Looked up at each use. Without a trap in the scene the key still flies, and the calls to the
    /// gate are skipped.
    /// </summary>
    private TrapForSheriffGraphics? Trap => Scene.Find<TrapForSheriffGraphics>();

    public override void UpdateGraphics(FsmState state, bool isLoading)
    {
        base.UpdateGraphics(state, isLoading);
        if (state.ToEnumInt() >= (int)FsmStateGates.Rebuilded)
        {
            Thief.SetTrigger("Free");
        }
        if (state == DropReward)
        {
            // Loading makes no difference here: a map loaded in DropReward plays the scene too.
            Play(OpenGate());
        }
        else if (state == Disabled && isLoading)
        {
            HideHero();
        }
    }

    /// <summary>For developers: the gate is shut, and the key flies once more.</summary>
    public void OnKeyFlyTestClick()
    {
        Trap?.CloseGates();
        Later(1, () => FlyKey());
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        KeyIco.Active = false;
    }

    private static void HideHero() => Hero.ToggleVisibility(isVisible: false, animated: false, null, showParticle: false);

    /// <summary>Everything is settled before the world opens: its map ends this scene.</summary>
    private IEnumerable<Wait> OpenGate()
    {
        bool isPaid = false;
        using (HoldInput())
        {
            yield return FlyKey();
            yield return Wait.Seconds(DelayBeforeComingSoon);
        }
        // Input is free while the reward is shown. The callback sets isPaid, and the scene goes on
        // when the wait sees it.
        MapController.Instance!.DropRewardForTask(TaskService.Current?.GetMainLineTask(), () => isPaid = true);
        yield return Wait.Until(() => isPaid);
        using (HoldInput())
        {
            yield return Wait.Seconds(1);
        }
        HideHero();
        OpenNextLand(Disabled);
    }

    /// <summary>The key swings out to the right of its way and back again. Answers a wait for the open gate.</summary>
    private Wait FlyKey()
    {
        // Fly runs on its own, and the wait handed back watches this flag. Each call has a flag of
        // its own.
        bool isOpen = false;
        Perform(Fly());
        return Wait.Until(() => isOpen);

        IEnumerable<Wait> Fly()
        {
            Vector3 from = ResFlyFrom.Position;
            Vector3 way = ResFlyTo.Position - from;
            // Turns the way clockwise and cuts it to SideMoveLen: a way of (100, 0, 0) at 90
            // degrees gives (0, -60, 0). The two anchors must lie apart, since a way of zero
            // length has no direction.
            Vector3 swing = Vector3.Normalize(Vector3.Transform(way, Matrix4x4.CreateRotationZ(-SideMoveAngle * MathF.PI / 180))) * SideMoveLen;
            KeyIco.Active = true;
            KeyIco.Position = from;
            KeyIco.Scale = Vector3.Zero;
            KeyIco.ScaleTo(1, ScaleTime).Ease(ScaleEase);
            yield return Wait.Seconds(ScaleTime);
            KeyIco.MoveBy(way, FlyTime).Ease(FlyEase);
            // Added to the straight flight: with FlyTime 1.2 the key swings out for 0.6 seconds
            // and back for 0.6, so the swing cancels out and the key ends at ResFlyTo.
            KeyIco.MoveBy(swing, FlyTime / 2).Ease(SideMoveEase).Loops(2, backAndForth: true);
            KeyIco.TurnBy(RotateAngle, RotateTime);
            // The key is hidden after FlyTime, so a longer RotateTime would cut its turn short.
            yield return Wait.Seconds(FlyTime);
            Trap?.OpenGates();
            KeyIco.Active = false;
            isOpen = true;
        }
    }
}
