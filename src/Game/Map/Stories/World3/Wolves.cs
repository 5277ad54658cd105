/*
 * Takes the wolves under the tree from their waiting pose to the end of the story, by posing
 * objects for a loaded state or by playing timed scenes in play. UpdateGraphics makes its checks
 * in order, and a later one may override an earlier one. The explosion of the spin effect starts
 * SaveSoldiers, which brings down tree, soldiers and cage. SetGraphicsFixed keeps the tree down
 * and, in ShowTraps, plays RevealTraps, which gives the hero back and asks for FinalDialog.
 */
using static TavinWendle.FsmStateWolves;
using static TavinWendle.StoryVerbs;

namespace TavinWendle;

/// <summary>Wolves eat Tavin's soup under a tree full of soldiers.</summary>
[Forces("ShowTraps>FinalDialog")]
public sealed class WolvesGraphics : SettledGraphics
{
    [Required, Doc("The tree. It knows FallDown.")] public Animator TreeAnimator { get; set; } = null!;
    /// <summary>
    /// Snap walks through this list, so its order is the order of the jaws.
    /// </summary>
    [Required, Doc("The wolves, in the order in which they snap. They know Jaw and Jump.")] public List<Animator> WolvesAnimators { get; set; } = [];
    [Required, Doc("Tavin with the torch. He knows TorchShot.")] public Animator TavinAnimator { get; set; } = null!;
    [Required, Doc("The torch.")] public SceneObject TorchView { get; set; } = null!;
    [Required, Doc("The cage that the soldiers had hung up for Tavin. It knows FallDown, and Fall is its end.")] public Animator CellAnimator { get; set; } = null!;
    [Required, Doc("The cage while somebody sits in it.")] public SceneObject ShutCage { get; set; } = null!;
    [Required, Doc("The cage when they have been let out.")] public SceneObject OpenCage { get; set; } = null!;
    [Required, Doc("Noll, as he lands.")] public Animator Soldier1Animator { get; set; } = null!;
    [Required, Doc("Perkin, as he lands.")] public Animator Soldier2Animator { get; set; } = null!;
    [Required, Doc("Here the soldiers show the rabbits' baskets.")] public SceneObject CameraLevel25Anchor { get; set; } = null!;
    [Required, Doc("The bush that hides them.")] public SpriteRenderer BushForRabbitsSprite25 { get; set; } = null!;
    [Required, Doc("The bush that hides the squirrels.")] public SpriteRenderer BushForRabbitsSprite32 { get; set; } = null!;
    [Required, Doc("Flies up while the wolves jump.")] public SceneObject WolfBushPartLeft { get; set; } = null!;
    [Required, Doc("Flies up on the other side.")] public SceneObject WolfBushPartRight { get; set; } = null!;
    [Required, Doc("Leaves fall from the tree while it stands.")] public SceneObject TreeLeafesParticles { get; set; } = null!;
    [Required, Doc("Template of the cloud in which something appears.")] public SceneObject FxSpawnParticles { get; set; } = null!;

    public override void UpdateGraphics(FsmState state, bool isLoading)
    {
        base.UpdateGraphics(state, isLoading);
        FsmStateWolves now = state.To<FsmStateWolves>();
        ShowBushes(isVisible: false);
        // Off on each update, until the check for w3-19 below turns him on again. Once the state
        // is past ShowTraps, nothing more is needed to remove him.
        TavinAnimator.Host.Active = false;
        if (isLoading)
        {
            // In play SaveSoldiers has switched these on already; a load must work it out from the
            // state. The soldiers are there from Rebuilded up to, but not including, Disabled,
            // while the cage stays in Disabled too.
            Soldier1Animator.Host.Active = Soldier2Animator.Host.Active = now is >= FsmStateWolves.Rebuilded and < Disabled;
            CellAnimator.Host.Active = now >= FsmStateWolves.Rebuilded;
        }
        if (isLoading && now >= FsmStateWolves.Rebuilded)
        {
            // Position 1 is the end of the clip, so a loaded cage lies there at once and does not
            // drop again.
            CellAnimator.Play("Fall", at: 1);
            ShowWolves(isVisible: false);
        }
        // From the win of w3-19 until ShowTraps the torch figure stands in for the hero. This
        // branch does not bring the hero back afterwards; RevealTraps does that.
        if (now <= ShowTraps && IsWon("w3-19"))
        {
            ShowHero(isVisible: false);
        }
        (ShutCage.Active, OpenCage.Active) = (now != Disabled, now == Disabled);
        if (isLoading && now <= HasResources)
        {
            Perform(Snap(), WolvesAnimators);
        }
        if (now >= FsmStateWolves.Rebuilded)
        {
            TorchView.Active = false;
        }
        // With w3-12 not yet won, a load in Hi shows the tree down and no wolves. It has to follow
        // the check for w3-19, which may have switched the torch figure on.
        if (isLoading && now == Hi && !IsWon("w3-12"))
        {
            ShowWolves(isVisible: false);
            TavinAnimator.Host.Active = false;
            ShowFallenTree();
        }
        if (isLoading && now == Disabled)
        {
            // In play RevealTraps removes the first bush. A load in the last state has no scene to
            // do it, so both bushes go here.
            BushForRabbitsSprite25.Host.Active = BushForRabbitsSprite32.Host.Active = false;
        }
        if (!isLoading && now == FsmStateWolves.TavinBubble)
        {
            Play(LookAtHero());
        }
        if (now != Disabled && IsWon("w3-12"))
        {
            KeepFriendsOff("w3-21", "w3-22", "w3-23");
        }
    }

    /// <summary>
    /// The flag animated is not consulted: the tree goes straight to its end, and each call in
    /// ShowTraps starts the reveal.
    /// </summary>
    public override void SetGraphicsFixed(FsmState state, bool animated)
    {
        base.SetGraphicsFixed(state, animated);
        ShowFallenTree();
        if (state == ShowTraps)
        {
            Play(RevealTraps());
        }
    }

    public override void OnSpinEffectExplosion() => Perform(SaveSoldiers());

    /// <summary>
    /// Exchanges the hero and the torch figure, so that exactly one of the two is left on.
    /// </summary>
    private void ShowHero(bool isVisible)
    {
        Hero.ToggleVisibility(isVisible, animated: false, null, showParticle: false);
        TavinAnimator.Host.Active = !isVisible;
    }

    private void ShowWolves(bool isVisible) => WolvesAnimators.ForEach(wolf => wolf.Host.Active = isVisible);

    private void ShowBushes(bool isVisible) => WolfBushPartLeft.Active = WolfBushPartRight.Active = isVisible;

    private void ShowFallenTree()
    {
        TreeAnimator.Play("FallDown", at: 1);
        TreeLeafesParticles.Active = false;
    }

    /// <summary>
    /// Three wolves get their triggers at 0, 0.2 and 0.4 seconds, so their jaws don't move in step.
    /// An empty list ends at once.
    /// </summary>
    private IEnumerable<Wait> Snap()
    {
        foreach (Animator wolf in WolvesAnimators)
        {
            wolf.SetTrigger("Jaw");
            yield return Wait.Seconds(0.2f);
        }
    }

    private IEnumerable<Wait> LookAtHero()
    {
        using (HoldInput())
        {
            yield return ScrollTo(Hero.Host, 1.5f, Ease.OutCubic);
        }
    }

    /// <summary>
    /// Counted from the start: the torch at 0, tree, bushes and leaping wolves at 1.6, wolves gone
    /// and first soldier at 2.8, second soldier at 3.3, cage at 3.6 seconds. The wolves must have
    /// their jump behind them before they are switched off.
    /// </summary>
    private IEnumerable<Wait> SaveSoldiers()
    {
        TavinAnimator.SetTrigger("TorchShot");
        yield return Wait.Seconds(1.6f);
        ShowBushes(isVisible: true);
        GameSoundManager.PlayWolvesWhineEffect();
        TreeAnimator.SetTrigger("FallDown");
        WolvesAnimators.ForEach(static wolf => wolf.SetTrigger("Jump"));
        yield return Wait.Seconds(1.2f);
        ShowBushes(isVisible: false);
        GameSoundManager.PlayWolvesFallEffect();
        ShowWolves(isVisible: false);
        FallDown(Soldier1Animator);
        yield return Wait.Seconds(0.5f);
        FallDown(Soldier2Animator);
        yield return Wait.Seconds(0.3f);
        FallDown(CellAnimator);
    }

    /// <summary>
    /// Soldiers and cage are off after a load before Rebuilded, so each is switched on before it
    /// gets its trigger.
    /// </summary>
    private static void FallDown(Animator who)
    {
        who.Host.Active = true;
        who.SetTrigger("FallDown");
    }

    /// <summary>The wolves owe Tavin something, and show him where the rabbits are kept.</summary>
    private IEnumerable<Wait> RevealTraps()
    {
        using (HoldInput())
        {
            // The scroll is not waited for itself; the wait of one second below lasts just as
            // long.
            ScrollTo(CameraLevel25Anchor, 1, Ease.OutExpo);
            BushForRabbitsSprite25.SetAlpha(1);
            yield return Wait.Seconds(1);
            SpawnEffectAtPos(FxSpawnParticles, CameraLevel25Anchor.Position, 2);
            GameSoundManager.PlayCharAppearEffect();
            BushForRabbitsSprite25.FadeTo(0, 0.5f);
            yield return Wait.Seconds(0.5f);
            // Comes after the half second of the fade, or the bush would vanish before it had
            // faded out.
            BushForRabbitsSprite25.Host.Active = false;
            yield return Wait.Seconds(0.5f);
            // At his level he would stand before the cage, so he goes on from here.
            SceneObject place = Hero.PlayerPoints["w3-19"].PlayerPointOut;
            // The figure's place is read before ShowHero turns him off. Both then share one spot,
            // and the exchange does not show as a jump.
            place.Position = Hero.Host.Position = TavinAnimator.Host.Position;
            ShowHero(isVisible: true);
        }
        // Stands after the using block, so the input is free again before the state changes.
        Next(FinalDialog);
    }
}
