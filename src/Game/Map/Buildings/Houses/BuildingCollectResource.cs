using Config;

namespace TavinWendle;

/// <summary>Shows beside a finished house what it gives.</summary>
public sealed class BuildingCollectResource : Component
{
    private const string Bubble = "Map/Buildings/SimpleBuilding/BuildingCoinsPosition";
    private const string LessonHouse = "6";

    private BuildingController m_buildingController = null!;

    protected override void OnStarted()
    {
        m_buildingController = Host.Find<BuildingController>()!;
        this.Hear<BuildingCollectResourceEvent>(OnBuildingCollectResource);
    }

    private void OnBuildingCollectResource(BuildingCollectResourceEvent e)
    {
        BuildingDesc desc = m_buildingController.Desc;
        if (e.Desc != desc || m_buildingController.CoinsContainer is not { } place)
        {
            return;
        }
        BuildingState state = desc.GetBuildingLevel();
        Price reward = e.Type == CurrencyType.Coin
            ? new Price(CurrencyType.Coin, state.CoinValueLevelUp)
            : new Price(state.BonusType, state.BonusAmount);
        if (reward.Amount < 1 || reward.Currency == CurrencyType.Unknown || (e.Type != CurrencyType.Coin && reward.Currency == CurrencyType.Coin))
        {
            return;
        }
        BuildingController.SaveToConfigRewardCoins(desc, desc.State, clear: false);
        BuildingCoinsReward bubble = ResourcesManager.Instance.Load<SceneObject>(GetTemplate(desc))!.Copy(place).GetComponent<BuildingCoinsReward>()!;
        bubble.AppliesBuildingType = SpecialBuildingType.Building;
        bubble.RewardPrice = reward;
        bubble.StartTransform = place;
        bubble.ForceCollect = e.ForceCollect;
        bubble.CreateAndShow_OLD(desc);
    }

    /// <summary>The lesson leads the player's eye to its house.</summary>
    private static string GetTemplate(BuildingDesc desc) =>
        desc.Guid == LessonHouse && ScenesManager.Instance.GetCurrentMapScene() == Scenes.MapEngland ? Bubble + "BuildingsTutorial" : Bubble;
}
