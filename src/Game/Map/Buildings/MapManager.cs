using TavinWendle;

namespace Config;

/// <summary>
/// Knows what the houses of the maps cost. A table for each map holds it, so that it can be changed by an update; how many
/// states a house has and how it looks is written with the house.
/// </summary>
public sealed class MapManager
{
    private const string UnlockLevel = "UnlockLevel";
    private const string StartState = "StartState";

    private Container m_data = new();

    public static MapManager Instance => RunningGame.Single<MapManager>();

    /// <summary>The houses of the present map.</summary>
    public List<BuildingController> Buildings { get; private set; } = [];

    public static void Destroy() => RunningGame.ForgetSingle<MapManager>();

    public static string GetBuildingKey(BuildingController building, string keyName) => $"Buildings/Building_{building.Desc.Guid}/{keyName}";

    public static string GetBuildingsConfigPathForCurrentScene() => $"Buildings_{ScenesManager.Instance.CurrentScene}";

    /// <summary>Tells the houses of the current map what they are.</summary>
    public void Load()
    {
        m_data = ConfigsCache.Instance.GetConfigData(GetBuildingsConfigPathForCurrentScene());
        Buildings = [.. Scene.FindAll<BuildingController>()];
        Buildings.ForEach(Apply);
    }

    private void Apply(BuildingController building)
    {
        if (!m_data.IsValueExists(GetBuildingKey(building, UnlockLevel)))
        {
            return;
        }
        BuildingDesc desc = building.Desc;
        desc.UnlockLevel = m_data.GetValue<string>(GetBuildingKey(building, UnlockLevel));
        desc.State = m_data.GetValue(GetBuildingKey(building, StartState), 0);
        for (int i = 0; i < desc.LevelsElements.Count; i++)
        {
            Read(desc.LevelsElements[i], GetBuildingKey(building, $"State_{i}"));
        }
    }

    private void Read(BuildingState state, string key)
    {
        state.IsAutoUpgradeState = m_data.GetValue($"{key}/IsAutoUpgradeState", false);
        state.UpgradeDelay = m_data.GetValue($"{key}/UpgradeDelay", 0f);
        state.CurrencyType = Enum.Parse<CurrencyType>(m_data.GetValue($"{key}/CurrencyType", nameof(CurrencyType.Unknown)));
        state.StateType = Enum.Parse<BuildingState.StateBuildingType>(m_data.GetValue<string>($"{key}/StateType"));
        state.CurrencyAmount = m_data.GetValue($"{key}/CurrencyAmount", 0);
        state.BonusType = Enum.Parse<CurrencyType>(m_data.GetValue<string>($"{key}/BonusType"));
        state.BonusAmount = m_data.GetValue($"{key}/BonusAmount", 0);
        state.CoinValueLevelUp = m_data.GetValue($"{key}/CoinValueLevelUp", 0);
    }
}
