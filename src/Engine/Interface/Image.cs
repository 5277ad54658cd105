using System.Numerics;

namespace TavinWendle.Engine;

public enum ImageKind
{
    Plain,

    /// <summary>Nine parts: corners and edges keep their width.</summary>
    Sliced,

    /// <summary>Repeated in its own size.</summary>
    Tiled,
    FilledFromLeft,
    FilledFromBelow,

    /// <summary>Clockwise from the top.</summary>
    FilledAround,
}

/// <summary>A picture on a canvas. Without a sprite it is a plain area of its colour.</summary>
public sealed class Image : Graphic
{
    private Sprite? m_sprite;
    private ImageKind m_kind;
    private float m_fill = 1;
    private bool m_keepAspect;
    private Sprite? m_stateSprite;
    private Color m_stateTint = Color.White;

    [Doc("The picture.")]
    public Sprite? Sprite { get => m_sprite; set => Change(ref m_sprite, value); }

    [Doc("How the picture fills the box.")]
    public ImageKind Kind { get => m_kind; set => Change(ref m_kind, value); }

    [Doc("Share of the picture that shows in the filled kinds, 0 to 1.")]
    public float Fill { get => m_fill; set => Change(ref m_fill, value); }

    [Doc("Keeps the shape of the picture, as large as the box allows.")]
    public bool KeepAspect { get => m_keepAspect; set => Change(ref m_keepAspect, value); }

    /// <summary>What a control shows in the stead of the picture, and how it colours it.</summary>
    internal void ShowState(Sprite? sprite, Color tint)
    {
        Change(ref m_stateSprite, sprite);
        Change(ref m_stateTint, tint);
    }

    /// <summary>Makes the box as large as the picture.</summary>
    public void SetNativeSize()
    {
        if (m_sprite is not null)
        {
            Rect.FullSize = m_sprite.Size;
        }
    }

    private protected override bool HasGrey => m_sprite?.Grey is not null;

    protected override void Draw(Quads quads)
    {
        Rect box = Rect.Box;
        Sprite? shown = m_stateSprite ?? m_sprite;
        Sprite sprite = (Look == Look.Grey ? shown?.Grey : null) ?? shown ?? RunningGame.Single<Letters>().Plain;
        quads.Paint(m_stateTint);
        if (m_keepAspect && m_sprite is not null && !box.IsEmpty)
        {
            float scale = MathF.Min(box.Width / sprite.Size.X, box.Height / sprite.Size.Y);
            box = Engine.Rect.Around(box.Center, sprite.Size * scale);
        }
        if (Outline > 0)
        {
            SpriteShapes.AddOutline(quads, sprite, box, Outline, OutlineColor);
            quads.PaintPicture(White, Flash);
            quads.Paint(m_stateTint);
        }
        switch (m_kind)
        {
            case ImageKind.Sliced:
                SpriteShapes.AddSliced(quads, sprite, box);
                break;
            case ImageKind.Tiled:
                SpriteShapes.AddTiles(quads, sprite, box, sprite.Size);
                break;
            case ImageKind.FilledFromLeft:
                SpriteShapes.AddBar(quads, sprite, box, Math.Clamp(m_fill, 0, 1));
                break;
            case ImageKind.FilledFromBelow:
                SpriteShapes.AddPart(quads, sprite, box, new Vector2(1, Math.Clamp(m_fill, 0, 1)));
                break;
            case ImageKind.FilledAround:
                SpriteShapes.AddAround(quads, sprite, box, Math.Clamp(m_fill, 0, 1));
                break;
            default:
                quads.Add(sprite.Page, sprite.Source, box);
                break;
        }
    }
}
