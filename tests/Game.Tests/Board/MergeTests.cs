namespace TavinWendle.Tests.Board;

public class MergeTests
{
    [Fact]
    public void A_merge_can_set_off_the_next_one()
    {
        using TestBoard board = TestBoard.Read("00 00 00 / A1 A2 A2 / A1 00 00");

        board.Place(PieceType.A1, 1, 0);

        Assert.Equal("00 00 00 / 00 00 00 / 00 A3 00", board.ToString());
        List<MatchStepDef> merges = board.Board.LogicProcessor.CurrentStepMatches;
        Assert.Equal([false, true], merges.Select(merge => merge.IsKomboMatch));
    }
}
