/*
 * Joins two separate callbacks of the network, closed and rewarded, into one payment. PlayAd
 * stores the caller's action and resets both flags; whichever callback comes first leaves its
 * flag, and the second one calls ProvideReward.
 */
using ZQ.Advertisement;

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
        // A watchdog left from the last video would hide the loading dialog of this one.
        Tweens.Kill(WATCHDOG_TWEEN_ID);
        // Has to be set before the call below, since PlayAd without an argument throws while there
        // is no action.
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
        EventDispatcher.Instance.Raise(new AdFinishedEvent());
        m_isFinished = true;
        if (m_isPendingReward)
        {
            ProvideReward();
        }
        else
        {
            EnableWatchDog();
        }
    }

    protected override void OnAdRewardedEventHandler(AdvertPlacement? placement)
    {
        base.OnAdRewardedEventHandler(placement);
        // The day's count goes down with the reward, not with the closing, so a video that is
        // broken off costs nothing.
        AdViewController.AdUsed();
        EventDispatcher.Instance.Raise(new AdRewardedEvent());
        if (m_isFinished)
        {
            ProvideReward();
        }
        else
        {
            m_isPendingReward = true;
        }
    }

    private void ProvideReward()
    {
        Tweens.Kill(WATCHDOG_TWEEN_ID);
        DialogLoading.Hide();
        m_isPendingReward = false;
        Action? provide = m_provideRewardAction;
        // Cleared before the call: a second ProvideReward finds nothing to pay, and if the action
        // starts another video, the new action isn't wiped out.
        m_provideRewardAction = null;
        try
        {
            provide?.Invoke();
        }
        catch (Exception error)
        {
            // Caught here so that an error in the caller's reward doesn't run on into the
            // network's callback.
            Log.Error($"OnAdRewardedEventHandler: m_provideReward callback exception: {error}");
        }
    }

    /// <summary>The player doesn't wait for a reward that is late; it is paid all the same when it comes.</summary>
    private void EnableWatchDog()
    {
        Tweens.Sequence(WATCHDOG_TWEEN_ID).Delay(SecondsBeforeGivingUp).OnEnd(static () => DialogLoading.Hide());
    }
}
