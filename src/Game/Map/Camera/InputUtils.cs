namespace TavinWendle;

public enum TouchDirection
{
    Left = 0,
    Right = 1,
    Top = 2,
    Bottom = 3,
}

/// <summary>A finger that remembers where it came down, and how long it has rested or moved.</summary>
public readonly record struct TouchInfo(
    Vector2 Position, TouchPhase Phase, int FingerId, Vector2 DeltaPosition, Vector2 StartPosition, float PhaseTime)
{
    public Vector2 TotalDeltaPosition => Position - StartPosition;

    public float Distance => TotalDeltaPosition.Length();

    /// <summary>Degrees: 0 to the right, 90 upwards.</summary>
    public float Angle => TotalDeltaPosition switch
    {
        { X: 0, Y: > 0 } => 90,
        { X: 0 } => -90,
        var way => MathF.Atan2(way.Y, way.X) * 57.29578f,
    };

    public TouchDirection Direction => Angle switch
    {
        > -45 and < 45 => TouchDirection.Right,
        > 45 and < 135 => TouchDirection.Top,
        > -135 and < -45 => TouchDirection.Bottom,
        _ => TouchDirection.Left,
    };
}

/// <summary>The fingers of this frame with their history.</summary>
public static class InputUtils
{
    public delegate void OnTouch(TouchInfo touch);

    public static TouchInfo[] Touches
    {
        get
        {
            List<TouchInfo> touches = [];
            ForeachTouch(touches.Add);
            return [.. touches];
        }
    }

    /// <summary>The history goes on once a frame, however often it is read.</summary>
    public static void ForeachTouch(OnTouch call)
    {
        State state = RunningGame.Single<State>();
        bool isNewFrame = state.LastFrameCount != Clock.Frame;
        foreach (Touch touch in Input.Touches)
        {
            TouchAdditional past = state.Fingers.GetValueOrDefault(touch.Finger);
            if (isNewFrame)
            {
                past = touch.Phase == TouchPhase.Began ? new TouchAdditional(touch.Position, 0, touch.Phase)
                    : touch.Phase == past.LastPhase ? past with { PhaseTime = past.PhaseTime + Clock.Step }
                    : past with { LastPhase = touch.Phase, PhaseTime = 0 };
                state.Fingers[touch.Finger] = past;
            }
            call(new TouchInfo(touch.Position, touch.Phase, touch.Finger, touch.Delta, past.StartPosition, past.PhaseTime));
        }
        state.LastFrameCount = Clock.Frame;
    }

    private readonly record struct TouchAdditional(Vector2 StartPosition, float PhaseTime, TouchPhase LastPhase);

    private sealed class State
    {
        public Dictionary<int, TouchAdditional> Fingers { get; } = [];
        public int LastFrameCount { get; set; } = -1;
    }
}
