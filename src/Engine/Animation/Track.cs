using System.Numerics;

namespace TavinWendle.Engine;

/// <summary>
/// One value that clips change: a property of the object with that name at or below the animator.
/// Without a name it is the animator's own object.
/// </summary>
public readonly record struct TrackTarget(string Of, string Property);

/// <summary>A number, a colour (red, green, blue, alpha from 0 to 1), a switch (0 or 1), or the name of a picture.</summary>
public readonly record struct TrackValue(Vector4 Number, string? Word = null)
{
    public TrackValue(float number) : this(new Vector4(number, 0, 0, 0))
    {
    }

    public float Single => Number.X;

    public static TrackValue Between(TrackValue from, TrackValue to, float share) =>
        share >= 1 || from.Word is not null || to.Word is not null
            ? to
            : new TrackValue(Vector4.Lerp(from.Number, to.Number, share));
}

/// <summary>The ease is that of the way to this key.</summary>
public readonly record struct TrackKey(float Time, TrackValue Value, Ease Ease = Ease.InOutSine);

/// <summary>How one value changes in the course of a clip.</summary>
public sealed class Track(TrackTarget target, IReadOnlyList<TrackKey> keys)
{
    private const float LongestStep = 60;

    private readonly TrackKey[] m_keys = [.. keys];

    public TrackTarget Target { get; } = target;
    public IReadOnlyList<TrackKey> Keys => m_keys;

    /// <summary>The track turns or scales something, or moves it by a little.</summary>
    public bool StaysInPlace => Target.Property switch
    {
        "turn" or "scale" or "scaleX" or "scaleY" => true,
        "x" or "y" => m_keys.All(static key => MathF.Abs(key.Value.Single) <= LongestStep),
        _ => false,
    };

    /// <summary>The place of the target among all targets of its animator.</summary>
    internal int Slot { get; set; }

    /// <summary>Stepped values, such as switches and orders, change at their keys and never in between.</summary>
    public TrackValue At(float time, bool isStepped)
    {
        int next = 0;
        while (next < m_keys.Length && m_keys[next].Time <= time)
        {
            next++;
        }
        if (next == 0)
        {
            return m_keys[0].Value;
        }
        TrackKey before = m_keys[next - 1];
        if (next == m_keys.Length || isStepped)
        {
            return before.Value;
        }
        TrackKey after = m_keys[next];
        if (after.Value.Word is not null)
        {
            return before.Value;
        }
        float share = (time - before.Time) / (after.Time - before.Time);
        return TrackValue.Between(before.Value, after.Value, after.Ease.At(share));
    }
}
