using static TavinWendle.Tests.Board.Souls.SoulItems;

namespace TavinWendle.Tests.Board.Souls;

public class ObstacleTests
{
    /// <summary>What happens | cells | what stands there | moves as piece@column,row | cells afterwards.</summary>
    public static TheoryData<string, string, string, string, string> Moves => new()
    {
        { "a chain of two merges breaks a wall of two hits in one move",
            "00 00 00 / A1 A2 A2 / A1 00 00", "", "E2_2@2,0 A1@1,0", "00 00 00 / 00 00 00 / 00 A3 00" },
        { "a wall of three hits stands after a chain of two merges",
            "00 00 00 / A1 A2 A2 / A1 00 00", "", "E2_3@2,0 A1@1,0", "00 00 00 / 00 00 00 / 00 A3 E2" },
        { "a merge that does not touch it leaves a wall alone",
            "E2 00 00 / 00 00 00 / A1 A1 00", Wall(0, 2, 1), "A1@2,0", "E2 00 00 / 00 00 00 / 00 00 A2" },
        { "nothing but a saw can be put on a wall",
            "E2 00 00 / 00 00 00 / 00 00 00", Wall(0, 2, 3), "A1@0,2", "E2 00 00 / 00 00 00 / 00 00 00" },
        { "a saw breaks any wall in the same step",
            "E2 00 00 / 00 00 00 / 00 00 00", Wall(0, 2, 3), "Saw@0,2", "00 00 00 / 00 00 00 / 00 00 00" },
        { "molten ice leaves its piece, which can merge from now on",
            "E3 00 00 / A1 00 00 / A1 00 00", Ice(0, 2, 1, PieceType.A1), "A1@1,1 A1@1,2 A1@2,2", "00 00 A2 / 00 A2 00 / 00 00 00" },
        { "molten ice hands a booster over and leaves its cell free",
            "E3 00 00 / A1 00 00 / A1 00 00", Ice(0, 2, 1, PieceType.Saw), "A1@1,1", "00 00 00 / 00 A2 00 / 00 00 00" },
        { "a grown sprout stays and lets nothing in",
            "E4 00 00 / A1 00 00 / A1 00 00", Sprout(0, 2, 1), "A1@1,1 A1@0,2", "E4 00 00 / 00 A2 00 / 00 00 00" },
        { "a full chest waits for its tap",
            "E1 00 00 / A1 00 00 / A1 00 00", Chest(0, 2, 1, PieceType.A3), "A1@1,1 A1@0,0", "E1 00 00 / 00 A2 00 / A1 00 00" },
        { "a tap opens it, and what it held comes next",
            "E1 00 00 / A1 00 00 / A1 00 00", Chest(0, 2, 1, PieceType.A3), "A1@1,1 tap@0,2 next@0,0", "00 00 00 / 00 A2 00 / A3 00 00" },
        { "a chest that is not full does not open",
            "E1 00 00 / A1 00 00 / A1 00 00", Chest(0, 2, 2, PieceType.A3), "A1@1,1 tap@0,2", "E1 00 00 / 00 A2 00 / 00 00 00" },
    };

    [Theory]
    [MemberData(nameof(Moves))]
    public void Obstacles_take_hits_and_open(string what, string cells, string souls, string moves, string after)
    {
        using TestBoard board = TestBoard.Of(new TestLevel { Cells = cells, Field = souls });

        board.Play(moves);

        Assert.Equal((what, after), (what, board.ToString()));
    }
}
