using static TavinWendle.Tests.Board.DrawnBoard;

namespace TavinWendle.Tests.Board.Behaviours;

public class FantomHintTests
{
    private const string Hint = """
        <item name="fantomHint">
          <item name="attempts" value="0 3" type="Config.StringValue"/>
          <item name="moves" value="{0}" type="Config.IntValue"/>
          <item name="missions"> <item name="Build" value="0" type="Config.IntValue"/> </item>
        </item>
        """;

    /// <summary>The board after the move, the limit of moves of the hint, the next piece, and the cell that is proposed.</summary>
    [Theory]
    [InlineData("A4 00 A4 / 00 00 00 / 00 00 00", 10, "A2", "[1,2]")]
    // Of two equally good cells the one nearer to the middle.
    [InlineData("A4 00 A4 00 00 / 00 00 00 00 00 / 00 A4 00 A4 00 / 00 00 00 00 00 / 00 00 00 00 00", 10, "A2", "[2,2]")]
    // Too many moves are left; the player holds the piece himself; only small pieces would merge.
    [InlineData("A4 00 A4 / 00 00 00 / 00 00 00", 5, "A2", "")]
    [InlineData("A4 00 A4 / 00 00 00 / 00 00 00", 10, "A4", "")]
    [InlineData("A3 00 A3 / 00 00 00 / 00 00 00", 10, "A2", "")]
    // The best cell of all is one that is not proposed, so there is no hint.
    [InlineData("A4 00 A4 / 00 00 00 / A5 00 A5", 10, "A5", "")]
    public void A_crystal_is_proposed_where_it_would_merge_best(string cells, int moves, string next, string cell)
    {
        using TestBoard board = TestBoard.Of(new TestLevel
        {
            Cells = cells,
            Moves = 9,
            First = $"A1 {next} A1 A1",
            More = string.Format(Hint, moves),
        });
        FantomHintLogicBehaviour hint = new();

        board.Place(PieceType.A1, 2, 1);
        hint.ProcessStep(board.Board.LogicProcessor, board.Board.LogicProcessor.CurrentStepDef, false);

        Assert.Equal(cell, hint.Hint?.Point.ToString() ?? "");
    }

    /// <summary>A tap that takes coins off a cell is a step of its own, and may end with a proposal.</summary>
    [Fact]
    public void The_tap_after_which_a_crystal_is_proposed_does_not_count_against_it()
    {
        using DrawnBoard play = new(new TestLevel
        {
            Cells = "A4 00 A4 / 00 00 00 / 00 00 00", Moves = 9, First = "A1 A3 A1", More = string.Format(Hint, 10),
            Field = Souls.SoulItems.On<FieldRewardSoul>(2, 0, "reward=Coin:4"),
        });

        play.Tap(PlaceOf(2, 0));
        play.Game.Seconds(5);
        Assert.Single(Scene.FindAll<FantomHintGameBoardEntityView>());

        play.Tap(PlaceOf(0, 0));
        play.Game.Seconds(1);
        Assert.Equal(PieceType.A1, At(0, 0));
    }
}
