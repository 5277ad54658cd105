using System.Globalization;
using Config;
using Tarnwick.Core;

namespace TavinWendle;

// Reading a level file. It also starts the goals of the level and fixes the random numbers of the attempt.
public partial class LevelConfig
{
    private const int MaxSeed = 10000;

    /// <summary>Marks that the level may choose its seed.</summary>
    private const int SeedByLevel = -2;

    private const string DefaultSecondSequence = "$R(200, CRx:0, LTx:0, A3x:0.5)";
    private const string LevelWithoutWinCoins = "2";

    /// <summary>Loads a level by the name of its file, or from a text.</summary>
    public static LevelConfig Load(string path, string? levelData = null)
    {
        LevelConfig level = new() { FilePath = path.Split('@')[0] };
        string text = string.IsNullOrEmpty(levelData) ? level.GetConfigText(path) ?? throw new FileNotFoundException(level.FilePath) : levelData;
        level.LoadFromResources(text, path);
        return level;
    }

    public static LevelConfig Load(ConfigHandler config, string path)
    {
        LevelConfig level = new() { FilePath = path.Split('@')[0] };
        level.LoadFromConfig(config, path);
        return level;
    }

    public string? GetConfigText(string filePath) => ConfigsCache.Instance.GetFileText(filePath, isDecrypt: true);

    public void LoadFromResources(string text, string resourcePath)
    {
        FilePath = resourcePath.Split('@')[0];
        ConfigHandler config = new(encoded: false, AutoSaveMode.Disabled);
        if (!config.LoadFromString(text))
        {
            throw new InvalidDataException($"{FilePath} can't be read");
        }
        LoadFromConfig(config, resourcePath);
    }

    public void LoadFromConfig(ConfigHandler config, string resourcePath)
    {
        Container level = config.Data;
        IsUseGbox = level.IsValueExists("isUseGbox");
        ChooseSeed(level);
        ReadGrids(level);
        ReadSouls(level);
        ReadBosses(level);
        AutoFillPercent = level.GetValue("autoFillPercent", 0);
        StartMissions(level);
        ReadSequences(level, resourcePath);

        IsSideQuest = level.GetValue("isSideQuest", false);
        IsMainLine = !IsSideQuest;
        LevelType = FindLevelType();
        LevelUtils.GetLevelAndStageFromFileName(FilePath, out string? id, out int stage);
        Id = id ?? "";
        Stage = stage;
        ReadRewards(level);
        ReadHelp(level);
        Complexity = level.GetValue("complexity", 0);
        if (Complexity is < 0 or > 3)
        {
            throw new FormatException("Complexity {0} is not allowed! Please use values: '0' (not set), '1' (easy), '2' (medium), '3' (hard) or just skip 'complexity' node in level config to use default value (0).");
        }
        ReadSpecialEvent(level);
    }

    /// <summary>The level may name one seed for each attempt, so that its board and pieces come again.</summary>
    private void ChooseSeed(Container level)
    {
        Seeds.Clear();
        if (level.IsValueExists("dropSequence/seeds"))
        {
            Seeds.AddRange(ReadIntegers(level.GetValue<string>("dropSequence/seeds")));
        }
        if (ScenesManager.Instance.CurrentScene is not (Scenes.Game or Scenes.Unknown))
        {
            ShowNextAttempt();
            return;
        }
        if (!RunningGame.HasSingle<GameManager>() || GameManager.Instance is not { CurrentLevel: { } current } course)
        {
            return;
        }
        int attempts = LevelsControllerEngine.GetStageData(current, course.CurrentStage)?.Attempts ?? 0;
        int seed = RandomUtils.GetSeed() > 0 ? RandomUtils.GetSeed() : RandomUtils.IntRangeRandom(0, MaxSeed);
        if (RandomUtils.GetSeed() == SeedByLevel && Seeds.Count > attempts)
        {
            seed = Seeds[attempts];
        }
        RandomUtils.SetSeed(seed);
    }

    /// <summary>The picture of a level on the map shows the pieces with which the next attempt will begin.</summary>
    private void ShowNextAttempt()
    {
        if (Seeds.Count > 0
            && LevelUtils.GetLevelAndStageFromFileName(FilePath, out string? id, out int stage)
            && LevelsController.Instance.GetLevelById(id) is { } level
            && LevelsControllerEngine.GetStageData(level, stage)?.Attempts is { } attempts && attempts < Seeds.Count)
        {
            RandomUtils.SetSeed(Seeds[attempts]);
        }
    }

    private void ReadBosses(Container level)
    {
        if (level.IsValueExists("field/building"))
        {
            GameBoardBuildingDef = new GameBoardBuildingDef(level.GetValue<Container>("field/building"));
        }
        if (level.IsValueExists("cellsKiller"))
        {
            CellsKillerDef = CellsKillerDef.Create(level.GetValue<Container>("cellsKiller"));
        }
        if (level.IsValueExists("blackKnight"))
        {
            Container knight = level.GetValue<Container>("blackKnight");
            BlackKnightDef = BlackKnightDef.Create(knight);
            List<PiecesWeight> weights = [.. knight.GetValue<Container>("weights").ValuesAsList.Cast<PieceWeightValue>().Select(static item => item.GetValue())];
            BlackKnightDef.PiecesWeightManager = new PiecesWeightManager();
            BlackKnightDef.PiecesWeightManager.Init(weights);
        }
    }

    private void StartMissions(Container level)
    {
        MissionController missions = GameManager.Instance.MissionController;
        if (level.IsValueExists("missions"))
        {
            missions.EndAllMissions();
            ReadMissions(level.GetValue<Container>("missions")).ForEach(missions.StartMission);
        }
        GameBoardBuildingDef?.Missions.ForEach(missions.StartMission);
    }

    private void ReadSequences(Container level, string resourcePath)
    {
        FirstDropSequence = ReadText(level, "dropSequence/first") ?? ReadText(level, "pieceDropSequence");
        SecondDropSequence = ReadText(level, "dropSequence/second") ?? DefaultSecondSequence;
        DropSequenceSwitch = Array.ConvertAll(Words(ReadText(level, "dropSequence/switch")), static word => word.Split(':') switch
        {
            [string move, string length] => new DropSequenceSwitch(ParseInt(move), ParseInt(length)),
            _ => new DropSequenceSwitch(ParseInt(word), int.MaxValue),
        });
        CustomDropWeights = ReadWeights(level, "dropSequence/weights", resourcePath);
        BoxWeights = ReadWeights(level, "dropSequence/boxWeights", resourcePath);
    }

    private LevelType FindLevelType() => this switch
    {
        { BlackKnightDef: not null } => LevelType.BlackKnight,
        _ when GameManager.Instance.MissionController.GetCurrentCollectMission() is not null => LevelType.Collect,
        { CellsKillerDef: not null } => LevelType.Sheriff,
        _ => LevelType.Default,
    };

    /// <summary>
    /// What the file names, then coins: more for later stages, and one step more beside the main line.
    /// </summary>
    private void ReadRewards(Container level)
    {
        if (!level.IsValueExists("reward"))
        {
            return;
        }
        foreach ((string currency, int amount) in level.GetValue<Container>("reward").ValuesAsDictionary<int>()!)
        {
            Rewards.Add(new Price(EnumUtils.ParseEnum<CurrencyType>(currency), amount));
        }
        if (Id != LevelWithoutWinCoins || Stage != 1)
        {
            int tier = IsMainLine && LevelType != LevelType.Collect ? Stage - 1 : Stage;
            Rewards.Add(new Price(CurrencyType.Coin, GameData.Instanse.WinTier[tier]));
        }
    }

    private void ReadSpecialEvent(Container level)
    {
        if (!level.IsValueExists("specialevent"))
        {
            return;
        }
        Container part = level.GetValue<Container>("specialevent");
        SpecialEventDef = new SpecialEventDef { Pivot = part.GetValue("pivot", Vector2.Zero) };
        if (part.IsValueExists("missions"))
        {
            SpecialEventDef.CurrentMissions.AddRange(ReadMissions(part.GetValue<Container>("missions")));
        }
    }

    private static List<Mission> ReadMissions(Container missions) => [.. missions.ValuesAsList.Cast<MissionValue>().Select(static item => item.GetValue())];

    private static RandomPieceWeightModifier[] ReadWeights(Container level, string key, string resourcePath)
    {
        if (ReadText(level, key) is not { } text)
        {
            return [];
        }
        ParseWeights(resourcePath, text, out RandomPieceWeightModifier[] weights);
        return weights;
    }

    private static string? ReadText(Container level, string key) => level.IsValueExists(key) ? level.GetValue<string>(key) : null;

    private static string[] Words(string? text) => text?.Split(' ', StringSplitOptions.RemoveEmptyEntries) ?? [];

    /// <summary>The whole numbers in a text; other words are skipped.</summary>
    private static IEnumerable<int> ReadIntegers(string? text) => Words(text)
        .Where(static word => int.TryParse(word, NumberStyles.Integer, CultureInfo.InvariantCulture, out _))
        .Select(ParseInt);

    private static int ParseInt(string text) => int.Parse(text, CultureInfo.InvariantCulture);
}
