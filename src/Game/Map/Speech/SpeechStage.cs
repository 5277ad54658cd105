namespace TavinWendle;

/// <summary>
/// Where the words of whoever speaks hang, and what is seen of the land meanwhile. They have a place of their own: straight above him, or where
/// the story says.
/// </summary>
/// <param name="figure">Whoever speaks, from head to foot.</param>
internal sealed class SpeechStage(DialogRebuild speech, Rect figure, bool isNear)
{
    private const float Margin = 10;

    /// <summary>A level with what hangs at it.</summary>
    private static readonly Vector2 s_topic = new(90, 80);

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
        bool isBelow = place.Y < 0;
        Vector2 way = isBelow ? place with { Y = figure.Top + place.Y - speech.Board.Top } : place;
        Rect board = speech.Board.MoveBy(way);
        Rect[] subject = topic is null ? [] : [Rect.Around(topic.Position.AsVector2(), s_topic)];
        Rect[] seen = [board.Union(speech.HeadOfSpeaker), .. subject, figure, .. Sights.BoxesOf(SightKind.Hero | SightKind.Goals)];
        View = RestingView.Find(Map, topic?.Position.AsVector2() ?? figure.Center, Size, seen);
        // Where the land ends, the view can't follow.
        way += board.StepInto(CameraUtils.Follow(Map.TopPanelController.FreeView, View).Grow(-Margin));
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
