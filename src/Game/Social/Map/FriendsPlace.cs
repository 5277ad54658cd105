using static TavinWendle.SightKind;

namespace TavinWendle;

/// <summary>The pictures of friends point at the pin of their level, from above or from below, and leave people, stones and each other free.</summary>
internal static class FriendsPlace
{
    /// <summary>Nobody misses so little of a level or a price, nor half as much of a person or a stone.</summary>
    private const float Glimpse = 1000;

    private static readonly Vector2 s_above = new(0, 28);
    private static readonly Vector2 s_below = new(0, -102);

    /// <summary>Farther away they seem to point at something else.</summary>
    private static readonly Rect s_near = new(-25, 0, 50, 10);
    private static readonly Rect s_far = new(-110, -160, 220, 320);

    public static void Take(IReadOnlyDictionary<LevelButton, FriendAvatar> friends)
    {
        Rect[] taken = [.. Sights.BoxesOf(Faces | People | Hero | Stones)];
        List<Rect> rest = [.. Sights.BoxesOf(NextPlace | Wishes | Prices | Rewards | Levels)];
        foreach ((LevelButton pin, FriendAvatar pictures) in friends)
        {
            if (!Hang(isBelow: false, s_near) && !Hang(isBelow: true, s_near))
            {
                // With them below, the bubble has taken its usual place. Far away there is room beside it.
                rest.AddRange(Sights.Of(Promises).Where(bubble => bubble.Thing.IsBelow(pin.Host)).Select(static bubble => bubble.Box));
                Hang(isBelow: false, s_far);
            }
            rest.Add(pictures.Box);

            // Answers whether they hide nothing there, nor does the bubble that makes room for them.
            bool Hang(bool isBelow, Rect ways)
            {
                pictures.IsBelow = isBelow;
                pin.FriendsPoint.LocalPosition = (isBelow ? s_below : s_above).AsVector3();
                pin.FriendsPoint.LocalPosition += FreePlace.FindWay(pictures.Box, ways, taken, rest).AsVector3();
                pin.ResourceTarget.Place();
                return !pin.ResourceTarget.HidesNumber && (2 * Sights.Covered(pictures.Box, taken)) + Sights.Covered(pictures.Box, rest) < Glimpse;
            }
        }
    }
}
