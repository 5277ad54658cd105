using System.Numerics;

namespace TavinWendle.Engine;

// Birth, flight and end of the particles.
public sealed partial class ParticleSystem : IMoving
{
    private Particle[] m_particles = [];
    private int m_count;
    private double m_time;
    private Vector2 m_lastPlace;

    /// <summary>Emits or waits to emit. What still flies when it has stopped does not count.</summary>
    public bool IsPlaying { get; private set; }

    /// <summary>Switched off, it plays on without new particles.</summary>
    public bool Emits { get; set; } = true;

    /// <summary>The particles that live now. They can be changed in place, until the next frame.</summary>
    public Span<Particle> Live => m_particles.AsSpan(0, m_count);

    /// <summary>Begins from the start, together with all effects below the object.</summary>
    public void Play(bool children = true)
    {
        m_time = -Delay;
        IsPlaying = true;
        ForChildren(children, static below => below.Play(children: false));
    }

    /// <summary>Emits no more; what lives runs out.</summary>
    public void Stop(bool children = true)
    {
        IsPlaying = false;
        ForChildren(children, static below => below.Stop(children: false));
    }

    void IMoving.Advance(float seconds)
    {
        Vector2 pull = new Vector2(0, -Gravity) + (WindShare == 0 ? Vector2.Zero : Wind.Push * WindShare);
        int left = 0;
        for (int i = 0; i < m_count; i++)
        {
            m_particles[i].Pull(pull);
            if (m_particles[i].Advance(seconds))
            {
                m_particles[left++] = m_particles[i];
            }
        }
        bool isSeen = m_count > 0;
        m_count = left;
        Vector2 place = Place;
        if (IsPlaying)
        {
            Emit(seconds, pull, place);
        }
        m_lastPlace = place;
        if (isSeen || m_count > 0)
        {
            MarkChanged();
        }
    }

    protected override void OnEnabled()
    {
        Motions.Add(this);
        m_lastPlace = Place;
        if (PlaysAtOnce)
        {
            Play(children: false);
        }
    }

    protected override void OnDisabled()
    {
        Motions.Remove(this);
        m_count = 0;
        IsPlaying = false;
        Emits = true;
    }

    private Vector2 Place => new(Host.Position.X, Host.Position.Y);

    /// <summary>The part of all particles that is born; fewer for a slow machine.</summary>
    public static float Share { get => RunningGame.Single<ParticleChance>().Share; set => RunningGame.Single<ParticleChance>().Share = value; }

    private static Random Chance => RunningGame.Single<ParticleChance>().Random;

    private void Emit(float seconds, Vector2 pull, Vector2 place)
    {
        double from = m_time;
        m_time += seconds;
        double end = Loops ? double.PositiveInfinity : Duration;
        if (Emits && m_time >= 0)
        {
            double start = Math.Max(0, from);
            double until = Math.Min(m_time, end);
            for (long number = (long)Math.Ceiling(start * Rate); number < until * Rate; number++)
            {
                Bear(number / (double)Rate, seconds, pull, place);
            }
            EmitBursts(from, seconds, pull, place);
        }
        if (m_time >= end)
        {
            IsPlaying = false;
        }
    }

    private void EmitBursts(double from, float seconds, Vector2 pull, Vector2 place)
    {
        int lastRound = Loops && Duration > 0 ? (int)(m_time / Duration) : 0;
        for (int round = Loops && Duration > 0 ? (int)(Math.Max(0, from) / Duration) : 0; round <= lastRound; round++)
        {
            foreach (ParticleBurst burst in Bursts)
            {
                double at = round * (double)Duration + burst.At;
                for (int i = 0; at >= from && at < m_time && i < burst.Count; i++)
                {
                    Bear(at, seconds, pull, place);
                }
            }
        }
    }

    /// <summary>The particle was born some time during this step, where the object was then, and has flown since.</summary>
    private void Bear(double at, float step, Vector2 pull, Vector2 place)
    {
        float age = (float)(m_time - at);
        float life = Life.At(Chance.NextSingle());
        if (m_count >= Most || age >= life || (Share < 1 && Chance.NextSingle() >= Share))
        {
            return;
        }
        if (m_count == m_particles.Length)
        {
            Array.Resize(ref m_particles, Math.Min(Most, Math.Max(16, m_count * 2)));
        }
        Vector2 from = BirthPlace();
        float angle = Outwards && from != Vector2.Zero ? MathF.Atan2(from.Y, from.X) : Direction * (MathF.PI / 180);
        angle += (Chance.NextSingle() - 0.5f) * Spread * (MathF.PI / 180);
        Vector2 velocity = new Vector2(MathF.Cos(angle), MathF.Sin(angle)) * StartSpeed.At(Chance.NextSingle());
        if (InWorld)
        {
            Matrix4x4 world = Host.World;
            velocity = Vector2.TransformNormal(velocity, world);
            from = Vector2.Transform(from, world) + (m_lastPlace - place) * (step > 0 ? Math.Min(1, age / step) : 0);
        }
        Particle born = new(from, velocity, pull, life)
        {
            Size = StartSize.At(Chance.NextSingle()),
            Turn = StartTurn.At(Chance.NextSingle()),
            Spin = Spin.At(Chance.NextSingle()),
            Sprite = Sprites.Count > 1 ? Chance.Next(Sprites.Count) : 0,
        };
        born.Advance(age);
        m_particles[m_count++] = born;
    }

    private Vector2 BirthPlace()
    {
        switch (Shape)
        {
            case ParticleShape.Box:
                return new Vector2(Chance.NextSingle() - 0.5f, Chance.NextSingle() - 0.5f) * ShapeSize;
            case ParticleShape.Circle:
                // The root spreads them evenly over the disc.
                (float sin, float cos) = MathF.SinCos(Chance.NextSingle() * 2 * MathF.PI);
                return new Vector2(cos, sin) * (MathF.Sqrt(Chance.NextSingle()) / 2) * ShapeSize;
            default:
                return Vector2.Zero;
        }
    }

    private void ForChildren(bool children, Action<ParticleSystem> call)
    {
        if (!children)
        {
            return;
        }
        foreach (ParticleSystem below in Host.FindAll<ParticleSystem>())
        {
            if (below != this)
            {
                call(below);
            }
        }
    }

    /// <summary>Effects draw no random number of the game, and are the same in every run.</summary>
    private sealed class ParticleChance
    {
        public float Share { get; set; } = 1;

        public Random Random { get; } = new(1);
    }
}
