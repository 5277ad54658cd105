using System.Numerics;

namespace TavinWendle.Engine;

/// <summary>A box that passes from one colour to another.</summary>
public sealed class Gradient3 : Graphic
{
    public enum GradientType { Vertical = 0, Horizontal = 1 }

    private const int Strips = 64;

    private GradientType m_type;
    private float m_offset;
    private Color m_startColor = Color.White;
    private Color m_endColor = Color.Black;

    [Doc("From the top down, or from the left to the right.")]
    public GradientType Type { get => m_type; set => Change(ref m_type, value); }

    [Doc("How far the colours are moved, as a share of the box.")]
    public float Offset { get => m_offset; set => Change(ref m_offset, value); }

    [Doc("At the top or on the left.")]
    public Color StartColor { get => m_startColor; set => Change(ref m_startColor, value); }

    [Doc("At the bottom or on the right.")]
    public Color EndColor { get => m_endColor; set => Change(ref m_endColor, value); }

    protected override void Draw(Quads quads)
    {
        Sprite plain = RunningGame.Single<Letters>().Plain;
        Rect box = Rect.Box;
        bool isVertical = m_type == GradientType.Vertical;
        (Color from, Color to) = isVertical ? (m_endColor, m_startColor) : (m_startColor, m_endColor);
        Vector2 strip = isVertical ? new(box.Width, box.Height / Strips) : new(box.Width / Strips, box.Height);
        Vector2 step = isVertical ? new(0, strip.Y) : new(strip.X, 0);
        for (int i = 0; i < Strips; i++)
        {
            quads.Paint(Color.Lerp(from, to, Math.Clamp((i + 0.5f) / Strips - m_offset, 0, 1)));
            quads.Add(plain.Page, plain.Source, new Rect(box.X + i * step.X, box.Y + i * step.Y, strip.X, strip.Y));
        }
    }
}
