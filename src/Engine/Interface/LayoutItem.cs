using System.Numerics;

namespace TavinWendle.Engine;

/// <summary>What a box wants from the row or column in which it lies. -1 leaves a value unset.</summary>
public sealed class LayoutItem : Component
{
    private bool m_ignore;
    private Vector2 m_minimum = new(-1);
    private Vector2 m_preferred = new(-1);
    private Vector2 m_flexible = new(-1);

    [Doc("The row or column leaves it alone.")]
    public bool Ignore { get => m_ignore; set => Change(ref m_ignore, value); }

    [Doc("Smallest width and height.")]
    public Vector2 Minimum { get => m_minimum; set => Change(ref m_minimum, value); }

    [Doc("Width and height that it gets when there is room.")]
    public Vector2 Preferred { get => m_preferred; set => Change(ref m_preferred, value); }

    [Doc("Its share of the room that is left over, in each direction.")]
    public Vector2 Flexible { get => m_flexible; set => Change(ref m_flexible, value); }

    internal int Version { get; private set; }

    private void Change<T>(ref T field, T value)
    {
        field = value;
        Version++;
    }
}
