namespace TavinWendle.Tests.Board.Behaviours;

public class CarouselTests
{
    private const string Loop = """
        <item name="carousel" type="CarouselDefsValue">- - -
        r d -
        u l -</item>
        """;

    /// <summary>The belt turns clockwise through the four cells in the lower left.</summary>
    [Theory]
    [InlineData("00 00 00 / A1 A2 00 / A3 00 00", "A5", 2, 2, "00 00 A5 / A3 A1 00 / 00 A2 00", 0)]
    // A pushed piece merges where it arrives, and only once for all that were pushed there.
    [InlineData("00 00 00 / A1 A3 A1 / 00 00 A1", "A5", 2, 2, "00 00 A5 / 00 A2 00 / 00 A3 00", 1)]
    [InlineData("00 00 00 / A1 A3 A1 / A1 00 00", "A5", 2, 2, "00 00 A5 / 00 A2 00 / 00 A3 00", 1)]
    // A booster does not count as a move.
    [InlineData("A4 00 00 / A1 A2 00 / A3 00 00", "Saw", 0, 2, "00 00 00 / A1 A2 00 / A3 00 00", 0)]
    public void A_belt_carries_its_pieces_on(string before, string piece, int x, int y, string after, int merges)
    {
        using TestBoard board = TestBoard.Of(new TestLevel { Cells = before, Field = Loop });
        int merged = 0;
        EventDispatcher.Instance.AddListener<ScoreEarnedEvent>(_ => merged++);

        board.Place(Enum.Parse<PieceType>(piece), x, y);

        Assert.Equal(after, board.ToString());
        Assert.Equal(merges, merged);
    }

    [Fact]
    public void An_open_belt_pushes_its_last_piece_off_and_merges_nothing()
    {
        using TestBoard board = TestBoard.Of(new TestLevel
        {
            Cells = "00 00 00 / A1 00 A2 / 00 A1 A1",
            Field = """
                <item name="carousel" type="CarouselDefsValue">- - -
                r - -
                - - -</item>
                """,
        });

        board.Place(PieceType.A5, 2, 2);

        Assert.Equal("00 00 A5 / 00 A1 A2 / 00 A1 A1", board.ToString());
    }
}
