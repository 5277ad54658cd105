using TavinWendle.Tests.Board.Souls;
using static TavinWendle.Tests.Board.Souls.SoulItems;

namespace TavinWendle.Tests.Board;

/// <summary>
/// Every kind of thing that can stand on a board or change it, played by drops and taps. The result is the board, then the
/// cells that let no piece in, then how the level ended.
/// </summary>
public class EveryKindTests
{
    private const string Belt = "<item name=\"carousel\" type=\"CarouselDefsValue\">{0}</item>";
    private const string Sheriff = "<item name=\"cellsKiller\"><item name=\"countOfCellsToKill\" value=\"2\" type=\"Config.IntValue\"/></item>";
    private const string ChainsWithGoal = """
        <item name="missions"><item name="Build_A2" currentValue="0" targetValue="1" targetOperator="GreaterOrEqual" targetAction="Success" type="MissionValue"/></item></item>
        """;

    private static readonly Dictionary<string, (TestLevel Level, string Moves, string After)> s_cases = new()
    {
        // Blockers on a cell.
        ["a chain of two merges breaks a wall of two hits in one move"] =
            (Of("00 00 00 / A1 A2 A2 / A1 00 00"), "E2_2@2,0 A1@1,0", "00 00 00 / 00 00 00 / 00 A3 00"),
        ["a wall of three hits stands after a chain of two merges"] =
            (Of("00 00 00 / A1 A2 A2 / A1 00 00"), "E2_3@2,0 A1@1,0", "00 00 00 / 00 00 00 / 00 A3 E2; shut 2,0"),
        ["a merge that does not touch it leaves a wall alone"] =
            (Of("E2 00 00 / 00 00 00 / A1 A1 00", Wall(0, 2, 1)), "A1@2,0", "E2 00 00 / 00 00 00 / 00 00 A2; shut 0,2"),
        ["nothing but a saw can be put on a wall"] =
            (Of("E2 00 00 / 00 00 00 / 00 00 00", Wall(0, 2, 3)), "A1@0,2", "E2 00 00 / 00 00 00 / 00 00 00; shut 0,2"),
        ["a saw breaks any wall in the same step"] =
            (Of("E2 00 00 / 00 00 00 / 00 00 00", Wall(0, 2, 3)), "Saw@0,2", "00 00 00 / 00 00 00 / 00 00 00"),
        ["molten ice leaves its piece, which can merge from now on"] =
            (Of("E3 00 00 / A1 00 00 / A1 00 00", Ice(0, 2, 1, PieceType.A1)), "A1@1,1 A1@1,2 A1@2,2", "00 00 A2 / 00 A2 00 / 00 00 00"),
        ["molten ice hands a booster over and leaves its cell free"] =
            (Of("E3 00 00 / A1 00 00 / A1 00 00", Ice(0, 2, 1, PieceType.Saw)), "A1@1,1", "00 00 00 / 00 A2 00 / 00 00 00"),
        ["a grown sprout stays and lets nothing in"] =
            (Of("E4 00 00 / A1 00 00 / A1 00 00", Sprout(0, 2, 1)), "A1@1,1 A1@0,2", "E4 00 00 / 00 A2 00 / 00 00 00; shut 0,2"),
        ["a full chest waits for its tap"] =
            (Of("E1 00 00 / A1 00 00 / A1 00 00", Chest(0, 2, 1, PieceType.A3)), "A1@1,1 A1@0,0", "E1 00 00 / 00 A2 00 / A1 00 00; shut 0,2"),
        ["a tap opens it, and what it held comes next"] =
            (Of("E1 00 00 / A1 00 00 / A1 00 00", Chest(0, 2, 1, PieceType.A3)), "A1@1,1 tap@0,2 next@0,0", "00 00 00 / 00 A2 00 / A3 00 00"),
        ["a chest that is not full does not open"] =
            (Of("E1 00 00 / A1 00 00 / A1 00 00", Chest(0, 2, 2, PieceType.A3)), "A1@1,1 tap@0,2", "E1 00 00 / 00 A2 00 / 00 00 00; shut 0,2"),
        ["a bomb is gone with the move after its last wanted piece"] =
            (Of("A1 00 TB / A1 00 00 / 00 00 00", Bomb(2, 2, 9, PieceType.A2, 1)), "A1@1,2 A3@0,0", "00 A2 00 / 00 00 00 / A3 00 00"),
        ["a bomb out of moves ends the level"] =
            (Of("00 00 TB / 00 00 00 / 00 00 00", Bomb(2, 2, 2, PieceType.A2, 1)), "A1@0,0 A3@0,2", "A3 00 TB / 00 00 00 / A1 00 00; Fail"),
        ["a gift box opens beside a merge"] =
            (Of("00 00 00 / A1 00 00 / A1 00 G1", On<GboxSoul>(2, 0, "durability=1", "reward=A4:1", "spawnStepIndex=0")), "A1@1,0 next@0,2",
                "A4 00 00 / 00 00 00 / 00 A2 00"),

        // What lies over cells.
        ["fog takes no piece until a merge beside it lifts it"] =
            (new TestLevel { Cells = "00 00 00 / 00 00 00 / A1 A1 00", Modifiers = "FF FF FF / FF FF FF / 00 00 00" }, "A3@0,1 A1@2,0 A3@0,1 A3@0,2",
                "00 00 00 / A3 00 00 / 00 00 A2"),
        ["a dropped swamp rests one move, then spreads over a piece"] =
            (Of("-- -- -- / -- -- 00 / 00 A1 00"), "SW@0,0 A2@2,0", "-- -- -- / -- -- 00 / 00 A1 A2; shut 0,0 1,0"),
        ["a swamp that waits three moves has not spread after two"] =
            (Of("-- -- -- / 00 00 00 / 00 A1 00", Swamp(0, 0, 1, 3)), "A2@2,0 A3@2,1", "-- -- -- / 00 00 A3 / 00 A1 A2; shut 0,0"),
        ["a merge beside it clears it, and nothing spreads in that move"] =
            (Of("-- -- -- / A1 A1 00 / 00 00 --", Swamp(0, 0, 1)), "A1@2,1", "-- -- -- / 00 00 A2 / 00 00 --"),
        ["a swamp of two hits opens when a chain of two merges touches it"] =
            (Of("00 00 00 / A1 A2 A2 / A1 00 00", Swamp(2, 0, 2, 9)), "A1@1,0", "00 00 00 / 00 00 00 / 00 A3 00"),
        ["what lies in a swamp does not merge"] =
            (Of("00 00 00 / 00 00 00 / A1 A1 00", Swamp(0, 0, 9, 9)), "A1@2,0", "00 00 00 / 00 00 00 / A1 A1 A1; shut 0,0"),
        ["merges do not hurt a cloud, and only lightning clears it"] =
            (Of("00 00 00 / 00 00 00 / A1 A1 00", Swarm(0, 1, 9)), "A1@2,0 Saw@0,1", "00 00 00 / 00 00 00 / 00 00 A2"),
        ["pieces ride on a loop, and the gap travels too"] =
            (Of("00 00 00 / 00 00 00 / A1 00 B2", string.Format(Belt, "- - -\n- - -\nr r r")), "A3@0,2", "A3 00 00 / 00 00 00 / B2 A1 00"),
        ["a belt may run through a corner"] =
            (Of("00 00 00 / A1 A2 00 / A3 A4 00", string.Format(Belt, "- - -\nr d -\nu l -")), "A5@2,2", "00 00 A5 / A3 A1 00 / A4 A2 00"),
        ["two pieces that a belt brings together merge with a third"] =
            (Of("00 00 00 / 00 A1 00 / A1 00 A1", string.Format(Belt, "- - -\n- - -\nr r r")), "A3@0,2", "A3 00 00 / 00 00 00 / A2 00 00"),
        ["a belt that runs into a loop waits while the loop is full"] =
            (Of("A1 00 00 / A2 A3 00 / A4 A5 00", string.Format(Belt, "d - -\nr d -\nu l -")), "A6@2,2", "A1 00 A6 / A4 A2 00 / A5 A3 00"),
        ["chains hold four cells until their own goal is met"] =
            (Of("A1 00 A1 / 00 00 00 / 00 00 00", On<ChainMasterSoul>(0, 0, "toPoint=1,1")[..^"</item>".Length] + ChainsWithGoal), "A3@0,0 A1@1,2 A3@0,0",
                "00 A2 00 / 00 00 00 / A3 00 00"),
        ["a blizzard at full strength freezes a piece"] =
            (Of("A3 00 00 00 / 00 00 00 00 / 00 00 00 00 / 00 00 00 00", On<BlizzardMasterSoul>(2, 0)), "Obstacle@0,0 Obstacle@1,1 Obstacle@0,2",
                "E3 00 00 00 / D1 00 00 00 / 00 D1 00 00 / D1 00 00 00; shut 0,3 2,0 2,1 3,0 3,1"),

        // Boosters.
        ["a crystal becomes the neighbour that merges best"] =
            (Of("A1 00 A2 / A1 00 A2 / 00 00 00"), "Crystal@1,2", "00 A3 00 / 00 00 00 / 00 00 00"),
        ["lightning strikes a piece"] = (Of("A4 00 A1 / 00 00 00 / 00 00 00"), "Saw@0,2", "00 00 A1 / 00 00 00 / 00 00 00"),
        ["John carries a piece into the hand"] = (Of("B2 00 A1 / 00 00 00 / 00 00 00"), "Helicopter@0,2 next@0,0", "00 00 A1 / 00 00 00 / B2 00 00"),
        ["growing drops raise a piece"] = (Of("A2 00 A1 / 00 00 00 / 00 00 00"), "BoosterLevelUp@0,2", "A3 00 A1 / 00 00 00 / 00 00 00"),
        ["a mirror copies a piece into the hand"] = (Of("A3 00 A1 / 00 00 00 / 00 00 00"), "BoosterClonePiece@0,2 next@0,0", "A3 00 A1 / 00 00 00 / A3 00 00"),

        // Bosses. The black knight's tower is put up by the view.
        ["the sheriff takes cells when the moves are gone"] =
            (new TestLevel { Cells = "A5 00 00 / -- -- -- / -- -- --", Moves = 1, MovesAction = "None", More = Sheriff }, "B3@1,2", "A5 -- -- / -- -- -- / -- -- --; Fail"),
        ["what the black knight has hit is ash two moves later"] =
            (Of("A1 A2 A1 / 00 00 00 / 00 00 00 / 00 00 00"), "knight B3@0,0 B2@1,0 B3@2,0 B2@0,1 B3@1,1 B2@2,1 B2@0,2 B3@1,2",
                "Ash Ash Ash / B2 B3 00 / B2 B3 B2 / B3 B2 B3"),

        // Goals.
        ["score"] = (With("Score=30"), "A1@1,1", "00 00 00 / 00 A2 00 / 00 00 00; Success"),
        ["pieces to build"] = (With("Build_A2=1"), "A1@1,1", "00 00 00 / 00 A2 00 / 00 00 00; Success"),
        ["coins to collect"] = (With("Collect_Coin=2"), "A1@1,1", "00 00 00 / 00 A2 00 / 00 00 00; Success"),
        ["pieces to sweep away"] = (With("DestroyPiece_A1=4"), "A1@1,1", "00 00 00 / 00 A2 00 / 00 00 00; Success"),
        ["walls to break"] = (With("DestroySoul_WB=1"), "A1@1,1", "00 00 00 / 00 A2 00 / 00 00 00; Success"),
        ["a limit of moves"] = (new TestLevel { Moves = 2 }, "A1@1,1 A3@0,0", "00 00 00 / 00 A1 00 / A3 00 00; Fail"),
    };

    public static TheoryData<string> Kinds => [.. s_cases.Keys];

    [Theory]
    [MemberData(nameof(Kinds))]
    public void Things_on_a_board_do_what_their_kind_does(string what)
    {
        (TestLevel level, string moves, string after) = s_cases[what];
        using TestBoard board = TestBoard.Of(level);
        string end = "";
        EventDispatcher.Instance.AddListener<GameOverEvent>(e => end = $"; {e.Result}");
        if (moves.StartsWith("knight ", StringComparison.Ordinal))
        {
            new SceneObject("building").Add<BlackKnightController>().Init(new BlackKnightDef { buffDuration = 2 }, null);
            moves = moves["knight ".Length..];
        }

        board.Play(moves);

        string shut = board.CellsThatRefuse(PieceType.A1);
        Assert.Equal(after, $"{board}{(shut.Length > 0 ? "; shut " : "")}{shut}{end}");
    }

    private static TestLevel Of(string cells, string souls = "") => new() { Cells = cells, Field = souls };

    private static TestLevel With(string goal) => new() { Cells = "A1 A1 00 / 00 00 A1 / 00 A1 E2", Field = Wall(2, 0, 1), Goals = goal };
}
