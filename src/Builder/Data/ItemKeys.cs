namespace TavinWendle.Builder;

/// <summary>
/// The type that each key of levels and other data has, wherever it stands. What is read as one type must never be stored
/// as another.
/// </summary>
internal static class ItemKeys
{
    private const string Whole = """
        complexity autoFillPercent moves keysCount layerIndex durability spawnStepIndex sawCoef startStrength defaultStrength maxStrength
        remainingMovesWhenHighlight countOfCellsToKill movesToAdd maxCountOfPiecesToBurn delayBeforeAction buffDuration
        targetDuration remainMoves targetAmountToDefuse ClientUpdatesCheckTime ForcedUpdatesCheckTime
        MinDelayBeetweenUploads MinDelayBeetweenDownloads MinDelayBeforeCheckOnForeground
        StartState CurrencyAmount BonusAmount CoinValueLevelUp
        """;

    private const string Text = """
        first second switch weights boxWeights seeds pieceDropSequence attempts allowedTypes mode targetPieceType iceBlock iceWeights
        Host AppId Android CdnUrl LocalHost RemoteHost UnlockLevel CurrencyType StateType BonusType
        """;

    private static readonly Dictionary<string, string> s_types = Table(
        ("Config.IntValue", Whole),
        ("Config.StringValue", Text),
        ("Config.BoolValue", "isUseGbox isSideQuest isGrown isNeedToFly IsAutoUpgradeState"),
        ("Config.FloatValue", "UpgradeDelay"),
        ("Config.Vector2Value", "pivot targetPosition targetOffset"),
        ("Config.CellPointValue", "countOfAffectedHighlevelPieces toPoint"),
        ("Config.PieceTypeValue", "rewardItem pieceType"),
        ("Config.PriceValue", "cargo reward"),
        ("Config.TypeValue", "type"));

    /// <summary>Containers whose keys are names of currencies or goals, with whole numbers.</summary>
    private static readonly HashSet<string> s_ofNumbers = ["reward", "rewardResources", "fantomHint/missions"];

    private static readonly string[] s_ofSouls = ["missions", "rewardResources"];

    /// <summary>The elements that each element may hold, without the cell or number behind their names. All others hold none.</summary>
    private static readonly Dictionary<string, string[]> s_parts = new()
    {
        ["level"] = ["field", "missions", "reward", "dropSequence", "upsell", "fantomHint", "cellsKiller", "specialevent", "blackKnight"],
        ["field"] = ["cells", "modifiers", "carousel", "soul", "soulgroup", "building"],
        ["soul"] = s_ofSouls,
        ["building"] = ["missions"],
        ["specialevent"] = ["missions"],
        ["fantomHint"] = ["missions"],
        ["blackKnight"] = ["weights"],
        ["config"] = ["BackendSettings", "StoreLinks", "BundlesSettings", "SocialSettings", "UpdatesSettings", "SyncSettings"],
    };

    public static IEnumerable<string> Names => s_types.Keys;

    /// <summary>The elements that may stand there; nothing where each has a name of its own.</summary>
    public static string[]? PartsOf(string outer, string container) => (outer, container) switch
    {
        ("field", "soulgroup") or (_, "weights") => null,
        ("soulgroup", _) => s_ofSouls,
        _ => s_parts.GetValueOrDefault(container, []),
    };

    /// <summary>The class of the value, by the names of its container, of the one around that, and its own.</summary>
    public static string? TypeOf(string outer, string container, string key) =>
        s_ofNumbers.Contains(container) || s_ofNumbers.Contains($"{outer}/{container}") ? "Config.IntValue" : s_types.GetValueOrDefault(key);

    private static Dictionary<string, string> Table(params (string Type, string Keys)[] rows) =>
        rows.SelectMany(static row => row.Keys.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries).Select(key => (key, row.Type)))
            .ToDictionary(static pair => pair.key, static pair => pair.Type);
}
