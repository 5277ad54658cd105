using System.Diagnostics;
using System.Globalization;

namespace TavinWendle;

public enum SceneTransitionLoadingMode
{
    Normal = 0,
    BundleDownload = 1,
}

/// <summary>
/// The loading screen. It covers every change of scene, takes all input meanwhile and loads the new scene behind it.
/// There is one, and it outlives all scenes.
/// </summary>
public sealed partial class SceneTransition : Component
{
    public const float AnimationLength = 0.3f;

    private const float SecondsOfShortWay = 1.2f;

    private readonly string m_animProgressbar = UniqueAnimationId.Get();

    // Of its own, because a quick scene hides the screen before it was seen to stand.
    private readonly string m_loadId = UniqueAnimationId.Get();
    private readonly string m_setUpId = UniqueAnimationId.Get();
    private readonly string m_tipId = UniqueAnimationId.Get();
    private readonly LoadingTips m_tips = new();
    private Curtain m_curtain = null!;
    private KeptView m_oldView = null!;
    private IDisposable? m_input;
    private long m_shownAt;

    /// <summary>Nothing until a scene has brought it along.</summary>
    public static SceneTransition? Instanse => RunningGame.HasSingle<SceneTransition>() ? RunningGame.Single<SceneTransition>() : null;

    /// <summary>It stands, comes or leaves, and takes all touches.</summary>
    public static bool IsUp => Instanse is { BlockingLayer.Active: true };

    [Required, Doc("The canvas of the whole screen.")]
    public Canvas RootCanvas { get; set; } = null!;

    [Required, Doc("Hides what is behind it.")]
    public SceneObject Panel { get; set; } = null!;

    [Required, Doc("Shows what was seen last, while the new scene needs the room that the picture takes.")]
    public Image OldView { get; set; } = null!;

    [Required, Doc("Picture, bar and texts.")]
    public CanvasGroup Picture { get; set; } = null!;

    [Required, Doc("Carries the progress bar.")]
    public SceneObject ProgressBarHost { get; set; } = null!;

    [Required, Doc("Its width shows the progress.")]
    public UiRect ProgressBarGauge { get; set; } = null!;

    [Required, Doc("Shows the word for loading.")]
    public IText Label { get; set; } = null!;

    [Required, Doc("Shows a tip.")]
    public IText HelpMessage { get; set; } = null!;

    [Required, Doc("Fades the tip with its board.")]
    public CanvasGroup Tip { get; set; } = null!;

    [Doc("Whether it stands from the beginning.")]
    public bool ShowOnAwake { get; set; }

    [Doc("Whether that first time has a progress bar.")]
    public bool AllowProgressbar { get; set; }

    [Required, Doc("The bar for downloads is put here.")]
    public SceneObject BundleLoadingProgressHost { get; set; } = null!;

    [Required, Doc("Takes all touches while the screen stands.")]
    public SceneObject BlockingLayer { get; set; } = null!;

    /// <summary>The change began in the dialog that starts a level, and the board is shown being built.</summary>
    public bool IsLoadedFromGameBoard { get; set; }

    /// <summary>Shows the board of the next level being built, once that was needed.</summary>
    public UISceneTransitionGameBoard? SceneTransitionGameBoard { get; private set; }

    /// <summary>The change runs behind the screen of the event game.</summary>
    public bool IsLoadedForEventGame { get; set; }

    /// <summary>The screen between two stages of the event game, once it was needed.</summary>
    public UISceneTransitionEventGame? SceneTransitionEventGame { get; private set; }

    public UISceneTransitionEventGame CreateSceneTransitionEventGame()
    {
        if (SceneTransitionEventGame is null)
        {
            SceneTransitionEventGame = ResourcesManager.Instance.Load<SceneObject>("Dialogs/DIalogsEventGame/EventGameLoadingPanel")!
                .Copy().GetComponent<UISceneTransitionEventGame>()!;
            SceneTransitionEventGame.Init(RootCanvas);
        }
        return SceneTransitionEventGame;
    }

    private UISceneTransitionGameBoard CreateSceneTransitionGameBoard()
    {
        if (SceneTransitionGameBoard is null)
        {
            SceneTransitionGameBoard = ResourcesManager.Instance.Load<SceneObject>("SceneTransitionGameBoard")!
                .Copy().GetComponent<UISceneTransitionGameBoard>()!;
            SceneTransitionGameBoard.CurrentCamera = SceneTransitionGameBoard.Host.Find<Canvas>(inactive: true)!.Camera = RootCanvas.Camera!;
            SceneTransitionGameBoard.Host.Keep();
        }
        return SceneTransitionGameBoard;
    }

    public void OnStartSceneTransitionEvent(StartSceneTransitionEvent e)
    {
        switch (e.State)
        {
            case SceneTransitionState.Showed: Show(e); break;
            case SceneTransitionState.Hided: Hide(e.Animated, e.EventToRaise); break;
            case SceneTransitionState.Unknown: break;
            default: throw new ArgumentOutOfRangeException(nameof(e), $"{e.State}");
        }
    }

    public void Show(StartSceneTransitionEvent e)
    {
        m_shownAt = Stopwatch.GetTimestamp();
        m_curtain.Finish();
        ToggleProgressBar(true, e.IsSimulateLoading);
        Label.Value = Translate("sceneTransition.loading");
        BlockingLayer.Active = true;

        // Exactly one lock is held, whatever was held before.
        m_input?.Dispose();
        m_input = this.HoldInput();
        CornerCrossSellController.Instance?.ToggleButton(true, new CornerCrossSellBlocker(this));
        CornerCrossSellController.Instance?.ToggleButton(false, new CornerCrossSellBlocker(this));

        bool isTipRead = IsLoadedFromGameBoard;
        if (ShowBoardOfOpenDialog())
        {
            return;
        }
        IsLoadedForEventGame = SceneTransitionEventGame is { Host.IsActive: true };
        if (IsLoadedForEventGame)
        {
            return;
        }
        if (!isTipRead)
        {
            SetHelp(-1);
        }
        // On the short way back from a level nobody could read it. It comes if the way is longer.
        bool isWayBack = isTipRead || ScenesManager.Instance.CurrentScene == Scenes.Game;
        Tweens.Kill(m_tipId);
        Tip.Alpha = isWayBack ? 0 : 1;
        if (isWayBack)
        {
            InTurn(m_tipId).Delay(SecondsOfShortWay).Then(Tip.FadeTo(1, AnimationLength));
        }
        m_oldView.Drop();
        Picture.Alpha = 1;
        Panel.Active = true;
        if (!e.Animated)
        {
            Screen.Bring(Panel);
            m_curtain.Alpha = 1;
            FinishShow(e);
            return;
        }
        m_curtain.Close(() =>
        {
            EventDispatcher.Instance.Raise(new SceneTransitionEndedEvent { State = SceneTransitionState.Showed });
            FinishShow(e);
        });
    }

    public void Hide(bool animated, GameEvent? eventToRaise)
    {
        TellDuration();
        m_curtain.Finish();
        SetProgress(FullProgress);
        Tweens.Kill(m_animProgressbar);
        Tweens.Kill(m_setUpId);
        if (!IsLoadedFromGameBoard && !IsLoadedForEventGame)
        {
            // Sharp pictures need the room. Where the field is built up before the player's eyes, he would see and hear the pause.
            Device.GiveBackMemory();
        }
        if (animated)
        {
            m_curtain.Open(HideOtherScreens, () =>
            {
                ClosePanel();
                Release();
                EventDispatcher.Instance.Raise(new SceneTransitionEndedEvent { State = SceneTransitionState.Hided });
                Raise(eventToRaise);
            });
            return;
        }
        Screen.Uncover();
        ClosePanel();
        m_curtain.Alpha = 0;
        Raise(eventToRaise);
        Release();
        HideOtherScreens();
    }

    /// <summary>
    /// Only a few frames are left, and in them the new scene needs the room that the loading picture takes. What the player sees
    /// stays as it is.
    /// </summary>
    public void StandStill()
    {
        if (Picture.Alpha > 0 && m_oldView.TryKeep())
        {
            Picture.Alpha = 0;
        }
        Screen.MakeRoom();
    }

    /// <summary>Shows a tip; a negative number stands for any, but none comes again before all others.</summary>
    public void SetHelp(int index)
    {
        if (LoadingTips.Find(index < 0 ? m_tips.Draw() : index) is { } text)
        {
            HelpMessage.Value = text;
        }
    }

    /// <summary>Pictures and sounds are kept for one scene.</summary>
    public static void OnLevelFinishedLoading(string scene)
    {
        (IconService.Instance.Manager as VTIconManager)?.ClearCache();
        if (TKAudioService.Instance.Manager is VTAudioManager sounds)
        {
            sounds.ClearCache();
            sounds.CacheAudioClipsForScene(scene);
        }
    }

    protected override void OnCreated()
    {
        if (Instanse.Exists())
        {
            Host.Destroy();
            return;
        }
        RunningGame.SetSingle(this);
        m_curtain = new Curtain(this, GetComponent<CanvasGroup>()!, Panel);
        m_oldView = new KeptView(OldView);
        if (ShowOnAwake)
        {
            Show(new StartSceneTransitionEvent { ShowProgress = AllowProgressbar });
        }
        SceneTransitionEventGame?.Hide(isAnimate: false);
        Host.Keep();
        Haste.Begin();
    }

    protected override void OnEnabled() => Scene.Loaded += OnLevelFinishedLoading;

    protected override void OnDisabled() => Scene.Loaded -= OnLevelFinishedLoading;

    protected override void OnStarted()
    {
        this.Hear<StartSceneTransitionEvent>(OnStartSceneTransitionEvent);
        this.Hear<SceneTransitionLoadSceneEvent>(OnLoadScene);
    }

    protected override void OnFrame()
    {
        if (m_oldView.IsStretched)
        {
            m_oldView.Drop();
            Picture.Alpha = 1;
        }
    }

    private void ClosePanel()
    {
        Panel.Active = false;
        m_oldView.Drop();
    }

    private void TellDuration()
    {
        if (m_shownAt != 0)
        {
            Log.Info($"{ScenesManager.Instance.CurrentScene} stands after {Stopwatch.GetElapsedTime(m_shownAt).TotalSeconds:0.00} s");
            m_shownAt = 0;
        }
    }

    private void HideOtherScreens()
    {
        if (IsLoadedFromGameBoard)
        {
            SceneTransitionGameBoard?.Hide(isAnimate: true);
        }
        if (IsLoadedForEventGame)
        {
            SceneTransitionEventGame?.Hide(isAnimate: true);
        }
    }

    private bool ShowBoardOfOpenDialog()
    {
        IsLoadedFromGameBoard = true;
        if (Scene.Find<DialogLoadLevel>() is { Preview: not null } start)
        {
            CreateSceneTransitionGameBoard().Show(start);
        }
        else if (Scene.Find<DialogLoadLevelInfinite>() is { } startOfEvent)
        {
            CreateSceneTransitionGameBoard().Show(startOfEvent);
        }
        else
        {
            IsLoadedFromGameBoard = false;
        }
        return IsLoadedFromGameBoard;
    }

    private static void FinishShow(StartSceneTransitionEvent e)
    {
        Raise(e.EventToRaise);
        e.OnCompleteEvent?.Invoke(e);
    }

    private static void Raise(GameEvent? message)
    {
        if (message is not null)
        {
            EventDispatcher.Instance.Raise(message);
        }
    }

    private void Release()
    {
        ToggleProgressBar(false, false);
        BlockingLayer.Active = false;
        m_input?.Dispose();
        CornerCrossSellController.Instance?.ToggleButton(true, new CornerCrossSellBlocker(this));
    }
}
