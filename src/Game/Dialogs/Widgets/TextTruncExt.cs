namespace TavinWendle;

/// <summary>Cuts its text until it fits, and ends it with three dots.</summary>
[Needs(typeof(Text))]
public sealed class TextTruncExt : Component
{
    private const string Dots = "...";

    // So many letters give way to the dots.
    private const int LettersForDots = 4;

    private string m_fitted = "";

    protected override void OnLateFrame()
    {
        Text label = GetComponent<Text>()!;
        if (label.Value == m_fitted)
        {
            return;
        }
        string full = label.Value;
        float width = label.Rect.FullSize.X;
        for (int kept = full.Length; label.PreferredSize.X > width && kept > 0; kept--)
        {
            label.Value = kept <= LettersForDots ? Dots : full[..(kept - LettersForDots)] + Dots;
        }
        m_fitted = label.Value;
    }
}
