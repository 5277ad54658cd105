namespace TavinWendle;

/// <summary>The slot of one booster beside the board. A free booster is used before the stock.</summary>
public partial class InventoryItem : RegionForPiece
{
    private bool m_isBlocked;

    [Doc("The booster as a piece.")]
    public PieceType CurrentType { get; set; }

    [Doc("The booster as a currency.")]
    public CurrencyType CurrencyType { get; set; }

    public bool IsFree { get; set; }

    /// <summary>A second free booster, for when the first one is used.</summary>
    public bool AdditionalFreeBooster { get; set; }
    public bool IsBlockedByTutorial { get; set; }

    /// <summary>The booster is not unlocked yet.</summary>
    public bool IsBlocked
    {
        get => m_isBlocked;
        set
        {
            m_isBlocked = value;
            UpdateInventoryIcon();
        }
    }

    public int AvailableCount => IsFree ? 1 : CurrencyHelper.GetResourceAmount(CurrencyType);

    public bool IsUsedByAnotherPiece => m_piece is not null && m_piece.CurrentType != CurrentType;

    public Piece? GetPiece() => m_piece;

    public virtual void Init() => UpdateInventoryIcon();

    /// <summary>Pays one booster.</summary>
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
            CurrencyHelper.TryPay(new Price(CurrencyType, 1), false, false, "inventory");
        }
        GameManager.Instance.SetUsedBooster(CurrencyType);
        return true;
    }

    public virtual void CreateNewPiece()
    {
        ForceSetPiece(CurrentType, 0, false);
        EventDispatcher.Instance.Raise(new CreateNewPieceEvent { Tag = Tag });
    }

    public virtual void ForceSetPiece(PieceType type, int skin, bool inShop) => SetPiece(type, DEFAULT_PIECE_POSITION, skin, inShop);

    /// <summary>Shows the next booster, if there is one.</summary>
    public bool UpdateInventoryPiece()
    {
        CleanObject();
        if (IsFree || IsBlocked || IsBlockedByTutorial || (AvailableCount < 1 && !AdditionalFreeBooster))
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

    public void UpdateInventoryIcon()
    {
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        m_dragSource = PieceDragSource.Inventory;
        if (AvailableCount > 0)
        {
            ForceSetPiece(CurrentType, 0, false);
        }
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        EventDispatcher.Instance.AddListener<UpdateInventoryPieceEvent>(OnUpdateInventoryPieceEvent);
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        EventDispatcher.Instance.RemoveListener<UpdateInventoryPieceEvent>(OnUpdateInventoryPieceEvent);
    }

    protected virtual void OnUpdateInventoryPieceEvent(UpdateInventoryPieceEvent e)
    {
        if (e.Tag == Tag)
        {
            UpdateInventoryPiece();
        }
    }
}
