/*
 * Keeps one price bubble over a map object in step with the object's story state. UpdateState
 * drives it: outside AffectedStates the bubble is destroyed, inside them a living one is
 * refreshed, and a missing one is created once IsDue agrees. Init must run before the prices are
 * read, so both public entry points that need them call it first.
 */
namespace TavinWendle;

/// <summary>
/// Shows over an object of the map what it wants and how much of it is there, while its story waits for that and the
/// player is on the right stretch of the road.
/// </summary>
[ContentName("Want")]
public sealed class MapObjectTarget : QuestStatePart, IResourceEndPosition
{
    private const float FadeSeconds = 0.2f;

    private List<Price> m_prices = [];
    private Price m_target;
    private bool m_isInitialized;
    /// <summary>
    /// Null before the first showing and again once the object leaves its states.
    /// </summary>
    private BubbleTargetsFull? m_bubble;

    [Doc("The bubble stands on this point. Without one, on the object itself."), ContentName("targetPoint")]
    public SceneObject? ShowPoint { get; set; }

    [Doc("Icons that arrive land here. Without it, in the bubble.")]
    public SceneObject? CustomResourceFlyPoint { get; set; }

    [Doc("The side to which the bubble extends: Left, Center or Right.")]
    public Align Alignment { get; set; } = Align.Center;

    [Doc("Only once the player has some of it."), ContentName("onlyOnceStarted")]
    public bool HideIfNoResourcesCollected { get; set; }

    [Required, Doc("Tag of the price beside it."), ContentName("price")]
    public string PriceContainerTag { get; set; } = "";

    [Required, Doc("The first level of the road from which the bubble shows."), ContentName("from")]
    public string HideBeforeLevel { get; set; } = "";

    [Doc("The last one. Without it, the bubble stays as long as its states."), ContentName("to")]
    public string HideAfterLevel { get; set; } = "";

    /// <summary>
    /// Works without a bubble on screen, since it falls back from the fly point to the show point
    /// and then to the object itself.
    /// </summary>
    public SceneObject GetResourceEndGameObject() => CustomResourceFlyPoint ?? ShowPoint ?? Host;

    /// <summary>The object will ask for it later in its story.</summary>
    public bool IsCurrencyExist(CurrencyType currency)
    {
        // Without this the price list could still be empty and the answer a false no. The check
        // then needs the current state to be numbered below each affected one: with affected
        // states 3 and 4, state 2 passes and state 3 does not.
        Init();
        return m_prices.Exists(price => price.Currency == currency)
            && AffectedStates.TrueForAll(state => GetComponent<FsmObject>()!.CurrentState.ToEnumInt() < state.ToEnumInt());
    }

    /// <summary>Shows or hides the bubble, as the object's state says.</summary>
    public void UpdateState()
    {
        Init();
        if (!AffectedStates.Contains(GetComponent<FsmObject>()!.CurrentState))
        {
            m_bubble.OrNone()?.Host.Destroy();
            m_bubble = null;
        }
        else if (m_bubble.Exists())
        {
            m_bubble.Refresh();
        }
        else if (IsDue())
        {
            // The road and resource conditions are tested only here, before creation; a bubble
            // already standing is just refreshed.
            Create();
        }
    }

    public void Init()
    {
        if (m_isInitialized)
        {
            return;
        }
        // Set before the search, so a missing container is logged once and not looked for again.
        // The prices then stay empty, and IsDue refuses the bubble.
        m_isInitialized = true;
        if (GetComponents<PriceContainer>().SingleOrDefault(one => one.Tag == PriceContainerTag) is { } container)
        {
            // This is the container's list and not a copy, possibly the one held by the balance
            // table, so changing it here would change the price elsewhere.
            m_prices = container.Prices ?? [];
            m_target = container.Target;
        }
        else
        {
            Log.Error($"MapObjectTarget: Can't find PriceContainer with m_tag: {PriceContainerTag}", Host.Path);
        }
    }

    protected override void OnCreated() => this.Hear<ToggleMapDialogEvent>(OnToggleMapDialog);

    /// <summary>
    /// The bubble may hang under the map's panel and not under this object, so it has to be
    /// destroyed explicitly.
    /// </summary>
    protected override void OnDestroyed() => m_bubble.OrNone()?.Host.Destroy();

    private bool IsDue()
    {
        // Both ends of the stretch count: from "5" to "8" allows 5 and 8 but not 9. An empty start
        // never shows the bubble.
        string last = LevelsController.Instance.GetLastUnlockedLevelId();
        return m_prices.Count > 0
            && HideBeforeLevel.Length > 0 && !LevelUtils.CompareLevelsPositions(HideBeforeLevel, last, LevelComparsionResult.After)
            && (HideAfterLevel.Length == 0 || !LevelUtils.CompareLevelsPositions(last, HideAfterLevel, LevelComparsionResult.After))
            && (!HideIfNoResourcesCollected || m_prices.Exists(static price => CurrencyHelper.GetResourceAmount(price.Currency) > 0));
    }

    private void Create()
    {
        const int Names = 1000000;
        SceneObject at = ShowPoint ?? Host;
        m_bubble = BubbleTargetsFull.CreateAndShow().AddItems(m_prices).AddTarget(m_target);
        m_bubble.ResourceFlyTarget = CustomResourceFlyPoint;
        m_bubble.Owner = GetComponent<MapFsmObject>();
        SceneObject bubble = m_bubble.Host;
        bubble.SetParent(at, keepPlace: false);
        bubble.SetParent(MapController.Instance?.BuildingsPanelContainer ?? at, keepPlace: true);
        bubble.Position = at.Position;
        bubble.Name = $"MapObjectTarget{RandomUtils.IntRangeWithFixedSeed(1, Names)}";
        m_bubble.ExtendTo(Alignment);
    }

    /// <summary>While the object speaks, its bubble makes room.</summary>
    private void OnToggleMapDialog(ToggleMapDialogEvent e)
    {
        if (e.Owner == Host)
        {
            // It is only faded, so m_bubble stays set and UpdateState goes on refreshing it.
            m_bubble.OrNone()?.GetComponent<CanvasGroup>()?.FadeTo(e.IsDialogVisible ? 0 : 1, FadeSeconds);
        }
    }
}
