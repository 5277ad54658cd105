/*
 * Keeps track of the coins that built parts of the monument give. OnClickLevelUp saves the state
 * Max for the part it has just sold through SaveToConfigRewardCoins, and СheckDisplayCoinsReward
 * reads the states back shortly after a batch ends and raises an event for each part that still
 * has coins. The GetListResourceCollected overloads work out what a collected reward is worth.
 */
using Config;

namespace TavinWendle;

// Each part that was built gives coins. They wait on the map until they are tapped.
public sealed partial class SpecialBuildingController
{
    private const float SecondsToReward = 0.1f;

    /// <summary>Remembers what is still to be taken for a part.</summary>
    public static void SaveToConfigRewardCoins(SpecialBuildingType buildingType, BuildingElementEnum buildingElement, SpecialElementCoinsCount coinsCountType) =>
        Progress.SetValue(UMFields.MAP_SPECIAL_BUILDING_ELEMENT_REWARD_COINS(buildingType, buildingElement), (int)coinsCountType);

    /// <summary>What the coins of a part are worth.</summary>
    public List<Price> GetListResourceCollected(BuildingElementEnum type, SpecialElementCoinsCount elementCoinsCount)
    {
        BuildingElementDesc? element = m_buildingElements.Find(one => one.BuildingElementType == type);
        // A part that is not in the list is reported here, yet the method goes on and its price
        // becomes 0 coins.
        Log.Check(element is not null, "SpecialBuildingController::GetListResourceCollected() - element = null");
        switch (elementCoinsCount)
        {
            case SpecialElementCoinsCount.Max:
                return [new(CurrencyType.Coin, element?.CoinValue ?? 0)];
            case SpecialElementCoinsCount.One:
                return [new(CurrencyType.Coin, element?.CoinValueReward ?? 0)];
            default:
                Log.Error("SpecialBuildingController::GetListResourceCollected() - elementCoinsCount is unkown value");
                return [];
        }
    }

    /// <summary>
    /// ManyCoins pays CoinValue, but with TapToCoinTimeAndAutomaticCollect set it pays
    /// CoinValueReward, as Time does. Other types become None, which the overload above answers
    /// with an error in the log and an empty list.
    /// </summary>
    public List<Price> GetListResourceCollected(CollectResourceDef def) => GetListResourceCollected(def.Element, def.TypeCoinReward switch
    {
        SpecialElementCoinsCount.ManyCoins when !def.TapToCoinTimeAndAutomaticCollect => SpecialElementCoinsCount.Max,
        SpecialElementCoinsCount.ManyCoins or SpecialElementCoinsCount.Time => SpecialElementCoinsCount.One,
        _ => SpecialElementCoinsCount.None,
    });

    /// <summary>For developers.</summary>
    public void CreateCoins() => EventDispatcher.Instance.Raise(new SpecialBuildingCollectResource2Event
    {
        CollectDef = new CollectResourceDef { Building = BuildingType, TypeCoinReward = SpecialElementCoinsCount.ManyCoins },
    });

    private void СheckDisplayCoinsReward()
    {
        foreach (BuildingElementDesc element in m_buildingElements)
        {
            BuildingElementEnum part = element.BuildingElementType;
            // Saved values other than Max and One raise nothing, so such a part shows no coins.
            switch ((SpecialElementCoinsCount)Progress.GetValue(UMFields.MAP_SPECIAL_BUILDING_ELEMENT_REWARD_COINS(BuildingType, part)))
            {
                case SpecialElementCoinsCount.Max:
                    EventDispatcher.Instance.Raise(new SpecialBuildingCollectResourceEvent { Building = BuildingType, Element = part });
                    break;
                case SpecialElementCoinsCount.One:
                    EventDispatcher.Instance.Raise(new SpecialBuildingCollectResourceOneEvent { Building = BuildingType, Element = part });
                    break;
            }
        }
    }
}
