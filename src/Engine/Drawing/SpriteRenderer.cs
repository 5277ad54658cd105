using System.Numerics;

namespace TavinWendle.Engine;

/// <summary>A picture in the world.</summary>
public sealed class SpriteRenderer : Renderer
{
    private Sprite? m_sprite;
    private bool m_flipX;
    private bool m_flipY;
    private Vector2 m_tiles = Vector2.One;
    private float m_sway;

    [Doc("The picture.")]
    public Sprite? Sprite { get => m_sprite; set => Change(ref m_sprite, value); }

    [Doc("Mirrored from left to right.")]
    public bool FlipX { get => m_flipX; set => Change(ref m_flipX, value); }

    [Doc("Mirrored from top to bottom.")]
    public bool FlipY { get => m_flipY; set => Change(ref m_flipY, value); }

    [Doc("How often the picture is repeated along each side instead of being stretched.")]
    public Vector2 Tiles { get => m_tiles; set => Change(ref m_tiles, value); }

    [Doc("Moves the upper edge sideways by so many units; the foot stays.")]
    public float Sway { get => m_sway; set => Change(ref m_sway, value); }

    public override Rect OwnBounds
    {
        get
        {
            if (m_sprite is not { } sprite)
            {
                return default;
            }
            Vector2 pivot = new(m_flipX ? 1 - sprite.Pivot.X : sprite.Pivot.X, m_flipY ? 1 - sprite.Pivot.Y : sprite.Pivot.Y);
            return new Rect(-pivot.X * sprite.Size.X, -pivot.Y * sprite.Size.Y, sprite.Size.X, sprite.Size.Y);
        }
    }
}
