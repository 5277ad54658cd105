using static TavinWendle.Tests.Board.Souls.SoulItems;

namespace TavinWendle.Tests.Board.Souls;

/// <summary>The sheriff takes a cell away, and all that lived on it goes with it. What belongs to the player does not.</summary>
public class LostCellTests
{
    private const string Belt = "<item name=\"carousel\" type=\"CarouselDefsValue\">- - -\n- - -\nr r r</item>";

    [Fact]
    public void A_bomb_is_gone_for_good()
    {
        using TestBoard board = TestBoard.Of(new TestLevel { Cells = "TB 00 00 / 00 00 00 / 00 00 00", Field = Bomb(0, 2, 2, PieceType.A5, 9) });

        board.Board.RemoveCellFromField(new CellPoint(0, 2));
        board.Play("A1@0,0 A2@1,0 A1@2,0");

        Assert.Equal("-- 00 00 / 00 00 00 / A1 A2 A1", board.ToString());
        Assert.False(board.Board.CheckTimeBombFailed());
    }

    /// <summary>Cargo needs a piece that can merge. Until there is one, it waits.</summary>
    [Theory]
    [InlineData("A1 00 00 / 00 00 A2 / 00 00 00", "", "[2,1]")]
    [InlineData("A1 00 00 / 00 00 00 / 00 00 00", "A3@1,0", "[1,0]")]
    public void Cargo_finds_another_carrier(string cells, string moves, string carrier)
    {
        using TestBoard board = TestBoard.Of(new TestLevel { Cells = cells, Field = Cargo(0, 2, new Price(CurrencyType.Wood, 5)) });

        board.Board.RemoveCellFromField(new CellPoint(0, 2));
        board.Play(moves);

        Assert.Equal(carrier, string.Join(' ', board.Board.Souls.Where(static soul => soul.Value.IsHasType<PieceWithCargoSoul>()).Select(static soul => soul.Key)));
    }

    [Fact]
    public void A_prize_goes_to_the_player()
    {
        using TestBoard board = TestBoard.Of(new TestLevel { Field = On<FieldRewardSoul>(1, 1, "reward=Coin:4") });

        board.Board.RemoveCellFromField(new CellPoint(1, 1));

        Assert.Equal(4, CurrencyHelper.GetResourceAmount(CurrencyType.Coin));
    }

    [Fact]
    public void No_hole_rides_on_a_belt()
    {
        using TestBoard board = TestBoard.Of(new TestLevel { Cells = "00 00 00 / 00 00 00 / A1 00 A2", Field = Belt });

        board.Board.RemoveCellFromField(new CellPoint(1, 0));
        board.Play("A3@0,2 A4@2,2");

        Assert.Equal("A3 00 A4 / 00 00 00 / A1 -- A2", board.ToString());
    }
}
