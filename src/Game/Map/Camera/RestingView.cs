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
    private const float WorthOfLastScene = 30;
    private const float WorthOfGoal = 6;
    private const float WorthOfWords = 5;
    private const float WorthOfHammer = 3;
    private const float WorthOfPrice = 2;
    private const float WorthOfHouse = 1;
    private const float WorthOfLevel = 0.5f;

    /// <summary>People needn't come into view, but none should look out from under a button.</summary>
    private const float WorthOfFace = 0.8f;

    /// <summary>Half a face looks like a mistake; one that is out of view is missed by nobody.</summary>
    private const float WorthOfWholeFace = 3;

    /// <summary>What lies there can't be tapped.</summary>
    private const float LeastWorthUnderButton = 2;

    /// <summary>A level with a sliver missing below a button looks like a mistake, too. One that lies there by half doesn't.</summary>
    private const float WorthOfWholeLevel = 3;
    private const float Sliver = 0.4f;

    private static readonly Vector2 s_sizeOfLevel = new(60, 46);

    private readonly TouchCameraControl m_camera;
    private readonly Vector2 m_goal;
    private readonly Rect m_viewOfGoal;
    private readonly Rect m_betweenBeams;
    private readonly List<Rect> m_covers = [];
    private readonly List<(Rect Box, float Worth, bool IsSeen)> m_things = [];
    private readonly List<Rect> m_faces = [];
    private readonly List<Rect> m_levels = [];

    private RestingView(MapController map, Vector2 goal)
    {
        m_camera = map.TouchCameraControl;
        m_goal = goal;
        m_viewOfGoal = m_camera.ViewFrom(goal);
        m_betweenBeams = FindRoomBetweenBeams(map.TopPanelController);
        FindCovers(map.TopPanelController);
        FindThings(map);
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

    /// <summary>Around the middle of the view.</summary>
    private void FindCovers(MapTopPanelController panel)
    {
        TaskBarView tasks = panel.Host.Find<TaskBarView>()!;
        foreach (SceneObject thing in panel.Host.FindAll<Control>()
            .Where(static button => button.GetComponent<DisableOnStartIfRelease>() is null)
            .Select(static button => button.Host)
            // Its news goes away again.
            .Where(button => !button.IsBelow(tasks.Host))
            .Concat([panel.LblStone!.Host.Parent!, .. panel.Leaves])
            // They come a moment later.
            .Concat(TaskService.Current?.IsAnyActiveTaskInSlots() == true ? [tasks.Whole] : []))
        {
            m_covers.Add(InView(thing.Rect!.WorldBox).Grow(Air).Intersect(m_betweenBeams));
        }
    }

    private Rect InView(Rect box) => CameraUtils.Follow(box, Rect.Around(Vector2.Zero, m_viewOfGoal.Size));

    private void FindThings(MapController map)
    {
        Vector3 hero = map.PlayerAvatar.Host.Position;
        Add(Rect.Around(m_goal, new Vector2(90, 80)), WorthOfGoal);
        AddHero(hero);
        if (MapController.GetLevelButton(LevelsController.Instance.GetLastUnlockedLevelId()) is { Host.IsActive: true, LevelState: MapLevelState.NotStarted } next)
        {
            // He is about to walk there, and the view stays.
            AddHero(next.PlayerPointIn.Position);
            Add(next.Pin.Host, WorthOfGoal);
        }
        // What he says and what he has won hangs above him.
        Add(new Rect(hero.X - 130, hero.Y + 90, 260, 240), WorthOfWords);
        foreach (LevelButton pin in map.LevelButtons.Where(static pin => pin.Host.IsActive && pin.Button.Interactable))
        {
            Add(pin.Pin.Host, WorthOfLevel);
            Rect level = Rect.Around(pin.Host.Position.AsVector2(), s_sizeOfLevel);
            if (m_viewOfGoal.Grow(Reach + Step).Overlaps(level))
            {
                m_levels.Add(level);
            }
        }
        foreach (Button hammer in Scene.FindAll<BuildingPanel>().Select(static panel => panel.ButtonBuild)
            .Concat(Scene.FindAll<SpecialBuildingElementPanel>().Select(static panel => panel.Button)).Where(static hammer => hammer.Host.IsActive))
        {
            Add(hammer.Host, WorthOfHammer);
        }
        foreach (BuildingController house in Config.MapManager.Instance.Buildings)
        {
            Add(Rect.Around(house.Host.Position.AsVector2() + new Vector2(0, 75), new Vector2(160, 150)), WorthOfHouse);
        }
        foreach (MapObjectQuestButton mark in Scene.FindAll<MapObjectQuestButton>().Where(static mark => mark.IsWanted && mark.Button.Host.IsActive))
        {
            // Below it stands whoever has something to say.
            Add(Rect.Around(mark.Button.Host.Position.AsVector2() - new Vector2(0, 75), new Vector2(160, 220)), WorthOfHammer);
        }
        m_faces.AddRange(Sights.BoxesOf(SightKind.Faces).Where(m_viewOfGoal.Grow(Reach).Overlaps));
        foreach (Rect price in Sights.BoxesOf(SightKind.Prices))
        {
            Add(price, WorthOfPrice);
        }
        foreach (Rect wish in Sights.BoxesOf(SightKind.Wishes))
        {
            Add(wish, WorthOfGoal);
        }
        AddLastScene();
    }

    /// <summary>Whoever stands at the end of the road shows what the last level is won for.</summary>
    private void AddLastScene()
    {
        string last = LevelsController.Instance.GetLastLevel().Id;
        if (LevelsController.Instance.GetLastUnlockedLevelId() != last)
        {
            return;
        }
        foreach (SpriteRenderer[] pictures in Scene.FindAll<MapObjectTarget>().Where(scene => scene.HideBeforeLevel == last)
            .Select(static scene => scene.Host.FindAll<SpriteRenderer>().ToArray()).Where(static pictures => pictures is not []))
        {
            Rect box = Rect.Between(
                new Vector2(pictures.Min(static one => one.Bounds.X), pictures.Min(static one => one.Bounds.Y)),
                new Vector2(pictures.Max(static one => one.Bounds.Right), pictures.Max(static one => one.Bounds.Top)));
            if (m_viewOfGoal.Grow(Reach).Overlaps(box))
            {
                m_things.Add((box, WorthOfLastScene, true));
            }
        }
    }

    /// <summary>His face counts twice.</summary>
    private void AddHero(Vector3 place)
    {
        Add(new Rect(place.X - 50, place.Y - 10, 100, 140), WorthOfGoal);
        Add(new Rect(place.X - 35, place.Y + 40, 70, 70), WorthOfGoal);
    }

    private void Add(SceneObject thing, float worth) => Add(Rect.Around(new Vector2(thing.Position.X, thing.Position.Y), thing.Rect!.FullSize), worth);

    private void Add(Rect box, float worth)
    {
        const float AlmostAll = 0.99f;
        if (m_viewOfGoal.Grow(Reach).Overlaps(box))
        {
            m_things.Add((box, worth, ShareOf(box, m_viewOfGoal) > AlmostAll));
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

    /// <summary>What can be seen at the goal should stay in the view; what comes into it should be there as a whole, and not under a button.</summary>
    private float CostOf(Vector2 place)
    {
        Rect view = m_camera.ViewFrom(place);
        Rect land = m_betweenBeams.MoveBy(view.Center);
        float cost = WorthOfLevel * Vector2.DistanceSquared(place, m_viewOfGoal.Center) / (WayWorthALevel * WayWorthALevel);
        foreach ((Rect box, float worth, bool isSeen) in m_things)
        {
            Rect seen = InViewAt(box);
            float inView = ShareOf(box, view);
            cost += isSeen || inView > 0 ? worth * (1 - inView) : 0;
            cost += worth * (inView - ShareOf(box, land));
            cost += MathF.Max(worth, LeastWorthUnderButton) * m_covers.Sum(cover => ShareOf(seen, cover));
        }
        foreach (Rect face in m_faces)
        {
            Rect seen = InViewAt(face);
            float covered = MathF.Min(1, m_covers.Sum(cover => ShareOf(seen, cover)));
            float free = MathF.Max(0, ShareOf(face, land) - covered);
            cost += (WorthOfFace * covered) + (WorthOfWholeFace * MathF.Min(free, 1 - free));
        }
        foreach (Rect level in m_levels)
        {
            Rect seen = InViewAt(level);
            cost += m_covers.Exists(cover => ShareOf(seen, cover.Grow(-Air)) is > 0 and < Sliver) ? WorthOfWholeLevel : 0;
        }
        return cost;

        Rect InViewAt(Rect box) => box.MoveBy(-view.Center);
    }
}
