namespace TavinWendle;

/// <summary>Where whoever explains a lesson stands with his bubble.</summary>
internal sealed class SpeakerPlace(TutorialMessageAnimation message)
{
    public const string Tavin = "iconTavinTutorial";

    private const string TavinStanding = "iconTavinStanding";
    private const float Growth = 2;
    private const float EdgeOfScreen = 10;

    // In a wide window there is room enough to leave the goals free.
    private const float BeamWithGoals = 84;
    private const float BarAboveField = 96;
    private const float WordsOfBubble = 0.78f;
    private const float LeastSpeaker = 0.45f;
    private const float HeadInBubble = 16;
    private const float TipOfBubble = 70;
    private const float TailFromMiddle = 108;
    private const float LeastBubble = 0.6f;
    private const float HalfOfSource = 93;

    private float m_size = 1;

    /// <summary>The speaker is smaller where there is little room.</summary>
    public float Scale => Growth * m_size;

    private UiRect Canvas => message.Host.Rect!;

    private SceneObject Girl => message.Girl;

    private TutorialMask Mask1 => message.Mask1;

    private TutorialMask Mask2 => message.Mask2;

    /// <summary>
    /// Where there is room on the right of the field he speaks from there, and covers nothing of it. Otherwise he leans on the rim of
    /// the first place, and is smaller where there is little room above him. Where there is next to none, he comes up
    /// at the lower edge of the window, beside the bright places, if it is wide enough; otherwise he leans on a side of the first
    /// place with his bubble above it, or stands beside the second one, or below the first, or looks over it beside his words. So nothing
    /// covers it, and the hand no words if it can be helped.
    /// </summary>
    public void Take(UiRect box)
    {
        ShowFeet(false);
        Vector2 bubble = message.Content.Host.Rect!.FullSize;
        Vector2 speaker = Girl.Rect!.FullSize * Growth;
        Vector2 edge = (Canvas.FullSize / 2) - new Vector2(EdgeOfScreen);
        edge.Y -= BoardCamera.IsWide ? BeamWithGoals : 0;
        bool isBesideField = FindRoomBesideField(edge.X) >= LeastBubble * bubble.X;
        ShowBubble("low");
        if (isBesideField)
        {
            PutBesideField(box, bubble, speaker, edge.X);
        }
        else if (Mask1.TopOfField is { } top)
        {
            PutAbove(top, box, bubble, speaker, edge.X);
        }
        else
        {
            PutBehindRim(box, bubble, speaker, edge);
        }
    }

    private void PutBesideField(UiRect box, Vector2 bubble, Vector2 speaker, float edge)
    {
        float free = FindRoomBesideField(edge)!.Value;
        float scale = MathF.Min(1, free / bubble.X);
        float middle = edge - (free / 2);
        float floor = -Canvas.FullSize.Y / 2;
        m_size = 1;
        Put(box, new Vector2(middle, floor + speaker.Y - HeadInBubble + (bubble.Y * scale / 2)), scale, new Vector2(middle - (TipOfBubble * scale * box.Host.Scale.X), floor));
    }

    private void PutBehindRim(UiRect box, Vector2 bubble, Vector2 speaker, Vector2 edge)
    {
        float foot = Mask1.Area.Top;
        float room = (edge.Y - foot - bubble.Y + HeadInBubble) / speaker.Y;
        if (!BoardCamera.IsWide && room - (BarAboveField / speaker.Y) >= LeastSpeaker)
        {
            // A smaller speaker leaves the goals free here, too.
            edge.Y -= BarAboveField;
            room -= BarAboveField / speaker.Y;
        }
        float left = MathF.Min(Mask1.Area.X, Mask2.Area.X) - Mask1.RimWidth;
        // There is no field on which he could lean: he looks in from below.
        bool isOnLand = BoardCamera.IsWide && GameManager.Instance.GameBoard.OrNone() is null;
        bool isBeside = !isOnLand && room < LeastSpeaker && left - bubble.X > -edge.X;
        float roomBelow = (Mask1.Area.Y - Mask1.RimWidth - MathF.Max(Mask2.Area.Top + Mask2.RimWidth, EdgeOfScreen - (Canvas.FullSize.Y / 2)) - bubble.Y + HeadInBubble) / speaker.Y;
        float overRim = Mask1.Area.Top + Mask1.RimWidth;
        bool isAtSide = isOnLand || (room < LeastSpeaker && !isBeside && edge.Y - overRim >= bubble.Y);
        bool isBelow = room < LeastSpeaker && !isBeside && !isAtSide;
        float roomAtSide = edge.X - Mask1.RimWidth + (Mask1.Area.Center.X > 0 ? Mask1.Area.X : -Mask1.Area.Right);
        bool isSideTaken = isAtSide && !isOnLand && roomAtSide < LeastSpeaker * speaker.X;
        if ((isBelow || isSideTaken) && TryPutBesideSource(box, bubble, speaker, edge.X))
        {
            return;
        }
        isBelow &= roomBelow >= LeastSpeaker;
        if (room < LeastSpeaker && !isBeside && !isAtSide && !isBelow)
        {
            PutAbove((Mask1.Area.X, Mask1.Area.Right), box, bubble, speaker, edge.X);
            return;
        }
        m_size = isBeside ? 1 : Math.Clamp(isBelow ? roomBelow : room, LeastSpeaker, 1);
        speaker = (isBelow || (isAtSide && !isOnLand) ? ShowFeet(true) : speaker) * m_size;
        float fromRim = speaker.X;
        if (isBeside)
        {
            foot = -Canvas.FullSize.Y / 2;
        }
        else if (isAtSide)
        {
            foot = overRim + HeadInBubble - speaker.Y;
            if (isOnLand)
            {
                speaker /= m_size;
                (m_size, foot) = (1, -Canvas.FullSize.Y / 2);
                fromRim = MathF.Max(speaker.X, bubble.X - (2 * TailFromMiddle));
            }
        }
        else if (isBelow)
        {
            foot = Mask1.Area.Y - Mask1.RimWidth - bubble.Y + HeadInBubble - speaker.Y;
        }
        float bubbleY = MathF.Min(foot + speaker.Y - HeadInBubble, edge.Y - bubble.Y) + (bubble.Y / 2);
        float besideX = left - (bubble.X / 2) - TipOfBubble;
        float sideX = Mask1.Area.Center.X > 0 ? Mask1.Area.X - Mask1.RimWidth - (fromRim / 2) : Mask1.Area.Right + Mask1.RimWidth + (fromRim / 2);
        float speakerX = Math.Clamp(isBeside ? besideX : isAtSide ? sideX : Mask1.Area.Center.X, -edge.X + (speaker.X / 2), edge.X - (speaker.X / 2));
        float bubbleX = speakerX + (speakerX > 0 ? -TailFromMiddle : TailFromMiddle);
        bubbleX = Math.Clamp(bubbleX, -edge.X + (bubble.X / 2), edge.X - (bubble.X / 2));
        Put(box, new Vector2(bubbleX, bubbleY), 1, new Vector2(speakerX, foot));
    }

    /// <summary>
    /// Between the first place and the next piece there may be room for his words, and on the left of that piece for him. There he
    /// stays while a piece floats, and covers none of the cells beside it.
    /// </summary>
    private bool TryPutBesideSource(UiRect box, Vector2 bubble, Vector2 speaker, float edge)
    {
        float floor = -Canvas.FullSize.Y / 2;
        float half = MathF.Max(Mask2.Area.Size.X / 2, HalfOfSource) + Mask2.RimWidth;
        float foot = Mask2.Area.Center.Y + half;
        float free = Mask2.Area.Center.X - half + edge;
        float size = MathF.Min(1, MathF.Min(free / speaker.X, (foot + HeadInBubble - floor) / speaker.Y));
        float scale = MathF.Min(1, (Mask1.Area.Y - Mask1.RimWidth - foot) / bubble.Y);
        if (size < LeastSpeaker || scale < LeastBubble)
        {
            return false;
        }
        m_size = size;
        speaker = ShowFeet(true);
        float at = -edge + (speaker.X * size / 2);
        bubble *= scale;
        Put(box, new Vector2(MathF.Max(at + (TailFromMiddle * scale), (bubble.X / 2) - edge), foot + (bubble.Y / 2)), scale, new Vector2(at, foot + HeadInBubble - (speaker.Y * size)));
        return true;
    }

    /// <summary>The speaker looks over the edge of the bright place at one end of it, with his words beside him, below the goals.</summary>
    private void PutAbove((float Left, float Right) bright, UiRect box, Vector2 bubble, Vector2 speaker, float edge)
    {
        ShowBubble("beside");
        float side = box.Host.Scale.X;
        float foot = Mask1.Area.Top;
        float height = (Canvas.FullSize.Y / 2) - BarAboveField - foot;
        m_size = MathF.Min(1, height / speaker.Y);
        float half = speaker.X * m_size / 2;
        float at = side > 0 ? bright.Left + half : bright.Right - half;
        float free = edge - (side * at) - half;
        float scale = MathF.Min(1, MathF.Min(free / bubble.X, height / (bubble.Y * WordsOfBubble)));
        float middle = foot + (height / 2) - (bubble.Y * scale * (1 - WordsOfBubble) / 2);
        Put(box, new Vector2(at + (side * (half + (bubble.X * scale / 2))), middle), scale, new Vector2(at, foot));
    }

    /// <summary>Where no line hides his lower edge, Tavin stands there from head to foot. Returns the speaker's full size.</summary>
    private Vector2 ShowFeet(bool isStanding)
    {
        ImageLoader picture = Girl.GetComponent<ImageLoader>()!;
        if (picture.TexturePath is Tavin or TavinStanding)
        {
            picture.TexturePath = isStanding ? TavinStanding : Tavin;
            Girl.GetComponent<Image>()!.SetNativeSize();
        }
        return Girl.Rect!.FullSize * Growth;
    }

    private void ShowBubble(string tail) => message.Content.GetComponent<Image>()!.Sprite = Library.Current.FindSprite($"Tutorial/bubble_{tail}");

    /// <summary>The box may be mirrored, and the speaker with it. The bubble's tail is on his side of it, and its words are never mirrored.</summary>
    private void Put(UiRect box, Vector2 bubble, float scaleOfBubble, Vector2 speaker)
    {
        SceneObject words = message.Content.Host;
        words.LocalPosition = new Vector3((bubble.X - box.AnchoredPosition.X) * box.Host.Scale.X, bubble.Y - box.AnchoredPosition.Y, 0);
        float tail = speaker.X > bubble.X ? -1 : 1;
        words.Scale = new Vector3(tail * box.Host.Scale.X * scaleOfBubble, scaleOfBubble, scaleOfBubble);
        words.Find<Text>()!.Host.Scale = new Vector3(tail, 1, 1);
        Girl.Parent!.LocalPosition = new Vector3(speaker, 0);
        Girl.Parent.Scale = box.Host.Scale;
        if (Girl.Scale.X > 0)
        {
            Girl.Scale = new Vector3(Scale);
        }
    }

    /// <summary>The units between the edge of the window and the field, or a bright place that reaches further.</summary>
    private float? FindRoomBesideField(float edge) => FieldInWindow.HalfWidthOn(Canvas) is { } half
        ? edge - MathF.Max(half, MathF.Max(Mask1.Area.Right, Mask2.Area.Right))
        : null;
}
