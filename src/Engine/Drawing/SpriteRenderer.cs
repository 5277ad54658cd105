using System.Numerics;

namespace TavinWendle.Engine;

/// <summary>A picture in the world.</summary>
public sealed class SpriteRenderer : Renderer
{
    private Sprite? m_sprite;
    private bool m_flipX;
    private Vector2 m_tiles = Vector2.One;
    private float m_sway;
    private float m_zoom = 1;
    private Vector2 m_size;

    [Doc("The picture.")]
    public Sprite? Sprite { get => m_sprite; set => Change(ref m_sprite, value); }

    [Doc("Mirrored from left to right.")]
    public bool FlipX { get => m_flipX; set => Change(ref m_flipX, value); }

    [Doc("How often the picture is repeated along each side instead of being stretched.")]
    public Vector2 Tiles { get => m_tiles; set => Change(ref m_tiles, value); }

    [Doc("Moves the upper edge sideways by so many units; the foot stays.")]
    public float Sway { get => m_sway; set => Change(ref m_sway, value); }

    [Doc("Factor of the picture's own size. The object and all below it keep theirs.")]
    public float Zoom { get => m_zoom; set => Change(ref m_zoom, value); }

    [Doc("Width and height in units; the borders of the picture keep their own. Without it, the picture's size.")]
    public Vector2 Size { get => m_size; set => Change(ref m_size, value); }

    public override Rect OwnBounds
    {
        get
        {
            if (m_sprite is not { } sprite)
            {
                return default;
            }
            Vector2 pivot = new(m_flipX ? 1 - sprite.Pivot.X : sprite.Pivot.X, sprite.Pivot.Y);
            Vector2 size = m_size == Vector2.Zero ? sprite.Size * m_zoom : m_size;
            return new Rect(-pivot.X * size.X, -pivot.Y * size.Y, size.X, size.Y);
        }
    }

    /// <summary>Cut out of a sheet instead of being drawn.</summary>
    internal bool IsHole
    {
        get;
        set
        {
            if (field != value)
            {
                field = value;
                MarkChanged();
            }
        }
    }

    /// <summary>Takes the picture's shape out of a sheet.</summary>
    internal void Cut(Quads quads, in Matrix3x2 worldToSheet)
    {
        Matrix4x4 world = Host.World;
        Matrix3x2 own = new(world.M11, world.M12, world.M21, world.M22, world.M41, world.M42);
        quads.Begin(own * worldToSheet, Color * Tint, 0, Flash, isAdditive: false);
        if (IsActive)
        {
            AddPicture(quads);
        }
    }

    private protected override bool HasGrey => m_sprite?.Grey is not null;

    protected override void Draw(Quads quads)
    {
        if (!IsHole)
        {
            AddPicture(quads);
        }
    }

    private void AddPicture(Quads quads)
    {
        if (m_sprite is not { } sprite)
        {
            return;
        }
        sprite = Look == Look.Grey ? sprite.Grey ?? sprite : sprite;
        Rect box = OwnBounds;
        if (m_flipX)
        {
            box = new Rect(box.Right, box.Y, -box.Width, box.Height);
        }
        if (Outline > 0)
        {
            SpriteShapes.AddOutline(quads, sprite, box, Outline, OutlineColor);
            quads.PaintPicture(White, Flash);
        }
        if (m_size != Vector2.Zero)
        {
            SpriteShapes.AddSliced(quads, sprite, box);
        }
        else if (m_tiles != Vector2.One)
        {
            SpriteShapes.AddTiles(quads, sprite, box, new Vector2(box.Width, box.Height) / Vector2.Max(m_tiles, new Vector2(0.01f)));
        }
        else
        {
            Vector2 sway = new(m_sway, 0);
            quads.Add(sprite.Page, sprite.Source, new Vector2(box.X, box.Top) + sway, new Vector2(box.Right, box.Top) + sway,
                new Vector2(box.X, box.Y), new Vector2(box.Right, box.Y));
        }
    }
}
