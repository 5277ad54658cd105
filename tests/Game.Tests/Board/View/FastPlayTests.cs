namespace TavinWendle.Tests.Board;

public class FastPlayTests
{
    private const int MovesBetweenRests = 15;

    /// <summary>Every move cuts the last one short.</summary>
    [Fact]
    public void Whoever_plays_fast_finds_the_board_as_the_rules_say()
    {
        using ShownBoard board = new(new TestLevel { Cells = string.Join(" / ", Enumerable.Repeat("00 00 00 00 00 00", 6)), Moves = 1000 });
        ShownBoard.KeepPiecesOnTheGround();
        board.Seconds(3);
        Random chance = new(7);
        int completions = 0;
        int objects = 0;
        int moves = 0, merges = 0, forwards = 0; Dictionary<string,int> kinds = [];
        EventDispatcher.Instance.AddListener<MoveMadeEvent>(e => { moves++; merges += e.IsMatch ? 1 : 0; });
        EventDispatcher.Instance.AddListener<SyncLogicAndViewCompleteEvent>(e => forwards++);
        EventDispatcher.Instance.AddListener<GameboardAnimationsCompletedEvent>(_ => completions++);

        for (int move = 1; move <= 300; move++)
        {
            List<CellPoint> free = [.. board.CellsWith(static type => type == PieceType.Free)];
            bool mustClear = free.Count < 3 || chance.Next(12) == 0;
            CellPoint[] targets = mustClear ? [.. board.CellsWith(static type => type is not (PieceType.Free or PieceType.Wall))] : [.. free];
            if (targets.Length == 0)
            {
                continue;
            }
            CellPoint cell = targets[chance.Next(targets.Length)];
            board.Drop(mustClear ? PieceType.Saw : Pieces[chance.Next(Pieces.Length)], cell.x, cell.y);
            board.Seconds(0.3);
            if (move % MovesBetweenRests == 0)
            {
                board.UntilRest();
                board.Seconds(10);
                Assert.Equal("", board.Differences);
                Console.WriteLine($"{move}: moves {moves} merges {merges} forwards {forwards} completions {completions} objects {ShownBoard.ObjectsCount} free {free.Count}");
                if (move == 150)
                {
                    objects = ShownBoard.ObjectsCount;
                }
            }
        }

        Assert.InRange(ShownBoard.ObjectsCount, 1, objects * 1.1);
        Assert.True(completions > 100);
    }

    private static readonly PieceType[] Pieces = [PieceType.A1, PieceType.A1, PieceType.A1, PieceType.A2, PieceType.B1, PieceType.B2, PieceType.C1];
}
