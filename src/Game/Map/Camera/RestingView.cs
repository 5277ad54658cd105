using static TavinWendle.SightKind;

namespace TavinWendle;

/// <summary>
/// Where the view of a map rests. It shows what it is led to and, near there, as much as it can of what else counts: whole, and not under a
/// button. Those lie still, so they would cover a hammer or another level until somebody moves the map.
/// </summary>
internal sealed class RestingView
{
    private const float Reach = 280;
    private const float Air = 10;
    private const float WayWorthALevel = 155;
    private const float WorthOfGoal = 60;

    /// <summary>Half of it looks like a mistake; what is out of view is missed by nobody.</summary>
    private const float WorthOfWhole = 3;

    private static readonly (SightKind Kinds, float Worth)[] s_worths = [(Hero | NextPlace | Goals, WorthOfGoal), (NewLevels | Wishes, 6), (Prices | Marks, 3), (OpenLevels | Houses, 1)];

    /// <summary>First all around in wide steps, since the next button may hide the next face, and then close by.</summary>
    private static readonly Vector2[][] s_looks = [Around(270, 30), Around(20, 10), Around(8, 4)];

    private readonly Rect m_start;
    private readonly Rect m_goal;
    private readonly Rect m_free;
    private readonly Rect[] m_lids;
    private readonly Rect[] m_wholes;
    private readonly Rect[] m_faces;
    private readonly (Rect Box, float Worth)[] m_things;

    private RestingView(MapController map, Rect start, Rect goal)
    {
        (m_start, m_goal) = (start, goal);
        m_free = CameraUtils.Follow(map.TopPanelController.FreeView, start);
        m_lids = [.. Sights.BoxesOf(Buttons).Select(lid => CameraUtils.Follow(lid, start).Grow(Air).Intersect(m_free))];
        m_faces = [.. Sights.BoxesOf(Faces).Where(start.Grow(Reach).Overlaps)];
        m_wholes = [.. Sights.BoxesOf(NewLevels | OpenLevels | Wishes | Prices).Where(start.Grow(Reach).Overlaps)];
        // What he says and what he has won hangs above the hero.
        (Rect Box, float Worth) words = (map.PlayerAvatar.Body.MoveBy(new Vector2(0, 120)), 5);
        // What can't be seen from the start isn't missed elsewhere.
        m_things =
        [
            .. s_worths.SelectMany(static row => Sights.BoxesOf(row.Kinds).Select(box => (Box: box, row.Worth))).Append(words)
                .Select(thing => thing with { Worth = thing.Worth * Free(thing.Box) }).Where(static thing => thing.Worth > 0),
            (goal, WorthOfGoal),
        ];
    }

    /// <summary>The middle of the view that shows this place.</summary>
    public static Vector3 Near(MapController map, Vector3 place) => Find(map, place.AsVector2(), null, Rect.Around(place.AsVector2(), new Vector2(90, 80))).Center.AsVector3();

    /// <param name="size">From so near.</param>
    /// <param name="goals">All of the first one is seen, and of the others as many as there is room for beside the tasks.</param>
    public static Rect Find(MapController map, Vector2 start, float? size, params Rect[] goals)
    {
        TouchCameraControl camera = map.TouchCameraControl;
        Rect best = camera.ViewFrom(start, size);
        Rect room = CameraUtils.Follow(map.TopPanelController.FreeView, best).Grow(-Air);
        room = room with { X = room.X + camera.RoomForTasks, Width = room.Width - camera.RoomForTasks };
        Rect goal = goals.Aggregate((all, more) => all.Union(more) is var both && both.Width <= room.Width && both.Height <= room.Height ? both : all);
        best = camera.ViewFrom(best.Center - goal.StepInto(room), size);
        RestingView view = new(map, best, goal);
        foreach (Vector2[] ways in s_looks)
        {
            Vector2 middle = best.Center;
            best = ways.Select(way => camera.ViewFrom(middle + way, size)).MinBy(view.CostOf);
        }
        return best;
    }

    private static Vector2[] Around(int reach, int step)
    {
        int[] steps = [.. Enumerable.Range(-reach / step, (2 * reach / step) + 1).Select(one => one * step)];
        return [.. steps.SelectMany(x => steps.Select(y => new Vector2(x, y)))];
    }

    private float CostOf(Rect view)
    {
        Vector2 way = view.Center - m_start.Center;
        return (way / WayWorthALevel).LengthSquared() + m_goal.MoveBy(-way).StepInto(m_free.Grow(-Air)).Length()
            + m_things.Sum(thing => thing.Worth * (1 - Free(thing.Box.MoveBy(-way))))
            + (WorthOfWhole * (m_wholes.Sum(box => CutOf(box.MoveBy(-way))) + m_faces.Sum(box => BlemishOf(box.MoveBy(-way)))));
    }

    private float CutOf(Rect thing) => Free(thing) is var free ? MathF.Min(free, 1 - free) : 0;

    /// <summary>Whoever is out of view is missed by nobody, but a body with a button for a head by everybody.</summary>
    private float BlemishOf(Rect face) => MathF.Max(CutOf(face), face.IsEmpty ? 0 : Sights.Covered(face, m_lids) / face.Area);

    /// <summary>How much of it is seen. Whoever has yet to grow out of the ground has no size.</summary>
    private float Free(Rect box)
    {
        float free = box.Intersect(m_free).Area;
        foreach (Rect lid in m_lids)
        {
            free -= box.Intersect(lid).Area;
        }
        return box.IsEmpty ? 0 : MathF.Max(0, free) / box.Area;
    }
}
