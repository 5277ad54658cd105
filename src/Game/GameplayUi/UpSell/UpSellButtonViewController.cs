/*
 * Runs the timed booster offer of a level. When the pieces have been dealt, Init copies the button
 * for the offer's mode, asks it which boosters it offers, and lets CheckUpsell decide whether
 * UpdateUpSell may start the countdown. m_upsellView stays null until Init has got that far, and
 * m_isShowed is true while an offer runs. Levitation and the end of the game only switch the
 * button through Toggle; the timer's end closes the offer.
 */
using Config;

namespace TavinWendle;

/// <summary>The button of one kind of offer.</summary>
public sealed class UpSellPrefabBind
{
    [Doc("The kind.")] public UpSellMode Mode { get; set; }
    [Required, Doc("Its button.")] public SceneObject Prefab { get; set; } = null!;
}

/// <summary>Offers boosters beside the board, on chosen attempts and for a limited time.</summary>
public class UpSellButtonViewController : Component
{

    private UpSellViewBase? m_upsellView;
    private bool m_isShowed;
    private string m_uid = "";

    [Doc("The buttons of the kinds.")]
    public List<UpSellPrefabBind> Binds { get; set; } = [];

    private static UpSellDef? Offer => GameManager.Instance.GameBoard.Level.LevelConfig.CurrentUpSellDef;

    /// <summary>The player wants to see the offer. Until he has seen it, its time stands still.</summary>
    public void ShowUpSell()
    {
        if (Offer is not null)
        {
            GameSoundManager.PlayButtonClickEffect();
            UpSellTimes.Stop();
            AnalyticsEvents.SendGameboardUpsellEvent($"clicked_{m_uid}", false);
            m_upsellView?.ShowUpSell(m_uid);
        }
    }

    protected virtual void Init(UpSellDef offer)
    {
        // Leaves before m_upsellView is set, so the next SpawnPiecesAnimationEnd tries again, when
        // a video may be ready.
        if (offer.Mode == UpSellMode.VideoAd && AdvertisingService.Current is not { IsAdReady: true })
        {
            return;
        }
        this.Hear<BaseTimerFinishEvent>(OnTimerFinishEventHandler);
        this.Hear<StartPieceLevitation>(_ => Toggle(false));
        this.Hear<EndPieceLevitation>(_ => Toggle(true));
        this.Hear<GameOverEvent>(_ => Toggle(false));
        // The mode in lower case, such as "videoad", names the offer in analytics and in
        // UpSellTimes. It must be set before CheckUpsell, whose pause is looked up by it.
        m_uid = $"{offer.Mode}".ToLowerInvariant();
        // Binds needs an entry for each mode that a level can offer; a missing one throws here.
        m_upsellView = Binds.Find(bind => bind.Mode == offer.Mode)!.Prefab.Copy(Host).GetComponent<UpSellViewBase>()!;
        // Stored in the offer because CheckUpsell reads the list from there and refuses a video
        // offer when it is empty.
        offer.UpSellCurrencyTypes = m_upsellView.GetUpSellCurrencyTypes();
        m_upsellView.SetIcons(offer.UpSellCurrencyTypes);
        m_upsellView.Button.Clicked.Add(ShowUpSell);
        m_upsellView.SetActive(false);
        m_upsellView.Timer.IsOnlyTextFormater = true;
        m_upsellView.Timer.OnSecondTick += m_upsellView.BulbTimerLabel;
        if (CheckUpsell(offer))
        {
            UpdateUpSell(true);
        }
    }

    /// <summary>Shows the offer for the first time, or switches its button.</summary>
    protected virtual void UpdateUpSell(bool show)
    {
        if (m_upsellView is not { } view)
        {
            return;
        }
        // A running offer is only shown or hidden, and its countdown is left alone. Only a show
        // without a running offer goes on to reset the timer.
        if (m_isShowed || !show)
        {
            view.SetActive(show);
            view.Timer.Check();
            return;
        }
        m_isShowed = true;
        AnalyticsEvents.SendGameboardUpsellEvent($"offered_{m_uid}", false);
        BaseTimer timer = UpSellTimes.Countdown(m_uid);
        timer.Reset();
        view.Timer.Init(timer);
        // The timer is checked once the button has appeared, not during the wait before it.
        view.OnUpdateVisibility(true, view.Timer.Check);
    }

    /// <summary>
    /// Refuses when the phantom hint of test group A falls on this attempt, while the pause after a
    /// purchase lasts, or on an attempt that is not a target. After that, an in-app offer needs an
    /// unlocked booster the player lacks; any other needs a player who does not pay, a passed ad
    /// check and at least one booster.
    /// </summary>
    protected virtual bool CheckUpsell(UpSellDef offer)
    {
        GameManager course = GameManager.Instance;
        int attempt = LevelsController.Instance.GetStageAttempts(course.CurrentLevel!.Id, course.CurrentStage);
        bool isHintGiven = AbTestController.GetActiveTest() == "Phantom" && AbTestController.GetTestGroup() == "A"
            && course.GameBoard.Level.LevelConfig.FantomHintDef?.Attempts.Contains(attempt) == true;
        if (isHintGiven || FindPause() > 0 || !offer.TargetAttempts.Contains(attempt))
        {
            return false;
        }
        return offer.Mode == UpSellMode.Inapp
            ? UpSellViewInapp.IsAnyNeeded()
            : !PurchaseService.Instance.IsPaying && AdViewController.Check() && offer.UpSellCurrencyTypes.Count > 0;
    }

    protected virtual void OnTimerFinishEventHandler(BaseTimerFinishEvent e)
    {
        // The event may come from another timer, so only the countdowns of offers count.
        if (UpSellTimes.IsCountdown(e.Timer) && m_upsellView is { } view)
        {
            // Cleared before the button shrinks, so that the end of a levitation does not bring an
            // expired offer back.
            m_isShowed = false;
            view.OnTimerFinished(view.Timer.Check);
        }
    }

    protected override void OnStarted() => this.Hear<SpawnPiecesAnimationEnd>(_ =>
    {
        // Pieces may be dealt more than once; an existing view keeps a second button from being
        // made.
        if (Offer is { } offer && m_upsellView is null)
        {
            Init(offer);
        }
    });

    /// <summary>Seconds for which no offer follows a purchase.</summary>
    private double FindPause() =>
        UserManager.Instance.IsValueExists(UMFields.GAMEBOARD_UPSELL_DELAY_CURRENT_TIMESTAMP) ? UpSellTimes.Rest(m_uid).GetTotalSeconds() : 0;

    private void Toggle(bool isOn)
    {
        // Without a running offer, the end of a levitation must not reveal a button that was never
        // offered or has expired.
        if (m_isShowed)
        {
            m_upsellView?.SetActive(isOn);
        }
    }
}
