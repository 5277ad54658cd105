namespace TavinWendle.Tests.Board;

public class EndOfMoveTests
{
    [Theory]
    [InlineData("A1 00 -- / -- -- -- / -- 00 --", "Build_A6=1", 5, "")]
    [InlineData("A1 00 -- / -- -- -- / -- -- --", "Build_A6=1", 5, "Fail OutOfFreeCells")]
    [InlineData("A1 00 -- / -- -- -- / -- 00 --", "Build_A6=1", 1, "Fail OutOfMoves")]
    [InlineData("A1 00 -- / -- -- -- / -- -- --", "Build_A6=1", 1, "Fail OutOfMoves")]
    [InlineData("A1 00 -- / -- -- -- / -- -- --", "Build_A2=1", 1, "Success")]
    public void After_a_move_the_level_is_won_lost_or_goes_on(string cells, string goals, int moves, string expected)
    {
        using TestBoard board = TestBoard.Of(new TestLevel { Cells = cells, Goals = goals, Moves = moves });
        List<string> told = [];
        EventDispatcher.Instance.AddListener<GameOverEvent>(e => told.Add($"{e.Result}"));
        EventDispatcher.Instance.AddListener<LevelFailedEvent>(e => told.Add($"{e.Reason}"));
        EventDispatcher.Instance.AddListener<LevelCompletedShowBoberEvent>(_ => told.Add("shown"));

        board.Place(expected == "Success" ? PieceType.A2 : PieceType.A1, 1, 2);
        Assert.Equal(expected.Split(' ')[0], string.Join(' ', told));
        board.Seconds(2);

        Assert.Equal(expected == "Success" ? "Success shown" : expected, string.Join(' ', told));
    }

    [Fact]
    public void The_fifth_move_makes_an_attempt()
    {
        using TestBoard board = TestBoard.Read("00 00 00 / 00 00 00 / 00 00 00");
        List<int> attempts = [];
        LevelData level = GameManager.Instance.CurrentLevel!;

        for (int i = 0; i < 7; i++)
        {
            board.Place(i % 2 == 0 ? PieceType.A1 : PieceType.B2, i % 3, i / 3);
            attempts.Add(LevelsController.Instance.GetStageAttempts(level.Id, 1));
        }

        Assert.Equal([0, 0, 0, 0, 1, 1, 1], attempts);
    }

    [Fact]
    public void A_won_level_pays_once_and_unlocks_the_next()
    {
        using TestBoard board = TestBoard.Of(new TestLevel { Goals = "Build_A1=1" });
        ScenesManager.Instance.CurrentScene = Scenes.Game;
        LevelsControllerEngine levels = LevelsController.Instance;
        levels.LevelsRewards[new LevelDef("1", 1)] = [new Price(CurrencyType.Coin, 5), new Price(CurrencyType.Wood, 2)];
        int coins = CurrencyHelper.GetResourceAmount(CurrencyType.Coin);

        board.PlaceNext(0, 0);
        board.Seconds(2);

        Assert.Equal(coins + 5, CurrencyHelper.GetResourceAmount(CurrencyType.Coin));
        Assert.Equal("1@1", Config.UserManager.Instance.GetValue(UMFields.PENDING_CLAIM_LEVEL));
        Assert.True(levels.IsLevelUnlocked("2"));
        Assert.Null(levels.GetActualRewardsForLevel("1", 1));
        Assert.True(InputController.Instance.InputEnabled);
    }

    /// <summary>A piece goes where its kind allows; a locked cell takes none.</summary>
    [Theory]
    [InlineData(PieceType.A1, 0, 2, false)]
    [InlineData(PieceType.A1, 1, 2, true)]
    [InlineData(PieceType.A1, 2, 2, false)]
    [InlineData(PieceType.A1, 0, 1, false)]
    [InlineData(PieceType.Saw, 0, 1, true)]
    [InlineData(PieceType.Saw, 1, 2, false)]
    [InlineData(PieceType.Saw, 0, 2, true)]
    [InlineData(PieceType.Helicopter, 1, 2, false)]
    [InlineData(PieceType.Helicopter, 0, 2, true)]
    public void The_board_takes_only_what_fits(PieceType type, int x, int y, bool isTaken)
    {
        TestLevel level = new() { Cells = "A2 00 -- / 00 00 00 / 00 00 00", Modifiers = "00 00 00 / FF 00 00 / 00 00 00" };
        using TestBoard board = TestBoard.Of(level);
        Piece piece = PieceFactory.Instance.GetPieceAsPiece(type)!;
        CellPoint cell = new(x, y);

        Assert.Equal(isTaken, board.Board.CheckCanPlacePiece(piece, default, cell));
        board.Board.LockAllCells();
        Assert.False(board.Board.CheckCanPlacePiece(piece, default, cell));
    }

    /// <summary>What it carries goes on, here to the last of its kind.</summary>
    [Fact]
    public void A_bought_clearing_takes_the_cheapest_pieces_with_all_that_belongs_to_them()
    {
        using TestBoard board = TestBoard.Of(new TestLevel { Cells = "A1 A1 A2 / A2 A2 A2 / A3 A3 A4", Field = Souls.SoulItems.Cargo(0, 2, new Price(CurrencyType.Wood, 5)) });
        int count = GameData.Instanse.InfiniteGameRemoveCount;

        board.Board.ClearSomePieces();

        Assert.Equal(count, board.Board.LogicProcessor.FindAllCellWithObjectOfType(PieceType.Free, board.Board.LogicMatrix).Count);
        Assert.Equal((PieceType.Free, null), (board.Board.GetPieceAtCell(new CellPoint(0, 2)), board.Board.GetSoulForCellPoint(new CellPoint(0, 2))));
        Assert.Single(board.Board.Souls.Values, static soul => soul.IsHasType<PieceWithCargoSoul>());
    }
}
