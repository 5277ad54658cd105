using TavinWendle.Tests.Board.Souls;

namespace TavinWendle.Tests.Board;

public class FloatingPieceTests
{
    [Fact]
    public void A_floating_piece_is_put_down_beside_its_merge_and_the_queue_goes_on()
    {
        using TestBoard board = TestBoard.Of(new TestLevel { Cells = "A3 A3 00 / 00 00 00 / 00 00 00", First = "A3 A2 A1 B2" });
        List<MoveMadeEvent> moves = [];
        EventDispatcher.Instance.AddListener<MoveMadeEvent>(moves.Add);

        board.PlaceNext(2, 2);

        Assert.Equal("00 00 00 / 00 00 00 / 00 00 00", board.ToString());
        Assert.Equal([PieceType.A4, PieceType.A2, PieceType.A1], board.Queue.Take(3));
        board.PlaceNext(0, 0);
        Assert.Equal("00 00 00 / 00 00 00 / 00 00 00", board.ToString());

        board.PlaceNext(1, 2);

        Assert.Equal("00 A4 00 / 00 00 00 / 00 00 00", board.ToString());
        Assert.Equal([PieceType.A2, PieceType.A1, PieceType.B2], board.Queue.Take(3));
        Assert.Equal([(true, false), (false, true)], moves.Select(move => (move.LevitationStarted, move.PiecePlacedFromLevitation)));
        Assert.Equal(0, board.Board.GetLockedCellsCount());
    }

    /// <summary>Frogs can take every cell that a merge has freed. The game must go on all the same.</summary>
    [Fact]
    public void Without_a_free_cell_beside_the_merge_nothing_floats()
    {
        using TestBoard board = TestBoard.Of(new TestLevel { Cells = "A3 00 A3 / -- -- -- / C1 -- C1", First = "A3 A2" });

        board.PlaceNext(1, 2);

        Assert.Equal("C1 A4 C1 / -- -- -- / 00 -- 00", board.ToString());
        Assert.False(board.Board.IsLevitationOnLastStep);
        Assert.Equal(PieceType.A2, board.Next);
    }

    [Fact]
    public void After_the_last_move_the_level_waits_until_it_is_put_down()
    {
        using TestBoard board = TestBoard.Of(new TestLevel { Cells = "A3 A3 00 / 00 00 00 / 00 00 00", First = "A3 A2 A1", Moves = 1 });
        GameOverResult result = GameOverResult.Unknown;
        EventDispatcher.Instance.AddListener<GameOverEvent>(e => result = e.Result);

        board.PlaceNext(2, 2);
        board.Seconds(5);
        Assert.Equal((true, GameOverResult.Unknown), (board.Board.IsLevitationOnLastStep, result));

        board.PlaceNext(2, 1);
        Assert.Equal(GameOverResult.Fail, result);
    }

    /// <summary>The third tent may come down where two others wait.</summary>
    [Theory]
    [InlineData(2, 3)]
    [InlineData(2, 2)]
    public void A_floating_piece_counts_when_it_is_put_down(int x, int y)
    {
        using TestBoard board = TestBoard.Of(new TestLevel
        {
            Cells = "A3 A3 00 00 / 00 00 00 A4 / 00 00 00 A4 / TB 00 00 00",
            Goals = "Build_A4=9",
            Field = SoulItems.Bomb(0, 0, 40, PieceType.A4, 9),
        });

        board.Place(PieceType.A3, 2, 3);
        Assert.True(board.Board.IsLevitationOnLastStep);
        Assert.Equal((0, 0), Counted());

        board.PlaceNext(x, y);
        Assert.Equal((1, 1), Counted());

        (int Goal, int Bomb) Counted() => (
            GameManager.Instance.MissionController.GetCurrentBuildMission()!.CurrentValue,
            board.Board.Souls.Values.Select(static soul => soul.GetSoulForType<TimeBombBuffSoul>()).First(static bomb => bomb is not null)!.CurrentAmountToDefuse);
    }

    /// <summary>The last move is made, and only what floats is still missing.</summary>
    [Fact]
    public void A_floating_piece_can_win_when_it_is_put_down()
    {
        using TestBoard board = TestBoard.Of(new TestLevel { Cells = "A3 A3 00 / 00 00 00 / 00 00 00", First = "A3 A2", Goals = "Build_A4=1 DestroyPiece_A3=2", Moves = 1 });
        GameOverResult result = GameOverResult.Unknown;
        EventDispatcher.Instance.AddListener<GameOverEvent>(e => result = e.Result);

        board.PlaceNext(2, 2);
        Assert.Equal((true, GameOverResult.Unknown), (board.Board.IsLevitationOnLastStep, result));

        board.PlaceNext(2, 1);
        Assert.Equal(GameOverResult.Success, result);
    }

    [Fact]
    public void A_merge_that_wins_stays_on_the_board()
    {
        using TestBoard board = TestBoard.Of(new TestLevel { Cells = "A3 A3 00 / 00 00 00 / 00 00 00", Goals = "Build_A4=1" });
        GameOverResult result = GameOverResult.Unknown;
        EventDispatcher.Instance.AddListener<GameOverEvent>(e => result = e.Result);

        board.Place(PieceType.A3, 2, 2);

        Assert.Equal("00 00 A4 / 00 00 00 / 00 00 00", board.ToString());
        Assert.Equal(GameOverResult.Success, result);
        Assert.Equal(PieceType.None, board.Next);
    }
}
