namespace TavinWendle;

/// <summary>A finger, with the place where it was a frame before.</summary>
public readonly record struct CameraTouch(Vector2 Position, Vector2 Before, TouchPhase Phase)
{
    /// <inheritdoc cref="Touch.IsDrag"/>
    public bool IsDrag { get; init; }

    /// <inheritdoc cref="Touch.Slip"/>
    public Vector2 Slip { get; init; }

    /// <inheritdoc cref="Touch.IsLastWay"/>
    public bool IsLastWay { get; init; }
}

/// <summary>
/// The fingers as the map's camera sees them: the real ones, or two beside the pointer that spread or close while the
/// wheel turns.
/// </summary>
internal sealed class CameraTouches
{
    private const int StillFrames = 1;
    private const int MovingFrames = 6;
    private const int NotchFrames = 13;
    private const int MostNotches = 4;
    private const float PixelsOfNotch = 1200;
    private const float Apart = 2000;

    private readonly List<CameraTouch> m_now = new(2);
    private Vector2 m_middle;
    private int m_notches;
    private int m_frame;

    public IReadOnlyList<CameraTouch> Now => m_now;

    public void Read(bool isWheelZoom)
    {
        m_now.Clear();
        IReadOnlyList<Touch> touches = Input.Touches;
        for (int i = 0; i < touches.Count; i++)
        {
            Touch touch = touches[i];
            m_now.Add(new CameraTouch(touch.Position, touch.Position - touch.Delta, touch.Phase) { IsDrag = touch.IsDrag, Slip = touch.Slip, IsLastWay = touch.IsLastWay });
        }
        m_notches = m_now.Count > 0 || !isWheelZoom ? 0 : Math.Clamp(m_notches + Input.WheelNotches, -MostNotches, MostNotches);
        if (m_notches != 0)
        {
            TurnWheel();
        }
        else
        {
            m_frame = 0;
        }
    }

    private void TurnWheel()
    {
        if (m_frame == 0)
        {
            m_middle = Input.Pointer;
        }
        float before = Spread(m_frame - 1);
        float now = Spread(m_frame);
        TouchPhase phase = m_frame == 0 ? TouchPhase.Began : now == before ? TouchPhase.Stationary : TouchPhase.Moved;
        m_now.Add(new CameraTouch(m_middle - new Vector2(now, 0), m_middle - new Vector2(before, 0), phase));
        m_now.Add(new CameraTouch(m_middle + new Vector2(now, 0), m_middle + new Vector2(before, 0), phase));
        if (++m_frame == NotchFrames)
        {
            m_frame = 0;
            m_notches -= Math.Sign(m_notches);
        }
    }

    /// <summary>Half of the way between the two.</summary>
    private float Spread(int frame) =>
        Apart + Math.Sign(m_notches) * PixelsOfNotch / 2 * Math.Clamp(frame - StillFrames + 1, 0, MovingFrames) / MovingFrames;
}
