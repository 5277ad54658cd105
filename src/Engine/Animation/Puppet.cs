using System.Numerics;

namespace TavinWendle.Engine;

/// <summary>The values around one animator that its clips change, each with what the template says.</summary>
internal sealed class Puppet
{
    private readonly PuppetString?[] m_strings;

    public Puppet(SceneObject host, AnimatorMachine machine)
    {
        m_strings = new PuppetString?[machine.Targets.Count];
        Pose = new TrackValue[m_strings.Length];
        for (int i = 0; i < m_strings.Length; i++)
        {
            TrackTarget target = machine.Targets[i];
            SceneObject? thing = target.Of.Length == 0 ? host : host.Find(target.Of);
            m_strings[i] = thing is null ? null : PuppetString.To(thing, target.Property);
            if (m_strings[i] is null)
            {
                string what = thing is null ? $"no object \"{target.Of}\"" : $"nothing called \"{target.Property}\" on \"{thing.Name}\"";
                Log.Once(LogLevel.Warning, $"animator \"{machine}\" finds {what}", host.Path);
            }
        }
        PuppetString.JoinScales(m_strings);
        Rest();
    }

    /// <summary>What is to be shown; it takes effect with <see cref="Show()"/>.</summary>
    public TrackValue[] Pose { get; }

    public void Rest()
    {
        for (int i = 0; i < m_strings.Length; i++)
        {
            Pose[i] = m_strings[i]?.Rest ?? default;
        }
    }

    /// <summary>Takes over what a clip says at a time; from a pose that fades away, if there is one.</summary>
    public void Take(AnimationClip clip, float time, TrackValue[]? from = null, float share = 1)
    {
        foreach (Track track in clip.Tracks)
        {
            if (m_strings[track.Slot] is { } pulled)
            {
                TrackValue value = pulled.Combine(track.At(time, pulled.IsStepped));
                Pose[track.Slot] = from is null ? value : TrackValue.Between(from[track.Slot], value, share);
            }
        }
    }

    public void FadeFrom(TrackValue[] pose, float share)
    {
        for (int i = 0; i < pose.Length; i++)
        {
            Pose[i] = TrackValue.Between(pose[i], Pose[i], share);
        }
    }

    public void Show()
    {
        for (int i = 0; i < m_strings.Length; i++)
        {
            m_strings[i]?.Show(Pose[i]);
        }
    }

    /// <summary>Shows only what the clip names.</summary>
    public void Show(AnimationClip clip)
    {
        foreach (Track track in clip.Tracks)
        {
            m_strings[track.Slot]?.Show(Pose[track.Slot]);
        }
    }
}

/// <summary>One value that clips change, on one object.</summary>
internal abstract class PuppetString
{
    /// <summary>What the template says.</summary>
    public TrackValue Rest { get; protected init; }

    /// <summary>Changes at keys only.</summary>
    public virtual bool IsStepped => false;

    public abstract void Show(TrackValue value);

    /// <summary>What is shown when a clip says so.</summary>
    public virtual TrackValue Combine(TrackValue said) => said;

    public static PuppetString? To(SceneObject thing, string property) => property switch
    {
        "x" => new PlaceString(thing, Vector3.UnitX, PlaceKind.Position),
        "y" => new PlaceString(thing, Vector3.UnitY, PlaceKind.Position),
        "z" => new PlaceString(thing, Vector3.UnitZ, PlaceKind.Position),
        "turnX" => new PlaceString(thing, Vector3.UnitX, PlaceKind.Turn),
        "turnY" => new PlaceString(thing, Vector3.UnitY, PlaceKind.Turn),
        "turn" => new PlaceString(thing, Vector3.UnitZ, PlaceKind.Turn),
        "scaleX" => new ScaleString(thing, Vector3.UnitX),
        "scaleY" => new ScaleString(thing, Vector3.UnitY),
        "scale" => new ScaleString(thing, new Vector3(1, 1, 0)),
        "active" => new ActiveString(thing),
        "width" or "height" => thing.GetComponent<UiRect>() is { } rect ? new SizeString(rect, property == "width") : null,
        _ => PropertyString.Find(thing, property),
    };

    public static void JoinScales(IEnumerable<PuppetString?> strings) => ScaleString.Join(strings);

    private enum PlaceKind { Position, Turn }

    /// <summary>Added to what the template says. In the interface it counts from the anchor, which moves when the window gets another size.</summary>
    private sealed class PlaceString : PuppetString
    {
        private readonly SceneObject m_thing;
        private readonly Vector3 m_axis;
        private readonly PlaceKind m_kind;

        public PlaceString(SceneObject thing, Vector3 axis, PlaceKind kind)
        {
            m_thing = thing;
            m_axis = axis;
            m_kind = kind;
            Rest = new TrackValue(Vector3.Dot(Present, axis));
        }

        private Vector3 Present => m_kind == PlaceKind.Turn ? m_thing.Rotation
            : m_thing.Rect is { } box ? new Vector3(box.AnchoredPosition, m_thing.LocalPosition.Z) : m_thing.LocalPosition;

        public override TrackValue Combine(TrackValue said) => new(Rest.Single + said.Single);

        public override void Show(TrackValue value)
        {
            Vector3 at = Present * (Vector3.One - m_axis) + m_axis * value.Single;
            if (m_kind == PlaceKind.Turn)
            {
                m_thing.Rotation = at;
            }
            else if (m_thing.Rect is { } box)
            {
                m_thing.LocalPosition = m_thing.LocalPosition with { Z = at.Z };
                box.AnchoredPosition = new Vector2(at.X, at.Y);
            }
            else
            {
                m_thing.LocalPosition = at;
            }
        }
    }

    /// <summary>Multiplies what the template says, so that a mirrored figure stays mirrored.</summary>
    private sealed class ScaleString : PuppetString
    {
        private readonly SceneObject m_thing;
        private readonly Vector3 m_axes;
        private readonly Vector3 m_rest;
        private Vector3 m_shown;
        private ScaleString[] m_all;

        public ScaleString(SceneObject thing, Vector3 axes)
        {
            m_thing = thing;
            m_axes = axes;
            m_rest = m_shown = thing.Scale;
            m_all = [this];
            Rest = new TrackValue(new Vector4(m_rest, 0));
        }

        /// <summary>One clip may pull "scale" and another "scaleX": what both say is multiplied.</summary>
        public static void Join(IEnumerable<PuppetString?> strings)
        {
            foreach (IGrouping<SceneObject, ScaleString> together in strings.OfType<ScaleString>().GroupBy(static one => one.m_thing))
            {
                ScaleString[] all = [.. together];
                foreach (ScaleString one in all)
                {
                    one.m_all = all;
                }
            }
        }

        public override TrackValue Combine(TrackValue said) =>
            new(new Vector4(Times(Rest.Number.X, said.Single), Times(Rest.Number.Y, said.Single), Rest.Number.Z, 0));

        public override void Show(TrackValue value)
        {
            m_shown = new Vector3(value.Number.X, value.Number.Y, value.Number.Z);
            Vector3 scale = m_thing.Scale;
            m_thing.Scale = new Vector3(m_axes.X == 0 ? scale.X : Along(Vector3.UnitX), m_axes.Y == 0 ? scale.Y : Along(Vector3.UnitY), scale.Z);
        }

        private float Along(Vector3 axis)
        {
            float rest = Vector3.Dot(m_rest, axis);
            float? pulled = null;
            foreach (ScaleString one in m_all)
            {
                if (Vector3.Dot(one.m_axes, axis) != 0 && Vector3.Dot(one.m_shown, axis) is var shown && shown != rest)
                {
                    pulled = pulled is { } other ? other * (rest == 0 ? shown : shown / rest) : shown;
                }
            }
            return pulled ?? rest;
        }

        // What the template hides by a scale of 0 still grows to the size that a clip names.
        private static float Times(float rest, float said) => rest == 0 ? said : rest * said;
    }

    private sealed class ActiveString : PuppetString
    {
        private readonly SceneObject m_thing;

        public ActiveString(SceneObject thing)
        {
            m_thing = thing;
            Rest = new TrackValue(thing.Active ? 1 : 0);
        }

        public override bool IsStepped => true;

        public override void Show(TrackValue value) => m_thing.Active = value.Single > 0.5f;
    }

    private sealed class SizeString : PuppetString
    {
        private readonly UiRect m_rect;
        private readonly bool m_isWidth;

        public SizeString(UiRect rect, bool isWidth)
        {
            m_rect = rect;
            m_isWidth = isWidth;
            Rest = new TrackValue(isWidth ? rect.Size.X : rect.Size.Y);
        }

        public override void Show(TrackValue value) =>
            m_rect.Size = m_isWidth ? m_rect.Size with { X = value.Single } : m_rect.Size with { Y = value.Single };
    }
}
