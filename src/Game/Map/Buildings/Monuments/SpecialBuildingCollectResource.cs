/*
 * Answers three events that ask for coins beside a monument, and ignores those for other
 * monuments. Each request finds the place of the part, saves which kind of coins lies there, and
 * then makes a SpecialBuildingCoinsReward at that place. The saving comes before the showing,
 * because the reward refuses to pay when no coins are marked for its part. Events for a heap or a
 * single coin go through CreateAndShowCoins_OLD, while a request with a CollectResourceDef goes
 * through CreateData and CreateCoinsAndShow.
 */
namespace TavinWendle;

/// <summary>Lets the coins of a monument jump out beside the part that gave them.</summary>
public sealed class SpecialBuildingCollectResource : Component
{
    private const string Template = "Map/Buildings/SpecialBuilding/SpecialBuildingCoinsPosition";
    private const int FinishedCastle = 5;

    /// <summary>
    /// Found in OnStarted; the methods that show coins can't be used before that.
    /// </summary>
    private SpecialBuildingController m_buildingController = null!;

    [Required, Doc("Places of the heaps, each with the part that it belongs to.")]
    public SceneObject HostObjectsPositionLevelUp { get; set; } = null!;

    [Required, Doc("The same for single coins.")]
    public SceneObject HostObjectsPositionTime { get; set; } = null!;

    private SpecialBuildingType Monument => m_buildingController.BuildingType;

    /// <param name="forceShowToElement">None for the part just built.</param>
    /// <param name="forceCollect">It came out of a single coin.</param>
    public void ShowCoinsLevelUp(BuildingElementEnum forceShowToElement, bool forceCollect)
    {
        int level = m_buildingController.GetLevel(Monument);
        // At level 5 of the castle, the heap from a tapped coin appears at the place for single
        // coins. Other heaps use the places for a new level.
        bool isBesideCastle = forceCollect && Monument == SpecialBuildingType.Castle && level == FinishedCastle;
        // The level already counts the part just built, so its element is one lower: at level 3 it
        // is the element with value 2.
        BuildingElementEnum element = forceShowToElement == BuildingElementEnum.None ? (BuildingElementEnum)(level - 1) : forceShowToElement;
        // A second heap for the same part is held back. A forced one must pass, since the tapped
        // coin that asked for it is still in the scene and would match here.
        if (!forceCollect && Scene.FindAll<SpecialBuildingCoinsReward>().Any(coins => coins.AppliesBuildingType == Monument && coins.BuildingElement == element))
        {
            // The map has shown them while the part still grew.
            return;
        }
        // Without a place nothing is saved either, so no mark is left for coins that were never
        // shown.
        if (FindPlace(isBesideCastle ? HostObjectsPositionTime : HostObjectsPositionLevelUp, element) is not { } place)
        {
            return;
        }
        // A heap from a tapped coin keeps the mark of the single coin, in line with its price,
        // until the reward is booked.
        SpecialBuildingController.SaveToConfigRewardCoins(Monument, element, forceCollect ? SpecialElementCoinsCount.One : SpecialElementCoinsCount.Max);
        CreateAndShowCoins_OLD(place, element, SpecialElementCoinsCount.Max, forceCollect);
    }

    public void ShowCoinTime(BuildingElementEnum buildingElement)
    {
        if (FindPlace(HostObjectsPositionTime, buildingElement) is { } place)
        {
            SpecialBuildingController.SaveToConfigRewardCoins(Monument, buildingElement, SpecialElementCoinsCount.One);
            CreateAndShowCoins_OLD(place, buildingElement, SpecialElementCoinsCount.One, forceCollect: false);
        }
    }

    /// <summary>Remembers the coins, and finds out what they are worth and where they lie.</summary>
    public ShowResourceDef? CreateData(CollectResourceDef def)
    {
        // Just two kinds have places here; another kind is logged and gives null.
        SceneObject? places = def.TypeCoinReward switch
        {
            SpecialElementCoinsCount.ManyCoins => HostObjectsPositionLevelUp,
            SpecialElementCoinsCount.Time => HostObjectsPositionTime,
            _ => null,
        };
        Log.Check(places is not null, "SpecialBuildingCollectResource::CollectResource() - elementsPosition = null");
        // A request without an element means the latest part that is completely built. If there is
        // none, nothing is saved and null is returned.
        BuildingElementEnum element = def.Element == BuildingElementEnum.None ? m_buildingController.GetLatterCompletelyBuiltElement() : def.Element;
        if (places is null || element == BuildingElementEnum.None || FindPlace(places, element) is not { } place)
        {
            return null;
        }
        SpecialBuildingController.SaveToConfigRewardCoins(Monument, element, def.TypeCoinReward);
        // The copy carries the element found above, so that the price, the mark and the shown
        // coins concern the same part.
        CollectResourceDef known = def with { Element = element };
        return new ShowResourceDef(known)
        {
            StartPosition = place,
            EndPosition = ShopAnimationTarget.Instance?.GetTarget(CurrencyType.Coin)?.Target,
            Reward = m_buildingController.GetListResourceCollected(known)[0],
        };
    }

    public void CreateCoinsAndShow(ShowResourceDef def)
    {
        SpecialBuildingCoinsReward coins = CreatePrefab(def.StartPosition, def.Element, def.TapToCoinTimeAndAutomaticCollect);
        // The data must be in place before CreateAndShow, which reads the kind, the price and the
        // start from it.
        coins.Initialize(def);
        coins.CreateAndShow();
    }

    protected override void OnStarted()
    {
        m_buildingController = Host.Find<SpecialBuildingController>()!;
        this.Hear<SpecialBuildingCollectResourceEvent>(e =>
        {
            if (e.Building == Monument)
            {
                ShowCoinsLevelUp(e.Element, e.ForceCollect);
            }
        });
        this.Hear<SpecialBuildingCollectResourceOneEvent>(e =>
        {
            if (e.Building == Monument)
            {
                ShowCoinTime(e.Element);
            }
        });
        this.Hear<SpecialBuildingCollectResource2Event>(e =>
        {
            // The monument is compared first because CreateData saves a mark; with the order
            // turned round, a request for another monument would mark coins for this one.
            if (e.CollectDef.Building == Monument && CreateData(e.CollectDef) is { } coins)
            {
                CreateCoinsAndShow(coins);
            }
        });
    }

    private static SceneObject? FindPlace(SceneObject places, BuildingElementEnum element)
    {
        // A place belongs to a part through its SpecialBuildingElementType; children without one
        // are skipped, and the first match wins. A missing place is logged, and callers then show
        // nothing.
        SceneObject? place = places.Children.FirstOrDefault(one => one.GetComponent<SpecialBuildingElementType>()?.AppliesToElement == element);
        Log.Check(place is not null, "SpecialBuildingCollectResource::CollectResource() - element = null");
        return place;
    }

    private void CreateAndShowCoins_OLD(SceneObject startTransform, BuildingElementEnum element, SpecialElementCoinsCount elementCoinsCount, bool forceCollect)
    {
        SpecialBuildingCoinsReward coins = CreatePrefab(startTransform, element, forceCollect);
        coins.AppliesBuildingType = Monument;
        // A forced heap looks like a full one but is worth what the single coin was, so the price
        // is asked for One while ElementCoinsCount below stays Max.
        coins.RewardPrice = m_buildingController.GetListResourceCollected(element, forceCollect ? SpecialElementCoinsCount.One : elementCoinsCount)[0];
        coins.ElementCoinsCount = elementCoinsCount;
        coins.StartTransform = startTransform;
        coins.BuildingElement = element;
        coins.ForceCollect = forceCollect;
        coins.CreateAndShow_OLD();
    }

    /// <summary>The last part of the castle has a heap of its own.</summary>
    private SpecialBuildingCoinsReward CreatePrefab(SceneObject place, BuildingElementEnum element, bool isCollected)
    {
        // A forced heap for that part uses the common template, as it comes from a single coin.
        bool isForCastle = element == BuildingElementEnum.Element5 && Monument == SpecialBuildingType.Castle && !isCollected;
        return ResourcesManager.Instance.Load<SceneObject>(isForCastle ? Template + "Castle" : Template)!.Copy(place).GetComponent<SpecialBuildingCoinsReward>()!;
    }
}
