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

    [Fact]
    public void Content_says_what_begins_and_ends_an_animation()
    {
        LooseFiles files = new();
        files.Add("""
            <node> <Piece currentType="B1"> <states key="Action" end="ClearPiece"/> </Piece> <PieceRecorder/> </node>
            """, "vaza_B1.xml");
        Library.Current.Add(files);
        SceneObject piece = PieceFactory.Instance.GetPiece(PieceType.B1)!.Copy();

        piece.GetComponent<Piece>()!.StopAnimationState(AnimationStateType.Action);
        piece.GetComponent<Piece>()!.StopAnimationState(AnimationStateType.Idle);

        Assert.Equal(1, piece.GetComponent<PieceRecorder>()!.Cleared);
    }
}

public sealed class PieceRecorder : Component
{
    public int Cleared { get; private set; }

    private void ClearPiece() => Cleared++;
}
