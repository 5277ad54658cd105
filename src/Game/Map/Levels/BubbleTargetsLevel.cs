namespace TavinWendle;

/// <summary>A small bubble with icons in a row.</summary>
public sealed class BubbleTargetsLevel : Component
{
    private const string PrefabPath = "Map/BubbleBonusMapObjects/BubbleTargetsLevel";
    private const float AboveFriend = 66;
    private const float Seconds = 0.2f;

    private readonly string m_animationId = UniqueAnimationId.Get();
    private bool m_isAboveFriend;

    [Required, Doc("The icons hang here.")]
    public SceneObject Items { get; set; } = null!;

    /// <summary>The place that it takes once it has grown.</summary>
    public Rect Box => new(Host.Position.X - (Host.Rect!.FullSize.X / 2), Host.Position.Y, Host.Rect.FullSize.X, Host.Rect.FullSize.Y);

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

    /// <summary>Makes room for the hero beside it. Friends who hang below the pin leave its usual place free.</summary>
    public void Place()
    {
        const float Aside = 40;
        const float Hair = 5;
        Host.LocalPosition = Host.LocalPosition with { X = 0, Y = 0 };
        if (m_isAboveFriend && Sights.Of(SightKind.Friends).Any(friend => Host.IsBelow(friend.Thing) && friend.Box.Overlaps(Box)))
        {
            Host.LocalPosition = Host.LocalPosition with { Y = AboveFriend };
        }
        if (MapController.Instance?.PlayerAvatar is { } hero && hero.Face.Overlaps(Box.Grow(-Hair)))
        {
            Host.Position += new Vector3(hero.Face.Center.X < Box.Center.X ? Aside : -Aside, 0, 0);
        }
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
