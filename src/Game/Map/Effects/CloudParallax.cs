namespace TavinWendle;

/// <summary>A cloud over the map that follows another object at its own pace, and clears as the view comes closer.</summary>
public sealed class CloudParallax : Component
{
    private const float ClearFrom = 2.3f;
    private const float ClearPerScale = 1.3f;

    private Vector2 m_offset;
    private float m_initialOpacity;
    private bool m_isInitialized;
    private bool m_isDisabled;

    [Required, Doc("Whom it follows.")]
    public SceneObject Target { get; set; } = null!;

    [Doc("Its pace, compared with the other's.")]
    public Vector2 Ratio { get; set; } = Vector2.One;

    [Required, Doc("The cloud.")]
    public Image Image { get; set; } = null!;

    /// <summary>Stays where it is from now on, as dense as at first.</summary>
    public void Disable()
    {
        m_isDisabled = true;
        Image.SetAlpha(m_initialOpacity);
    }

    protected override void OnStarted()
    {
        Vector3 way = Host.Position - Target.Position;
        m_offset = new Vector2(way.X, way.Y);
        m_initialOpacity = Image.Alpha;
        m_isInitialized = true;
    }

    protected override void OnFrame()
    {
        if (m_isInitialized && !m_isDisabled)
        {
            Vector2 place = (new Vector2(Target.Position.X, Target.Position.Y) + m_offset) * Ratio;
            Host.Position = new Vector3(place, Host.Position.Z);
            Image.SetAlpha(m_initialOpacity * Math.Clamp(ClearFrom - ClearPerScale * Target.Scale.X, 0, 1));
        }
    }
}
