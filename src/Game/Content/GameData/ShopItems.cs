using System.Xml;

namespace TavinWendle;

/// <summary>Something in the shop that may still be locked.</summary>
public abstract class BaceShopItemData
{
    public string Title { get; set; } = "";

    /// <summary>The level that opens it.</summary>
    public string UnlockLevel { get; set; } = "0";
}

/// <summary>A row of the shop with its sizes.</summary>
public sealed class ProductData : BaceShopItemData
{
    public int ColorIndex { get; set; }
    public List<PurchaseData> Purchases { get; set; } = [];
}

public sealed class PurchaseData
{
    /// <summary>The product in the store, if it is sold for money.</summary>
    public string PurchaseId { get; set; } = "";

    public string Title { get; set; } = "";
    public string Icon { get; set; } = "";
    public int Sale { get; set; }

    /// <summary>What the player pays.</summary>
    public Price Price { get; set; }

    /// <summary>What the player gets.</summary>
    public Price Purchase { get; set; }

    public PurchaseData Copy() => (PurchaseData)MemberwiseClone();
}

/// <summary>Several things sold together for a limited time.</summary>
public sealed class PackData : BaceShopItemData
{
    public string Timer { get; set; } = "";
    public string PurchaseId { get; set; } = "";
    public List<Price> Purchases { get; set; } = [];

    public TimeSpan Delay => XmlConvert.ToTimeSpan(Timer);
}

/// <summary>How long an offer during play lasts, and how long it rests after a purchase.</summary>
public sealed class UpSellData
{
    public string Uid { get; set; } = "";
    public string DurationTimer { get; set; } = "";
    public string DelayAfterPurchaseTimer { get; set; } = "";

    public TimeSpan Duration => XmlConvert.ToTimeSpan(DurationTimer);
    public TimeSpan DelayAfterPurchase => XmlConvert.ToTimeSpan(DelayAfterPurchaseTimer);
}
