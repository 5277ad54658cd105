/*
 * Keeps the builders' board in step with the monument, and holds back other actions until the
 * first words about it are over. The board is made once its unlock level is reached;
 * UpdateBuildingElementPanel fills in its numbers, and UpdateParentBuildingElementPanel moves it
 * to the place for the current level. m_isTelling and m_afterWords form a gate: while the hero is
 * speaking, AfterWords collects actions, and EndTelling opens the gate and runs them. A path that
 * closes the gate must therefore reach EndTelling, or the collected actions stay waiting.
 */
using Config;

namespace TavinWendle;

// The builders' board in front of the monument, and what the hero says about it.
public sealed partial class SpecialBuildingController
{
    private const float SecondsToPanel = 0.01f;
    private const float SecondsToFade = 0.2f;
    private const float SecondsUntilMoved = 4;
    private const float PanelDepth = -150;

    private SpecialBuildingElementPanel? m_buildingElementPanel;
    /// <summary>
    /// True from AwaitWords or the start of TellThere until EndTelling.
    /// </summary>
    private bool m_isTelling;
    private Action? m_afterWords;
    /// <summary>
    /// A time on the clock, not a duration: the part counts as being built until then.
    /// </summary>
    private double m_seenAt;

    public bool IsNextPartReady => m_buildingElementPanel is { IsReady: true };

    /// <summary>A part has been paid a moment ago, and its new look is to be seen before anything else.</summary>
    public bool IsBeingBuilt => Clock.Time < m_seenAt;

    /// <summary>
    /// Null also when the board exists but is hidden, so that nothing is aimed at an unseen icon.
    /// </summary>
    public SceneObject? GetResourceEndGameObject() => m_buildingElementPanel is { Host.Active: true } panel ? panel.GetGameObjectImage() : null;

    public void UpdateBuildingElementPanel()
    {
        // A missing board is normal below its unlock level and is logged only after that.
        Log.Check(m_buildingElementPanel is not null || !IsReached(UnlockPanelLevel), "SpecialBuildingController::UpdateBuildingElementPanel() - BuildingElementPanel = null");
        if (m_buildingElementPanel is not { } panel)
        {
            return;
        }
        panel.CurrentBuildingLevel = Level;
        panel.MaxBuildingLevel = GetMaxBuildingLevel;
        panel.MaxValueResource = GetResourceCurrentBuildingElement();
        panel.BuildingType = BuildingType;
        // What is owned but not yet claimed is left out: with a balance of 12 and 3 unclaimed, the
        // board shows 9. The resource type must be set on the board before this.
        panel.CurrentValueResource = CurrencyHelper.GetResourceAmount(CurrencyType) - StillToCome.Unclaimed(panel.ResourceType);
        panel.UpdatePanel(startDelay: 0);
    }

    /// <summary>The board moves on with the building site.</summary>
    public void UpdateParentBuildingElementPanel()
    {
        int level = Level;
        // When the level has reached the number of parts there is no next site, and the board
        // stays where it is.
        if (m_buildingElementPanel is not { } panel || level >= m_buildingElements.Count || MapController.Instance is not { } map)
        {
            return;
        }
        // The level is also the value of the next element, so at level 2 the place for element 2
        // is wanted. Without one, the last place marked None serves.
        SceneObject? exact = PointBuildingElementPanel.Find(place => IsFor(place, (BuildingElementEnum)level));
        SceneObject? place = exact ?? PointBuildingElementPanel.FindLast(static place => IsFor(place, BuildingElementEnum.None));
        Log.Check(place is not null, $"the monument has no place for its panel at level {level}");
        if (place is null)
        {
            return;
        }
        // A board not yet on the map, or one going to the common place, is put there at once; just
        // a move to a place of its own is faded.
        if (exact is null || panel.Host.Parent is null)
        {
            Put();
            return;
        }
        CanvasGroup look = panel.GetComponent<CanvasGroup>()!;
        look.FadeTo(0, SecondsToFade);
        // The fade takes 0.2 seconds but the move waits 4, so the board stays unseen for most of
        // that time.
        Later(SecondsUntilMoved, () =>
        {
            Put();
            look.FadeTo(1, SecondsToFade);
        });

        void Put()
        {
            panel.Host.SetParent(map.BuildingsPanelContainer, keepPlace: false);
            // The position is set after the parent, in world terms, and just the depth of the
            // place is replaced.
            panel.Host.Position = place.Position with { Z = PanelDepth };
        }
    }

    /// <summary>For developers.</summary>
    public void OnResetClick()
    {
        // Level and coin marks are reset first, and loading the scene again then builds the
        // monument from the saved values.
        Progress.SetValue(UMFields.MAP_SPECIAL_BUILDING_LEVEL(BuildingType), 1);
        m_buildingElements.ForEach(element => SaveToConfigRewardCoins(BuildingType, element.BuildingElementType, SpecialElementCoinsCount.None));
        GameSoundManager.PlayButtonClickEffect();
        ScenesManager.Instance.LoadScene(ScenesManager.Instance.GetCurrentMapScene());
    }

    /// <summary>For developers.</summary>
    public void AddResource()
    {
        const int Plenty = 40;
        Progress.ShiftValue(UMFields.Balance(CurrencyType), Plenty);
        UpdateBuildingElementPanel();
    }

    private void CreateBuildingElementPanel()
    {
        // May be called repeatedly: it does nothing before the unlock level or once the board
        // exists.
        if (m_buildingElementPanel is null && IsReached(UnlockPanelLevel))
        {
            m_buildingElementPanel = SpecialBuildingElementPanel.Create();
            // The update below reads this type to find the unclaimed amount, so it has to be set
            // first.
            m_buildingElementPanel.ResourceType = CurrencyType;
            if (IsActivateCastle)
            {
                m_buildingElementPanel.Button.Clicked.Add(OnClickLevelUp);
            }
            else
            {
                m_buildingElementPanel.Button.Host.Active = false;
            }
            UpdateBuildingElementPanel();
            UpdateParentBuildingElementPanel();
        }
    }

    private static bool IsFor(SceneObject place, BuildingElementEnum element) => place.GetComponent<SpecialBuildingElementType>()?.AppliesToElement == element;

    private void OnResourceFlies(UpdateResourceAnimationEvent e)
    {
        // Flights without this monument's currency are ignored, which also ensures that Find below
        // has a match.
        if (m_buildingElementPanel is not { } panel || !e.ListItems.Exists(price => price.Currency == CurrencyType))
        {
            return;
        }
        // Unlike the ordinary update, this takes the full balance and passes the flying amount
        // separately, for the board to show after the delay.
        panel.CurrentValueResource = CurrencyHelper.GetResourceAmount(CurrencyType);
        panel.ValueRewardResource = e.ListItems.Find(price => price.Currency == CurrencyType).Amount;
        panel.UpdatePanel(e.DelayStart);
    }

    private void AskForResources() => Speak(
        SpecialLevelsHighlighter.TellWhereMoreIs(CurrencyType, TranslateForType("specialbuilding.bober.not.enough.resources.")),
        () => MapController.Instance?.SpecialLevelsHighlighter?.Highlight(CurrencyType));

    /// <summary>The first icon for the monument is on its way, with the camera behind. What is said about it comes before all else.</summary>
    public void AwaitWords() => m_isTelling = true;

    private void TellForTheFirstTime()
    {
        // Only this mode waits for resources. A missing board counts as too early, as does 3 of 5;
        // 5 of 5 does not.
        bool isTooEarly = BoberMode == SpecialBuildingBoberMode.ShowWhenResourcesEnoughToRebuildFirstStage
            && (m_buildingElementPanel is not { } panel || panel.CurrentValueResource < panel.MaxValueResource);
        if (!IsActivateCastle || isTooEarly || Progress.GetValue(UMFields.CURRENT_MAP_SPECIAL_BUILDING_TUTORIAL()))
        {
            // Even with nothing to say the gate must be opened, because AwaitWords may have closed
            // it.
            EndTelling();
        }
        else
        {
            Perform(TellThere());
        }
    }

    /// <summary>Calls at once, or after the first words about this monument and the look at it: a story would lead the camera away.</summary>
    public void AfterWords(Action action)
    {
        if (m_isTelling)
        {
            // Actions are added up and later run in the order in which they came.
            m_afterWords += action;
        }
        else
        {
            action();
        }
    }

    /// <summary>Once the hero has spoken of the building site, it is seen from near by.</summary>
    private IEnumerable<Wait> TellThere()
    {
        const float SecondsToNextStep = 0.5f;
        bool isSaid = false;
        using IDisposable? dialogs = MapController.DialogsQueue?.Hold(this);
        m_isTelling = true;
        yield return Wait.Frame;
        Speak(TranslateForType("specialbuilding.bober.tutorial."), () => isSaid = true);
        yield return Wait.Until(() => isSaid);
        // The target is looked up after the words, so it fits the building site as it is then.
        SceneObject target = GetCurrentBuildingElementCameraTarget();
        // Saved once the words are over but before the camera moves. Leaving during the words
        // means they are told again; leaving during the camera's way does not.
        Progress.SetValue(UMFields.CURRENT_MAP_SPECIAL_BUILDING_TUTORIAL(), true);
        // Input is held for the whole way of the camera, so that a touch can't break it off
        // between the steps.
        using (this.HoldInput())
        {
            yield return Wait.Seconds(SecondsToNextStep);
            EventDispatcher.Instance.Raise(new ScrollMapToTransformEvent { Transform = target, Animated = true });
            yield return Wait.Seconds(SecondsToNextStep);
            EventDispatcher.Instance.Raise(new MapZoomToTransformEvent { Transform = target });
            yield return Wait.Seconds(SecondsToNextStep);
            // Without a map controller the comparison is true as well, so the wait can't hang.
            yield return Wait.Until(static () => MapController.Instance?.TouchCameraControl.IsAutoFocus != true);
        }
        EndTelling();
    }

    private void EndTelling()
    {
        m_isTelling = false;
        // The actions are taken out before they run. One that starts new telling can then collect
        // actions of its own without having them wiped or the old ones repeated.
        Action? next = m_afterWords;
        m_afterWords = null;
        next?.Invoke();
    }

    /// <summary>
    /// The key ends in the monument's type in small letters, such as
    /// "specialbuilding.bober.tutorial.castle".
    /// </summary>
    private string TranslateForType(string key) => Translate($"{key}{$"{BuildingType}".ToLowerInvariant()}");

    private static void Speak(string text, Action onEnd)
    {
        TextBoberDef words = new();
        words.AddTextToQueue(text);
        // onEnd runs when the bubble has finished hiding, not when the text has been shown.
        words.GetDictionaryCallbacks()[DialogState.EndHideAnimation] = onEnd;
        TextBober.CreateAndShow(words);
    }
}
