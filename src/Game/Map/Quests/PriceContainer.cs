namespace TavinWendle;

/// <summary>What an object of the map asks for. An object may have several, told apart by their tags.</summary>
[ContentName("Price")]
public sealed class PriceContainer : Component
{
    [Doc("Its name. No other object of the game may use it: what was paid is remembered by it alone.")]
    public string Tag { get; set; } = "";

    [Doc("What is asked for. Without any, the balance tables say it."), ContentName("prices")]
    public List<Price> OwnPrices { get; set; } = [];

    [Doc("What the bubble over the object tells of the price.")]
    public Price Target { get; set; }

    public List<Price>? Prices
    {
        get
        {
            if (OwnPrices.Count > 0)
            {
                return OwnPrices;
            }
            List<Price>? found = GetPriceByTag(GetComponent<FsmObject>()?.Name ?? Host.Name, Tag);
            OwnPrices = found ?? [];
            return found;
        }
    }

    /// <summary>The player has paid it, even if the game ended before the story moved on.</summary>
    public static bool IsPaid(string tag) => Config.UserManager.Instance.GetValue(UMFields.FSM_PAYMENTS).Split('@').Contains(tag);

    public static List<Price>? GetPriceByTag(string objectName, string tag)
    {
        string key = $"{objectName}_{tag}";
        if (GameData.Instanse.QuestsPrices.Find(row => row.Key == key) is { } found)
        {
            return found.Prices;
        }
        Log.Error($"Not found price for: {objectName} - {tag}");
        return null;
    }
}
