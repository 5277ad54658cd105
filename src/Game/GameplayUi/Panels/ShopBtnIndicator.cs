namespace TavinWendle;

/// <summary>Counts on the button of the drawer how many kinds of pieces the player could have.</summary>
public sealed class ShopBtnIndicator : Component
{
    private readonly HashSet<PieceType> m_availableItems = [];
    private int m_availableCount;
    private bool m_pendingRefresh;

    [Required, Doc("The badge.")]
    public Indicator Indicator { get; set; } = null!;

    protected override void OnStarted()
    {
        this.Hear<ShopItemAvailabilityChangedEvent>(OnAvailabilityChanged);
        this.Hear<ResetShopIndicatorEvent>(OnReset);
        this.Hear<UpdateResourceValueEvent>(OnUpdateResourceValue);
        Host.Find<CanvasGroup>()?.Alpha = 0;
        UpdateCount();
    }

    /// <summary>Its button was away while a piece floated, and the badge has forgotten that it was seen.</summary>
    protected override void OnEnabled()
    {
        if (m_availableItems.Count > 0)
        {
            Indicator.UpdateValue(m_availableCount);
        }
    }

    /// <summary>However many changes a frame brings, the badge moves once.</summary>
    protected override void OnFrame()
    {
        if (!m_pendingRefresh)
        {
            return;
        }
        m_pendingRefresh = false;
        if (m_availableItems.Count == 0)
        {
            Indicator.Hide();
        }
        else if (m_availableItems.Count != m_availableCount)
        {
            m_availableCount = m_availableItems.Count;
            Indicator.UpdateValue(m_availableCount);
        }
    }

    private static void UpdateCount()
    {
        foreach (CurrencyType booster in BoostersUtils.GetBoostersForGameboardInventory())
        {
            bool isAvailable = CurrencyHelper.GetResourceAmount(booster) > 0 && BoostersUtils.IsBoosterUnlockedAtLevel(booster);
            EventDispatcher.Instance.Raise(new ShopItemAvailabilityChangedEvent { PieceType = CurrencyHelper.CurrencyToPiece(booster), IsAvailable = isAvailable });
        }
    }

    private void OnAvailabilityChanged(ShopItemAvailabilityChangedEvent e)
    {
        _ = e.IsAvailable ? m_availableItems.Add(e.PieceType) : m_availableItems.Remove(e.PieceType);
        m_pendingRefresh = true;
    }

    private void OnReset(ResetShopIndicatorEvent e)
    {
        m_availableItems.Clear();
        Indicator.HideFast();
    }

    private void OnUpdateResourceValue(UpdateResourceValueEvent e) => UpdateCount();
}

/// <summary>A number in a badge. Its animations ask for the text when the number turns.</summary>
public sealed class Indicator : Component
{
    private const int HighestValue = 9;

    private bool m_isVisible;
    private int m_value;

    [Required, Doc("The number.")]
    public Text Text { get; set; } = null!;

    private Animator Animator => GetComponent<Animator>()!;

    public void Show()
    {
        Animator.SetTrigger(nameof(IndicatorAnimTrigger.Show));
        Animator.SetTrigger(nameof(IndicatorAnimTrigger.Flare));
        Animator.ResetTrigger(nameof(IndicatorAnimTrigger.Hide));
        m_isVisible = true;
    }

    public void Hide()
    {
        Animator.SetTrigger(nameof(IndicatorAnimTrigger.Hide));
        m_isVisible = false;
    }

    public void HideFast()
    {
        Animator.SetTrigger(nameof(IndicatorAnimTrigger.HideFast));
        Animator.SetTrigger(nameof(IndicatorAnimTrigger.Flare));
        m_isVisible = false;
    }

    public void UpdateValue(int value)
    {
        m_value = Math.Max(0, value);
        if (value < 1)
        {
            Animator.SetTrigger(nameof(IndicatorAnimTrigger.Hide));
            return;
        }
        Animator.SetTrigger(nameof(IndicatorAnimTrigger.Flare));
        Animator.ResetTrigger(nameof(IndicatorAnimTrigger.Hide));
        Animator.SetTrigger(m_isVisible ? nameof(IndicatorAnimTrigger.Update) : nameof(IndicatorAnimTrigger.Show));
    }

    public void UpdateText() => Text.Value = m_value <= HighestValue ? $"{m_value}" : "+";

    protected override void OnStarted()
    {
        Text.Value = "";
        Hide();
    }
}

public enum IndicatorAnimTrigger
{
    Unknown = 0,
    Show = 1,
    Hide = 2,
    Update = 3,
    Flare = 4,
    HideFast = 5,
}
