using Config;

namespace TavinWendle;

/// <summary>Bursts of icons that fly over the map, mostly between pins, counters and houses.</summary>
internal static class ResourceFlights
{
    public const int MostIcons = 10;
    public const float SecondsToAppear = 0.097f;

    /// <summary>From a pin to a counter. The first icon that lands makes it count up.</summary>
    public static void FromPinToCounter(SceneObject startPosition, SceneObject endPosition, List<Price> listPrice, ResourcesDeliveryCallback? onComplete)
    {
        const float LargestOffset = 25;
        Price price = TheOne(listPrice);
        int count = price.Amount <= 3 ? price.Amount : MostIcons;
        if (count < 1)
        {
            onComplete?.Invoke(false);
            return;
        }
        bool isCoin = price.Currency == CurrencyType.Coin;
        SceneObject host = HostOf("ContentForMap");
        for (int i = 0; i < count; i++)
        {
            int number = i + 1;
            float countSeconds = count * (0.07f - RandomUtils.FloatRange(0.01f, 0.02f));
            Tweens.After(i * (0.07f - RandomUtils.FloatRange(0.01f, 0.02f)), () =>
            {
                if (!host.Exists())
                {
                    return;
                }
                FlyToMovingTagret flight = Launch(price.Currency, isCoin, host, startPosition, endPosition, number, count);
                flight.Host.LocalPosition += new Vector3(RandomUtils.FloatRange(-LargestOffset, LargestOffset), RandomUtils.FloatRange(-LargestOffset, LargestOffset), 0);
                flight.CallbackFirstIntersection = () =>
                {
                    CurrencyHelper.CountUp(price.Currency, price.Amount, countSeconds);
                    onComplete?.Invoke(false);
                };
                flight.CallbackIntersection += () => EventDispatcher.Instance.Raise(new BulbImageEvent { ObjectForBulbAnimation = endPosition });
                TakeOff(flight, isCoin ? 0.7f : 0.55f, untilFlight: 0.2f, RandomUtils.FloatRange(0.7f, 0.85f));
            });
        }
    }

    /// <summary>From a counter to a house.</summary>
    public static void FromCounterToHouse(SceneObject startPosition, SceneObject endPosition, List<Price> listPrice, Action onComplete) =>
        SendIcons(TheOne(listPrice), HostOf("CanvasUI"), startPosition, endPosition, between: 0.07f, untilFlight: 0.2f, flySeconds: 1.3f, onComplete);

    /// <summary>From one thing on the map to another, straight, with the camera behind. Answers how many seconds it takes.</summary>
    public static float Across(SceneObject startPosition, SceneObject endPosition, List<Price> listPrice, Action? onComplete)
    {
        Price price = TheOne(listPrice);
        SceneObject host = HostOf("ContentForMap");
        (float flySeconds, float between) = FindPace(host.ToOwn(startPosition.Position), host.ToOwn(endPosition.Position));
        float total = flySeconds + between * CountIcons(price);
        FollowFlight(price.Currency, endPosition.Position, total);
        SendIcons(price, host, startPosition, endPosition, between, untilFlight: 0.15f, total, onComplete);
        return total;
    }

    internal static Price TheOne(List<Price> prices)
    {
        Log.Check(prices.Count == 1, "MapController::StartFlyResourceToObject() - listPrice != 1");
        return prices[0];
    }

    internal static SceneObject HostOf(string tag)
    {
        SceneObject? host = Scene.FindTagged(tag);
        Log.Check(host is not null, "MapController::StartFlyResourceToObject() - host is not found");
        return host!;
    }

    /// <summary>Long ways are flown faster, and the icons come closer together.</summary>
    internal static (float FlySeconds, float Between) FindPace(Vector3 start, Vector3 end)
    {
        const float Speed = 240;
        const float LongestSeconds = 2;
        float seconds = Vector3.Distance(start, end) / Speed;
        return seconds > LongestSeconds ? (LongestSeconds, 0.05f) : (seconds, 0.15f);
    }

    /// <summary>The monument has a lesson of its own, which leads the camera the first time.</summary>
    internal static void FollowFlight(CurrencyType currency, Vector3 to, float seconds)
    {
        const float UntilScroll = 0.3f;
        bool isForMonument = currency == MapController.GetSpecialBuildingCurrency();
        if (MapController.Instance is not { } map || (isForMonument ? UserManager.Instance.GetValue(UMFields.CURRENT_MAP_SPECIAL_BUILDING_TUTORIAL()) : currency == CurrencyType.SpecialSoldier))
        {
            return;
        }
        if (isForMonument)
        {
            map.SpecialBuildingController?.AwaitWords();
        }
        IDisposable held = map.HoldInput();
        Tweens.Sequence()
            .Delay(UntilScroll)
            .Then(() => EventDispatcher.Instance.Raise(new ScrollMapToPositionEvent
            {
                Position = to, Animated = true, AnimationTime = seconds, Ease = Ease.InOutCubic,
            }))
            .Delay(seconds)
            .Then(() =>
            {
                held.Dispose();
                if (isForMonument)
                {
                    EventDispatcher.Instance.Raise(new CreateFirstRoseBober());
                }
            });
    }

    private static int CountIcons(Price price) => price.Amount <= 3 ? price.Amount : 6;

    private static void SendIcons(
        Price price, SceneObject host, SceneObject from, SceneObject to, float between, float untilFlight, float flySeconds, Action? onComplete)
    {
        int count = CountIcons(price);
        if (count < 1)
        {
            onComplete?.Invoke();
            return;
        }
        for (int i = 0; i < count; i++)
        {
            int number = i + 1;
            Tweens.After(i * between, () =>
            {
                if (host.Exists())
                {
                    FlyToMovingTagret flight = Launch(price.Currency, isCoin: false, host, from, to, number, count);
                    flight.CallbackLastIntersection = onComplete;
                    TakeOff(flight, 0.55f, untilFlight, flySeconds);
                }
            });
        }
    }

    private static FlyToMovingTagret Launch(CurrencyType currency, bool isCoin, SceneObject host, SceneObject from, SceneObject to, int number, int count)
    {
        GameSoundManager.PlayRewardEffect(currency);
        SceneObject icon = isCoin ? WinSceneCoin.FastInstantiateForMap(host) : EmptyImage.FastInstantiate(currency, host).Host;
        icon.GetComponent<LayoutItem>()?.Ignore = true;
        icon.Position = from.Position;
        icon.Scale = new Vector3(0.3f);
        icon.GetComponent<CanvasGroup>()!.Alpha = 0;
        Spin(icon);
        FlyToMovingTagret flight = icon.Add<FlyToMovingTagret>();
        flight.SetId(number);
        flight.LastId = count;
        (flight.StartTransform, flight.TargetTransform) = (from, to);
        flight.CallbackIntersection = () => Land(icon, currency);
        return flight;
    }

    private static void TakeOff(FlyToMovingTagret flight, float size, float untilFlight, float seconds)
    {
        flight.Host.ScaleTo(size, 0.3f);
        flight.GetComponent<CanvasGroup>()!.FadeTo(1, SecondsToAppear);
        flight.Later(untilFlight, () => flight.TotalTime = seconds);
    }

    internal static void Spin(SceneObject icon) =>
        icon.TurnBy(RandomUtils.IntRangeWithFixedSeed(0, 2) == 1 ? 360 : -360, 1).Ease(Ease.Linear).Loops(Tween.Endless);

    private static void Land(SceneObject icon, CurrencyType currency)
    {
        GameSoundManager.PlayRewardEffect(currency);
        icon.ScaleTo(0, 0.05f).Ease(Ease.OutBack).OnEnd(() =>
        {
            if (icon.Exists())
            {
                Pool.GiveBack(icon);
            }
        });
    }
}
