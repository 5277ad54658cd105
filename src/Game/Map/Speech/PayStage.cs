using static TavinWendle.SightKind;

namespace TavinWendle;

/// <summary>
/// Where the words hang that tell what a level has paid. The hero may stand anywhere, and they belong to nobody: they hang as near as the others
/// leave room in the view.
/// </summary>
internal sealed class PayStage(MapController map, DialogRebuild words)
{
    private readonly Vector3 m_usualPlace = words.Back.LocalPosition;

    /// <summary>Once all stand, the board finds its place, and the view shows it and the hero, also after a change of the window.</summary>
    public IEnumerable<Wait> Lead()
    {
        const float Seconds = 0.3f;
        while (true)
        {
            yield return Wait.Frame;
            Vector2 here = map.TouchCameraControl.Host.Position.AsVector2();
            Vector2 there = RestingView.Find(map, FindRoom(here), null, words.Board, map.PlayerAvatar.Body).Center;
            if (there != here)
            {
                map.ScrollToPositionInWorld(there.AsVector3(), true, Seconds, Ease.InOutCubic, ZoomState.Def);
            }
            Vector2 window = Screen.Size;
            yield return Wait.Until(() => Screen.Size != window);
        }
    }

    /// <summary>Where somebody leans into its place, the view makes room on the left and below. Answers from where it looks for its rest.</summary>
    private Vector2 FindRoom(Vector2 here)
    {
        Vector2 middle = RestingView.Find(map, here, null, words.HeadOfSpeaker, map.PlayerAvatar.Body).Center;
        foreach (Vector2 way in (Vector2[])[Vector2.Zero, new(40, 40), new(0, 120)])
        {
            if (HangWhereFree(middle - way))
            {
                return middle - way;
            }
        }
        // With the level in the middle there is more room.
        HangWhereFree(words.Host.Position.AsVector2());
        return here;
    }

    /// <summary>Answers whether every face is free, and every level that can be won next.</summary>
    private bool HangWhereFree(Vector2 middle)
    {
        const float Margin = 10;
        const float Farthest = 380;
        words.Back.LocalPosition = m_usualPlace;
        Rect view = map.TouchCameraControl.ViewFrom(middle);
        Rect room = CameraUtils.Follow(map.TopPanelController.FreeView, view).Grow(-Margin);
        Rect board = words.Board;
        Rect ways = Rect.Between(
            new Vector2(MathF.Max(room.X - board.X, -Farthest), room.Y - board.Y), new Vector2(MathF.Min(room.Right - board.Right, Farthest), room.Top - board.Top));
        IEnumerable<Rect> buttons = Sights.BoxesOf(Buttons).Select(button => CameraUtils.Follow(button, view));
        // A friend's level shows its number before the road leads there.
        IEnumerable<Rect> levels = map.LevelButtons.Where(static pin => pin.Host.Active && pin.Label.Value.Length > 0).Select(static pin => pin.Box);
        words.Back.LocalPosition += FreePlace.FindWay(board, ways, Sights.BoxesOf(Faces), Sights.BoxesOf(Friends | Hero).Concat(levels).Concat(buttons)).AsVector3();
        return !Sights.BoxesOf(Faces | NewLevels).Any(thing => Sights.IsHidden(thing, [words.Board]));
    }
}
