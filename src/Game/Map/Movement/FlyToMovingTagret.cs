namespace TavinWendle;

/// <summary>Flies to something that may itself move, such as a counter over a scrolling map.</summary>
public sealed class FlyToMovingTagret : Component
{
    private const float ArrivalDistance = 40;
    private const float LongestSeconds = 3;

    private float m_currentTime;
    private Vector2 m_startPos;
    private int m_id;
    private bool m_isMoving = true;
    private Tween? m_forceSq;

    public SceneObject? StartTransform { get; set; }

    public SceneObject? TargetTransform { get; set; }

    /// <summary>Seconds. It waits until this is set.</summary>
    public float TotalTime { get; set; }

    /// <summary>How many fly together.</summary>
    public int LastId { get; set; }

    public Action? CallbackFirstIntersection { get; set; }

    public Action? CallbackLastIntersection { get; set; }

    public Action? CallbackIntersection { get; set; }

    public static float EasingQuadInOut(float t, float b, float c, float d)
    {
        t /= d / 2;
        return t < 1 ? c / 2 * t * t + b : -c / 2 * ((t - 1) * (t - 3) - 1) + b;
    }

    /// <summary>The number among the icons that fly together, from 1.</summary>
    public void SetId(int id) => m_id = id;

    protected override void OnStarted()
    {
        Vector3 at = Host.Position;
        m_startPos = new Vector2(at.X, at.Y);
        Host.Position = new Vector3(m_startPos, 0);
        m_forceSq = Tweens.After(LongestSeconds, Arrive);
    }

    protected override void OnFrame()
    {
        if (!m_isMoving || TotalTime <= 0 || !TargetTransform.Exists())
        {
            return;
        }
        m_currentTime = Math.Min(m_currentTime, TotalTime) + Clock.Step;
        Vector3 target = TargetTransform.Position;
        Vector2 now = new(
            EasingQuadInOut(m_currentTime, m_startPos.X, target.X - m_startPos.X, TotalTime),
            EasingQuadInOut(m_currentTime, m_startPos.Y, target.Y - m_startPos.Y, TotalTime));
        Host.Position = new Vector3(now, 0);
        if (Vector2.Distance(now, new Vector2(target.X, target.Y)) <= ArrivalDistance)
        {
            Arrive();
        }
    }

    private void Arrive()
    {
        if (!m_isMoving)
        {
            return;
        }
        m_isMoving = false;
        m_forceSq?.Kill();
        if (m_id == 1)
        {
            CallbackFirstIntersection?.Invoke();
        }
        if (m_id == LastId)
        {
            CallbackLastIntersection?.Invoke();
        }
        CallbackIntersection?.Invoke();
    }
}
