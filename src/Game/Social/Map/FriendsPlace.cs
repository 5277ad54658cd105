namespace TavinWendle;

/// <summary>The pictures of friends hang over the pin of their level, and leave people, stones and each other free.</summary>
internal static class FriendsPlace
{
    private static readonly Vector2 s_usual = new(0, 28);
    private static readonly Rect s_ways = new(-110, 0, 220, 90);

    /// <summary>Most come alone.</summary>
    private static readonly Rect s_one = new(-30, 0, 60, 70);

    /// <summary>Where they hang, or will hang once the player has friends.</summary>
    public static Rect BoxAt(LevelButton pin) => MapController.Instance?.FriendsPositionsController?.LevelsWithFriends.GetValueOrDefault(pin)?.Box
        ?? s_one.MoveBy(pin.FriendsPoint.Position.AsVector2());

    public static void Take(IEnumerable<LevelButton> pins)
    {
        FreePlace free = Sights.RoomFor(SightKind.Friends);
        foreach (LevelButton pin in pins)
        {
            pin.FriendsPoint.LocalPosition = new Vector3(s_usual, 0);
            pin.FriendsPoint.LocalPosition += new Vector3(free.WayFor([BoxAt(pin)], s_ways), 0);
            free.Fill(BoxAt(pin));
        }
    }
}
