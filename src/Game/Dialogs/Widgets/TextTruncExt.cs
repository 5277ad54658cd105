namespace TavinWendle;

/// <summary>Cuts its text until it fits, and ends it with three dots.</summary>
[Needs(typeof(Text))]
public sealed class TextTruncExt : Component
{
    private const string Dots = "...";

    // So many of the letters that have room give way to the dots.
    private const int LettersForDots = 4;

    private string m_updatedText = "";

    protected override void OnLateFrame()
    {
        Text label = GetComponent<Text>()!;
        if (label.Value == m_updatedText)
        {
            return;
        }
        while (label.PreferredSize.X > label.Rect.FullSize.X && label.Value != Dots)
        {
            // Stands out in the log: this text wants a wider label.
            Log.Error("!!!!!!!!!!!");
            Shorten(label);
        }
        m_updatedText = label.Value;
    }

    private static void Shorten(Text label)
    {
        string full = label.Value;
        int placed = full.Length;
        while (placed > LettersForDots && label.PreferredSize.X > label.Rect.FullSize.X)
        {
            placed--;
            label.Value = full[..placed];
        }
        label.Value = full[..(placed - LettersForDots)] + Dots;
    }
}
