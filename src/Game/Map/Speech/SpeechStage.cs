namespace TavinWendle;

/// <summary>
/// Where the words of whoever speaks hang, and what is seen of the land meanwhile. They have a place of their own: straight above him, or where
/// the story says.
/// </summary>
/// <param name="figure">Whoever speaks, from head to foot.</param>
internal sealed class SpeechStage(DialogRebuild speech, Rect figure, bool isNear)
{
    private const float Margin = 10;

    private readonly Vector3 m_usualPlace = speech.Back.LocalPosition;
    private readonly float m_usualLength = speech.Pointer?.Rect!.Size.Y ?? 0;
    private readonly float m_usualTip = speech.Pointer?.LocalPosition.Y ?? 0;

    private static MapController Map => MapController.Instance!;

    /// <summary>From near: whoever speaks, and the bubble over him.</summary>
    private float? Size => isNear ? Camera.FitSize(540, 380) : null;

    /// <summary>What the camera is to show.</summary>
    public Rect View { get; private set; }

    /// <param name="place">From where it usually hangs: aside, and up. Below zero, its upper edge lies so far below his head.</param>
    /// <param name="topic">The view goes to what he speaks of, but only so far that he and his words are seen, too.</param>
    public void Take(Vector2 place, SceneObject? topic)
    {
        Hang(place, topic);
        if (Sights.IsHidden(speech.HeadOfSpeaker, [speech.Board]))
        {
            // Above him the land ends, and below him there is room.
            Hang(new Vector2(place.X, speech.HeadOfSpeaker.Union(figure).Y - figure.Top - Margin), topic);
        }
    }

    private void Hang(Vector2 place, SceneObject? topic)
    {
        speech.Back.LocalPosition = m_usualPlace;
        Rect board = speech.Board;
        bool isBelow = place.Y < 0;
        Vector2 way = isBelow ? place with { Y = figure.Top + place.Y - board.Top } : place;
        View = FindView(board.MoveBy(way), topic?.Position.AsVector2() ?? figure.Center);
        // Where the land ends, the view can't follow.
        way += board.MoveBy(way).StepInto(FreeIn(View));
        speech.Back.LocalPosition += way.AsVector3();
        Point(isBelow, way.Y);
    }

    public void Lead()
    {
        if (Size is { } size)
        {
            StoryLook.GoNear(speech, View.Center.AsVector3(), size);
        }
        else
        {
            Map.ScrollToPositionInWorld(View.Center.AsVector3(), animated: true, 0, null, ZoomState.Def);
        }
    }

    private static Rect FreeIn(Rect view) => CameraUtils.Follow(Map.TopPanelController.FreeView, view).Grow(-Margin);

    /// <summary>All of the words and the face of whoever speaks, and as much else as there is room for: his figure, the next level, the hero.</summary>
    private Rect FindView(Rect board, Vector2 start)
    {
        const float MostAir = 50;
        Rect view = Map.TouchCameraControl.ViewFrom(start, Size);
        Rect free = FreeIn(view);
        float tasks = Map.TouchCameraControl.RoomForTasks * view.Width / CameraUtils.CameraWidthInPoints;
        free = free with { X = free.X + tasks, Width = free.Width - tasks };
        Rect hero = Map.PlayerAvatar.Body;
        Rect level = MapController.GetLevelButton(LevelsController.Instance.GetLastUnlockedLevelId()) is { Host.IsActive: true } next ? next.Box : hero;
        Rect seen = board.Union(speech.HeadOfSpeaker);
        foreach (Rect all in new[] { figure, hero.Union(level), level, hero }.Select(more => more.Grow(Margin)))
        {
            Rect both = seen.Union(all);
            seen = both.Width <= free.Width && both.Height <= free.Height ? both : seen;
        }
        // Nobody stands at the very edge while there is room.
        float air = Math.Clamp((free.Width - seen.Width) / 2, 0, MostAir);
        seen = seen with { X = seen.X - air, Width = seen.Width + (2 * air) };
        return Map.TouchCameraControl.ViewFrom(view.Center - seen.StepInto(free), Size);
    }

    /// <summary>
    /// However high the board hangs, its pointer ends at the head of whoever speaks; from below it points up at him. Where the board can't hang high
    /// enough, the tip lies on his hair: a shorter pointer would only be a gap in the board's edge.
    /// </summary>
    private void Point(bool isUp, float lift)
    {
        const float Shortest = 28;
        const float OverEdge = 22;
        float length = m_usualLength + lift;
        if (speech.Pointer is { } pointer)
        {
            pointer.LocalPosition = pointer.LocalPosition with { Y = isUp ? speech.Board.Top - speech.Host.Position.Y + OverEdge : m_usualTip + MathF.Min(0, length - Shortest) };
            pointer.Rotation = new Vector3(0, 0, isUp ? 180 : 0);
            pointer.Rect!.Size = pointer.Rect.Size with { Y = isUp ? m_usualLength : MathF.Max(Shortest, length) };
            pointer.GetComponent<Image>()?.Sprite = Library.Current.FindSprite(isUp ? "Map/target_pointer_up" : "Map/target_pointer");
        }
    }
}
