namespace TavinWendle;

/// <summary>The slot of one booster beside the board. A free booster is used before the stock.</summary>
public partial class InventoryItem : RegionForPiece
{
    private const string LockedIcon = "Gameboard/Inventory/slot_lock";
    private const string NoIcon = "transparent_pixel";
    private const float SecondsBeforeIcon = 0.2f;

    private bool m_allowBuy = true;
    private bool m_isBlocked;
    private bool m_isFree;

    [Doc("The booster as a piece.")]
    public PieceType CurrentType { get; set; }

    [Doc("The booster as a currency.")]
    public CurrencyType CurrencyType { get; set; }

    [Required, Doc("Shows how many there are.")]
    public InventoryIndicator? Indicator { get; set; }

    [Required, Doc("Shows what belongs into the slot while it is empty.")]
    public SpriteLoader? Icon { get; set; }

    [Doc("The picture of the empty slot, shown in grey."), IconId]
    public string IcoPath { get; set; } = "";

    [Required, Doc("Shows either the count or that the booster is free.")]
    public InventoryPanelUpdater? PanelUpdater { get; set; }

    public bool IsFree
    {
        get => m_isFree;
        set
        {
            m_isFree = value;
            if (value)
            {
                PanelUpdater?.ShowFreePanelAndHideIndicator();
            }
            else
            {
                PanelUpdater?.HideFreePanelAndShowIndicator();
            }
        }
    }

    /// <summary>A second free booster, for when the first one is used.</summary>
    public bool AdditionalFreeBooster { get; set; }
    public bool IsBlockedByTutorial { get; set; }

    /// <summary>A tutorial lets the slot open its shop while the shop is closed.</summary>
    public bool IsForceAllowCreateCrystalShopForTutorial { get; set; }

    /// <summary>The booster is not unlocked yet.</summary>
    public bool IsBlocked
    {
        get => m_isBlocked;
        set
        {
            m_isBlocked = value;
            ToggleIndicator(!value);
            UpdateInventoryIcon();
        }
    }

    public int AvailableCount => IsFree ? 1 : CurrencyHelper.GetResourceAmount(CurrencyType);

    public bool IsUsedByAnotherPiece => m_piece is not null && m_piece.CurrentType != CurrentType;

    public bool IsDrag => m_isDragInProgress;

    /// <summary>The slot isn't unlocked yet, or a lesson keeps it closed.</summary>
    public bool IsLocked => IsBlocked || IsBlockedByTutorial;

    public Piece? GetPiece() => m_piece;

    public override bool IsFreeForHighlight() => Host.IsActive && AvailableCount >= 1 && !IsDrag && IsTouchEnabled && !IsBlockedByTutorial;

    public virtual void Init() => UpdateInventoryIcon();

    /// <summary>Pays one booster. False if there is none.</summary>
    public virtual bool Use()
    {
        if (IsFree)
        {
            IsFree = false;
            AnalyticsEvents.SendUpdateBoosterEvent(CurrencyType, true, "inventory");
        }
        else
        {
            HideArrow();
            if (CurrencyHelper.TryPay(new Price(CurrencyType, 1), false, false, "inventory") != PaymentResult.Success)
            {
                return false;
            }
        }
        GameManager.Instance.SetUsedBooster(CurrencyType);
        return true;
    }

    /// <summary>The player has got one more.</summary>
    public virtual void CreateNewPiece()
    {
        ForceSetPiece(CurrentType, 0, false);
        EventDispatcher.Instance.Raise(new CreateNewPieceEvent { Tag = Tag });
    }

    public virtual void ForceSetPiece(PieceType type, int skin, bool inShop) => SetPiece(type, GetDefaultSpritePosition(), skin, inShop);

    public virtual void SetToggle(bool enabled, bool animated) => Toggle(enabled, animated);

    public override void SetPiece(PieceType type, Vector3 position, int skin, bool inShop)
    {
        base.SetPiece(type, position, skin, inShop);
        UpdateInventoryIcon();
    }

    /// <summary>Shows the next booster, if there is one.</summary>
    public bool UpdateInventoryPiece()
    {
        CleanObject();
        if (IsFree || IsLocked || (AvailableCount < 1 && !AdditionalFreeBooster))
        {
            return false;
        }
        if (AdditionalFreeBooster)
        {
            AdditionalFreeBooster = false;
            IsFree = true;
        }
        ForceSetPiece(CurrentType, 0, false);
        return true;
    }

    public void UpdateBlockingState()
    {
        ToggleIndicator(!IsLocked);
        UpdateInventoryIcon();
    }

    /// <summary>Without its count the empty slot sells nothing.</summary>
    public void ToggleIndicator(bool value)
    {
        Indicator?.SetActive(value);
        m_allowBuy = value;
    }

    public void UpdateInventoryIcon()
    {
        if (Icon is null || !Host.IsActive)
        {
            return;
        }
        // What a lesson keeps from the player is still his: he sees it, in grey.
        bool isBehindPadlock = IsBlocked || (IsBlockedByTutorial && AvailableCount == 0);
        if (isBehindPadlock)
        {
            Icon.TexturePath = LockedIcon;
        }
        else if (m_piece is not null && !IsLocked)
        {
            Jump();
            Icon.TexturePath = NoIcon;
        }
        else
        {
            Icon.TexturePath = IcoPath;
        }
        Icon.Host.GetComponent<Drawable>()?.Look = isBehindPadlock ? Look.Plain : Look.Grey;
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        m_dragSource = PieceDragSource.Inventory;
        IsFree = false;
        if (AvailableCount > 0)
        {
            ForceSetPiece(CurrentType, 0, false);
        }
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        this.Hear<UpdateInventoryPieceEvent>(OnUpdateInventoryPieceEvent);
        this.Hear<ToggleInventoryForPieceEvent>(OnToggleInventoryForPieceEvent);
        this.Hear<MoveMadeEvent>(OnMoveMadeEvent, ListnerPriority.Low);
        this.Hear<PieceRefusedEvent>(OnPieceRefusedEvent);
        this.Hear<UpdateItemShopEvent>(OnUpdateItemShopEvent);
    }

    protected virtual void OnUpdateInventoryPieceEvent(UpdateInventoryPieceEvent e)
    {
        if (e.Tag == Tag)
        {
            UpdateInventoryPiece();
        }
    }

    protected virtual void OnToggleInventoryForPieceEvent(ToggleInventoryForPieceEvent e)
    {
        if (e.Type == CurrencyType)
        {
            base.Toggle(e.Enabled, e.Animated);
        }
    }

    /// <summary>The last one may have been used out of the bag.</summary>
    private void OnUpdateItemShopEvent(UpdateItemShopEvent e)
    {
        if (e.PieceType == CurrentType && AvailableCount == 0)
        {
            UpdateInventoryPiece();
            UpdateInventoryIcon();
        }
    }

    private void OnMoveMadeEvent(MoveMadeEvent e)
    {
        UpdateInventoryIcon();
        m_isHelp = false;
    }
}
