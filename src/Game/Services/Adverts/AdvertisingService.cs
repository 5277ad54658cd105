namespace TavinWendle;

/// <summary>Where the manager of rewarded adverts is registered.</summary>
public sealed class AdvertisingService : ZQService<AdvertisingService, VTIronsourceAdvertisingManager>
{
    public static VTIronsourceAdvertisingManager? Current => Instance.Manager;
}

/// <summary>Plays rewarded adverts.</summary>
public sealed class VTIronsourceAdvertisingManager : Component
{
    public void Initialize(IReadOnlyDictionary<string, object> settings)
    {
    }

    public void SetConsent()
    {
    }
}

/// <summary>Pays what a watched advert has promised.</summary>
public sealed class VTAdvertisementListener : Component;
