namespace TavinWendle.Tests.Board.Boosters;

public class BoosterTests
{
    /// <summary>What the board looks like after the drop, and what the player holds then.</summary>
    [Theory]
    // A crystal becomes the neighbour whose chain scores most; beside a single piece it is refused.
    [InlineData("A1 00 A1 / 00 00 00", "Crystal", 1, 1, "00 A2 00 / 00 00 00", "A2")]
    [InlineData("A2 00 A1 / A2 A1 A1", "Crystal", 1, 1, "00 A3 00 / 00 00 00", "A2")]
    [InlineData("A1 00 00 / 00 00 00", "Crystal", 1, 1, "A1 00 00 / 00 00 00", "A1")]
    // Lightning takes a piece off, but not an obstacle that resists; nothing to strike is refused.
    [InlineData("A4 00 A1 / 00 00 00", "Saw", 0, 1, "00 00 A1 / 00 00 00", "A2")]
    [InlineData("D1 00 A1 / 00 00 00", "Saw", 0, 1, "D1 00 A1 / 00 00 00", "A1")]
    [InlineData("A4 00 A1 / 00 00 00", "Saw", 1, 1, "A4 00 A1 / 00 00 00", "A1")]
    // A struck walker turns to stone.
    [InlineData("B1 00 A1 / 00 00 00", "Saw", 0, 1, "B2 00 A1 / 00 00 00", "A2")]
    // A raised piece merges at once if it can.
    [InlineData("A2 00 A1 / 00 00 00", "BoosterLevelUp", 0, 1, "A3 00 A1 / 00 00 00", "A2")]
    [InlineData("A1 A2 A2 / A3 A3 00", "BoosterLevelUp", 0, 1, "00 00 00 / 00 00 00", "A4")]
    [InlineData("A6 00 A1 / 00 00 00", "BoosterLevelUp", 0, 1, "A6 00 A1 / 00 00 00", "A1")]
    // The copy is the next piece; the board stays.
    [InlineData("A5 00 A1 / 00 00 00", "BoosterClonePiece", 0, 1, "A5 00 A1 / 00 00 00", "A5")]
    // The helicopter carries a piece into the hand.
    [InlineData("B2 00 A1 / 00 00 00", "Helicopter", 0, 1, "00 00 A1 / 00 00 00", "B2")]
    public void A_booster_changes_the_board_or_the_next_piece(
        string before, string booster, int x, int y, string after, string next)
    {
        using TestBoard board = TestBoard.Of(new TestLevel { Cells = Tall(before), First = "A1 A2 A3 A3 A3" });

        board.Place(Enum.Parse<PieceType>(booster), x, y + 1);

        Assert.Equal(Tall(after), board.ToString());
        Assert.Equal(next, board.Next.ToString());
    }

    /// <summary>The boosters that a gift box would not exchange for another one.</summary>
    [Theory]
    [InlineData("A1 00 A2 / 00 00 00", "Saw")]
    [InlineData("A3 00 00 / 00 00 00", "BoosterLevelUp Saw BoosterClonePiece")]
    [InlineData("A3 00 A3 / 00 00 00", "BoosterLevelUp Crystal Saw Helicopter BoosterClonePiece")]
    [InlineData("B2 00 B2 / 00 00 00", "Saw Helicopter")]
    [InlineData("00 00 D1 / 00 00 00", "Saw")]
    public void Some_boosters_are_of_use_on_a_board(string cells, string useful)
    {
        using TestBoard board = TestBoard.Read(Tall(cells));
        LogicProcessor rules = board.Board.LogicProcessor;
        rules.ForceCopyMatrix(board.Board.LogicMatrix, board.Board.ModifiersMatrix, board.Board.Souls);

        Assert.Equal(useful, string.Join(' ', BoostersUtils.GetBoostersBehaviours()
            .Where(booster => booster.IsCanUseBoosterInBox(rules)).Select(static booster => booster.BoosterType)));
    }

    /// <summary>The piece on offer goes back into the queue when the helicopter came from its own slot.</summary>
    [Theory]
    [InlineData(1006, "B2 A1 A2")]
    [InlineData(0, "B2 A2 A3")]
    public void The_helicopter_keeps_the_piece_on_offer_only_from_its_slot(int tag, string queue)
    {
        using TestBoard board = TestBoard.Of(new TestLevel { Cells = "B2 00 00 / 00 00 00 / 00 00 00", First = "A1 A2 A3 A3" });

        board.Board.PlacePiece(
            PieceFactory.Instance.GetPieceAsPiece(PieceType.Helicopter)!, new PieceDragSourceDef(PieceDragSource.Inventory, tag), new CellPoint(0, 2));

        Assert.Equal(queue, string.Join(' ', board.Queue.Take(3)));
        Assert.True(board.Board.Souls[PieceDragSource.Respawn].IsMovedByJohn);

        // Putting the carried piece down costs no move, and counts for no goal again.
        int moves = GameManager.Instance.MissionController.GetCurrentMovesLimitMission()!.CurrentValue;
        board.PlaceNext(2, 0);
        Assert.Equal("00 00 00 / 00 00 00 / 00 00 B2", board.ToString());
        Assert.Equal(moves, GameManager.Instance.MissionController.GetCurrentMovesLimitMission()!.CurrentValue);
    }

    [Fact]
    public void Lightning_on_a_bomb_about_to_go_off_helps_all_that_are()
    {
        using TestBoard board = TestBoard.Read("TB 00 TB / 00 TB 00 / 00 00 00");
        TimeBombBuffSoul[] bombs = [Arm(board, 0, 2, 0), Arm(board, 2, 2, 0), Arm(board, 1, 1, 5)];

        board.Board.PlacePiece(
            PieceFactory.Instance.GetPieceAsPiece(PieceType.Saw)!, new PieceDragSourceDef(PieceDragSource.Inventory, 0), new CellPoint(0, 2));

        Assert.Equal([3, 3, 5], bombs.Select(static bomb => bomb.TargetDuration));
        Assert.Equal((0, 1), (board.Board.LightingUseOnBombCount, board.Board.LightingUseOnBombFromDialogCount));
        Assert.Equal("TB 00 TB / 00 TB 00 / 00 00 00", board.ToString());
    }

    private static TimeBombBuffSoul Arm(TestBoard board, int x, int y, int moves)
    {
        TimeBombBuffSoul bomb = new();
        bomb.Init(new Config.Container(), null);
        bomb.TargetDuration = moves;
        board.Board.AddSoul(new CellPoint(x, y), bomb);
        return bomb;
    }

    // Boards have at least three rows.
    private static string Tall(string cells) => cells + " / -- -- --";
}
