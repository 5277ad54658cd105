/*
 * Runs the monument of a map from its saved level, which is both the count of standing parts and
 * the index of the next one in m_buildingElements. A batch start makes copies of the standing
 * parts; the batch end sets up CurrentBuildingElement and, after short delays, the panel and the
 * waiting coins. OnClickLevelUp pays, saves and moves CurrentBuildingElement on to the next part,
 * keeping the one just built in OldBuildingElement. The new site then raises an event, and
 * OnPartBuilt answers it with the fireworks of the old part.
 */
using Config;

namespace TavinWendle;

/// <summary>When the hero tells about the monument for the first time.</summary>
public enum SpecialBuildingBoberMode
{
    ShowWhenResourcesEnoughToRebuildFirstStage = 0,
    ShowWhenCollectAtLeastOneResource = 1,
}

/// <summary>
/// The monument of a map. It grows part by part for a currency of its own. Its level tells how many parts stand; the next
/// one is a building site.
/// </summary>
public sealed partial class SpecialBuildingController : Component, IResourceEndPosition
{
    private const float QuietSeconds = 7;
    private const float SecondsToFireworks = 0.5f;

    /// <summary>
    /// Holds the copies made for the screenshot and for cleared ruins. ClearAfterLastVisit destroys
    /// what is listed here, so a copy left out would stay on the map.
    /// </summary>
    private readonly List<SpecialBuildingElement> m_clearedObjects = [];
    /// <summary>
    /// The code counts on index and part number being equal: the level serves as index here, as
    /// part number and in the prefab path. The list is empty until OnCreated, and
    /// GetMaxBuildingLevel is -1 so long.
    /// </summary>
    private List<BuildingElementDesc> m_buildingElements = [];

    [Doc("Which monument it is.")]
    public SpecialBuildingType BuildingType { get; set; } = SpecialBuildingType.Castle;

    [Doc("What its parts cost.")]
    public CurrencyType CurrencyType { get; set; }

    [Doc("No rainbow stands over the finished monument.")]
    public bool DisableRainbow { get; set; }

    [Required, Doc("Places of the panel, each for the part that it says; one without a part is for all others.")]
    public List<SceneObject> PointBuildingElementPanel { get; set; } = [];

    [Required, Doc("The camera looks there while nothing is built.")]
    public SceneObject PointFirstElement { get; set; } = null!;

    [Required, Doc("Holds the parts that stand.")]
    public SceneObject ElementsContainer { get; set; } = null!;

    [Required, Doc("Holds the building site.")]
    public SceneObject AnimationElementsContainer { get; set; } = null!;

    [Doc("From this level on it can be built.")]
    public string UnlockLevel { get; set; } = "";

    [Doc("From this level on its panel is seen.")]
    public string UnlockPanelLevel { get; set; } = "";

    [Doc("An object of the story must stand in this state first.")]
    public FsmState UnlockState { get; set; } = FsmState.None;

    [Doc("When the hero tells about it.")]
    public SpecialBuildingBoberMode BoberMode { get; set; }

    /// <summary>The building site.</summary>
    public SpecialBuildingElement? CurrentBuildingElement { get; private set; }

    /// <summary>The part that was built last in this visit.</summary>
    public SpecialBuildingElement? OldBuildingElement { get; private set; }

    public bool IsActivateCastle => IsReached(UnlockLevel);

    /// <summary>
    /// This is the index of the last part, not the highest level. With five parts it is 4, while
    /// the level reaches 5 once the last one is paid.
    /// </summary>
    public int GetMaxBuildingLevel => m_buildingElements.Count - 1;

    /// <summary>All but the last part stand.</summary>
    public bool IsCompletelyRebuilded => Level >= GetMaxBuildingLevel;

    public bool IsResourcesEnoughToRebuildNextState => m_buildingElementPanel is { } panel
        && !IsCompletelyRebuilded && panel.PossibleBuildingNextElement() == BuildingPanelState.EnoughResource;

    private static Container Progress => UserManager.Instance;

    private int Level => GetLevel(BuildingType);

    public static string GetKeyBuildingConfig(SpecialBuildingType type) => UMFields.MAP_SPECIAL_BUILDING_LEVEL(type).Path;

    /// <summary>How many parts stand. The ruin counts as soon as the player has come there.</summary>
    public int GetLevel(SpecialBuildingType building)
    {
        // Reading can write: a saved 0 becomes 1 as soon as IsActivateCastle holds. So part 0, the
        // ruin, comes free, and the first one to be paid is part 1.
        Key<int> key = UMFields.MAP_SPECIAL_BUILDING_LEVEL(building);
        if (Progress.GetValue(key, 0) == 0 && IsActivateCastle)
        {
            Progress.SetValue(key, 1);
        }
        return Progress.GetValue(key, 0);
    }

    /// <summary>
    /// The level taken as a part number points at the building site, since parts count from 0: at
    /// level 3 parts 0 to 2 stand and part 3 is next. When all stand, it is one past the last part.
    /// </summary>
    public BuildingElementEnum GetCurrentBuildingElement() => (BuildingElementEnum)Level;

    public BuildingElementEnum GetLatterCompletelyBuiltElement()
    {
        int level = Level;
        if (level == 1)
        {
            Log.Error("SpecialBuildingController::GetLatterCompletelyBuiltElement() - latterElement == BuildingElementEnum.Element0");
            return BuildingElementEnum.None;
        }
        return (BuildingElementEnum)(level < GetMaxBuildingLevel ? level - 1 : GetMaxBuildingLevel);
    }

    /// <summary>What the next part costs; -1 when all stand.</summary>
    public int GetResourceCurrentBuildingElement() => m_buildingElements.ElementAtOrDefault(Level)?.CostValue ?? -1;

    /// <summary>
    /// CurrentBuildingElement is also null on a visit that begins with all parts built, so the
    /// camera goes to PointFirstElement then too.
    /// </summary>
    public SceneObject GetCurrentBuildingElementCameraTarget() => CurrentBuildingElement?.CameraTarget ?? PointFirstElement;

    public SceneObject? GetCurrentBuildingObjectElement()
    {
        Log.Check(CurrentBuildingElement is not null, "SpecialBuildingController::GetCurrentBuildingObjectElement() - returnValue = null");
        return CurrentBuildingElement?.Host;
    }

    /// <summary>Pays for the next part, or says what is missing.</summary>
    public void OnClickLevelUp()
    {
        // Kept from before the payment, because the level is shifted further down. The price, the
        // coins and the analytics belong to this part, the new building site to the number after
        // it.
        int before = Level;
        if (before >= m_buildingElements.Count)
        {
            return;
        }
        if (m_buildingElementPanel is { } panel && panel.PossibleBuildingNextElement() == BuildingPanelState.LacksResource)
        {
            AskForResources();
            return;
        }
        MapController.DialogsQueue?.ToggleSafeTimeToFalseForSeconds(QuietSeconds, this);
        m_seenAt = Clock.Time + SecondsUntilMoved;
        EventDispatcher.Instance.Raise(new SpecialBuildingUIEnableEvent { isMonument = true });
        EventDispatcher.Instance.Raise(new ScrollMapToTransformEvent { Transform = GetCurrentBuildingElementCameraTarget(), Animated = true });
        CurrencyHelper.SubstractResource(CurrencyType, m_buildingElements[before].CostValue, "special_building");
        Progress.ShiftValue(UMFields.MAP_SPECIAL_BUILDING_LEVEL(BuildingType), 1);
        SaveToConfigRewardCoins(BuildingType, (BuildingElementEnum)before, SpecialElementCoinsCount.Max);
        // The save comes after the level and the waiting coins have both changed, so a saved level
        // does not lack its reward.
        UserManager.ForceSave();
        AnalyticsEvents.SendRebuildSpecialBuilding(BuildingType, before);
        BuildingElementsStartAnimation(before + 1, isLevelUp: true);
        // True when the last part was paid: with five parts, before is 4. The level now equals the
        // count, so CurrentBuildingElement was not replaced and is still that last part.
        if (before == GetMaxBuildingLevel && CurrentBuildingElement?.SpawnFireworks is { } fireworks)
        {
            CelebrateEnd(fireworks);
        }
        EventDispatcher.Instance.Raise(new LevelUpSpecialBuildingEvent { BuildingController = this, BuildingTypeLevelUp = BuildingType });
        UpdateBuildingElementPanel();
        UpdateParentBuildingElementPanel();
        TaskService.Current?.UpdateTask(TaskType.MONUMENT_STAGE_REBUILD, 1, null);
    }

    /// <summary>Shows the monument again as it is saved.</summary>
    public void ReloadCurrentState()
    {
        PrepareBuildingToScreenshot();
        OnBatchEnd(new BatchEndEvent());
    }

    public void UpdateStateBuildingElements() => BuildingElementsStartAnimation(Level, isLevelUp: false);

    public void PrepareBuildingToScreenshot()
    {
        int level = Level;
        // The level is saved, but the conditions for building do not hold now, so only the ruin is
        // shown, whatever the level.
        if (level > 0 && !IsActivateCastle)
        {
            CreateClearedRuins();
        }
        else if (level > 0)
        {
            ClearAfterLastVisit();
            // The order from low to high matters. ToIdle hides the pictures of lower parts that
            // are already in the containers, so after the loop only the highest part is drawn. The
            // other way round, the lower ones would stay visible.
            for (int i = 0; i < Math.Min(level, m_buildingElements.Count); i++)
            {
                SpecialBuildingElement element = ElementInstance(i);
                m_clearedObjects.Add(element);
                element.ToIdle();
            }
            if (!DisableRainbow && level > GetMaxBuildingLevel)
            {
                EventDispatcher.Instance.Raise(new RainbowStartEvent());
            }
        }
        RaiseScreenshot(SpecialScreenshot.Show);
    }

    public void CleatAfterScreenshot()
    {
        ClearAfterLastVisit();
        RaiseScreenshot(SpecialScreenshot.Hide);
    }

    public void CreateClearedRuins() => m_clearedObjects.Add(ElementInstance(0));

    public bool IsCurrencyExist(CurrencyType currency) => currency == CurrencyType;

    protected override void OnCreated()
    {
        Log.Check(PointBuildingElementPanel.Count > 0, "SpecialBuildingController: there is no place for the panel");
        m_buildingElements = GameData.Instanse.GetSpecialBuildingDataByType(BuildingType);
        this.Hear<BatchStartEvent>(_ => PrepareBuildingToScreenshot());
        this.Hear<BatchEndEvent>(OnBatchEnd);
        this.Hear<StartFireworksAndRebuildEvent>(OnPartBuilt);
        this.Hear<UpdateResourceAnimationEvent>(OnResourceFlies);
        this.Hear<CreateFirstRoseBober>(_ => TellForTheFirstTime());
        this.Hear<SpecialBuildingCreateClearedRuins>(OnRuinsCleared);
    }

    /// <summary>
    /// An unknown level id gives false. The last unlocked level must be the wanted one or a later
    /// one, and UnlockState, unless it is None, must be the present state of its object.
    /// </summary>
    private bool IsReached(string level) => LevelsController.Instance.GetLevelById(level) is { } wanted
        && LevelUtils.CompareLevelsPositions(LevelsController.Instance.GetLastUnlockedLevel(), wanted, LevelComparsionResult.AfterOrSame)
        && (UnlockState == FsmState.None || FsmController.Instance.GetStateOfObject(UnlockState.GetObjectName())?.Equals(UnlockState) == true);

    private void ClearAfterLastVisit()
    {
        m_clearedObjects.ForEach(static element => element.Host.Destroy());
        m_clearedObjects.Clear();
    }

    private void RaiseScreenshot(SpecialScreenshot state) => EventDispatcher.Instance.Raise(new SpecialBuildingMakingScreenshot
    {
        Building = BuildingType, ScreenshotState = state, BuildingObject = Host,
    });

    /// <summary>The part that was built stands, and the next one becomes a building site.</summary>
    private void BuildingElementsStartAnimation(int level, bool isLevelUp)
    {
        int count = m_buildingElements.Count;
        // Without a site yet, one is made for this level. If all parts stand or the monument is
        // still locked, nothing is set up and CurrentBuildingElement stays null.
        if (CurrentBuildingElement is null)
        {
            if (level >= count || !IsActivateCastle)
            {
                return;
            }
            CurrentBuildingElement = ElementInstance(level);
        }
        else if (isLevelUp && level < count)
        {
            // This must be set before the animation starts, because OnPartBuilt looks here for the
            // part just built when the new site raises its event. Going from level 2 to 3, part 2
            // becomes the old one and part 3 the site.
            OldBuildingElement = CurrentBuildingElement;
            CurrentBuildingElement = ElementInstance(level);
        }
        if (!IsActivateCastle)
        {
            return;
        }
        CurrentBuildingElement.BuildingElementStartAnimation(BuildingType, level, isLevelUp, level == count);
        if (level < count)
        {
            OldBuildingElement?.BuildingElementStartAnimation(BuildingType, level, isLevelUp, isLastLevelUp: false);
        }
    }

    private SpecialBuildingElement ElementInstance(int index)
    {
        string path = $"Map/Buildings/{BuildingType}HostElements/{BuildingType}Element_{index}";
        SceneObject part = ResourcesManager.Instance.Load<SceneObject>(path, allowCache: false)!.Copy(ElementsContainer);
        SpecialBuildingElement element = part.GetComponent<SpecialBuildingElement>()!;
        // Init must come before ToIdle or an animation call, because both search these containers
        // for the earlier parts and move the element between them.
        element.Init(ElementsContainer, AnimationElementsContainer);
        return element;
    }

    private void CelebrateEnd(MapSpawnFireworks fireworks)
    {
        GameSoundManager.PlayBuildObjectEffect();
        Later(SecondsToFireworks, () =>
        {
            fireworks.StartCallback = () =>
            {
                if (!DisableRainbow)
                {
                    EventDispatcher.Instance.Raise(new RainbowStartEvent());
                }
            };
            fireworks.SpawnFireworks();
        });
    }

    private void OnPartBuilt(StartFireworksAndRebuildEvent e)
    {
        if (e.BuildingType != BuildingType || (OldBuildingElement ?? CurrentBuildingElement) is not { } built || built.BuildingElementType != e.BuildingItem)
        {
            return;
        }
        if (built.SpawnFireworks is { } fireworks)
        {
            fireworks.CloseCallback = e.CloseCallback;
            fireworks.SpawnFireworks();
        }
        else
        {
            // The callback has to run without fireworks too: it reveals the new building site,
            // which stays inactive until then.
            e.CloseCallback();
        }
    }

    private void OnRuinsCleared(SpecialBuildingCreateClearedRuins e)
    {
        if (e.Building == BuildingType)
        {
            CreateClearedRuins();
        }
    }

    private void OnBatchEnd(BatchEndEvent e)
    {
        UpdateStateBuildingElements();
        Later(SecondsToPanel, CreateBuildingElementPanel);
        Later(SecondsToReward, СheckDisplayCoinsReward);
    }
}
