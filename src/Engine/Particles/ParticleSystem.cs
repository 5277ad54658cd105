using System.Numerics;

namespace TavinWendle.Engine;

public enum ParticleShape { Point, Circle, Box }

/// <summary>Many small pictures that are born, fly and vanish: sparks, snow, smoke.</summary>
[ContentName("particles")]
public sealed partial class ParticleSystem : Renderer
{
    private ParticleEffect? m_effect;

    [Doc("Takes its settings from this effect. Those written after it win.")]
    public ParticleEffect? Effect
    {
        get => m_effect;
        set
        {
            m_effect = value;
            value?.ApplyTo(this);
        }
    }

    [Doc("Seconds in which it emits.")]
    public float Duration { get; set; } = 1;

    [Doc("Begins again after its duration.")]
    public bool Loops { get; set; }

    [Doc("Plays whenever the object is switched on.")]
    public bool PlaysAtOnce { get; set; } = true;

    [Doc("Seconds before the first particle.")]
    public float Delay { get; set; }

    [Doc("Particles a second.")]
    public float Rate { get; set; }

    [Doc("Many at one moment: \"12\" or \"0.3:12\".")]
    public List<ParticleBurst> Bursts { get; set; } = [];

    [Doc("The most that live at one time.")]
    public int Most { get; set; } = 200;

    [Doc("Seconds that one lives.")]
    public FromTo Life { get; set; } = 1;

    [Doc("Units a second at birth.")]
    public FromTo StartSpeed { get; set; }

    [Doc("Factor of the picture's own size at birth.")]
    public FromTo StartSize { get; set; } = 1;

    [Doc("Angle of the picture at birth, in degrees.")]
    public FromTo StartTurn { get; set; }

    [Doc("Degrees that it turns a second.")]
    public FromTo Spin { get; set; }

    [Doc("Where they fly: 0 is right, 90 up.")]
    public float Direction { get; set; } = 90;

    [Doc("Degrees around the direction; 360 is everywhere.")]
    public float Spread { get; set; }

    [Doc("Where they are born.")]
    public ParticleShape Shape { get; set; }

    [Doc("Width and height of the box or circle in which they are born.")]
    public Vector2 ShapeSize { get; set; }

    [Doc("Fly away from the middle of the shape.")]
    public bool Outwards { get; set; }

    [Doc("Pull downwards in units a second, each second.")]
    public float Gravity { get; set; }

    [Doc("How much of the wind they feel; 1 is all of it.")]
    public float WindShare { get; set; }

    [Doc("Colours from birth to end, at equal distances.")]
    public List<Color> Colors { get; set; } = [];

    [Doc("How much can be seen from birth to end, at equal distances.")]
    public List<float> Alphas { get; set; } = [];

    [Doc("Factors of the size from birth to end, at equal distances.")]
    public List<float> Sizes { get; set; } = [];

    [Doc("The pictures: each particle has one of them.")]
    public List<Sprite> Sprites { get; set; } = [];

    [Doc("Each particle shows all pictures in order, in the course of its life.")]
    public bool PlaysSprites { get; set; }

    [Doc("They stay where they are in the world when the object moves on.")]
    public bool InWorld { get; set; }

    [Doc("Largest height of a picture as a share of the view.")]
    public float MaxSize { get; set; } = 0.5f;

    /// <summary>The longest duration among all effects on and below an object; 0 if there are none.</summary>
    public static float LongestDuration(SceneObject thing)
    {
        float longest = 0;
        foreach (ParticleSystem particles in thing.FindAll<ParticleSystem>(inactive: true))
        {
            longest = MathF.Max(longest, particles.Duration);
        }
        return longest;
    }

    /// <summary>A value that changes over life, from its keys at equal distances.</summary>
    private static T Over<T>(List<T> keys, float share, T otherwise, Func<T, T, float, T> between)
    {
        if (keys.Count < 2)
        {
            return keys.Count == 1 ? keys[0] : otherwise;
        }
        float at = Math.Clamp(share, 0, 1) * (keys.Count - 1);
        int key = Math.Min((int)at, keys.Count - 2);
        return between(keys[key], keys[key + 1], at - key);
    }
}
