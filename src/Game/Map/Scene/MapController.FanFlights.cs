using Config;

namespace TavinWendle;

// Icons that fan out on their way to an object of the map.
public sealed partial class MapController
{
    /// <summary>From one place of the map to another, in a fan, with the camera behind. Answers how many seconds it takes.</summary>
    public static float StartFlyResourceToObject(Vector3 startPosition, Vector3 endPosition, List<Price> listPrice, Action? onComplete)
    {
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
        (float flySeconds, float between) = FindPace(start, end);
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

    /// <summary>Long ways are flown faster, and the icons come closer together.</summary>
    private static (float FlySeconds, float Between) FindPace(Vector3 start, Vector3 end)
    {
        const float Speed = 240;
        const float LongestSeconds = 2;
        float seconds = Vector3.Distance(start, end) / Speed;
        return seconds > LongestSeconds ? (LongestSeconds, 0.05f) : (seconds, 0.15f);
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
