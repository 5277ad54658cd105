/*
 * Runs the harbour story as a state machine: dialog callbacks move it on with Next, and Show hands
 * each state to PortGraphics, whose longer scenes call Next themselves when they end. An animated
 * Intro starts PortIntro, whose flight to the harbour ends in IntroDialog. The flight back waits
 * for CallbackCamera and changes no state. The price tagged "bear" decides whether the cubs can go
 * home.
 */
using static TavinWendle.FsmStatePort;
using static TavinWendle.StoryVerbs;

namespace TavinWendle;

/// <summary>The sheriff holds the harbour, and has sent five cubs to five places: five tolls.</summary>
[Forces("Intro>IntroDialog"), Forces("BearRebuilding>BearRebuilded"), Forces("Battle>Water"), Forces("ShipLeave>FinalBobers")]
public sealed class PortLogic : StoryLogic<FsmStatePort>
{
    private PortGraphics Graphics => field ??= GetComponent<PortGraphics>()!;

    /// <summary>
    /// Exactly one price container must carry the tag "bear", since Single throws on none or
    /// several. A container without prices counts as an empty list.
    /// </summary>
    private IReadOnlyList<Price> BearPrices => GetComponents<PriceContainer>().Single(static one => one.Tag == "bear").Prices ?? [];

    [Forces(nameof(BearWantResources))]
    public void OnBearWantResourcesCancel()
    {
        // Cancelling moves the story only out of the bubble. In any other state it just highlights
        // the levels again.
        if (FsmObject.CurrentState == BearQuestBubble)
        {
            Next(BearWantResources);
        }
        HighlightLevelsForCurrentStateIfExists(animated: true, noScroll: false);
    }

    [Forces(nameof(BearRebuilding))]
    public void OnBearWantResourcesOk() => Next(BearRebuilding);

    [Forces(nameof(Battle))]
    public void OnFightClick() => Next(Battle);

    /// <summary>If all cubs are found, they go home at once.</summary>
    [Forces(nameof(BearRebuilding)), Forces(nameof(BearQuestBubble))]
    public void OnQuestBoberClosed()
    {
        // A successful TryPay also charges the price, so BearRebuilding is entered with the cubs
        // already paid for. Otherwise the bubble asks again, and nothing is rebuilt.
        bool isPaid = CurrencyHelper.TryPay([.. BearPrices], allowAutoConversion: false, doNotCharge: false, "port").Has(PaymentResult.Success);
        Next(isPaid ? BearRebuilding : BearQuestBubble);
    }

    protected override void Show(FsmStatePort state, bool animated)
    {
        if (state == FsmStatePort.Intro && animated)
        {
            GetComponent<PortIntro>()!.DoIt();
        }
        Graphics.UpdateGraphics(state, animated);
    }

    protected override void OnEntered(FsmStatePort state)
    {
        if (state == WaterFinal)
        {
            FreeRoad();
            EventDispatcher.Instance.Raise(new ScrollMapToTransformEvent { Transform = Hero.Host, Animated = true });
        }
    }

    /// <summary>A game that ended in the middle of the fight goes on before it: cubs that went home without being asked are there again.</summary>
    protected override void OnLoaded(FsmStatePort state)
    {
        // Resources are granted only in BearHasResources, and only if the price is neither paid
        // nor payable. Without this the player would be loaded into a state whose price cannot be
        // met.
        if (state != BearHasResources || PriceContainer.IsPaid("bear") || new FsmTransitionConditionPrice("bear", [.. BearPrices], PriceCondition.CanPay).Check())
        {
            return;
        }
        foreach (Price price in BearPrices)
        {
            CurrencyHelper.AddResource(price.Currency, price.Amount, "port", isUpdateEvent: true);
        }
    }
}

/// <summary>The camera flies to the harbour and back.</summary>
public sealed class PortIntro : StoryLook
{
    private const float CAMERA_TO_PORT_TIME = 1.3f;
    private const float CAMERA_FROM_PORT_TIME = 1.5f;
    private const float DELAY_BEFORE_BOBER = 0.5f;
    private const float DELAY_AFTER_BOBER = 0.7f;

    [Required, Doc("The harbour.")]
    public SceneObject CameraPort { get; set; } = null!;

    public void DoIt() => Play(FlyThere());

    public void CallbackCamera() => Play(FlyBack());

    private IEnumerable<Wait> FlyThere()
    {
        using (HoldInput())
        {
            yield return Wait.Frame;
            ScrollTo(CameraPort, CAMERA_TO_PORT_TIME, Ease.InOutQuad);
            // The scroll itself is not awaited, so this wait must cover it: 1.3 + 0.5 = 1.8
            // seconds. FlyBack yields its scroll instead and needs no such sum.
            yield return Wait.Seconds(CAMERA_TO_PORT_TIME + DELAY_BEFORE_BOBER);
        }
        Next(IntroDialog);
    }

    private IEnumerable<Wait> FlyBack()
    {
        using (HoldInput())
        {
            yield return Wait.Seconds(DELAY_AFTER_BOBER);
            yield return ScrollTo(Hero.Host, CAMERA_FROM_PORT_TIME, Ease.InOutQuad);
        }
    }
}
