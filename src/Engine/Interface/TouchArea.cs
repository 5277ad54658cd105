using System.Numerics;

namespace TavinWendle.Engine;

/// <summary>A place in the world that can be touched. The <see cref="ITouched"/> components beside it hear of it.</summary>
public sealed class TouchArea : Component
{
    [Doc("Width and height in units.")]
    public Vector2 Size { get; set; } = new(100);

    [Doc("Where its middle lies, seen from the object.")]
    public Vector2 Offset { get; set; }

    /// <summary>The area under a point of the world that is nearest to the camera.</summary>
    public static TouchArea? At(Vector2 point) => At(point, null);

    /// <summary>The same among the areas below an object.</summary>
    internal static TouchArea? At(Vector2 point, SceneObject? above)
    {
        TouchArea? nearest = null;
        foreach (TouchArea area in RunningGame.Single<PointerRouter>().Areas)
        {
            if ((above is null || area.Host.IsBelow(above)) && area.Contains(point) && !area.IsCutAt(point) && (nearest is null || area.Host.Position.Z < nearest.Host.Position.Z))
            {
                nearest = area;
            }
        }
        return nearest;
    }

    public bool Contains(Vector2 point)
    {
        Vector3 own = Host.ToOwn(new Vector3(point, Host.Position.Z));
        return Rect.Around(Offset, Size).Contains(new Vector2(own.X, own.Y));
    }

    /// <summary>A crop above it does not show this point.</summary>
    private bool IsCutAt(Vector2 point)
    {
        for (SceneObject? at = Host.Parent; at is not null; at = at.Parent)
        {
            if (at.GetComponent<Crop>() is { IsActive: true } crop && !crop.Contains(new Vector3(point, 0)))
            {
                return true;
            }
        }
        return false;
    }

    protected override void OnEnabled() => RunningGame.Single<PointerRouter>().Areas.Add(this);

    protected override void OnDisabled() => RunningGame.Single<PointerRouter>().Areas.Remove(this);
}

/// <summary>
/// The switch of the whole interface: while every one of them is off, nothing in the interface can be touched.
/// A scene without one is always on.
/// </summary>
public sealed class EventSystem : Component
{
    /// <summary>What the finger, or the left button, does in the interface.</summary>
    public static PointerRecord Pointer => RunningGame.Single<PointerRouter>().Record;

    protected override void OnCreated() => RunningGame.Single<PointerRouter>().Switches.Add(this);

    protected override void OnDestroyed() => RunningGame.Single<PointerRouter>().Switches.Remove(this);
}
