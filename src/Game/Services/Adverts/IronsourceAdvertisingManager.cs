using QVNSDK;
using TavinWendle;
using TavinWendle.Engine;
using Logger = Tarnwick.Core.Logger;

namespace ZQ.Advertisement;

/// <summary>Plays the rewarded videos of the network on this device, and passes on what it tells.</summary>
public class IronsourceAdvertisingManager : Component, IAdvertisement
{
    public const string KeyAppId = "appid";
    public const string KeyUseLogs = "use_logs";

    private IReadOnlyDictionary<string, object> m_settings = new Dictionary<string, object>();
    private string m_appId = "";

    public Action? OnAdInitilizedEvent { get; set; }

    public Action? OnAdStartedEvent { get; set; }

    public Action? OnAdRewardedEvent { get; set; }

    public Action<bool>? OnAdFinishedEvent { get; set; }

    public Action<bool>? OnAdStatusEvent { get; set; }

    public Action? OnRewardedVideoAdShowFailedEvent { get; set; }

    public bool IsInitilized { get; private set; }

    public bool IsAdReady
    {
        get
        {
            bool isReady = IsInitilized && AdvertNetwork.isRewardedVideoAvailable();
            Note($"IsAdReady: {isReady}{(IsInitilized ? "" : ", isInitilized == false")}");
            return isReady;
        }
    }

    public virtual void Init(IReadOnlyDictionary<string, object> settings)
    {
        m_settings = settings;
        m_appId = settings.TryGetValue(KeyAppId, out object? appId) ? $"{appId}" : "";
        AdvertNetwork.init(m_appId);
        AdvertNetwork.shouldTrackNetworkState(true);
        SetConsent();
        OnInitializeEventHandler();
    }

    public void SetConsent()
    {
        bool consent = qvnManager.didAcceptPolicyControl(qvnCommon.THIRDPARTYTARGETEDADVERTISING);
        Note($"setConsent to {consent}");
        AdvertNetwork.setConsent(consent);
    }

    public virtual bool PlayAd()
    {
        bool isReady = AdvertNetwork.isRewardedVideoAvailable();
        if (isReady)
        {
            AdvertNetwork.showRewardedVideo();
        }
        Note($"PlayAd: isReady:{isReady}");
        return isReady;
    }

    protected override void OnStarted()
    {
        Host.Keep();
        AdvertNetworkEvents events = Host.GetComponent<AdvertNetworkEvents>() ?? Host.Add<AdvertNetworkEvents>();
        events.AvailabilityChanged = OnAdPlayableEventHandler;
        events.Started = OnAdStartedEventHandler;
        events.Closed = OnAdFinishedEventHandler;
        events.Rewarded = OnAdRewardedEventHandler;
        events.ShowFailed = OnAdShowFailedEventHandler;
    }

    protected override void OnPaused(bool paused) => AdvertNetwork.onApplicationPause(paused);

    protected virtual void OnInitializeEventHandler()
    {
        IsInitilized = true;
        OnAdInitilizedEvent?.Invoke();
        Note("OnInitializeEventHandler: initilized");
    }

    protected virtual void OnAdStartedEventHandler()
    {
        OnAdStartedEvent?.Invoke();
        Note("OnAdStartedEventHandler: ad started");
    }

    protected virtual void OnAdFinishedEventHandler()
    {
        OnAdFinishedEvent?.Invoke(true);
        Note("OnAdFinishedEventHandler: video ad is complete");
    }

    protected virtual void OnAdPlayableEventHandler(bool state)
    {
        OnAdStatusEvent?.Invoke(state);
        Note($"OnAdPlayableEventHandler: ad state: {state}");
    }

    protected virtual void OnAdRewardedEventHandler(AdvertPlacement? placement)
    {
        OnAdRewardedEvent?.Invoke();
        Note("OnAdRewardedEventHandler: Ad finished for reward" + (placement is null ? ""
            : $". Placement name: {placement.Name}, Reward Name: {placement.RewardName}, Reward Amount: {placement.RewardAmount} "));
    }

    protected virtual void OnAdShowFailedEventHandler(string error)
    {
        DialogLoading.Hide();
        Note($"RewardedVideoAdShowFailedEvent: {error}");
        OnRewardedVideoAdShowFailedEvent?.Invoke();
    }

    private void Note(string line)
    {
        if (!m_settings.TryGetValue(KeyUseLogs, out object? useLogs) || Convert.ToBoolean(useLogs, System.Globalization.CultureInfo.InvariantCulture))
        {
            Logger.Log($"[Ironsource] => {line}");
        }
    }
}
