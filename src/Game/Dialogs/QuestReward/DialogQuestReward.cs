using Automator;

namespace TavinWendle;

/// <summary>
/// Hands the reward of a task over: a box opens and shows what was in it. While that flies to its counter, the player goes on.
/// </summary>
public sealed class DialogQuestReward : DialogGeneric2
{
    private const float FadeSeconds = 0.5f;
    private const float SecondsToSettle = 0.5f;
    private const float SecondsOfSuspense = 0.15f;
    private const float SecondsUntilOpen = 0.4f;
    private const float HideSeconds = 0.35f;
    private const float SecondsToMarvel = 1.1f;
    private const float HeightOfPrize = 150;
    private const float BoxScale = 3;
    private const int OrdersAboveDialog = 3;

    private Price m_price;
    private Action m_onCompleteAll = static () => { };

    [Required, Doc("The box. It knows the triggers Ready and Open.")] public Animator RewardBoxAnimator { get; set; } = null!;
    [Required, Doc("Shines behind the box.")] public CanvasGroup Shine { get; set; } = null!;
    [Required, Doc("The words.")] public CanvasGroup Texts { get; set; } = null!;
    [Required, Doc("Holds the box.")] public CanvasGroup Content { get; set; } = null!;
    [Required, Doc("What was in the box: a picture and an amount. It rises out of it.")] public SceneObject Prize { get; set; } = null!;

    /// <summary>The reward is the player's at once, whatever happens to the dialog.</summary>
    public static void CreateAndShow(Price price, Action? onComplete, bool isMain, float delay)
    {
        CurrencyHelper.AddReward(price.Currency, price.Amount, isMain ? "main_task" : "secondary_task", true);
        Social.SyncController.Instance.OnImportantEvent(true);
        if (delay <= 0)
        {
            Create(price, onComplete);
            return;
        }
        InputStringBlocker blocker = new(nameof(DialogQuestReward));
        InputController.Instance.ToggleInput(false, blocker);
        Tweens.After(delay, () =>
        {
            InputController.Instance.ToggleInput(true, blocker);
            Create(price, onComplete);
        });
    }

    public override void UpdateStartPosition()
    {
    }

    protected override void StartShowСertainAnimation()
    {
        GameSoundManager.PlayCongratulateEffect();
        Texts.FadeTo(1, FadeSeconds);
        Shine.FadeTo(1, FadeSeconds);
        Content.FadeTo(1, 0.3f);
        Content.Host.ScaleTo(BoxScale, SecondsToSettle).Ease(Ease.OutElastic).OnEnd(() =>
        {
            RewardBoxAnimator.SetTrigger("Ready");
            CompleteStartShowAnimationCallback();
            if (Bot.Instance.Mode != BotMode.Playing)
            {
                // Only the bot opens it with its own hand.
                Later(SecondsOfSuspense, CloseDialog);
            }
        });
        if (m_price.Currency == CurrencyType.InfiniteLives)
        {
            EventDispatcher.Instance.Raise(new UpdateInfiniteLivesCounterEvent { CountToAdd = m_price.Amount, IsStart = true });
        }
        RewardHelper.CanvasSortingChange(m_price.Currency, out m_onCompleteAll);
        RewardHelper.RaiseStartEvents(m_price.Currency, m_price.Amount);
    }

    protected override void StartHideСertainAnimation()
    {
        RewardBoxAnimator.SetTrigger("Open");
        GameSoundManager.PlayOpenChestEffect();
        EventDispatcher.Instance.Raise(new AddBosterEvent { Currency = m_price.Currency });
        Tweens.Sequence()
            .Delay(SecondsUntilOpen)
            .Then(ShowPrize)
            .Delay(SecondsToMarvel)
            .Then(StartFlight)
            .Then(Content.Host.ScaleTo(0, HideSeconds).Ease(Ease.InBack))
            .With(Content.FadeTo(0, HideSeconds)).With(Texts.FadeTo(0, HideSeconds)).With(Shine.FadeTo(0, HideSeconds))
            .OnEnd(FinishHide);
    }

    private void ShowPrize()
    {
        const float SecondsToRise = 0.4f;
        RewardCards.Show(Prize, [m_price]);
        Prize.ScaleTo(1, SecondsToRise).Ease(Ease.OutBack);
        Prize.MoveLocalTo(Prize.LocalPosition + new Vector3(0, HeightOfPrize, 0), SecondsToRise).Ease(Ease.OutBack);
    }

    private void StartFlight()
    {
        Vector3 box = Prize.Position;
        Prize.ScaleTo(0, HideSeconds).Ease(Ease.InBack);
        RewardFlight flight = RewardFlight.Create(m_price);
        flight.Goal = box + new Vector3(0, Camera.Main.ViewSize.Y / 2, 0);
        flight.Start(box, DialogCanvas.Layer, DialogCanvas.Order + OrdersAboveDialog, static () => { });
    }

    private static void Create(Price price, Action? onComplete)
    {
        DialogQuestReward dialog = CreateCanvasAndCreateDialog("Dialogs/DialogQuestReward").Find<DialogQuestReward>()!;
        dialog.m_price = price;
        if (onComplete is not null)
        {
            dialog.SetCallbackOnEvent(DialogState.EndHideAnimation, onComplete);
        }
    }

    private void FinishHide()
    {
        m_onCompleteAll();
        CompleteEndHideAnimationCallback();
    }
}
