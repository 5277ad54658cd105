namespace TavinWendle;

/// <summary>
/// Makes a bubble as large as its words want, and at most as large as it was drawn. Where it has to be narrower, it may be higher. Its pivot
/// stays where it is.
/// </summary>
[Needs(typeof(UiRect))]
public sealed class FitsWords : Component
{
    // Rounding must break no line anew.
    private const float Slack = 1;

    private Vector2 m_largest;
    private (string Words, float? Widest)? m_fitted;

    [Required, Doc("What is said in it.")] public Text Words { get; set; } = null!;
    [Doc("The smallest size at which its corners and its tail are whole.")] public Vector2 Least { get; set; }

    /// <summary>There is room for this width.</summary>
    public float? Widest { get; set; }

    protected override void OnCreated() => m_largest = Host.Rect!.FullSize;

    protected override void OnFrame()
    {
        if (m_fitted != (Words.Value, Widest))
        {
            m_fitted = (Words.Value, Widest);
            Fit();
        }
    }

    private void Fit()
    {
        UiRect bubble = Host.Rect!;
        float width = Math.Clamp(Widest ?? m_largest.X, Least.X, m_largest.X);
        Vector2 largest = new(width, m_largest.Y * m_largest.X / width);
        bubble.FullSize = largest;
        float scale = Words.Host.Scale.Y;
        Vector2 unused = (Words.Rect.FullSize - Words.LinesSize - new Vector2(Slack)) * scale;
        bubble.FullSize = Vector2.Clamp(largest - unused, Least, largest);
    }
}
