namespace TavinWendle;

// Parts of effect templates.

/// <summary>Gives an effect another size and look after a while.</summary>
public sealed class ParticleChanger : Component
{
    [Doc("Seconds before the change.")]
    public float Delay { get; set; }

    [Required, Doc("The effect that changes.")]
    public ParticleSystem Particle { get; set; } = null!;

    [Doc("Its look from then on.")]
    public Look Material { get; set; }

    [Doc("Its size from then on.")]
    public float StartSize { get; set; } = 1;

    protected override void OnStarted() => Later(Delay, () =>
    {
        if (Particle.Exists())
        {
            Particle.StartSize = StartSize;
            Particle.Look = Material;
        }
    });
}

/// <summary>Makes an effect larger or smaller, with its speed and weight.</summary>
public sealed class FXParticleScaler : Component
{
    private ParticleSystem? m_particles;

    /// <summary>Multiplies once; it reads as 1 again at once.</summary>
    public float CurrentScale
    {
        get => 1;
        set
        {
            m_particles ??= GetComponent<ParticleSystem>()!;
            m_particles.StartSize *= value;
            m_particles.StartSpeed *= value;
            m_particles.Gravity *= value;
        }
    }
}

/// <summary>Keeps the size of its object, whatever animations say.</summary>
public sealed class FXStaticScale : Component
{
    [Doc("The size.")]
    public Vector3 Scale { get; set; } = Vector3.One;

    protected override void OnFrame() => Host.Scale = Scale;
}

/// <summary>Makes an effect anew again and again.</summary>
public sealed class FXRecreator : Component
{
    private float m_currentTime;

    [Doc("Only once.")]
    public bool IsOneShot { get; set; }

    [Doc("Seconds between two of them.")]
    public float DurationTime { get; set; } = 1;

    [Doc("The effect.")]
    public SceneObject? TargetObject { get; set; }

    public void Recreate()
    {
        if (TargetObject?.Copy() is { } made)
        {
            made.LocalPosition = Host.LocalPosition;
            made.Scale = Host.Scale;
            made.Rotation = Host.Rotation;
        }
    }

    protected override void OnEnabled()
    {
        m_currentTime = 0;
        Recreate();
    }

    protected override void OnFrame()
    {
        if (IsOneShot)
        {
            return;
        }
        m_currentTime += Clock.Step;
        if (m_currentTime >= DurationTime)
        {
            Recreate();
            m_currentTime = 0;
        }
    }
}

/// <summary>Shakes the view when it starts.</summary>
public sealed class GameSceneShaker : Component
{
    private const int Swings = 10;

    [Doc("Seconds before it begins.")]
    public float Delay { get; set; }

    [Doc("Seconds that it lasts.")]
    public float Duration { get; set; }

    [Doc("Units on each axis.")]
    public Vector3 Force { get; set; }

    protected override void OnStarted()
    {
        if (Delay > 0)
        {
            Later(Delay, Shake);
        }
        else
        {
            Shake();
        }
    }

    private void Shake() => Camera.Main.Shake(Duration, new Vector2(Force.X, Force.Y), Swings);
}
