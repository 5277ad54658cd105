/*
 * Runs the panel over the map: its start, its hiding, the explanations behind its counters and the
 * switch between normal and endless lives. OnCreated gathers what lies over the land, then
 * OnStarted moves the bars clear of covered edges, subscribes to events and fills the panel. Two
 * lists hold who wants it hidden, wholly or in part, and it comes back only when the list in
 * question is empty. OnFrame keeps the piggy button up to date and shuts the booster drawer when a
 * tap falls beside it or words lie under it.
 */
using Config;

namespace TavinWendle;

/// <summary>
/// The interface over a map: lives, the name of the world, coins and boosters. Whoever needs the whole screen can hide it.
/// </summary>
public partial class MapTopPanelController : Component
{
    private const float ANIMATION_LENGTH = 0.3f;

    /// <summary>
    /// A class may stand here more than once. If it asks twice to hide, it must ask twice to show
    /// before the panel returns.
    /// </summary>
    private readonly List<Type> m_uiBlockers = [];
    private readonly List<Type> m_partialHideAgents = [];
    private readonly string m_animationAlphaId = UniqueAnimationId.Get();
    /// <summary>
    /// True from the start of a delivery with PiggyGold until a last item lands. Meanwhile the
    /// button keeps its state, so it can't vanish while the gold is on its way.
    /// </summary>
    private bool m_isPiggyButtonFrozen;

    [Required, Doc("Shows the name of the world.")]
    public Text LblWorldName { get; set; } = null!;

    [Required, Doc("Shows the lives.")]
    public SceneObject LivesPanel { get; set; } = null!;

    [Required, Doc("Shows how long no life is taken.")]
    public MapInfiniteLivesController InfiniteLivesPanel { get; set; } = null!;

    [Required, Doc("Hides everything.")]
    public CanvasGroup Group { get; set; } = null!;

    [Required, Doc("Holds what others add on the left.")]
    public SceneObject LeftPanel { get; set; } = null!;

    [Required, Doc("Holds what others add on the right.")]
    public SceneObject RightPanel { get; set; } = null!;

    [Doc("Leads to the piggy bank while that is out of view.")]
    public SceneObject? BtnPiggy { get; set; }

    [Doc("Things that may shrink away for a while.")]
    public List<SceneObject> PartialHideItems { get; set; } = [];

    /// <summary>It is a button at the edge of the window, or part of one. All else lies on the land and moves with it.</summary>
    public bool Holds(SceneObject? thing) => thing?.IsBelow(Host) == true;

    public bool IsPartiallyHided => m_partialHideAgents.Count > 0;

    /// <summary>Into the panel of the other side, as all layouts expect.</summary>
    public virtual void AddToLeftPanel(SceneObject view)
    {
        Add(view, RightPanel);
        // The lids include the children of RightPanel, so they must be gathered again after one is
        // added. LeftPanel is not among them, which is why the sister method does without this.
        FindLids();
    }

    /// <summary>Into the panel of the other side, as all layouts expect.</summary>
    public virtual void AddToRightPanel(SceneObject view) => Add(view, LeftPanel);

    public void TogglePartialHide(bool hided, object who)
    {
        // Read before the list changes, so that only the first request and the last release move
        // anything. A second request on top of the first starts no new scaling.
        bool wasHidden = IsPartiallyHided;
        Toggle(m_partialHideAgents, hided, who);
        if (wasHidden != IsPartiallyHided)
        {
            PartialHideItems.ForEach(item => item.ScaleTo(IsPartiallyHided ? 0 : 1, ANIMATION_LENGTH));
        }
    }

    public void OnAddCoinsClick()
    {
        GameSoundManager.PlayButtonClickEffect();
        DialogShop.CreateAndShow(ShopType.All);
    }

    /// <summary>Tells what they are for, then leads to the house that they are enough for, or to where there are more.</summary>
    public void OnStonesClick()
    {
        MapController.Instance?.SpecialLevelsHighlighter?.Highlight(CurrencyType.SpecialStone);
        // The dialog gets ShowNearest as its follow-up, while the pins are highlighted before it
        // opens.
        Explain("map.counter.stones", SpecialLevelsHighlighter.TellWhereMoreIs(CurrencyType.SpecialStone, Translate("map.counter.stones.message")), TaskHighlightBuildings.ShowNearest);
    }

    public void OnCoinsClick() => Explain("shop.coins", Translate("map.counter.coins.message"));

    public void OnLivesClick() => Explain("shop.lives", Translate("map.counter.lives.message"));

    public void OnBoosterClick(string currency)
    {
        // The text must be the name of a CurrencyType, or Enum.Parse throws. The currency must
        // also have booster settings.
        BoosterSettings booster = BoostersUtils.GetSettings(Enum.Parse<CurrencyType>(currency))!;
        string words = HintTexts.GetDescription(CurrencyHelper.CurrencyToPiece(booster.CurrencyType));
        // For a locked booster, a second line names the level that unlocks it.
        Explain(booster.TitleForShopPacks, BagTile.IsLocked(booster.CurrencyType)
            ? $"{words}\n{string.Format(Translate("dialog.shop.inventory.blocked.text"), booster.UnlockAtLevel)}" : words);
    }

    public void OnBtnSettingClick()
    {
        GameSoundManager.PlayButtonClickEffect();
        DialogSetting.CreateAndShow();
    }

    public void OnAddLifesClick()
    {
        GameSoundManager.PlayButtonClickEffect();
        LifeController lives = LifeController.Instance;
        // With 4 of 5 lives the shop opens. With 5 of 5, or more, a message says that they are
        // full.
        if (lives.CurrentLivesCount < lives.MaxLivesCount)
        {
            DialogShop.CreateAndShow(ShopType.Life);
            return;
        }
        StandardDialogsFactory.ShowWithTitleMessageAndOk(
            Translate("refill.lives.dialog.text.lives"), Translate("refill.lives.dialog.text.alreadyFull"));
    }

    public void OnEndlessLifesClick()
    {
        SceneObject words = Explain("shop.lives", Translate("refill.lives.dialog.text.endless")).Message.Host;
        // The hearts join the message's parent at the message's own index, so they stand where the
        // text was.
        Library.Current.Template("EndlessHearts")!.Copy(words.Parent).Index = words.Index;
    }

    public void OnEnvelopClick()
    {
        GameSoundManager.PlayButtonClickEffect();
        StandardDialogsFactory.ShowWithTitleMessageAndOk("Warning!", "This feature is not implemented yet!");
    }

    /// <summary>The button leads to a piggy bank that can't be seen at the moment.</summary>
    public void UpdatePiggyButton()
    {
        if (!m_isPiggyButtonFrozen && BtnPiggy is not null)
        {
            // The pattern fails on null, so without a map or a piggy bank the button is off.
            BtnPiggy.Active = MapController.Instance?.MapPiggy is PiggyOnMap { IsFullyVisible: false };
        }
    }

    /// <summary>The view is led to a free place before the first frame.</summary>
    protected override void OnCreated() => FindLids();

    protected override void OnStarted()
    {
        // This shifts the bars from where they are, so it must run only once, and before
        // SetUpCorner measures the corner.
        KeepOutOfCoveredEdges();
        if (Corner is { } corner)
        {
            corner.ToggleButton(true, s_cornerBlocker);
            Run(SetUpCorner());
        }
        Subscribe();
        ShowWorldName();
        SwitchLivesPanels();
        StartBoosterPanel();
    }

    protected override void OnFrame()
    {
        UpdatePiggyButton();
        // The first check closes the drawer like a menu. The second keeps a tap meant for a
        // dialog's words from landing on a booster.
        if (IsBagOpen && (TapBeside.IsBeginning(BoosterPanel.Host) || IsBagOverWords))
        {
            ShutBoosters();
        }
    }

    protected override void OnDestroyed()
    {
        // The blocker is static and outlives the panel. The corner stays blocked until the next
        // panel starts and lifts it.
        Corner?.ToggleButton(false, s_cornerBlocker);
    }

    /// <summary>A number over the map says what it counts.</summary>
    private static DialogMessageBox Explain(string title, string message, Action? then = null)
    {
        GameSoundManager.PlayButtonClickEffect();
        // The title comes as a key and is translated here. The message must come as finished text.
        return StandardDialogsFactory.ShowWithTitleMessageAndOk(Translate(title), message, then);
    }

    private static void Add(SceneObject view, SceneObject panel)
    {
        view.SetParent(panel, keepPlace: true);
        // Keeping the place while changing parents can alter the local scale and rotation, so both
        // are reset afterwards.
        view.Scale = Vector3.One;
        view.Rotation = Vector3.Zero;
    }

    /// <summary>Requests are counted by the class of whoever makes them.</summary>
    private static void Toggle(List<Type> requests, bool isAdded, object who)
    {
        if (isAdded)
        {
            requests.Add(who.GetType());
        }
        else if (requests.LastIndexOf(who.GetType()) is var last and >= 0)
        {
            // A release without a request changes nothing, so it can't be saved up against a later
            // one.
            requests.RemoveAt(last);
        }
    }

    private void Subscribe()
    {
        this.Hear<MapTopPanelToggleEvent>(OnMapTopPanelToggle);
        this.Hear<CreateAndMoveResourceImageEvent>(OnCreateAndMoveResourceImage);
        this.Hear<InfiniteLivesToggledEvent>(OnInfiniteLivesToggled);
        this.Hear<UpdateInfiniteLivesCounterEvent>(OnUpdateInfiniteLivesCounter);
        this.Hear<AddBosterEvent>(OnAddBoster);
        this.Hear<UpdateAfterFocusEvent>(OnUpdateAfterFocus);
        this.Hear<ResourcesDeliveryStartedEvent>(OnResourcesDeliveryStarted);
        this.Hear<ResourcesDeliveryLastItemLandedEvent>(OnResourcesDeliveryLastItemLanded);
        this.Hear<LocalizationChangedEvent>(OnLocalizationChanged);
    }

    /// <summary>
    /// A scene without map info gets an empty name. The text is translated on writing, so a change
    /// of language has to call this again.
    /// </summary>
    private void ShowWorldName() =>
        LblWorldName.Value = MapUtils.GetMapInfo(ScenesManager.Instance.GetCurrentMapScene()) is { } world
            ? Translate(world.LocalizedNameKey)
            : "";

    private void OnLocalizationChanged(LocalizationChangedEvent e) => ShowWorldName();

    private void OnMapTopPanelToggle(MapTopPanelToggleEvent e)
    {
        // ToggleCorner needs the state from before the change: only a panel that was hidden has
        // its corner measured again.
        bool wasHidden = m_uiBlockers.Count > 0;
        Toggle(m_uiBlockers, !e.isShow, e.Who);
        ApplyHideStack(e.Animated);
        ToggleCorner(wasHidden);
    }

    private void ApplyHideStack(bool animated)
    {
        float alpha = m_uiBlockers.Count == 0 ? 1 : 0;
        // Taps stop or start at once, without waiting for the fade.
        Group.TakesPointer = m_uiBlockers.Count == 0;
        // An older fade must end even when the change is immediate, or it would go on to overwrite
        // the alpha set below.
        Tweens.Kill(m_animationAlphaId);
        if (animated)
        {
            Group.FadeTo(alpha, ANIMATION_LENGTH).Id(m_animationAlphaId);
        }
        else
        {
            Group.Alpha = alpha;
        }
    }

    private void SwitchLivesPanels()
    {
        bool isInfinite = LifeController.Instance.IsInfiniteLivesActive;
        InfiniteLivesPanel.Host.Active = isInfinite;
        LivesPanel.Active = !isInfinite;
    }

    private void OnInfiniteLivesToggled(InfiniteLivesToggledEvent e)
    {
        // Only the end is handled here. The start comes with the counter's event, which switches
        // the panels itself.
        if (!e.IsEnabled)
        {
            SwitchLivesPanels();
        }
    }

    private void OnUpdateInfiniteLivesCounter(UpdateInfiniteLivesCounterEvent e)
    {
        // The panels are switched first, so that the one for endless lives is active before its
        // animation is stopped or started.
        SwitchLivesPanels();
        if (!LifeController.Instance.IsInfiniteLivesActive)
        {
            return;
        }
        if (e.IsStart)
        {
            InfiniteLivesPanel.KillAll();
        }
        else
        {
            InfiniteLivesPanel.StartHackedAnimation(e.CountToAdd);
        }
    }

    private void OnResourcesDeliveryStarted(ResourcesDeliveryStartedEvent e)
    {
        // The |= keeps a freeze from an earlier delivery when this one brings no gold. A missing
        // list of rewards counts as no gold.
        m_isPiggyButtonFrozen |= e.Rewards?.Exists(static reward => reward.Currency == CurrencyType.PiggyGold) == true;
        // Boosters do not fly: their drawer shows that they have come.
        if (e.Rewards?.Exists(static reward => BoostersUtils.IsBooster(reward.Currency)) == true)
        {
            ShowBoosters();
        }
    }

    /// <summary>
    /// The button itself is not touched here, for the next OnFrame brings it up to date.
    /// </summary>
    private void OnResourcesDeliveryLastItemLanded(ResourcesDeliveryLastItemLandedEvent e) => m_isPiggyButtonFrozen = false;
}
