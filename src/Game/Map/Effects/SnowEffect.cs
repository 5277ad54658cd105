namespace TavinWendle;

/// <summary>Snow over the whole view. It drifts when the player moves the map.</summary>
public sealed class SnowEffect : Component
{
    private const float WindDistance = 300;

    private readonly string m_tweenId = UniqueAnimationId.Get();
    private Camera m_camera = null!;
    private Vector3 m_lastCameraPos;
    private float m_baseOrtho;

    [Required, Doc("Near flakes.")]
    public ParticleSystem Particle1 { get; set; } = null!;

    [Required, Doc("Far flakes.")]
    public ParticleSystem Particle2 { get; set; } = null!;

    [Required, Doc("Blows while the map moves.")]
    public Wind Wind { get; set; } = null!;

    [Doc("Shorter ways of the camera in a frame make no wind.")]
    public float CameraMoveTreshold { get; set; } = 4;

    [Doc("Seconds until the wind is still.")]
    public float WindSwitchOffDelay { get; set; } = 0.6f;

    [Doc("Lifts the place from which it blows.")]
    public float YOffsetForWind { get; set; }

    protected override void OnStarted()
    {
        m_camera = Camera.Main;
        m_baseOrtho = m_camera.Size;
        m_lastCameraPos = m_camera.Host.Position;
        Wind.Host.Active = false;
    }

    protected override void OnFrame()
    {
        Vector3 now = m_camera.Host.Position;
        Vector3 way = m_lastCameraPos - now;
        if (way.Length() > CameraMoveTreshold)
        {
            Blow(way);
        }
        m_lastCameraPos = now;
        float growth = m_camera.Size / m_baseOrtho;
        Host.Scale = new Vector3(growth);
        Particle1.ShapeSize = Particle1.ShapeSize with { X = m_camera.ViewSize.X / growth };
        Particle2.ShapeSize = Particle2.ShapeSize with { X = m_camera.ViewSize.X / growth };
        Particle1.Host.LocalPosition = Particle2.Host.LocalPosition = new Vector3(0, m_camera.Size, 0);
    }

    /// <summary>Against the way of the camera.</summary>
    private void Blow(Vector3 way)
    {
        Wind.Host.Active = true;
        Tweens.Kill(m_tweenId);
        Later(WindSwitchOffDelay, () => Wind.Host.Active = false).Id(m_tweenId);
        // Clockwise from the top.
        float angle = MathF.Atan2(way.X, way.Y);
        float degrees = angle * 180 / MathF.PI;
        Wind.Host.LocalPosition = new Vector3(MathF.Sin(angle) * WindDistance, MathF.Cos(angle) * WindDistance + YOffsetForWind, Wind.Host.LocalPosition.Z);
        Wind.Host.Rotation = new Vector3((degrees + 90 + 360) % 360, 90, 0);
    }
}
