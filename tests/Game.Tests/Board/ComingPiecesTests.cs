namespace TavinWendle.Tests.Board;

public class ComingPiecesTests
{
    [Theory]
    [InlineData("2:1", 0, "A1 A2 C1 B1")]
    [InlineData("2", 0, "A1 A2 C1 C1")]
    [InlineData("0 2:1", 0, "A1 A2 A3 B1")]
    [InlineData("0 2:1", 3, "A1 A2 C1 B1")]
    public void Each_attempt_cuts_the_second_sequence_into_the_first_in_its_own_way(string cut, int attempts, string expected)
    {
        TestLevel level = new() { First = "A1 A2 A3 B1", Second = "C1 C1", Switch = cut, Moves = 10 };
        using TestBoard board = TestBoard.Of(level, () => LevelsController.Instance.SetStageAttempts("1", 1, attempts));

        Assert.Equal(expected, string.Join(' ', board.Queue.Take(4)));
        // One piece more than there are moves; boosters are extra.
        Assert.Equal(11, board.Queue.Count(piece => !Piece.IsPieceIsBooster(piece)));
    }

    [Fact]
    public void The_same_seed_gives_the_same_board_and_pieces()
    {
        string Play(int seed)
        {
            TestLevel level = new() { First = "$R(20)", Seeds = $"{seed}", More = """<item name="autoFillPercent" value="50" type="Config.IntValue"/>""" };
            using TestBoard board = TestBoard.Of(level, static () =>
            {
                GameData.Instanse.RandomPieceWeightDatas =
                    [new() { PieceType = PieceType.A1, Weight = 60 }, new() { PieceType = PieceType.B1, Weight = 20 }, new() { PieceType = PieceType.A2, Weight = 20 }];
                RandomUtils.SetSeed(-2);
            });
            return $"{board} | {string.Join(' ', board.Queue.Take(5))}";
        }

        Assert.Equal("B1 00 00 / 00 00 B1 / 00 A1 B1 | A1 A1 B1 A1 A1", Play(11));
        Assert.NotEqual(Play(11), Play(12));
    }

    /// <summary>Words of the language, and the pieces; "?" stands for any.</summary>
    [Theory]
    [InlineData("", "")]
    [InlineData("A1 A2 CR", "A1 A2 Crystal")]
    [InlineData("a1", "A1")]
    [InlineData("$R(3)A1", "? ? ? A1")]
    [InlineData("$R(0) B1", "B1")]
    [InlineData("$R(2-2)", "? ?")]
    [InlineData("$R(2, LTx:0, CRx:0.5)", "? ?")]
    [InlineData("A1\n \nA2\n", "A1 A2")]
    [InlineData("A2 $M(G1, 2, Coin:5) A2", "A2 G1:2:Coin=5 A2")]
    [InlineData("$M(G1, 3-3, LT)", "G1:3:VazaSaw=1")]
    [InlineData("$M(G1, 1, Moves:$R(4,4)) A1", "G1:1:Moves=4 A1")]
    [InlineData("$M(G1, 2, $R(1, CRs:1))", "G1:2:VazaCrystal=1")]
    public void Levels_write_down_their_pieces(string text, string expected)
    {
        using TestBoard board = TestBoard.Read("00 00 00 / 00 00 00 / 00 00 00");

        List<SequenceEntry> pieces = board.Board.GetComponent<RandomPiece>()!.ParseSpawnSequence(text, out string? error);

        Assert.Null(error);
        string[] words = expected.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        Assert.Equal(words.Length, pieces.Count);
        Assert.All(words.Zip(pieces), pair => Assert.True(pair.First is "?" || pair.First == Describe(pair.Second), Describe(pair.Second)));

        static string Describe(SequenceEntry entry) => entry.PieceContainer is not { } box
            ? $"{entry.PieceType}"
            : $"{entry.PieceType}:{box.GetValue<int>("durability")}:{box.GetValue<Price>("reward").Currency}={box.GetValue<Price>("reward").Amount}";
    }

    [Theory]
    [InlineData("$Q(1)", "Unknown operator")]
    [InlineData("$M(G1, 2)", "Unknown operator")]
    [InlineData("$R(4-2)", null)]
    [InlineData("$M(A1, 2, Coin:5)", "ParseTokenWithMeta: usupported piece type: A1")]
    [InlineData("$M(G1, 2, Coin:$R(2-4))", null)]
    [InlineData("A1 B", null)]
    public void Bad_words_fail(string text, string? message)
    {
        using TestBoard board = TestBoard.Read("00 00 00 / 00 00 00 / 00 00 00");
        RandomPiece pieces = board.Board.GetComponent<RandomPiece>()!;

        Exception failure = Assert.ThrowsAny<Exception>(() => pieces.ParseSpawnSequence(text, out _));

        Assert.True(message is null || message == failure.Message, failure.Message);
        Assert.Empty(pieces.ParseSpawnSequence("A1  A2", out string? error));
        Assert.Equal("ParseSpawnSequence error: double space detected", error);
    }
}
