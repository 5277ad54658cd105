namespace TavinWendle;

/// <summary>Gives a sprite its picture.</summary>
public class SpriteLoader : BaseLoader
{
    private string m_texturePath = "";

    [Doc("Icon id of the picture."), IconId]
    public string TexturePath
    {
        get => m_texturePath;
        set
        {
            m_texturePath = value;
            if (Host is { IsAlive: true })
            {
                Refresh();
            }
        }
    }

    public override void Refresh()
    {
        if (Host.GetComponent<SpriteRenderer>() is { } renderer && LoadSprite(TexturePath) && renderer.Sprite != Found)
        {
            renderer.SetSprite(Found, isRefreshMaterial: true);
        }
    }

    /// <summary>A look that was given before the first picture came stays.</summary>
    protected override void OnStarted()
    {
        if (TexturePath.Length == 0)
        {
            return;
        }
        Drawable? picture = Host.GetComponent<Drawable>();
        Look given = picture?.Look ?? Look.Plain;
        Refresh();
        picture?.Look = given;
    }
}

/// <summary>Gives an interface image its picture.</summary>
public sealed class ImageLoader : SpriteLoader
{
    public override void Refresh()
    {
        if (Host.GetComponent<Image>() is not { } image)
        {
            return;
        }
        if (LoadSprite(TexturePath) && image.Sprite != Found)
        {
            image.SetSprite(Found, isRefreshMaterial: true);
        }
        else if (Found is not null && image.Sprite == Found)
        {
            image.RefreshMaterial();
        }
    }

    /// <summary>Whoever was given his picture before the first frame keeps the look that he was given with it.</summary>
    protected override void OnStarted()
    {
        if (Found is null)
        {
            base.OnStarted();
        }
    }
}

/// <summary>Gives a wobbling picture its look.</summary>
public sealed class SpriteDeformerLoader : SpriteLoader
{
    [Doc("The wobbling picture.")]
    public SpriteDeformer? Deformer { get; set; }

    public override void Refresh()
    {
        if (Deformer is not null && LoadSprite(TexturePath) && Deformer.Sprite != Found)
        {
            Deformer.Sprite = Found;
        }
    }
}
