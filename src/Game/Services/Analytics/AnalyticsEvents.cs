namespace TavinWendle;

/// <summary>What the analytics are told, and what they remember between two messages.</summary>
public static partial class AnalyticsEvents
{
    private static Notes Remembered => RunningGame.Single<Notes>();

    /// <summary>The two coin packs offered last: place among the packs, and coins.</summary>
    public static List<KeyValuePair<int, int>>? OfferDada
    {
        get => Remembered.OfferDada;
        set => Remembered.OfferDada = value;
    }

    /// <summary>A balance has changed, and why.</summary>
    public static void SendUpdateResourceEvent(CurrencyType currency, int amount, string source)
    {
    }

    public static void SendLoginEvent()
    {
    }

    public static void SendFirstLoginEvent()
    {
    }

    public static void SendLogoutEvent(LoginChanel loginChannel)
    {
    }

    private sealed partial class Notes
    {
        public List<KeyValuePair<int, int>>? OfferDada { get; set; }
    }
}
