using static TavinWendle.SightKind;

namespace TavinWendle;

/// <summary>The pictures of friends hang over the pin of their level, and leave people, stones and each other free.</summary>
internal static class FriendsPlace
{
    private static readonly Vector2 s_usual = new(0, 28);
    private static readonly Rect s_ways = new(-110, -160, 220, 320);

    public static void Take(IReadOnlyDictionary<LevelButton, FriendAvatar> friends)
    {
        Rect[] taken = [.. Sights.BoxesOf(Faces | People | Hero | Stones)];
        List<Rect> rest = [.. Sights.BoxesOf(NextPlace | Wishes | Prices | Rewards | Levels)];
        foreach ((LevelButton pin, FriendAvatar pictures) in friends)
        {
            pin.FriendsPoint.LocalPosition = new Vector3(s_usual, 0);
            pin.FriendsPoint.LocalPosition += FreePlace.FindWay(pictures.Box, s_ways, taken, rest).AsVector3();
            rest.Add(pictures.Box);
        }
    }
}
