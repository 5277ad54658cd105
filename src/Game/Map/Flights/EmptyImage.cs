namespace TavinWendle;

/// <summary>A small picture that flies, mostly of a currency. It comes from a pool.</summary>
public sealed class EmptyImage : Component, IPoolItem
{
    public const string PREFAB_PATH = "System/EmptyImage";

    private Image m_image = null!;
    private CanvasGroup? m_canvasGroup;
    private LayoutItem? m_layoutElement;

    public ImageLoader Loader { get; private set; } = null!;

    /// <summary>What it shows; unknown while it waits in its pool.</summary>
    public CurrencyType CurrencyType { get; set; }

    public static EmptyImage FastInstantiate(CurrencyType currency, SceneObject parent)
    {
        EmptyImage icon = CreateObject(CurrencyHelper.GetCurrencyTextureByType(currency, WantFromResourceTexture.Bonus), parent);
        icon.CurrencyType = currency;
        return icon;
    }

    public static EmptyImage FastInstantiate(string texturePath, SceneObject parent) => CreateObject(texturePath, parent);

    public static EmptyImage FastInstantiate(SceneObject parent) => CreateObject("", parent);

    public void FastDestroy() => Pool.GiveBack(Host);

    public void SetParentAndUpdateSize(SceneObject parent)
    {
        Host.SetParent(parent, keepPlace: false);
        m_image.SetNativeSize();
    }

    public void OnFastInstantiate() { }

    public void OnFastDestroy()
    {
        CurrencyType = CurrencyType.Unknown;
        Tweens.Kill(Host);
        Tweens.Kill(m_image);
        m_image.SetNativeSize();
        m_image.Alpha = 1;
        Host.LocalPosition = Vector3.Zero;
        Host.Rotation = Vector3.Zero;
        Host.Scale = Vector3.One;
        m_canvasGroup?.Alpha = 1;
        if (m_layoutElement is not null)
        {
            m_layoutElement.Ignore = false;
            m_layoutElement.Minimum = m_layoutElement.Preferred = m_layoutElement.Flexible = new Vector2(-1);
        }
        if (GetComponent<FlyToMovingTagret>() is { } flight)
        {
            Host.Remove(flight);
        }
        if (GetComponent<Canvas>() is { } canvas)
        {
            Host.Remove(canvas);
        }
    }

    protected override void OnCreated()
    {
        Loader = GetComponent<ImageLoader>()!;
        m_image = GetComponent<Image>()!;
        m_canvasGroup = GetComponent<CanvasGroup>();
        m_layoutElement = GetComponent<LayoutItem>();
    }

    private static EmptyImage CreateObject(string texturePath, SceneObject parent)
    {
        SceneObject template = ResourcesManager.Instance.Load<SceneObject>(PREFAB_PATH)!;
        EmptyImage icon = Pool.Of(template).Take(parent).GetComponent<EmptyImage>()!;
        if (texturePath.Length > 0)
        {
            icon.Loader.TexturePath = texturePath;
        }
        icon.SetParentAndUpdateSize(parent);
        return icon;
    }
}
