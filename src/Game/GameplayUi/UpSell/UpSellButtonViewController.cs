using Config;
using Logger = Tarnwick.Core.Logger;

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
    private const float LongestRestOfPause = 10;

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
        if (offer.Mode == UpSellMode.VideoAd && AdvertisingService.Current is not { IsAdReady: true })
        {
            Logger.Log("UpSellButtonViewController: upSellDef.Mode == UpSellMode.VideoAd but AdvertisingService.Current.IsAdReady == false. SKIP upsell until ads ready");
            return;
        }
        this.Hear<BaseTimerFinishEvent>(OnTimerFinishEventHandler);
        this.Hear<StartPieceLevitation>(_ => Toggle(false));
        this.Hear<EndPieceLevitation>(_ => Toggle(true));
        this.Hear<GameOverEvent>(_ => Toggle(false));
        m_uid = $"{offer.Mode}".ToLowerInvariant();
        m_upsellView = Binds.Find(bind => bind.Mode == offer.Mode)!.Prefab.Copy(Host).GetComponent<UpSellViewBase>()!;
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
        view.OnUpdateVisibility(true, view.Timer.Check);
    }

    /// <summary>Every refusal but that of the attempt is logged.</summary>
    protected virtual bool CheckUpsell(UpSellDef offer)
    {
        GameManager course = GameManager.Instance;
        int attempt = LevelsController.Instance.GetStageAttempts(course.CurrentLevel!.Id, course.CurrentStage);
        if (AbTestController.GetActiveTest() == "Phantom" && AbTestController.GetTestGroup() == "A"
            && course.GameBoard.Level.LevelConfig.FantomHintDef?.Attempts.Contains(attempt) == true)
        {
            return Skip($"Upsell Disabled by ABTest 'Fantom' because fantom defined for current attempt: {attempt}, user group: A");
        }
        double pause = FindPause();
        if (pause > LongestRestOfPause)
        {
            return Skip("Skip by GAMEBOARD_UPSELL_DELAY_CURRENT_TIMESTAMP");
        }
        if (!offer.TargetAttempts.Contains(attempt))
        {
            return false;
        }
        if (pause > 0)
        {
            return Skip("Skip by currentTimeDelay > 0f");
        }
        if (offer.Mode == UpSellMode.Inapp)
        {
            return UpSellViewInapp.IsAnyNeeded() || Skip("UpSellMode.Inapp: Skip by show conditions");
        }
        return PurchaseService.Instance.IsPaying ? Skip("UpSellMode.VideoAd: Skip by user is paid")
            : !AdViewController.Check() ? Skip("AD limit exceed for today")
            : offer.UpSellCurrencyTypes.Count > 0 || Skip("UpSellMode.VideoAd: Skip by show conditions");
    }

    protected virtual void OnTimerFinishEventHandler(BaseTimerFinishEvent e)
    {
        if (UpSellTimes.IsCountdown(e.Timer) && m_upsellView is { } view)
        {
            m_isShowed = false;
            view.OnTimerFinished(view.Timer.Check);
        }
    }

    protected override void OnStarted() => this.Hear<SpawnPiecesAnimationEnd>(_ =>
    {
        if (Offer is { } offer && m_upsellView is null)
        {
            Init(offer);
        }
    });

    private static bool Skip(string reason)
    {
        Logger.Log($"UpSellButtonViewController: CheckUpsell: {reason}");
        return false;
    }

    /// <summary>Seconds for which no offer follows a purchase.</summary>
    private double FindPause() =>
        UserManager.Instance.IsValueExists(UMFields.GAMEBOARD_UPSELL_DELAY_CURRENT_TIMESTAMP) ? UpSellTimes.Rest(m_uid).GetTotalSeconds() : 0;

    private void Toggle(bool isOn)
    {
        if (m_isShowed)
        {
            m_upsellView?.SetActive(isOn);
        }
    }
}
