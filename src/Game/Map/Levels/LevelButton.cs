using System.Globalization;
using Config;

namespace TavinWendle;

/// <summary>How far a level is played, as its pin shows it: the number of its won stages.</summary>
public enum MapLevelState
{
    NotStarted = 0,
    Bronze = 1,
    Silver = 2,
    Gold = 3,
    Locked = 4,
}

/// <summary>The pin of a level on the map. The next one to play is green and pulses. A click starts the level.</summary>
public sealed partial class LevelButton : Component
{
    private const string FirstLevel = "1";
    private const string NoLevel = "0";
    private const float UntilScroll = 0.5f;

    private readonly string m_animationIdBulb = UniqueAnimationId.Get();
    private int m_stageToPlay;
    private int m_requests;
    private bool m_isInitialized;
    private bool m_isRoadClosed;
    private bool m_isShowedShine;
    private bool m_isStartAnimation;

    [Doc("Id of the level, such as 7 or 15-1.")]
    public string Level { get; set; } = "";

    [Doc("The level is played as one stage.")]
    public bool HasNoStages { get; set; }

    [Required, Doc("Here the hero arrives.")]
    public SceneObject PlayerPointIn { get; set; } = null!;

    [Required, Doc("From here the hero leaves, and here he stands once a stage is won. Without a place of its own, it is where he arrived.")]
    public SceneObject PlayerPointOut { get; set; } = null!;

    [Doc("Where he turns on his way here, seen from the pin. The straight way may lead through water or up a cliff.")]
    public Vector2 Bend { get; set; }

    [Required, Doc("Friends stand here.")]
    public SceneObject FriendsPoint { get; set; } = null!;

    [Required, Doc("The part that pulses and takes clicks.")]
    public ButtonLevelStart Pin { get; set; } = null!;

    [Required, Doc("The number.")]
    public Text Label { get; set; } = null!;

    [Required, Doc("Tells that all is won.")]
    public SceneObject Check { get; set; } = null!;

    [Required, Doc("Tells that somebody has to be helped first.")]
    public SceneObject Padlock { get; set; } = null!;

    [Required, Doc("Tells that stones are to be had here.")]
    public SceneObject Stone { get; set; } = null!;

    [Doc("Template of the grass that cheers up when the veil lifts from the level.")]
    public SceneObject? GrassParticle { get; set; }

    public MapLevelState LevelState { get; set; }

    /// <summary>It gives what a story or the player looks for.</summary>
    public bool IsLit { get; private set; }

    public Button Button => Pin.Button;

    public ResourceTargetLevel ResourceTarget => GetComponent<ResourceTargetLevel>()!;

    /// <summary>Where it can be seen and tapped. Nothing should lie there for long.</summary>
    public Rect Box => Rect.Around(Host.Position.AsVector2(), new Vector2(76, 60));

    /// <summary>Where each sign of its number can be read.</summary>
    public IEnumerable<Rect> Digits
    {
        get
        {
            const float PartOfLine = 0.75f;
            Vector2 size = new Vector2(Label.LinesSize.X / Math.Max(1, Label.Value.Length), PartOfLine * Label.ShownSize) * Host.WorldScale.X;
            Vector2 first = Label.Host.Position.AsVector2() - new Vector2(size.X * (Label.Value.Length - 1) / 2, 0);
            return Label.Value.Select((_, place) => Rect.Around(first + new Vector2(place * size.X, 0), size));
        }
    }

    /// <summary>What players read: the id without its world.</summary>
    public string Number => LevelUtils.GetLevelIdWithoutWorld(Level);

    /// <summary>The stage that comes next pays stones, and can be played.</summary>
    public bool GivesStones => LevelState != MapLevelState.Locked && Level != NoLevel
        && (m_stageToPlay == 1 || (!HasNoStages && !SpecialLevelsHighlighter.AreStagesClosed))
        && !LevelsController.Instance.IsStageCompleted(Level, m_stageToPlay)
        && LevelsController.Instance.GetRewardForLevel(Level, m_stageToPlay).Exists(static price => price.Currency == CurrencyType.SpecialStone);

    /// <summary>Takes look and state anew from the progress.</summary>
    public void Init()
    {
        LevelsControllerEngine levels = LevelsController.Instance;
        if (Level == NoLevel)
        {
            Button.Interactable = false;
            LevelState = MapLevelState.NotStarted;
            Label.Value = "";
        }
        else
        {
            ShowProgress(levels);
        }
        if (HasNoStages && LevelState != MapLevelState.Locked && levels.IsStageCompleted(Level, 1))
        {
            LevelState = MapLevelState.Gold;
        }
        m_stageToPlay = Level == NoLevel ? 1 : levels.GetStageToPlay(Level);
        UpdateImage(LevelState, pressed: false, refreshText: false);
        if (LevelState == MapLevelState.NotStarted)
        {
            AddShine();
        }
        if (!m_isInitialized && Level == FirstLevel && !UserManager.Instance.GetValue(UMFields.MAP_IS_INTRO_COMPLETED) && levels.GetLastCompletedStageForLevel(Level) == 0)
        {
            LevelState = MapLevelState.NotStarted;
        }
        if (LevelState == MapLevelState.NotStarted)
        {
            EventDispatcher.Instance.Raise(new EnableLevelButtonShineEvent { isEnabled = true });
            StartRepeatAnimtionBulb2();
        }
        m_isInitialized = true;
    }

    public bool IsRoadOpen => Host.Active && !m_isRoadClosed;

    /// <summary>Shown because a friend stands there. It can't be played before the story opens the road.</summary>
    public void Lock()
    {
        m_isRoadClosed = true;
        CancelBulb();
        Label.Value = Number;
    }

    public void OpenRoad()
    {
        if (m_isRoadClosed)
        {
            m_isRoadClosed = false;
            Init();
        }
    }

    public void UpdateImage(MapLevelState levelState, bool pressed, bool refreshText)
    {
        string picture = IsLit ? ButtonLevelStart.Green : levelState switch
        {
            MapLevelState.NotStarted => ButtonLevelStart.Green,
            MapLevelState.Bronze or MapLevelState.Silver or MapLevelState.Gold => ButtonLevelStart.Plain,
            MapLevelState.Locked => ButtonLevelStart.Silver,
            _ => throw new ArgumentOutOfRangeException(nameof(levelState)),
        };
        Pin.UpdateImageTexture(picture, pressed);
        Check.Active = IsCheckShown(levelState);
        Padlock.Active = IsJohnInTheWay;
        if (refreshText)
        {
            Label.Value = Number;
        }
    }

    public void StartRepeatAnimtionBulb2()
    {
        if (m_isStartAnimation)
        {
            return;
        }
        m_isStartAnimation = true;
        StopPulse();
        Tweens.Sequence(m_animationIdBulb).Then(Pin.Host.ScaleTo(1.15f, 0.6f)).Then(Pin.Host.ScaleTo(1, 0.5f)).Loops(Tween.Endless);
    }

    /// <summary>Answers whoever has asked for the way here. It may be in view, and lit, already.</summary>
    public void Hop()
    {
        if (!Tweens.IsRunning(this))
        {
            Pin.Host.JumpLocalTo(Pin.Host.LocalPosition, 20, 2, 0.7f).Id(this);
        }
    }

    protected override void OnCreated()
    {
        Host.Name = $"Level ({Level})";
        if (PlayerPointOut.LocalPosition == Vector3.Zero)
        {
            PlayerPointOut.LocalPosition = PlayerPointIn.LocalPosition;
        }
        this.Hear<FsmObjectStateChangedEvent>(_ => Padlock.Active = IsJohnInTheWay);
        this.Hear<UnlockLevelButtonEvent>(OnUnlockLevelButton);
        this.Hear<BulbLevelButtonEvent>(OnBulbLevelButton);
        this.Hear<MapLevelUnlockEvent>(OnMapLevelUnlock);
        this.Hear<SyncBulbAnimationEvent>(OnSyncBulbAnimation);
        this.Hear<ToggleLevelAwardBubbleEvent>(OnToggleLevelAwardBubble);
    }

    protected override void OnStarted() => Init();

    protected override void OnDestroyed()
    {
        StopPulse();
    }

    private void ShowProgress(LevelsControllerEngine levels)
    {
        // A level that no table lists has no board.
        bool isUnlocked = !m_isRoadClosed && levels.IsLevelUnlocked(Level) && levels.LevelsRewards.ContainsKey(new LevelDef(Level, 1));
        bool hasFriend = MapController.Instance?.FriendsPositionsController?.LevelsWithFriends.ContainsKey(this) == true;
        LevelState = isUnlocked ? (MapLevelState)levels.GetLastCompletedStageForLevel(Level) : MapLevelState.Locked;
        Button.Interactable = isUnlocked;
        Label.Value = isUnlocked || hasFriend ? Number : "";
    }

    /// <summary>Side levels and those where something is collected are done with their first stage.</summary>
    private bool IsCheckShown(MapLevelState state)
    {
        if (ResourceTarget.IsBubleShowed())
        {
            return false;
        }
        bool isWon = state is MapLevelState.Bronze or MapLevelState.Silver or MapLevelState.Gold;
        if (!isWon)
        {
            return false;
        }
        LevelsControllerEngine levels = LevelsController.Instance;
        bool isDoneWithOne = levels.GetLevelById(Level) is { IsSide: true } || levels.GetTypeForLevel(Level, m_stageToPlay) == LevelType.Collect;
        return state == (isDoneWithOne ? MapLevelState.Bronze : MapLevelState.Gold);
    }

    private void AddShine()
    {
        if (!m_isShowedShine)
        {
            m_isShowedShine = true;
            ResourcesManager.Instance.Load<SceneObject>("Map/UI/ShieldShineHost")?.Copy(Pin.Host);
        }
    }

    private void StopPulse()
    {
        Tweens.Kill(m_animationIdBulb);
        Pin.Host.Scale = Vector3.One;
    }

    private void CancelBulb()
    {
        Init();
        StopPulse();
        m_isStartAnimation = false;
    }

    private void ScrollHere(bool animated, float seconds, Ease? ease, string why) => EventDispatcher.Instance.Raise(new ScrollMapToTransformEvent
    {
        Transform = Host, Animated = animated, AnimationTime = seconds, Ease = ease, Tag = string.Create(CultureInfo.InvariantCulture, $"LevelButton - {why} {Level}"),
    });

    private void OnBulbLevelButton(BulbLevelButtonEvent e)
    {
        if (e.Level != Level)
        {
            return;
        }
        if (e.CancelBulb)
        {
            CancelBulb();
            return;
        }
        IsLit = true;
        UpdateImage(MapLevelState.NotStarted, pressed: false, refreshText: false);
        if (LevelState == MapLevelState.NotStarted)
        {
            AddShine();
        }
        StartRepeatAnimtionBulb2();
        if (e.ScrollMapToLevel)
        {
            Run(e.IsAskedFor ? LeadHere(e.AnimatedScroll) : ShowWhatIsLit(e.AnimatedScroll));
        }
    }

    /// <summary>A story shows its level, unless the player has asked for the way to another one.</summary>
    private IEnumerable<Wait> ShowWhatIsLit(bool animated)
    {
        yield return Wait.Seconds(UntilScroll);
        if (MapController.Instance is { AskedFor: null })
        {
            ScrollHere(animated, UntilScroll, Ease.InOutSine, "OnBulbLevelButtonEvent");
        }
    }

    /// <summary>
    /// The player has asked for the way, and the view stays here until he moves the map. No story that goes on meanwhile leads him elsewhere, but first he
    /// hears out whoever speaks, and sees what follows.
    /// </summary>
    private IEnumerable<Wait> LeadHere(bool animated)
    {
        MapController map = MapController.Instance!;
        int request = ++m_requests;
        map.AskedFor = this;
        yield return Wait.Seconds(UntilScroll);
        do
        {
            yield return Wait.Until(static () => !ViewAfterStory.IsBusy);
            if (!IsWanted())
            {
                yield break;
            }
            ScrollHere(animated, UntilScroll, Ease.InOutSine, "OnBulbLevelButtonEvent");
            yield return Wait.Until(() => !map.TouchCameraControl.IsAutoFocus);
        }
        while (DialogRebuild.IsAnyDialogRebuildDisplayed);
        Vector3 view = Camera.Main.Host.Position;
        yield return Wait.Until(() => Camera.Main.Host.Position != view);
        if (IsWanted())
        {
            map.AskedFor = null;
        }

        bool IsWanted() => request == m_requests && map.AskedFor == this;
    }

    private void OnUnlockLevelButton(UnlockLevelButtonEvent e)
    {
        if (e.LevelId != Level || LevelState != MapLevelState.Locked)
        {
            return;
        }
        Init();
        ScrollHere(animated: true, 0, null, "OnUnlockLevelButtonEvent");
        if (Level == FirstLevel)
        {
            Appear();
        }
    }

    /// <summary>The first pin of all fades in, and may be clicked as soon as it comes back.</summary>
    private void Appear()
    {
        const float UntilPulse = 0.5f;
        StopPulse();
        m_isStartAnimation = false;
        Button.Interactable = false;
        string number = Label.Value;
        Label.Value = "";
        CanvasGroup look = GetComponent<CanvasGroup>()!;
        Tweens.Sequence()
            .Then(look.FadeTo(0, 0.25f))
            .Then(() =>
            {
                Button.Interactable = true;
                Label.Value = number;
            })
            .Then(look.FadeTo(1, 1.4f))
            .At(UntilPulse, StartRepeatAnimtionBulb2);
    }

    private void OnMapLevelUnlock(MapLevelUnlockEvent e)
    {
        const float SecondsOfGrass = 3;
        if (e.Level == Level)
        {
            GrassParticle?.Copy(Host).Destroy(SecondsOfGrass);
        }
    }

    private void OnSyncBulbAnimation(SyncBulbAnimationEvent e)
    {
        if (m_isStartAnimation)
        {
            m_isStartAnimation = false;
            StartRepeatAnimtionBulb2();
        }
    }
}
