using TavinWendle.Tests.Map;

namespace TavinWendle.Tests.SpecialEvents;

public class RewardBoxItemTests
{
    [Theory]
    [InlineData(CurrencyType.Coin, 25, "x25")]
    [InlineData(CurrencyType.VazaCrystal, 2, "x2")]
    [InlineData(CurrencyType.Wood, 3, "x3")]
    public void A_thing_out_of_a_box_flies_to_its_counter(CurrencyType currency, int amount, string label)
    {
        using TestMap map = new();
        SceneObject host = new("reward");
        host.Add(new Canvas { Mode = CanvasMode.World, Order = 20 });
        Text text = new();
        new SceneObject("amount", host).Add(text);
        RewardBoxItem item = new() { PieceHost = new SceneObject("piece", host), AmountLabel = text };
        host.Add(item);
        CurrencyHelper.AddResource(currency, amount, "test", true);

        item.Init(currency, amount);
        Assert.Equal(label, text.Value);
        map.Game.Seconds(0.5);
        Assert.NotEmpty(item.PieceHost.Children);
        item.Apply();
        map.Game.Seconds(1);
        Assert.NotEmpty(Scene.FindAll<RewardFlight>());
        map.Picture($"reward-{currency}");
        map.Game.Seconds(4);

        Assert.Empty(Scene.FindAll<RewardFlight>());
        Assert.Empty(item.PieceHost.Children);
    }
}
