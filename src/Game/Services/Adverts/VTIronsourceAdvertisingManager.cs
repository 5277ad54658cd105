using ZQ.Advertisement;
using Logger = Tarnwick.Core.Logger;

namespace TavinWendle;

/// <summary>
/// Pays for a watched video, once, when it is both over and rewarded; the two come in either order, or one of them never.
/// </summary>
public sealed class VTIronsourceAdvertisingManager : IronsourceAdvertisingManager
{
    private const float SecondsBeforeGivingUp = 10;

    private readonly string WATCHDOG_TWEEN_ID = UniqueAnimationId.Get();

    private Action? m_provideRewardAction;
    private bool m_isFinished;
    private bool m_isPendingReward;

    public bool PlayAd(Action provideReward)
    {
        Logger.Log("VTIronsourceAdvertisingManager: PlayAd");
        Tweens.Kill(WATCHDOG_TWEEN_ID);
        m_provideRewardAction = provideReward;
        m_isFinished = false;
        m_isPendingReward = false;
        if (PlayAd())
        {
            return true;
        }
        m_provideRewardAction = null;
        return false;
    }

    public override bool PlayAd() => m_provideRewardAction is null
        ? throw new ArgumentException("VTIronsourceAdvertisingManager: Please use PlayAd(Action provideReward) method")
        : base.PlayAd();

    protected override void OnAdFinishedEventHandler()
    {
        base.OnAdFinishedEventHandler();
        Logger.Log("VTIronsourceAdvertisingManager: OnAdFinishedEventHandler: Raise: AdFinishedEvent");
        EventDispatcher.Instance.Raise(new AdFinishedEvent());
        m_isFinished = true;
        if (m_isPendingReward)
        {
            Logger.Log("VTIronsourceAdvertisingManager: OnAdFinishedEventHandler: m_isPendingReward == true, provide reward!");
            ProvideReward();
        }
        else
        {
            EnableWatchDog();
            Logger.Log("VTIronsourceAdvertisingManager: OnAdFinishedEventHandler: m_isPendingReward == false");
        }
    }

    protected override void OnAdRewardedEventHandler(AdvertPlacement? placement)
    {
        base.OnAdRewardedEventHandler(placement);
        Logger.Log("VTIronsourceAdvertisingManager: OnAdRewardedEventHandler: Raise: AdRewardedEvent");
        AdViewController.AdUsed();
        EventDispatcher.Instance.Raise(new AdRewardedEvent());
        if (m_isFinished)
        {
            Logger.Log("VTIronsourceAdvertisingManager: OnAdRewardedEventHandler: m_isFinished == true, provide reward");
            ProvideReward();
        }
        else
        {
            Logger.Log("VTIronsourceAdvertisingManager: OnAdRewardedEventHandler: m_isFinished == false, schedule reward");
            m_isPendingReward = true;
        }
    }

    private void ProvideReward()
    {
        Logger.Log("VTIronsourceAdvertisingManager: ProvideReward");
        Tweens.Kill(WATCHDOG_TWEEN_ID);
        DialogLoading.Hide();
        m_isPendingReward = false;
        Action? provide = m_provideRewardAction;
        m_provideRewardAction = null;
        try
        {
            provide?.Invoke();
        }
        catch (Exception error)
        {
            Log.Error($"OnAdRewardedEventHandler: m_provideReward callback exception: {error}");
        }
    }

    /// <summary>The player doesn't wait for a reward that is late; it is paid all the same when it comes.</summary>
    private void EnableWatchDog()
    {
        Logger.Log("VTIronsourceAdvertisingManager: EnableWatchDog");
        Tweens.Sequence(WATCHDOG_TWEEN_ID).Delay(SecondsBeforeGivingUp).OnEnd(static () =>
        {
            Logger.Log("VTIronsourceAdvertisingManager: Whatchdog callback");
            DialogLoading.Hide();
        });
    }
}
