namespace TavinWendle;

/// <summary>
/// What a rebuilt thing gives: icons jump out beside it, bob there until they are tapped, and fly to their counter one
/// after another. All of it is booked once, when the first of them arrives.
/// </summary>
public abstract class JumpingReward : Component
{
    protected const float SecondsToJump = 0.5f;

    private const float SecondsToAppear = 0.15f;
    private const float JumpHeight = 90;
    private const float BobHeight = 20;
    private const float BobSeconds = 1.7f;
    private const float BetweenFlights = 0.07f;
    private const float FlightSeconds = 0.5f;

    private readonly List<(SceneObject Icon, string Bobbing)> m_icons = [];
    private SceneObject? m_parent;

    [Required, Doc("Covers all icons and collects them.")]
    public Button Button { get; set; } = null!;

    /// <summary>What it is worth.</summary>
    public Price RewardPrice { get; set; }

    /// <summary>The icons jump out here.</summary>
    public SceneObject StartTransform { get; set; } = null!;

    /// <summary>Nobody has to tap.</summary>
    public bool ForceCollect { get; set; }

    public SpecialBuildingType AppliesBuildingType { get; set; }

    /// <summary>Seconds between two icons that jump out.</summary>
    protected virtual float DelayCoins => 0.2f;

    /// <summary>An icon appears in this size and grows to its own.</summary>
    protected virtual float FirstScale => 1;

    protected int IconsCount => m_icons.Count;

    public Button GetButton() => Button;

    public void EnableButton() => Button.Interactable = true;

    /// <summary>The icons must lie above whatever stands around. The place comes back when they are gone.</summary>
    protected void Raise()
    {
        m_parent = StartTransform.Parent;
        StartTransform.SetParent(ResourceFlights.HostOf("ContentForMap2"), keepPlace: true);
    }

    /// <summary>Spots for the icons, in order.</summary>
    protected IReadOnlyList<SceneObject> Places => [.. Host.Children.Where(static place => place.Active)];

    /// <summary>An icon appears, jumps to its spot and stays there, never quite at rest.</summary>
    protected void JumpOut(SceneObject icon, Vector3 place, float delay)
    {
        string bobbing = Hide(icon);
        Tweens.After(delay, () =>
        {
            if (!icon.Exists())
            {
                return;
            }
            Appear(icon);
            icon.JumpLocalTo(Host.LocalPosition + place, JumpHeight, 1, SecondsToJump, wholeUnits: true).OnEnd(() =>
            {
                PlayLanding();
                Bob(icon, bobbing);
            });
        });
    }

    /// <summary>The same without a jump.</summary>
    protected void Stay(SceneObject icon)
    {
        string bobbing = Hide(icon);
        icon.LocalPosition = Host.LocalPosition;
        Appear(icon);
        Bob(icon, bobbing);
    }

    /// <summary>All icons go where they are.</summary>
    protected void Vanish(float seconds)
    {
        foreach ((SceneObject icon, string bobbing) in m_icons)
        {
            icon.GetComponent<CanvasGroup>()!.FadeTo(0, seconds).OnEnd(() =>
            {
                Tweens.Kill(bobbing);
                GiveBack(icon);
            });
        }
        m_icons.Clear();
    }

    /// <summary>An icon has come to its spot.</summary>
    protected virtual void PlayLanding() => GameSoundManager.PlayRewardEffect(RewardPrice.Currency);

    private static void Bob(SceneObject icon, string id) =>
        icon.JumpLocalTo(icon.LocalPosition, BobHeight, 1, BobSeconds).Ease(Ease.InOutSine).Loops(Tween.Endless).Id(id);

    /// <summary>The last icon flies first.</summary>
    protected void FlyTo(SceneObject counter, Action onFirst, Action onLast)
    {
        SceneObject host = ResourceFlights.HostOf("ContentForMap");
        int count = m_icons.Count;
        for (int i = 0; i < count; i++)
        {
            (SceneObject icon, string bobbing) = m_icons[count - 1 - i];
            FlyToMovingTagret flight = icon.Add<FlyToMovingTagret>();
            flight.SetId(i + 1);
            flight.LastId = count;
            (flight.StartTransform, flight.TargetTransform) = (icon, counter);
            flight.CallbackFirstIntersection = onFirst;
            flight.CallbackLastIntersection = onLast;
            flight.CallbackIntersection = () => Land(icon, counter);
            Tweens.After(i * BetweenFlights, () =>
            {
                if (icon.Exists() && host.Exists())
                {
                    Tweens.Kill(bobbing);
                    icon.SetParent(host, keepPlace: true);
                    flight.TotalTime = FlightSeconds;
                }
            });
        }
        m_icons.Clear();
    }

    /// <summary>Books it, and counts it up while the icons arrive.</summary>
    protected void Pay(string analyticsSource, int icons)
    {
        StillToCome.Add(RewardPrice.Currency, RewardPrice.Amount);
        CurrencyHelper.AddResource(RewardPrice.Currency, RewardPrice.Amount, analyticsSource, isUpdateEvent: true);
        CurrencyHelper.CountUp(RewardPrice.Currency, RewardPrice.Amount, icons * BetweenFlights);
    }

    /// <summary>The place goes back to where it was, and this ends.</summary>
    protected void PutAway(float delay)
    {
        if (StartTransform.Exists() && m_parent.Exists())
        {
            StartTransform.SetParent(m_parent, keepPlace: true);
        }
        Host.Destroy(delay);
    }

    private string Hide(SceneObject icon)
    {
        string bobbing = UniqueAnimationId.Get();
        m_icons.Add((icon, bobbing));
        icon.GetComponent<CanvasGroup>()!.Alpha = 0;
        icon.GetComponent<LayoutItem>()?.Ignore = true;
        icon.Scale = new Vector3(FirstScale);
        return bobbing;
    }

    private static void Appear(SceneObject icon)
    {
        icon.GetComponent<CanvasGroup>()!.FadeTo(1, SecondsToAppear);
        icon.ScaleTo(1, SecondsToAppear);
    }

    private void Land(SceneObject icon, SceneObject counter)
    {
        GameSoundManager.PlayRewardEffect(RewardPrice.Currency);
        EventDispatcher.Instance.Raise(new BulbImageEvent { ObjectForBulbAnimation = counter });
        if (icon.Exists())
        {
            icon.ScaleTo(0, 0.05f).Ease(Ease.OutBack).OnEnd(() => GiveBack(icon));
        }
    }

    private static void GiveBack(SceneObject icon)
    {
        if (!icon.Exists())
        {
            return;
        }
        if (icon.GetComponent<WinSceneCoin>() is { } coin)
        {
            coin.FastDestroy();
        }
        else
        {
            icon.Destroy();
        }
    }
}
