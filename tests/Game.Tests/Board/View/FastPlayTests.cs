using static TavinWendle.Tests.Board.Souls.SoulItems;

namespace TavinWendle.Tests.Board;

public class FastPlayTests
{
    private const int MovesBetweenRests = 15;
    private const int LeastFreeCells = 14;
    private const string Empty = "00 00 00 00 00 00 / 00 00 00 00 00 00 / 00 00 00 00 00 00 / 00 00 00 00 00 00 / 00 00 00 00 00 00 / 00 00 00 00 00 00";
    private const string Full = "00 00 E2 00 00 00 / 00 E3 00 00 E4 00 / 00 00 TB 00 00 00 / E1 00 00 A3 00 00 / 00 00 A1 00 00 00 / 00 00 00 00 00 E3";

    private const string Belt = """
        <item name="carousel" type="CarouselDefsValue">- - - - - -
        - - - - - -
        - - - - - -
        r r d - - -
        u - d - - -
        u l l - - -</item>
        """;

    private const string SmallBelt = """
        <item name="carousel" type="CarouselDefsValue">r r d - -
        u - d - -
        u l l - -
        - - - - -</item>
        """;

    private static readonly PieceType[] s_pieces = [PieceType.A1, PieceType.A1, PieceType.A2, PieceType.B1, PieceType.B2, PieceType.C1];

    public static TheoryData<string, string, int> Boards => new()
    {
        { Empty, "", 7 },
        {
            Full, Wall(2, 5, 3) + Ice(1, 4, 2, PieceType.A3) + Ice(5, 0, 4, PieceType.A2) + Sprout(4, 4, 3) + Chest(0, 2, 3, PieceType.A4) + Bomb(2, 3, 999, PieceType.A2, 2)
            + Swamp(0, 0, 2, 3) + Swarm(5, 5, 2) + Cargo(3, 2, new Price(CurrencyType.Wood, 5)) + On<FireBuffSoul>(2, 1, "targetDuration=3"), 7
        },
        { Empty, Belt, 26 },
        { Empty, Belt, 30 },
        { Empty, On<BlizzardMasterSoul>(4, 4, "startStrength=4", "maxStrength=5"), 7 },
        { Empty, Belt + On<BlizzardMasterSoul>(4, 4, "startStrength=4", "maxStrength=5"), 7 },
    };

    /// <summary>Every move cuts the last one short.</summary>
    [Theory]
    [MemberData(nameof(Boards))]
    public void Whoever_plays_fast_finds_the_board_as_the_rules_say(string cells, string souls, int seed)
    {
        using ShownBoard board = new(new TestLevel { Cells = cells, Field = souls, Moves = 1000, Goals = "Build_A9=99" });
        ShownBoard.KeepPiecesOnTheGround();
        board.Seconds(3);
        RandomUtils.SetSeed(seed);
        Random chance = new(7);
        int merges = 0;
        int objects = 0;
        EventDispatcher.Instance.AddListener<MoveMadeEvent>(e => merges += e.IsMatch ? 1 : 0);

        for (int move = 1; move <= 300; move++)
        {
            board.Game.Until(static () => InputController.Instance.InputEnabled, 30);
            (PieceType piece, CellPoint cell) = Choose(board, chance);
            board.Drop(piece, cell.x, cell.y);
            board.Seconds(0.3);
            if (move % MovesBetweenRests == 0)
            {
                board.UntilRest();
                board.Seconds(10);
                Assert.Equal("", board.Differences);
                objects = move == 150 ? ShownBoard.ObjectsCount : objects;
            }
        }

        Assert.InRange(ShownBoard.ObjectsCount, 1, objects * 1.5);
        Assert.True(merges > 15, $"only {merges} merges");
    }

    /// <summary>The belt of the first move has yet to turn, and that of the second one brings three together.</summary>
    [Fact]
    public void What_is_laid_on_a_belt_just_before_it_turns_is_seen_where_it_lies()
    {
        using ShownBoard board = new(new TestLevel { Cells = "00 A3 A2 00 00 / 00 00 00 A3 A3 / 00 00 00 00 00 / 00 00 00 00 00", Field = SmallBelt, Goals = "Build_A9=99" });
        board.Seconds(3);
        board.Drop(PieceType.A2, 0, 0);
        board.Seconds(0.1);
        board.Drop(PieceType.A1, 0, 2);
        Assert.Equal(PieceType.A1, board.View.GetPieceAt(new CellPoint(0, 2))?.CurrentType);
        board.Seconds(0.8);
        Assert.Equal(PieceType.A1, board.View.GetPieceAt(new CellPoint(0, 3))?.CurrentType);
        board.UntilRest();
        board.Seconds(10);
        Assert.Equal("", board.Differences);
    }

    [Fact]
    public void The_first_piece_on_an_empty_belt_has_a_seat_like_all_others()
    {
        using ShownBoard board = new(new TestLevel { Cells = "00 00 00 00 00 / 00 00 00 00 00 / 00 00 00 00 00 / 00 00 00 00 00", Field = SmallBelt, Goals = "Build_A9=99" });
        board.Seconds(3);
        board.Drop(PieceType.A2, 0, 2);
        board.UntilRest();
        board.Seconds(10);
        Assert.Equal("", board.Differences);
    }

    /// <summary>Mostly a piece beside its like. A full board is cleared by lightning.</summary>
    private static (PieceType Piece, CellPoint Cell) Choose(ShownBoard board, Random chance)
    {
        List<CellPoint> free = [.. board.CellsWith(static type => type == PieceType.Free)];
        if (free.Count < LeastFreeCells)
        {
            CellPoint[] taken = [.. board.CellsWith(static type => type is not (PieceType.Free or PieceType.Wall))];
            return (PieceType.Saw, taken.Length > 0 ? taken[chance.Next(taken.Length)] : free[0]);
        }
        foreach (CellPoint cell in free)
        {
            CellPoint[] beside = [.. Like(cell, PieceTypeUtils.PieceIsA)];
            CellPoint[] merging = [.. beside.Where(one => TypeAt(one) != PieceType.A6 && Like(one, type => type == TypeAt(one)).Any())];
            if (merging.Length > 0 && chance.Next(3) > 0)
            {
                return (TypeAt(merging[0]), cell);
            }
        }
        CellPoint any = free[chance.Next(free.Count)];
        return (Like(any, PieceTypeUtils.PieceIsA).Select(TypeAt).FirstOrDefault(s_pieces[chance.Next(s_pieces.Length)]), any);

        PieceType TypeAt(CellPoint cell) => board.Board.GetPieceAtCell(cell);

        IEnumerable<CellPoint> Like(CellPoint place, Func<PieceType, bool> isWanted) =>
            board.CellsWith(isWanted).Where(other => CellPoint.SqrMagnitude(place, other) == 1);
    }
}
