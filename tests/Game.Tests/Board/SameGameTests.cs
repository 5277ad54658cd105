using static TavinWendle.Tests.Board.Souls.SoulItems;

namespace TavinWendle.Tests.Board;

/// <summary>
/// A program plays a game alone; then the same moves are made on the screen, by somebody who watches each of them to its
/// end and by somebody who can't wait. All must have the same game, with the same coins and the same pieces to come.
/// </summary>
public class SameGameTests
{
    private const int MostMoves = 60;
    private const string Empty = "00 00 00 00 00 / 00 00 00 00 00 / 00 00 00 00 00 / 00 00 00 00 00 / 00 00 00 00 00";
    private const string Belt = """
        <item name="carousel" type="CarouselDefsValue">- - - - -
        - - - - -
        r r d - -
        u - d - -
        u l l - -</item>
        """;

    private static readonly Dictionary<string, TestLevel> s_levels = new()
    {
        ["gifts of pieces"] = Gifts("A4", "A3", "A2"),
        ["gifts of boosters"] = Gifts("CR", "LT", "LJ"),
        ["gifts of all kinds"] = Gifts("A4", "LJ", "Coin:3", "CR", "Moves:2", "LU"),
        ["ice and a chest"] = On(Empty[..^14] + "E3 E3 E1 00 E3", Ice(0, 0, 1, PieceType.Crystal) + Ice(1, 0, 1, PieceType.Saw) + Chest(2, 0, 2, PieceType.A4) + Ice(4, 0, 2, PieceType.A3)),
        ["ice that melts together"] = On("00 00 00 00 00 / 00 E3 E3 E3 00 / 00 00 00 00 00 / 00 E3 E3 E3 00 / 00 00 00 00 00",
            Ice(1, 1, 1, PieceType.Crystal) + Ice(2, 1, 1, PieceType.Saw) + Ice(3, 1, 1, PieceType.Helicopter)
            + Ice(1, 3, 1, PieceType.Saw) + Ice(2, 3, 1, PieceType.Saw) + Ice(3, 3, 1, PieceType.Crystal)),
        ["bombs, fire and cargo"] = On("TB 00 A1 00 A1 / 00 00 00 00 00 / A2 00 A1 00 A2 / 00 00 00 00 00 / A1 00 00 00 TB",
            Bomb(0, 4, 40, PieceType.A2, 2) + Bomb(4, 0, 50, PieceType.A3, 2) + Cargo(2, 2, new Price(CurrencyType.Wood, 5)) + On<FireBuffSoul>(2, 4, "targetDuration=3")
            + Cargo(0, 2, new Price(CurrencyType.Coin, 5))),
        ["fire under cargo"] = On("A1 00 A1 00 A1 / 00 00 00 00 00 / A2 00 A1 00 A2 / 00 00 00 00 00 / A1 00 00 00 00",
            Group(2, 2, 0, In<PieceWithCargoSoul>("cargo=Wood:5"), In<FireBuffSoul>("targetDuration=2"))),
        ["swamp and cloud"] = On(Empty, Swamp(0, 0, 2, 3) + Swarm(4, 4, 2)),
        ["a belt"] = On(Empty, Belt),
        ["a belt with gifts"] = new TestLevel { Seeds = "7", Cells = Empty, Field = Belt, Moves = 200, Goals = "Build_A9=99", More = "<item name=\"isUseGbox\"/>", First = Boxes("A3", "Coin:2", "CR") },
        ["a blizzard"] = On(Empty, On<BlizzardMasterSoul>(3, 3, "startStrength=4", "maxStrength=5")),
        ["men and frogs"] = new TestLevel { Seeds = "7", Cells = Empty, Moves = 200, Goals = "Build_A9=99", First = "A1 B1 A1 C1 A1 A2 B1 A1 A1 B1 A2 A1 C1 A1 A1 B1 A2 A2 A1 $R(60, CRx:0, LTx:0)" },
        ["frogs on a belt"] = new TestLevel { Seeds = "7", Cells = Empty, Field = Belt, Moves = 200, Goals = "Build_A9=99", First = "A1 C1 A1 C1 A1 A2 A1 A1 A1 C1 A2 A1 C1 A1 A1 A1 A2 A2 A1 $R(60, CRx:0, LTx:0)" },
    };

    public static TheoryData<string, bool> Games
    {
        get
        {
            TheoryData<string, bool> games = [];
            foreach (string name in s_levels.Keys.Concat(Enumerable.Range(1, 15).Select(static level => $"Level_{level}_1")))
            {
                games.Add(name, false);
                games.Add(name, true);
            }
            return games;
        }
    }

    [Theory]
    [MemberData(nameof(Games))]
    public void The_same_moves_end_in_the_same_game(string name, bool isHasty)
    {
        (string level, List<PlayedMove> moves, List<string> seen) = PlayAlone(name);
        using DrawnBoard shown = new(level, Prepare);
        DrawnBoard.Field.GetInventoryItems().ForEach(static slot => DrawnBoard.Unlock(slot.CurrentType));
        RandomUtils.SetSeed(5);
        for (int i = 0; i < moves.Count; i++)
        {
            shown.Game.Until(() => TwoGames.IsReady(DrawnBoard.Field, moves[i]), 20);
            TwoGames.Do(DrawnBoard.Field, moves[i]);
            if (seen[i].Contains("status Failed", StringComparison.Ordinal) && seen[i].Contains("floats True", StringComparison.Ordinal))
            {
                // On the screen the last piece lands by itself.
                break;
            }
            if (!isHasty || i % 10 == 9 || i == moves.Count - 1)
            {
                shown.Game.Seconds(16);
                string now = TwoGames.Describe(DrawnBoard.Field);
                if (seen[i] != now)
                {
                    Assert.Fail($"after {i}: {string.Join(' ', moves.Take(i + 1))}\n--- alone\n{(i > 0 ? seen[i - 1] : "")}\n->\n{seen[i]}\n--- shown\n{now}");
                }
            }
        }
    }

    private static string Boxes(params string[] gifts) =>
        string.Concat(Enumerable.Repeat(string.Concat(gifts.Select(static gift => $"A1 $M(G1, 1, {gift}) ")), 12)) + "A1 A2 A1 A1 A2 A3 A1 A1";

    private static TestLevel Gifts(params string[] gifts) =>
        new() { Seeds = "7", Cells = Empty, Moves = 200, Goals = "Build_A9=99", More = "<item name=\"isUseGbox\"/>", First = Boxes(gifts) };

    private static TestLevel On(string cells, string souls) =>
        new() { Seeds = "7", Cells = cells, Field = souls, Moves = 200, Goals = "Build_A9=99", First = "A1 A2 A1 A1 A3 A1 A2 A1 A1 A1 A2 A2 A1 A1 A3 A1 A1 A2 A1 A1 $R(100, CRx:0, LTx:0)" };

    /// <summary>What merges drop by chance is left out, and every booster is at hand.</summary>
    private static void Prepare()
    {
        foreach (ResourceDropProbabilityDef drops in GameData.Instanse.ResourceDrops)
        {
            drops.Variants.Clear();
        }
        foreach (CurrencyType booster in BoostersUtils.GetBoostersForGameboardInventory())
        {
            CurrencyHelper.AddResource(booster, 3, "test", false);
        }
    }

    private static (string Level, List<PlayedMove> Moves, List<string> Seen) PlayAlone(string name)
    {
        using HeadlessGame game = new();
        InstalledPacks.OpenAll("hd");
        ResourceTables.Load();
        LevelsController.ChangeLevelsEngine(typeof(EnglandLevelsControllerEngine), false, false);
        GameManager.Instance.CurrentLevel = LevelsController.Instance.GetLevelById("4");
        GameManager.Instance.CurrentStage = 1;
        Prepare();
        string level = s_levels.GetValueOrDefault(name)?.ToString() ?? CipherUtility.Decrypt(Library.Current.Text(name)!);
        HeadlessBoard play = new("Level_4_1", () => LevelConfig.Load("Level_4_1", level), withBoosterSlots: true, withBasket: true);
        RandomUtils.SetSeed(5);
        Random chance = new(3);
        List<PlayedMove> moves = [];
        List<string> seen = [];
        bool isOver = false;
        EventDispatcher.Instance.AddListener<GameOverEvent>(_ => isOver = true);
        while (!isOver && moves.Count < MostMoves && TwoGames.Choose(play.Board, chance) is { } move)
        {
            moves.Add(move);
            TwoGames.Do(play.Board, move);
            seen.Add(TwoGames.Describe(play.Board));
        }
        return (level, moves, seen);
    }
}
