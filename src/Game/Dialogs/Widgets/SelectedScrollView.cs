/*
 * Moves a strip sideways inside its own bounds. Init has to come first, since it measures the
 * bound and OnFrame does nothing before it. While a finger is down, OnFrame has Follow place the
 * strip relative to where the press began, and measure the present swipe. OnReleased turns that
 * swipe into a resting place, m_inertEndX, and later frames glide there.
 */
namespace TavinWendle;

/// <summary>A strip that follows the finger, glides on and stays within its bounds.</summary>
[Needs(typeof(UiRect))]
public class SelectedScrollView : Component, ITouched
{
    // A strip that moved less since the last frame has stopped.
    private const float StallDistance = 10;
    private const float GlideSeconds = 0.2f;
    private const float GlideSpeed = 6;

    private bool m_isInited;
    private bool m_isDown;
    private bool m_swipeRight;
    private Vector2 m_startInputPosition;
    private Vector3 m_startScrollPosition;
    private float m_inertEndX;
    private float m_swipeTime;
    private float m_changeSwipeSidePoint;
    private float m_offsetSwipe;
    private float m_maxScrollOffset;

    [Required, Doc("The strip.")]
    public SceneObject Container { get; set; } = null!;

    public static Camera Camera => Camera.Main;

    public void Init(SelectedScrollItemView item)
    {
        // The bound is needed by ForceSelectItem, so it is measured before that call.
        m_isDown = false;
        m_maxScrollOffset = Container.Rect!.FullSize.X / 2;
        ForceSelectItem(item);
        m_isInited = true;
    }

    public void ForceSelectItem(SelectedScrollItemView item)
    {
        // An entry at 300 asks for -300; with a bound of 200 the strip goes to -200. Setting
        // m_inertEndX as well keeps OnFrame from gliding away again.
        m_inertEndX = Math.Clamp(-item.Host.LocalPosition.X, -m_maxScrollOffset, m_maxScrollOffset);
        Container.LocalPosition = new Vector3(m_inertEndX, Container.LocalPosition.Y, 0);
    }

    public bool CheckEdge(Vector2 position) => MathF.Abs(position.X) < m_maxScrollOffset;

    public virtual void OnPressed(Vector3 at)
    {
        m_startInputPosition = FingerAt(at);
        m_startScrollPosition = Container.LocalPosition;
        m_swipeTime = 0;
        m_changeSwipeSidePoint = m_startScrollPosition.X;
        m_isDown = true;
    }

    /// <summary>
    /// Follow reads the pointer in each frame, so a drag needs nothing here.
    /// </summary>
    void ITouched.OnDragged(Vector3 at)
    {
    }

    public virtual void OnReleased(Vector3 at)
    {
        // A swipe of 120 in 0.1 seconds has a speed of 1200 and glides 240 further. A swipe that
        // has just begun has no time yet and gives no glide.
        float speed = m_swipeTime > 0 ? m_offsetSwipe / m_swipeTime : 0;
        m_inertEndX = Container.LocalPosition.X + speed * GlideSeconds;
        m_isDown = false;
    }

    protected override void OnFrame()
    {
        if (!m_isInited)
        {
            return;
        }
        if (m_isDown)
        {
            Follow(FingerAt(Camera.ToWorld(Input.Pointer)));
        }
        else
        {
            Vector3 goal = Container.LocalPosition with { X = Math.Clamp(m_inertEndX, -m_maxScrollOffset, m_maxScrollOffset) };
            // At 60 frames a second this goes a tenth of the remaining way in a frame. The limit
            // of 1 keeps a long frame from overshooting.
            MoveTo(Vector3.Lerp(Container.LocalPosition, goal, MathF.Min(1, GlideSpeed * Clock.Step)));
        }
    }

    private void Follow(Vector2 finger)
    {
        MoveTo(m_startScrollPosition + new Vector3(finger.X - m_startInputPosition.X, 0, 0));
        m_swipeTime += Clock.Step;
        float x = Container.LocalPosition.X;
        float offset = x - m_changeSwipeSidePoint;
        bool isRight = offset > m_offsetSwipe;
        // A finger that rests before it lifts begins a new swipe here, so the strip stays where it
        // was let go.
        if (MathF.Abs(offset - m_offsetSwipe) <= StallDistance)
        {
            BeginSwipe(x);
            offset = 0;
        }
        if (isRight != m_swipeRight)
        {
            BeginSwipe(x);
            m_swipeRight = isRight;
        }
        m_offsetSwipe = offset;
    }

    private void BeginSwipe(float x)
    {
        m_changeSwipeSidePoint = x;
        m_swipeTime = 0;
    }

    private void MoveTo(Vector3 place)
    {
        if (CheckEdge(new Vector2(place.X, place.Y)))
        {
            Container.LocalPosition = place;
        }
    }

    private Vector2 FingerAt(Vector3 world)
    {
        Vector3 own = Host.ToOwn(world);
        return new Vector2(own.X, own.Y);
    }
}
