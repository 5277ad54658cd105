using System.Text.RegularExpressions;
using static TavinWendle.Tests.Board.Souls.SoulItems;

namespace TavinWendle.Tests.Board;

/// <summary>A level of the event can be left after any move. Who comes back plays the same game as who never left.</summary>
public class SavedGameTests
{
    private const string Name = "Level_w0-0_1";
    private const string Pieces = "A1 A2 A1 A1 A3 A1 A2 A1 A1 A1 A2 A2 A1 A1 A3 A1 A1 A2 A1 A1 A1 A2 A3 A1 A1 A2 A2 A1 A1 A1 A3 A1 A2 A1 A1 A2 A1 A1 A2 A3 A1 A1 A1 A2 A2 A1 A1 A3 A1 A1";
    private const string Empty = "00 00 00 00 00 / 00 00 00 00 00 / 00 00 00 00 00 / 00 00 00 00 00 / 00 00 00 00 00";

    private static readonly Dictionary<string, TestLevel> s_levels = new()
    {
        ["an empty board"] = On(Empty, ""),
        ["blockers"] = On("E2 00 00 00 E3 / 00 00 00 00 00 / E4 00 00 00 00 / 00 00 00 00 00 / E3 00 00 00 E2",
            Wall(0, 4, 3) + Ice(4, 4, 2, PieceType.A2) + Sprout(0, 2, 3) + Ice(0, 0, 3, PieceType.A3) + Wall(4, 0, 2)),
        ["bombs, fire and cargo"] = On("TB 00 A1 00 A1 / 00 00 00 00 00 / A2 00 A1 00 A2 / 00 00 00 00 00 / A1 00 00 00 TB",
            Bomb(0, 4, 40, PieceType.A2, 2) + Bomb(4, 0, 50, PieceType.A3, 2) + Cargo(2, 2, new Price(CurrencyType.Wood, 5)) + On<FireBuffSoul>(2, 4, "targetDuration=3")),
        ["a blizzard and a swamp"] = On(Empty, On<BlizzardMasterSoul>(3, 3, "startStrength=4", "maxStrength=5") + Swamp(0, 0, 2, 3)),
    };

    public static TheoryData<string> Levels => [.. s_levels.Keys];

    [Theory]
    [MemberData(nameof(Levels))]
    public void Who_comes_back_plays_the_same_game(string name)
    {
        List<PlayedMove> moves = [];
        List<string> seen = [];
        Play(name, moves.Add, seen, null);

        List<string> after = [];
        Play(name, null, after, moves);

        for (int i = 0; i < moves.Count; i++)
        {
            if (seen[i] != after[i])
            {
                Assert.Fail($"after {i}: {string.Join(' ', moves.Take(i + 1))}\n--- stayed\n{(i > 0 ? seen[i - 1] : "")}\n->\n{seen[i]}\n--- came back\n{after[i]}");
            }
        }
    }

    /// <summary>John has lifted a manor, and then the mirror has copied another piece: the manor waits behind the copy. Videos have given two mirrors.</summary>
    [Fact]
    public void Who_comes_back_finds_what_boosters_have_left_to_him()
    {
        using HeadlessGame game = Open(On("A5 00 00 / 00 00 00 / A4 00 00", ""));
        CurrencyHelper.AddResource(CurrencyType.VazaJohn, 1, null, false);
        CurrencyHelper.AddResource(CurrencyType.BoosterClonePiece, 1, null, false);
        HeadlessBoard play = Begin();
        InventoryItem mirror = play.Board.GetInventoryItem(CurrencyType.BoosterClonePiece)!;
        play.UseBooster(play.Board.GetInventoryItem(CurrencyType.VazaJohn)!, new CellPoint(0, 2));
        play.UseBooster(mirror, new CellPoint(0, 0));
        mirror.IsFree = true;
        mirror.AdditionalFreeBooster = true;

        LeaveAndComeBack(game, ref play);
        Assert.Equal([PieceType.A4, PieceType.A5], play.Queue.Take(2));
        Assert.True(play.Board.GetInventoryItem(CurrencyType.BoosterClonePiece) is { IsFree: true, AdditionalFreeBooster: true });
        play.PlaceNext(new CellPoint(1, 1));
        Assert.Equal(0, GameManager.Instance.MissionController.GetCurrentMovesLimitMission()!.CurrentValue);
    }

    /// <summary>John (J) lifts, the mirror (M) copies, a piece is laid (N) or goes on floating. All that waits comes back in its order, and costs no soup.</summary>
    [Theory]
    [InlineData("J0,2")]
    [InlineData("J0,2 J0,0")]
    [InlineData("N1,1 J0,2 M0,0 J0,0")]
    [InlineData("J0,2 M0,0 N1,1")]
    [InlineData("J0,2 M2,0 N1,0")]
    public void What_waits_behind_the_stump_comes_back_as_it_was(string moves)
    {
        using HeadlessGame game = Open(On("A5 00 00 / 00 00 00 / A4 00 A4", ""));
        CurrencyHelper.AddResource(CurrencyType.VazaJohn, 3, null, false);
        CurrencyHelper.AddResource(CurrencyType.BoosterClonePiece, 3, null, false);
        HeadlessBoard play = Begin();
        foreach (string move in moves.Split(' '))
        {
            CellPoint cell = new(move[1] - '0', move[3] - '0');
            Assert.True(move[0] == 'N' ? play.PlaceNext(cell) : play.UseBooster(play.Board.GetInventoryItem(move[0] == 'J' ? CurrencyType.VazaJohn : CurrencyType.BoosterClonePiece)!, cell));
        }
        string waiting = Describe();
        for (int i = 0; i < 2; i++)
        {
            LeaveAndComeBack(game, ref play);
            Assert.Equal(waiting, Describe());
        }

        string Describe() => string.Join(' ', play.Board.Respawn!.Sequence.Select(static entry => (entry.PieceType, entry.PieceSoul))
            .Prepend((play.Next, play.Board.Souls.GetValueOrDefault(PieceDragSource.Respawn)))
            .Skip(play.Board.IsLevitationOnLastStep ? 1 : 0).Take(12)
            .Select(static piece => $"{piece.Item1}{(piece.Item2?.IsMovedByJohn == true ? "J" : "")}{(piece.Item2?.IsUseBoosterClonePiece == true ? "M" : "")}"));
    }

    /// <summary>Then the game is killed: after the mirror has worked, and after its copy was laid, which costs nothing.</summary>
    [Fact]
    public void What_a_booster_has_done_is_saved_by_itself()
    {
        using HeadlessGame game = Open(On("A5 00 00 / 00 00 00 / A4 00 00", ""));
        Config.UserManager.SetDefaultFilePathAndLoad();
        CurrencyHelper.AddResource(CurrencyType.BoosterClonePiece, 1, null, false);
        HeadlessBoard play = Begin();
        game.Seconds(2);
        play.UseBooster(play.Board.GetInventoryItem(CurrencyType.BoosterClonePiece)!, new CellPoint(0, 0));
        Assert.Equal((0, PieceType.A4, PieceType.Free), ReadStored());
        play.PlaceNext(new CellPoint(2, 0));
        game.Seconds(2);
        Assert.Equal((0, PieceType.A1, PieceType.A4), ReadStored());

        static (int Mirrors, PieceType Next, PieceType Laid) ReadStored()
        {
            Config.Container stored = new();
            stored.Deserialize(Config.XmlText.Parse(Config.StoredProgress.Text(Config.UserManager.DEFAULT_FILE_PATH)));
            LevelConfigSaveDef? level = LevelSaveJson.Read(stored.GetValue(UMFields.CURRENT_MAP_LEVEL_PROGRESS(Name), ""));
            return (stored.GetValue(UMFields.Balance(CurrencyType.BoosterClonePiece)), level?.SequenceSaveDef!.SequencePart[0] ?? PieceType.None, level?.Fields[0][2, 0] ?? PieceType.None);
        }
    }

    /// <summary>What lands from the move before asks for a saving while a piece is laid. That one has left the row, and isn't on the board yet.</summary>
    [Fact]
    public void No_half_move_is_saved()
    {
        using HeadlessGame game = Open(On("00 00 00 / 00 00 00 / 00 00 00", ""));
        HeadlessBoard play = Begin();
        play.Board.LastStepWhenLevelSaved = -1;
        List<string> saved = [];
        EventDispatcher.Instance.AddListener<LogicStepStopEvent>(_ => Save());
        play.PlaceNext(new CellPoint(0, 0));
        Save();
        Assert.Equal(("", PieceType.A1), (saved[0], LevelSaveJson.Read(saved[1])?.Fields[0][0, 0]));

        void Save()
        {
            LevelUtils.SaveLastMove();
            saved.Add(Config.UserManager.Instance.GetValue(UMFields.CURRENT_MAP_LEVEL_PROGRESS(Name), ""));
        }
    }

    private static TestLevel On(string cells, string souls) =>
        new() { Cells = cells, Field = souls, Moves = 0, MovesTags = "UNLIMITED,NOCLAMP", MovesAction = "None", Goals = "Build_A9=99", First = Pieces, Seeds = "7" };

    private static void Play(string name, Action<PlayedMove>? onMove, List<string> seen, List<PlayedMove>? again)
    {
        using HeadlessGame game = Open(s_levels[name]);
        HeadlessBoard play = Begin();
        Random chance = new(3);
        for (int i = 0; i < (again?.Count ?? 40); i++)
        {
            RandomUtils.SetSeed(i);
            if ((again?[i] ?? TwoGames.Choose(play.Board, chance)) is not { } move)
            {
                break;
            }
            TwoGames.Do(play.Board, move);
            onMove?.Invoke(move);
            // Merges drop their coins by chance.
            seen.Add(Regex.Replace(TwoGames.Describe(play.Board), @"\ncoins \d+| step \d+", ""));
            if (again is not null && !play.Board.IsLevitationOnLastStep)
            {
                LeaveAndComeBack(game, ref play);
            }
        }
    }

    private static HeadlessGame Open(TestLevel level)
    {
        HeadlessGame game = new();
        Library.Current.Add(new OneLevel(Name, CipherUtility.Encrypt(level.ToString())));
        InstalledPacks.OpenAll("hd");
        ResourceTables.Load();
        return game;
    }

    private static void LeaveAndComeBack(HeadlessGame game, ref HeadlessBoard play)
    {
        LevelUtils.SaveCurrentLevelProgress(isForceSave: true);
        LevelUtils.SaveCurrentLevelProgressInternal();
        play.Board.Host.Destroy();
        play.Board.Respawn!.Host.Destroy();
        game.Frame(0);
        GameManager.Reset();
        play = Begin();
    }

    private static HeadlessBoard Begin()
    {
        LevelsController.ChangeLevelsEngine(typeof(InfiniteLevelsControllerEngine), false, false);
        GameManager.Instance.CurrentLevel = LevelsController.Instance.GetFirstLevel();
        GameManager.Instance.CurrentStage = 1;
        return new HeadlessBoard(Name, static () => LevelUtils.LoadLevelProgress(Name, 1), withBoosterSlots: true, withBasket: true);
    }
}
