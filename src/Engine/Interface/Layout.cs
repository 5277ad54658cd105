using System.Numerics;

namespace TavinWendle.Engine;

/// <summary>Puts the boxes right below it side by side or one above the other.</summary>
[Needs(typeof(UiRect))]
public abstract class Layout : Component
{
    private Padding m_padding;
    private float m_spacing;
    private Align m_align = Align.Center;
    private bool m_growWidth;
    private bool m_growHeight;
    private int m_version;
    private long m_arranged;

    [Doc("Free room at the four sides: left, top, right, bottom.")]
    public Padding Padding { get => m_padding; set => Change(ref m_padding, value); }

    [Doc("Units between two neighbours; may be negative.")]
    public float Spacing { get => m_spacing; set => Change(ref m_spacing, value); }

    [Doc("Where the children lie when there is room left.")]
    public Align Align { get => m_align; set => Change(ref m_align, value); }

    [Doc("Children share the whole width.")]
    public bool GrowWidth { get => m_growWidth; set => Change(ref m_growWidth, value); }

    [Doc("Children share the whole height.")]
    public bool GrowHeight { get => m_growHeight; set => Change(ref m_growHeight, value); }

    private protected abstract bool IsRow { get; }

    /// <summary>Lays out everything below this box now, so that places and sizes can be read in the same call.</summary>
    public static void Now(UiRect rect)
    {
        List<Component> parts = [];
        foreach (Component part in rect.Host.FindAll<Component>())
        {
            if (part is Layout or FitContent)
            {
                parts.Add(part);
            }
        }
        Run(parts);
    }

    /// <summary>Sizes from the innermost boxes outwards, then places from the outermost inwards. In the order of the tree.</summary>
    internal static void Run(List<Component> parts)
    {
        // A text that gets another width wants another height, so a second round may be needed.
        const int mostRounds = 4;
        for (int round = 0; round < mostRounds; round++)
        {
            bool isNew = false;
            for (int i = parts.Count - 1; i >= 0; i--)
            {
                isNew |= parts[i] is FitContent fit && fit.Fit();
            }
            for (int i = 0; i < parts.Count; i++)
            {
                isNew |= parts[i] is Layout layout && layout.ArrangeIfChanged();
            }
            if (!isNew)
            {
                return;
            }
        }
    }

    /// <summary>The size at which everything has the room that it wants.</summary>
    internal Vector2 Wanted()
    {
        Vector2 size = default;
        int count = 0;
        foreach (SceneObject child in Host.ChildList)
        {
            if (!TakesPart(child))
            {
                continue;
            }
            Vector2 wanted = WantedBy(child);
            size = IsRow
                ? new Vector2(size.X + wanted.X, MathF.Max(size.Y, wanted.Y))
                : new Vector2(MathF.Max(size.X, wanted.X), size.Y + wanted.Y);
            count++;
        }
        float gaps = Spacing * Math.Max(0, count - 1);
        return size + Padding.Size + (IsRow ? new Vector2(gaps, 0) : new Vector2(0, gaps));
    }

    private static bool TakesPart(SceneObject child) =>
        child is { Active: true, Rect: not null } && child.GetComponent<LayoutItem>() is not { Ignore: true };

    private static Vector2 WantedBy(SceneObject child)
    {
        Vector2 size = child.GetComponent<FitContent>() is { Enabled: true } fit ? fit.Wanted() : child.Rect!.FullSize;
        if (child.GetComponent<LayoutItem>() is { } item)
        {
            size = new Vector2(item.Preferred.X >= 0 ? item.Preferred.X : size.X, item.Preferred.Y >= 0 ? item.Preferred.Y : size.Y);
            size = Vector2.Max(size, item.Minimum);
        }
        return size;
    }

    private bool ArrangeIfChanged()
    {
        if (Sign() == m_arranged)
        {
            return false;
        }
        Arrange();
        m_arranged = Sign();
        return true;
    }

    /// <summary>A number that changes with everything on which the places depend.</summary>
    private long Sign()
    {
        long sign = m_version * 31L + Host.Rect!.BoxVersion;
        foreach (SceneObject child in Host.ChildList)
        {
            int item = child.GetComponent<LayoutItem>()?.Version ?? -1;
            long own = child.Active && child.Rect is { } rect ? rect.BoxVersion * 8191L + item : -7;
            sign = sign * 1_000_003 + own * 31 + System.Runtime.CompilerServices.RuntimeHelpers.GetHashCode(child);
        }
        return sign == 0 ? 1 : sign;
    }

    private void Arrange()
    {
        Rect box = Host.Rect!.Box;
        Rect room = new(box.X + Padding.Left, box.Y + Padding.Bottom, box.Width - Padding.Size.X, box.Height - Padding.Size.Y);
        float free = Along(box.Size - Wanted());
        float flexible = 0;
        bool grows = IsRow ? GrowWidth : GrowHeight;
        foreach (SceneObject child in Host.ChildList)
        {
            flexible += TakesPart(child) ? ShareOf(child, grows) : 0;
        }
        bool isFilled = flexible > 0 && free > 0;
        Vector2 align = Align.ToShare();
        float x = room.X + (isFilled ? 0 : free * align.X);
        float y = room.Top - (isFilled ? 0 : free * (1 - align.Y));
        foreach (SceneObject child in Host.ChildList)
        {
            if (!TakesPart(child))
            {
                continue;
            }
            Vector2 size = WantedBy(child);
            float more = isFilled ? free * ShareOf(child, grows) / flexible : 0;
            bool fillsAcross = (IsRow ? GrowHeight : GrowWidth) || Across(child.GetComponent<LayoutItem>()?.Flexible ?? default) > 0;
            size = IsRow
                ? new Vector2(size.X + more, fillsAcross ? room.Height : size.Y)
                : new Vector2(fillsAcross ? room.Width : size.X, size.Y + more);
            Vector2 corner = IsRow
                ? new Vector2(x, room.Y + (room.Height - size.Y) * align.Y)
                : new Vector2(room.X + (room.Width - size.X) * align.X, y - size.Y);
            Put(child, corner, size);
            x += size.X + Spacing;
            y -= size.Y + Spacing;
        }
    }

    private static void Put(SceneObject child, Vector2 corner, Vector2 size)
    {
        UiRect rect = child.Rect!;
        if (Vector2.DistanceSquared(rect.FullSize, size) > 0.0001f)
        {
            rect.FullSize = size;
        }
        child.LocalPosition = new Vector3(corner + rect.Pivot * size, child.LocalPosition.Z);
    }

    private float ShareOf(SceneObject child, bool grows)
    {
        float own = Along(child.GetComponent<LayoutItem>()?.Flexible ?? new Vector2(-1));
        return own >= 0 ? own : grows ? 1 : 0;
    }

    private float Along(Vector2 value) => IsRow ? value.X : value.Y;

    private float Across(Vector2 value) => IsRow ? value.Y : value.X;

    private protected void Change<T>(ref T field, T value)
    {
        field = value;
        m_version++;
    }
}

/// <summary>Puts its children side by side, from left to right.</summary>
public sealed class Row : Layout
{
    private protected override bool IsRow => true;
}

/// <summary>Puts its children side by side, or one below the other where more room is left for that.</summary>
public sealed class RowOrColumn : Layout
{
    private bool m_isColumn;

    [Doc("One below the other.")]
    public bool IsColumn { get => m_isColumn; set => Change(ref m_isColumn, value); }

    private protected override bool IsRow => !m_isColumn;
}

/// <summary>Puts its children one below the other.</summary>
public sealed class Column : Layout
{
    private protected override bool IsRow => false;
}
