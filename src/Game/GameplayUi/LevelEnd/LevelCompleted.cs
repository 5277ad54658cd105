using System.Globalization;

namespace TavinWendle;

/// <summary>The shield of the finished stage, and what was won. When it closes, the player goes back to the map.</summary>
public class LevelCompleted : PassingDialog
{
    private const string Template = "Dialogs/DialogLevelCompleted/LevelCompleted";
    private const float SecondsBeforeHero = 0.3f;
    private const float SecondsBeforeHeroMoves = 0.1f;
    private const float SecondsOfHero = 0.6f;
    private const float SecondsUntilCoinsShine = 0.8f;
    private const float SecondsUntilCoinsRest = 2;
    private const float SecondsUntilClosable = 1.5f;
    private const float SecondsToPop = 0.3f;
    private const float SecondsToStay = 4;
    private const float SecondsToFade = 1;

    /// <summary>The way back to the map lies between, and takes longer on a slow machine.</summary>
    private const double SecondsToMiss = 15;

    /// <summary>So many have room side by side on the card.</summary>
    private const float PrizesAtFullSize = 2.1f;

    /// <summary>It begins beside the widest window.</summary>
    private const float WayOfHero = 720;
    private const int FewestMovesToPraise = 2;
    private const int Endless = 9999999;

    private static readonly Vector3 s_placeOfStage = new(23, 47, 0);

    private readonly string ANIMATION_ID_BULB = UniqueAnimationId.Get();
    private readonly Sight m_wayOut = Sight.ToCome;
    private bool m_isForceClose;
    private bool m_isStartBulb;

    // Where he has pressed last, and whether that was a single click at a new place, before there was a way out.
    private Vector2 m_lastPress = Pointing.Record.Position;
    private bool m_isEarlyPress;

    /// <summary>Tells the shield's animator that the show of the stage is over.</summary>
    public const string FinishAnimatorHash = "FinishAnimation";

    [Required, Doc("Fades the whole dialog.")]
    public CanvasGroup CanvasGroup { get; set; } = null!;

    [Required, Doc("What was finished.")]
    public Text LevelText1 { get; set; } = null!;

    [Required, Doc("The name of the level.")]
    public Text LevelText2 { get; set; } = null!;

    [Required, Doc("How many moves were left over.")]
    public Text MovesLeft { get; set; } = null!;

    [Doc("Burst above the shield.")]
    public SceneObject? Fireworks { get; set; }

    [Required, Doc("The first thing that was won, or else the score: a picture and an amount.")]
    public SceneObject ItemCoinReward { get; set; } = null!;

    [Required, Doc("Leads back to the map.")]
    public SceneObject GoOn { get; set; } = null!;

    [Doc("Template of the sparkle on the coin.")]
    public SceneObject? CoinSparkle { get; set; }

    [Required, Doc("Slides in beside the shield.")]
    public SceneObject TavinObject { get; set; } = null!;

    [Required, Doc("Lets him cheer.")]
    public Animator TavinAnimator { get; set; } = null!;

    [Doc("Templates of what stands on the shield: one for each stage.")]
    public List<SceneObject> AnimationObjects { get; set; } = [];

    [Required, Doc("Moves the shield.")]
    public Animator ShieldAnimator { get; set; } = null!;

    /// <summary>Once the player may close it, it also closes by itself.</summary>
    public bool IsForceClose
    {
        get => m_isForceClose;
        set
        {
            m_isForceClose = value;
            if (value)
            {
                m_wayOut.Begin();
                Later(SecondsToStay, ForceCloseDialogDelay);
            }
        }
    }

    /// <summary>The shield has just gone by itself, and the player's tap may still be meant for it.</summary>
    public static bool MayBeMeant => !RunningGame.Single<Leaving>().ByItself.WasSeen(SecondsToMiss);

    /// <summary>Reads it while the loading screen still stands.</summary>
    public static void PreloadLevelCompleted() => ResourcesManager.Instance.Load<SceneObject>(Template);

    /// <summary>The shield comes in a moment, and shall be sharp from its beginning.</summary>
    public static void Expect() => Screen.Expect(LoadTemplate(Template));

    public static LevelCompleted CreateAndShow() => CreateCanvasAndCreateDialog(Template).GetComponent<LevelCompleted>()!;

    public override void CloseDialog()
    {
        if (m_isForceClose && !IsLeaving)
        {
            CanvasGroup.FadeTo(0, SecondsToFade);
            base.CloseDialog();
        }
    }

    /// <summary>
    /// Whoever pressed before there was a way out has not read it yet, and the second half of his double click means no more. Nor has he who clicks
    /// anywhere for the coins that fell until then. But he may know where the button will be, and press there.
    /// </summary>
    public void OnClick()
    {
        m_isEarlyPress = !m_isForceClose && !Input.IsClickedAgain && !Input.IsPointerAt(m_lastPress);
        m_lastPress = Input.Pointer;
        if (m_wayOut.WasSeen(GoOn.Rect!.Covers(Input.Pointer) ? 0 : Sight.OfThing))
        {
            CloseDialog();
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
        IgnoreBackKey = false;
    }

    protected override void OnStarted() => Init();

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
            GoOn.ScaleTo(1, SecondsToPop).Ease(Ease.OutBack).OnEnd(() =>
            {
                if (m_isEarlyPress && GoOn.Rect!.Covers(m_lastPress))
                {
                    CloseDialog();
                }
            });
        });
    }

    protected override void StartHideСertainAnimation() => CompleteEndHideAnimationCallback();

    private void Init()
    {
        GameManager course = GameManager.Instance;
        int stage = course.CurrentStage;
        if (AnimationObjects.ElementAtOrDefault(stage - 1) is { } template)
        {
            SceneObject mark = template.Copy(ShieldAnimator.Host);
            mark.Name = "root";
            mark.LocalPosition = s_placeOfStage;
            mark.Index = 3;
            mark.Active = false;
        }
        ShieldAnimator.Host.Active = true;
        ShieldAnimator.Rebind();
        ShieldAnimator.SetTrigger("StartAnimation");
        ShieldAnimator.Set("State", stage - 1);
        if (course.CurrentLevel is { } level)
        {
            LevelText1.Value = Translate($"win.scene.shield.text.{(level.IsSide ? "side" : "main")}");
            LevelText2.Value = LevelUtils.GetUserFriendlyLevelName(level.Id, stage);
        }
        if (course.LevelCompletedRewards is { Count: > 0 } rewards)
        {
            List<Price> prizes = [.. rewards.OrderBy(static prize => prize.Currency != CurrencyType.Coin)];
            RewardCards.Show(ItemCoinReward, prizes);
            ItemCoinReward.Parent!.Scale = new Vector3(MathF.Min(1, PrizesAtFullSize / prizes.Count));
        }
        else
        {
            // Won again, the level pays nothing. What is new is the score.
            ItemCoinReward.Find<ImageLoader>(inactive: true)!.TexturePath = "Gameboard/Bonuses/iconScore_gs";
            ItemCoinReward.Find<Text>(inactive: true)!.Value = $"{course.CurrentStats.GetValue(LevelStatsFields.SCORE, 0)}";
        }
        if (course.ExtraMovesPurchasesCount == 0
            && course.MissionController.GetCurrentMovesLimitMission() is { TargetAction: MissionTargetAction.Fail, CurrentValue: >= FewestMovesToPraise and var left })
        {
            MovesLeft.Host.Active = true;
            MovesLeft.Value = string.Format(CultureInfo.InvariantCulture, Translate("win.moves.left"), left);
        }
    }

    private void ForceCloseDialogDelay()
    {
        if (!IsLeaving)
        {
            RunningGame.Single<Leaving>().ByItself.Begin();
            CloseDialog();
        }
    }

    private void ShowBober()
    {
        TavinObject.Active = true;
        // He comes from his own side, and crosses no word.
        TavinObject.LocalPosition = new Vector3(WayOfHero, 0, 0);
        Tweens.Sequence()
            .Delay(SecondsBeforeHeroMoves)
            .Then(TavinObject.MoveLocalTo(Vector3.Zero, SecondsOfHero, Axes.X).Ease(Ease.OutBack))
            .OnEnd(() => TavinAnimator.OrNone()?.SetTrigger("Start"));
    }

    private sealed class Leaving
    {
        public Sight ByItself { get; } = new();
    }
}

/// <summary>Lies beside the shield's animator: what shows the stage there tells it when it is over.</summary>
public sealed class AnimationStageCompleteBehaviour : Component
{
    public void OnStateExit() => GetComponent<Animator>()!.SetTrigger(LevelCompleted.FinishAnimatorHash);
}
