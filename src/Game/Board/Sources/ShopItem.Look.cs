namespace TavinWendle;

// What the slot shows: its price, whether it can be paid, and whether its piece is selected.
public partial class ShopItem
{
    private const float SecondsToSelect = 0.15f;
    private const float SecondsToDeselect = 0.3f;

    private SceneObject? m_priceContainer;

    [Doc("Shows the player's stock in place of the price.")]
    public bool InventoryMode { get; set; }

    [Doc("Background while the piece is selected.")]
    public Image? SelectedBack { get; set; }

    [Doc("Usual background.")]
    public Image? NormalBack { get; set; }

    [Doc("Look of a piece that can be had.")]
    public Look MaterialNormal { get; set; }

    [Doc("Look of a piece that is too dear.")]
    public Look MaterialLocked { get; set; } = Look.Grey;

    public void ToggleGraphicsState(bool available)
    {
        Look look = available ? MaterialNormal : MaterialLocked;
        foreach (Image image in Host.FindAll<Image>())
        {
            image.Look = look;
        }
        foreach (SpriteRenderer sprite in Host.FindAll<SpriteRenderer>())
        {
            sprite.Look = look;
            sprite.Enabled = true;
        }
        if (CurrentType is PieceType.Crystal or PieceType.Saw)
        {
            foreach (ParticleSystem particles in Host.FindAll<ParticleSystem>(inactive: true))
            {
                particles.Host.Active = available;
            }
        }
    }

    public void CreatePricePanel()
    {
        if (CurrentType == PieceType.None)
        {
            return;
        }
        DestroyPricePanel();
        m_priceContainer = ResourcesManager.Instance.Load<SceneObject>("Shop/SubstratePrice")?.Copy(Host);
        if (ResourcesManager.Instance.Load<SceneObject>("Shop/TextShopItemPrice")?.Copy(m_priceContainer) is not { } price
            || price.Find<IText>() is not { } text)
        {
            return;
        }
        if (!InventoryMode)
        {
            text.Value = $"{m_price.Amount}";
            return;
        }
        text.Value = $"x{CurrencyHelper.GetResourceAmount(m_price.Currency)}";
        price.Find<Image>()?.Host.Destroy();
        m_priceContainer!.GetComponent<Image>()?.Sprite = Library.Current.FindSprite("Gameboard/GUI/shop_price_2");
    }

    public override void ShowShine()
    {
        if (SelectedBack is not { } selected)
        {
            return;
        }
        Tweens.Complete(ANIMATION_ID_SHINE);
        selected.Host.Active = true;
        selected.FadeTo(1, SecondsToSelect).Id(ANIMATION_ID_SHINE);
        NormalBack?.FadeTo(0, SecondsToSelect).Id(ANIMATION_ID_SHINE).OnEnd(() => NormalBack.Host.Active = false);
    }

    public override void HideShine(bool animated)
    {
        if (SelectedBack is not { } selected)
        {
            return;
        }
        Tweens.Complete(ANIMATION_ID_SHINE);
        NormalBack?.Host.Active = true;
        if (animated)
        {
            selected.FadeTo(0, SecondsToDeselect).Id(ANIMATION_ID_SHINE).OnEnd(() => selected.Host.Active = false);
            NormalBack?.FadeTo(1, SecondsToDeselect).Id(ANIMATION_ID_SHINE);
        }
        else
        {
            selected.Alpha = 0;
            selected.Host.Active = false;
            NormalBack?.Alpha = 1;
        }
    }

    protected override void OnMoveSelectedPieceToPositionEvent(MoveSelectedPieceToPositionEvent e)
    {
        bool isFlying = IsTapModeEnabled && IsPieceSelected && e.Source.Id == m_dragSource;
        base.OnMoveSelectedPieceToPositionEvent(e);
        if (isFlying && m_piece?.GetComponent<SpriteRenderer>() is { } picture)
        {
            picture.Look = MaterialNormal;
        }
    }

    private void DestroyPricePanel()
    {
        m_priceContainer?.Destroy();
        m_priceContainer = null;
    }
}
