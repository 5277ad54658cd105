using Config;

namespace TavinWendle;

/// <summary>
/// The shopkeeper's stall in all its shapes, one for each <see cref="ShopType"/>. Its rows sell; it fills them, and does
/// what follows when the player leaves without buying.
/// </summary>
public partial class DialogShop : DialogGeneric2
{
    private const float SecondsBeforeLoss = 0.3f;

    // There he has tapped last. Once more is only a double click.
    private readonly Vector2 m_openedAt = Pointing.Record.Position;

    private bool m_isCloseClick;
    private int m_neededCoinsAmount;

    [Doc("A second line: what is on the shelf.")] public Text? TitleSecond { get; set; }
    [Doc("Says whose coins those are.")] public Text? Label { get; set; }
    [Doc("The player's coins.")] public Text? Amount { get; set; }
    [Doc("Shows the coins. Its object is called ToggleCoins.")] public Toggle? TogglesCoin { get; set; }
    [Doc("Shows the boosters.")] public Toggle? TogglesBooster { get; set; }
    [Doc("The starter pack.")] public SceneObject? StarterPack { get; set; }
    [Doc("The shelf of coins.")] public SceneObject? CoinsPack { get; set; }
    [Doc("The shelf of boosters.")] public SceneObject? BoostersPack { get; set; }
    [Doc("Words on the shelf of coins that share one size.")] public LabelGroup? LabelGroupCoins { get; set; }
    [Doc("Words on the shelf of boosters that share one size.")] public LabelGroup? LabelGroupBoosters { get; set; }
    [Doc("Beside a gift: what it is good for.")] public SceneObject? GiftWords { get; set; }
    [Doc("Where the goods stand. A tap anywhere on it takes a gift.")] public Button? Shelf { get; set; }

    /// <summary>The goods of the starter pack are being handed over.</summary>
    public static bool IsStarterPack
    {
        get => RunningGame.Single<State>().IsStarterPack;
        set => RunningGame.Single<State>().IsStarterPack = value;
    }

    /// <summary>Closed by the player, it leads back to the map: the level was lost or left.</summary>
    public bool IsMapLoad { get; set; }

    /// <summary>The shop opens at its shelf of boosters.</summary>
    public bool IsBosterOpen { get; set; }

    public ShopType DialogType { get; set; }

    /// <summary>The level is lost, and the player has refused what would let it go on.</summary>
    public bool IsLossAccepted => m_isCloseClick && DialogType is (ShopType.OutOfCells or ShopType.OutOfMoves or ShopType.BombDetonation);

    /// <summary>What the offers during play sell.</summary>
    public List<PurchaseData>? CustomOffer { get; set; }

    public string? CustomTitle { get; set; }

    /// <summary>So many coins are missing. To be said right after the opening.</summary>
    public DialogShop SetNeededCoins(int coins)
    {
        m_neededCoinsAmount = coins;
        return this;
    }

    /// <summary>The coin shop tells what the player wanted, by what was noted before.</summary>
    public DialogShop SetNeededData()
    {
        Host.Find<DialogShopWantGroup>(inactive: true)?.SetData();
        return this;
    }

    public DialogShop SetNeededData(PurchaseData wanted)
    {
        Host.Find<DialogShopWantGroup>(inactive: true)?.SetData(wanted);
        return this;
    }

    public override string CreateDialogNameForAnalytics(int startIndex, string dName) => GetNameDialogByTypeForAnalytics(DialogType);

    // The shop has told it when it was opened.
    public override void SendAnalyticsShowed()
    {
    }

    public override void OnButtonClose()
    {
        m_isCloseClick = true;
        if (DialogType == ShopType.All)
        {
            SignalpostEvents.SendShopClose();
        }
        base.OnButtonClose();
    }

    protected override void OnStarted()
    {
        Fill();
        this.Hear<UpdateResourceValueEvent>(_ => ShowPurse());
        this.Hear<ShopNeedCoins>(need => OnChengeContents(need, isUser: false));
    }

    /// <summary>
    /// What costs nothing can also be tapped while the shop slides in. So can the price of a booster: only the player himself opens its shop, and he is
    /// asked before he pays.
    /// </summary>
    protected override void OnFrame()
    {
        if (CurrentDialogState == DialogState.StartShowAnimation
            && (Shelf is { Interactable: true } || DialogType is ShopType.Crystal or ShopType.Lightning or ShopType.John)
            && Input.Touches is [{ Phase: TouchPhase.Began } touch, ..] && !Input.IsPointerAt(m_openedAt))
        {
            new TapWhileWindowsMove(touch.Position, this).Keep();
        }
    }

    protected override void CompleteEndHideAnimationCallback()
    {
        base.CompleteEndHideAnimationCallback();
        if (DialogType == ShopType.Coin)
        {
            AnalyticsEvents.SendCoinOfferEvent(!m_isCloseClick);
        }
        if (!m_isCloseClick)
        {
            return;
        }
        if (DialogType == ShopType.Life)
        {
            NotificationReminderService.Current?.Show();
        }
        if (IsLossAccepted)
        {
            Tweens.After(SecondsBeforeLoss, static () => DialogLevelFailed.CreateAndShow(isExit: false));
        }
        else if (IsMapLoad)
        {
            GameManager.Instance.ReturnToMapAfterLevelFailOrCancel();
        }
    }

    private sealed class State
    {
        public bool IsStarterPack { get; set; }
    }
}
