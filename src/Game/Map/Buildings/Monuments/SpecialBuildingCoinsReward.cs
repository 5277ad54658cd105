/*
 * Shows the coins of one part of a monument and pays them out once they are collected. A caller
 * either sets the properties and calls CreateAndShow_OLD, or calls Initialize and then
 * CreateAndShow. The button stays off until the coins have come out; then a tap, or ForceCollect,
 * sends a heap to the counter, and Book pays it. A single coin pays nothing itself: its tap raises
 * an event that asks for a heap in its place. The saved mark under Pending ties this together, as
 * a heap is paid only while that mark is set.
 */
using Config;

namespace TavinWendle;

/// <summary>The coins of a part of a monument: a heap, or a single one that bursts into a heap when it is tapped.</summary>
public sealed class SpecialBuildingCoinsReward : JumpingReward
{
    private const float SecondsOfBurst = 0.15f;
    private const float SecondsUntilTap = 0.2f;

    public SpecialElementCoinsCount ElementCoinsCount { get; set; }

    public BuildingElementEnum BuildingElement { get; set; }

    /// <summary>Who asked for these coins. They lie where they are made, and make no noise.</summary>
    public ShowResourceDef? CoinsData { get; private set; }

    protected override float FirstScale => 0.2f;

    /// <summary>
    /// Built from the monument and the part, so both must be set before anything is booked.
    /// </summary>
    private Key<int> Pending => UMFields.MAP_SPECIAL_BUILDING_ELEMENT_REWARD_COINS(AppliesBuildingType, BuildingElement);

    public void CreateAndShow_OLD()
    {
        // Turned on again by EnableButton, after a short wait for a single coin or after the last
        // jump of a heap.
        Button.Interactable = false;
        switch (ElementCoinsCount)
        {
            case SpecialElementCoinsCount.One:
                CreateCoin();
                break;
            case SpecialElementCoinsCount.Max:
                CreateCoins();
                break;
            default:
                Log.Error("SpecialBuildingCoinsReward::CreateAndShow() - ElementCoinsCount is unkown value");
                break;
        }
        Button.Clicked.Add(OnClick);
    }

    public void Initialize(ShowResourceDef def)
    {
        CoinsData = def;
        AppliesBuildingType = def.Building;
        BuildingElement = def.Element;
        ElementCoinsCount = def.TypeCoinReward;
        RewardPrice = def.Reward;
        StartTransform = def.StartPosition;
        ForceCollect = def.TapToCoinTimeAndAutomaticCollect;
    }

    /// <summary>The coins that somebody asked for.</summary>
    public void CreateAndShow()
    {
        Button.Interactable = false;
        if (ElementCoinsCount != SpecialElementCoinsCount.ManyCoins)
        {
            Log.Error("SpecialBuildingCollectResource::OnSpecialBuildingCollectResource2Event() - Ad hoc actions not implemented");
            return;
        }
        CreateCoins();
        Button.Clicked.Add(OnClick);
    }

    /// <summary>A large reward is a larger heap. Its coins are numbered from 0 to this.</summary>
    public int CalculateCountCoins() => (RewardPrice.Amount - 50) / 56 + 2;

    /// <summary>The coins fly to their counter.</summary>
    public void CollectAndDestroy()
    {
        // Without icons or a counter nothing flies and nothing is booked, so the saved mark stays.
        // A counter given with the request goes before the tagged one.
        if (IconsCount == 0 || (CoinsData?.EndPosition ?? Scene.FindTagged("CoinUI")) is not { } counter)
        {
            return;
        }
        // The number is taken at the start of the flight, so the booking doesn't depend on what is
        // left of the icons later.
        int icons = IconsCount;
        FlyTo(counter, () => Book(icons), () =>
        {
            // The map may have been left during the flight, and then there is nothing to put away.
            if (this.Exists())
            {
                PutAway(0);
            }
        });
    }

    protected override void PlayLanding()
    {
        if (CoinsData is null)
        {
            base.PlayLanding();
        }
    }

    private void CreateCoin()
    {
        Stay(WinSceneCoin.FastInstantiateForMap(StartTransform));
        Later(SecondsUntilTap, EnableButton);
    }

    private void CreateCoins()
    {
        IReadOnlyList<SceneObject> places = Places;
        // This is the last index, not the count. A reward of 50 gives 0 / 56 + 2 = 2, so three
        // coins; 162 gives 112 / 56 + 2 = 4, so five. Fewer appear if there are fewer places.
        int last = CalculateCountCoins();
        if (CoinsData is null)
        {
            Raise();
        }
        for (int i = 0; i <= last && i < places.Count; i++)
        {
            SceneObject coin = WinSceneCoin.FastInstantiateForMap(StartTransform);
            coin.LocalPosition = Vector3.Zero;
            JumpOut(coin, places[i].LocalPosition, i * DelayCoins);
        }
        // Waits until the coin with the last index has started and landed, so that neither a tap
        // nor the forced collection catches coins in the air.
        Later(last * DelayCoins + SecondsToJump, () =>
        {
            EnableButton();
            if (ForceCollect)
            {
                CollectAndDestroy();
            }
        });
    }

    private void OnClick()
    {
        Button.Interactable = false;
        if (ElementCoinsCount != SpecialElementCoinsCount.One)
        {
            CollectAndDestroy();
            return;
        }
        Vanish(SecondsOfBurst);
        // ForceCollect makes the new heap fly off by itself. This coin still exists while the
        // event is raised and goes only after the burst.
        EventDispatcher.Instance.Raise(new SpecialBuildingCollectResourceEvent { Building = AppliesBuildingType, Element = BuildingElement, ForceCollect = true });
        PutAway(SecondsOfBurst);
    }

    /// <summary>Nothing is booked that another visit to the map has booked before.</summary>
    private void Book(int icons)
    {
        // An empty mark means that this part has been paid already, perhaps by another heap, so
        // paying again would double the reward.
        if (UserManager.Instance.GetValue(Pending) == (int)SpecialElementCoinsCount.None)
        {
            return;
        }
        Pay($"{AppliesBuildingType}".ToLowerInvariant(), icons);
        // The mark is cleared together with the payment and before the forced save, so that the
        // save holds both or neither.
        SpecialBuildingController.SaveToConfigRewardCoins(AppliesBuildingType, BuildingElement, SpecialElementCoinsCount.None);
        UserManager.ForceSave();
    }
}
