namespace TavinWendle;

/// <summary>Room on the map for what floats over it, so that levels can be tapped and people be seen.</summary>
internal static class FreePlace
{
    private const float Step = 20;
    private const float AirAroundHouse = 12;

    /// <summary>Where somebody's face is to be seen.</summary>
    public static IEnumerable<Rect> Faces => Scene.FindAll<Figure>()
        .Where(static one => one.Host.FindParent<PlayerAvatar>() is not { IsVisible: false })
        .Select(static one => one.Host.Find("head")?.GetComponent<SpriteRenderer>()).OfType<SpriteRenderer>().Select(static head => head.Bounds);

    /// <summary>What the next part of the monument costs, and how much of it is there.</summary>
    public static IEnumerable<Rect> Signs => Scene.FindAll<SpecialBuildingElementPanel>().Select(static sign => sign.Box);

    /// <summary>What houses cost.</summary>
    public static IEnumerable<Rect> Prices => Scene.FindAll<BuildingPanel>().Where(static panel => panel.Host.IsActive).Select(static panel => panel.Box);

    /// <summary>How houses look at the moment, without the air around them.</summary>
    public static IEnumerable<Rect> Houses => Config.MapManager.Instance.Buildings
        .SelectMany(static house => house.Host.Find("Images")!.FindAll<SpriteRenderer>(inactive: true)).Select(static picture => picture.Bounds.Grow(-AirAroundHouse));

    /// <summary>What people say at the moment.</summary>
    public static IEnumerable<Rect> Speeches => Scene.FindAll<DialogRebuild>().Select(static speech => speech.Back?.Rect).OfType<UiRect>()
        .Select(static board => board.WorldCorners()).Select(static board => Rect.Between(board.BottomLeft.AsVector2(), board.TopRight.AsVector2()));

    /// <summary>What people ask for.</summary>
    public static IEnumerable<Rect> Wishes => Scene.FindAll<BubbleTargetsFull>().Select(static wish => Rect.Around(wish.Items.Position.AsVector2(), new Vector2(130, 70)));

    /// <summary>Photographs of friends, over the levels that they have reached.</summary>
    public static IEnumerable<Rect> Friends => Scene.FindAll<FriendAvatar>().Select(static friend => new Rect(friend.Host.Position.X - 35, friend.Host.Position.Y, 70, 70));

    /// <summary>All that a player looks for on the map, but for the levels. The hero counts where he stands and where he will soon.</summary>
    public static IEnumerable<Rect> Sights(MapController map)
    {
        IEnumerable<SceneObject> heroes = MapController.GetLevelButton(LevelsController.Instance.GetLastUnlockedLevelId()) is { Host.IsActive: true } next
            ? [map.PlayerAvatar.Host, next.PlayerPointIn]
            : [map.PlayerAvatar.Host];
        return Faces.Concat(Signs).Concat(Prices).Concat(Wishes).Concat(Speeches).Concat(heroes.Select(static hero => new Rect(hero.Position.X - 45, hero.Position.Y, 90, 120)));
    }

    /// <summary>The shortest way for the box to where it covers least.</summary>
    /// <param name="ways">So far it may go.</param>
    /// <param name="levels">Come first.</param>
    /// <param name="others">Come next.</param>
    /// <param name="last">Are covered where nothing else is left.</param>
    public static Vector2 WayAside(Rect box, Rect ways, IEnumerable<Rect> levels, IEnumerable<Rect> others, IEnumerable<Rect>? last = null)
    {
        Rect around = Rect.Between(new Vector2(box.X + ways.X, box.Y + ways.Y), new Vector2(box.Right + ways.Right, box.Top + ways.Top));
        Rect[] nearLevels = [.. levels.Where(around.Overlaps)];
        Rect[] nearOthers = [.. others.Where(around.Overlaps)];
        Rect[] nearLast = [.. (last ?? []).Where(around.Overlaps)];
        return StepsOf(ways.X, ways.Right).SelectMany(x => StepsOf(ways.Y, ways.Top).Select(y => new Vector2(x, y)))
            .OrderBy(static way => way.LengthSquared())
            .MinBy(way =>
            {
                Rect there = box with { X = box.X + way.X, Y = box.Y + way.Y };
                return (Covered(there, nearLevels), Covered(there, nearOthers), Covered(there, nearLast));
            });
    }

    private static float Covered(Rect box, Rect[] things) =>
        things.Select(box.Intersect).Sum(static common => common.Width * common.Height);

    private static IEnumerable<float> StepsOf(float first, float last) =>
        Enumerable.Range((int)(first / Step), (int)(last / Step) - (int)(first / Step) + 1).Select(static step => step * Step);
}
