/*
 * Shows a picture on an object that is taken from a pool and given back to it. The FastInstantiate
 * overloads end in the one with a texture path, which takes the object, sets the picture and fits
 * the size. FastDestroy gives it back, and OnFastDestroy clears what the last user left, so an
 * icon must not be used after that.
 */
namespace TavinWendle;

/// <summary>An icon from a pool, for whatever flies over the map.</summary>
public sealed class EmptyImage : Component, IPoolItem
{
    public const string PREFAB_PATH = "System/EmptyImage";

    private Image m_image = null!;

    public ImageLoader Loader { get; private set; } = null!;

    public CanvasGroup CanvasGroup { get; private set; } = null!;

    /// <summary>
    /// Set only by the overload that takes a currency; for other icons it says nothing about the
    /// picture.
    /// </summary>
    public CurrencyType CurrencyType { get; private set; }

    public static EmptyImage FastInstantiate(CurrencyType currency, SceneObject parent)
    {
        EmptyImage icon = FastInstantiate(CurrencyHelper.GetCurrencyTextureByType(currency, WantFromResourceTexture.Bonus), parent);
        icon.CurrencyType = currency;
        return icon;
    }

    public static EmptyImage FastInstantiate(string texturePath, SceneObject parent)
    {
        EmptyImage icon = Pool.Of(ResourcesManager.Instance.Load<SceneObject>(PREFAB_PATH)!).Take(parent).GetComponent<EmptyImage>()!;
        // Without a path the loader is left alone, and the caller can choose the picture through
        // Loader.
        if (texturePath.Length > 0)
        {
            icon.Loader.TexturePath = texturePath;
        }
        icon.SetParentAndUpdateSize(parent);
        return icon;
    }

    public static EmptyImage FastInstantiate(SceneObject parent) => FastInstantiate("", parent);

    public void FastDestroy() => Pool.GiveBack(Host);

    public void SetParentAndUpdateSize(SceneObject parent)
    {
        Host.SetParent(parent, keepPlace: false);
        // Overwrites the size, so SetLayoutSize has to be called after this.
        m_image.SetNativeSize();
    }

    /// <summary>Its size among other things in a row.</summary>
    public void SetLayoutSize(Vector2 size)
    {
        Host.Rect!.Size = size;
        GetComponent<LayoutItem>()?.Preferred = size;
    }

    /// <summary>
    /// Nothing to prepare, because the cleaning is done when the icon goes back.
    /// </summary>
    public void OnFastInstantiate()
    {
    }

    /// <summary>Whatever a flight may have changed is as it was.</summary>
    public void OnFastDestroy()
    {
        CurrencyType = CurrencyType.Unknown;
        // Tweens are stopped before the values are reset; one still running could change them
        // again. The fade has its own target, so both are stopped.
        Tweens.Kill(Host);
        Tweens.Kill(CanvasGroup);
        Host.LocalPosition = Host.Rotation = Vector3.Zero;
        Host.Scale = Vector3.One;
        CanvasGroup.Alpha = 1;
        if (GetComponent<LayoutItem>() is { } item)
        {
            item.Ignore = false;
            // Undoes the preferred size that SetLayoutSize may have set.
            item.Minimum = item.Preferred = item.Flexible = new Vector2(-1);
        }
        // A flight or canvas left on the object would go on to the next user of the icon.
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
        // The prefab must carry all three components, since the other methods use them without a
        // null check.
        m_image = GetComponent<Image>()!;
        Loader = GetComponent<ImageLoader>()!;
        CanvasGroup = GetComponent<CanvasGroup>()!;
    }
}
