using System.Numerics;

namespace TavinWendle.Engine;

/// <summary>Shows a part of a content that is larger than its box. It glides on when let go, and its ends are soft.</summary>
[Needs(typeof(UiRect))]
public sealed class ScrollView : Component
{
    private const float SpeedLeftAfterSecond = 0.135f;
    private const float ReturnSeconds = 0.1f;
    private const float Softness = 0.55f;
    private const float WheelUnits = 90;
    private const float RestingSpeed = 5;

    private Vector2 m_speed;
    private Vector2 m_draggedInFrame;
    private bool m_isHeld;
    private bool m_isLastWay;

    [Required, Doc("The box that is moved.")]
    public UiRect Content { get; set; } = null!;

    [Doc("Can be moved sideways.")]
    public bool Horizontal { get; set; }

    [Doc("Can be moved up and down.")]
    public bool Vertical { get; set; } = true;

    [Doc("Cannot be moved by the player.")]
    public bool IsFrozen { get; set; }

    public Listeners DragStarted { get; } = new();
    public Listeners DragEnded { get; } = new();

    public bool IsDragged { get; private set; }

    /// <summary>Which part shows: x from 0 at the left end to 1 at the right one, y from 1 at the top to 0 at the bottom.</summary>
    public Vector2 Position
    {
        get
        {
            Vector2 room = Room;
            Vector2 hidden = Hidden;
            return new Vector2(room.X > 0 ? hidden.X / room.X : 0, room.Y > 0 ? 1 - hidden.Y / room.Y : 1);
        }
        set
        {
            m_speed = default;
            MoveTo(new Vector2(value.X, 1 - value.Y) * Room);
        }
    }

    /// <summary>How much larger the content is than the box.</summary>
    private Vector2 Room => Vector2.Max(Vector2.Zero, Content.FullSize - Host.Rect!.FullSize);

    /// <summary>How much of the content is hidden at the left and above.</summary>
    private Vector2 Hidden
    {
        get
        {
            Rect view = Host.Rect!.Box;
            Rect content = Content.Box;
            Vector3 at = Content.Host.LocalPosition;
            return new Vector2(view.X - (at.X + content.X), at.Y + content.Top - view.Top);
        }
    }

    /// <summary>A drag of so many pixels goes where it can be moved.</summary>
    internal bool Takes(Vector2 way)
    {
        Vector2 room = Room;
        float needed = Press.FarthestSlip;
        return !IsFrozen && IsActive && ((Horizontal && room.X > 0 && MathF.Abs(way.X) > needed) || (Vertical && room.Y > 0 && MathF.Abs(way.Y) > needed));
    }

    /// <summary>A press stops the content.</summary>
    internal void Hold()
    {
        m_isHeld = true;
        m_speed = default;
    }

    internal void LetGo() => m_isHeld = false;

    internal void BeginDrag()
    {
        IsDragged = true;
        DragStarted.Call();
    }

    internal void Drag(Vector2 pixels, bool isLastWay)
    {
        if (IsFrozen || !IsActive)
        {
            return;
        }
        Vector2 way = pixels / PixelsPerUnit;
        Vector2 over = Over(Hidden);
        // Beyond an end the content follows less and less.
        way *= new Vector2(over.X == 0 ? 1 : Softness, over.Y == 0 ? 1 : Softness);
        m_draggedInFrame += way;
        m_isLastWay = isLastWay;
        Move(way);
    }

    internal void EndDrag()
    {
        m_isHeld = false;
        IsDragged = false;
        DragEnded.Call();
    }

    protected override void OnLateFrame()
    {
        if (!Content.Exists())
        {
            return;
        }
        float seconds = MathF.Max(Clock.Step, 0.001f);
        if (IsDragged)
        {
            if (!m_isLastWay || m_speed == default)
            {
                m_speed = Vector2.Lerp(m_speed, m_draggedInFrame / seconds, 0.5f);
            }
            m_draggedInFrame = default;
            return;
        }
        if (Input.Wheel != 0 && !IsFrozen && IsUnderPointer)
        {
            m_speed = default;
            Vector2 way = (Vertical ? Vector2.UnitY : Vector2.UnitX) * Input.Wheel * WheelUnits;
            MoveTo(Vector2.Clamp(Hidden - way, Vector2.Zero, Room));
        }
        if (m_isHeld)
        {
            return;
        }
        if (m_speed != default)
        {
            m_speed *= MathF.Pow(SpeedLeftAfterSecond, seconds);
            m_speed = m_speed.Length() < RestingSpeed ? default : m_speed;
            Move(m_speed * seconds);
        }
        Vector2 over = Over(Hidden);
        if (over != default)
        {
            m_speed *= new Vector2(over.X == 0 ? 1 : 0.5f, over.Y == 0 ? 1 : 0.5f);
            bool isNear = over.Length() < 0.1f;
            MoveTo(Hidden - over * (isNear ? 1 : 1 - MathF.Exp(-seconds / ReturnSeconds)));
        }
    }

    protected override void OnDisabled()
    {
        m_isHeld = false;
        IsDragged = false;
        m_speed = default;
    }

    private float PixelsPerUnit => MathF.Max(0.001f, Screen.Size.Y / Camera.Main.ViewSize.Y * MathF.Abs(Host.WorldScale.Y));

    private bool IsUnderPointer => Pointing.At(Input.Pointer)?.Host.FindParent<ScrollView>() == this;

    private Vector2 Over(Vector2 hidden) => Movable(hidden - Vector2.Clamp(hidden, Vector2.Zero, Room));

    /// <summary>Content that is smaller than the box stays where it is.</summary>
    private Vector2 Movable(Vector2 way)
    {
        Vector2 room = Room;
        return new Vector2(Horizontal && room.X > 0 ? way.X : 0, Vertical && room.Y > 0 ? way.Y : 0);
    }

    private void Move(Vector2 way) => Content.Host.LocalPosition += new Vector3(Movable(way), 0);

    private void MoveTo(Vector2 hidden)
    {
        Vector2 way = Hidden - hidden;
        Move(way with { Y = -way.Y });
    }
}
