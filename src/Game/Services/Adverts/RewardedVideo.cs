namespace TavinWendle;

/// <summary>What a button needs that pays for watching a video: it plays one, and hears how it ended.</summary>
public sealed class RewardedVideo(Component owner, Action onRewarded, Action? onFinished = null)
{
    /// <summary>Under this name watched videos are reported.</summary>
    public const string Provider = "vungle";

    private readonly List<IDisposable> m_listeners = [];

    /// <summary>Plays a video and keeps the player waiting for it, or says that there is none.</summary>
    public static bool Play(Action provideReward)
    {
        if (AdvertisingService.Current is VTIronsourceAdvertisingManager manager && manager.PlayAd(provideReward))
        {
            DialogLoading.CreateAndShow();
            return true;
        }
        StandardDialogsFactory.ShowError(Translate("video.ad.cant.play.error.message"));
        return false;
    }

    /// <summary>However often it is switched on, each end is heard once.</summary>
    public void ToggleEvents(bool isOn)
    {
        m_listeners.ForEach(static listener => listener.Dispose());
        m_listeners.Clear();
        if (isOn)
        {
            m_listeners.Add(owner.Hear<AdRewardedEvent>(_ =>
            {
                ToggleEvents(false);
                DialogLoading.Hide();
                onRewarded();
            }));
            m_listeners.Add(owner.Hear<AdFinishedEvent>(_ =>
            {
                DialogLoading.Hide();
                onFinished?.Invoke();
            }));
        }
    }
}
