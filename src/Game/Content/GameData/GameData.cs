using System.Reflection;

namespace TavinWendle;

/// <summary>
/// All balance values of the game: prices, lives, scores, drops, events. A designer writes them in content/tables/GameData.xml,
/// and an update may replace them. Read once, then never changed.
/// </summary>
public sealed partial class GameData : IRemembersProgress
{
    private const string DocumentName = "GameData";

    [ReadLater] public int InstantMovesCount { get; set; }
    [ReadLater] public int InstantMovesPrice { get; set; }
    [ReadLater] public int InstantSherifMovesPrice { get; set; }
    [ReadLater] public int InstantBombPrice { get; set; }
    [ReadLater] public int MerryBandPointCount { get; set; }
    [ReadLater] public int MerryBandPointPrice { get; set; }
    [ReadLater] public int MerryBandPointsStart { get; set; }
    [ReadLater] public int MerryBandPointGift { get; set; }
    [ReadLater] public int LoginBonus { get; set; }
    [ReadLater] public int ShareBonus { get; set; }
    [ReadLater] public int FreeEventEnergy { get; set; }
    [ReadLater] public float PhantomCrystalSalePercent { get; set; }
    [ReadLater] public float UpSellSalePercent { get; set; }

    /// <summary>Coins for each piece beyond three in one merge.</summary>
    [ReadLater] public float ComboMatchBonus { get; set; }

    [ReadLater] public int LifesMaxCount { get; set; }
    [ReadLater] public int LifesStartCount { get; set; }

    /// <summary>Seconds without hearts for a new player.</summary>
    [ReadLater] public int LifesStartInfiniteTime { get; set; }

    /// <summary>Seconds until a life comes back.</summary>
    [ReadLater] public int LifesRestoreTime { get; set; }

    [ReadLater] public int InfiniteGameRemoveCount { get; set; }
    [ReadLater] public int InfiniteGameRemovePrice { get; set; }
    [ReadLater] public int InfiniteGameEnergyMaxCount { get; set; }
    [ReadLater] public int InfiniteGameEnergyDailyBonus { get; set; }
    public SocialSettingsData SocialSettingsData { get; set; } = new();
    public AchievementsData AchievementsData { get; set; } = new();
    public List<ProductData> Products { get; set; } = [];
    public List<PackData> Packs { get; set; } = [];
    public List<ProductData> Offers { get; set; } = [];

    /// <summary>Coins for a won level by its tier.</summary>
    [ReadLater] public List<int> WinTier { get; set; } = [];

    public List<PriceContainerData> QuestsPrices { get; set; } = [];
    public List<ResourceDropProbabilityDef> ResourceDrops { get; set; } = [];
    public List<PieceScoreData> PieceScores { get; set; } = [];
    public List<MatchBonusData> SuperMatchBonuses { get; set; } = [];
    public List<SpecialBuildingData> SpecialBuildingDatas { get; set; } = [];
    public List<RandomPieceWeight> RandomPieceWeightDatas { get; set; } = [];
    public List<UpSellData> UpSells { get; set; } = [];
    public AbTestDef? AbTest { get; set; }
    public List<SpecialEventData> SpecialEvents { get; set; } = [];

    /// <summary>How often the whole row of events comes; after the last one follows the first again.</summary>
    [ReadLater] public int SpecialEventRounds { get; set; }

    public List<DailyBonusData> DailyBonusDatas { get; set; } = [];

    /// <summary>Energy of the event game for a won level by its complexity.</summary>
    [ReadLater] public List<int> InfiniteGameEnergyRewardForLevelComplexity { get; set; } = [];

    public List<PiggyData> PiggyBank { get; set; } = [];
    public List<SharingDef> SharingData { get; set; } = [];
    public string InviteUrl { get; set; } = "";
    public AdData AdData { get; set; } = new();

    public static GameData Instanse
    {
        get
        {
            if (!RunningGame.HasSingle<GameData>())
            {
                RunningGame.SetSingle(Load());
            }
            return RunningGame.Single<GameData>();
        }
    }

    /// <summary>Forgets the document, so that the next question reads it again.</summary>
    public static void Destroy() => RunningGame.ForgetSingle<GameData>();

    void IRemembersProgress.Forget() => Destroy();

    /// <summary>The newest document that can be read. A damaged update must not keep the game from starting.</summary>
    public static GameData Load()
    {
        string? text = ConfigsCache.Instance.GetFileText(DocumentName, isDecrypt: true);
        if (text is not null)
        {
            try
            {
                return WithAllRounds(WithoutFaultyEvents(Parse(text)));
            }
            catch (Exception error) when (error is System.Xml.XmlException or FormatException or ArgumentException or OverflowException)
            {
                Log.Warning($"the balance document can't be read, so the built-in one is used: {error.Message}", DocumentName);
            }
        }
        return WithAllRounds(Parse(BuiltIn()));
    }

    public static GameData Parse(string text)
    {
        GameData data = text.DeserializeObject<GameData>();
        data.SuperMatchBonuses.Sort(static (one, other) => one.MatchCount.CompareTo(other.MatchCount));
        data = GameDataParser.ReadMetaFile(text, data);
        return data;
    }

    /// <summary>The builder refuses them, but an update may bring some.</summary>
    private static GameData WithoutFaultyEvents(GameData data)
    {
        data.SpecialEvents.RemoveAll(static happening =>
        {
            string? fault = happening.FindFault();
            if (fault is not null)
            {
                Log.Warning($"{fault}, so it is left out", DocumentName);
            }
            return fault is not null;
        });
        return data;
    }

    /// <summary>The events go on in the rhythm of the document. Each has a name of its own, since the progress keeps it.</summary>
    private static GameData WithAllRounds(GameData data)
    {
        if (data.SpecialEvents is [var first, var second, .., var last])
        {
            TimeSpan round = last.FromDate - first.FromDate + (second.FromDate - first.FromDate);
            data.SpecialEvents.AddRange(Enumerable.Range(2, Math.Max(0, data.SpecialEventRounds - 1))
                .SelectMany(number => data.SpecialEvents.Select(happening => happening.Again(number, round * (number - 1)))).ToArray());
        }
        return data;
    }

    /// <summary>The document that the program itself carries.</summary>
    private static string BuiltIn()
    {
        using Stream stream = Assembly.GetExecutingAssembly().GetManifestResourceStream(DocumentName)!;
        using StreamReader reader = new(stream);
        return reader.ReadToEnd();
    }
}
