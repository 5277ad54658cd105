namespace TavinWendle;

/// <summary>
/// A slot of the drawer. The player pulls its piece up onto the board and pays when it lands. A tap on one that he can't pay leads
/// to where he gets what it costs.
/// </summary>
public partial class ShopItem : RegionForPiece
{
    private const float FarthestScrollOfDrag = 20;
    private const float FarthestScrollOfTap = 15;
    private const float ShortestPull = 15;
    private const float LongestPull = 30;

    private bool m_isEnable;
    private bool m_isPieceLevitation;
    private Vector3 m_regionPositionOnTouchBegan;
    private float m_pull;
    private Price m_price;

    [Doc("The piece on offer.")]
    public PieceType CurrentType { get; set; }

    [Doc("What one piece costs.")]
    public Price Price
    {
        get
        {
            if (LoadPriceFromConfig)
            {
                m_price = m_price with { Amount = 0 };
            }
            return m_price;
        }
        set => m_price = value;
    }

    [Doc("The amount of the price is read elsewhere.")]
    public bool LoadPriceFromConfig { get; set; }

    protected override bool CanBePutBack => true;

    private static bool IsOutOfReach =>
        !InputController.Instance.InputEnabled || InputController.Instance.Levitation || DialogsController.Instance.GetCountDialogs() > 0;

    private bool HasPrice => m_price.Currency != CurrencyType.Unknown && m_price.Amount > 0;

    private bool CanPay => CurrencyHelper.TryPay(m_price, false, true, "inventory") == PaymentResult.Success;

    public void SetupContent(Price price, PieceType pieceType)
    {
        Clear();
        CurrentType = pieceType;
        m_price = price;
        MakePiece();
        CreatePricePanel();
    }

    public void UpdateContent()
    {
        CreatePricePanel();
        UpdateGrayState(false, false);
    }

    public void Clear()
    {
        DestroyPricePanel();
        m_price = new Price(CurrencyType.Unknown, 0);
        CurrentType = PieceType.None;
        SetPiece(PieceType.None, GetDefaultSpritePosition(), 0, true);
    }

    /// <summary>Finds out whether the piece can be had, and tells the others.</summary>
    public void UpdateGrayState(bool skipGraphicsUpdate, bool forceDisable)
    {
        if (!Host.IsActive || !HasPrice)
        {
            return;
        }
        m_isEnable = CanPay && !forceDisable && !m_isPieceLevitation;
        if (!skipGraphicsUpdate)
        {
            ToggleGraphicsState(m_isEnable);
        }
        EventDispatcher.Instance.Raise(new ShopItemAvailabilityChangedEvent { PieceType = CurrentType, IsAvailable = m_isEnable });
    }

    public void ToggleCollider(bool isEnabled) => m_isEnable = isEnabled;

    public override void SetPiece(PieceType type, Vector3 position, int skin, bool inShop)
    {
        base.SetPiece(type, position, skin, inShop);
        UpdateGrayState(false, false);
    }

    public override void OnTouchBegan(Vector3 touchPosition)
    {
        if (!IsOutOfReach && IsTouchEnabled)
        {
            m_regionPositionOnTouchBegan = Host.Position;
            m_pull = 0;
            if (m_isEnable)
            {
                base.OnTouchBegan(touchPosition);
            }
        }
    }

    /// <summary>Only a pull out of the drawer takes the piece along; any other movement scrolls the drawer.</summary>
    public override void OnTouchMoved(Vector3 touchPosition)
    {
        if (IsOutOfReach || !IsTouchEnabled || HasScrolled(FarthestScrollOfDrag) || m_piece is null || !m_isEnable)
        {
            return;
        }
        // A quick hand is past the longest pull in one frame, but it came by.
        float before = m_pull;
        m_pull = FindPull(touchPosition - m_touchMoveStartPos);
        if (m_isDragInProgress || (before <= LongestPull && m_pull >= ShortestPull))
        {
            EventDispatcher.Instance.Raise(new ToggleShopScrollEvent { IsEnabled = false });
            base.OnTouchMoved(touchPosition);
        }
    }

    public override void OnTouchEnded(Vector3 touchPosition)
    {
        if (IsOutOfReach || HasScrolled(FarthestScrollOfTap))
        {
            return;
        }
        if (m_isEnable)
        {
            base.OnTouchEnded(touchPosition);
            EventDispatcher.Instance.Raise(new ToggleShopScrollEvent { IsEnabled = true });
        }
        else if (HasPrice && !CanPay)
        {
            OfferWhatIsMissing();
        }
    }

    public override void OnTouchCanceled(Vector3 touchPosition)
    {
        base.OnTouchCanceled(touchPosition);
        EventDispatcher.Instance.Raise(new ToggleShopScrollEvent { IsEnabled = true });
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        m_dragSource = PieceDragSource.Shop;
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        m_price = Price;
        CreatePricePanel();
        MakePiece();
        this.Hear<UpdateItemShopEvent>(OnUpdateItemShopEvent);
        this.Hear<UpdateResourceValueEvent>(OnUpdateResourceValueEvent);
    }

    protected override void OnStartPieceLevitation(StartPieceLevitation e)
    {
        m_isPieceLevitation = true;
        UpdateGrayState(false, true);
    }

    protected override void OnEndPieceLevitation(EndPieceLevitation e)
    {
        m_isPieceLevitation = false;
        UpdateGrayState(false, false);
    }

    private void OfferWhatIsMissing()
    {
        if (m_gameboard?.GetInventoryItem(m_price.Currency) is { } booster)
        {
            booster.AnswerTapWithoutBooster();
            return;
        }
        // Nothing that was wanted before is meant.
        DialogShopWantGroup.Type = ShopType.All;
        DialogShop.CreateAndShow(ShopType.Coin);
    }

    private void OnUpdateItemShopEvent(UpdateItemShopEvent e) => MakePiece();

    private void OnUpdateResourceValueEvent(UpdateResourceValueEvent e)
    {
        if (e.Currency == CurrencyType.Coin)
        {
            UpdateGrayState(false, false);
        }
    }

    /// <summary>Upwards, or to the left where the drawer stands on the right of the field.</summary>
    private static float FindPull(Vector3 way) => BoardCamera.IsWide ? MathF.Max(way.Y, -way.X) : way.Y;

    private void MakePiece() => SetPiece(CurrentType, GetDefaultSpritePosition(), 0, true);

    private bool HasScrolled(float farthest) => Vector3.Distance(Host.Position, m_regionPositionOnTouchBegan) > farthest;
}
