using System.Globalization;

namespace TavinWendle;

/// <summary>
/// A race for the player's savings: the hero walks from level to level, the thieves come nearer with the countdown. At its
/// end the coins are claimed here.
/// </summary>
public sealed partial class DialogPiggyBank : DialogGeneric2
{
    private const float SecondsBeforePlaces = 0.1f;
    private const float SecondsOfWalk = 1.5f;
    private const float SecondsToStart = 0.6f;
    private const float SecondsWithTime = 0.5f;
    private const float ScaleOfTime = 1.5f;
    private const float ShareOfThief = 0.333f;
    private const int OrderOfClaim = 20;

    private readonly string ANIMATION_ID = UniqueAnimationId.Get();
    private readonly List<UIPiggyBankPinView> m_pins = [];
    private readonly List<SceneObject> m_enemyPins = [];
    private DialogPiggyBankDef m_def;
    private int m_counter;
    private bool m_isReadyForClaim;
    private bool m_isHintShow;

    [Required, Doc("What there is to do.")] public Text TopMessageLabel { get; set; } = null!;
    [Required, Doc("The coins, beside the race and at the claim.")] public List<Text> CounterLabel { get; set; } = [];
    [Required, Doc("What one thief carries off, beside each of them.")] public List<Text> MissingCounterLabel { get; set; } = [];
    [Required, Doc("Begins, or leads to the next level.")] public ButtonScript BottomButton { get; set; } = null!;
    [Required, Doc("Copied for each level.")] public UIPiggyBankPinView PinView { get; set; } = null!;
    [Required, Doc("Copied for each level on the thieves' road.")] public SceneObject EnemyPinView { get; set; } = null!;
    [Required, Doc("The hero.")] public SceneObject PlayerAvatar { get; set; } = null!;
    [Required, Doc("Moves him.")] public Animator PlayerAvatarAnimator { get; set; } = null!;
    [Required, Doc("The thieves.")] public SceneObject EnemyAvatar { get; set; } = null!;
    [Required, Doc("Where they begin.")] public SceneObject EnemyRangeAnchorFrom { get; set; } = null!;
    [Required, Doc("Where they reach the piggy.")] public SceneObject EnemyRangeAnchorTo { get; set; } = null!;
    [Required, Doc("The piggy at the claim.")] public Animator PiggyScenarioAnimator { get; set; } = null!;
    [Required, Doc("The race.")] public CanvasGroup RootCanvas { get; set; } = null!;
    [Required, Doc("The claim.")] public CanvasGroup FadeCanvas { get; set; } = null!;
    [Required, Doc("Fades the button.")] public CanvasGroup ConfirmButtonCanvasGroup { get; set; } = null!;
    [Required, Doc("Asks for the tap.")] public CanvasGroup TapToClaimView { get; set; } = null!;
    [Required, Doc("Explains the race.")] public CanvasGroup HintView { get; set; } = null!;
    [Required, Doc("The countdown.")] public BaseTimerViewController TimerViewController { get; set; } = null!;
    [Required, Doc("Its place once the button has gone.")] public SceneObject ClockAlone { get; set; } = null!;
    [Required, Doc("Where the coins fly from.")] public SceneObject PieceHost { get; set; } = null!;
    [Required, Doc("Shows the explanation.")] public SceneObject BtnQuestion { get; set; } = null!;
    [Doc("The thieves jump from one to the next.")] public List<SceneObject> SoldierFailedJumpAnchors { get; set; } = [];
    [Required, Doc("Seen when the piggy is saved.")] public SceneObject SavedPiggy { get; set; } = null!;
    [Required, Doc("Seen when it was robbed.")] public SceneObject RobbedPiggy { get; set; } = null!;
    [Required, Doc("They leave over the hill.")] public SceneObject Thieves { get; set; } = null!;

    public int AnimatedCounterAmount
    {
        get => m_counter;
        set
        {
            m_counter = value;
            CounterLabel.ForEach(label => label.Value = $"{value}");
        }
    }

    private static PiggyManager Piggy => PiggyService.Current!;

    private bool IsOver => m_def.IsFailed || m_def.IsCompleted;

    public static DialogPiggyBank CreateAndShow(DialogPiggyBankDef def)
    {
        DialogPiggyBank dialog = CreateCanvasAndCreateDialog("Dialogs/DialogPiggyBank").Find<DialogPiggyBank>()!;
        dialog.Init(def);
        dialog.SetTitle(Words("dialog.piggybank.title"));
        return dialog.AddCallbackOnEvent(DialogState.EndShowAnimation, dialog.OnShowComplete);
    }

    public void Init(DialogPiggyBankDef newDef)
    {
        m_def = newDef;
        Walked walked = RunningGame.Single<Walked>();
        m_def.CachedPrevLevel = walked.CachedPrevLevel < 1 ? m_def.CurrentLevel : walked.CachedPrevLevel;
        walked.CachedPrevLevel = m_def.CurrentLevel;
        TopMessageLabel.Value = Words("dialog.piggybank.target");
        UpdateViewPins(m_def.Levels, m_def.CurrentLevel);
        UpdateAvatarPositions();
        RootCanvas.Interactable = !IsOver;
        IgnoreBackKey = IsOver;
        RootCanvas.Alpha = 1;
        FadeCanvas.Host.Active = false;
        TapToClaimView.Alpha = 0;
        SavedPiggy.Active = !m_def.IsFailed;
        RobbedPiggy.Active = m_def.IsFailed;
        Thieves.Active = false;
        AnimatedCounterAmount = m_def.CoinsAmount;
        int loot = (int)((Piggy.GetSaveCoins() - Piggy.GetCoinsAfterLosing()) * ShareOfThief);
        MissingCounterLabel.ForEach(label => label.Value = $"-{loot}");
        if (m_def.Piggy is { } piggy)
        {
            ShowTime(TimeSpan.FromSeconds(piggy.Timer));
        }
    }

    public void UpdateViewPins(List<int> levels, int currentLevel)
    {
        PinView.Host.Active = EnemyPinView.Active = false;
        m_pins.ForEach(static pin => pin.Host.Destroy());
        m_pins.Clear();
        m_enemyPins.ForEach(static pin => pin.Destroy());
        m_enemyPins.Clear();
        foreach (int level in levels)
        {
            UIPiggyBankPinView pin = PinView.Host.Copy(PinView.Host.Parent).GetComponent<UIPiggyBankPinView>()!;
            pin.Host.Active = true;
            pin.UpdateView(level, currentLevel);
            m_pins.Add(pin);
            SceneObject enemyPin = EnemyPinView.Copy(EnemyPinView.Parent);
            enemyPin.Active = true;
            m_enemyPins.Add(enemyPin);
        }
    }

    /// <summary>On the pin of the level; past the run on its last one, before it where the layout has put him.</summary>
    public Vector3 GetPositionForTavin(int levelNumber)
    {
        UIPiggyBankPinView? pin = m_pins.Find(one => one.LevelNumber == levelNumber);
        if (pin is null && m_pins.Count > 0 && levelNumber > m_def.Levels[^1])
        {
            pin = m_pins[^1];
        }
        return pin is null ? PlayerAvatar.LocalPosition : PlayerAvatar.Parent!.ToOwn(pin.Host.Position);
    }

    /// <summary>The pins have their places once the row is laid out.</summary>
    public void UpdateAvatarPositions() => Later(SecondsBeforePlaces, () =>
    {
        PlayerAvatar.LocalPosition = GetPositionForTavin(m_def.IsFailed ? m_def.CurrentLevel : m_def.CachedPrevLevel);
        EnemyAvatar.LocalPosition = Vector3.Lerp(EnemyRangeAnchorFrom.LocalPosition, EnemyRangeAnchorTo.LocalPosition, m_def.GetTimerPercent());
    });

    /// <summary>The runners lie over the race, and the claim over both.</summary>
    public void UpdatePiggyScenarioLayers()
    {
        int order = DialogCanvas.Order;
        FadeCanvas.GetComponent<Canvas>()!.Order = order + OrderOfClaim;
        foreach (Figure figure in Host.FindAll<Figure>(inactive: true))
        {
            order++;
            figure.Layer = DialogCanvas.Layer;
            figure.Order = order + (figure.Host.IsBelow(FadeCanvas.Host) ? OrderOfClaim : 0);
            foreach (Renderer part in figure.Host.FindAll<Renderer>(inactive: true))
            {
                (part.Layer, part.Order) = (figure.Layer, figure.Order);
            }
        }
    }

    public override void UpdateOrderInCanvas(int order)
    {
        base.UpdateOrderInCanvas(order);
        UpdatePiggyScenarioLayers();
    }

    /// <summary>The button: begins the run, or leads to its next level.</summary>
    public void SavePiggy()
    {
        GameSoundManager.PlayButtonClickEffect();
        if (m_def.TimerState != PiggyTimerState.Waiting)
        {
            CloseDialog();
            ShowLevelDialog();
            return;
        }
        HintView.Host.Active = BtnQuestion.Active = false;
        IgnoreBackKey = true;
        ShowRunning(Piggy.StartTimer());
        IDisposable start = this.HoldInput();
        SceneObject time = TimerViewController.Host;
        Tweens.Kill(time);
        InTurn(time)
            .Then(ConfirmButtonCanvasGroup.FadeTo(0, SecondsWithTime))
            .With(time.MoveLocalTo(ClockAlone.LocalPosition, SecondsToStart))
            .With(time.ScaleTo(ScaleOfTime, SecondsToStart))
            .Delay(SecondsWithTime)
            .OnEnd(() =>
            {
                start.Dispose();
                CloseDialog();
                ShowLevelDialog();
            });
        AnalyticsEvents.SendPiggyBankStarted();
    }

    public void ShowLevelDialog() => DialogLoadLevel.CreateAndShow().SetLevel(m_def.NextLevelId, 1);

    public void ShowHint()
    {
        if (HintView.Interactable)
        {
            HideHint();
            return;
        }
        if (m_isHintShow)
        {
            return;
        }
        m_isHintShow = true;
        Tweens.Kill(ANIMATION_ID);
        HintView.FadeTo(1, 0.25f).Id(ANIMATION_ID).OnEnd(() => HintView.Interactable = true);
        HintView.Host.ScaleTo(1, 0.5f).Ease(Ease.OutBack).Id(ANIMATION_ID);
        GameSoundManager.PlayButtonClickEffect();
    }

    public void HideHint()
    {
        if (!m_isHintShow || !HintView.Interactable)
        {
            return;
        }
        m_isHintShow = false;
        Tweens.Kill(ANIMATION_ID);
        HintView.FadeTo(0, 0.25f).Id(ANIMATION_ID).OnEnd(() => HintView.Interactable = false);
        HintView.Host.ScaleTo(0, 0.25f).Id(ANIMATION_ID);
        GameSoundManager.PlayButtonClickEffect();
    }

    protected override void OnStarted()
    {
        if (Piggy.PiggyState is PiggyStateType.Win or PiggyStateType.Failed)
        {
            HintView.Host.Destroy();
            BtnQuestion.Destroy();
            return;
        }
        HintView.Alpha = 0;
        HintView.Interactable = false;
        HintView.Host.Scale = Vector3.Zero;
    }

    private static string Words(string key) => Translate(key);

    private void ShowTime(TimeSpan whole)
    {
        BottomButton.UpdateButtonType(DialogButtonType.Orange);
        PiggyTimerFormatter clock = new();
        if (m_def.TimerState == PiggyTimerState.Waiting)
        {
            TimerViewController.TimerLabel.Value = clock.Get(whole);
            BottomButton.UpdateText(Promise(whole));
            return;
        }
        if (!IsOver)
        {
            BottomButton.UpdateText(Words("dialog.piggybank.save"));
            ShowRunning(m_def.Timer);
            return;
        }
        if (m_def.IsFailed)
        {
            TimerViewController.TimerLabel.Value = clock.Get(TimeSpan.FromSeconds(3));
        }
        else
        {
            ShowRunning(m_def.Timer);
        }
        TimerViewController.Host.LocalPosition = ClockAlone.LocalPosition;
        TimerViewController.Host.Scale = new Vector3(ScaleOfTime);
        ConfirmButtonCanvasGroup.Alpha = 0;
    }

    private void ShowRunning(BaseTimer? timer)
    {
        TimerViewController.IsOnlyTextFormater = true;
        TimerViewController.Init(timer);
    }

    private static string Promise(TimeSpan whole)
    {
        (string unit, double number) = whole is { Hours: >= 1, Minutes: 0 } ? ("hours", whole.Hours)
            : whole.Minutes < 1 ? ("sec", whole.TotalSeconds)
            : ("min", whole.TotalMinutes);
        return string.Format(CultureInfo.InvariantCulture, Words($"dialog.piggybank.saveintime.{unit}"), number);
    }

    /// <summary>From where the hero walks on when the dialog opens again.</summary>
    private sealed class Walked
    {
        public int CachedPrevLevel { get; set; }
    }
}
