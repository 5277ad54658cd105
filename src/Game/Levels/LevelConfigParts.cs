namespace TavinWendle;

/// <summary>When the shop may offer something beside the board.</summary>
public class UpSellDef
{
    /// <summary>The attempts at which it may.</summary>
    public List<int> TargetAttempts { get; } = [];
    public List<string> AllowedTypes { get; } = [];
    public UpSellMode Mode { get; set; }
    public List<CurrencyType> UpSellCurrencyTypes { get; set; } = [];
}

public enum UpSellMode
{
    Inapp = 0,
    VideoAd = 1,
}

/// <summary>When the phantom shows the player a useful booster.</summary>
public class FantomHintDef
{
    /// <summary>Not before so few moves are left; 0 for at any time.</summary>
    public int Moves { get; set; } = 10;

    /// <summary>The attempts at which it comes.</summary>
    public List<int> Attempts { get; } = [];

    /// <summary>How many per cent of a goal must be reached, by the beginning of its name.</summary>
    public Dictionary<string, int> Missions { get; } = [];
}
