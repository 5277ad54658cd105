namespace TavinWendle;

/// <summary>The pictures of friends hang over the pin of their level, and leave the hero and the stone free.</summary>
internal static class FriendsPlace
{
    private static readonly Vector2 s_usual = new(0, 28);
    private static readonly Rect s_ways = new(-90, 0, 180, 60);

    /// <summary>Where they hang, or will hang once the player has friends.</summary>
    public static Rect BoxAt(LevelButton pin) => new(pin.FriendsPoint.Position.X - 30, pin.FriendsPoint.Position.Y, 60, 70);

    public static void Take(IEnumerable<LevelButton> pins)
    {
        Rect[] people = [.. Sights.BoxesOf(SightKind.Faces | SightKind.Hero)];
        foreach (LevelButton pin in pins)
        {
            pin.FriendsPoint.LocalPosition = new Vector3(s_usual, 0);
            Rect[] stones = pin.Stone.Active ? [Rect.Around(pin.Stone.Position.AsVector2(), new Vector2(2 * StoneMarks.Half))] : [];
            pin.FriendsPoint.LocalPosition += new Vector3(new FreePlace(people, stones).WayFor([BoxAt(pin)], s_ways), 0);
        }
    }
}
