namespace TavinWendle.Tests.Board.Behaviours;

public class GboxTests
{
    /// <summary>The cells that a tutorial names for the next box, and where the box lands.</summary>
    [Theory]
    [InlineData("00 00 00 / 00 00 00 / A1 00 00", "1,0 2,1", "00 00 00 / 00 00 G1 / A1 00 00")]
    [InlineData("00 00 00 / 00 00 A2 / A1 00 00", "1,0 2,1", "00 00 00 / 00 00 A2 / A1 G1 00")]
    // A board without room gets none.
    [InlineData("A2 A3 A2 / A3 A2 A3 / A1 00 00", "", "A2 A3 A2 / A3 A2 A3 / A1 00 00")]
    public void A_box_lands_on_the_last_free_cell_that_was_named(string before, string named, string after)
    {
        using TestBoard board = TestBoard.Of(new TestLevel { Cells = before });
        GboxLogicBehaviour boxes = board.Board.LogicProcessor.GboxLogicBehaviour;
        if (named.Length > 0)
        {
            boxes.AddNextSpawnerPoints([.. named.Split(' ').Select(Cell)]);
        }

        boxes.SpawnBox(new SequenceEntry { PieceType = PieceType.G1 });

        Assert.Equal(after, board.ToString());
    }

    [Fact]
    public void A_box_keeps_away_from_cells_where_a_crystal_would_merge()
    {
        using TestBoard board = TestBoard.Read("A1 A1 00 / 00 00 00 / 00 00 A2");
        GboxLogicBehaviour boxes = board.Board.LogicProcessor.GboxLogicBehaviour;

        for (int i = 0; i < 3; i++)
        {
            boxes.SpawnBox(new SequenceEntry { PieceType = PieceType.G1 });
        }

        Assert.Equal("A1 A1 00 / 00 00 G1 / G1 G1 A2", board.ToString());
    }

    private static CellPoint Cell(string text) => new(text[0] - '0', text[2] - '0');
}
