namespace TavinWendle.Tests.Board.Behaviours;

public class BehaviourTests
{
    [Fact]
    public void A_blocker_takes_all_merges_of_a_move_as_one_hit_and_then_everybody_acts_in_order()
    {
        using TestBoard board = TestBoard.Read("A2 00 A3 / A2 A1 A3 / 00 A1 D1");
        Witness witness = Put(board, 2, 0);

        board.Place(PieceType.A1, 1, 2);

        // It lies beside the first and the third merge. While the A4 floats, nothing moves or spreads.
        Assert.Equal(["hit 101", "open", "blow", "box", "reward", "end"], witness.Seen);

        witness.Seen.Clear();
        board.Place(PieceType.A4, 1, 2);
        Assert.Equal(["move", "spread", "blow", "box", "reward", "end"], witness.Seen);
    }

    [Theory]
    [InlineData(false, "")]
    [InlineData(true, "hit 1")]
    public void What_lies_above_a_blocker_shields_it_unless_it_says_no(bool isIgnored, string hit)
    {
        using TestBoard board = TestBoard.Read("A1 00 A1 / 00 D1 00 / 00 00 00");
        Witness witness = Put(board, 1, 1);
        board.Board.AddSoul(new CellPoint(1, 1), new Cover(isIgnored));

        board.Place(PieceType.A1, 1, 2);

        Assert.Equal(hit, string.Join(' ', witness.Seen.Where(static seen => seen.StartsWith("hit"))));
    }

    /// <summary>Pieces that are dropped one after the other, and who spreads after each.</summary>
    [Theory]
    [InlineData("A2 A2", 0, "spread spread")]
    [InlineData("A2 A2", 1, "- spread")]
    [InlineData("Saw A2", 0, "- spread")]
    [InlineData("Saw A2", 1, "- spread")]
    [InlineData("BoosterClonePiece A3 A2", 0, "- - spread")]
    public void Only_counted_moves_let_things_spread(string pieces, int pause, string spread)
    {
        using TestBoard board = TestBoard.Read("A3 D1 00 / 00 00 00 / 00 00 00");
        Witness witness = Put(board, 1, 2);
        ((SpawnableEntityLogicBehaviour)board.Board.LogicProcessor.SpawnerLogicBehaviour).PauseForStep(pause);
        int x = 0;
        List<string> seen = [];

        foreach (PieceType piece in pieces.Split(' ').Select(Enum.Parse<PieceType>))
        {
            witness.Seen.Clear();
            bool isBooster = Piece.IsPieceIsBooster(piece);
            board.Place(piece, isBooster ? 0 : x, isBooster ? 2 : 0);
            x += isBooster ? 0 : 2;
            seen.Add(witness.Seen.Contains("spread") ? "spread" : "-");
        }

        Assert.Equal(spread, string.Join(' ', seen));
    }

    [Fact]
    public void A_wanderer_goes_where_the_seed_of_the_level_sends_it()
    {
        string row = "00 00 00 00 00 00";
        using TestBoard board = TestBoard.Read(string.Join(" / ", Enumerable.Repeat(row, 6)));
        LogicProcessor rules = board.Board.LogicProcessor;
        rules.ForceCopyMatrix(board.Board.LogicMatrix, board.Board.ModifiersMatrix, board.Board.Souls);
        RandomUtils.SetSeed(123);

        Assert.Equal(new CellPoint(4, 5), new MoveableEntityLogicBehaviour().GetMoveTargetPoint(rules, CellPoint.Zero, null));
    }

    [Theory]
    [InlineData("A1", 2, "FF FF FF FF FF / FF 00 00 00 FF / 00 00 00 00 00 / FF 00 00 00 FF / FF FF FF FF FF")]
    [InlineData("Saw", 3, "FF FF 00 FF FF / FF 00 00 00 FF / FF 00 00 00 FF / FF FF FF FF FF / FF FF FF FF FF")]
    [InlineData("A2", 2, "FF FF FF FF FF / FF FF FF FF FF / FF 00 00 00 FF / FF FF FF FF FF / FF FF FF FF FF")]
    public void Merges_and_lightning_lift_the_fog_around_them(string piece, int y, string fog)
    {
        using TestBoard board = TestBoard.Of(new TestLevel
        {
            Cells = "00 00 00 00 00 / 00 00 00 00 00 / 00 A1 00 A1 00 / 00 00 00 00 00 / 00 00 00 00 00",
            Modifiers = "FF FF FF FF FF / FF FF FF FF FF / FF 00 00 00 FF / FF FF FF FF FF / FF FF FF FF FF",
        });

        board.Place(Enum.Parse<PieceType>(piece), 2, y);

        Assert.Equal(fog, Fog(board));
    }

    private static Witness Put(TestBoard board, int x, int y)
    {
        Witness witness = new();
        board.Board.AddSoul(new CellPoint(x, y), witness);
        return witness;
    }

    private static string Fog(TestBoard board)
    {
        CellModifierType[,] cells = board.Board.ModifiersMatrix;
        return string.Join(" / ", Enumerable.Range(0, cells.GetLength(1)).Reverse().Select(y =>
            string.Join(' ', Enumerable.Range(0, cells.GetLength(0)).Select(x => cells[x, y] == CellModifierType.FogOfWar ? "FF" : "00"))));
    }
}
