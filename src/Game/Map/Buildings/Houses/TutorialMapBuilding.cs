/*
 * Runs the lesson about rebuilding a house as a small state machine, kept in State and partly in
 * the saved progress. OnCreated picks the entry point from the hero's position and two saved
 * flags. From then on the steps are driven by clicks on the covering object, by the closing of a
 * bubble and by the start event. In one visit the states run from 0 to 5; building the house,
 * states 5 and 6, comes on a later visit, when the first flag is already saved. BlockActive, the
 * hold on input and the lock on map movement are shared by the steps, so each step has to leave
 * them as the next one expects.
 */
using Config;

namespace TavinWendle;

/// <summary>Ends the wait of the first lesson.</summary>
public sealed class TutorialMapBuildingStartEvent : GameEvent;

/// <summary>
/// Teaches how a house is rebuilt: what it costs, where stones come from, and the first step of the house "6". A map has
/// either this lesson or the story object "World1BuildingsTutorial".
/// </summary>
public sealed class TutorialMapBuilding : Component
{
    private const string FirstHouse = "6";
    private const string LevelBefore = "1";
    private const string LevelWithStone = "2";
    private const string NextLevel = "3";
    private const float HideSeconds = 0.7f;
    private const float CameraSeconds = 0.3f;
    private const float FarAway = 100000;

    private TutorialArrow? m_tutorialArrow;
    private IDisposable? m_inputHold;
    private IDisposable? m_start;
    private IDisposable? m_firstLock;
    /// <summary>
    /// The place of the cover as the scene has it, needed to bring it back from far away.
    /// </summary>
    private Vector3 m_blockDefPosition;

    public static TutorialMapBuilding? Instance => Scene.Find<TutorialMapBuilding>();

    [Required, Doc("The first arrow points there.")]
    public SceneObject ArrowTransform1 { get; set; } = null!;

    [Required, Doc("The second arrow points there.")]
    public SceneObject ArrowTransform2 { get; set; } = null!;

    [Required, Doc("Covers the screen; a click on it is a click on what the arrow shows.")]
    public SceneObject BlockClick { get; set; } = null!;

    public bool IntroInProgress { get; private set; }

    /// <summary>0 to 6.</summary>
    public int State { get; private set; }

    public bool BlockActive
    {
        // The cover is both switched off and moved 100000 units away, and switching it on restores
        // the remembered place.
        set
        {
            BlockClick.Active = value;
            BlockClick.LocalPosition = value ? m_blockDefPosition : new Vector3(FarAway, FarAway, 0);
        }
    }

    private static Container Progress => UserManager.Instance;

    private static bool MayMoveMap
    {
        set => MapController.Instance?.TouchCameraControl.Enabled = value;
    }

    public void OnClickButton()
    {
        // Clicks count from state 3 on, when an arrow has been shown; before that the cover just
        // swallows them.
        if (!IntroInProgress || State <= 2)
        {
            return;
        }
        // At state 6 the arrow shows the house to build, so the click passes for one on that
        // house. At state 3 it passes for one on the builders.
        if (State == 6)
        {
            EventDispatcher.Instance.Raise(new TutorialMapBuildingClickBuildEvent { Guiid = FirstHouse });
            GoOn();
        }
        else
        {
            HideArrow();
            ExplainPrice();
        }
    }

    protected override void OnCreated()
    {
        // This has to be read before BlockActive is first set, because the setter moves the cover
        // away and the place would be lost.
        m_blockDefPosition = BlockClick.LocalPosition;
        BlockActive = false;
        string hero = Progress.GetValue(UMFields.CURRENT_MAP_AVATAR_POSITION());
        // While the hero stands at level 1 with its first stage open, the lesson doesn't listen at
        // all, and waits for the map to be created again.
        if (IsNew(hero, LevelBefore))
        {
            return;
        }
        // At level 2 with its first stage open, the greeting is skipped and the lesson starts at
        // state 3 with the arrow.
        if (IsNew(hero, LevelWithStone))
        {
            IntroInProgress = true;
            PointAtHouse();
        }
        else
        {
            bool isExplained = Progress.GetValue(UMFields.MAP_IS_BUILDING_TUTORIAL_COMPLETED_1);
            if (isExplained && Progress.GetValue(UMFields.MAP_IS_BUILDING_TUTORIAL_COMPLETED_2))
            {
                return;
            }
            // With the first flag saved, the lesson resumes at 5, so the next closed bubble leads
            // to AskToBuild. Otherwise it stays at 0, and that bubble leads to WaitForStart.
            State = isExplained ? 5 : State;
            Light(isExplained ? NextLevel : LevelWithStone, 1, isAlone: true, mayScroll: isExplained, isAnimated: false);
            IntroInProgress = true;
        }
        m_firstLock = this.Hear<TutorialMapBuildingFirstLockEvent>(_ => OnBubbleClosed());
    }

    private static bool IsNew(string hero, string level) => hero == level && !LevelsController.Instance.IsStageCompleted(level, 1);

    private static void Light(string level, int stage, bool isAlone, bool mayScroll, bool isAnimated)
    {
        // Without isAlone the new highlight joins those already shown, since the call below
        // doesn't clear them either.
        if (isAlone)
        {
            MapController.Instance?.SpecialLevelsHighlighter?.ClearAllHighlight(clearCache: false);
        }
        LevelUtils.UpdateLevelsHighlight([new LevelDef(level, stage)], clearHighlight: false, mayScroll, !isAnimated, inverseOrder: false, allowCompletedStages: false, levelToFocusCamera: null);
    }

    private void OnBubbleClosed()
    {
        switch (State)
        {
            // If the story object is missing or not yet disabled, State stays 0 and the next
            // closed bubble tries again.
            case 0 when FsmController.Instance.GetStateOfObject("EnglandIntro") is { } intro && intro == FsmStateEnglandIntro.Disabled:
                IntroInProgress = true;
                WaitForStart();
                break;
            case 4:
                ShowStone();
                break;
            case 5:
                IntroInProgress = true;
                AskToBuild();
                break;
        }
    }

    private void WaitForStart()
    {
        MayMoveMap = false;
        // The flag is saved when the lesson begins, not when it ends, so a later visit can enter
        // at state 5 instead of greeting again.
        Progress.SetValue(UMFields.MAP_IS_BUILDING_TUTORIAL_COMPLETED_1, true);
        m_start = this.Hear<TutorialMapBuildingStartEvent>(_ => Greet());
        BlockActive = true;
        State = 1;
    }

    private void Greet()
    {
        // The start event is heard once; a second one would open the greeting again.
        m_start?.Dispose();
        // The callback runs when the bubble has finished hiding. Input is then held for the second
        // until PointAtHouse, which releases it.
        TextBober.CreateAndShow(Translate("tutorial.bubble.building.1")).AddCallbackOnEvent(DialogState.EndHideAnimation, () =>
        {
            m_inputHold = this.HoldInput();
            Later(1, PointAtHouse);
        });
        State = 2;
    }

    private void PointAtHouse()
    {
        BlockActive = true;
        // There is nothing to release when OnCreated comes here directly.
        m_inputHold?.Dispose();
        Light(LevelWithStone, 1, isAlone: true, mayScroll: false, isAnimated: false);
        PointAt(ArrowTransform1);
        State = 3;
    }

    private void ExplainPrice()
    {
        EventDispatcher.Instance.Raise(new TutorialMapBuildingClickBuilderEvent());
        BlockActive = false;
        State = 4;
    }

    private void ShowStone()
    {
        // From here on closed bubbles are no longer heard, so state 5 isn't acted on in this
        // visit. AskToBuild is reached when the map is created again.
        m_firstLock?.Dispose();
        Light(LevelWithStone, 2, isAlone: false, mayScroll: true, isAnimated: true);
        IntroInProgress = false;
        EventDispatcher.Instance.Raise(new ToggleLevelAwardBubbleEvent { Level = LevelWithStone, Stage = 2, Award = new Price(CurrencyType.SpecialStone, 1), IsEnabled = true });
        MayMoveMap = true;
        State = 5;
    }

    private void AskToBuild()
    {
        MayMoveMap = false;
        BlockActive = true;
        // Saved before the click on the house, so OnCreated ends the lesson early on later visits
        // once both flags are set, unless the hero is back at an open first stage.
        Progress.SetValue(UMFields.MAP_IS_BUILDING_TUTORIAL_COMPLETED_2, true);
        m_inputHold?.Dispose();
        PointAt(ArrowTransform2);
        State = 6;
    }

    private void GoOn()
    {
        MayMoveMap = true;
        HideArrow();
        BlockActive = false;
        Light(NextLevel, 1, isAlone: false, mayScroll: true, isAnimated: true);
    }

    private void PointAt(SceneObject target)
    {
        m_tutorialArrow = TutorialArrow.CreateAndShow(Direction.Up, target, Vector2.One, Host);
        m_tutorialArrow.Host.TurnBy(-180, 0);
        MapController.Instance?.ScrollToPositionInWorld(target.Position, true, CameraSeconds, Ease.InOutCubic, ZoomState.Def);
    }

    private void HideArrow()
    {
        m_tutorialArrow?.Hide(HideSeconds, 0);
        // Forgetting the arrow makes a second call harmless.
        m_tutorialArrow = null;
    }
}
