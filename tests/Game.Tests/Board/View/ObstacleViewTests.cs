using static TavinWendle.Tests.Board.Souls.SoulItems;

namespace TavinWendle.Tests.Board;

/// <summary>One level for each obstacle: it is seen, it is played, and at the end the board looks as the rules say.</summary>
public class ObstacleViewTests
{
    private const string Loop = """
        <item name="carousel" type="CarouselDefsValue">- - - -
        r r d -
        u - d -
        u l l -</item>
        """;

    public static TheoryData<string, string, string, string> Levels => new()
    {
        { "wall", "00 00 00 00 / A1 E2 00 E2 / A1 00 E2 00", Wall(1, 1, 3) + Wall(3, 1, 2) + Wall(2, 0, 1), "A1@1,0 A1@0,2 Saw@1,1" },
        { "ice", "00 00 00 00 / A1 E3 00 E3 / A1 00 E3 00", Ice(1, 1, 1, PieceType.A3) + Ice(3, 1, 4, PieceType.A2) + Ice(2, 0, 2, PieceType.Saw), "A1@1,0 Saw@2,0" },
        { "sprout", "00 00 00 00 / A1 E4 00 E4 / A1 00 E4 00", Sprout(1, 1, 1) + Sprout(3, 1, 3) + Sprout(2, 0, 2), "A1@1,0 B3@0,2" },
        { "chest", "00 00 00 00 / A1 E1 00 E1 / A1 00 00 00", Chest(1, 1, 1, PieceType.Crystal) + Chest(3, 1, 3, PieceType.A4), "A1@1,0 B3@0,2" },
        { "swamp", "00 00 00 00 / A1 00 A3 00 / A1 00 00 00", Swamp(1, 1, 1, 3) + Swamp(2, 1, 1, 3) + Swamp(2, 2, 1), "B3@0,2 A1@1,0" },
        { "swarm", "00 00 00 00 / A1 A2 A3 00 / 00 00 00 00", Swarm(1, 1) + Swarm(3, 0, 9), "B3@0,2 Saw@3,0" },
        { "carousel", "00 00 00 00 / A1 A2 A3 00 / A4 00 A5 00 / 00 B2 B3 00", Loop, "B3@3,3 A1@3,0" },
        { "cargo", "00 00 00 00 / A1 A2 A2 00 / A1 00 00 00", Cargo(0, 0, new Price(CurrencyType.Wood, 5)) + Cargo(2, 1, new Price(CurrencyType.Coin, 5)), "A1@1,0" },
        { "bomb", "00 00 00 00 / A1 TB 00 00 / A1 00 00 00", Bomb(1, 1, 5, PieceType.A2, 2), "B3@3,2 A1@1,0" },
        { "fire", "00 00 00 00 / A1 A3 00 00 / A2 00 00 00", On<FireBuffSoul>(0, 0, "targetDuration=2") + On<FireBuffSoul>(1, 1, "targetDuration=5"), "B3@3,2 B3@3,0 B3@3,1" },
        { "gift", "00 00 00 00 / A1 G1 00 G1 / A1 00 00 00", On<GboxSoul>(1, 1, "durability=1", "reward=Coin:3", "spawnStepIndex=0") + On<GboxSoul>(3, 1, "durability=3", "reward=Coin:3", "spawnStepIndex=0"), "B3@3,2 A1@1,0 B3@3,0" },
        { "recipes", "00 00 00 00 / 00 00 00 00 / 00 00 00 00", "", "E2_3@0,0 E3_A3@1,0 SW@2,0 FA@3,0 E3_LT@0,2" },
        { "boosters", "00 00 00 00 / A1 A1 00 00 / A3 00 A2 A2", "", "Crystal@1,0 BoosterLevelUp@0,0 Saw@0,0" },
    };

    [Theory]
    [MemberData(nameof(Levels))]
    public void An_obstacle_looks_as_the_rules_say(string name, string cells, string souls, string moves)
    {
        using ShownBoard board = new(new TestLevel { Cells = cells, Field = souls });
        ShownBoard.KeepPiecesOnTheGround();
        board.Seconds(3);
        board.Picture($"{name}_0");

        board.Play(moves, name, 2.4);

        board.Seconds(5);
        board.Picture($"{name}_9");
        Assert.Equal("", board.Differences);
    }
}
