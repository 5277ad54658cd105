/*
 * Runs the gold cart's story: two looks at the gold, the shot at the hive, the flight of the
 * guards and the loss of the gold. UpdateGraphics first sets what depends on the state alone, then
 * poses a load through ShowLoaded or starts a scene through Enter. ToShot waits for the spin
 * effect, whose explosion exchanges the guards for those with bees. The ram and its guards are
 * shared with World4Gate1, which takes them through HideRam, and a gate that is far enough keeps
 * them away here.
 */
using static TavinWendle.FsmStateWorld4GoldBus;
using static TavinWendle.StoryVerbs;

namespace TavinWendle;

/// <summary>Twice the gold gleams past, under a beehive. Tavin shoots once, and bees do the rest.</summary>
[Forces("ShowGold1>Waiting"), Forces("ShowGold2>HighlightButton"), Forces("Rebuilding>Rebuilded")]
public sealed class World4GoldBusGraphics : ObjectGraphics, IWellObjectGraphics
{
    private const float MaxZoom = 600;
    private const float RunSeconds = 1;

    /// <summary>
    /// An offset from where each guard stands, not a common goal, so they keep their distance from
    /// each other.
    /// </summary>
    private static readonly Vector3 s_run = new(-230, 60, 0);

    [Required, Doc("The cart with its gold.")] public SceneObject BrokenHost { get; set; } = null!;
    [Required, Doc("The cart after the bees.")] public SceneObject FixedHost { get; set; } = null!;
    [Required, Doc("Plays while the bees are at work.")] public SpinEffect2 SpinEffect { get; set; } = null!;
    [Required, Doc("The camera looks at the gold here.")] public SceneObject ShowGoldAnchor { get; set; } = null!;
    [Required, Doc("The hero shoots from here.")] public SceneObject TavinAttackPositionAnchor { get; set; } = null!;
    [Required, Doc("Holds the hero with his sling.")] public SceneObject TavinBattleRoot { get; set; } = null!;
    [Required, Doc("The hero with his sling.")] public ClipPlayer TavinBattleAnimator { get; set; } = null!;
    [Required, Doc("The hive. It knows FallDown.")] public Animator HiveAnimator { get; set; } = null!;
    [Required, Doc("The battering ram.")] public SceneObject RamRoot { get; set; } = null!;
    [Doc("The guards at the cart and at the ram. The bees are after the first of them.")] public List<Animator> Soldiers { get; set; } = [];
    /// <summary>
    /// Must not be longer than Soldiers, because the explosion cuts as many from the start of that
    /// list. With 5 guards and 2 of these, the first 2 guards are exchanged and 3 stay.
    /// </summary>
    [Doc("The same first ones with bees around them, in the order in which they run. They know RunOut.")] public List<Animator> SoldiersWithBees { get; set; } = [];
    [Required, Doc("One of them, as soon as the bees have lost him.")] public SceneObject FledHost { get; set; } = null!;
    [Required, Doc("The bees around the hive.")] public SceneObject BeesHost { get; set; } = null!;
    [Doc("The gold that somebody carries home in the end.")] public List<SpriteRenderer> Gold { get; set; } = [];

    public void UpdateGraphics(FsmState state, bool isLoading)
    {
        FsmStateWorld4GoldBus now = state.To<FsmStateWorld4GoldBus>();
        // The cart changes after Rebuilding, not in it, since ToShot still needs the broken one
        // for its spin. The guard who has fled is there in Rebuilded and gone again in the next
        // state.
        BrokenHost.Active = now <= Rebuilding;
        FixedHost.Active = now > Rebuilding;
        FledHost.Active = now == Rebuilded;
        if (isLoading)
        {
            TavinBattleRoot.Active = false;
            Show(SoldiersWithBees, false);
            ShowLoaded(now);
        }
        else
        {
            Enter(now);
        }
        // Comes last so that it overrides what was set above. If the controller has no state for
        // the gate, the pattern does not match and the ram stays as it is.
        if (FsmController.Instance.GetStateOfObject("World4Gate1") is { } gate && gate.ToEnumInt() >= (int)FsmStateWorld4Gate1.Rebuilded)
        {
            HideRam();
            BeesHost.Active = false;
        }
    }

    /// <summary>Somebody needs it at the gate.</summary>
    public void HideRam()
    {
        // World4Gate1 calls this at its own explosion. All the guards go with the ram, also those
        // at the cart.
        RamRoot.Active = false;
        Show(Soldiers, false);
    }

    public override void OnSpinEffectExplosion()
    {
        BeesHost.Active = HiveAnimator.Host.Active = false;
        // The others don't notice.
        Show(Soldiers[..SoldiersWithBees.Count], false);
        Show(SoldiersWithBees, true);
        for (int i = 0; i < SoldiersWithBees.Count; i++)
        {
            // A local for each turn of the loop, so that each delayed call keeps its own guard.
            // The delays are 0, 1, 2 and so on, so the first runs at once and the others follow in
            // order.
            Animator soldier = SoldiersWithBees[i];
            Later(i, () =>
            {
                soldier.SetTrigger("RunOut");
                soldier.Host.MoveLocalBy(s_run, RunSeconds);
            });
        }
    }

    /// <summary>
    /// Draws the same line as UpdateGraphics: Rebuilded and Disabled take the mended cart, other
    /// states the broken one.
    /// </summary>
    public override void OnBatchEnd(BatchEndEvent e) => UpdateVisibility(IsIn(Rebuilded, Disabled) ? FixedForBatch : BrokenForBatch, false);

    private static void Show(List<Animator> soldiers, bool areHere) => soldiers.ForEach(soldier => soldier.Host.Active = areHere);

    private void ShowLoaded(FsmStateWorld4GoldBus state)
    {
        if (state == WaitForQuest && IsWon("w4-21"))
        {
            // Puts the hero where ToShot will need him.
            Hero.Host.Position = TavinAttackPositionAnchor.Position;
        }
        else if (state == Disabled)
        {
            // What the scenes have removed bit by bit in play is switched off here at once.
            Show(Soldiers, false);
            Gold.ForEach(static gold => gold.Host.Active = false);
            HiveAnimator.Host.Active = BeesHost.Active = false;
        }
    }

    private void Enter(FsmStateWorld4GoldBus state)
    {
        switch (state)
        {
            case ShowGold1:
                Play(ShowGold(2.5f, Waiting));
                break;
            case ShowGold2:
                Play(ShowGold(2, HighlightButton));
                break;
            case Rebuilding:
                Play(ToShot());
                break;
            case Rebuilded:
                // They have run off by now, and FledHost shows one of them instead.
                Show(SoldiersWithBees, false);
                break;
            case Disabled:
                // Each piece is switched off when its own fade has ended, so that none disappears
                // at a stroke.
                Gold.ForEach(static gold => gold.FadeTo(0, 0.2f).OnEnd(() => gold.Host.Active = false));
                break;
        }
    }

    /// <summary>
    /// Goes there, looks and comes back: with 2.5 seconds a way that makes 2.5 + 1.75 + 2.5 = 6.75
    /// seconds, with 2 it makes 5.75. The way back leads to where the hero stood at the start.
    /// </summary>
    private IEnumerable<Wait> ShowGold(float glideSeconds, FsmStateWorld4GoldBus next)
    {
        const float LookSeconds = 1.75f;
        using (HoldInput())
        {
            Vector3 back = Hero.Host.Position;
            Glide(ShowGoldAnchor.Position);
            // Glide returns at once, so the wait has to cover both the way and the look.
            yield return Wait.Seconds(glideSeconds + LookSeconds);
            Glide(back);
            yield return Wait.Seconds(glideSeconds);
        }
        Next(next);

        void Glide(Vector3 to) => MapController.Instance!.MoveTo(to, animated: true, glideSeconds, Ease.InOutSine, null, withZoom: true, MaxZoom);
    }

    private IEnumerable<Wait> ToShot()
    {
        using (HoldInput())
        {
            ShowHero(isVisible: false);
            TavinBattleRoot.Active = true;
            // The hidden hero moves along with his double, so that ComeBack can exchange them on
            // the same spot.
            Hero.Host.Position = TavinBattleRoot.Position = TavinAttackPositionAnchor.Position;
            yield return Wait.Seconds(2);
            TavinBattleAnimator.Play("TavinShot");
            TavinBattleAnimator.Blend("TavinShotHiveArrow");
            GameSoundManager.PlayArrowsFlyEffect();
            ScrollTo(ZoomAnimationPoint!, 1, Ease.OutSine);
            // As long as the scroll, so the camera is there when the hive falls.
            yield return Wait.Seconds(1);
            HiveAnimator.SetTrigger("FallDown");
            GameSoundManager.PlaySound("bees");
            yield return Wait.Seconds(0.3f);
            // Scheduled before the spin, because the next line holds this scene up until the spin
            // is over. The hero thus returns 2 seconds from here, whether the spin has ended or
            // not.
            At(2, ComeBack);
            yield return Spin(SpinEffect, null, FixedHost, BrokenHost);
        }
        Next(Rebuilded);
    }

    private void ComeBack()
    {
        ShowHero(isVisible: true);
        TavinBattleRoot.Active = false;
    }
}
