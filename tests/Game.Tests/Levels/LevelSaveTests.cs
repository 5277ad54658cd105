/*
 * Checks that a level can be left and resumed. The pattern is to play on one TestBoard, take its
 * save as text, dispose of that board, and open a second one of the same level with the text as
 * third argument. What the second board and the shared GameManager then show must match the point
 * at which the first was left. Further tests write and read the souls of the game, and hand over
 * damaged saves, which must lead to a fresh start.
 */
using TavinWendle.Tests.Board;

namespace TavinWendle.Tests.Levels;

public class LevelSaveTests
{
    private const string Chest = """
        <item name="soul_0-0"> <item name="type" value="ChestSoul" type="Config.TypeValue"/> <item name="keysCount" value="3" type="Config.IntValue"/>
          <item name="rewardItem" value="A3" type="Config.PieceTypeValue"/> <item name="rewardResources"/> </item>
        """;

    /// <summary>
    /// The chest of soul_0-0 belongs to the E1 in the last row, because that row is row 0.
    /// </summary>
    private static readonly TestLevel s_level = new() { Cells = "A1 A1 00 / 00 00 00 / E1 00 00", Field = Chest, First = "A1 A2 A3 A2" };

    [Fact]
    public void An_event_level_goes_on_where_it_was_left()
    {
        string saved;
        using (TestBoard board = TestBoard.Of(s_level))
        {
            // The A1 joins the two in the top row, and the three become an A2 on (1,1). The A2
            // dropped next on (2,0) touches it only at a corner, so both stay.
            board.PlaceNext(1, 1);
            board.PlaceNext(2, 0);
            Assert.Equal("00 00 00 / 00 A2 00 / E1 00 A2", board.ToString());
            saved = LevelSaveJson.Write(board.Board.Level.LevelConfig.GetSave());
        }

        using TestBoard resumed = TestBoard.Of(s_level, null, saved);

        Assert.Equal("00 00 00 / 00 A2 00 / E1 00 A2", resumed.ToString());
        // Two of 20 moves are used up, and two pieces of the row as well, which leaves A3 as the
        // next one.
        Assert.Equal(18, GameManager.Instance.MissionController.GetCurrentMovesLimitMission()!.CurrentValue);
        ChestSoul chest = Assert.IsType<ChestSoul>(resumed.Board.GetSoulForCellPoint(CellPoint.Zero));
        Assert.Equal((3, PieceType.A3), (chest.MaxLevel, chest.RewardItem));
        Assert.Equal(PieceType.A3, resumed.Next);
    }

    /// <summary>The move is paid, so the game may be closed while its piece still floats.</summary>
    [Fact]
    public void A_piece_that_floats_when_the_game_is_closed_lies_on_its_cell_later()
    {
        // Nine A4 are asked for, so that the single merge of this test does not end the level. The
        // limit starts at 0 without being clamped, which is why one move gives -1 below.
        TestLevel level = new()
        {
            Cells = "A3 A3 00 / 00 00 00 / 00 00 00", First = "A3 A2 A1 B2", Goals = "Build_A4=9", Moves = 0, MovesTags = "UNLIMITED,NOCLAMP", MovesAction = "None",
        };
        string saved;
        using (TestBoard board = TestBoard.Of(level, null, ""))
        {
            board.PlaceNext(2, 2);
            // The save has to be taken in this state; were the piece already at rest, the test
            // would prove nothing about floating.
            Assert.True(board.Board.IsLevitationOnLastStep);
            LevelUtils.SaveCurrentLevelProgress(isForceSave: false);
            LevelUtils.SaveCurrentLevelProgressInternal();
            saved = Config.UserManager.Instance.GetValue(UMFields.CURRENT_MAP_LEVEL_PROGRESS("Level_w0-0_1"), "");
        }

        using TestBoard resumed = TestBoard.Of(level, null, saved);

        // The A3 dropped on (2,2) has merged with its two neighbours into an A4, and goal, score
        // and row of pieces have moved on with it.
        Assert.Equal("00 00 A4 / 00 00 00 / 00 00 00", resumed.ToString());
        Assert.Equal(-1, GameManager.Instance.MissionController.GetCurrentMovesLimitMission()!.CurrentValue);
        Assert.Equal(1, GameManager.Instance.MissionController.GetCurrentBuildMission()!.CurrentValue);
        Assert.Equal([PieceType.A2, PieceType.A1, PieceType.B2], resumed.Queue.Take(3));
        Assert.Equal(450, GameManager.Instance.CurrentStats.GetValue(LevelStatsFields.SCORE, 0));
    }

    [Fact]
    public void An_event_level_that_was_left_without_a_free_cell_is_over_at_once()
    {
        // All nine cells are taken, and no two equal pieces touch along a side, so nothing can
        // merge.
        TestLevel full = new() { Cells = "A1 A2 A1 / A2 A1 A2 / A1 A2 A1" };
        string saved;
        using (TestBoard board = TestBoard.Of(full))
        {
            saved = LevelSaveJson.Write(board.Board.Level.LevelConfig.GetSave());
        }
        using TestBoard resumed = TestBoard.Of(full, null, saved);
        ScenesManager.Instance.CurrentScene = Scenes.Game;
        new SceneObject("next piece").Tag = "PanelRespGame";
        GameOverResult result = GameOverResult.Unknown;
        // The listener must be there before the event below is raised, as the result is checked
        // right after it.
        EventDispatcher.Instance.AddListener<GameOverEvent>(e => result = e.Result);

        EventDispatcher.Instance.Raise(new SpawnPiecesAnimationEnd());

        Assert.Equal(GameOverResult.Fail, result);
    }

    [Fact]
    public void Every_kind_of_obstacle_can_be_saved()
    {
        using TestBoard board = TestBoard.Of(s_level);
        LevelConfigSaveDef save = new();
        // Kinds are found by reflection, so a new soul class joins this test by itself. It needs a
        // constructor without parameters, or CreateInstance throws.
        foreach (Type kind in typeof(PieceSoul).Assembly.GetTypes().Where(static type => type.IsAssignableTo(typeof(PieceSoul)) && !type.IsAbstract && type != typeof(MultiSoul)))
        {
            PieceSoul soul = (PieceSoul)Activator.CreateInstance(kind)!;
            soul.Def = new Config.Container();
            save.SoulSaveDef.Add(new SoulSaveDef { CurrentSoul = soul, SoulPosition = CellPoint.Zero });
        }

        LevelConfigSaveDef? read = LevelSaveJson.Read(LevelSaveJson.Write(save));

        // Only the kinds and their order are compared, not the contents. A save that cannot be
        // read gives null and fails here too.
        Assert.Equal(save.SoulSaveDef.Select(static saved => saved.CurrentSoul.GetType()), read?.SoulSaveDef.Select(static saved => saved.CurrentSoul.GetType()));
    }

    /// <summary>
    /// Versions 1 and 3 are refused for their number. The rows with version 2 fail by content: a
    /// type that is no soul, a position of a foreign type, a field of 2 by 2 for a board of 3 by 3,
    /// and a missing column.
    /// </summary>
    [Theory]
    [InlineData("no Base64")]
    [InlineData("bm8gSlNPTg==")]
    [InlineData("""{"Version":2,"SoulSaveDef":[{"CurrentSoul":{"CurrentType":"GameBoard","Def":{"_d":{}}},"SoulPosition":{"x":0,"y":0},"SoulPositionType":"CellPoint"}]}""")]
    [InlineData("""{"Version":2,"SoulSaveDef":[{"CurrentSoul":{"CurrentType":"FireBuffSoul","Def":{"_d":{}}},"SoulPosition":"x","SoulPositionType":"System.IO.FileInfo"}]}""")]
    [InlineData("""{"Version":1}""")]
    [InlineData("""{"Version":3}""")]
    [InlineData("""{"Version":2,"Fields":[[[1,1],[1,1]]]}""")]
    [InlineData("""{"Version":2,"Fields":[[[1,1],null]]}""")]
    public void A_damaged_save_is_dropped_and_the_level_starts_afresh(string saved)
    {
        using TestBoard board = TestBoard.Of(s_level, null, saved.StartsWith('{') ? saved.Base64Encode() : saved);

        Assert.Equal("A1 A1 00 / 00 00 00 / E1 00 00", board.ToString());
        Assert.Null(board.Board.Level.LevelConfig.LevelConfigSaveDef);
    }
}
