namespace TavinWendle;

/// <summary>
/// Lights the pins of the levels that give what the object waits for, each with the icon of it: those that pay a currency
/// on a stretch of the road, or a list of levels with an icon of their own.
/// </summary>
[ContentName("Light")]
public class LevelsHighlighter : QuestStatePart
{
    private const float BetweenBubbles = 0.1f;
    private const float LongestWait = 1;

    [Doc("Also when the state begins and while the map loads. Without it, only when the object asks for it.")]
    public bool AllowOnLoad { get; set; } = true;

    [Doc("First level of the stretch."), ContentName("from")]
    public string LevelFrom { get; set; } = "";

    [Doc("Its last level."), ContentName("to")]
    public string LevelTo { get; set; } = "";

    [Doc("First level of a second stretch."), ContentName("from2")]
    public string LevelFrom2 { get; set; } = "";

    [Doc("Its last level."), ContentName("to2")]
    public string LevelTo2 { get; set; } = "";

    [Doc("What the levels pay."), ContentName("currency")]
    public CurrencyType CurrencyToHighlight { get; set; }

    [Doc("Something else that counts as well, with its own icon."), ContentName("currency2")]
    public CurrencyType CurrencyToHighlight2 { get; set; }

    [Doc("Without a currency: the levels themselves, as \"13:2\" for the second stage of 13."), ContentName("levels")]
    public List<LevelDef> CustomLevels { get; set; } = [];

    [Doc("The icon over them."), IconId, ContentName("icon")]
    public string IconPath { get; set; } = "";

    [Doc("Levels that stay dark all the same."), ContentName("without")]
    public List<LevelDef> IgnoreList { get; set; } = [];

    public List<LevelDef> Levels
    {
        get
        {
            InitLevelsList(false);
            return Found;
        }
    }

    /// <summary>The levels that give the second currency.</summary>
    public List<LevelDef> Levels2
    {
        get
        {
            InitLevelsList(false);
            return field;
        }
        private set;
    } = [];

    /// <summary>The levels that can be played and still give it.</summary>
    public IEnumerable<LevelDef> OpenLevels => Levels.Concat(Levels2).Where(static level => MayBeLit(level, allowCompletedStages: false));

    /// <summary>Icon id of what they give.</summary>
    public string Picture => IconPath.Length > 0 ? IconPath : CurrencyHelper.GetCurrencyTextureByType(CurrencyToHighlight, WantFromResourceTexture.Bonus);

    /// <summary>The player wants to see where these levels are; they don't light up by themselves.</summary>
    protected virtual bool IsAskedFor => false;

    /// <summary>What was found so far.</summary>
    protected List<LevelDef> Found { get; set; } = [];

    /// <summary>The last pin that can be played pulses by itself; it rests while others are lit.</summary>
    public static void ToggleBulbForLastUnlockedLevel(bool isEnabled)
    {
        LevelsControllerEngine levels = LevelsController.Instance;
        string last = levels.GetLastUnlockedLevelId();
        if (MapController.GetFirstBlockedLevelId() is { } blocked && LevelUtils.CompareLevelsPositions(blocked, last, LevelComparsionResult.AfterOrSame))
        {
            return;
        }
        EventDispatcher.Instance.Raise(new BulbLevelButtonEvent { Level = last, Stage = levels.GetStageToPlay(last), CancelBulb = !isEnabled });
    }

    /// <summary>Another stretch, before the first use.</summary>
    public void ChangeFromAndToLevels(string from, string to) => (LevelFrom, LevelTo) = (from, to);

    public void Highlight(
        bool animated, bool noScroll, bool inverseOrder, bool allowCancelBulbForLastUnlockedLevel, bool allowCompletedStages, LevelDef? levelToFocusCamera)
    {
        ClearSpecialHighlight();
        if (allowCancelBulbForLastUnlockedLevel)
        {
            ToggleBulbForLastUnlockedLevel(false);
        }
        List<LevelDef> others = Levels2.FindAll(level => MayBeLit(level, allowCompletedStages));
        List<LevelDef> lit = LevelUtils.UpdateLevelsHighlight(
            [.. Levels.Where(level => MayBeLit(level, allowCompletedStages)), .. others],
            clearHighlight: false, allowScroll: animated && !noScroll, disableAnimation: !animated, inverseOrder, allowCompletedStages, levelToFocusCamera, IsAskedFor);
        for (int i = 0; i < lit.Count; i++)
        {
            ToggleLevelAwardBubbleEvent bubble = Describe(lit[i], others.Contains(lit[i]));
            if (animated)
            {
                Later(Math.Min(i * BetweenBubbles, LongestWait), () => EventDispatcher.Instance.Raise(bubble));
            }
            else
            {
                EventDispatcher.Instance.Raise(bubble);
            }
        }
    }

    /// <summary>With a currency, only bubbles that show it go.</summary>
    public void ClearHighlight(bool animated, CurrencyType onlyForCurrency)
    {
        foreach (LevelDef level in LevelUtils.UpdateLevelsHighlight(
            Levels, clearHighlight: true, allowScroll: false, disableAnimation: !animated, inverseOrder: false, allowCompletedStages: true, levelToFocusCamera: null))
        {
            bool isForOne = onlyForCurrency != CurrencyType.Unknown;
            EventDispatcher.Instance.Raise(new ToggleLevelAwardBubbleEvent
            {
                Level = level.Id, Stage = level.Stage, IsEnabled = false,
                RespectCurrencyType = isForOne, ClearHighlight = isForOne, Award = isForOne ? new Price(onlyForCurrency, 0) : null,
            });
        }
    }

    /// <summary>Finds the levels, once.</summary>
    protected virtual void InitLevelsList(bool unlockedStagesOnly)
    {
        if (Found.Count > 0)
        {
            return;
        }
        List<LevelDef> first = CustomLevels;
        List<LevelDef> second = [];
        if (CurrencyToHighlight != CurrencyType.Unknown)
        {
            first = Find(CurrencyToHighlight, unlockedStagesOnly);
            second = CurrencyToHighlight2 != CurrencyType.Unknown ? Find(CurrencyToHighlight2, unlockedStagesOnly) : [];
        }
        else if (CustomLevels.Count == 0)
        {
            throw new ArgumentException("Is not allowed to set both modes: currency & custom icon");
        }
        Found = [.. first.Where(level => !second.Contains(level) && !IgnoreList.Contains(level))];
        Levels2 = [.. second.Where(level => !IgnoreList.Contains(level))];
    }

    /// <summary>Events light levels, too; only one of both can show its icons.</summary>
    protected virtual void ClearSpecialHighlight() => MapController.Instance?.SpecialLevelsHighlighter?.ClearAllHighlight(clearCache: false);

    /// <summary>The story may still keep the last unlocked level closed.</summary>
    protected static bool MayBeLit(LevelDef level, bool allowCompletedStages) =>
        LevelsController.Instance.IsLevelUnlocked(level.Id) && MapController.GetLevelButton(level.Id) is not { IsRoadOpen: false }
        && (allowCompletedStages || !LevelsController.Instance.IsStageCompleted(level.Id, level.Stage));

    private ToggleLevelAwardBubbleEvent Describe(LevelDef level, bool isOther)
    {
        ToggleLevelAwardBubbleEvent bubble = new() { Level = level.Id, Stage = level.Stage, IsEnabled = true };
        if (CurrencyToHighlight != CurrencyType.Unknown)
        {
            bubble.Award = new Price(isOther ? CurrencyToHighlight2 : CurrencyToHighlight, 1);
        }
        else if (IconPath.Length > 0)
        {
            bubble.CustomIcon = IconPath;
        }
        else
        {
            throw new ArgumentException("LevelsHighlighter: both m_currencyToHighlight and m_iconPath not specified");
        }
        return bubble;
    }

    private List<LevelDef> Find(CurrencyType currency, bool unlockedStagesOnly)
    {
        LevelsControllerEngine levels = LevelsController.Instance;
        List<LevelDef> found = levels.GetLevelsWithReward(currency, LevelFrom, LevelTo, unlockedStagesOnly);
        if (LevelFrom2.Length > 0 && LevelTo2.Length > 0)
        {
            found.AddRange(levels.GetLevelsWithReward(currency, LevelFrom2, LevelTo2, unlockedStagesOnly));
        }
        return found;
    }
}
