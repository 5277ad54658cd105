namespace TavinWendle.Tests.Board;

public class MergeAnimationTests
{
    [Theory]
    [InlineData("00 00 00 00 00 / A1 A1 00 00 00 / 00 00 00 00 00", 1.65)]
    [InlineData("00 00 00 00 00 / A1 A1 00 A2 A2 / 00 00 00 00 00", 3.2)]
    [InlineData("00 00 A3 A3 00 / A1 A1 00 A2 A2 / 00 00 00 00 00", 4.45)]
    public void A_chain_is_over_when_its_last_merge_was_seen(string cells, double seconds)
    {
        using ShownBoard board = new(new TestLevel { Cells = cells });
        board.Seconds(3);

        board.Drop(PieceType.A1, 2, 1);

        Assert.Equal(seconds, board.UntilRest(), 0.05);
    }
}
