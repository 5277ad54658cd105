namespace TavinWendle.Tests.Board;

public class MergeTests
{
    [Theory]
    [InlineData("a chain of two", "00 00 00 / A1 A2 A2 / A1 00 00", PieceType.A1, 1, 0, "00 00 00 / 00 00 00 / 00 A3 00")]
    [InlineData("an L", "A1 00 00 / 00 A1 00 / 00 00 00", PieceType.A1, 0, 1, "00 00 00 / A2 00 00 / 00 00 00")]
    [InlineData("only corners touch", "A1 00 A1 / 00 00 00 / 00 00 00", PieceType.A1, 1, 1, "A1 00 A1 / 00 A1 00 / 00 00 00")]
    [InlineData("pieces that touch only the dropped one", "A1 00 00 / 00 A1 00 / 00 00 00", PieceType.A1, 1, 2, "00 A2 00 / 00 00 00 / 00 00 00")]
    [InlineData("a pair", "00 00 00 / 00 A1 00 / 00 00 00", PieceType.A1, 1, 2, "00 A1 00 / 00 A1 00 / 00 00 00")]
    [InlineData("a wall between", "A1 A1 -- / 00 -- A1 / 00 00 00", PieceType.A1, 2, 0, "A1 A1 -- / 00 -- A1 / 00 00 A1")]
    [InlineData("nothing comes after A6", "A6 A6 00 / 00 00 00 / 00 00 00", PieceType.A6, 2, 2, "A6 A6 A6 / 00 00 00 / 00 00 00")]
    public void Equal_pieces_merge_on_the_drop_cell(string reason, string cells, PieceType dropped, int x, int y, string expected)
    {
        using TestBoard board = TestBoard.Read(cells);

        board.Place(dropped, x, y);

        Assert.True(expected == board.ToString(), $"{reason}: {board}");
    }

    /// <summary>Single precision, halves to the even number, times ten; the second merge counts a fifth more.</summary>
    [Theory]
    [InlineData("A1 A1", 25, 1.5f, 20, 0)]
    [InlineData("A1 A1", 35, 1.5f, 40, 0)]
    [InlineData("A1 A1 A1", 10, 1.5f, 10, 2)]
    [InlineData("A1 A1 A1 A1 A1", 10, 1.5f, 20, 4)]
    [InlineData("A1 A1 A1 A1 A1", 10, 2.5f, 20, 8)]
    public void Larger_merges_score_more_and_drop_coins(string row, int score, float coinsForMore, int earned, int coins)
    {
        int width = row.Split(' ').Length + 1;
        string rest = string.Join(' ', Enumerable.Repeat("00", width));
        using TestBoard board = TestBoard.Read($"{row} 00 / {rest} / {rest}");
        GameData.Instanse.PieceScores = [new PieceScoreData { Piece = PieceType.A2, Score = score }];
        GameData.Instanse.ComboMatchBonus = coinsForMore;
        GameData.Instanse.ResourceDrops = [];

        board.Place(PieceType.A1, width - 1, 2);

        MatchStepDef merge = Assert.Single(board.Board.LogicProcessor.CurrentStepMatches);
        Assert.Equal(earned, merge.EarnedScore);
        Assert.Equal(coins, merge.spawnedBonuses.Sum(bonus => bonus.Amount));
        Assert.Equal(width > 3, merge.IsSuperMatch);
    }

    [Fact]
    public void The_second_merge_of_a_chain_is_a_combo()
    {
        using TestBoard board = TestBoard.Read("00 00 00 / A1 A2 A2 / A1 00 00");
        GameData.Instanse.PieceScores = [new() { Piece = PieceType.A2, Score = 20 }, new() { Piece = PieceType.A3, Score = 50 }];
        int total = 0;
        EventDispatcher.Instance.AddListener<ScoreEarnedEvent>(e => total += e.amount);

        board.Place(PieceType.A1, 1, 0);

        List<MatchStepDef> merges = board.Board.LogicProcessor.CurrentStepMatches;
        Assert.Equal([(false, 20), (true, 60)], merges.Select(merge => (merge.IsKomboMatch, merge.EarnedScore)));
        Assert.Equal(80, total);
    }

    /// <summary>The best chain wins; with equal scores the larger one, then the first neighbour.</summary>
    [Theory]
    [InlineData("A1 A1 00 / 00 00 A2 / 00 00 A2", PieceType.A1, PieceType.A3)]
    [InlineData("A1 A1 00 / 00 00 B2 / 00 00 B2", PieceType.B2, PieceType.B3)]
    [InlineData("00 B1 00 / 00 B1 00 / 00 B1 00", PieceType.Free, PieceType.None)]
    public void A_crystal_takes_the_neighbour_that_merges_best(string cells, PieceType becomes, PieceType makes)
    {
        using TestBoard board = TestBoard.Read(cells);
        GameData.Instanse.PieceScores = [new() { Piece = PieceType.A2, Score = 30 }, new() { Piece = PieceType.A3, Score = 30 }, new() { Piece = PieceType.B3, Score = 90 }];

        PieceType found = board.Board.LogicProcessor.FindBestMatchForCrystal(new CellPoint(2, 2), null, null, out _, out PieceType final, out _);

        Assert.Equal((becomes, makes), (found, final));
        Assert.Equal(becomes != PieceType.Free, board.Board.LogicProcessor.IsCanMatchUsingCrystalAtPoint(new CellPoint(2, 2)));
    }
}
