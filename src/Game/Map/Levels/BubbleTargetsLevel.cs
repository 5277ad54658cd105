namespace TavinWendle;

/// <summary>A small bubble with icons in a row.</summary>
public sealed class BubbleTargetsLevel : Component
{
    private const string PrefabPath = "Map/BubbleBonusMapObjects/BubbleTargetsLevel";
    private const float AboveFriend = 66;
    private const float AboveHero = 125;
    private const float Seconds = 0.2f;

    private readonly string m_animationId = UniqueAnimationId.Get();
    private bool m_isAboveFriend;

    [Required, Doc("The icons hang here.")]
    public SceneObject Items { get; set; } = null!;

    /// <summary>The hero stands on the pin: it hangs over his head.</summary>
    public bool IsAboveHero
    {
        get;
        set
        {
            field = value;
            Place();
        }
    }

    /// <summary>The hero waits so far from the pin, on this side of it. The bubble makes room for him; 0 without him.</summary>
    public float HeroBeside
    {
        get;
        set
        {
            field = value;
            Place();
        }
    }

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

    protected override void OnStarted() => StartAnimationShow();

    private void Place()
    {
        const float RoomForBoth = 88;
        const float Farthest = 26;
        float way = HeroBeside == 0 ? 0 : Math.Clamp(RoomForBoth - MathF.Abs(HeroBeside), 0, Farthest) * -MathF.Sign(HeroBeside);
        Host.LocalPosition = Host.LocalPosition with { X = IsAboveHero ? 0 : way, Y = IsAboveHero ? AboveHero : m_isAboveFriend ? AboveFriend : 0 };
    }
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
