namespace TavinWendle;

/// <summary>The monument of a world. It takes a currency of its own.</summary>
public sealed class SpecialBuildingController : Component, IResourceEndPosition
{
    public CurrencyType CurrencyType =>
        MapUtils.GetMapInfo(ScenesManager.Instance.GetCurrentMapScene())?.SpecialBuildingCurrency ?? CurrencyType.Unknown;

    public SceneObject? GetResourceEndGameObject() => null;

    public bool IsCurrencyExist(CurrencyType currency) => currency == CurrencyType;
}
