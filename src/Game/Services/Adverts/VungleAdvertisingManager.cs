/*
 * Fills the place of an IAdvertisement without playing anything. Init only keeps its settings, the
 * readiness is constantly false, and none of the events is raised from here.
 */
using TavinWendle.Engine;

namespace ZQ.Advertisement;

/// <summary>A second network. It has no videos on this device.</summary>
public sealed class VungleAdvertisingManager : Component, IAdvertisement
{
    public const string KeyAppId = "appid";
    public const string KeyPlacementIdAndroid = "placementid_android";
    public const string KeyPlacementIdIOS = "placementid_ios";

    private IReadOnlyDictionary<string, object> m_settings = new Dictionary<string, object>();
    private string m_appId = "";
    private string m_placementId = "";

    public Action? OnAdInitilizedEvent { get; set; }

    public Action? OnAdStartedEvent { get; set; }

    public Action? OnAdRewardedEvent { get; set; }

    public Action<bool>? OnAdFinishedEvent { get; set; }

    public Action<bool>? OnAdStatusEvent { get; set; }

    public bool IsInitilized => false;

    /// <summary>
    /// An AdCommonButton that finds this manager therefore rests from the moment it is enabled.
    /// </summary>
    public bool IsAdReady => false;

    public void Init(IReadOnlyDictionary<string, object> settings)
    {
        // Must come first, because TextOf reads the field and not the parameter.
        m_settings = settings;
        m_appId = TextOf(KeyAppId);
        m_placementId = TextOf(KeyPlacementIdAndroid);
    }

    public bool PlayAd() => false;

    public void SetConsent() => throw new NotImplementedException();

    protected override void OnStarted() => Host.Keep();

    /// <summary>
    /// A missing key and a null value both give an empty text.
    /// </summary>
    private string TextOf(string key) => m_settings.TryGetValue(key, out object? value) ? $"{value}" : "";
}
