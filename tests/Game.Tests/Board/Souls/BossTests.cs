namespace TavinWendle.Tests.Board.Souls;

public class BossTests
{
    private const string Sheriff = """
        <item name="cellsKiller"><item name="countOfCellsToKill" value="2" type="Config.IntValue"/><item name="movesToAdd" value="4" type="Config.IntValue"/></item>
        """;

    /// <summary>Cells | how many he takes | how many of them beside an A4, at least and at most | pieces that he spares.</summary>
    [Theory]
    [InlineData("A4 00 00 00 / 00 00 00 00 / 00 00 00 A4 / 00 A4 00 00", 4, 1, 2, "A4")]
    [InlineData("A4 00 A5 00 / 00 00 A6 00 / 00 E1 00 00 / 00 00 00 00", 4, 1, 1, "A4 A5 A6 E1")]
    [InlineData("A4 A4 A4 A4 / A4 A4 A4 A4 / A5 A5 A5 A5 / 00 A3 00 00", 4, 0, 0, "A4 A5")]
    [InlineData("A4 A5 A4 A5 / A5 A4 A5 A4 / A4 A5 A4 A5 / A5 A4 A5 A3", 4, 0, 4, "")]
    [InlineData("-- -- -- -- / -- -- -- -- / -- -- -- -- / 00 A1 -- --", 2, 0, 0, "")]
    public void The_sheriff_spares_what_took_long_to_build(string cells, int count, int atLeast, int atMost, string spared)
    {
        using TestBoard board = TestBoard.Read(cells);
        for (int round = 0; round < 100; round++)
        {
            List<CellPoint> chosen = CellsToKill.Choose(board.Board.GetLogicMatrixClone(), new CellsKillerDef { CountOfCellsToKill = 4 });

            Assert.Equal(count, chosen.Distinct().Count());
            Assert.InRange(chosen.Count(cell => board.Neighbours(cell).Contains(PieceType.A4)), atLeast, atMost);
            Assert.DoesNotContain(chosen, cell => spared.Split(' ').Contains($"{board.Board.GetPieceAtCell(cell)}"));
        }
    }

    [Fact]
    public void The_sheriff_takes_one_cell_fewer_each_time_and_the_game_goes_on()
    {
        using TestBoard board = TestBoard.Of(new TestLevel { Cells = "00 00 00 00 / 00 00 00 00 / 00 00 00 00 / 00 00 00 00", Moves = 2, MovesAction = "None", More = Sheriff });
        Mission moves = GameManager.Instance.MissionController.GetCurrentMovesLimitMission()!;
        List<(int Moves, int Cells)> seen = [];

        for (int i = 0; i < 10; i++)
        {
            CellPoint free = board.Board.LogicProcessor.FindAllCellWithObjectOfType(PieceType.Free, board.Board.LogicMatrix)[0];
            board.Place(PieceType.B3, free.x, free.y);
            seen.Add((moves.CurrentValue, board.Board.LogicProcessor.FindAllCellWithObjectOfType(PieceType.Wall, board.Board.LogicMatrix).Count));
        }

        Assert.Equal([(1, 0), (4, 2), (3, 2), (2, 2), (1, 2), (4, 3), (3, 3), (2, 3), (1, 3), (4, 4)], seen);
    }

    /// <summary>The moves made, and how many pieces burn and are ash afterwards. He shoots with every sixth move.</summary>
    [Theory]
    [InlineData(3, 5, 0, 0)]
    [InlineData(3, 6, 3, 0)]
    [InlineData(9, 6, 5, 0)]
    [InlineData(3, 8, 0, 3)]
    [InlineData(3, 12, 2, 3)]
    public void The_black_knight_burns_low_pieces(int shots, int moves, int burning, int ash)
    {
        using TestBoard board = TestBoard.Of(new TestLevel { Cells = "A1 A2 A1 A2 A1 / 00 00 00 00 00 / 00 00 00 00 00 / 00 00 00 00 00" });
        SceneObject building = new("building");
        building.Add<BlackKnightController>().Init(new BlackKnightDef { maxCountOfPiecesToBurn = shots, buffDuration = 2 }, null);

        for (int i = 0; i < moves; i++)
        {
            board.Place(PieceType.B3, i % 5, i / 5);
        }

        Assert.Equal(burning, board.Board.Souls.Values.Count(static soul => soul.IsHasType<FireBuffSoul>()));
        Assert.Equal(ash, board.Board.LogicProcessor.FindAllCellWithObjectOfType(PieceType.Ash, board.Board.LogicMatrix).Count);
    }
}
