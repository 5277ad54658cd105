using static TavinWendle.SightKind;

namespace TavinWendle;

/// <summary>What there is to see on a map, and what comes and goes over it.</summary>
[Flags]
public enum SightKind
{
    None = 0,

    Faces = 1,

    /// <summary>From head to foot.</summary>
    People = 1 << 1,

    /// <summary>Glows, because nobody has won it yet.</summary>
    NewLevels = 1 << 2,
    OpenLevels = 1 << 3,

    /// <summary>Also those that nobody sees yet.</summary>
    ClosedLevels = 1 << 4,
    Levels = NewLevels | OpenLevels | ClosedLevels,
    Houses = 1 << 5,

    /// <summary>The level to which the green button leads.</summary>
    Goals = 1 << 6,

    /// <summary>Photographs of friends at a level. They come when all else has its place.</summary>
    Friends = 1 << 7,

    /// <summary>Tells which friends are in other lands.</summary>
    Boards = 1 << 8,

    /// <summary>What people say at the moment, and its pointer.</summary>
    Words = 1 << 9,

    /// <summary>What a story asks for, and its pointer.</summary>
    Wishes = 1 << 10,

    /// <summary>What a house or the next part of the monument costs.</summary>
    Prices = 1 << 11,

    /// <summary>Lies at the edge of the window and stays there.</summary>
    Buttons = 1 << 12,

    /// <summary>Waits beside what has been built until it is taken.</summary>
    Rewards = 1 << 13,

    /// <summary>From head to foot.</summary>
    Hero = 1 << 14,

    /// <summary>Where the hero will soon stand.</summary>
    NextPlace = 1 << 15,

    /// <summary>What a level pays, until it is taken. Nobody plays on before.</summary>
    Pay = 1 << 16,

    /// <summary>They tell at which levels there are more.</summary>
    Stones = 1 << 17,

    /// <summary>Hang over a level and tell what it gives.</summary>
    Promises = 1 << 18,

    /// <summary>Somebody has something to say there, or an arrow shows what to tap.</summary>
    Marks = 1 << 19,

    /// <summary>The head of whoever speaks at the moment.</summary>
    Speakers = 1 << 20,

    /// <summary>Each digit that is written on a level. Without the first one, players read another level.</summary>
    Numbers = 1 << 21,

    /// <summary>All that somebody looks for who has come to go on.</summary>
    Wanted = Faces | Hero | NextPlace | NewLevels | Pay | Words | Wishes | Prices,
}

/// <summary>Something on the map, and the place that it takes.</summary>
public readonly record struct SeenThing(SightKind Kind, SceneObject Thing, Rect Box);

/// <summary>The one place that knows what must be seen on a map. The check asks here whether it is free.</summary>
public static partial class Sights
{
    /// <summary>What each must leave free.</summary>
    private static readonly Dictionary<SightKind, SightKind> s_keepsOff = new()
    {
        [Pay] = Faces | Buttons | Prices,
        [Words] = Faces | NewLevels | Speakers | Buttons | Prices,
        [Wishes] = Faces | Levels | Boards | Prices | Friends | Promises | Stones | Marks | Rewards,
        [Prices] = Levels | Faces | Wishes | Prices | Marks,
        [Friends] = Faces | People | Hero | Stones | Wishes | Prices | Rewards,
        [Hero] = Friends,
        [Promises] = Faces | Numbers | Prices | Wishes,
        [Buttons] = Speakers,
        [Rewards] = Levels | Faces | Hero | Friends | Prices | Rewards | Wishes | Marks,
    };

    /// <summary>All things of these kinds.</summary>
    public static IEnumerable<SeenThing> Of(SightKind kinds) => MapController.Instance is not { } map ? []
        : s_all.Where(one => (kinds & one.Kind) != None).SelectMany(one => one.Find(map).Select(thing => new SeenThing(one.Kind, thing.Item1, thing.Item2)));

    /// <summary>The places that they take.</summary>
    public static IEnumerable<Rect> BoxesOf(SightKind kinds) => Of(kinds).Select(static one => one.Box);

    /// <summary>Whether nothing of these kinds lies there.</summary>
    public static bool IsFree(Rect place, SightKind of) => !BoxesOf(of).Any(place.Overlaps);

    /// <summary>How much of these things lies below a box.</summary>
    public static float Covered(Rect box, IEnumerable<Rect> things) => things.Select(box.Intersect).Sum(static common => common.Area);

    /// <summary>What lies over something that it should leave free, as the window shows the map at the moment.</summary>
    /// <param name="by">Only things of these kinds.</param>
    public static IEnumerable<(SeenThing Cover, SeenThing Hidden)> FindHidden(SightKind? by = null) => s_keepsOff
        .Where(one => by?.HasFlag(one.Key) != false).SelectMany(static one => Of(one.Key).Where(IsSeen)
        .GroupBy(static cover => cover.Thing).SelectMany(cover => Of(one.Value).Where(IsSeen)
            .Where(hidden => cover.Key != hidden.Thing && IsHidden(hidden.Box, [.. cover.Select(static part => part.Box)])).Select(hidden => (cover.First(), hidden))));

    /// <summary>Nobody misses less than that, unless it is the nose of a face or the number of a level.</summary>
    public static bool IsHidden(Rect thing, IReadOnlyCollection<Rect> covers)
    {
        const float MostHidden = 0.3f;
        const float MostOfThing = 12000;
        return Covered(thing, covers) > MostHidden * MathF.Min(thing.Area, MostOfThing) || (thing.Area < MostOfThing && covers.Any(cover => cover.Contains(thing.Center)));
    }

    /// <summary>What waits for an answer and isn't whole in view. In a scene that hides the bars, all of the picture is free.</summary>
    public static IEnumerable<SeenThing> FindCutOff()
    {
        const float Border = 4;
        MapController map = MapController.Instance!;
        Rect view = (map.Menu.GetComponent<CanvasGroup>() is { Alpha: < 1 } ? CameraUtils.CameraViewRect : map.TopPanelController.FreeView).Grow(Border);
        return DialogRebuild.Open is { } speech && !view.Encloses(speech.Board) ? [new(speech.Kind, speech.Host, speech.Board)] : [];
    }

    /// <summary>What of these can be seen only in part, because of a button or of the edge of the window.</summary>
    public static IEnumerable<SeenThing> FindInTwo(SightKind kinds) => Of(kinds).Where(static one => IsInTwo(one.Box));

    private static bool IsInTwo(Rect thing)
    {
        const float LeastInView = 0.1f;
        const float LeastSeen = 0.7f;
        MapTopPanelController panel = MapController.Instance!.TopPanelController;
        Rect inView = thing.Intersect(panel.FreeView);
        return inView.Area > LeastInView * thing.Area && inView.Area - Covered(inView, panel.Lids.Select(static lid => lid.WorldBox)) < LeastSeen * thing.Area;
    }

    /// <summary>Whatever has stepped back lies over nothing.</summary>
    private static bool IsSeen(SeenThing one)
    {
        for (SceneObject? at = one.Thing; at is not null; at = at.Parent)
        {
            if (at.GetComponents<CanvasGroup>().Any(static group => group.Alpha < 0.5f))
            {
                return false;
            }
        }
        return one.Thing.IsActive && CameraUtils.CameraViewRect.Overlaps(one.Box);
    }
}
