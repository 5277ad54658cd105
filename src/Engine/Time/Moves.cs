/*
 * Builds tweens that change the position, scale or rotation of a scene object, and holds the curve
 * that Follow walks. Movements with a fixed goal go through Tweens.To, which gets a way to read
 * the start, a blend and a way to write the result. Relative ones go through Add to Tweens.By,
 * which gets an offset for each moment together with addition and subtraction. Follow instead runs
 * a plain share from 0 to 1 and asks a SmoothPath for the point at that share. Angles are in
 * degrees throughout.
 */
using System.Numerics;

namespace TavinWendle.Engine;

/// <summary>
/// Each axis is a bit, so X | Z is 5 and leaves Y alone. Only tests the bits one by one.
/// </summary>
[Flags]
public enum Axes { X = 1, Y = 2, Z = 4, Plane = X | Y, All = X | Y | Z }

/// <summary>Moves, turns and scales of scene objects. Their target is the object.</summary>
public static class Moves
{
    /// <summary>
    /// The present position is read again at each write, so an axis left out stays free for
    /// something else to move meanwhile.
    /// </summary>
    public static Tween MoveTo(this SceneObject thing, Vector3 to, float seconds, Axes axes = Axes.All) =>
        Tweens.To(thing, () => thing.Position, to, seconds, Vector3.Lerp,
            at => thing.Position = Only(axes, at, thing.Position));

    public static Tween MoveLocalTo(this SceneObject thing, Vector3 to, float seconds, Axes axes = Axes.All) =>
        Tweens.To(thing, () => thing.LocalPosition, to, seconds, Vector3.Lerp,
            at => thing.LocalPosition = Only(axes, at, thing.LocalPosition));

    /// <summary>
    /// The offset counts whole rounds too: after 2 rounds, halfway through the next, it is 2.5
    /// times the way.
    /// </summary>
    public static Tween MoveBy(this SceneObject thing, Vector3 way, float seconds) =>
        Add(thing, seconds, (rounds, share) => way * (rounds + share), () => thing.Position, at => thing.Position = at);

    public static Tween MoveLocalBy(this SceneObject thing, Vector3 way, float seconds) =>
        Add(thing, seconds, (rounds, share) => way * (rounds + share), () => thing.LocalPosition, at => thing.LocalPosition = at);

    public static Tween ScaleTo(this SceneObject thing, Vector3 to, float seconds, Axes axes = Axes.All) =>
        Tweens.To(thing, () => thing.Scale, to, seconds, Vector3.Lerp, scale => thing.Scale = Only(axes, scale, thing.Scale));

    public static Tween ScaleTo(this SceneObject thing, float to, float seconds) => thing.ScaleTo(new Vector3(to), seconds);

    /// <summary>To an angle in degrees, by the shortest way on each axis.</summary>
    public static Tween TurnTo(this SceneObject thing, Vector3 to, float seconds)
    {
        // The blend needs the start that was read, so the reading function stores it here as well.
        // It must therefore run before the first blend. From 350 to 10 the way is +20, and the
        // turn ends at 370, the same direction as 10.
        Vector3 from = default;
        return Tweens.To(thing, () => from = thing.Rotation, to, seconds,
            (_, _, share) => from + new Vector3(Shortest(to.X - from.X), Shortest(to.Y - from.Y), Shortest(to.Z - from.Z)) * share,
            turn => thing.Rotation = turn);
    }

    /// <summary>
    /// X and Y are taken when this is called, not when the tween first reads its start, and become
    /// part of the goal.
    /// </summary>
    public static Tween TurnTo(this SceneObject thing, float to, float seconds) =>
        thing.TurnTo(thing.Rotation with { Z = to }, seconds);

    /// <summary>From the present angle, read as 0 to 360, in full to any number.</summary>
    public static Tween TurnFullTo(this SceneObject thing, Vector3 to, float seconds) =>
        Tweens.To(thing, () => new Vector3(Positive(thing.Rotation.X), Positive(thing.Rotation.Y), Positive(thing.Rotation.Z)),
            to, seconds, Vector3.Lerp, turn => thing.Rotation = turn);

    public static Tween TurnBy(this SceneObject thing, Vector3 turn, float seconds) =>
        Add(thing, seconds, (rounds, share) => turn * (rounds + share), () => thing.Rotation, at => thing.Rotation = at);

    public static Tween TurnBy(this SceneObject thing, float turn, float seconds) => thing.TurnBy(new Vector3(0, 0, turn), seconds);

    /// <summary>A straight way plus equal arcs of that height.</summary>
    public static Tween JumpTo(this SceneObject thing, Vector3 to, float height, int jumps, float seconds, bool wholeUnits = false) =>
        Jump(thing, () => thing.Position, at => thing.Position = at, to, height, jumps, seconds, wholeUnits);

    public static Tween JumpLocalTo(this SceneObject thing, Vector3 to, float height, int jumps, float seconds, bool wholeUnits = false) =>
        Jump(thing, () => thing.LocalPosition, at => thing.LocalPosition = at, to, height, jumps, seconds, wholeUnits);

    /// <summary>Swings the scale out and back, each swing weaker; it ends exactly where it began.</summary>
    public static Tween Punch(this SceneObject thing, Vector3 amount, float seconds, int swings = 10, float elasticity = 1) =>
        Add(thing, seconds, (_, share) => amount * Swing(share, swings, elasticity), () => thing.Scale, at => thing.Scale = at)
            .Ease(Ease.Linear);

    /// <summary>
    /// A smooth curve from where it stands through all points, at even speed. A look-ahead above 0 turns the
    /// object towards the point that much further along.
    /// </summary>
    public static Tween Follow(
        this SceneObject thing, IReadOnlyList<Vector3> points, float seconds, bool closed = false, float lookAhead = 0, bool keepZ = false)
    {
        // Built at the first write, so the curve begins where the object stands then, not where it
        // stood when Follow was called.
        SmoothPath? path = null;
        return Tweens.To(thing, () => 0f, 1f, seconds, static (_, _, share) => share, share =>
        {
            path ??= new SmoothPath(thing.Position, points, closed);
            Vector3 at = path.At(share);
            // The look-ahead is a share of the whole length and stops at the end of the path.
            // There both points coincide, the way is zero, and the object keeps its last angle
            // rather than snapping to 0.
            if (lookAhead > 0 && path.At(Math.Min(1, share + lookAhead)) - at is var way && way != Vector3.Zero)
            {
                thing.Rotation = thing.Rotation with { Z = MathF.Atan2(way.Y, way.X) * 180 / MathF.PI };
            }
            thing.Position = keepZ ? at with { Z = thing.Position.Z } : at;
        });
    }

    private static Tween Jump(
        SceneObject thing, Func<Vector3> read, Action<Vector3> write, Vector3 to, float height, int jumps, float seconds, bool wholeUnits)
    {
        jumps = Math.Max(1, jumps);
        return Tweens.To(thing, read, to, seconds, (from, end, share) =>
        {
            // With 2 jumps, a share of 0.25 is halfway through the first, where 4 * 0.5 * 0.5 = 1
            // gives the full height. At share 1 the remainder is 0, so the object lands exactly on
            // its goal.
            float inJump = share * jumps % 1;
            Vector3 at = Vector3.Lerp(from, end, share) + new Vector3(0, 4 * height * inJump * (1 - inJump), 0);
            return wholeUnits ? new Vector3(MathF.Round(at.X), MathF.Round(at.Y), MathF.Round(at.Z)) : at;
        }, write).Ease(Ease.Linear);
    }

    private static float Swing(float share, int swings, float elasticity)
    {
        if (share >= 1)
        {
            return 0;
        }
        // With 10 swings, a share of 0.25 is the peak of swing 2, at 1 - 2/10 = 0.8. A share of
        // 0.35 is the peak of swing 3, which is odd and goes the other way, at -0.7 times the
        // elasticity.
        int swing = (int)(share * swings);
        float height = MathF.Sin((share * swings - swing) * MathF.PI) * (1 - (float)swing / swings);
        return swing % 2 == 0 ? height : -height * elasticity;
    }

    private static Tween Add(
        SceneObject thing, float seconds, Func<int, float, Vector3> path, Func<Vector3> read, Action<Vector3> write) =>
        Tweens.By(thing, seconds, path, read, write, static (a, b) => a + b, static (a, b) => a - b);

    private static Vector3 Only(Axes axes, Vector3 wanted, Vector3 present) => new(
        (axes & Axes.X) != 0 ? wanted.X : present.X,
        (axes & Axes.Y) != 0 ? wanted.Y : present.Y,
        (axes & Axes.Z) != 0 ? wanted.Z : present.Z);

    /// <summary>
    /// The result lies between -180 and 180: 340 becomes -20.
    /// </summary>
    private static float Shortest(float turn) => MathF.IEEERemainder(turn, 360);

    /// <summary>
    /// The remainder keeps the sign of the angle, so a full turn is added before the second one:
    /// -90 becomes 270, and 360 becomes 0.
    /// </summary>
    private static float Positive(float angle) => (angle % 360 + 360) % 360;
}

/// <summary>A Catmull-Rom curve, walked at even speed.</summary>
public sealed class SmoothPath
{
    private const int SamplesPerSection = 10;

    private readonly List<Vector3> m_samples = [];
    /// <summary>
    /// The length of the way up to the sample of the same index, so both lists must grow together.
    /// It starts with 0 for the start itself.
    /// </summary>
    private readonly List<float> m_lengths = [0];

    public SmoothPath(Vector3 start, IReadOnlyList<Vector3> points, bool closed = false)
    {
        // A first point equal to the start is dropped, or the curve would begin with a section of
        // no length.
        List<Vector3> knots = [start, .. points.SkipWhile((point, index) => index == 0 && point == start)];
        if (closed)
        {
            knots.Add(start);
        }
        m_samples.Add(start);
        for (int i = 0; i + 1 < knots.Count; i++)
        {
            // The curve needs a knot on either side of a section. An open path repeats its end
            // knot. A closed one takes the neighbour across the seam, skipping the start, which
            // stands at both ends of the list, so the curve stays smooth there.
            Vector3 before = i > 0 ? knots[i - 1] : closed ? knots[^2] : knots[0];
            Vector3 after = i + 2 < knots.Count ? knots[i + 2] : closed ? knots[1] : knots[^1];
            for (int sample = 1; sample <= SamplesPerSection; sample++)
            {
                Vector3 at = Curve(before, knots[i], knots[i + 1], after, (float)sample / SamplesPerSection);
                m_lengths.Add(m_lengths[^1] + Vector3.Distance(at, m_samples[^1]));
                m_samples.Add(at);
            }
        }
    }

    public float Length => m_lengths[^1];

    public Vector3 At(float share)
    {
        // Walking by length instead of by knot makes the speed even. With lengths 0, 2 and 6, a
        // share of 0.5 means length 3, which is a quarter of the way from the second sample to the
        // third.
        float length = share * Length;
        int next = 0;
        while (next < m_lengths.Count && m_lengths[next] < length)
        {
            next++;
        }
        if (next == 0 || next == m_lengths.Count)
        {
            // Shares outside 0 to 1 stay at the ends, and a path without length gives its only
            // place.
            return share <= 0 ? m_samples[0] : m_samples[^1];
        }
        float section = m_lengths[next] - m_lengths[next - 1];
        return Vector3.Lerp(m_samples[next - 1], m_samples[next], section == 0 ? 1 : (length - m_lengths[next - 1]) / section);
    }

    /// <summary>The point of the way from b to c; a and d are the knots beside them.</summary>
    public static Vector3 Curve(Vector3 a, Vector3 b, Vector3 c, Vector3 d, float t) =>
        0.5f * (2 * b + (c - a) * t + (2 * a - 5 * b + 4 * c - d) * t * t + (3 * b - a - 3 * c + d) * t * t * t);
}
