namespace TavinWendle;

/// <summary>
/// Lights the levels that give stones, what the monument of the map needs, or the energy of an event. Only one of the
/// three is lit at a time.
/// </summary>
public sealed class SpecialLevelsHighlighter : LevelsHighlighter
{
    /// <summary>A map that opens with this tag lights the levels that give energy.</summary>
    public const string EnergyTag = "HighlightSpecialEventLevels";

    private const float UntilLight = 0.1f;
    private const float UntilInput = 0.4f;

    private readonly Dictionary<CurrencyType, List<LevelDef>> m_cache = [];
    private CurrencyType m_specialBuildingCurrency;

    private CurrencyType[] Currencies => [CurrencyType.SpecialStone, CurrencyType.InfiniteGameEnergy, m_specialBuildingCurrency];

    /// <summary>Energy may also wait in levels that are won.</summary>
    private bool IsAllowHighlightCompletedStagesForCurrentCurrency => CurrencyToHighlight == CurrencyType.InfiniteGameEnergy;

    /// <summary>Later stages of the first land open with one of its levels.</summary>
    public static bool AreStagesClosed => ScenesManager.Instance.GetCurrentMapScene() == Scenes.MapEngland
        && !LevelsController.Instance.IsStageCompleted(LevelsController.STAGES_UNLOCK_LEVEL, 1);

    /// <summary>
    /// Adds where there is more of what somebody lacks: in the first level that can be lit or, if these have paid all theirs, behind the next one to win.
    /// </summary>
    /// <param name="need">What is said before it.</param>
    public static string TellWhereMoreIs(CurrencyType currency, string need)
    {
        List<LevelDef> paying = FindPaying(currency);
        if (FindFirstOpen(currency, paying) is { } open)
        {
            return string.Format(Translate("map.more.here"), need, LevelUtils.GetUserFriendlyLevelName(open.Id, open.Stage));
        }
        if (paying.Find(static level => !LevelsController.Instance.IsStageCompleted(level.Id, 1)).Id is { } next)
        {
            return string.Format(Translate("map.more.ahead"), need, LevelUtils.GetLevelIdWithoutWorld(next));
        }
        return currency == CurrencyType.SpecialStone && AreStagesClosed
            ? string.Format(Translate("map.more.stages"), need, LevelsController.STAGES_UNLOCK_LEVEL)
            : need;
    }

    /// <summary>A second time, the camera only goes there again. Whatever the player has asked for before is over.</summary>
    public void Highlight(CurrencyType currencyType)
    {
        MapController.Instance?.AskedFor = null;
        if (currencyType == CurrencyToHighlight)
        {
            CameraFocus();
            return;
        }
        InitLevelsList(currencyType);
        Perform(Light(currencyType));
    }

    /// <param name="clearCache">The levels themselves may have changed.</param>
    public void ClearAllHighlight(bool clearCache)
    {
        Array.ForEach(Currencies, ClearHighlightForCurrency);
        CurrencyToHighlight = CurrencyType.Unknown;
        Found = [];
        if (clearCache)
        {
            m_cache.Clear();
        }
    }

    public bool IsLevelHighlightedNow(string levelId, CurrencyType currency, out int stage)
    {
        stage = currency == CurrencyToHighlight ? Found.Find(level => level.Id == levelId).Stage : 0;
        return stage > 0;
    }

    /// <summary>Whether the levels with energy are still those that were found.</summary>
    public bool ValidateInfiniteEnergyCache()
    {
        if (!m_cache.TryGetValue(CurrencyType.InfiniteGameEnergy, out List<LevelDef>? known) || LevelFrom.Length == 0)
        {
            return true;
        }
        List<LevelDef> now = LevelsController.Instance.GetLevelsWithReward(CurrencyType.InfiniteGameEnergy, LevelFrom, LevelTo, false);
        return now.Count == known.Count && known.TrueForAll(now.Contains);
    }

    protected override bool IsAskedFor => CurrencyToHighlight != CurrencyType.InfiniteGameEnergy;

    protected override void InitLevelsList(bool unlockedStagesOnly)
    {
        if (CurrencyToHighlight == CurrencyType.Unknown || Found.Count > 0)
        {
            return;
        }
        base.InitLevelsList(unlockedStagesOnly);
        if (CurrencyToHighlight == CurrencyType.SpecialStone && AreStagesClosed)
        {
            foreach (LevelDef later in Found.FindAll(static level => level.Stage != 1))
            {
                Found.Remove(later);
            }
        }
    }

    protected override void ClearSpecialHighlight()
    {
    }

    private static List<LevelDef> FindPaying(CurrencyType currency)
    {
        LevelsControllerEngine levels = LevelsController.Instance;
        bool onlyFirstStages = currency == CurrencyType.SpecialStone && AreStagesClosed;
        return levels.GetLevelsWithReward(currency, levels.GetFirstLevelIndex, levels.GetLastLevelIndex, unlockedStagesOnly: false)
            .FindAll(level => !onlyFirstStages
                || (level.Stage == 1 && LevelUtils.CompareLevelsPositions(level.Id, LevelsController.STAGES_UNLOCK_LEVEL, LevelComparsionResult.BeforeOrSame)));
    }

    /// <summary>The one to which the camera goes once they are lit. For stones it can be played at once.</summary>
    private static LevelDef? FindFirstOpen(CurrencyType currency, List<LevelDef> paying)
    {
        int first = paying.FindIndex(level => MayBeLit(level, allowCompletedStages: false)
            && (currency != CurrencyType.SpecialStone || LevelsController.Instance.IsStageUnlocked(level.Id, level.Stage)));
        return first < 0 ? null : paying[first];
    }

    private void InitLevelsList(CurrencyType currency)
    {
        if (LevelFrom.Length == 0)
        {
            LevelsControllerEngine levels = LevelsController.Instance;
            ChangeFromAndToLevels(levels.GetFirstLevelIndex, levels.GetLastUnlockedLevelId());
            m_specialBuildingCurrency = MapController.Instance?.SpecialBuildingController?.CurrencyType ?? CurrencyType.Unknown;
        }
        Array.ForEach([.. Currencies.Where(other => other != currency)], ClearHighlightForCurrency);
        CurrencyToHighlight = currency;
        Found = m_cache.GetValueOrDefault(currency, []);
        InitLevelsList(unlockedStagesOnly: currency == CurrencyType.SpecialStone);
        m_cache[currency] = Found;
    }

    private IEnumerable<Wait> Light(CurrencyType currency)
    {
        using (this.HoldInput())
        {
            yield return Wait.Seconds(UntilLight);
            if (CurrencyToHighlight == CurrencyType.Unknown)
            {
                // A story has lit its own levels meanwhile.
                InitLevelsList(currency);
            }
            if (CurrencyToHighlight != currency)
            {
                Log.Error($"{currency} was to be lit, but {CurrencyToHighlight} is");
            }
            LevelDef? focus = GetLevelToFocusOnHighlight();
            Highlight(animated: true, noScroll: false, inverseOrder: true, allowCancelBulbForLastUnlockedLevel: false,
                IsAllowHighlightCompletedStagesForCurrentCurrency, focus);
            yield return Wait.Seconds(UntilInput);
        }
    }

    private void ClearHighlightForCurrency(CurrencyType currency)
    {
        if (!m_cache.TryGetValue(currency, out List<LevelDef>? levels))
        {
            return;
        }
        (CurrencyType now, List<LevelDef> found) = (CurrencyToHighlight, Found);
        (CurrencyToHighlight, Found) = (currency, levels);
        ClearHighlight(animated: false, currency);
        (CurrencyToHighlight, Found) = (now, found);
    }

    private void CameraFocus()
    {
        LevelDef? focus = GetLevelToFocusOnHighlight();
        LevelUtils.UpdateLevelsHighlight(Found, clearHighlight: false, allowScroll: true, disableAnimation: false, inverseOrder: true,
            IsAllowHighlightCompletedStagesForCurrentCurrency, focus, IsAskedFor);
    }

    /// <summary>For energy, the easiest level; the first of several. None if one of them is unknown.</summary>
    private LevelDef? GetLevelToFocusOnHighlight()
    {
        if (CurrencyToHighlight != CurrencyType.InfiniteGameEnergy)
        {
            return null;
        }
        if (Found.Count == 0)
        {
            return null;
        }
        if (Found.Count == 1)
        {
            return Found[0];
        }
        int world = MapUtils.GetMapInfo(ScenesManager.Instance.GetCurrentMapScene())?.Index ?? 0;
        List<LevelMedaData> known = LevelsMeta.LoadLevelMetaDataForWorldFromCache(world);
        (LevelDef? easiest, int least) = (null, int.MaxValue);
        foreach (LevelDef level in Found)
        {
            if (known.Find(data => data.LevelName == LevelUtils.GetLevelFileName(level.Id, level.Stage)) is not { Complexity: var complexity })
            {
                Log.Error($"nothing is known about level {level}");
                return null;
            }
            if (complexity == (int)LevelComplexity.Easy)
            {
                return level;
            }
            (easiest, least) = complexity < least ? (level, complexity) : (easiest, least);
        }
        return easiest;
    }
}
