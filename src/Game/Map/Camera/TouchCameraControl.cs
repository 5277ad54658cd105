namespace TavinWendle;

/// <summary>How close the map is shown.</summary>
public enum ZoomState
{
    None = 0,

    /// <summary>As close as possible.</summary>
    Min = 1,
    Def = 2,

    /// <summary>As much of the map as fits.</summary>
    Max = 3,
}

/// <summary>Moves and zooms the map under the player's fingers, and never shows what lies beyond its edges.</summary>
public partial class TouchCameraControl : Component
{
    private const float SlimScreen = 0.5f;
    private const float MinZoomOnSlimScreens = 560;
    private const float NearlyAll = 1.15f;
    private const float LeastRangeOfZoom = 1.25f;

    private readonly string m_animationIdScroll = UniqueAnimationId.Get();
    private readonly string m_animationZoom = UniqueAnimationId.Get();
    private Camera m_camera = null!;
    private Vector3 m_lastPosition;
    private float m_lastOrthoSize;
    private float m_defaultZoom;

    // The player drags the map already, while a window still leaves or somebody leads the view. It follows him as soon as it can.
    private bool m_isAhead;

    [Doc("Change of the view's size for each pixel that two fingers move apart.")]
    public float OrthoZoomSpeed { get; set; } = 0.05f;

    [Doc("Size of the closest view.")]
    public float MinZoom { get; set; } = 500;

    [Doc("Width of the map, which lies around the world's origin.")]
    public float MapWidth { get; set; } = 1525;

    [Doc("Height of the map.")]
    public float MapHeight { get; set; } = 2294;

    [Doc("So much more land lies left of the map: the view goes there to free what the tasks would cover.")]
    public float RoomForTasks { get; set; }

    [Doc("The map glides on for at most so many seconds.")]
    public float SmoothTime { get; set; } = 200;

    [Doc("Seconds of the zoom after a double click.")]
    public float AutoZoomTime { get; set; } = 1.5f;

    [Doc("How the zoom after a double click moves.")]
    public Ease EaseAutoZoom { get; set; } = Ease.InOutQuint;

    [Doc("How fast the view follows two fingers.")]
    public float ZoomSmooth { get; set; } = 40;

    [Doc("Shorter ways within a frame are no drag.")]
    public float MinTrashold { get; set; } = 0.5f;

    [Doc("Longer ways within a frame are no click.")]
    public float MinClickTrashold { get; set; } = 0.1f;

    /// <summary>Whether the player can move the map at all.</summary>
    public bool IsTouchEnable { get; set; } = true;

    /// <summary>The map can be moved although input is locked.</summary>
    public bool ForceEnableTouch { get; set; }

    /// <summary>The camera is on its way to somewhere and listens to nobody.</summary>
    public bool IsAutoFocus { get; private set; }

    /// <summary>Somebody has led it to where it is, and the player hasn't moved it since.</summary>
    public bool IsLed { get; set; }

    /// <summary>The size that the view is on its way to.</summary>
    public float CurrentZoom { get; set; }

    /// <summary>Dialogs that the player didn't ask for wait meanwhile.</summary>
    public bool IsCameraChangedInTheLastFrame
    {
        get
        {
            const float SmallestZoom = 0.0001f;
            Vector3 now = Host.Position;
            return MathF.Abs(m_camera.Size - m_lastOrthoSize) > SmallestZoom || Thirds(now) != Thirds(m_lastPosition);

            static (int X, int Y, int Z) Thirds(Vector3 place) => ((int)(place.X * 3), (int)(place.Y * 3), (int)(place.Z * 3));
        }
    }

    /// <summary>All that can come into view.</summary>
    public Rect Land => new(-MapWidth / 2 - RoomForTasks, -MapHeight / 2, MapWidth + RoomForTasks, MapHeight);

    /// <summary>The size of the view when nobody has zoomed.</summary>
    public float DefaultZoom => GetZoom(ZoomState.Def);

    private static float Aspect => Screen.Size.X / Screen.Size.Y;

    /// <summary>The largest view that has only map in it.</summary>
    private float Limit => MathF.Min(MapHeight / 2, (MapWidth + RoomForTasks) / (2 * Aspect));

    /// <summary>In a wide window even the closest view can be larger than the map.</summary>
    private float Closest => MathF.Min(MinZoom, Limit);

    /// <summary>A wide window shows nearly the whole width of the map, so there is little to zoom.</summary>
    private bool IsZoomable => Limit > MinZoom * LeastRangeOfZoom;

    /// <summary>Keeps the view inside the map.</summary>
    public void CalculateBoundsAndClamp()
    {
        m_camera.Size = MathF.Min(m_camera.Size, Limit);
        Vector2 center = Clamp(Center, m_camera.Size);
        Host.Position = new Vector3(center, Host.Position.Z);
    }

    /// <summary>What the player sees when the view is led there without zoom, or so close.</summary>
    public Rect ViewFrom(Vector2 place, float? near = null)
    {
        float size = MathF.Min(GetZoom(ZoomState.Def), near ?? float.MaxValue);
        return Rect.Around(Clamp(place, size), new Vector2(2 * size * Aspect, 2 * size));
    }

    /// <summary>The window has another shape. A player who has zoomed keeps his view.</summary>
    public void FitToScreen()
    {
        bool isZoomed = CurrentZoom != m_defaultZoom;
        m_defaultZoom = Camera.FitSize(640, 960);
        if (Limit < m_defaultZoom * NearlyAll)
        {
            // With the whole width in view, nothing of it hides below the tasks.
            m_defaultZoom = Limit;
        }
        if (Aspect < SlimScreen)
        {
            MinZoom = m_defaultZoom = MinZoomOnSlimScreens;
        }
        if (!isZoomed)
        {
            CurrentZoom = m_camera.Size = m_defaultZoom;
        }
        CalculateBoundsAndClamp();
    }

    protected override void OnCreated()
    {
        m_camera = GetComponent<Camera>()!;
        FitToScreen();
        m_lastPosition = Host.Position;
        m_lastOrthoSize = m_camera.Size;
    }

    protected override void OnEnabled() => m_isAhead = Input.Touches.Count > 0;

    protected override void OnFrame()
    {
        m_lastPosition = Host.Position;
        m_lastOrthoSize = m_camera.Size;
        bool isFree = !IsAutoFocus && IsTouchAllowed();
        if (isFree)
        {
            if (m_isAhead && IsTouchEnable)
            {
                BeginDrag();
            }
            FollowFingers();
            IsLed &= Host.Position == m_lastPosition;
        }
        m_isAhead = !(isFree && IsTouchEnable) && Input.Touches is [{ Phase: var phase }, ..] && (m_isAhead || phase == TouchPhase.Began)
            && DialogsController.Instance.GetLastDialog() is null or { IsOnWayOut: true };
        if (IsAutoFocus)
        {
            return;
        }
        m_isDown &= isFree;
        CalculateBoundsAndClamp();
    }

    private Vector2 Center
    {
        get => new(Host.Position.X, Host.Position.Y);
        set => Host.Position = new Vector3(value, 0);
    }

    private bool IsTouchAllowed() =>
        ForceEnableTouch || (InputController.Instance.InputEnabled && DialogsController.Instance.GetCountDialogs() == 0 && !BasicIntro.IsIntro);

    private Vector2 Clamp(Vector2 center, float size)
    {
        Vector2 middle = new(-RoomForTasks / 2, 0);
        Vector2 room = new(MathF.Max(0, (MapWidth + RoomForTasks) / 2 - size * Aspect), MathF.Max(0, MapHeight / 2 - size));
        return Vector2.Clamp(center, middle - room, middle + room);
    }
}
