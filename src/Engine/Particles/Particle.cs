using System.Numerics;

namespace TavinWendle.Engine;

/// <summary>One grain of an effect. Its place follows from its age, so steps of any length are right.</summary>
public struct Particle
{
    private Vector2 m_from;
    private Vector2 m_push;
    private Vector2 m_pull;
    private float m_age;
    private float m_life;
    private float m_lifeLeft;

    internal Particle(Vector2 from, Vector2 velocity, Vector2 pull, float life)
    {
        m_from = from;
        m_push = velocity;
        m_pull = pull;
        m_life = life;
        m_lifeLeft = life;
        Alpha = 255;
    }

    /// <summary>Factor of the sprite's own size.</summary>
    public float Size { get; set; }

    /// <summary>Degrees.</summary>
    public float Turn { get; set; }

    /// <summary>Degrees a second.</summary>
    public float Spin { get; set; }

    /// <summary>How much can be seen of this particle, 0 to 255.</summary>
    public byte Alpha { get; set; }

    public int Sprite { get; set; }

    public readonly Vector2 Position => m_from + m_push * m_age + m_pull * (m_age * m_age / 2);

    public Vector2 Velocity
    {
        readonly get => m_push + m_pull * m_age;
        set
        {
            m_from = Position;
            m_push = value;
            m_age = 0;
        }
    }

    /// <summary>Seconds until it is gone. Setting it lets the rest of its life pass faster or slower.</summary>
    public float LifeLeft
    {
        readonly get => m_lifeLeft;
        set
        {
            float share = LifeShare;
            m_lifeLeft = value;
            m_life = share < 1 ? value / (1 - share) : value;
        }
    }

    /// <summary>The part of its life that is over, 0 to 1.</summary>
    public readonly float LifeShare => m_life > 0 ? 1 - m_lifeLeft / m_life : 1;

    /// <summary>Gravity and wind together.</summary>
    internal void Pull(Vector2 pull)
    {
        if (m_pull != pull)
        {
            Velocity = Velocity;
            m_pull = pull;
        }
    }

    /// <summary>False once its life is over.</summary>
    internal bool Advance(float seconds)
    {
        m_age += seconds;
        m_lifeLeft -= seconds;
        Turn += Spin * seconds;
        return m_lifeLeft > 0;
    }
}
