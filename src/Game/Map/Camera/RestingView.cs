using static TavinWendle.SightKind;

namespace TavinWendle;

/// <summary>
/// Where the view rests when it is led to a level: as near to it as the buttons at the edges allow. They lie still, so they would
/// cover a hammer or another level until somebody moves the map.
/// </summary>
internal sealed class RestingView
{
    private const float Reach = 210;
    private const float Step = 30;
    private const float Air = 10;

    private const float WayWorthALevel = 110;
    private const float WorthOfLastScene = 300;
    private const float WorthOfGoal = 60;
    private const float WorthOfWords = 5;
    private const float WorthOfMark = 3;

    /// <summary>Half of it looks like a mistake; what is out of view is missed by nobody.</summary>
    private const float WorthOfWhole = 3;

    private static readonly (SightKind Kinds, float Worth)[] s_worths = [(Hero | NextPlace | Goals, WorthOfGoal), (NewLevels | Wishes, 6), (Prices, 3), (OpenLevels | Houses, 1)];

    private readonly TouchCameraControl m_camera;
    private readonly Rect m_viewOfGoal;
    private readonly Rect m_betweenBeams;
    private readonly Rect[] m_covers;
    private readonly Rect[] m_wholes;
    private readonly List<(Rect Box, float Worth)> m_things = [];

    private RestingView(MapController map, Vector2 goal)
    {
        m_camera = map.TouchCameraControl;
        m_viewOfGoal = m_camera.ViewFrom(goal);
        m_betweenBeams = FindRoomBetweenBeams(map.TopPanelController);
        m_covers = [.. Sights.BoxesOf(Buttons).Select(button => InView(button).Grow(Air).Intersect(m_betweenBeams))];
        m_wholes = [.. Sights.BoxesOf(Faces | NewLevels | OpenLevels | Wishes | Prices).Where(m_viewOfGoal.Grow(Reach).Overlaps)];
        FindThings(map, goal);
    }

    /// <summary>The middle of the view.</summary>
    public static Vector3 Near(MapController map, Vector3 goal) => new(new RestingView(map, new Vector2(goal.X, goal.Y)).Find(), goal.Z);

    /// <summary>Whoever has yet to grow out of the ground has no size.</summary>
    private static float ShareOf(Rect box, Rect other)
    {
        if (box.IsEmpty)
        {
            return 0;
        }
        Rect common = box.Intersect(other);
        return common.Width * common.Height / (box.Width * box.Height);
    }

    /// <summary>Around the middle of the view. Nobody misses a won level below a beam as he would below a button.</summary>
    private Rect FindRoomBetweenBeams(MapTopPanelController panel)
    {
        Rect room = Rect.Around(Vector2.Zero, m_viewOfGoal.Size);
        foreach (SceneObject beam in new[] { panel.TopPanelRectTransform.Host, panel.BottomBeam.Host }.Where(static beam => beam.IsActive))
        {
            Rect box = InView(beam.Rect!.WorldBox).Grow(Air);
            (float low, float high) = box.Center.Y < 0 ? (MathF.Max(room.Y, box.Top), room.Top) : (room.Y, MathF.Min(room.Top, box.Y));
            room = new Rect(room.X, low, room.Width, high - low);
        }
        return room;
    }

    private Rect InView(Rect box) => CameraUtils.Follow(box, Rect.Around(Vector2.Zero, m_viewOfGoal.Size));

    private void FindThings(MapController map, Vector2 goal)
    {
        Add(Rect.Around(goal, new Vector2(90, 80)), WorthOfGoal);
        // What he says and what he has won hangs above him.
        Rect hero = map.PlayerAvatar.Body;
        Add(Rect.Around(new Vector2(hero.Center.X, hero.Top + 80), new Vector2(260, 240)), WorthOfWords);
        foreach ((SightKind kinds, float worth) in s_worths)
        {
            foreach (Rect box in Sights.BoxesOf(kinds))
            {
                Add(box, worth);
            }
        }
        foreach (MapObjectQuestButton mark in Scene.FindAll<MapObjectQuestButton>().Where(static mark => mark.IsWanted && mark.Button.Host.IsActive))
        {
            // Below it stands whoever has something to say.
            Add(Rect.Around(mark.Button.Host.Position.AsVector2() - new Vector2(0, 75), new Vector2(160, 220)), WorthOfMark);
        }
        // Whoever stands at the end of the road shows what the last level is won for.
        string last = LevelsController.Instance.GetLastLevel().Id;
        foreach (MapObjectTarget scene in Scene.FindAll<MapObjectTarget>().Where(scene => scene.HideBeforeLevel == last && WayOn.NextLevel()?.Level == last))
        {
            Rect box = scene.Host.FindAll<SpriteRenderer>().Select(static one => one.Bounds).DefaultIfEmpty().Aggregate(static (all, one) => all.Union(one));
            m_things.Add((box, WorthOfLastScene));
        }
    }

    /// <summary>What can't be seen at the goal isn't missed elsewhere.</summary>
    private void Add(Rect box, float worth)
    {
        if (m_viewOfGoal.Grow(Reach).Overlaps(box))
        {
            m_things.Add((box, worth * ShareOf(box, m_viewOfGoal)));
        }
    }

    private Vector2 Find()
    {
        // At the edge of the land the view doesn't get as far as the goal.
        Vector2 near = FindAround(m_viewOfGoal.Center, Reach, Step);
        return FindAround(near, Step, Step / 3);
    }

    private Vector2 FindAround(Vector2 start, float reach, float step)
    {
        (Vector2 best, float least) = (start, CostOf(start));
        for (float x = -reach; x <= reach; x += step)
        {
            for (float y = -reach; y <= reach; y += step)
            {
                Vector2 place = start + new Vector2(x, y);
                if (CostOf(place) is var cost && cost < least)
                {
                    (best, least) = (place, cost);
                }
            }
        }
        return best;
    }

    /// <summary>What can be seen at the goal should stay in the view, and not under a button.</summary>
    private float CostOf(Vector2 place)
    {
        Rect view = m_camera.ViewFrom(place);
        float way = Vector2.Distance(place, m_viewOfGoal.Center) / WayWorthALevel;
        return (way * way / 2) + m_things.Sum(thing => thing.Worth * (1 - Free(thing.Box))) + m_wholes.Select(Free).Sum(static free => WorthOfWhole * MathF.Min(free, 1 - free));

        float Free(Rect box)
        {
            Rect seen = box.MoveBy(-view.Center);
            return MathF.Max(0, ShareOf(seen, m_betweenBeams) - m_covers.Sum(cover => ShareOf(seen, cover)));
        }
    }
}
