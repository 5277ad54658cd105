using System.Numerics;

namespace TavinWendle.Engine;

/// <summary>Flies and falls, and tells what it touches. It passes through everything.</summary>
public sealed class FallingBody : Component, IMoving
{
    private const float SpeedOfForce = 0.02f;

    private readonly List<HitBox> m_touched = [];
    private Vector2? m_startVelocity;

    [Doc("Units a second.")]
    public Vector2 Velocity { get; set; }

    [Doc("Change of the upward speed in each second.")]
    public float Gravity { get; set; } = -1200;

    [Doc("Half its width.")]
    public float Radius { get; set; } = 10;

    /// <summary>Hears the object of each box that it begins to touch.</summary>
    public Listeners<SceneObject> Touched { get; } = new();

    public void Push(Vector2 force) => Velocity += force * SpeedOfForce;

    void IMoving.Advance(float seconds)
    {
        Vector3 from = Host.Position;
        Vector2 way = Velocity * seconds + new Vector2(0, Gravity * seconds * seconds / 2);
        Velocity += new Vector2(0, Gravity * seconds);
        Host.Position = from + new Vector3(way, 0);
        Vector2 start = new(from.X, from.Y);
        for (int i = m_touched.Count - 1; i >= 0; i--)
        {
            if (m_touched[i].FindMeeting(start, way, Radius) is null)
            {
                m_touched.RemoveAt(i);
            }
        }
        while (IsActive && FindNext(start, way) is { } box)
        {
            m_touched.Add(box);
            box.Touched.Call(Host);
            Touched.Call(box.Host);
        }
    }

    /// <summary>The box that it meets first: its way may end there, also when a slow machine shows it only far behind.</summary>
    private HitBox? FindNext(Vector2 from, Vector2 way)
    {
        (HitBox? next, float soonest) = (null, float.MaxValue);
        foreach (HitBox box in RunningGame.Single<List<HitBox>>())
        {
            if (!m_touched.Contains(box) && box.FindMeeting(from, way, Radius) is { } share && share < soonest)
            {
                (next, soonest) = (box, share);
            }
        }
        return next;
    }

    protected override void OnEnabled()
    {
        m_startVelocity ??= Velocity;
        Motions.Add(this);
    }

    /// <summary>Used again, it starts like a new one.</summary>
    protected override void OnDisabled()
    {
        Motions.Remove(this);
        m_touched.Clear();
        Velocity = m_startVelocity ?? Velocity;
    }
}

/// <summary>A box that notices falling bodies.</summary>
public sealed class HitBox : Component
{
    [Doc("Width and height; without them those of the object's rectangle.")]
    public Vector2 Size { get; set; }

    /// <summary>Hears the object of each body that begins to touch it.</summary>
    public Listeners<SceneObject> Touched { get; } = new();

    /// <summary>The share of its way after which a body meets the box, however fast it is.</summary>
    internal float? FindMeeting(Vector2 from, Vector2 way, float radius)
    {
        Rect own = Size == Vector2.Zero && Host.GetComponent<UiRect>() is { } rect ? rect.Box : Rect.Around(Vector2.Zero, Size);
        Vector2 a = Vector2.Transform(new Vector2(own.X, own.Y), Host.World);
        Vector2 b = Vector2.Transform(new Vector2(own.Right, own.Top), Host.World);
        Rect box = Rect.Between(Vector2.Min(a, b), Vector2.Max(a, b)).Grow(radius);
        return Overlap(from.X, way.X, box.X, box.Right, Overlap(from.Y, way.Y, box.Y, box.Top, (0, 1))) is var (begin, end)
            && begin <= end ? begin : null;
    }

    protected override void OnEnabled() => RunningGame.Single<List<HitBox>>().Add(this);

    protected override void OnDisabled() => RunningGame.Single<List<HitBox>>().Remove(this);

    /// <summary>The shares of the way on which one coordinate lies between two bounds, cut to those given.</summary>
    private static (float Begin, float End) Overlap(float from, float way, float low, float high, (float Begin, float End) cut)
    {
        if (way == 0)
        {
            return from >= low && from <= high ? cut : (1, 0);
        }
        float first = (low - from) / way;
        float second = (high - from) / way;
        return (MathF.Max(cut.Begin, MathF.Min(first, second)), MathF.Min(cut.End, MathF.Max(first, second)));
    }
}
