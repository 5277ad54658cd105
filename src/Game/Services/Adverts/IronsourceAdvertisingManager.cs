/*
 * Wraps the static AdvertNetwork as an IAdvertisement. OnStarted connects the network's callbacks
 * to protected virtual handlers, which pass them on to the public events; a subclass can step in
 * there. Init hands over the app id and the consent and then declares the manager ready for use.
 */
using QVNSDK;
using TavinWendle;
using TavinWendle.Engine;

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

    /// <summary>
    /// Before Init the network isn't asked at all.
    /// </summary>
    public bool IsAdReady => IsInitilized && AdvertNetwork.isRewardedVideoAvailable();

    public virtual void Init(IReadOnlyDictionary<string, object> settings)
    {
        m_settings = settings;
        m_appId = settings.TryGetValue(KeyAppId, out object? appId) ? $"{appId}" : "";
        AdvertNetwork.init(m_appId);
        AdvertNetwork.shouldTrackNetworkState(true);
        // The consent goes out before IsInitilized is set and the event is raised, so whoever
        // reacts by playing a video does so with the player's choice already handed over.
        SetConsent();
        OnInitializeEventHandler();
    }

    public void SetConsent()
    {
        bool consent = qvnManager.didAcceptPolicyControl(qvnCommon.THIRDPARTYTARGETEDADVERTISING);
        AdvertNetwork.setConsent(consent);
    }

    public virtual bool PlayAd()
    {
        bool isReady = AdvertNetwork.isRewardedVideoAvailable();
        if (isReady)
        {
            AdvertNetwork.showRewardedVideo();
        }
        // True means only that the network was asked to show a video. It can still fail, which
        // OnAdShowFailedEventHandler hears later.
        return isReady;
    }

    protected override void OnStarted()
    {
        Host.Keep();
        // Takes the component that is already there, if any. The handlers are assigned and not
        // added, so a callback reaches this manager once.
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
    }

    protected virtual void OnAdStartedEventHandler() => OnAdStartedEvent?.Invoke();

    protected virtual void OnAdFinishedEventHandler() => OnAdFinishedEvent?.Invoke(true);

    protected virtual void OnAdPlayableEventHandler(bool state) => OnAdStatusEvent?.Invoke(state);

    protected virtual void OnAdRewardedEventHandler(AdvertPlacement? placement) => OnAdRewardedEvent?.Invoke();

    protected virtual void OnAdShowFailedEventHandler(string error)
    {
        // RewardedVideo puts the loading dialog up once PlayAd has returned true. With no video to
        // close, it would otherwise stay in front of the player.
        DialogLoading.Hide();
        OnRewardedVideoAdShowFailedEvent?.Invoke();
    }
}
