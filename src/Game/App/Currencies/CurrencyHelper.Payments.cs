/*
 * Checks prices against the stored balances and takes the payment. TryPay first walks all the
 * prices, turns what is missing into coins and tests the coin balance against the total; only then
 * does Charge touch a balance. A refusal therefore leaves the ledger as it was. The balances
 * themselves are read and changed by the ledger part of the class.
 */
namespace TavinWendle;

/// <summary>Paying. What is missing may be paid in coins, if the currency has a rate.</summary>
public static partial class CurrencyHelper
{
    /// <summary>How much of a currency one coin buys.</summary>
    public static readonly IReadOnlyDictionary<CurrencyType, float> CoinsConversionRates = new Dictionary<CurrencyType, float>
    {
        [CurrencyType.Coin] = 1,
        [CurrencyType.RedCrystal] = 1 / 1500f,
        [CurrencyType.GreenCrystal] = 1 / 150f,
        [CurrencyType.Wood] = 4 / 3f,
        [CurrencyType.Iron] = 1 / 3f,
        [CurrencyType.Arrow] = 0,
    };

    /// <summary>Coins can't buy it.</summary>
    public static bool IsCurrencySpecial(CurrencyType currency) => !CoinsConversionRates.ContainsKey(currency);

    /// <summary>The missing amount is negative while something would be left.</summary>
    public static bool IsEnoughtForPayment(CurrencyType currency, int amount, out int delta)
    {
        // For a price of 10, a balance of 12 gives -2, 10 gives 0 and 7 gives 3; the first two are
        // enough.
        delta = amount - StoredBalance(currency);
        return delta < 1;
    }

    /// <summary>
    /// Takes what is there when the balance is short: for a price of 10 and a balance of 7 it takes
    /// 7, and in Charge the coins cover the other 3.
    /// </summary>
    public static void PayAmountOrAllAvailable(CurrencyType currency, int amount, string? analytics) =>
        SubstractResource(currency, Math.Min(amount, StoredBalance(currency)), analytics);

    public static PaymentResult TryPay(Price price, bool allowAutoConversion, bool doNotCharge, string? analytics) =>
        TryPay([price], allowAutoConversion, doNotCharge, out _, analytics);

    public static PaymentResult TryPay(IReadOnlyList<Price> prices, bool allowAutoConversion, bool doNotCharge, string? analytics) =>
        TryPay(prices, allowAutoConversion, doNotCharge, out _, analytics);

    /// <summary>Pays all or nothing, and tells how many coins stand in for what is missing.</summary>
    public static PaymentResult TryPay(
        IReadOnlyList<Price> prices, bool allowAutoConversion, bool doNotCharge, out int sumInCoinsForAutoConversion, string? analytics)
    {
        sumInCoinsForAutoConversion = 0;
        bool isAllEnough = true;
        int coinPart = 0;
        foreach (Price price in prices)
        {
            if (price.Currency == CurrencyType.Coin)
            {
                coinPart = price.Amount;
            }
            if (IsEnoughtForPayment(price.Currency, price.Amount, out int missing))
            {
                continue;
            }
            if (!CoinsConversionRates.TryGetValue(price.Currency, out float rate))
            {
                // No coins can replace this currency, so the rest of the prices is not looked at
                // and the sum covers only those before it.
                return PaymentResult.NotEnoughtSpecial;
            }
            // A rate of 0 makes it infinitely dear, which the cast turns into the largest number.
            sumInCoinsForAutoConversion = Sum(sumInCoinsForAutoConversion, Math.Max(1, (int)(missing / rate)));
            isAllEnough = false;
        }
        if (!isAllEnough && !allowAutoConversion)
        {
            // The sum is complete here, so the caller can tell what a conversion would cost.
            return PaymentResult.NotEnoughtResources;
        }
        int total = Sum(sumInCoinsForAutoConversion, coinPart);
        if (!IsEnoughtForPayment(CurrencyType.Coin, total, out _))
        {
            return PaymentResult.NotEnoughtCoins;
        }
        // With doNotCharge the same checks run and give the same answer, but no balance changes.
        if (!doNotCharge)
        {
            Charge(prices, total, analytics);
        }
        return PaymentResult.Success;
    }

    private static void Charge(IReadOnlyList<Price> prices, int coins, string? analytics)
    {
        foreach (Price price in prices)
        {
            // Coins are left out here because they are already in the total taken below; otherwise
            // they would be paid twice.
            if (price.Currency != CurrencyType.Coin)
            {
                PayAmountOrAllAvailable(price.Currency, price.Amount, analytics);
            }
        }
        if (coins != 0)
        {
            SubstractResource(CurrencyType.Coin, coins, analytics);
        }
    }

    /// <summary>
    /// Adds as long and stops at int.MaxValue, since a wrapped, negative total would pass as
    /// affordable.
    /// </summary>
    private static int Sum(int one, int other) => (int)Math.Min((long)one + other, int.MaxValue);
}
