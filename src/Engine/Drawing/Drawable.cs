using System.Numerics;

namespace TavinWendle.Engine;

public enum Look
{
    Plain,

    /// <summary>Adds its light to what lies below.</summary>
    Additive,

    /// <summary>White all over, in its own outline.</summary>
    White,
    Grey,
    Frozen,
    Swamp,
}

/// <summary>Anything that can be seen: pictures, texts and particles, in the world or in the interface.</summary>
public abstract class Drawable : Component
{
    private Color m_color = Color.White;
    private Color m_tint = Color.White;
    private Color m_flash = Color.White;
    private Color m_outlineColor = Color.White;
    private float m_white;
    private float m_outline;
    private Look m_look;
    private DrawItem? m_item;

    [Doc("Colour; it multiplies the picture.")]
    public Color Color { get => m_color; set => Change(ref m_color, value); }

    [Doc("A second colour that multiplies the first, so that two owners need not know of each other.")]
    public Color Tint { get => m_tint; set => Change(ref m_tint, value); }

    [Doc("How much can be seen, 0 to 1.")]
    public float Alpha { get => m_color.A; set => Color = m_color with { A = value }; }

    [Doc("Share of the flash colour that covers the picture, 0 to 1.")]
    public float White { get => m_white; set => Change(ref m_white, value); }

    [Doc("What it flashes in.")]
    public Color Flash { get => m_flash; set => Change(ref m_flash, value); }

    [Doc("How the picture is drawn.")]
    public Look Look { get => m_look; set => Change(ref m_look, value); }

    [Doc("Width in units of a line around the silhouette; 0 is none.")]
    public float Outline { get => m_outline; set => Change(ref m_outline, value); }

    [Doc("Colour of the line around the silhouette.")]
    public Color OutlineColor { get => m_outlineColor; set => Change(ref m_outlineColor, value); }

    /// <summary>The box around it in world units.</summary>
    public virtual Rect Bounds
    {
        get
        {
            Rect own = OwnBounds;
            Matrix4x4 world = Host.World;
            Vector2 a = Vector2.Transform(new Vector2(own.X, own.Y), world);
            Vector2 b = Vector2.Transform(new Vector2(own.Right, own.Y), world);
            Vector2 c = Vector2.Transform(new Vector2(own.X, own.Top), world);
            Vector2 d = Vector2.Transform(new Vector2(own.Right, own.Top), world);
            return Rect.Between(Vector2.Min(Vector2.Min(a, b), Vector2.Min(c, d)), Vector2.Max(Vector2.Max(a, b), Vector2.Max(c, d)));
        }
    }

    /// <summary>The box around it in its own units.</summary>
    public abstract Rect OwnBounds { get; }

    internal DrawItem Item => m_item ??= new DrawItem(this);

    /// <summary>Changes whenever its picture must be made anew.</summary>
    internal int LookVersion { get; private set; }

    /// <summary>The thing's picture must be made anew before the next frame is drawn.</summary>
    protected internal void MarkChanged()
    {
        LookVersion++;
        m_item?.MarkLook(LookVersion);
    }

    /// <summary>Makes the quads in own units. Called only after a change.</summary>
    protected abstract void Draw(Quads quads);

    /// <summary>There is a picture in grey to draw instead.</summary>
    private protected virtual bool HasGrey => false;

    internal void MakeQuads(Quads quads, in Matrix3x2 toPixels, float groupAlpha)
    {
        Color color = Color * Tint;
        float white = White;
        switch (Look)
        {
            case Look.White:
                white = 1;
                break;
            case Look.Frozen:
                color *= Color.Bytes(236, 242, 255);
                white = MathF.Max(white, 0.04f);
                break;
            case Look.Swamp:
                color *= Color.Bytes(150, 170, 90);
                break;
            case Look.Grey when !HasGrey:
                color *= new Color(0.6f, 0.6f, 0.6f);
                white = MathF.Max(white, 0.35f);
                Log.Once(LogLevel.Info, $"{Host.Name} has no picture in grey");
                break;
        }
        quads.Begin(toPixels, color with { A = color.A * groupAlpha }, white, Flash, Look == Look.Additive);
        if (color.A * groupAlpha > 0)
        {
            Draw(quads);
        }
    }

    private protected void Change<T>(ref T field, T value)
    {
        if (!EqualityComparer<T>.Default.Equals(field, value))
        {
            field = value;
            MarkChanged();
        }
    }
}
