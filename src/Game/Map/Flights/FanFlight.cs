using static TavinWendle.ResourceFlights;

namespace TavinWendle;

/// <summary>Icons that fan out on their way to an object of the map.</summary>
internal static class FanFlight
{
    /// <summary>From one place of the map to another, in a fan, with the camera behind. Answers how many seconds it takes.</summary>
    public static float Start(Vector3 startPosition, Vector3 endPosition, List<Price> listPrice, Action? onComplete)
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
        MapController.DialogsQueue?.ToggleSafeTime(false, blocker);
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
                MapController.DialogsQueue?.ToggleSafeTime(true, blocker);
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
