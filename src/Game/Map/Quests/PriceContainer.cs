namespace TavinWendle;

/// <summary>What an object of the map asks for. An object may have several, told apart by their tags.</summary>
[ContentName("Price")]
public sealed class PriceContainer : Component
{
    private List<Price>? m_prices;

    [Doc("Its name. No other object of the game may use it: what was paid is remembered by it alone.")]
    public string Tag { get; set; } = "";

    /// <summary>From the balance tables, unless set.</summary>
    public List<Price>? Prices
    {
        get
        {
            if (m_prices is not { Count: > 0 })
            {
                m_prices = GetPriceByTag(GetComponent<FsmObject>()?.Name ?? Host.Name, Tag);
            }
            return m_prices;
        }
        set => m_prices = value;
    }

    /// <summary>What the bubble over the object tells of the price.</summary>
    public Price Target { get; set; }

    public static List<Price>? GetPriceByTag(string objectName, string tag)
    {
        string key = $"{objectName}_{tag}";
        if (GameData.Instanse.QuestsPrices.Find(row => row.Key == key) is { } found)
        {
            return found.Prices;
        }
        Logger.LogErrorFormat("Not found price for: {0} - {1}", objectName, tag);
        return null;
    }
}
