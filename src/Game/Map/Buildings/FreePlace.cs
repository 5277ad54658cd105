namespace TavinWendle;

/// <summary>Room on the map for what floats over it, so that levels can be tapped and people be seen.</summary>
public static class FreePlace
{
    private const float Step = 10;
    private const float AirAroundHouse = 12;

    /// <summary>Where somebody's face is to be seen.</summary>
    public static IEnumerable<Rect> Faces => Figures
        .Select(static one => one.Host.Find("head")?.GetComponent<SpriteRenderer>()).OfType<SpriteRenderer>().Select(static head => head.Bounds)
        .Concat(Scene.FindAll<FaceInPicture>().Select(static face => face.Box));

    /// <summary>Where people stand, from head to foot.</summary>
    public static IEnumerable<Rect> People => Figures
        .Select(static one => one.Host.FindAll<SpriteRenderer>().Select(static part => part.Bounds).DefaultIfEmpty().Aggregate(static (all, part) => all.Union(part)));

    /// <summary>What the next part of the monument costs, and how much of it is there.</summary>
    public static IEnumerable<Rect> Signs => Scene.FindAll<SpecialBuildingElementPanel>().Select(static sign => sign.Box);

    /// <summary>The monument as it stands.</summary>
    public static IEnumerable<Rect> Monuments => Scene.FindAll<SpecialBuildingElement>()
        .SelectMany(static part => part.Host.FindAll<SpriteRenderer>()).Where(static picture => picture.Enabled).Select(static picture => picture.Bounds);

    /// <summary>What houses cost.</summary>
    public static IEnumerable<Rect> Prices => Scene.FindAll<BuildingPanel>().Where(static panel => panel.Host.IsActive).Select(static panel => panel.Box);

    /// <summary>How houses look at the moment, without the air around them.</summary>
    public static IEnumerable<Rect> Houses => HousesWithout(null);

    /// <summary>How houses look, but for the one that the price belongs to.</summary>
    public static IEnumerable<Rect> HousesWithout(BuildingPanel? price) => Config.MapManager.Instance.Buildings
        .Where(house => price is null || house.BuildingPanel != price)
        .SelectMany(static house => house.Host.Find("Images")!.FindAll<SpriteRenderer>(inactive: true)).Select(static picture => picture.Bounds.Grow(-AirAroundHouse));

    /// <summary>What people say at the moment.</summary>
    public static IEnumerable<Rect> Speeches => Scene.FindAll<DialogRebuild>().Select(static speech => speech.Back?.Rect).OfType<UiRect>()
        .Select(static board => board.WorldBox);

    /// <summary>What people ask for.</summary>
    public static IEnumerable<Rect> Wishes => Scene.FindAll<BubbleTargetsFull>().Select(static wish => Rect.Around(wish.Items.Position.AsVector2(), new Vector2(130, 70)));

    /// <summary>Where photographs of friends hang over the levels. They may come later than whatever keeps off them.</summary>
    public static IEnumerable<Rect> FriendsOf(MapController map) => map.LevelButtons.Select(static pin => new Rect(pin.FriendsPoint.Position.X - 35, pin.FriendsPoint.Position.Y, 70, 70));

    /// <summary>All that a player looks for on the map, but for the levels. The hero counts where he stands and where he will soon.</summary>
    public static IEnumerable<Rect> Sights(MapController map) => Faces.Concat(Signs).Concat(Prices).Concat(Wishes).Concat(Speeches)
        .Concat(PlacesOfHero(map).Select(static hero => new Rect(hero.Position.X - 45, hero.Position.Y, 90, 120)));

    /// <summary>What no button may hide: levels that can be played, the hero's face where he stands and where he will soon, prices and words.</summary>
    public static IEnumerable<Rect> MustBeSeen(MapController map) => map.PlayablePinBoxes.Concat(Signs).Concat(Speeches)
        .Concat(Prices.Concat(Wishes).Where(box => WholeInView.Shows(map.TopPanelController, box)))
        .Concat(PlacesOfHero(map).Select(static hero => new Rect(hero.Position.X - 40, hero.Position.Y + 35, 80, 80)));

    private static IEnumerable<Figure> Figures => Scene.FindAll<Figure>().Where(static one => one.Host.FindParent<PlayerAvatar>() is not { IsVisible: false });

    /// <inheritdoc cref="WayAside(Rect[], Rect, IEnumerable{Rect}, IEnumerable{Rect}, IEnumerable{Rect})"/>
    public static Vector2 WayAside(Rect box, Rect ways, IEnumerable<Rect> levels, IEnumerable<Rect> others, IEnumerable<Rect>? last = null) =>
        WayAside([box], ways, levels, others, last);

    /// <summary>The shortest way for all boxes together to where they cover least.</summary>
    /// <param name="ways">So far they may go.</param>
    /// <param name="levels">Come first.</param>
    /// <param name="others">Come next.</param>
    /// <param name="last">Are covered where nothing else is left.</param>
    public static Vector2 WayAside(Rect[] boxes, Rect ways, IEnumerable<Rect> levels, IEnumerable<Rect> others, IEnumerable<Rect>? last = null)
    {
        Rect around = Rect.Between(
            new Vector2(boxes.Min(static box => box.X) + ways.X, boxes.Min(static box => box.Y) + ways.Y),
            new Vector2(boxes.Max(static box => box.Right) + ways.Right, boxes.Max(static box => box.Top) + ways.Top));
        Rect[] nearLevels = [.. levels.Where(around.Overlaps)];
        Rect[] nearOthers = [.. others.Where(around.Overlaps)];
        Rect[] nearLast = [.. (last ?? []).Where(around.Overlaps)];
        return StepsOf(ways.X, ways.Right).SelectMany(x => StepsOf(ways.Y, ways.Top).Select(y => new Vector2(x, y)))
            .OrderBy(static way => way.LengthSquared())
            .MinBy(way =>
            {
                Rect[] there = [.. boxes.Select(box => box.MoveBy(way))];
                return (Covered(there, nearLevels), Covered(there, nearOthers), Covered(there, nearLast));
            });
    }

    /// <summary>He stands at the first, and will soon stand at the last.</summary>
    private static IEnumerable<SceneObject> PlacesOfHero(MapController map) =>
        MapController.GetLevelButton(LevelsController.Instance.GetLastUnlockedLevelId()) is { Host.IsActive: true } next
            ? [map.PlayerAvatar.Host, next.PlayerPointIn]
            : [map.PlayerAvatar.Host];

    public static float Covered(Rect[] boxes, Rect[] things) =>
        boxes.Sum(box => things.Select(box.Intersect).Sum(static common => common.Width * common.Height));

    private static IEnumerable<float> StepsOf(float first, float last) =>
        Enumerable.Range((int)(first / Step), (int)(last / Step) - (int)(first / Step) + 1).Select(static step => step * Step);
}
