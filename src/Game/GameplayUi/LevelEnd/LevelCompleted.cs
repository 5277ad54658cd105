namespace TavinWendle;

/// <summary>The shield with the stars of the win. When it closes, the player goes back to the map.</summary>
public class LevelCompleted : DialogGeneric2
{
    private const string Template = "Dialogs/DialogLevelCompleted/LevelCompleted";
    private const float SecondsBeforeHero = 0.1f;
    private const float SecondsOfHero = 0.45f;
    private const float SecondsUntilCoinsShine = 0.8f;
    private const float SecondsUntilCoinsRest = 2;

    /// <summary>All stars have landed.</summary>
    private const float SecondsUntilClosable = 1.1f;
    private const float SecondsToPop = 0.3f;
    private const float SecondsToRead = 2.5f;
    private const double SecondsToStay = 15;

    /// <summary>The way back to the map lies between, and takes longer on a slow machine.</summary>
    private const double SecondsToMiss = 15;
    private const float SecondsToFade = 0.4f;

    /// <summary>So many have room side by side on the card.</summary>
    private const float PrizesAtFullSize = 2.1f;
    private const float HeroFromEdge = 172;
    private const float SizeInNarrowWindow = 0.6f;
    private const float SmallHeroFromEdge = 120;
    private const float HeroFromShield = 410;
    private const int Endless = 9999999;

    private static readonly Vector3 s_placeOfStars = new(23, 47, 0);
    private static readonly Rect s_shieldAndCard = new(-290, -385, 580, 720);

    private readonly string ANIMATION_ID_BULB = UniqueAnimationId.Get();
    private Vector2 m_pointer;
    private double m_restsSince;
    private bool m_isPointedAt;
    private bool m_isForceClose;
    private bool m_isClosed;
    private bool m_isStartBulb;

    [Required, Doc("Fades the whole dialog.")]
    public CanvasGroup CanvasGroup { get; set; } = null!;

    [Required, Doc("What was finished.")]
    public Text LevelText1 { get; set; } = null!;

    [Required, Doc("The name of the level.")]
    public Text LevelText2 { get; set; } = null!;

    [Required, Doc("How one gets the next star, or what won all of them.")]
    public Text StarsText { get; set; } = null!;

    [Doc("Burst above the shield.")]
    public SceneObject? Fireworks { get; set; }

    [Required, Doc("The first thing that was won, or else the score: a picture and an amount.")]
    public SceneObject ItemCoinReward { get; set; } = null!;

    [Required, Doc("Leads back to the map.")]
    public SceneObject GoOn { get; set; } = null!;

    [Doc("Template of the sparkle on the coin.")]
    public SceneObject? CoinSparkle { get; set; }

    [Required, Doc("Slides in with whoever cheers.")]
    public SceneObject TavinObject { get; set; } = null!;

    [Required, Doc("The hero and others, who cheer in turn. After a great win it is always the hero, who stands first.")]
    public List<Animator> Cheering { get; set; } = [];

    [Doc("Templates of what stands on the shield: one for each number of stars.")]
    public List<SceneObject> AnimationObjects { get; set; } = [];

    [Required, Doc("Moves the shield.")]
    public Animator ShieldAnimator { get; set; } = null!;

    /// <summary>Once the player may close it, it also closes by itself, but not while he reads with the mouse.</summary>
    public bool IsForceClose
    {
        get => m_isForceClose;
        set
        {
            m_isForceClose = value;
            (m_pointer, m_restsSince) = (Input.Pointer, Clock.RealTime);
        }
    }

    /// <summary>It has just gone by itself, and the player's tap may still be meant for it.</summary>
    public static bool MayBeMeant => Clock.RealTime - RunningGame.Single<Leaving>().ByItselfAt < SecondsToMiss;

    /// <summary>The player sees what he has won, and isn't on his way yet.</summary>
    public bool IsStanding => !m_isClosed;

    /// <summary>Where he ends up: beside the shield, or in the corner of a narrow window.</summary>
    private float PlaceOfHero => IsNarrow ? HalfWidth - SmallHeroFromEdge : HeroFromShield;

    private bool IsNarrow => HalfWidth - HeroFromEdge < HeroFromShield;

    private float HalfWidth => CanvasGroup.Host.FindParent<Canvas>()!.Host.Rect!.FullSize.X / 2;

    /// <summary>Reads it while the loading screen still stands.</summary>
    public static void PreloadLevelCompleted() => ResourcesManager.Instance.Load<SceneObject>(Template);

    /// <summary>It comes in a moment, and shall be sharp from its beginning.</summary>
    public static void Expect() => Screen.Expect(LoadTemplate(Template));

    public static LevelCompleted CreateAndShow() => CreateCanvasAndCreateDialog(Template).GetComponent<LevelCompleted>()!;

    public override void UpdateStartPosition()
    {
    }

    public override void CloseDialog()
    {
        if (m_isForceClose && !m_isClosed)
        {
            m_isClosed = true;
            CanvasGroup.FadeTo(0, SecondsToFade);
            base.CloseDialog();
        }
    }

    /// <summary>Lets the amount pulse, or rest again.</summary>
    public void BulbAnimationButton(bool isOn)
    {
        if (m_isStartBulb == isOn)
        {
            return;
        }
        m_isStartBulb = isOn;
        SceneObject text = ItemCoinReward.Find<Text>(inactive: true)!.Host;
        if (isOn)
        {
            Tweens.Sequence(ANIMATION_ID_BULB)
                .Then(text.ScaleTo(0.95f, 0.1f).Ease(Ease.InOutCubic))
                .Then(text.ScaleTo(1.25f, 0.2f).Ease(Ease.InOutCubic))
                .Loops(Endless);
        }
        else
        {
            Tweens.Kill(ANIMATION_ID_BULB);
            Tweens.Sequence().Delay(0.1f).Then(text.ScaleTo(1, 0.6f));
        }
    }

    public void StartCoinSparkle() => CoinSparkle?.Copy(ItemCoinReward.Find<Image>(inactive: true)!.Host);

    protected override void OnCreated()
    {
        base.OnCreated();
        IgnoreBackKey = true;
    }

    protected override void OnStarted() => Init();

    protected override void OnFrame()
    {
        if (!m_isForceClose)
        {
            return;
        }
        if (Input.Pointer != m_pointer)
        {
            (m_pointer, m_restsSince) = (Input.Pointer, Clock.RealTime);
            m_isPointedAt = s_shieldAndCard.Contains(CanvasGroup.Host.ToOwn(Camera.Main.ToWorld(m_pointer)).AsVector2());
        }
        if (!m_isClosed && !m_isPointedAt && Clock.RealTime - m_restsSince >= SecondsToStay)
        {
            RunningGame.Single<Leaving>().ByItselfAt = Clock.RealTime;
            CloseDialog();
        }
    }

    protected override void StartShowСertainAnimation()
    {
        CompleteStartShowAnimationCallback();
        Fireworks?.Active = true;
        Later(SecondsBeforeHero, ShowBober);
        Later(SecondsUntilCoinsShine, () =>
        {
            StartCoinSparkle();
            BulbAnimationButton(true);
        });
        Later(SecondsUntilCoinsRest, () => BulbAnimationButton(false));
        GoOn.Scale = Vector3.Zero;
        Later(SecondsUntilClosable, () =>
        {
            IsForceClose = true;
            GoOn.ScaleTo(1, SecondsToPop).Ease(Ease.OutBack);
        });
    }

    protected override void StartHideСertainAnimation() => CompleteEndHideAnimationCallback();

    private void Init()
    {
        GameManager course = GameManager.Instance;
        int stage = course.CurrentStage;
        if (AnimationObjects.ElementAtOrDefault(WinStars.Earned - 1) is { } template)
        {
            SceneObject mark = template.Copy(ShieldAnimator.Host);
            mark.Name = "root";
            mark.LocalPosition = s_placeOfStars;
            mark.Index = 3;
            mark.Active = false;
        }
        ShieldAnimator.Host.Active = true;
        ShieldAnimator.Rebind();
        ShieldAnimator.SetTrigger("StartAnimation");
        ShieldAnimator.Set("State", stage - 1);
        if (course.CurrentLevel is { } level)
        {
            LevelText1.Value = Translate(WinLook.FindWords());
            LevelText2.Value = LevelUtils.GetUserFriendlyLevelName(level.Id, stage);
        }
        if (course.LevelCompletedRewards is { Count: > 0 } rewards)
        {
            // The coins were counted with a plus as they fell. Here stands what that came to.
            List<Price> prizes = FindPrizes(rewards);
            RewardCards.Show(ItemCoinReward, prizes);
            ItemCoinReward.Parent!.Scale = new Vector3(MathF.Min(1, PrizesAtFullSize / prizes.Count));
        }
        else
        {
            // Won again, the level pays nothing. What is new is the score.
            ItemCoinReward.Find<ImageLoader>(inactive: true)!.TexturePath = "Gameboard/Bonuses/iconScore_gs";
            ItemCoinReward.Find<Text>(inactive: true)!.Value = $"{course.CurrentStats.GetValue(LevelStatsFields.SCORE, 0)}";
        }
        if (WinStars.Verdict is { Length: > 0 } verdict && (WinStars.Earned < WinStars.Most || !HintHabits.IsKnown(nameof(WinStars))))
        {
            StarsText.Host.Active = true;
            StarsText.Value = verdict;
            // Who taps it away at once is told again after the next win.
            Later(SecondsToRead, static () => HintHabits.Learn(nameof(WinStars)));
        }
    }

    /// <summary>One for each kind, the coins first.</summary>
    private static List<Price> FindPrizes(List<Price> rewards) =>
    [
        .. rewards
            .GroupBy(static reward => reward.Currency, static (currency, same) => new Price(currency, same.Sum(static reward => reward.Amount)))
            .OrderBy(static prize => prize.Currency != CurrencyType.Coin),
    ];

    private void ShowBober()
    {
        Animator cheering = GameManager.Instance.IsGreatWin ? Cheering[0] : WinLook.Choose(Cheering);
        Cheering.ForEach(one => one.Host.Active = one == cheering);
        TavinObject.Active = true;
        if (IsNarrow)
        {
            // There he stands beside the button, and covers none of it.
            TavinObject.Scale *= SizeInNarrowWindow;
        }
        Tweens.Sequence()
            .Then(TavinObject.MoveLocalTo(new Vector3(PlaceOfHero, 0, 0), SecondsOfHero, Axes.X).Ease(Ease.OutBack))
            .OnEnd(() => cheering.OrNone()?.SetTrigger("Start"));
    }

    private sealed class Leaving
    {
        public double ByItselfAt { get; set; } = double.NegativeInfinity;
    }
}
