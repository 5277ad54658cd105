using System.Numerics;

namespace TavinWendle.Engine;

// Where the object is. x goes right, y goes up, a smaller z is nearer to the player; angles are degrees.
public sealed partial class SceneObject
{
    private const float ToRadians = MathF.PI / 180;

    private Vector3 m_localPosition;
    private Vector3 m_scale = Vector3.One;
    private Vector3 m_rotation;
    private Matrix4x4 m_world = Matrix4x4.Identity;
    private bool m_isDirty = true;

    /// <summary>Changes whenever the object's place in the world may have changed.</summary>
    public int PlaceVersion { get; private set; }

    /// <summary>The object's box in the interface, if it has one.</summary>
    public UiRect? Rect { get; internal set; }

    /// <summary>Gives the place in the world in the stead of parent and own place: canvases that fill a view.</summary>
    internal Func<Matrix4x4>? Placer { get; set; }

    /// <summary>Objects whose place in the world depends on this one's, though they are not below it.</summary>
    internal List<SceneObject>? Followers { get; set; }

    /// <summary>What is drawn of this object, as the draw order found it last.</summary>
    internal DrawItem? Drawn { get; set; }

    public Vector3 LocalPosition
    {
        get => m_localPosition;
        set
        {
            if (m_localPosition != value)
            {
                m_localPosition = value;
                MarkMoved();
            }
        }
    }

    /// <summary>Relative to the parent.</summary>
    public Vector3 Scale
    {
        get => m_scale;
        set
        {
            if (m_scale != value)
            {
                m_scale = value;
                MarkMoved();
            }
        }
    }

    /// <summary>Turns around the object's own x, y and z, relative to the parent.</summary>
    public Vector3 Rotation
    {
        get => m_rotation;
        set
        {
            if (m_rotation != value)
            {
                m_rotation = value;
                MarkMoved();
            }
        }
    }

    /// <summary>The place in the world.</summary>
    public Vector3 Position
    {
        get => World.Translation;
        set => LocalPosition = Parent is null ? value : ToLocal(Parent.World, value);
    }

    /// <summary>The product of all scales from the top down, as it shows in x and y.</summary>
    public Vector3 WorldScale =>
        Placer is not null ? new Vector3(World.M11, World.M22, 1) : Parent is null ? m_scale : m_scale * Parent.WorldScale;

    /// <summary>From the object's own units to the world. Setting it keeps turns about z only.</summary>
    public Matrix4x4 World
    {
        get
        {
            FindPlace();
            return m_world;
        }
        set
        {
            Matrix4x4 local = value;
            if (Parent is not null)
            {
                local = Matrix4x4.Invert(Parent.World, out Matrix4x4 inverse) ? value * inverse : value;
            }
            float width = MathF.Sqrt(local.M11 * local.M11 + local.M12 * local.M12);
            float height = MathF.Sqrt(local.M21 * local.M21 + local.M22 * local.M22);
            bool isMirrored = local.M11 * local.M22 - local.M12 * local.M21 < 0;
            m_localPosition = local.Translation;
            if (m_rotation.X == 0 && m_rotation.Y == 0)
            {
                // A mirrored object stays mirrored in x, as it was made.
                float sign = isMirrored ? -1 : 1;
                m_scale = new Vector3(sign * width, height, m_scale.Z);
                m_rotation = new Vector3(0, 0, MathF.Atan2(sign * local.M12, sign * local.M11) / ToRadians);
            }
            MarkMoved();
        }
    }

    public Vector3 ToWorld(Vector3 ownPoint) => Vector3.Transform(ownPoint, World);

    public Vector3 ToOwn(Vector3 worldPoint) => ToLocal(World, worldPoint);

    /// <summary>The z of its place in the world.</summary>
    internal float Depth
    {
        get
        {
            FindPlace();
            return m_world.M43;
        }
    }

    /// <summary>Brings its place near to the processor, see <see cref="DrawItem.Fetch"/>.</summary>
    internal void Fetch()
    {
        _ = Volatile.Read(ref m_rotation.X);
        _ = Volatile.Read(ref m_world.M43);
    }

    internal void MarkMoved()
    {
        PlaceVersion++;
        MarkPicture();
        if (m_isDirty)
        {
            return;
        }
        m_isDirty = true;
        foreach (SceneObject child in m_children)
        {
            child.MarkMoved();
        }
        MarkFollowersMoved();
    }

    /// <summary>What is drawn of this object must be looked at again before the next frame is drawn.</summary>
    internal void MarkPicture()
    {
        for (DrawItem? item = Drawn; item is not null; item = item.Beside)
        {
            item.Mark();
        }
    }

    internal void MarkFollowersMoved()
    {
        if (Followers is null)
        {
            return;
        }
        foreach (SceneObject follower in Followers)
        {
            follower.MarkMoved();
        }
    }

    private void FindPlace()
    {
        if (m_isDirty)
        {
            m_isDirty = false;
            if (Placer is not null)
            {
                m_world = Placer();
            }
            else if (Parent is null)
            {
                m_world = LocalMatrix();
            }
            else if (m_rotation.X != 0 || m_rotation.Y != 0)
            {
                m_world = LocalMatrix() * Parent.World;
            }
            else
            {
                Parent.FindPlace();
                PlaceFlat(Parent.m_world);
            }
        }
    }

    /// <summary>The same product for an object that is at most turned about z, as almost all are: most of its numbers are 0.</summary>
    private void PlaceFlat(in Matrix4x4 above)
    {
        (float sin, float cos) = m_rotation.Z == 0 ? (0, 1) : MathF.SinCos(m_rotation.Z * ToRadians);
        m_world.X = Vector4.MultiplyAddEstimate(new Vector4(m_scale.X * sin), above.Y, above.X * (m_scale.X * cos));
        m_world.Y = Vector4.MultiplyAddEstimate(new Vector4(m_scale.Y * cos), above.Y, above.X * (-m_scale.Y * sin));
        m_world.Z = above.Z * m_scale.Z;
        m_world.W = Vector4.MultiplyAddEstimate(new Vector4(m_localPosition.Z), above.Z,
            Vector4.MultiplyAddEstimate(new Vector4(m_localPosition.Y), above.Y, above.X * m_localPosition.X)) + above.W;
    }

    private Matrix4x4 LocalMatrix()
    {
        Matrix4x4 matrix = Matrix4x4.CreateScale(m_scale);
        if (m_rotation.X != 0 || m_rotation.Y != 0)
        {
            matrix *= Matrix4x4.CreateFromYawPitchRoll(
                m_rotation.Y * ToRadians, m_rotation.X * ToRadians, m_rotation.Z * ToRadians);
        }
        else if (m_rotation.Z != 0)
        {
            (float sin, float cos) = MathF.SinCos(m_rotation.Z * ToRadians);
            (matrix.M11, matrix.M12, matrix.M21, matrix.M22) = (m_scale.X * cos, m_scale.X * sin, -m_scale.Y * sin, m_scale.Y * cos);
        }
        matrix.Translation = m_localPosition;
        return matrix;
    }

    private static Vector3 ToLocal(Matrix4x4 world, Vector3 point) =>
        Matrix4x4.Invert(world, out Matrix4x4 inverse)
            ? Vector3.Transform(point, inverse)
            : point - world.Translation;
}
