using System.Numerics;

namespace TavinWendle.Engine;

/// <summary>What the two kinds of text have in common: their words, their settings and how they are drawn.</summary>
internal sealed partial class TextBlock(Drawable owner)
{
    private readonly TextLayout m_layout = new();
    private string m_value = "";
    private string m_language = "";
    private float m_fontSize = 28;
    private bool m_autoSize;
    private float m_minSize = 10;
    private float m_maxSize;
    private bool m_wrap = true;
    private float m_lineSpacing;
    private FontFace m_face = FontFace.Bold;
    private Align m_align = Align.Center;
    private float m_outlineDrop;
    private bool m_capitals;
    private bool m_hasTags = true;
    private float m_shownSize;
    private Vector2 m_laidOutIn;
    private bool m_isLaidOut;
    private float m_measuredIn = -1;
    private float m_measuredAt;
    private Vector2 m_measured;

    /// <summary>Words that are the same in the next language may have other capitals there, or other signs.</summary>
    public string Value
    {
        get => m_value;
        set
        {
            Change(ref m_value, value ?? "");
            Change(ref m_language, RunningGame.Single<Fonts>().Language);
        }
    }

    public float FontSize { get => m_fontSize; set => Change(ref m_fontSize, value); }
    public bool AutoSize { get => m_autoSize; set => Change(ref m_autoSize, value); }
    public float MinSize { get => m_minSize; set => Change(ref m_minSize, value); }
    public float MaxSize { get => m_maxSize; set => Change(ref m_maxSize, value); }
    public bool Wrap { get => m_wrap; set => Change(ref m_wrap, value); }
    public float LineSpacing { get => m_lineSpacing; set => Change(ref m_lineSpacing, value); }
    public FontFace Face { get => m_face; set => Change(ref m_face, value); }
    public Align Align { get => m_align; set => Change(ref m_align, value); }
    public bool Capitals { get => m_capitals; set => Change(ref m_capitals, value); }
    public float OutlineDrop { get => m_outlineDrop; set => Change(ref m_outlineDrop, value); }

    /// <summary>False: everything is shown as written, as in a text field.</summary>
    public bool HasTags { get => m_hasTags; set => Change(ref m_hasTags, value); }

    public float ShownSize
    {
        get
        {
            LayOut();
            return m_shownSize;
        }
    }

    /// <summary>In lines as long as the words want, or as wide as the box if they may be broken.</summary>
    public Vector2 PreferredSize =>
        MeasureIn(owner.Host?.Rect is { FullSize.X: > 0 } rect ? rect.FullSize.X : float.MaxValue);

    /// <summary>The size of the lines as they stand in the box.</summary>
    public Vector2 LinesSize
    {
        get
        {
            LayOut();
            return m_layout.Size;
        }
    }

    /// <summary>The size of the text in lines of this width at most.</summary>
    public Vector2 MeasureIn(float width)
    {
        float fontSize = m_autoSize ? ShownSize : m_fontSize;
        if (m_measuredIn != width || m_measuredAt != fontSize)
        {
            Prepare();
            m_layout.Measure(fontSize, m_wrap ? width : float.MaxValue, out m_measured);
            (m_measuredIn, m_measuredAt) = (width, fontSize);
        }
        return m_measured;
    }

    /// <summary>How wide another text would be in these letters, tags aside.</summary>
    public float WidthOf(string text)
    {
        TextLayout layout = new() { Face = m_face };
        layout.Read(text, hasTags: false);
        layout.Measure(ShownSize, float.MaxValue, out Vector2 size, keepsBlanks: true);
        return size.X;
    }

    /// <summary>The box of its object; among the sprites a text may stand without one, around its place.</summary>
    public Rect Box
    {
        get
        {
            if (owner.Host.Rect is { } rect)
            {
                return rect.Box;
            }
            LayOut();
            Vector2 share = m_align.ToShare();
            return new Rect(-m_layout.Size.X * share.X, -m_layout.Size.Y * share.Y, m_layout.Size.X, m_layout.Size.Y);
        }
    }

    public List<PlacedSign> Signs
    {
        get
        {
            LayOut();
            return m_layout.Placed;
        }
    }

    public void Rebuild()
    {
        m_isLaidOut = false;
        LayOut();
    }

    private void Prepare()
    {
        m_layout.Face = m_face;
        m_layout.LineSpacing = m_lineSpacing;
        m_layout.Read(m_value, m_hasTags, m_capitals ? m_language : null);
    }

    private void LayOut()
    {
        Vector2 box = owner.Host?.Rect?.FullSize ?? default;
        if (m_isLaidOut && box == m_laidOutIn)
        {
            return;
        }
        Prepare();
        bool hasBox = owner.Host?.Rect is not null;
        m_shownSize = m_autoSize && hasBox
            ? m_layout.FindSize(m_minSize, m_maxSize > 0 ? m_maxSize : m_fontSize, box, m_wrap)
            : m_fontSize;
        m_laidOutIn = box;
        m_isLaidOut = true;
        if (!hasBox)
        {
            m_layout.Measure(m_shownSize, float.MaxValue, out box);
        }
        m_layout.Place(m_shownSize, box, m_wrap && hasBox, m_align);
    }

    private void Change<T>(ref T field, T value)
    {
        if (!EqualityComparer<T>.Default.Equals(field, value))
        {
            field = value;
            m_isLaidOut = false;
            m_measuredIn = -1;
            owner.MarkChanged();
        }
    }
}
