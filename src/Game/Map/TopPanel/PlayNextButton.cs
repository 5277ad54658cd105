namespace TavinWendle;

/// <summary>
/// Always leads on, and says where to: to the next level, or to what the story wants before it, and does what it says. A tap on it goes
/// on to the next speech, or does what the open bubble's own button does. It leaves when it has been pressed, while a window is open or a
/// scene plays, until words can be read, and until a reward has landed and the hero has arrived. Nobody presses what he has not read: no
/// new word comes right after another, and none answers at once. Whoever goes on tapping at its place sees longer what he would pay or
/// promise.
/// </summary>
[Needs(typeof(Button))]
public sealed class PlayNextButton : Component
{
    private const float SecondsOfRest = 5;
    private const float SecondsBetweenLooks = 0.25f;
    private const float BreathSeconds = 0.9f;
    private const float Breath = 1.015f;

    /// <summary>At most, so that nothing flashes between them.</summary>
    private const float SecondsBetweenScenes = 0.1f;

    private readonly WorkToPay m_work = new();
    private readonly Sight m_word = new();
    private readonly Sight m_lastTap = new();
    private readonly Sight m_quiet = new();

    private LevelButton? m_askedFor;
    private Tween? m_rest;
    private WayOn? m_way;
    private DialogRebuild? m_speech;
    private bool m_isStale = true;
    private double m_nextLook;
    private bool m_isTappingOn;

    // It was gone for more than a window. The same word may mean something else by now.
    private bool m_isNews = true;

    // The word before went by itself while the player read it. He may be about to press that one.
    private Sight m_lastWord = new();
    private bool m_isUnexpected;

    [Required, Doc("Says what comes next.")]
    public Text Label { get; set; } = null!;

    [Required, Doc("Shows what a level behind the hero has to give.")]
    public ImageLoader Picture { get; set; } = null!;

    [Required, Doc("Holds this picture.")]
    public SceneObject PictureHost { get; set; } = null!;

    /// <summary>The level to which it leads, if it does.</summary>
    public LevelButton? Goal { get; private set; }

    /// <summary>Rewards fly, the hero walks, a scene plays, or the story is about to go on: nobody hears a tap, and which way that takes is not known yet.</summary>
    internal static bool IsMapBusy => !InputController.Instance.InputEnabled || MapController.Instance is { IsStoryAboutToGoOn: true };

    /// <summary>A window is open, or a bubble that is just coming or leaving.</summary>
    private static bool IsCovered => DialogsController.Instance.GetCountDialogs() > 0
        || (DialogRebuild.IsAnyDialogRebuildDisplayed && DialogRebuild.Open is null or { CanvasGroup.Alpha: 0 });

    /// <summary>Somebody waits only for a quiet moment to speak. The next level would be named, and something else follow.</summary>
    private static bool IsWordToCome => DialogRebuild.Open is null && MapController.DialogsQueue is { IsAboutToOpen: true };

    internal bool IsShown => GetComponent<CanvasGroup>()!.Alpha > 0;

    /// <summary>The window of a level asks once more.</summary>
    private double SecondsToRead =>
        (m_isUnexpected && m_speech is { Def.Mode: not DialogRebuildMode.Claim }) || (m_isTappingOn && m_way is { IsPromise: true }) ? Sight.OfSentence
        : m_speech is not null && m_way is { IsPromise: true } ? Sight.OfThing
        : Goal is null ? Sight.OfWord : Sight.OfLight;

    /// <summary>Whether it lies at this pixel, seen or not.</summary>
    public bool Covers(Vector2 pixel) => Host.Rect!.Covers(pixel);

    protected override void OnStarted()
    {
        GetComponent<Button>()!.Clicked.Add(OnClick);
        this.Hear<SyncBulbAnimationEvent>(_ => m_isStale = true);
        this.Hear<SceneTransitionEndedEvent>(_ => m_isStale = true);
        this.Hear<DialogChangedStateEvent>(_ => m_isStale = true);
        this.Hear<ToggleLevelAwardBubbleEvent>(_ => m_isStale = true);
        this.Hear<FsmObjectStateChangedEvent>(_ => m_isStale = true);
        this.Hear<MapFsmNextStepCalledEvent>(_ => m_isStale = true);
        this.Hear<LocalizationChangedEvent>(_ => m_isStale = true);
        Show(false);
    }

    protected override void OnFrame()
    {
        if (Input.Touches is [{ Phase: TouchPhase.Began } touch, ..] && Covers(touch.Position))
        {
            m_isTappingOn = !m_lastTap.WasSeen(Sight.OfHaste);
            m_lastTap.Begin();
            bool isTakingHisOwn = m_speech is { Def.Mode: DialogRebuildMode.Claim };
            bool isSeen = m_word.WasSeen(Sight.OfLight) && !m_isUnexpected && !(m_isTappingOn && m_way is { IsPromise: true });
            if (IsShown && !m_word.WasSeen(SecondsToRead) && (isTakingHisOwn || isSeen))
            {
                // A moment later the words can have been read.
                new TapOnWayOn(this).Keep();
            }
        }
        if (Input.HasPressed)
        {
            m_lastWord = new();
        }
        else if (IsShown && m_word.Lasts(Sight.OfLight))
        {
            m_lastWord.Begin();
        }
        // It gives way only to a hand that it will obey.
        GetComponent<Button>()!.Interactable = m_word.Lasts(SecondsToRead);
        DialogRebuild? speech = DialogRebuild.Open;
        m_isStale |= speech != m_speech;
        if (Clock.Time >= m_nextLook)
        {
            m_nextLook = Clock.Time + SecondsBetweenLooks;
            m_isStale |= m_work.HasChanged() || m_askedFor != MapController.Instance?.AskedFor;
        }
        m_speech = speech;
        bool isStoryNext = IsMapBusy || IsWordToCome;
        if (isStoryNext || IsCovered)
        {
            Show(false, holdsPlace: !IsCovered);
            m_isNews |= isStoryNext || DialogRebuild.IsAnyDialogRebuildDisplayed;
            m_quiet.Begin();
            m_isStale = true;
        }
        else if (m_isStale && m_quiet.Lasts(SecondsBetweenScenes))
        {
            Refresh();
        }
    }

    /// <summary>
    /// Yes, in the words of the bubble's own button, or on to the next speech. Taking what is his costs the player nothing, and what he can't pay
    /// only leads on.
    /// </summary>
    private static WayOn AnswerTo(DialogRebuild speech) => speech switch
    {
        { Button.Host.Active: false } => new WayOn(Translate("map.btn.goOn"), speech.PressBeside),
        { Def.IsDear: true } => new WayOn(Translate("map.btn.goOn"), speech.Answer),
        _ => new WayOn(speech.ButtonLabel.Value, speech.Answer)
        {
            IsPromise = speech.Def.Mode != DialogRebuildMode.Claim,
            Picture = speech.Def.Mode == DialogRebuildMode.Shop ? CurrencyHelper.GetCurrencyTextureByType(CurrencyType.Coin, WantFromResourceTexture.Bonus) : "",
        },
    };

    private void Refresh()
    {
        m_isStale = false;
        m_askedFor = MapController.Instance?.AskedFor;
        m_speech = DialogRebuild.Open;
        m_way = IsCovered ? null : m_speech is { } speech ? AnswerTo(speech) : WayOn.Find(m_work);
        Goal = m_way?.Level;
        bool isNewWord = m_way is not null && Label.Value != m_way.Name;
        if (isNewWord && IsShown && !m_word.Lasts(Sight.OfSentence))
        {
            m_isStale = true;
            return;
        }
        // The same level, or the same word as before a window, needs no reading. The same word for another speech does.
        if (isNewWord || (m_way is { Level: null } && !IsShown && m_isNews))
        {
            m_word.Begin();
        }
        m_isNews &= m_way is null;
        Show(m_way is not null, holdsPlace: m_work.IsMending);
        if (m_way is { Picture: var picture })
        {
            PictureHost.Active = picture.Length > 0;
            Picture.TexturePath = picture;
        }
        if (isNewWord)
        {
            m_isUnexpected = !m_lastWord.Lasts(Sight.OfHaste);
            Label.Value = m_way!.Name;
            m_rest?.Kill();
            Tweens.Kill(Host);
            Host.Scale = Vector3.One;
            m_rest = Later(SecondsOfRest, () => Host.ScaleTo(Breath, BreathSeconds).Ease(Ease.InOutSine).Loops(Tween.Endless, backAndForth: true));
        }
    }

    /// <summary>Unseen it stays in its place, or it could not see when there is a way again. A tap there means what lies behind it.</summary>
    /// <param name="holdsPlace">It comes back in a moment. Whoever taps on doesn't mean the old level that the view has brought there.</param>
    private void Show(bool isSeen, bool holdsPlace = false)
    {
        CanvasGroup whole = GetComponent<CanvasGroup>()!;
        whole.Alpha = isSeen ? 1 : 0;
        whole.TakesPointer = isSeen || holdsPlace;
    }

    private void OnClick()
    {
        string read = Label.Value;
        if (m_word.WasSeen(SecondsToRead) && IsShown && DialogsController.Instance.GetCountDialogs() == 0)
        {
            // What a moment ago was right may have changed in this very frame.
            Refresh();
            if (m_way is { } way && way.Name == read)
            {
                Show(false);
                m_isStale = m_isNews = true;
                // It doesn't go by itself, and what comes next is no surprise.
                m_lastWord = new();
                m_isUnexpected = false;
                way.Go();
                if (way.IsYes)
                {
                    DialogRebuild.Open?.Answer();
                }
                return;
            }
        }
        Input.RefuseClick();
    }
}
