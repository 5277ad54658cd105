/*
 * Ties one house to the saved progress, to its look on the map and to the panel over it. OnCreated
 * builds the look and subscribes to events. When the batch starts, the saved state is loaded and
 * drawn for the map's picture; when it ends, the look drops what is now part of that picture, and
 * panel and reward follow after short delays. LoadLevel writes Desc.State before it draws, and
 * prices, taps and smoke are all read from that state, so it has to be a valid index whenever
 * Desc.GetBuildingLevel is called.
 */
using Config;

namespace TavinWendle;

/// <summary>
/// A house of the map. Its state only grows: the player pays for one step after another, and the finished house gives
/// something back.
/// </summary>
public sealed partial class BuildingController : Component, IResourceEndPosition
{
    private const float SecondsToPanel = 0.01f;
    private const float SecondsToReward = 0.1f;

    private BuildingLook m_look = null!;
    private bool m_isUnlock;

    [Doc("What it is.")]
    public BuildingDesc Desc { get; set; } = new();

    [Doc("Its name in tables and progress. No two houses of all maps share one.")]
    public string Guid
    {
        get => Desc.Guid;
        set => Desc.Guid = value;
    }

    [Doc("One picture for each state, if there is nothing else to see."), IconId]
    public List<string> Pictures
    {
        get => [.. Desc.LevelsElements.SelectMany(static state => state.Elements).Select(static element => element.Path)];
        // Replaces all states: two pictures give the states 0 and 1, each with one element and no
        // price. The empty layer name overrides the default "UI", so the look keeps the layer it
        // has chosen itself.
        set => Desc.LevelsElements = [.. value.Select(static picture => new BuildingState { Elements = [new BuildingElement { Path = picture, SortingLayerName = "" }] })];
    }

    [Doc("Its second step makes no sound of building.")]
    public bool IsCustomBuilding { get; set; }

    [Doc("Its pictures are turned around, so that it doesn't look like its neighbour.")]
    public bool IsMirrored { get; set; }

    [Doc("The first state has a look of its own.")]
    public bool IsAllowInitFirstState { get; set; } = true;

    [Doc("Here its panel floats. Without it there is none.")]
    public SceneObject? PanelContainer { get; set; }

    [Doc("From its usual place, straight above the house, the card that asks for stones hangs so far aside and up; below 0, so far under the price.")]
    public Vector2 CardPlace { get; set; }

    [Doc("Beside the house: what it gives jumps out there.")]
    public SceneObject? CoinsContainer { get; set; }

    [Doc("Rises from the chimney as soon as somebody lives there.")]
    public SceneObject? Smoke { get; set; }

    public BuildingPanel? BuildingPanel { get; private set; }

    public SceneObject PrefabsContainer => m_look.Prefabs;

    /// <summary>What it takes of the land.</summary>
    public IReadOnlyList<Rect> Boxes => m_look.Boxes;

    private static Container Progress => UserManager.Instance;

    /// <summary>
    /// Built anew on each access, so its second argument is the state the house has at that moment.
    /// </summary>
    private Key<int> Setting => new($"{UMFields.CURRENT_MAP_BUILDINGS().Path}/{SpecialBuildingType.Building}_{Desc.Guid}/Setting", Desc.State);

    private Key<bool> WasUnlocked => new($"{UMFields.CURRENT_MAP_BUILDINGS().Path}/{SpecialBuildingType.Building}_{Desc.Guid}/IsUnlock", false);

    /// <summary>The player has come far enough.</summary>
    private bool IsUnlocked => Desc.UnlockLevel.Length == 0
        || (LevelsController.Instance.GetLevelById(Desc.UnlockLevel) is { } level
            && LevelUtils.CompareLevelsPositions(LevelsController.Instance.GetLastUnlockedLevel(), level, LevelComparsionResult.AfterOrSame)
            && LevelsControllerEngine.GetLastCompletedStageForLevel(level) >= Desc.UnlockStage);

    /// <summary>Shakes and gives what it holds ready, or does what its panel offers, if it stands at this place.</summary>
    public bool Poke(Vector2 at)
    {
        // The state is checked first because GetBuildingLevel indexes the list with it. The look's
        // Poke both tests the place and starts the shaking, so nothing may call it just to ask.
        if (!IsLevelExist(Desc.State) || !m_look.Poke(Desc.GetBuildingLevel(), at))
        {
            return false;
        }
        // A waiting gift goes before the panel: one tap collects it and doesn't also build.
        if (Scene.FindAll<BuildingCoinsReward>().FirstOrDefault(gift => gift.House == Desc) is { } gift)
        {
            gift.Button.Press();
        }
        else
        {
            BuildingPanel?.MendOrAsk();
        }
        return true;
    }

    public void LoadLevel(int level, bool force)
    {
        Desc.State = level;
        // Set before the check below, so the smoke is right even for a state that isn't drawn.
        Smoke?.Active = Desc.IsLastState();
        if (IsLevelExist(level))
        {
            LoadAllElements(level, force);
        }
    }

    /// <summary>
    /// With three states, 1 and 2 exist while -1 and 3 don't; 0 is decided by the flag alone.
    /// </summary>
    public bool IsLevelExist(int level) => level == 0 ? IsAllowInitFirstState : level > 0 && level < Desc.LevelsElements.Count;

    /// <param name="force">For the picture of the map.</param>
    public void LoadAllElements(int level, bool force) => m_look.Show(Desc.LevelsElements[level], level, force);

    public List<Price> GetListResourceCollected() => [new(Desc.GetBuildingLevel().CurrencyType, Desc.GetBuildingLevel().CurrencyAmount)];

    public void PrepareBuildingToScreenshot()
    {
        LoadLevel(GetSavedState(), force: true);
        CheckAutoUpdate();
    }

    /// <summary>
    /// Null as long as the house has no panel, so a caller must be ready to find no target.
    /// </summary>
    public SceneObject? GetResourceEndGameObject() => BuildingPanel?.LoaderImageResource.Host;

    public bool IsCurrencyExist(CurrencyType currency) => Desc.GetBuildingLevel().CurrencyType == currency;

    protected override void OnCreated()
    {
        // The panel is looked up at each call, not here, because the house has none yet when the
        // look is made.
        m_look = new BuildingLook(Host, IsMirrored) { Shown = () => BuildingPanel?.UpdatePanel(false) };
        // By then all stands where it belongs.
        this.Hear<BatchStartEvent>(_ => PrepareBuildingToScreenshot(), ListnerPriority.Low);
        this.Hear<BatchEndEvent>(OnBatchEnd);
        int saved = GetSavedState();
        // A finished house has no next step to pay for. With three states, 0 and 1 listen and 2
        // doesn't; this is decided once, at creation.
        if (saved < Desc.LastStateNumber())
        {
            this.Hear<UpdateResourceAnimationEvent>(OnResourceFlies);
            this.Hear<UpdateResourceValueEvent>(OnResourceChanged);
            this.Hear<UpdateAccordanceWithMapDefForUiEvent>(OnStonesFly);
            this.Hear<ActualLevelsRestoredEvent>(_ => UpdateBuildingElementPanel(isForceAnimation: false));
            this.Hear<TutorialMapBuildingClickBuildEvent>(OnLessonClicked);
        }
        // The saved flag makes this happen once per house: m_isUnlock is set during the visit that
        // first finds the ruin open, and stays false in later ones.
        if (saved == 0 && Desc.UnlockLevel.Length > 0 && IsUnlocked && !Progress.GetValue(WasUnlocked))
        {
            m_isUnlock = true;
            Progress.SetValue(WasUnlocked, true);
        }
        m_look.GiveOwnSpeeds();
    }

    /// <summary>A state that an update has taken away is the last one.</summary>
    private int GetSavedState()
    {
        int saved = Progress.GetValue(Setting);
        int last = Desc.LastStateNumber();
        if (saved < 0 || saved > last)
        {
            Log.Warning($"the house {Desc.Guid} has no state {saved}; its last one is {last}");
        }
        // With three states, 5 becomes 2 and -1 becomes 0. A house without states has -1 as its
        // last one; the inner Max lifts that to 0, as Clamp throws when its upper bound lies below
        // the lower. Progress itself isn't rewritten.
        return Math.Clamp(saved, 0, Math.Max(0, last));
    }

    private void OnBatchEnd(BatchEndEvent e)
    {
        // The look is tidied first; the panel comes after 0.01 seconds and the reward after 0.1.
        m_look.OnBaked();
        Later(SecondsToPanel, CreateBuildingElementPanel);
        Later(SecondsToReward, СheckDisplayCoinsReward);
    }

    private void OnResourceChanged(UpdateResourceValueEvent e)
    {
        if (e.Currency == Desc.GetBuildingLevel().CurrencyType)
        {
            UpdateBuildingElementPanel(isForceAnimation: false);
        }
    }

    private void OnResourceFlies(UpdateResourceAnimationEvent e)
    {
        BuildingState state = Desc.GetBuildingLevel();
        if (BuildingPanel is not null && e.ListItems.Exists(price => price.Currency == state.CurrencyType))
        {
            // The panel keeps the amounts it has; just the kind of button is renewed before it
            // redraws.
            BuildingPanel.StateBuildingType = state.StateType;
            BuildingPanel.UpdatePanel(false);
        }
    }
}
