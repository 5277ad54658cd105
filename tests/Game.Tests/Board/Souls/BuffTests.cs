using static TavinWendle.Tests.Board.Souls.SoulItems;

namespace TavinWendle.Tests.Board.Souls;

/// <summary>What pieces carry: bombs, fires and cargo.</summary>
public class BuffTests
{
    /// <summary>A bomb of so many moves that wants two A2 | moves | is it still there | is the level lost.</summary>
    [Theory]
    [InlineData(3, "A3@2,0 A4@2,1", true, false)]
    [InlineData(3, "A3@2,0 A4@2,1 A3@2,2", true, true)]
    [InlineData(3, "A1@1,2 A1@2,0 A3@3,1", false, false)]
    [InlineData(3, "A1@1,2 A3@3,0 A3@3,1", true, true)]
    [InlineData(2, "Saw@3,3 A3@2,0 A4@2,1", true, false)]
    public void A_bomb_is_defused_in_time_or_goes_off(int moves, string played, bool isBombThere, bool isLost)
    {
        using TestBoard board = TestBoard.Of(new TestLevel
        {
            Cells = "A1 00 00 TB / A1 00 00 00 / 00 00 00 00 / A1 A1 00 00",
            Field = Bomb(3, 3, moves, PieceType.A2, 2),
        });
        GameOverResult result = GameOverResult.Unknown;
        EventDispatcher.Instance.AddListener<GameOverEvent>(e => result = e.Result);

        board.Play(played);

        Assert.Equal(isBombThere, board.Board.GetPieceAtCell(new CellPoint(3, 3)) == PieceType.TimeBomb);
        Assert.Equal(isLost, result == GameOverResult.Fail);
    }

    /// <summary>An A2 with cargo burns down. The cells, and where the cargo may be afterwards.</summary>
    [Theory]
    [InlineData("A2 00 A2 / 00 A1 00 / A3 00 A4", "2,2")]
    [InlineData("A2 00 A3 / 00 A1 00 / A3 00 A4", "1,1")]
    [InlineData("A2 00 A3 / 00 00 00 / A4 00 A4", "2,2")]
    [InlineData("A2 00 00 / 00 00 00 / A4 00 A5", "0,0")]
    [InlineData("A2 00 00 / 00 00 00 / 00 00 A5", "0,2")]
    public void Cargo_of_a_burnt_piece_flies_to_the_next_best_one(string cells, string carrier)
    {
        using TestBoard board = TestBoard.Of(new TestLevel
        {
            Cells = cells,
            Field = Group(0, 2, 0, In<FireBuffSoul>("targetDuration=1"), In<PieceWithCargoSoul>("cargo=Wood:5")),
        });

        board.Play("Obstacle@1,0");

        Assert.Equal(PieceType.Ash, board.Board.GetPieceAtCell(new CellPoint(0, 2)));
        Assert.Equal([carrier], board.Board.Souls.Where(entry => entry.Value.IsHasType<PieceWithCargoSoul>()).Select(entry => entry.Key.ToString()!.Trim('[', ']')));
    }

    /// <summary>A hint has looked where one fits, just before the fire took one of the two.</summary>
    [Fact]
    public void No_crystal_is_spent_beside_what_has_just_burnt()
    {
        using TestBoard board = TestBoard.Of(new TestLevel { Cells = "A3 A3 00 / 00 00 00 / 00 00 00", Field = On<FireBuffSoul>(0, 2, "targetDuration=1") });
        EventDispatcher.Instance.AddListener<LogicStepFinalEvent>(_ => board.Board.LogicProcessor.IsPlayerCanUseCrystal());

        board.Play("A1@2,0 Crystal@0,1");

        Assert.Equal(("Ash A3 00 / 00 00 00 / 00 00 A1", 1), (board.ToString(), board.Board.CurrentStep));
    }
}
