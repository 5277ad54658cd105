namespace ZQ.Advertisement;

/// <summary>Plays adverts of some network.</summary>
public interface IAdvertisement
{
    void Init(IReadOnlyDictionary<string, object> settings);

    /// <summary>False if there is nothing to play.</summary>
    bool PlayAd();

    /// <summary>Tells the network what the player has agreed to.</summary>
    void SetConsent();

    Action? OnAdInitilizedEvent { get; set; }

    Action? OnAdStartedEvent { get; set; }

    Action? OnAdRewardedEvent { get; set; }

    /// <summary>Told whether the video was complete.</summary>
    Action<bool>? OnAdFinishedEvent { get; set; }

    /// <summary>Told whether there is a video.</summary>
    Action<bool>? OnAdStatusEvent { get; set; }

    bool IsInitilized { get; }

    bool IsAdReady { get; }
}
