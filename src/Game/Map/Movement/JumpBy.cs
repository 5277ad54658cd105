namespace TavinWendle;

/// <summary>Jumps to the side in an arc, and falls on until it meets the ground.</summary>
public sealed class JumpBy : Component
{
    private float m_stepX;
    private float m_elapsedTime;
    private float m_a;
    private Vector3 m_startPos;
    private bool m_isInProgress;
    private bool m_isInitialized;

    [Doc("How high.")]
    public float Height { get; set; }

    [Doc("How far.")]
    public float Width { get; set; }

    [Doc("Seconds of the arc.")]
    public float Duration { get; set; } = 1;

    [Doc("It stays where it meets the ground.")]
    public bool StopOnGround { get; set; }

    [Doc("Height of the ground in the world.")]
    public float GroundPosition { get; set; }

    [Doc("It jumps by itself.")]
    public bool AutoStart { get; set; }

    public static float Ease(float t, float b, float c, float d) => t * c / d + b;

    public void Run()
    {
        Init();
        m_isInProgress = true;
    }

    public void Stop() => m_isInProgress = false;

    protected override void OnStarted() => Init();

    protected override void OnFrame()
    {
        if (!m_isInProgress)
        {
            return;
        }
        m_elapsedTime += Clock.Step;
        float time = Ease(m_elapsedTime, 0, m_elapsedTime, Duration);
        float u = m_stepX * time - Width / 2;
        Host.Position = m_startPos + new Vector3(m_stepX * time, Height + m_a * u * u, 0);
        if (StopOnGround && time > Duration && Host.Position.Y <= GroundPosition)
        {
            Stop();
            Host.Position = Host.Position with { Y = GroundPosition };
        }
    }

    private void Init()
    {
        const float AlmostNoWidth = 0.00001f;
        if (m_isInitialized)
        {
            return;
        }
        m_isInitialized = true;
        Width = Width == 0 ? AlmostNoWidth : Width;
        m_startPos = Host.Position;
        m_stepX = Width / Duration;
        m_a = -Height / (Width / 2 * (Width / 2));
        m_isInProgress = AutoStart;
    }
}
