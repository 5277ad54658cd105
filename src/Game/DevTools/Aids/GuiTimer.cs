namespace TavinWendle;

/// <summary>A stopwatch in the corner of the screen, in game time.</summary>
public sealed class GuiTimer : Component
{
    private const float DesignHeight = 960;
    private const float LineHeight = 100;

    private float m_elapsed;

    [Doc("Colour of the digits.")] public Color TextColor { get; set; } = Color.Parse("#FFEB04");
    [Doc("Size of the digits on a screen 960 pixels high.")] public float FontSize { get; set; } = 50;
    [Doc("From the left and from the lower edge of the screen.")] public Vector2 Offset { get; set; } = new(5, 5);

    public string Text => $"{TimeSpan.FromSeconds(m_elapsed):mm\\:ss\\:fff}";

    public void StartTimer() => m_elapsed = 0;

    public void StopTimer() => m_elapsed = 0;

    protected override void OnFrame()
    {
        m_elapsed += Clock.Step;
        float scale = Screen.Size.Y / DesignHeight;
        Rect line = new(Offset.X, Screen.Size.Y - Offset.Y - (scale * FontSize), Screen.Size.X, scale * LineHeight);
        Screen.DrawText(Text, line, (int)(scale * FontSize), TextColor, face: FontFace.Bold);
    }
}
