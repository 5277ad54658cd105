namespace TavinWendle;

// What flies over the map is asked for here.
public sealed partial class MapController
{
    /// <summary>What the monument of this map takes.</summary>
    public static CurrencyType GetSpecialBuildingCurrency() => Scene.Find<SpecialBuildingController>()?.CurrencyType ?? CurrencyType.Unknown;

    /// <summary>From a pin to a counter. The first icon that lands makes it count up.</summary>
    public void StartFlyResourceObjectToUi(SceneObject startPosition, SceneObject endPosition, List<Price> listPrice, ResourcesDeliveryCallback? onComplete) =>
        ResourceFlights.FromPinToCounter(startPosition, endPosition, listPrice, onComplete);

    /// <summary>From a counter to a house.</summary>
    public void StartFlyResourceUiToObject(SceneObject startPosition, SceneObject endPosition, List<Price> listPrice, Action onComplete) =>
        ResourceFlights.FromCounterToHouse(startPosition, endPosition, listPrice, onComplete);

    /// <summary>From one thing on the map to another, straight, with the camera behind. Answers how many seconds it takes.</summary>
    public static float StartFlyResourceToObject(SceneObject startPosition, SceneObject endPosition, List<Price> listPrice, Action? onComplete) =>
        ResourceFlights.Across(startPosition, endPosition, listPrice, onComplete);

    /// <summary>From one place of the map to another, in a fan, with the camera behind. Answers how many seconds it takes.</summary>
    public static float StartFlyResourceToObject(Vector3 startPosition, Vector3 endPosition, List<Price> listPrice, Action? onComplete) =>
        FanFlight.Start(startPosition, endPosition, listPrice, onComplete);

    private void OnStartFlyResourceToObjectEvent(StartFlyResourceToObjectEvent e) =>
        StartFlyResourceToObject(e.StartPosition, e.EndPosition, e.Prices, e.OnComplete);

    private void OnStartFlyResourceUiToObjectEvent(StartFlyResourceUiToObjectEvent e) =>
        StartFlyResourceUiToObject(e.Start, e.End, e.Prices, e.OnComplete);
}
