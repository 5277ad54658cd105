namespace TavinWendle;

/// <summary>A small bubble with icons in a row.</summary>
public sealed class BubbleTargetsLevel : Component
{
    private const string PrefabPath = "Map/BubbleBonusMapObjects/BubbleTargetsLevel";
    private const float AboveFriend = 66;
    private const float Seconds = 0.2f;

    /// <summary>Farther away it seems to hang over something else.</summary>
    private static readonly Rect s_near = new(-50, -10, 100, 30);

    private readonly string m_animationId = UniqueAnimationId.Get();
    private bool m_isAboveFriend;

    [Required, Doc("The icons hang here.")]
    public SceneObject Items { get; set; } = null!;

    /// <summary>The place that it takes once it has grown.</summary>
    public Rect Box
    {
        get
        {
            Vector2 size = Host.Rect!.FullSize * (Host.Parent?.WorldScale.X ?? 1);
            return new Rect(Host.Position.X - (size.X / 2), Host.Position.Y, size.X, size.Y);
        }
    }

    /// <summary>Nobody can read there which level it is.</summary>
    public bool HidesNumber => Sights.BoxesOf(SightKind.Numbers).Any(digit => Sights.IsHidden(digit, [Box]));

    public static BubbleTargetsLevel CreateAndShow() =>
        ResourcesManager.Instance.Load<SceneObject>(PrefabPath)!.Copy().GetComponent<BubbleTargetsLevel>()!;

    public BubbleTargetsLevel AddItem(CurrencyType type)
    {
        ItemResourceLevel.Create(Items).CurrentType = type;
        return this;
    }

    public BubbleTargetsLevel AddItem(string customIcoPath)
    {
        ItemResourceLevel.Create(Items).CustomIcon = customIcoPath;
        return this;
    }

    public BubbleTargetsLevel AddItems(IEnumerable<Price> prices)
    {
        foreach (Price price in prices)
        {
            AddItem(price.Currency);
        }
        return this;
    }

    public void StartAnimationShow()
    {
        Tweens.Complete(m_animationId);
        Host.Scale = Vector3.Zero;
        Host.ScaleTo(1, Seconds).Id(m_animationId);
    }

    public void StartAnimationHide(Action onComplete)
    {
        Tweens.Complete(m_animationId);
        Host.ScaleTo(0, Seconds).Id(m_animationId).OnEnd(onComplete);
    }

    /// <summary>Between its usual place and one above the picture of a friend.</summary>
    public void ToggleResourcePosition()
    {
        m_isAboveFriend = !m_isAboveFriend;
        Place();
    }

    /// <summary>Leaves the hero beside it and the numbers of all levels free. Friends who hang below the pin leave its usual place free.</summary>
    public void Place()
    {
        const float Hair = 5;
        Host.LocalPosition = Host.LocalPosition with { X = 0, Y = 0 };
        if (m_isAboveFriend && Sights.Of(SightKind.Friends).Any(friend => Host.IsBelow(friend.Thing) && friend.Box.Overlaps(Box)))
        {
            Host.LocalPosition = Host.LocalPosition with { Y = AboveFriend };
        }
        IEnumerable<Rect> hero = MapController.Instance?.PlayerAvatar is { } avatar ? [avatar.Face.Grow(-Hair)] : [];
        Host.Position += FreePlace.FindWay(Box, s_near, hero.Concat(Sights.BoxesOf(SightKind.Numbers)), []).AsVector3();
    }

    protected override void OnStarted() => StartAnimationShow();
}

/// <summary>One icon in such a bubble.</summary>
public sealed class ItemResourceLevel : Component
{
    private const string PrefabPath = "Map/BubbleBonusMapObjects/PrefabResourceItemLevel";

    [Required, Doc("Shows the icon.")]
    public ImageLoader ImageLoader { get; set; } = null!;

    public CurrencyType CurrentType
    {
        get;
        set
        {
            field = value;
            ImageLoader.TexturePath = CurrencyHelper.GetCurrencyTextureByType(value, WantFromResourceTexture.Bonus);
        }
    }

    public string CustomIcon
    {
        get;
        set => ImageLoader.TexturePath = field = value;
    } = "";

    public static ItemResourceLevel Create(SceneObject parent) =>
        ResourcesManager.Instance.Load<SceneObject>(PrefabPath)!.Copy(parent).GetComponent<ItemResourceLevel>()!;
}
