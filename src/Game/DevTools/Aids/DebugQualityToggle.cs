namespace TavinWendle;

/// <summary>Goes through the levels of quality, and shows which one is on. The lower it is, the fewer particles fly.</summary>
public sealed class DebugQualityToggle : Component
{
    private const int LastByClick = 5;

    [Required, Doc("Shows the level.")]
    public Text Text { get; set; } = null!;

    public static IReadOnlyList<string> QualityLevels { get; } = ["Fastest", "Fast", "Simple", "Good", "Beautiful", "Fantastic", "Custom"];

    private static int Level => (int)MathF.Round(ParticleSystem.Share * LastByClick);

    public void OnClick()
    {
        ParticleSystem.Share = (Level == LastByClick ? 0 : Level + 1) / (float)LastByClick;
        Show();
    }

    protected override void OnStarted() => Show();

    private void Show() => Text.Value = $"Quality [0-6]: {QualityLevels[Level]} ({Level})";
}

public sealed class ShowFps : Component;
