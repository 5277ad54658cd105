using System.Numerics;

namespace TavinWendle.Engine;

/// <summary>What the two kinds of text have in common: their words, their settings and how they are laid out.</summary>
internal sealed class TextBlock(Drawable owner)
{
    private string m_value = "";
    private float m_fontSize = 28;
    private bool m_autoSize;
    private float m_minSize = 10;
    private float m_maxSize;
    private bool m_wrap = true;
    private float m_lineSpacing;
    private FontFace m_face = FontFace.Bold;
    private Align m_align = Align.Center;
    private float m_outlineDrop;

    public string Value { get => m_value; set => Change(ref m_value, value ?? ""); }
    public float FontSize { get => m_fontSize; set => Change(ref m_fontSize, value); }
    public bool AutoSize { get => m_autoSize; set => Change(ref m_autoSize, value); }
    public float MinSize { get => m_minSize; set => Change(ref m_minSize, value); }
    public float MaxSize { get => m_maxSize; set => Change(ref m_maxSize, value); }
    public bool Wrap { get => m_wrap; set => Change(ref m_wrap, value); }
    public float LineSpacing { get => m_lineSpacing; set => Change(ref m_lineSpacing, value); }
    public FontFace Face { get => m_face; set => Change(ref m_face, value); }
    public Align Align { get => m_align; set => Change(ref m_align, value); }
    public float OutlineDrop { get => m_outlineDrop; set => Change(ref m_outlineDrop, value); }

    public float ShownSize => m_fontSize;
    public Vector2 PreferredSize => default;
    public Rect Box => owner.Host.Rect?.Box ?? default;

    public void Rebuild()
    {
    }

    private void Change<T>(ref T field, T value)
    {
        if (!EqualityComparer<T>.Default.Equals(field, value))
        {
            field = value;
            owner.MarkChanged();
        }
    }
}
