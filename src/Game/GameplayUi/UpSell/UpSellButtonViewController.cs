using Config;
using Tarnwick.Core;

namespace TavinWendle;

/// <summary>Offers two boosters beside the board, on chosen attempts and for a limited time.</summary>
public class UpSellButtonViewController : Component
{
    private const string Uid = "inapp";
    private const float LongestRestOfPause = 10;

    private bool m_isShowed;

    [Required, Doc("Shows the offer.")]
    public UpSellViewInapp View { get; set; } = null!;

    [Required, Doc("Counts down.")]
    public BaseTimerViewController BaseTimerViewController { get; set; } = null!;

    private static UpSellDef? Offer => GameManager.Instance.GameBoard.Level.LevelConfig.CurrentUpSellDef;

    private static UpSellData Times => GameData.Instanse.GetUpSellByUid($"gameboard.upsell.{Uid}")!;

    /// <summary>The player wants to see the offer.</summary>
    public void ShowUpSell()
    {
        if (Offer is not null)
        {
            GameSoundManager.PlayButtonClickEffect();
            DialogShop.CreateAndShow(ShopType.GameBoardUpSell);
        }
    }

    protected virtual void Init()
    {
        if (Offer is not { Mode: UpSellMode.Inapp } offer)
        {
            return;
        }
        this.Hear<BaseTimerFinishEvent>(OnTimerFinishEventHandler);
        this.Hear<StartPieceLevitation>(OnStartPieceLevitation);
        this.Hear<EndPieceLevitation>(OnEndPieceLevitation);
        this.Hear<GameOverEvent>(OnGameOver);
        offer.UpSellCurrencyTypes = UpSellViewInapp.GetUpSellCurrencyTypes();
        View.SetIcons(offer.UpSellCurrencyTypes);
        BaseTimerViewController.IsOnlyTextFormater = true;
        BaseTimerViewController.OnSecondTick += View.BulbTimerLabel;
        if (CheckUpsell(offer))
        {
            Show();
        }
    }

    /// <summary>Every refusal but that of the attempt is logged.</summary>
    protected virtual bool CheckUpsell(UpSellDef offer)
    {
        GameManager course = GameManager.Instance;
        int attempt = LevelsController.Instance.GetStageAttempts(course.CurrentLevel!.Id, course.CurrentStage);
        double pause = FindPause();
        if (pause > LongestRestOfPause)
        {
            return Skip("GAMEBOARD_UPSELL_DELAY_CURRENT_TIMESTAMP");
        }
        if (!offer.TargetAttempts.Contains(attempt))
        {
            return false;
        }
        return pause > 0 ? Skip("currentTimeDelay > 0f") : UpSellViewInapp.IsAnyNeeded() || Skip("show conditions");
    }

    protected virtual void OnTimerFinishEventHandler(BaseTimerFinishEvent e)
    {
        if (e.Timer.TimerKey == UMFields.GAMEBOARD_UPSELL_CURRENT_TIMESTAMP.Path && e.Timer.TimerFinishKey == UMFields.GAMEBOARD_UPSELL_FINISH.Path)
        {
            View.OnTimerFinished();
        }
    }

    protected override void OnStarted() => EventDispatcher.Instance.AddListener<SpawnPiecesAnimationEnd>(OnSpawnPiecesAnimationEnd);

    protected override void OnDestroyed()
    {
        EventDispatcher events = EventDispatcher.Instance;
        events.RemoveListener<SpawnPiecesAnimationEnd>(OnSpawnPiecesAnimationEnd);
    }

    private static bool Skip(string reason)
    {
        Logger.Log($"UpSellButtonViewController: CheckUpsell: Skip by {reason}");
        return false;
    }

    /// <summary>Seconds for which no offer follows a purchase.</summary>
    private static double FindPause() => UserManager.Instance.IsValueExists(UMFields.GAMEBOARD_UPSELL_DELAY_CURRENT_TIMESTAMP.Path)
        ? new BaseTimer(Times.DelayAfterPurchase, UMFields.GAMEBOARD_UPSELL_DELAY_CURRENT_TIMESTAMP.Path, UMFields.GAMEBOARD_UPSELL_DELAY_FINISH.Path).GetTotalSeconds()
        : 0;

    private void Show()
    {
        m_isShowed = true;
        BaseTimer timer = new(Times.Duration, UMFields.GAMEBOARD_UPSELL_CURRENT_TIMESTAMP.Path, UMFields.GAMEBOARD_UPSELL_FINISH.Path);
        timer.Reset();
        BaseTimerViewController.Init(timer);
        View.Appear();
    }

    private void OnSpawnPiecesAnimationEnd(SpawnPiecesAnimationEnd e) => Init();

    private void OnStartPieceLevitation(StartPieceLevitation e) => Toggle(false);

    private void OnEndPieceLevitation(EndPieceLevitation e) => Toggle(true);

    private void OnGameOver(GameOverEvent e) => Toggle(false);

    private void Toggle(bool isOn)
    {
        if (m_isShowed)
        {
            View.SetActive(isOn);
        }
    }
}
