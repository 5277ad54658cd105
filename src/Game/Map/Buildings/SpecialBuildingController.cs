namespace TavinWendle;

/// <summary>The monument of a world. It takes a currency of its own.</summary>
public sealed class SpecialBuildingController : Component, IResourceEndPosition
{
    public CurrencyType CurrencyType =>
        MapUtils.GetMapInfo(ScenesManager.Instance.GetCurrentMapScene())?.SpecialBuildingCurrency ?? CurrencyType.Unknown;

    public SpecialBuildingType BuildingType =>
        MapUtils.GetMapInfo(ScenesManager.Instance.GetCurrentMapScene())?.SpecialBuildingType ?? SpecialBuildingType.None;

    public bool IsResourcesEnoughToRebuildNextState => false;

    /// <summary>All but the last stage stands.</summary>
    public bool IsCompletelyRebuilded => false;

    /// <summary>How many stages stand.</summary>
    public int GetLevel(SpecialBuildingType building) => 0;

    /// <summary>Shows the monument again as it is saved.</summary>
    public void ReloadCurrentState()
    {
    }

    public SceneObject? GetResourceEndGameObject() => null;

    public bool IsCurrencyExist(CurrencyType currency) => currency == CurrencyType;
}
