using static TavinWendle.Tests.Board.Souls.SoulItems;

namespace TavinWendle.Tests.Board.Souls;

/// <summary>Gift boxes, and the prizes that they leave on their cells.</summary>
public class GiftTests
{
    /// <summary>A box of two points | its reward | moves | cells afterwards | coins won | moves left | the next piece.</summary>
    [Theory]
    [InlineData("Coin:3", "A1@1,0", "00 00 00 / 00 00 00 / 00 A3 00", 0, 19, PieceType.A1)]
    [InlineData("Coin:3", "A1@1,0 A5@0,2", "A5 00 00 / 00 00 00 / 00 A3 00", 3, 18, PieceType.A1)]
    [InlineData("Moves:5", "A1@1,0 A5@0,2", "A5 00 00 / 00 00 00 / 00 A3 00", 0, 23, PieceType.A1)]
    [InlineData("Moves:5", "A1@1,0 tap@2,0", "00 00 00 / 00 00 00 / 00 A3 00", 0, 24, PieceType.A1)]
    [InlineData("A2", "A1@1,0", "00 00 00 / 00 00 00 / 00 A3 00", 0, 19, PieceType.A2)]
    [InlineData("BoosterClonePiece", "A1@1,0 A5@0,2", "A5 00 00 / 00 00 00 / 00 A3 00", 1, 18, PieceType.A1)]
    [InlineData("Coin:3", "A5@0,2", "A5 00 00 / A1 A2 A2 / A1 00 G1", 0, 19, PieceType.A1)]
    public void A_box_opens_when_merges_have_used_it_up(string reward, string moves, string after, int coins, int movesLeft, PieceType next)
    {
        using TestBoard board = TestBoard.Of(new TestLevel
        {
            Cells = "00 00 00 / A1 A2 A2 / A1 00 G1",
            Field = On<GboxSoul>(2, 0, "durability=2", $"reward={(reward.Contains(':') ? reward : reward + ":1")}", "spawnStepIndex=0"),
        });
        int purse = CurrencyHelper.GetResourceAmount(CurrencyType.Coin);

        board.Play(moves);

        Assert.Equal(after, board.ToString());
        Assert.Equal(coins, CurrencyHelper.GetResourceAmount(CurrencyType.Coin) - purse);
        Assert.Equal(movesLeft, GameManager.Instance.MissionController.GetCurrentMovesLimitMission()!.CurrentValue);
        Assert.Equal(next, board.Next);
    }

    [Fact]
    public void Moves_in_a_box_that_the_winning_move_opens_are_taken()
    {
        using TestBoard board = TestBoard.Of(new TestLevel
        {
            Cells = "00 00 00 / A2 A3 A3 / A2 00 G1",
            Goals = "Build_A4=1",
            Field = On<GboxSoul>(2, 0, "durability=2", "reward=Moves:5", "spawnStepIndex=0"),
        });

        board.Play("A2@1,0");

        Assert.Equal("00 00 00 / 00 00 00 / 00 A4 00", board.ToString());
        Assert.Equal(24, GameManager.Instance.MissionController.GetCurrentMovesLimitMission()!.CurrentValue);
    }

    /// <summary>A hint has found a place for one before the move, and the move takes it away.</summary>
    [Fact]
    public void A_crystal_that_fits_nowhere_any_more_comes_out_as_a_coin()
    {
        using TestBoard board = TestBoard.Of(new TestLevel
        {
            Cells = "A5 A5 00 / 00 00 00 / 00 00 G1",
            Field = On<GboxSoul>(2, 0, "durability=1", "reward=VazaCrystal:1", "spawnStepIndex=0"),
        });
        Assert.True(board.Board.LogicProcessor.IsPlayerCanUseCrystal());

        board.Play("A5@2,2");

        Assert.Equal(("00 00 A6 / 00 00 00 / 00 00 00", PieceType.A1), (board.ToString(), board.Next));
    }

    [Fact]
    public void A_box_is_not_hurt_by_the_merges_of_the_step_that_puts_it_down()
    {
        using TestBoard board = TestBoard.Of(new TestLevel
        {
            Cells = "00 00 00 / A1 A2 A2 / A1 00 00",
            First = "A1 $M(G1, 2, Coin:3) A1 A1 A1",
            More = "<item name=\"isUseGbox\" value=\"True\" type=\"Config.BoolValue\"/>",
        });

        board.PlaceNext(1, 0);

        Assert.Equal(2, board.Board.LogicProcessor.GetSoulAtByType<GboxSoul>(board.Find(PieceType.G1))!.Durability);
    }
}
