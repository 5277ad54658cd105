namespace TavinWendle;

/// <summary>The pictures of friends hang over the pin of their level, and leave the hero and the stone free.</summary>
internal static class FriendsPlace
{
    private static readonly Vector2 s_usual = new(0, 28);
    private static readonly Rect s_picture = new(s_usual.X - 30, s_usual.Y, 60, 70);
    private static readonly Rect s_ways = new(-40, 0, 80, 40);

    public static void Take(LevelButton pin)
    {
        SceneObject? hero = pin.LevelState == MapLevelState.NotStarted ? pin.PlayerPointIn
            : MapController.Instance!.PlayerAvatar.StandsOn(pin) ? pin.PlayerPointOut
            : null;
        Rect[] heroes = hero is null ? [] : [new(hero.LocalPosition.X - 40, hero.LocalPosition.Y, 80, 115)];
        Rect[] stones = pin.Stone.Active ? [Rect.Around(pin.Stone.LocalPosition.AsVector2(), new Vector2(2 * StoneMarks.Half))] : [];
        pin.FriendsPoint.LocalPosition = new Vector3(s_usual + FreePlace.WayAside(s_picture, s_ways, heroes, stones), 0);
    }
}
