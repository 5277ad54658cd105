/*
 * Builds the playable level while the loading screen covers it. OnCreated resets the game, locks
 * touch and starts listening; then OnFrame calls Step, which fills the pools and sets up the
 * board, then the panels, and at last lifts the loading screen. What has to wait for the pieces is
 * done on SpawnPiecesAnimationEnd: its handler lays the panels out again, turns the shop button on
 * and announces the tutorial. An exception in a step switches the loader off.
 */
namespace TavinWendle;

/// <summary>Sets a level up behind the loading screen, one step in each frame.</summary>
public class Loader : Component
{
    private const float SecondsBeforeLayout = 0.1f;
    private const float SecondsBeforeSources = 0.2f;

    private static readonly InputStringBlocker s_blocker = new("WaitForInitBoard");

    private int m_step;

    /// <summary>The panel of the next piece waits there until play begins.</summary>
    public static Vector3 WayOutOfView { get; } = new(0, 10000, 0);

    /// <summary>All panels stand, and the player sees them.</summary>
    public bool IsSetUp { get; private set; }

    [Required, Doc("Holds the board and its panels.")]
    public SceneObject Root { get; set; } = null!;

    [Doc("Holds the background.")]
    public SceneObject? BackRoot { get; set; }

    /// <summary>
    /// Adds to the position instead of setting it, so subtracting WayOutOfView brings the panel
    /// back; two calls would move it by 20000.
    /// </summary>
    public void HideRespPanel() => Scene.FindTagged("PanelRespGame")!.Position += WayOutOfView;

    protected override void OnCreated()
    {
        GameManager.Reset();
        PieceFactory.Instance.Initialize();
        PoolsInitializer.CreatePoolManagerInstanceIfNeeded();
        this.Hear<SpawnPiecesAnimationEnd>(OnSpawnPiecesAnimationEnd);
        GameManager.Instance.LockTouch();
        Haste.Begin();
    }

    /// <summary>A level that can't be read leads back to the map, and costs no life.</summary>
    protected override void OnFrame()
    {
        try
        {
            Step();
        }
        catch (Exception error)
        {
            // Step has already counted on when it throws, so without this the next frame would go
            // on to the following step with a half-built level.
            Enabled = false;
            Log.Warning($"the level can't be set up: {error}");
            LifeController.Instance.UnlockLife();
            ScenesManager.Instance.OnLoadFailed(Scenes.Game);
        }
    }

    private void Step()
    {
        switch (m_step++)
        {
            case 0:
                FillPools();
                // The board is a must: without it, the null reference ends in the catch of
                // OnFrame. The parts asked for with ?. may be missing.
                GameBoard board = Root.Find<GameBoard>()!;
                board.Init(false, false);
                Camera.Main.GetComponent<BoardCamera>()?.Show(board.Settings);
                Root.Find<GameBoardRenderer>()?.Init();
                Root.Find<GameBoardRenderer>()?.Host.Add<Invitation>();
                BackRoot?.Find<BackSelector>()?.Init(null);
                BackRoot?.Find<GameBoardBackModifier>()?.Init(null, -1);
                LevelCompleted.PreloadLevelCompleted();
                WinSceneDialog.PreloadWinSceneDialog();
                // The button stays off until OnSpawnPiecesAnimationEnd turns it on.
                EventDispatcher.Instance.Raise(new ToggleShopButtonEvent { Enabled = false });
                break;
            case 1:
                Root.Find<GamePlayTopPanel>()?.Init();
                Root.Find<GameBoardElementsLayout>()?.Init();
                EventDispatcher.Instance.Raise(new RegionForPieceUpdatePiecePositionEvent());
                break;
            case 2:
                HideRespPanel();
                ToggleSources(false, false);
                HideLoadingScreen();
                // Counted from the start of the transition, so IsSetUp turns true only when the
                // animation has had time to end.
                Later(SceneTransition.AnimationLength, () => IsSetUp = true);
                break;
            default:
                break;
        }
    }

    private static void HideLoadingScreen()
    {
        // An event game completes its own transition, so LevelLoadedEvent isn't handed over here
        // in that case.
        if (SceneTransition.Instanse is { IsLoadedForEventGame: true, SceneTransitionEventGame: { } eventGame })
        {
            eventGame.SceneLoadingComplete();
            return;
        }
        EventDispatcher.Instance.Raise(new StartSceneTransitionEvent
        {
            State = SceneTransitionState.Hided,
            Animated = true,
            EventToRaise = new LevelLoadedEvent(),
        });
    }

    private static void FillPools()
    {
        PoolsInitializer.InitPiecesAndCells(1);
        PoolsInitializer.InitBonusesAndPopups();
        PoolsInitializer.InitOtherGameBoardObjects();
        PoolsInitializer.InitGameBoardParticles();
    }

    private void OnSpawnPiecesAnimationEnd(SpawnPiecesAnimationEnd e)
    {
        // Blocked until OnEnd passes the same blocker again, so that no input comes while the
        // panels are laid out anew.
        InputController.Instance.ToggleInput(false, s_blocker);
        Tweens.Sequence()
            .Delay(SecondsBeforeLayout)
            .Then(() =>
            {
                Root.Find<GameBoardElementsLayout>()?.Init();
                Root.Find<BonusEmmiter>()?.Init();
                EventDispatcher.Instance.Raise(new ToggleShopButtonEvent { Enabled = true });
            })
            .OnEnd(static () =>
            {
                InputController.Instance.ToggleInput(true, s_blocker);
                EventDispatcher.Instance.Raise(new TutorialInitEvent());
                // No tutorial controller or no current tutorial counts as false.
                bool isShownByTutorial = GameManager.Instance.TutorialController?.GetCurrentTutorial()?.AllowAutoShowRespawnOnLevelLoad() == true;
                if (isShownByTutorial || ScenesManager.Instance.CurrentScene == Scenes.Unknown)
                {
                    // Comes 0.3 seconds after the event: 0.1 before the layout and 0.2 here. If
                    // the condition fails, this class leaves the sources off, as step 2 put them.
                    Tweens.After(SecondsBeforeSources, static () => ToggleSources(true, true));
                }
            });
    }

    private static void ToggleSources(bool enabled, bool animated) =>
        EventDispatcher.Instance.Raise(new ToggleRegionsForPieceEvent { Enabled = enabled, Animated = animated, Sources = ToggleRegionsForPieceEvent.SourcesBelowBoard });
}
