namespace TavinWendle;

/// <summary>On a camera: all that it draws is seen through a pattern, like an old screen.</summary>
public sealed class CRTEffect : Component
{
    private SpriteRenderer m_glass = null!;

    [Required, Doc("The pattern. It is repeated over the whole picture.")]
    public Sprite Material { get; set; } = null!;

    protected override void OnCreated()
    {
        m_glass = new SceneObject("Glass", Host).Add<SpriteRenderer>();
        m_glass.Sprite = Material;
        m_glass.Layer = "Dialogs";
        m_glass.Order = short.MaxValue;
    }

    protected override void OnLateFrame()
    {
        m_glass.Tiles = GetComponent<Camera>()!.ViewSize / Material.Size;
        m_glass.Host.Scale = new Vector3(m_glass.Tiles, 1);
    }
}
