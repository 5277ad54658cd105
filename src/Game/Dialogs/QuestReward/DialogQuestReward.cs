/*
 * Shows a reward that has already been added to the player's account, and ends only when its
 * flight has. CreateAndShow books the reward and has Create build the dialog, at once or after a
 * delay. The show animation brings the box in and reports its end once the box has settled. The
 * hide animation opens the box and starts the flight, which gets FinishHide as its callback.
 * FinishHide then reports the end of hiding, the state to which Create has tied the caller's
 * onComplete.
 */
namespace TavinWendle;

/// <summary>
/// Hands the reward of a task over: a box waits to be tapped, and what was in it flies to its counter. Then the player goes on.
/// </summary>
public sealed class DialogQuestReward : DialogGeneric2
{
    private const float FadeSeconds = 0.5f;
    private const float SecondsToSettle = 1;
    private const float SecondsUntilOpen = 0.7f;
    private const float HideSeconds = 0.35f;
    private const float BoxScale = 3;
    private const int OrdersAboveDialog = 3;

    private Price m_price;
    /// <summary>
    /// Does nothing until the show animation puts the real action here, so FinishHide can call it
    /// without a check.
    /// </summary>
    private Action m_onCompleteAll = static () => { };

    [Required, Doc("The box. It knows the triggers Ready and Open.")] public Animator RewardBoxAnimator { get; set; } = null!;
    [Required, Doc("Shines behind the box.")] public CanvasGroup Shine { get; set; } = null!;
    [Required, Doc("The words.")] public CanvasGroup Texts { get; set; } = null!;
    [Required, Doc("Asks for a tap until the box opens.")] public Text Call { get; set; } = null!;
    [Required, Doc("Holds the box.")] public CanvasGroup Content { get; set; } = null!;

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
        InputController.HoldFor(delay, nameof(DialogQuestReward), () => Create(price, onComplete));
    }

    /// <summary>
    /// Left empty so that the base class doesn't set a start position of its own.
    /// </summary>
    public override void UpdateStartPosition()
    {
    }

    protected override void StartShowСertainAnimation()
    {
        GameSoundManager.PlayCongratulateEffect();
        Texts.FadeTo(1, FadeSeconds);
        Shine.FadeTo(1, FadeSeconds);
        Content.FadeTo(1, 0.3f);
        // The box takes a second to settle, longer than any of the fades above, so they are over
        // when the state moves on.
        Content.Host.ScaleTo(BoxScale, SecondsToSettle).Ease(Ease.OutElastic).OnEnd(() =>
        {
            RewardBoxAnimator.SetTrigger("Ready");
            CompleteStartShowAnimationCallback();
        });
        if (m_price.Currency == CurrencyType.InfiniteLives)
        {
            EventDispatcher.Instance.Raise(new UpdateInfiniteLivesCounterEvent { CountToAdd = m_price.Amount, IsStart = true });
        }
        // The action that comes back is kept for FinishHide, which runs it when the flight is
        // over.
        RewardHelper.CanvasSortingChange(m_price.Currency, out m_onCompleteAll);
        RewardHelper.RaiseStartEvents(m_price.Currency, m_price.Amount);
    }

    protected override void StartHideСertainAnimation()
    {
        // However long it has waited for the tap.
        Screen.Expect(RewardBoxAnimator.Host);
        RewardBoxAnimator.SetTrigger("Open");
        Call.FadeTo(0, HideSeconds);
        GameSoundManager.PlayOpenChestEffect();
        EventDispatcher.Instance.Raise(new AddBosterEvent { Currency = m_price.Currency });
        // The flight starts 0.7 seconds after the box begins to open, and the box shrinks 0.35
        // seconds later. This sequence is through after 1.4 seconds but doesn't end the dialog;
        // that is left to the flight.
        Tweens.Sequence()
            .Delay(SecondsUntilOpen)
            .Then(StartFlight)
            .Delay(HideSeconds)
            .Then(Content.Host.ScaleTo(0, HideSeconds).Ease(Ease.InBack))
            .With(Content.FadeTo(0, HideSeconds)).With(Texts.FadeTo(0, HideSeconds)).With(Shine.FadeTo(0, HideSeconds));
    }

    /// <summary>It still swings, but he sees what it asks for. Before that he means what lies on the map, if anything does.</summary>
    protected override void OnFrame()
    {
        // Only the first touch counts, and only in the frame in which it begins.
        if (CurrentDialogState != DialogState.StartShowAnimation || Input.Touches is not [{ Phase: TouchPhase.Began } touch, ..])
        {
            return;
        }
        // A tap is kept at once while the dialog isn't coming. Otherwise KeepUnderWords is asked
        // first, and only if it declines does a tap on the box's picture count for this dialog.
        if (!IsComing || (!TapOnBusyMap.KeepUnderWords() && IsOnScreen && RewardBoxAnimator.Host.Find<Image>()!.Host.Rect!.Covers(touch.Position)))
        {
            new TapWhileWindowsMove(touch.Position, this).Keep();
        }
    }

    /// <summary>The dialog ends when the last piece has landed.</summary>
    private void StartFlight()
    {
        // Read when the flight starts, while the box still has its full size; the goal lies half a
        // view height above it.
        Vector3 box = Content.Host.Position;
        RewardFlight flight = RewardFlight.Create(m_price);
        flight.Goal = box + new Vector3(0, Camera.Main.ViewSize.Y / 2, 0);
        flight.Start(box, DialogCanvas.Layer, DialogCanvas.Order + OrdersAboveDialog, FinishHide);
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
        // Runs before the end is reported, so it is done before the caller's onComplete.
        m_onCompleteAll();
        CompleteEndHideAnimationCallback();
    }
}
