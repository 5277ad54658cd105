using static TavinWendle.SightKind;

namespace TavinWendle;

// Finds what there is of each kind.
public static partial class Sights
{
    private const float AirAroundHouse = 12;

    private static readonly (SightKind Kind, Func<MapController, IEnumerable<(SceneObject, Rect)>> Find)[] s_all =
    [
        (Faces, FindFaces),
        (Hero, static map => OfHero(map, static hero => hero.Body)),
        (NextPlace, FindNextPlace),
        (People, FindPeople),
        (NewLevels, static map => Pins(map, static pin => pin is { Button.Interactable: true, LevelState: MapLevelState.NotStarted })),
        (OpenLevels, static map => Pins(map, static pin => pin.Button.Interactable && pin.LevelState != MapLevelState.NotStarted)),
        (ClosedLevels, FindClosedLevels),
        (Numbers, static map => map.LevelButtons.Where(static pin => pin.Host.Active).SelectMany(static pin => pin.Digits.Select(digit => (pin.Host, digit)))),
        (Houses, FindHouses),
        (Stones, FindStones),
        (Friends, FindFriends),
        (Boards, static _ => Scene.FindAll<FriendsDesc>().Select(static board => (board.Host, board.Content.Rect!.WorldBox))),
        (Pay, static _ => Speeches(static speech => speech.Kind == Pay)),
        (Words, static _ => Speeches(static speech => speech.Kind == Words)),
        (Goals, static map => (map.Menu.Find<PlayNextButton>(inactive: true)?.Goal ?? WayOn.NextLevel()) is { Host.IsActive: true } pin ? [(pin.Host, pin.Box)] : []),
        (Speakers, static _ => DialogRebuild.Open is { Kind: Words } speech ? [(speech.Back, speech.HeadOfSpeaker)] : []),
        (Wishes, static _ => Scene.FindAll<BubbleTargetsFull>().Select(static wish => (wish.Host, wish.Box))),
        (Promises, static _ => Scene.FindAll<BubbleTargetsLevel>().Select(static promise => (promise.Host, promise.Box))),
        (Prices, FindPrices),
        (Buttons, static map => map.TopPanelController.Lids.Select(static lid => (lid.Host, lid.WorldBox))),
        (Marks, FindMarks),
        (Rewards, FindRewards),
    ];

    /// <summary>All but the hero.</summary>
    private static IEnumerable<Figure> Others => Scene.FindAll<Figure>().Where(static one => one.Host.FindParent<PlayerAvatar>() is null);

    private static IEnumerable<(SceneObject, Rect)> FindFaces(MapController map) =>
        Others.Select(static one => one.Host.Find("head")?.GetComponent<SpriteRenderer>()).OfType<SpriteRenderer>().Select(static head => (head.Host, head.Bounds))
            .Concat(Scene.FindAll<FaceInPicture>().Select(static face => (face.Host, face.Box)))
            .Concat(OfHero(map, static hero => hero.Face));

    private static IEnumerable<(SceneObject, Rect)> FindPeople(MapController _) =>
        Others.Select(static one => (one.Host, Rect.Around(one.Host.FindAll<SpriteRenderer>().Select(static part => part.Bounds))));

    private static IEnumerable<(SceneObject, Rect)> FindClosedLevels(MapController map) =>
        map.LevelButtons.Where(static pin => !(pin.Host.Active && pin.Button.Interactable)).Select(static pin => (pin.Host, pin.Box));

    private static IEnumerable<(SceneObject, Rect)> FindHouses(MapController _) =>
        Config.MapManager.Instance.Buildings.SelectMany(static house => house.Boxes
            .Select(box => (house.BuildingPanel?.Host ?? house.Host, box.Grow(-AirAroundHouse))));

    private static IEnumerable<(SceneObject, Rect)> FindStones(MapController map) =>
        map.LevelButtons.Where(static pin => pin.Stone.Active)
            .Select(static pin => (pin.Stone, Rect.Around(pin.Stone.Position.AsVector2(), new Vector2(2 * StoneMarks.Half))));

    private static IEnumerable<(SceneObject, Rect)> FindFriends(MapController map) =>
        map.FriendsPositionsController?.LevelsWithFriends.Select(static one => (one.Key.Host, one.Value.Box)) ?? [];

    private static IEnumerable<(SceneObject, Rect)> FindPrices(MapController _) =>
        Scene.FindAll<SpecialBuildingElementPanel>().Select(static sign => (sign.Host, sign.Box))
            .Concat(Scene.FindAll<BuildingPanel>().Where(static panel => panel.Host.IsActive).Select(static panel => (panel.Host, panel.Box)));

    private static IEnumerable<(SceneObject, Rect)> FindMarks(MapController _) =>
        Scene.FindAll<MapObjectQuestButton>().Where(static mark => mark.IsWanted && mark.Button.Host.IsActive)
            .Select(static mark => (mark.Button.Host, mark.Button.Host.Rect!.WorldBox))
            .Concat(Scene.FindAll<TutorialArrow>().Select(static arrow => (arrow.Host, arrow.Image.Rect.WorldBox)));

    private static IEnumerable<(SceneObject, Rect)> FindRewards(MapController _) =>
        Scene.FindAll<JumpingReward>().Select(static reward => (reward.Host, reward.Host.Rect!.WorldBox))
            .Concat(Scene.FindAll<BuildingCoinsReward>().Where(static reward => reward.Sign.Active)
                .Select(static reward => (reward.Host, reward.Sign.Rect!.WorldBox)));

    /// <summary>Right after a win it still has to open.</summary>
    private static IEnumerable<(SceneObject, Rect)> FindNextPlace(MapController _) =>
        MapController.GetLevelButton(LevelsController.Instance.GetLastUnlockedLevelId()) is { LevelState: MapLevelState.NotStarted or MapLevelState.Locked } next
            ? [(next.PlayerPointIn, PlayerAvatar.BodyAt(next.PlayerPointIn.Position))] : [];

    private static IEnumerable<(SceneObject, Rect)> OfHero(MapController map, Func<PlayerAvatar, Rect> box) =>
        map.PlayerAvatar is { IsVisible: true } hero ? [(hero.Host, box(hero))] : [];

    private static IEnumerable<(SceneObject, Rect)> Speeches(Func<DialogRebuild, bool> isWanted) =>
        Scene.FindAll<DialogRebuild>().Where(isWanted).SelectMany(static speech => speech.Boxes.Select(box => (speech.Host, box)));

    private static IEnumerable<(SceneObject, Rect)> Pins(MapController map, Func<LevelButton, bool> isWanted) =>
        map.LevelButtons.Where(pin => pin.Host.Active && isWanted(pin)).Select(static pin => (pin.Host, pin.Box));
}
