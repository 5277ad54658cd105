using System.Text.RegularExpressions;

namespace TavinWendle;

/// <summary>
/// Somebody comes in from a lower corner and speaks in a bubble. Each tap brings his next text, unless it comes too early;
/// after the last one he goes.
/// </summary>
public sealed class TextBober : DialogGeneric2
{
    private const float OldTextSeconds = 0.2f;
    private const float NewTextSeconds = 0.4f;

    private readonly string m_nextTextId = UniqueAnimationId.Get();
    private readonly Sight m_words = Sight.ToCome;

    // Whoever taps on the land before he can have seen it darken means what lies there.
    private readonly Sight m_dark = new();
    private TextBoberDef m_def = new();
    private TextBoberEnum m_typeBober = TextBoberEnum.Tavin;
    private Queue<string> m_queueText = new();
    private Direction m_direction = Direction.Left;
    private Sight m_wayOn = Sight.ToCome;

    // The player has pressed a button of the bright window, and doesn't wait for the words.
    private bool m_isOvertaken;

    // He has tapped the words before they could go.
    private bool m_isAnswered;

    [Required, Doc("The bubble.")] public Image Buble { get; set; } = null!;
    [Required, Doc("Fades the bubble and all that is in it.")] public CanvasGroup BubleGroup { get; set; } = null!;
    [Required, Doc("The speaker.")] public ImageLoader Girl { get; set; } = null!;
    [Required, Doc("His words.")] public Text TextBubble { get; set; } = null!;
    [Required, Doc("Dims the screen behind the bubble.")] public Image Shadow { get; set; } = null!;
    [Doc("Seconds of the speaker's way in.")] public float ShowBoberDuration { get; set; } = 0.5f;
    [Doc("Seconds of his way out.")] public float HideBoberDuration { get; set; } = 0.3f;
    [Doc("Seconds in which the bubble appears.")] public float ShowBubleDuration { get; set; } = 0.2f;
    [Doc("Seconds in which it goes.")] public float HideBubleDuration { get; set; } = 0.2f;
    [Doc("Places of all speakers.")] public List<BoberSettings> BobersSettings { get; set; } = [];

    public bool IsShadowActive { get; set; }

    /// <summary>A tap may bring the next text now.</summary>
    public bool AllowClose => m_wayOn.Lasts(m_def.CloseDelay) && m_words.Lasts(Sight.OfThing);

    /// <summary>The present one: nobody can have read the words when he decided on it.</summary>
    internal bool IsTapTooEarly => !m_wayOn.WasSeen(m_def.CloseDelay) || !m_words.WasSeen(Sight.OfThing);

    /// <summary>Nobody could have read his present words to the end.</summary>
    internal bool IsBeingRead => !m_wayOn.Lasts(ReadingTime.Of(TextBubble.Value));

    public static TextBober CreateAndShow() => CreateCanvasAndCreateDialog("Bober/TextBober").Find<TextBober>()!;

    public static TextBober CreateAndShow(TextBoberDef def) => CreateAndShow().SetDef(def);

    public static TextBober CreateAndShow(string text)
    {
        TextBoberDef def = new();
        def.AddTextToQueue(text);
        return CreateAndShow(def);
    }

    public TextBober SetDef(TextBoberDef def)
    {
        m_def = def;
        foreach ((DialogState state, Action callback) in def.GetDictionaryCallbacks())
        {
            SetCallbackOnEvent(state, callback);
        }
        m_direction = def.Direction;
        m_typeBober = def.BoberType;
        Log.Check(m_queueText.Count == 0, "m_queueText.Count > 0");
        m_queueText = def.GetQueue();
        UpdateTexture();
        return this;
    }

    public TextBober SetTypeBoberAndUpdateTexture(TextBoberEnum type)
    {
        Log.Check(type != TextBoberEnum.None, "TextBoberEnum.None is not allowed");
        if (type != m_typeBober)
        {
            m_typeBober = type;
            UpdateTexture();
        }
        return this;
    }

    /// <summary>Stays bright below him. Whoever taps one of its buttons means that.</summary>
    internal DialogBase? BrightWindow { get; set; }

    public TextBober SetDirection(Direction direction)
    {
        m_direction = direction;
        return this;
    }

    public void SetTextBubble(string text) => TextBubble.Value = text;

    /// <summary>The next text, or the end.</summary>
    public override void CloseDialog()
    {
        if (IsTapTooEarly)
        {
            Input.RefuseClick();
            return;
        }
        if (!GoOn())
        {
            return;
        }
        // Over a dark land a tap anywhere only means that he may go on.
        if (!MapController.Instance.Exists() || IsOnWindow(Input.Pointer))
        {
            TapWhileWindowsMove.KeepPastSpeaker(this, BrightWindow, Buble.Rect, Girl.Host.Rect);
        }
        else
        {
            GoWhereHeSays();
        }
    }

    public override void UpdateStartPosition()
    {
    }

    // While the last speaker leaves, nothing of this one shows.
    protected override void OnCreated()
    {
        base.OnCreated();
        BubleGroup.Alpha = Shadow.Alpha = 0;
    }

    protected override void OnStarted()
    {
        HoldInput(true);
        Log.Check(m_queueText.Count > 0, "TextBober : m_queueText.Count = 0");
        SetTextBubble(m_queueText.TryDequeue(out string? first) ? first : "");
    }

    protected override void OnFrame()
    {
        if (m_isOvertaken && AllowClose)
        {
            m_isOvertaken = false;
            base.CloseDialog();
        }
        if (m_isAnswered && AllowClose)
        {
            m_isAnswered = false;
            GoOn();
        }
        if (Input.Touches is [{ Phase: TouchPhase.Began } touch, ..] && IsTapTooEarly && !Tweens.IsRunning(m_nextTextId))
        {
            m_isAnswered |= BoberStage.AnswerEarlyTap(BubleGroup, m_words, Buble.Rect) && m_wayOn.Lasts(Sight.OfLight);
            if (IsOnWindow(touch.Position))
            {
                m_isOvertaken = true;
                TapWhileWindowsMove.KeepPastSpeaker(this, BrightWindow, Buble.Rect, Girl.Host.Rect);
            }
            else if (BrightWindow is null && MapController.Instance is { } map)
            {
                if (m_dark.WasSeen(Sight.OfThing))
                {
                    GoWhereHeSays();
                }
                else
                {
                    TapOnBusyMap.KeepIfMeant(Camera.Main.ToWorld(touch.Position).AsVector2(), map);
                }
            }
        }
    }

    protected override void StartShowСertainAnimation()
    {
        // While the last speaker leaves, nobody has read anything of this one.
        UpdateCloseLock();
        m_dark.Begin();
        UiRect speaker = Girl.Host.Rect!;
        BoberStage.PutAside(speaker, m_direction);
        Girl.Host.Scale = TextBubble.Host.Scale = BoberStage.Facing(m_direction);
        BubleGroup.Alpha = Shadow.Alpha = 0;
        Tweens.Sequence().Delay(0.1f)
            .Then(() => FadeShadow(1, ShowBubleDuration))
            .Then(speaker.MoveTo(new Vector2(BoberStage.RestingPlace(m_direction), 0), ShowBoberDuration, Axes.X).Ease(Ease.OutBack))
            .Then(m_words.Begin)
            .Then(() => BubleGroup.FadeTo(1, ShowBubleDuration))
            .OnEnd(CompleteStartShowAnimationCallback);
        EventDispatcher.Instance.Raise(new BoberShowedEvent());
        EventDispatcher.Instance.Raise(new MapTopPanelToggleEvent { isShow = false, Who = this });
    }

    protected override void StartHideСertainAnimation() => Tweens.Sequence()
        .Then(() =>
        {
            BubleGroup.FadeTo(0, HideBubleDuration);
            FadeShadow(0, HideBubleDuration);
        })
        .Delay(HideBubleDuration)
        .Then(BoberStage.Leave(Girl.Host.Rect!, m_direction, HideBoberDuration).Ease(Ease.InBack))
        .OnEnd(CompleteEndHideAnimationCallback);

    protected override void CompleteStartShowAnimationCallback()
    {
        base.CompleteStartShowAnimationCallback();
        HoldInput(false);
        if (LevelCompleted.MayBeMeant)
        {
            // The player's next tap may still be meant for the window of his win.
            UpdateCloseLock();
        }
    }

    protected override void CompleteEndHideAnimationCallback()
    {
        base.CompleteEndHideAnimationCallback();
        EventDispatcher.Instance.Raise(new MapTopPanelToggleEvent { isShow = true, Who = this });
    }

    /// <summary>On one of its buttons. Whoever taps beside it only wants the speaker to go on.</summary>
    private bool IsOnWindow(Vector2 pixel) => BrightWindow?.Host.FindAll<Button>().Any(button => button.Host.Rect!.Covers(pixel)) == true;

    /// <summary>The player taps the next level, or one that he has just named.</summary>
    private void GoWhereHeSays()
    {
        // His picture has a free border.
        const float Border = 0.05f;
        Vector2 towardsMiddle = new((m_direction == Direction.Right ? Border : -Border) * Screen.Size.Y, 0);
        MapController map = MapController.Instance!;
        Vector2 place = Camera.Main.ToWorld(Input.Pointer).AsVector2();
        if (map.LevelButtons.FirstOrDefault(pin => pin.Host.Active && pin.Box.Contains(place)) is { } level
            && (level == WayOn.NextLevel() || Regex.Split(TextBubble.Value, "[^0-9-]+").Contains(level.Number))
            && Camera.Main.ToScreen(level.Host.Position) is var middle && !Buble.Rect.Covers(middle) && !Girl.Host.Rect!.Covers(middle + towardsMiddle))
        {
            TapOnBusyMap.KeepIfMeant(place, map);
        }
    }

    /// <summary>True if those were his last words.</summary>
    private bool GoOn()
    {
        bool isLast = m_queueText.Count == 0;
        if (isLast)
        {
            base.CloseDialog();
        }
        else
        {
            ShowNextBuble();
        }
        return isLast;
    }

    private void ShowNextBuble()
    {
        string next = m_queueText.Dequeue();
        m_wayOn = Sight.ToCome;
        Host.Find<TappingFinger>()?.WaitForReader();
        // The bubble takes the size of its next words.
        Tweens.Complete(Buble.Host);
        InTurn(m_nextTextId)
            .Then(TextBubble.FadeTo(0, OldTextSeconds))
            .Then(() => SetTextBubble(next))
            .Then(TextBubble.FadeTo(1, NewTextSeconds))
            .OnEnd(UpdateCloseLock);
    }

    /// <summary>However quick the time runs, nobody reads faster.</summary>
    private void UpdateCloseLock() => m_wayOn.Begin();

    private void FadeShadow(float alpha, float seconds)
    {
        if (IsShadowActive)
        {
            Shadow.FadeTo(alpha, seconds);
        }
    }

    private void UpdateTexture()
    {
        Girl.TexturePath = BoberSettings.PortraitOf(m_typeBober);
        Girl.Refresh();
        Girl.GetComponent<Image>()!.SetNativeSize();
        if (BobersSettings.Find(one => one.BoberType == m_typeBober) is { } places)
        {
            Girl.Host.Rect!.AnchoredPosition = new Vector2(places.ActorAnchoredPosition.X, places.ActorAnchoredPosition.Y);
            Buble.Rect.AnchoredPosition = new Vector2(places.BubbleAnchoredPosition.X, places.BubbleAnchoredPosition.Y);
        }
    }
}
