using System.Numerics;

namespace TavinWendle.Engine;

/// <summary>
/// A box in the interface: it hangs between anchors in the box of its parent. The object's own place is its pivot.
/// Moving the object moves the box, and the other way round.
/// </summary>
public sealed class UiRect : Component
{
    private Vector2 m_anchorMin = new(0.5f);
    private Vector2 m_anchorMax = new(0.5f);
    private Vector2 m_pivot = new(0.5f);
    private Vector2 m_anchored;
    private Vector2 m_size;
    private Vector2 m_placedAt;
    private Vector2 m_fullSize;
    private Vector2 m_shownPivot = new(0.5f);

    [Doc("Lower left anchor in the parent's box, 0 to 1.")]
    public Vector2 AnchorMin { get => m_anchorMin; set => Set(ref m_anchorMin, value); }

    [Doc("Upper right anchor in the parent's box, 0 to 1.")]
    public Vector2 AnchorMax { get => m_anchorMax; set => Set(ref m_anchorMax, value); }

    [Doc("The point of the box that the place, turns and scales mean, 0 to 1.")]
    public Vector2 Pivot { get => m_pivot; set => Set(ref m_pivot, value); }

    [Doc("Size in units, added to the stretch between the anchors.")]
    public Vector2 Size { get => m_size; set => Set(ref m_size, value); }

    [Doc("Where the pivot lies, seen from the anchors.")]
    public Vector2 AnchoredPosition
    {
        get
        {
            FollowMoves();
            return m_anchored;
        }
        set
        {
            m_anchored = value;
            Place();
        }
    }

    /// <summary>The size that shows, stretch included. Setting it changes <see cref="Size"/>.</summary>
    public Vector2 FullSize
    {
        get => m_fullSize;
        set => Size += value - m_fullSize;
    }

    /// <summary>The box in the object's own units, around its pivot.</summary>
    public Rect Box => new(-m_pivot.X * m_fullSize.X, -m_pivot.Y * m_fullSize.Y, m_fullSize.X, m_fullSize.Y);

    /// <summary>Whether it lies at this pixel of the picture, seen or not.</summary>
    public bool Covers(Vector2 pixel)
    {
        Vector3 own = Host.ToOwn(Camera.Main.ToWorld(pixel) with { Z = Host.Position.Z });
        return Box.Contains(new Vector2(own.X, own.Y));
    }

    public Corners WorldCorners()
    {
        Rect box = Box;
        return new Corners(
            Host.ToWorld(new Vector3(box.X, box.Y, 0)), Host.ToWorld(new Vector3(box.X, box.Top, 0)),
            Host.ToWorld(new Vector3(box.Right, box.Top, 0)), Host.ToWorld(new Vector3(box.Right, box.Y, 0)));
    }

    /// <summary>In the world, also of what stands mirrored or turned.</summary>
    public Rect WorldBox
    {
        get
        {
            Corners corners = WorldCorners();
            (Vector2 one, Vector2 other) = (corners.BottomLeft.AsVector2(), corners.TopRight.AsVector2());
            (Vector2 third, Vector2 last) = (corners.TopLeft.AsVector2(), corners.BottomRight.AsVector2());
            return Rect.Between(Vector2.Min(Vector2.Min(one, other), Vector2.Min(third, last)), Vector2.Max(Vector2.Max(one, other), Vector2.Max(third, last)));
        }
    }

    /// <summary>Changes whenever the size or the pivot changed.</summary>
    internal int BoxVersion { get; private set; }

    /// <summary>The object has got this box, or another parent.</summary>
    internal void Join()
    {
        FollowMoves();
        Place();
    }

    private protected override void Joined()
    {
        Host.Rect = this;
        Join();
    }

    /// <summary>Fits the box into its parent again, and all boxes below into it.</summary>
    internal void Place()
    {
        if (Host is null)
        {
            return;
        }
        Rect parent = Host.Parent?.Rect?.Box ?? default;
        Vector2 size = parent.Size * (m_anchorMax - m_anchorMin) + m_size;
        Vector2 anchor = new Vector2(parent.X, parent.Y) + parent.Size * (m_anchorMin + (m_anchorMax - m_anchorMin) * m_pivot);
        m_placedAt = anchor + m_anchored;
        Host.LocalPosition = new Vector3(m_placedAt, Host.LocalPosition.Z);
        Resize(size);
    }

    internal void Resize(Vector2 size)
    {
        if (size == m_fullSize && m_pivot == m_shownPivot)
        {
            return;
        }
        m_fullSize = size;
        m_shownPivot = m_pivot;
        BoxVersion++;
        Host.MarkPicture();
        foreach (SceneObject child in Host.ChildList)
        {
            if (child.Rect is { } below)
            {
                below.FollowMoves();
                below.Place();
            }
        }
    }

    /// <summary>The object may have been moved by its place; the box goes along.</summary>
    internal void FollowMoves()
    {
        Vector3 at = Host.LocalPosition;
        Vector2 now = new(at.X, at.Y);
        if (now != m_placedAt)
        {
            m_anchored += now - m_placedAt;
            m_placedAt = now;
        }
    }

    private void Set(ref Vector2 field, Vector2 value)
    {
        if (field != value)
        {
            if (Host is not null)
            {
                FollowMoves();
            }
            field = value;
            Place();
        }
    }
}
