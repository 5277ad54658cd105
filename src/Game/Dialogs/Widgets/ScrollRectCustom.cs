namespace TavinWendle;

/// <summary>Two quick taps on a scroll view bring its content closer, where they fell, and the next two back.</summary>
[Needs(typeof(ScrollView), typeof(EachClick))]
public sealed class ScrollRectCustom : Component, IClicked
{
    private const float SecondsBetweenTaps = 0.2f;
    private const float SecondsOfZoom = 0.3f;

    private double m_lastTapTime = double.NegativeInfinity;

    [Doc("How much larger the content gets.")]
    public float MaxScale { get; set; } = 2;

    /// <summary>After two fingers a tap counts only when all of them have left.</summary>
    public bool IsAllTouchesEndedAfterMultitouch { get; set; } = true;

    public void OnClicked(PointerRecord pointer)
    {
        if (!IsAllTouchesEndedAfterMultitouch)
        {
            return;
        }
        if (pointer.ClickCount >= 2 || Clock.RealTime - m_lastTapTime < SecondsBetweenTaps)
        {
            Zoom(pointer.Position);
        }
        m_lastTapTime = Clock.RealTime;
    }

    private void Zoom(Vector2 at)
    {
        SceneObject content = GetComponent<ScrollView>()!.Content.Host;
        float scale = content.Scale.X > 1 ? 1 : MaxScale;
        Vector3 place = Camera.Main.ToWorld(at);
        Vector3 away = (content.Position - place) * (scale / content.Scale.X);
        content.ScaleTo(scale, SecondsOfZoom);
        content.MoveTo(place + away, SecondsOfZoom, Axes.Plane);
    }
}
