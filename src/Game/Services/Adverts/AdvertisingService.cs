using ZQ.Advertisement;

namespace TavinWendle;

/// <summary>Where the manager of adverts is registered.</summary>
public sealed class AdvertisingService : ZQService<AdvertisingService, IAdvertisement>
{
    public static IAdvertisement? Current => Instance.Manager;
}

/// <summary>A video was closed, whether or not it was seen to its end.</summary>
public sealed class AdFinishedEvent : GameEvent;

/// <summary>A video was seen to its end.</summary>
public sealed class AdRewardedEvent : GameEvent;
