namespace TavinWendle.Tests.Board;

public class WholeLevelTests
{
    private const string Empty = "00 00 00 00 00 / 00 00 00 00 00 / 00 00 00 00 00 / 00 00 00 00 00 / 00 00 00 00 00";

    [Theory]
    [InlineData("Build_A3=2", 30, GameOverResult.Success)]
    [InlineData("Build_A6=9", 30, GameOverResult.Fail)]
    public void A_program_plays_a_level_to_its_end(string goals, int moves, GameOverResult result)
    {
        TestLevel level = new() { Cells = Empty, Goals = goals, Moves = moves, First = "$R(40, CRx:0, LTx:0)" };
        using TestBoard board = TestBoard.Of(level);

        Assert.Equal(result, board.PlayToEnd());
        Assert.Equal(result == GameOverResult.Fail, GameManager.Instance.MissionController.GetCurrentMovesLimitMission()!.CurrentValue == 0);
    }

    /// <summary>With the pieces that a player gets: A2 and all after it float.</summary>
    [Fact]
    public void The_games_own_pieces_can_be_played()
    {
        using HeadlessGame game = new();
        InstalledPacks.OpenAll();
        LevelsController.ChangeLevelsEngine(typeof(EnglandLevelsControllerEngine), false, false);
        TestLevel level = new() { Cells = Empty, Goals = "Build_A3=2", Moves = 30, First = "$R(60)" };

        HeadlessBoard play = new("Level_1_1", () => LevelConfig.Load("Level_1_1", level.ToString()), withBoosterSlots: true);

        Assert.Equal(GameOverResult.Success, new LevelWithoutView(play).Play(new CarefulPlayer()));
    }

    /// <summary>A booster costs no move, but without a move left nobody gets to it.</summary>
    [Theory]
    [InlineData(1, GameOverResult.Fail, 0)]
    [InlineData(2, GameOverResult.Success, 0)]
    [InlineData(5, GameOverResult.Success, 3)]
    public void A_crystal_wins_only_while_a_move_is_left(int moves, GameOverResult result, int toSpare)
    {
        using TestBoard board = TestBoard.Of(new TestLevel { Cells = "A3 00 A3 / 00 00 00 / 00 00 00", Goals = "Build_A4=1", Moves = moves, First = "A1 CR A1 A1 A1 A1 A1" });
        LevelWithoutView level = board.ForPrograms();

        Assert.Equal((result, toSpare), (level.Play(new CarefulPlayer()), level.MovesToSpare));
    }

    [Fact]
    public void Who_has_run_out_of_moves_can_buy_more()
    {
        using TestBoard board = TestBoard.Of(new TestLevel { Cells = Empty, Goals = "Build_A6=9", Moves = 4, First = "$R(40, CRx:0, LTx:0)" });
        LevelWithoutView level = board.ForPrograms();
        Assert.False(level.TryBuyMoves());
        Assert.Equal(GameOverResult.Fail, level.Play(new CarelessPlayer()));

        Assert.True(level.TryBuyMoves());

        Assert.Equal((GameData.Instanse.InstantMovesCount, GameOverResult.Unknown), (level.MovesLimit.CurrentValue, level.Result));
        Assert.Equal(GameOverResult.Fail, level.Play(new CarelessPlayer()));
    }
}
