namespace TavinWendle;

/// <summary>
/// What the player owns already and hasn't seen arrive: a level's pay that waits to be taken, and all that flies. Counters
/// leave it out.
/// </summary>
public sealed class StillToCome
{
    private readonly Dictionary<CurrencyType, int> m_flying = [];

    /// <summary>Flights end with their scene.</summary>
    public StillToCome() => Scene.Loaded += _ => m_flying.Clear();

    private static StillToCome Instance => RunningGame.Single<StillToCome>();

    public static int Of(CurrencyType currency) => Flying(currency) + Unclaimed(currency);

    /// <summary>How much the player has seen arrive.</summary>
    public static int Arrived(CurrencyType currency) => Math.Max(0, CurrencyHelper.GetResourceAmount(currency) - Of(currency));

    public static int Flying(CurrencyType currency) => Instance.m_flying.GetValueOrDefault(currency);

    /// <summary>What a level has paid still waits on its own map. Nobody can take it on another one, so there it counts.</summary>
    public static int Unclaimed(CurrencyType currency) =>
        MapController.GetPendingClaim() is { Rewards: { } rewards } claim
        && LevelsController.Instance is { IsInitialize: true } land && land.Levels.ContainsKey(claim.LevelId!)
            ? rewards.Where(price => price.Currency == currency).Sum(static price => price.Amount)
            : 0;

    /// <summary>To be called before it is booked, so that no counter runs ahead.</summary>
    public static void Add(CurrencyType currency, int amount) => Instance.m_flying[currency] = Flying(currency) + amount;

    public static void Land(CurrencyType currency, int amount) => Instance.m_flying[currency] = Math.Max(0, Flying(currency) - amount);
}
