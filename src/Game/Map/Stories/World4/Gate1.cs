/*
 * Shows the crowd, the ram and the gate, and plays the scene in which the gate breaks. A load
 * works out the pose from the state and from how many peasants have been collected. In play the
 * explosion of the spin effect brings the ram over from the gold cart and shows the whole crowd;
 * Rebuilded then plays ToRebuilded, which relies on both being there and ends by asking for
 * Sharing.
 */
using static TavinWendle.FsmStateWorld4Gate1;
using static TavinWendle.StoryVerbs;

namespace TavinWendle;

/// <summary>The crowd before the gate grows with everybody who is found. They push, the ram knocks, the gate comes in.</summary>
[Forces("Rebuilded>Sharing")]
public sealed class World4Gate1Graphics : MapCollectObjectGraphics
{
    /// <summary>
    /// Set by HidePeasants and not cleared in this class, so a load that comes after the call keeps
    /// the crowd away as well.
    /// </summary>
    private bool m_peasantsHidedFromAnotherQuest;

    [Required, Doc("The gate. It knows Destroy.")] public Animator GateAnimator { get; set; } = null!;
    [Required, Doc("The sheriff's shield on it. It knows Destroy.")] public Animator GateShieldAnimator { get; set; } = null!;
    [Doc("The crowd, in the order in which it comes.")] public List<Animator> PeasantsAnimators { get; set; } = [];
    [Required, Doc("The ram. It knows Push.")] public Animator RamAnimator { get; set; } = null!;
    [Required, Doc("The hero comes out here.")] public SceneObject TavinFinalPosAnchor { get; set; } = null!;

    public override void UpdateGraphics(FsmState state, bool isLoading)
    {
        base.UpdateGraphics(state, isLoading);
        if (isLoading)
        {
            ShowLoaded(state.To<FsmStateWorld4Gate1>());
        }
        else if (state == Rebuilded)
        {
            Play(ToRebuilded());
        }
        else if (state == Sharing || state == Disabled)
        {
            Hero.StopCurrentAnimations();
        }
    }

    /// <summary>
    /// The ram leaves the gold cart, together with its guards, before it appears here, so there are
    /// not two of them. The scene must contain the gold cart's graphics.
    /// </summary>
    public override void OnSpinEffectExplosion()
    {
        Scene.Find<World4GoldBusGraphics>()!.HideRam();
        RamAnimator.Host.Active = true;
        ShowPeasants(PeasantsAnimators.Count);
    }

    /// <summary>The peasants have gone on to the storehouse.</summary>
    public void HidePeasants()
    {
        m_peasantsHidedFromAnotherQuest = true;
        ShowPeasants(0);
    }

    private void ShowLoaded(FsmStateWorld4Gate1 state)
    {
        bool isOver = state == Disabled;
        GateAnimator.Host.Active = GateShieldAnimator.Host.Active = !isOver;
        RamAnimator.Host.Active = false;
        // The flag wins over the state. Without it, a finished gate has the whole crowd and an
        // unfinished one the share that has been earned.
        ShowPeasants(m_peasantsHidedFromAnotherQuest ? 0 : isOver ? PeasantsAnimators.Count : CountCrowd());
    }

    /// <summary>One comes with the first who is found, the last when all are there.</summary>
    private int CountCrowd()
    {
        int collected = CurrencyHelper.GetResourceAmount(CurrencyType.SpecialWorld4Peasants);
        // Both searches throw when nothing matches, so the price table must hold this key with a
        // price in this currency.
        int required = GameData.Instanse.QuestsPrices.First(static row => row.Key == "World4Gate1_world4gate1")
            .Prices.First(static price => price.Currency == CurrencyType.SpecialWorld4Peasants).Amount;
        // With 5 figures and a price of 8, 1 found gives 1 + 4 * 1 / 8 = 1, 4 give 3, and 8 give
        // 5. Multiplying before the whole-number division keeps the steps in between, and Min
        // stops a surplus from going past the last figure. The price must be above zero.
        return collected < 1 ? 0 : 1 + ((PeasantsAnimators.Count - 1) * Math.Min(collected, required) / required);
    }

    /// <summary>
    /// Shows the first count figures and hides the rest: 0 hides them all, and a count beyond the
    /// list shows them all.
    /// </summary>
    private void ShowPeasants(int count)
    {
        for (int i = 0; i < PeasantsAnimators.Count; i++)
        {
            PeasantsAnimators[i].Host.Active = i < count;
        }
    }

    private IEnumerable<Wait> ToRebuilded()
    {
        using (HoldInput())
        {
            FadeHero(isVisible: false);
            yield return Wait.Seconds(1);
            PeasantsAnimators.ForEach(static peasant => peasant.SetTrigger("Push"));
            yield return Wait.Seconds(1.1f);
            RamAnimator.SetTrigger("Push");
            // Takes 3 seconds within a wait of 3.2, so the camera has arrived when the gate
            // breaks.
            ScrollTo(GateAnimator.Host, 3, Ease.Linear);
            GameSoundManager.PlayGateDestroy();
            yield return Wait.Seconds(3.2f);
            GateAnimator.SetTrigger("Destroy");
            Camera.Main.Shake(0.8f, 15);
            yield return Wait.Seconds(0.5f);
            GateShieldAnimator.SetTrigger("Destroy");
            PeasantsAnimators.ForEach(static peasant => peasant.SetTrigger("Happy"));
            GameSoundManager.PlayFlowersEffect();
            yield return Wait.Seconds(3);
            // The hero was faded out at the start, so nobody sees him change his place.
            Hero.Host.Position = TavinFinalPosAnchor.Position;
            FadeHero(isVisible: true);
            ScrollTo(TavinFinalPosAnchor, 1, Ease.InOutSine);
            yield return Wait.Seconds(2);
        }
        Next(Sharing);
    }
}
