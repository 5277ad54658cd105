using Config;

namespace TavinWendle.Tests;

public class CurrencyTests
{
    private readonly List<(CurrencyType, int Total, int Delta)> m_heard = [];

    public CurrencyTests()
    {
        RunningGame.Begin();
        EventDispatcher.Instance.AddListener<UpdateResourceValueEvent>(e => m_heard.Add((e.Currency, e.Total, e.Delta)));
    }

    [Theory]
    [InlineData("Wood:10", "Wood:4 Coin:100", true, PaymentResult.Success, 4, "Wood:0 Coin:96")]
    [InlineData("Wood:10", "Wood:4 Coin:100", false, PaymentResult.NotEnoughtResources, 4, "Wood:4 Coin:100")]
    [InlineData("Wood:10", "Wood:4 Coin:3", true, PaymentResult.NotEnoughtCoins, 4, "Wood:4 Coin:3")]
    [InlineData("SpecialTorch:2", "SpecialTorch:1 Coin:9999", true, PaymentResult.NotEnoughtSpecial, 0, "SpecialTorch:1 Coin:9999")]
    [InlineData("Coin:50 Coin:70", "Coin:100", false, PaymentResult.Success, 0, "Coin:30")]
    [InlineData("Coin:60", "Coin:50", true, PaymentResult.NotEnoughtCoins, 10, "Coin:50")]
    [InlineData("Arrow:1", "Coin:2000000000", true, PaymentResult.NotEnoughtCoins, int.MaxValue, "Coin:2000000000")]
    public void Coins_stand_in_for_what_is_missing(string prices, string purse, bool convert, PaymentResult result, int sum, string left)
    {
        foreach (Price owned in Prices(purse))
        {
            CurrencyHelper.AddResource(owned.Currency, owned.Amount, null, isUpdateEvent: false);
        }
        Assert.Equal(result, CurrencyHelper.TryPay(Prices(prices), convert, doNotCharge: false, out int coins, null));
        Assert.Equal(sum, coins);
        Assert.All(Prices(left), price => Assert.Equal(price.Amount, CurrencyHelper.GetResourceAmount(price.Currency)));
    }

    [Theory]
    [InlineData(CurrencyType.Wood, 1, 1)]
    [InlineData(CurrencyType.Wood, 3, 2)]
    [InlineData(CurrencyType.Wood, 4, 3)]
    [InlineData(CurrencyType.Wood, 100, 75)]
    [InlineData(CurrencyType.Iron, 10, 30)]
    [InlineData(CurrencyType.GreenCrystal, 1, 150)]
    [InlineData(CurrencyType.RedCrystal, 1, 1500)]
    public void Each_missing_resource_has_its_worth_in_coins(CurrencyType currency, int missing, int coins)
    {
        CurrencyHelper.TryPay([new Price(currency, missing)], allowAutoConversion: true, doNotCharge: true, out int sum, null);
        Assert.Equal(coins, sum);
    }

    [Fact]
    public void Some_balances_have_bounds_and_remember_what_they_were()
    {
        CurrencyHelper.AddResource(CurrencyType.MerryPoint, 40, "gift", isUpdateEvent: true);
        CurrencyHelper.AddResource(CurrencyType.MerryPoint, 30, "gift", isUpdateEvent: true);
        CurrencyHelper.AddResource(CurrencyType.InfiniteGameEnergy, 3, null, isUpdateEvent: false);
        CurrencyHelper.SubstractResource(CurrencyType.InfiniteGameEnergy, 5, null);
        CurrencyHelper.AddResource(CurrencyType.PiggyGold, 10, null, isUpdateEvent: true);
        Assert.Equal(3, CurrencyHelper.GetPreviousResourceAmount(CurrencyType.InfiniteGameEnergy));
        Assert.Equal([(CurrencyType.MerryPoint, 40, 40), (CurrencyType.MerryPoint, 50, 10), (CurrencyType.InfiniteGameEnergy, 0, -3)], m_heard);
        Assert.False(UserManager.Instance.IsValueExists("PiggyGold"));
    }

    [Fact]
    public void Rewards_are_kept_with_single_quotes()
    {
        List<Price> prices = Prices("Coin:25 Wood:3");
        string text = ListPriceJsonHelper.Serialize(prices);
        Assert.Equal("[{'Currency':1,'Amount':{'_v':25}},{'Currency':4,'Amount':{'_v':3}}]", text);
        Assert.Equal(prices, ListPriceJsonHelper.Deserialize(text));
        Assert.Equal("", ListPriceJsonHelper.Serialize([]));
        Assert.Null(ListPriceJsonHelper.Deserialize(""));
    }

    [Theory]
    [InlineData(CurrencyType.Coin, WantFromResourceTexture.Bonus, "Bonuses/iconCoin")]
    [InlineData(CurrencyType.Coin, WantFromResourceTexture.SpineEffect, "Gameboard/Bonuses/iconCoin_gs")]
    [InlineData(CurrencyType.Wood, WantFromResourceTexture.Helper, "")]
    public void A_place_without_its_own_picture_takes_that_of_the_board(CurrencyType currency, WantFromResourceTexture from, string texture) =>
        Assert.Equal(texture, CurrencyHelper.GetCurrencyTextureByType(currency, from));

    private static List<Price> Prices(string text) => [.. text.Split(' ').Select(part => part.Split(':'))
        .Select(part => new Price(EnumUtils.ParseEnum<CurrencyType>(part[0]), int.Parse(part[1])))];
}
