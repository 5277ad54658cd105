/*
 * Reads and changes balances in UserManager, where each currency has its own field. UpdateResource
 * is the centre: it clamps the change, remembers the old balance where that is wanted, stores,
 * reports to analytics and raises the event, in this order. AddResource sends lives and piggy gold
 * elsewhere and passes the rest on to it, and SubstractResource calls it with the sign turned.
 */
using Config;

namespace TavinWendle;

/// <summary>The ledger: tells and changes what the player owns, and announces every change.</summary>
public static partial class CurrencyHelper
{
    public const string PreviousValuePosfix = "_p";

    private const int MostMerryPoints = 50;

    /// <summary>The least and the most that the player can have of it.</summary>
    public static IReadOnlyDictionary<CurrencyType, (int Least, int Most)> ClampedValues => new Dictionary<CurrencyType, (int, int)>
    {
        // Both entries need a case in Bounds; without one, Value throws.
        [CurrencyType.InfiniteGameEnergy] = Bounds(CurrencyType.InfiniteGameEnergy)!.Value,
        [CurrencyType.MerryPoint] = Bounds(CurrencyType.MerryPoint)!.Value,
    };

    /// <summary>
    /// Lives are counted by LifeController, so StoredBalance is not the number to show for them.
    /// </summary>
    public static int GetResourceAmount(CurrencyType currency) =>
        currency == CurrencyType.Life ? LifeController.Instance.CurrentLivesCount : StoredBalance(currency);

    /// <summary>Whether what it was before its last change is remembered.</summary>
    public static bool IsStorePreviousResourceAmount(CurrencyType currency) => currency == CurrencyType.InfiniteGameEnergy;

    public static int GetPreviousResourceAmount(CurrencyType currency) =>
        IsStorePreviousResourceAmount(currency)
            ? UserManager.Instance.GetValue(UMFields.Balance(currency, PreviousValuePosfix))
            : GetResourceAmount(currency);

    public static int TryClampValue(CurrencyType currency, int value) =>
        Bounds(currency) is (int least, int most) ? Math.Clamp(value, least, most) : value;

    /// <summary>Changes a balance. All other changes go through here.</summary>
    public static void UpdateResource(CurrencyType currency, int amount, string? analytics, bool isUpdateEvent)
    {
        int balance = StoredBalance(currency);
        if (Bounds(currency) is (int least, int most))
        {
            // Clamps the change, not the result, so later steps see what really happens: with 45
            // merry points, adding 10 becomes 5, and taking 60 becomes -45.
            amount = Math.Clamp(amount, least - balance, most - balance);
        }
        if (amount != 0 && IsStorePreviousResourceAmount(currency))
        {
            // Must come before the shift below. A change of 0 is skipped, so the remembered value
            // survives it.
            UserManager.Instance.SetValue(UMFields.Balance(currency, PreviousValuePosfix), balance);
        }
        UserManager.Instance.ShiftValue(UMFields.Balance(currency), amount);
        if (amount != 0 && !string.IsNullOrEmpty(analytics))
        {
            AnalyticsEvents.SendUpdateResourceEvent(currency, amount, analytics);
        }
        if (isUpdateEvent)
        {
            // Raised even for a change of 0; the total is read again after the shift.
            Announce(currency, StoredBalance(currency), amount);
        }
    }

    /// <summary>Adds what was won or bought. Lives and the gold of the piggy bank go where they are kept.</summary>
    public static void AddResource(CurrencyType currency, int amount, string? analytics, bool isUpdateEvent)
    {
        // A negative amount is ignored; taking away goes through SubstractResource.
        if (amount < 0)
        {
            return;
        }
        if (currency == CurrencyType.PiggyGold && amount > 0)
        {
            TaskService.Current?.UpdateTask("PiggyBank", amount, null);
        }
        else if (currency == CurrencyType.Life)
        {
            for (int i = 0; i < amount; i++)
            {
                // Lives are added one at a time and may go over the limit.
                LifeController.Instance.AddLife(allowExceedLimit: true);
            }
            AnalyticsEvents.SendUpdateResourceEvent(currency, amount, analytics ?? "");
            if (isUpdateEvent)
            {
                Announce(currency, LifeController.Instance.CurrentLivesCount, amount);
            }
        }
        else
        {
            UpdateResource(currency, amount, analytics, isUpdateEvent);
        }
    }

    public static void SubstractResource(CurrencyType currency, int amount, string? analytics) =>
        UpdateResource(currency, -amount, analytics, isUpdateEvent: true);

    private static int StoredBalance(CurrencyType currency) => UserManager.Instance.GetValue(UMFields.Balance(currency));

    /// <summary>
    /// Null means no bounds. The limit for energy is read from GameData on each call, so it is not
    /// fixed when the class is loaded.
    /// </summary>
    private static (int Least, int Most)? Bounds(CurrencyType currency) => currency switch
    {
        CurrencyType.InfiniteGameEnergy => (0, GameData.Instanse.InfiniteGameEnergyMaxCount),
        CurrencyType.MerryPoint => (0, MostMerryPoints),
        _ => null,
    };

    private static void Announce(CurrencyType currency, int total, int delta) =>
        EventDispatcher.Instance.Raise(new UpdateResourceValueEvent { Currency = currency, Total = total, Delta = delta });
}
