using Config;

namespace TavinWendle;

// Bursts of icons that fly over the map: to objects, to counters, and from counters to houses.
public sealed partial class MapController
{
    private const int MostIcons = 10;
    private const float SecondsToAppear = 0.097f;

    /// <summary>What the monument of this map takes.</summary>
    public static CurrencyType GetSpecialBuildingCurrency() => Scene.Find<SpecialBuildingController>()?.CurrencyType ?? CurrencyType.Unknown;

    /// <summary>From a pin to a counter. The first icon that lands makes it count up.</summary>
    public void StartFlyResourceObjectToUi(SceneObject startPosition, SceneObject endPosition, List<Price> listPrice, ResourcesDeliveryCallback? onComplete)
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
        int held = CurrencyHelper.GetResourceAmount(price.Currency);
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
                    EventDispatcher.Instance.Raise(new UpdateTextResourceWidthAnimationEvent
                    {
                        type = price.Currency, newValue = held, oldValue = held - price.Amount, startDelay = countSeconds,
                    });
                    onComplete?.Invoke(false);
                };
                flight.CallbackIntersection += () => EventDispatcher.Instance.Raise(new BulbImageEvent { ObjectForBulbAnimation = endPosition });
                TakeOff(flight, isCoin ? 0.7f : 0.55f, RandomUtils.FloatRange(0.7f, 0.85f));
            });
        }
    }

    /// <summary>From a counter to a house.</summary>
    public void StartFlyResourceUiToObject(SceneObject startPosition, SceneObject endPosition, List<Price> listPrice, Action onComplete)
    {
        const float Between = 0.07f;
        const float FlySeconds = 1.3f;
        const int Icons = 6;
        Price price = TheOne(listPrice);
        int count = price.Amount <= 3 ? price.Amount : Icons;
        if (count < 1)
        {
            onComplete();
            return;
        }
        SceneObject host = HostOf("CanvasUI");
        for (int i = 0; i < count; i++)
        {
            int number = i + 1;
            Tweens.After(i * Between, () =>
            {
                if (!host.Exists())
                {
                    return;
                }
                FlyToMovingTagret flight = Launch(price.Currency, isCoin: false, host, startPosition, endPosition, number, count);
                flight.CallbackLastIntersection = onComplete;
                TakeOff(flight, 0.55f, FlySeconds);
            });
        }
    }

    /// <summary>From one place of the map to another, in a fan, with the camera behind. Answers how many seconds it takes.</summary>
    public static float StartFlyResourceToObject(Vector3 startPosition, Vector3 endPosition, List<Price> listPrice, Action? onComplete)
    {
        const float Speed = 240;
        const float LongestSeconds = 2;
        const float UntilBurst = 0.1f;
        const float AfterLastIcon = 1;
        Price price = TheOne(listPrice);
        int count = Math.Min(price.Amount, MostIcons);
        if (count < 1)
        {
            onComplete?.Invoke();
            return 0;
        }
        InputStringBlocker blocker = new("StartFlyResourceToObject");
        DialogsQueue?.ToggleSafeTime(false, blocker);
        SceneObject host = HostOf(price.Currency == CurrencyType.Coin ? "CanvasDialog" : "ContentForMap");
        Vector3 start = host.ToOwn(startPosition);
        Vector3 end = host.ToOwn(endPosition);
        SceneObject dots = ResourcesManager.Instance.Load<SceneObject>("Map/DotsResourceStartPosition")!.Copy(host);
        dots.LocalPosition = start;
        dots.Rotation = new Vector3(0, 0, -MathF.Atan2(end.X - start.X, end.Y - start.Y) * 180 / MathF.PI);
        float flySeconds = Vector3.Distance(start, end) / Speed;
        float between = 0.15f;
        if (flySeconds > LongestSeconds)
        {
            (flySeconds, between) = (LongestSeconds, 0.05f);
        }
        float total = flySeconds + between * count;
        FollowFlight(price.Currency, endPosition, total);
        Tweens.After(UntilBurst, () =>
        {
            if (host.Exists())
            {
                Burst(price.Currency, count, host, dots.GetComponent<DotsResourceStartPosition>()!, startPosition, endPosition, flySeconds, between);
            }
            Tweens.After(total + AfterLastIcon, () =>
            {
                DialogsQueue?.ToggleSafeTime(true, blocker);
                dots.Destroy();
            });
        });
        if (onComplete is not null)
        {
            Tweens.After(total + AfterLastIcon, onComplete);
        }
        EventDispatcher.Instance.Raise(new UpdateResourceAnimationEvent { ListItems = listPrice, DelayStart = flySeconds });
        return total;
    }

    private static Price TheOne(List<Price> prices)
    {
        Logger.Assert(prices.Count == 1, "MapController::StartFlyResourceToObject() - listPrice != 1");
        return prices[0];
    }

    private static SceneObject HostOf(string tag)
    {
        SceneObject? host = Scene.FindTagged(tag);
        Logger.Assert(host is not null, "MapController::StartFlyResourceToObject() - host is not found");
        return host!;
    }

    private void OnStartFlyResourceToObjectEvent(StartFlyResourceToObjectEvent e) =>
        StartFlyResourceToObject(e.StartPosition, e.EndPosition, e.Prices, e.OnComplete);

    private void OnStartFlyResourceUiToObjectEvent(StartFlyResourceUiToObjectEvent e) =>
        StartFlyResourceUiToObject(e.Start, e.End, e.Prices, e.OnComplete);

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

    private static void TakeOff(FlyToMovingTagret flight, float size, float seconds)
    {
        const float UntilFlight = 0.2f;
        flight.Host.ScaleTo(size, 0.3f);
        flight.GetComponent<CanvasGroup>()!.FadeTo(1, SecondsToAppear);
        flight.Later(UntilFlight, () => flight.TotalTime = seconds);
    }

    private static void Spin(SceneObject icon) =>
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

    /// <summary>The monument has a lesson of its own, which leads the camera the first time.</summary>
    private static void FollowFlight(CurrencyType currency, Vector3 to, float seconds)
    {
        const float UntilScroll = 0.3f;
        bool isForMonument = currency == GetSpecialBuildingCurrency();
        if (Instance is not { } map || (isForMonument ? Progress.GetValue(UMFields.CURRENT_MAP_SPECIAL_BUILDING_TUTORIAL()) : currency == CurrencyType.SpecialSoldier))
        {
            return;
        }
        InputController.Instance.ToggleInput(false, map);
        Tweens.Sequence()
            .Delay(UntilScroll)
            .Then(() => EventDispatcher.Instance.Raise(new ScrollMapToPositionEvent
            {
                Position = to, Animated = true, AnimationTime = seconds, Ease = Ease.InOutCubic,
            }))
            .Delay(seconds)
            .Then(() =>
            {
                InputController.Instance.ToggleInput(true, map);
                if (isForMonument)
                {
                    EventDispatcher.Instance.Raise(new CreateFirstRoseBober());
                }
            });
    }

    private static void Burst(
        CurrencyType currency, int count, SceneObject host, DotsResourceStartPosition dots, Vector3 start, Vector3 end, float flySeconds, float between)
    {
        Canvas? above = host.FindParent<Canvas>();
        for (int i = 0; i < count; i++)
        {
            EmptyImage icon = EmptyImage.FastInstantiate(currency, host);
            SceneObject thing = icon.Host;
            thing.Add(new Canvas { Mode = CanvasMode.World, SortsItself = true, Layer = above?.Layer ?? "Hud", Order = (above?.Order ?? 0) + 4 });
            icon.GetComponent<LayoutItem>()?.Ignore = true;
            thing.Position = start;
            thing.Scale = new Vector3(0.4f);
            CanvasGroup look = icon.GetComponent<CanvasGroup>()!;
            look.Alpha = 0;
            Vector3 middle = dots.GetPointByIndex(RandomUtils.IntRangeWithFixedSeed(0, 3))!.Position;
            float at = i * between;
            float fading = at + 0.7f * flySeconds;
            Tweens.Sequence()
                .At(at, () => Spin(thing))
                .At(at, thing.ScaleTo(0.8f, 0.4f * flySeconds))
                .At(at + 0.4f * flySeconds, () => GameSoundManager.PlayRewardEffect(currency))
                .At(at, look.FadeTo(1, SecondsToAppear * flySeconds))
                .At(at, thing.Follow([middle, end], flySeconds).Ease(Ease.InOutQuad))
                .At(fading, look.FadeTo(0, 0.3f * flySeconds))
                .At(fading, thing.ScaleTo(0.3f, 0.4f * flySeconds))
                .OnEnd(() =>
                {
                    GameSoundManager.PlayRewardEffect(currency);
                    if (icon.Exists())
                    {
                        icon.FastDestroy();
                    }
                });
        }
    }
}
