namespace TavinWendle;

/// <summary>Goes through the levels of quality, and shows which one is on.</summary>
public sealed class DebugQualityToggle : Component
{
    private const int LastByClick = 5;

    private int m_level;

    [Required, Doc("Shows the level.")]
    public Text Text { get; set; } = null!;

    public static IReadOnlyList<string> QualityLevels { get; } = ["Fastest", "Fast", "Simple", "Good", "Beautiful", "Fantastic", "Custom"];

    public void OnClick()
    {
        m_level = m_level == LastByClick ? 0 : m_level + 1;
        Show();
    }

    protected override void OnStarted() => Show();

    private void Show() => Text.Value = $"Quality [0-6]: {QualityLevels[m_level]} ({m_level})";
}

public sealed class ShowFps : Component;
