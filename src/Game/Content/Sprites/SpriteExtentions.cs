namespace TavinWendle;

public static class SpriteExtentions
{
    public static void SetAlpha(this Drawable? picture, float a)
    {
        if (picture is not null)
        {
            picture.Alpha = a;
        }
    }

    /// <summary>1 if there is no picture.</summary>
    public static float GetAlpha(this Drawable? picture) => picture?.Alpha ?? 1;

    /// <summary>Shows another picture; refreshed, it is drawn plainly again.</summary>
    public static void SetSprite(this SpriteRenderer renderer, Sprite? sprite, bool isRefreshMaterial)
    {
        renderer.Sprite = sprite;
        if (isRefreshMaterial)
        {
            renderer.RefreshMaterial();
        }
    }

    /// <summary>All pictures are whole here, so any of them is drawn plainly.</summary>
    public static void RefreshMaterial(this Drawable picture) => picture.Look = Look.Plain;

    /// <summary>Shows another picture; refreshed, it is drawn plainly again.</summary>
    public static void SetSprite(this Image image, Sprite? sprite, bool isRefreshMaterial)
    {
        image.Sprite = sprite;
        if (isRefreshMaterial && sprite is not null)
        {
            image.RefreshMaterial();
        }
    }
}
