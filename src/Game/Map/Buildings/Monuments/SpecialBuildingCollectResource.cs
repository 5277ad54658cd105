namespace TavinWendle;

/// <summary>Lets the coins of a monument jump out beside the part that gave them.</summary>
public sealed class SpecialBuildingCollectResource : Component
{
    private const string Template = "Map/Buildings/SpecialBuilding/SpecialBuildingCoinsPosition";
    private const int FinishedCastle = 5;

    private SpecialBuildingController m_buildingController = null!;

    [Required, Doc("Places of the heaps, each with the part that it belongs to.")]
    public SceneObject HostObjectsPositionLevelUp { get; set; } = null!;

    [Required, Doc("The same for single coins.")]
    public SceneObject HostObjectsPositionTime { get; set; } = null!;

    /// <param name="forceShowToElement">None for the part just built.</param>
    /// <param name="forceCollect">It came out of a single coin.</param>
    public void ShowCoinsLevelUp(BuildingElementEnum forceShowToElement, bool forceCollect)
    {
        int level = m_buildingController.GetLevel(m_buildingController.BuildingType);
        bool isBesideCastle = forceCollect && m_buildingController.BuildingType == SpecialBuildingType.Castle && level == FinishedCastle;
        BuildingElementEnum element = forceShowToElement == BuildingElementEnum.None ? (BuildingElementEnum)(level - 1) : forceShowToElement;
        if (FindPlace(isBesideCastle ? HostObjectsPositionTime : HostObjectsPositionLevelUp, element) is not { } place)
        {
            return;
        }
        SpecialBuildingController.SaveToConfigRewardCoins(
            m_buildingController.BuildingType, element, forceCollect ? SpecialElementCoinsCount.One : SpecialElementCoinsCount.Max);
        CreateAndShowCoins_OLD(place, element, SpecialElementCoinsCount.Max, forceCollect);
    }

    public void ShowCoinTime(BuildingElementEnum buildingElement)
    {
        if (FindPlace(HostObjectsPositionTime, buildingElement) is { } place)
        {
            SpecialBuildingController.SaveToConfigRewardCoins(m_buildingController.BuildingType, buildingElement, SpecialElementCoinsCount.One);
            CreateAndShowCoins_OLD(place, buildingElement, SpecialElementCoinsCount.One, forceCollect: false);
        }
    }

    protected override void OnStarted()
    {
        m_buildingController = Host.Find<SpecialBuildingController>()!;
        this.Hear<SpecialBuildingCollectResourceEvent>(e =>
        {
            if (e.Building == m_buildingController.BuildingType)
            {
                ShowCoinsLevelUp(e.Element, e.ForceCollect);
            }
        });
        this.Hear<SpecialBuildingCollectResourceOneEvent>(e =>
        {
            if (e.Building == m_buildingController.BuildingType)
            {
                ShowCoinTime(e.Element);
            }
        });
    }

    private static SceneObject? FindPlace(SceneObject places, BuildingElementEnum element)
    {
        SceneObject? place = places.Children.FirstOrDefault(one => one.GetComponent<SpecialBuildingElementType>()?.AppliesToElement == element);
        Log.Check(place is not null, "SpecialBuildingCollectResource::CollectResource() - element = null");
        return place;
    }

    private void CreateAndShowCoins_OLD(SceneObject startTransform, BuildingElementEnum element, SpecialElementCoinsCount elementCoinsCount, bool forceCollect)
    {
        bool isForCastle = element == BuildingElementEnum.Element5 && m_buildingController.BuildingType == SpecialBuildingType.Castle && !forceCollect;
        SpecialBuildingCoinsReward coins = ResourcesManager.Instance.Load<SceneObject>(isForCastle ? Template + "Castle" : Template)!
            .Copy(startTransform).GetComponent<SpecialBuildingCoinsReward>()!;
        coins.AppliesBuildingType = m_buildingController.BuildingType;
        coins.RewardPrice = m_buildingController.GetListResourceCollected(element, forceCollect ? SpecialElementCoinsCount.One : elementCoinsCount)[0];
        coins.ElementCoinsCount = elementCoinsCount;
        coins.StartTransform = startTransform;
        coins.BuildingElement = element;
        coins.ForceCollect = forceCollect;
        coins.CreateAndShow_OLD();
    }
}
