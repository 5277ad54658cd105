namespace TavinWendle;

/// <summary>Greets a new player: somebody comes in from the side, and each tap brings his next bubble, until he leaves.</summary>
public sealed class TutorialBober : DialogGeneric2
{
    private const float SecondsBeforeTap = 0.8f;
    private const float OldTextSeconds = 0.2f;
    private const float NewTextSeconds = 0.4f;

    private readonly Queue<int> m_boberTypesQueue = new();
    private readonly Dictionary<int, string> m_keys = new()
    {
        [12] = "tutorial.1.bober.welcome",
        [13] = "tutorial.1.bober.1-2",
    };
    private readonly Sight m_words = Sight.ToCome;
    private bool m_isFirstBuble = true;

    // The player has tapped the words before they could go.
    private bool m_isAnswered;

    [Required, Doc("The bubble.")] public TutorialText Buble { get; set; } = null!;
    [Required, Doc("The speaker.")] public Image Girl { get; set; } = null!;
    [Required, Doc("A tap anywhere goes on.")] public Button BtnClose { get; set; } = null!;
    [Required, Doc("Fades the bubble.")] public CanvasGroup CanvasGroup { get; set; } = null!;
    [Doc("Seconds of the speaker's way in.")] public float ShowBoberDuration { get; set; } = 0.5f;
    [Doc("Seconds of his way out.")] public float HideBoberDuration { get; set; } = 0.3f;
    [Doc("Seconds in which the bubble appears.")] public float ShowBubleDuration { get; set; } = 0.2f;
    [Doc("Seconds in which it goes.")] public float HideBubleDuration { get; set; } = 0.2f;

    /// <summary>Who opens it adds the bubbles right after.</summary>
    public static TutorialBober CreateAndShow() => CreateCanvasAndCreateDialog("Tutorial/TutorialBober").Find<TutorialBober>()!;

    public void AddBuble(int type) => m_boberTypesQueue.Enqueue(type);

    /// <summary>The next bubble, or the end.</summary>
    public override void CloseDialog()
    {
        if (!m_words.WasSeen(Sight.OfSentence))
        {
            Input.RefuseClick();
            return;
        }
        if (GoOn())
        {
            TapWhileWindowsMove.KeepPastSpeaker(this, null, Buble.Host.Rect, Girl.Rect);
        }
    }

    public void NextBuble()
    {
        if (!m_boberTypesQueue.TryDequeue(out int type))
        {
            return;
        }
        if (m_isFirstBuble)
        {
            m_isFirstBuble = false;
            SetBubleWithType(type);
            return;
        }
        HoldInput(true);
        Tweens.Sequence()
            .Then(CanvasGroup.FadeTo(0, OldTextSeconds))
            .Then(() => SetBubleWithType(type))
            .Then(CanvasGroup.FadeTo(1, NewTextSeconds))
            .OnEnd(() => HoldInput(false));
    }

    public void SetBubleWithType(int type)
    {
        Buble.SetText(Translate(m_keys[type]));
        CanvasGroup.Alpha = 0;
    }

    public override void UpdateStartPosition()
    {
    }

    protected override void OnStarted()
    {
        BtnClose.Interactable = false;
        Girl.SetNativeSize();
        NextBuble();
        Later(SecondsBeforeTap, () => BtnClose.Interactable = true);
        HoldInput(true);
    }

    protected override void OnFrame()
    {
        if (Input.Touches is [{ Phase: TouchPhase.Began }, ..] && !m_words.WasSeen(Sight.OfSentence))
        {
            BoberStage.AnswerEarlyTap(CanvasGroup, m_words, Buble.Host.Rect!);
            // Nothing else can be tapped by then. Whoever has planned another move has tapped before.
            m_isAnswered |= m_words.WasSeen(Sight.OfLight);
        }
        if (m_isAnswered && m_words.Lasts(Sight.OfSentence))
        {
            m_isAnswered = false;
            GoOn();
        }
    }

    /// <summary>True if that was the last bubble.</summary>
    private bool GoOn()
    {
        bool isLast = m_boberTypesQueue.Count == 0;
        if (isLast)
        {
            base.CloseDialog();
        }
        else
        {
            NextBuble();
        }
        return isLast;
    }

    protected override void StartShowСertainAnimation()
    {
        UiRect speaker = Girl.Rect;
        BoberStage.PutAside(speaker, Direction.Left);
        CanvasGroup.Alpha = 0;
        Tweens.Sequence()
            .Then(speaker.MoveTo(new Vector2(BoberStage.RestingPlace(Direction.Left), 0), ShowBoberDuration, Axes.X).Ease(Ease.OutBack))
            .Then(m_words.Begin)
            .Then(CanvasGroup.FadeTo(1, ShowBubleDuration))
            .OnEnd(CompleteStartShowAnimationCallback);
        EventDispatcher.Instance.Raise(new BoberShowedEvent());
        EventDispatcher.Instance.Raise(new MapTopPanelToggleEvent { isShow = false, Who = this });
    }

    protected override void StartHideСertainAnimation() => Tweens.Sequence()
        .Then(CanvasGroup.FadeTo(0, HideBubleDuration))
        .Then(BoberStage.Leave(Girl.Rect, Direction.Left, HideBoberDuration).Ease(Ease.InBack))
        .OnEnd(CompleteEndHideAnimationCallback);

    protected override void CompleteStartShowAnimationCallback()
    {
        base.CompleteStartShowAnimationCallback();
        HoldInput(false);
    }

    protected override void CompleteEndHideAnimationCallback()
    {
        base.CompleteEndHideAnimationCallback();
        EventDispatcher.Instance.Raise(new MapTopPanelToggleEvent { isShow = true, Who = this });
    }
}
