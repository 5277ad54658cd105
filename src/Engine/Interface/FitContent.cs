using System.Numerics;

namespace TavinWendle.Engine;

/// <summary>Makes its box as large as what is in it: a text, a row or a column.</summary>
[Needs(typeof(UiRect))]
public sealed class FitContent : Component
{
    [Doc("Fits the width.")]
    public bool Width { get; set; } = true;

    [Doc("Fits the height.")]
    public bool Height { get; set; } = true;

    [Doc("Widest width; longer texts are broken into lines. 0 is none.")]
    public float MaxWidth { get; set; }

    [Doc("Free room around a text.")]
    public Padding Padding { get; set; }

    internal Vector2 Wanted()
    {
        Vector2 now = Host.Rect!.FullSize;
        Vector2 wanted = Content(now);
        return new Vector2(Width ? wanted.X : now.X, Height ? wanted.Y : now.Y);
    }

    internal bool Fit()
    {
        Vector2 wanted = Wanted();
        if (Vector2.DistanceSquared(wanted, Host.Rect!.FullSize) < 0.0001f)
        {
            return false;
        }
        Host.Rect.FullSize = wanted;
        return true;
    }

    private Vector2 Content(Vector2 now)
    {
        if (Host.GetComponent<Layout>() is { } layout)
        {
            return layout.Wanted();
        }
        if ((Host.GetComponent<Text>()?.Block ?? Host.GetComponent<WorldText>()?.Block) is { } text)
        {
            float room = Width ? (MaxWidth > 0 ? MaxWidth - Padding.Size.X : float.MaxValue) : now.X - Padding.Size.X;
            return text.MeasureIn(room) + Padding.Size;
        }
        return Host.GetComponent<Image>()?.Sprite?.Size ?? now;
    }
}
