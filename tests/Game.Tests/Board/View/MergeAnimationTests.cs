namespace TavinWendle.Tests.Board;

public class MergeAnimationTests
{
    [Theory]
    [InlineData("A1 A1 00 / 00 00 00 / 00 00 00", 1.65)]
    public void A_chain_is_over_when_its_last_merge_was_seen(string cells, double seconds)
    {
        using ShownBoard board = new(new TestLevel { Cells = cells });
        board.Seconds(3);
        board.Picture("before");
        board.Drop(PieceType.A1, 2, 2);
        Assert.Equal(seconds, board.UntilRest(), 0.05);
        board.Seconds(2);
        board.Picture("after");
        Assert.Equal("", board.Differences);
    }
}
