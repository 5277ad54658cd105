namespace TavinWendle;

/// <summary>The pictures of friends hang over the pin of their level, and leave people and stones free.</summary>
internal static class FriendsPlace
{
    private static readonly Vector2 s_usual = new(0, 28);
    private static readonly Rect s_ways = new(-110, 0, 220, 90);

    /// <summary>Where they hang, or will hang once the player has friends.</summary>
    public static Rect BoxAt(LevelButton pin) => new(pin.FriendsPoint.Position.X - 30, pin.FriendsPoint.Position.Y, 60, 70);

    public static void Take(IEnumerable<LevelButton> pins)
    {
        FreePlace free = Sights.RoomFor(SightKind.Friends);
        foreach (LevelButton pin in pins)
        {
            pin.FriendsPoint.LocalPosition = new Vector3(s_usual, 0);
            pin.FriendsPoint.LocalPosition += new Vector3(free.WayFor([BoxAt(pin)], s_ways), 0);
        }
    }
}
