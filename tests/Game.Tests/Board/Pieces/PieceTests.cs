namespace TavinWendle.Tests.Board.Pieces;

public class PieceTests
{
    public PieceTests() => RunningGame.Begin();

    [Theory]
    [InlineData(100, 2, 2, "Coin: 2")]
    [InlineData(100, 3, 4, "Coin: 3")]
    [InlineData(100, 0, 1, "")]
    [InlineData(0, 2, 2, "")]
    public void A_merge_drops_what_the_balance_says(int probability, int from, int to, string bonus)
    {
        GameData.Instanse.ResourceDrops.Clear();
        GameData.Instanse.ResourceDrops.Add(new ResourceDropProbabilityDef
        {
            Key = PieceType.A3,
            Variants = [new ResourceDropProbability { ResourceType = CurrencyType.Coin, Probability = probability, AmountFrom = from, AmountTo = to }],
        });

        Assert.Equal(bonus, new Piece { CurrentType = PieceType.A3 }.GetBonusesForMatch()?.Single().ToString() ?? "");
        Assert.Null(new Piece { CurrentType = PieceType.A4 }.GetBonusesForMatch());
    }
}
