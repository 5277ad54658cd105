using TavinWendle.Tests.Board;
using TavinWendle.Tests.Board.Souls;

namespace TavinWendle.Tests.GameplayUi.Missions;

public class GoalsInPlayTests
{
    /// <summary>One A1 is dropped in the middle.</summary>
    [Theory]
    [InlineData("Build_A2", "A1 00 A1 / 00 00 00 / 00 00 00", 0)]
    [InlineData("Build_A2", "A1 A1 00 / A1 00 00 / 00 00 00", 1)]
    [InlineData("Build_A1", "A1 A1 00 / A1 00 00 / 00 00 00", 1)]
    [InlineData("Build_A10", "A1 A1 00 / A1 00 00 / 00 00 00", 0)]
    [InlineData("Build_A3", "A1 A1 00 / A1 00 A2 / 00 00 A2", 1)]
    [InlineData("Score", "A1 A1 00 / A1 00 A2 / 00 00 A2", 180)]
    [InlineData("Collect_Coin", "A1 A1 00 / A1 00 A1 / 00 00 A1", 6)]
    [InlineData("DestroyPiece_A1", "A1 A1 00 / A1 00 00 / 00 A1 A3", 4)]
    [InlineData("DestroyPiece_A2", "A1 A1 00 / A1 00 A2 / 00 00 00", 0)]
    [InlineData("DestroySoul_WB", "A1 A1 00 / 00 00 A1 / 00 00 E2", 1)]
    [InlineData("DestroySoul_IceBlock", "A1 A1 00 / 00 00 A1 / 00 00 E2", 0)]
    public void A_goal_counts_what_a_move_does(string goal, string cells, int counted)
    {
        using TestBoard board = TestBoard.Of(new TestLevel { Cells = cells, Goals = $"{goal}=900", Field = cells.Contains("E2") ? SoulItems.Wall(2, 0, 1) : "" });

        board.Place(PieceType.A1, 1, 1);

        Assert.Equal(counted, GameManager.Instance.MissionController.GetFirstMissionByName(goal)!.CurrentValue);
    }

    [Fact]
    public void What_is_swept_away_flies_to_the_goal_of_its_kind()
    {
        using DrawnBoard play = new(new TestLevel { Cells = "A2 A2 00 / 00 00 00 / 00 00 00", First = "A2 A1", Goals = "DestroyPiece_A1=9 DestroyPiece_A2=9" });
        HashSet<string?> reached = [];
        EventDispatcher.Instance.AddListener<HighlightLevelTargetEvent>(landing => reached.Add(landing.CurrentMission?.Name));

        play.Drop(DrawnBoard.Next, 2, 2);
        play.Game.Seconds(3);
        Assert.Equal(["DestroyPiece_A2"], reached);
    }

    /// <summary>Chains lie over the right side until a house is built; that merge also meets the other goal, or doesn't.</summary>
    [Theory]
    [InlineData("Build_A2=1 DestroySoul_CH=1", MissionStatus.Success)]
    [InlineData("Build_A2=2 DestroySoul_CH=1", MissionStatus.InProgress)]
    public void Chains_that_fall_count_in_the_same_move(string goals, MissionStatus status)
    {
        using TestBoard board = TestBoard.Of(new TestLevel
        {
            Cells = "A1 A1 00 00 / 00 00 00 00 / 00 00 00 00 / 00 00 00 00",
            Goals = goals,
            Field = SoulItems.Chains(2, 0, "3,3", "Build_A2", 1),
        });

        board.Place(PieceType.A1, 1, 2);

        Assert.Equal(1, GameManager.Instance.MissionController.GetFirstMissionByName("DestroySoul")!.CurrentValue);
        Assert.Equal(status, GameManager.Instance.MissionController.Status);
    }

    [Fact]
    public void A_bomb_that_is_defused_counts_once()
    {
        using TestBoard board = TestBoard.Of(new TestLevel { Cells = "TB 00 00 / 00 00 00 / 00 00 00", Goals = "DestroyPiece_TimeBomb=9" });
        TimeBombBuffSoul bomb = new();
        bomb.Init(new Config.Container(), null);
        bomb.TargetDuration = 9;
        bomb.CurrentAmountToDefuse = bomb.TargetAmountToDefuse;
        board.Board.AddSoul(new CellPoint(0, 2), bomb);

        board.Place(PieceType.A1, 1, 1);

        Assert.Equal("00 00 00 / 00 A1 00 / 00 00 00", board.ToString());
        Assert.Equal(1, GameManager.Instance.MissionController.GetCurrentDestroyPieceMission()!.CurrentValue);
    }

    [Theory]
    [InlineData("Build_A2=1", MissionStatus.Success)]
    [InlineData("Build_A2=2", MissionStatus.Failed)]
    [InlineData("DestroyPiece_A1=3 Build_A2=1", MissionStatus.Success)]
    public void The_last_move_can_still_win(string goals, MissionStatus status)
    {
        using TestBoard board = TestBoard.Of(new TestLevel { Cells = "A1 A1 00 / A1 00 00 / 00 00 00", Goals = goals, Moves = 1 });

        board.Place(PieceType.A1, 1, 1);

        Assert.Equal(status, GameManager.Instance.MissionController.Status);
    }
}
