namespace TavinWendle;

/// <summary>
/// Opens the bright places and lets the speaker pop up behind the first of them, as behind a fence, with his bubble above him.
/// </summary>
public sealed class TutorialMessageAnimation : DialogGenericStandartAnimations
{
    private const float SpeakerGrowth = 2;
    private const float SecondsWithoutWords = 0.2f;
    private const float FarthestRim = 170;
    private const float BelowBubble = 40;
    private const float BehindRim = 12;
    private const float EdgeOfScreen = 10;

    // In a wide window there is room enough to leave the goals free.
    private const float BeamWithGoals = 84;
    private const float BarAboveField = 96;
    private const float WordsOfBubble = 0.78f;
    private const float LeastSpeaker = 0.5f;
    private const float HeadInBubble = 16;
    private const float TipOfBubble = 70;
    private const float TailFromMiddle = 108;
    private const float LeastBubble = 0.6f;
    private const float HalfOfSource = 93;
    private const float Swelling = 0.08f;
    private const float SecondsOfCall = 0.5f;

    /// <summary>An opening of this size reaches past the screen.</summary>
    private const float WideOpen = 10;

    private readonly string ANIMATION_ID = UniqueAnimationId.Get();
    private Vector3 m_mask1Scale;
    private Vector3 m_mask2Scale;
    private float m_speakerSize = 1;

    [Required, Doc("The bubble with the words.")] public CanvasGroup Content { get; set; } = null!;
    [Required, Doc("The dark sheet with its openings.")] public CanvasGroup MaskGroup { get; set; } = null!;
    [Required, Doc("The first bright place.")] public TutorialMask Mask1 { get; set; } = null!;
    [Required, Doc("The second bright place.")] public TutorialMask Mask2 { get; set; } = null!;
    [Required, Doc("The speaker.")] public SceneObject Girl { get; set; } = null!;

    private UiRect Canvas => Host.Rect!;

    public void SetMaskData(Vector3 mask1Scale, Vector3 mask2Scale)
    {
        m_mask1Scale = mask1Scale;
        m_mask2Scale = mask2Scale;
    }

    /// <summary>Puts both places where they belong in the world as it is now.</summary>
    public void Place(Vector2 mask1, Vector2 mask2)
    {
        Mask1.Put(Canvas, mask1, m_mask1Scale);
        Mask2.Put(Canvas, mask2, m_mask2Scale);
    }

    /// <summary>
    /// Where there is room on the right of the field he speaks from there, and covers nothing of it. Otherwise he leans on the rim of
    /// the first place if it is near, and is smaller where there is little room above him. Where there is next to none, he comes up
    /// at the lower edge of the window, beside the bright places, if it is wide enough; otherwise he leans on a side of the first
    /// place with his bubble above it, or stands beside the second one, or below the first. So nothing covers it, and the hand no words if it can be helped.
    /// </summary>
    public void PlaceSpeaker(UiRect box)
    {
        UiRect bubble = Content.Host.Rect!;
        Image paper = Content.GetComponent<Image>()!;
        paper.Sprite = Library.Current.FindSprite("Tutorial/bubble_low");
        Vector2 speaker = Girl.Rect!.FullSize * SpeakerGrowth;
        Vector2 edge = (Canvas.FullSize / 2) - new Vector2(EdgeOfScreen);
        edge.Y -= BoardCamera.IsWide ? BeamWithGoals : 0;
        Vector2 at = box.AnchoredPosition;
        if (FindRoomBesideField(edge.X) is { } free && free >= LeastBubble * bubble.FullSize.X)
        {
            float scale = MathF.Min(1, free / bubble.FullSize.X);
            float middle = edge.X - (free / 2);
            float floor = -Canvas.FullSize.Y / 2;
            m_speakerSize = 1;
            Put(box, new Vector2(middle, floor + speaker.Y - HeadInBubble + (bubble.FullSize.Y * scale / 2)), scale, new Vector2(middle - (TipOfBubble * scale * box.Host.Scale.X), floor));
            return;
        }
        if (Mask1.TopOfField is { } top)
        {
            paper.Sprite = Library.Current.FindSprite("Tutorial/bubble_beside");
            PutAbove(top, box, bubble.FullSize, speaker, edge.X);
            return;
        }
        float rim = Mask1.Area.Top;
        float foot = MathF.Abs(rim - at.Y) < FarthestRim ? rim - BehindRim : at.Y - BelowBubble;
        float room = (edge.Y - foot - bubble.FullSize.Y + HeadInBubble) / speaker.Y;
        if (!BoardCamera.IsWide && room - (BarAboveField / speaker.Y) >= LeastSpeaker)
        {
            // A smaller speaker leaves the goals free here, too.
            edge.Y -= BarAboveField;
            room -= BarAboveField / speaker.Y;
        }
        float left = MathF.Min(Mask1.Area.X, Mask2.Area.X) - Mask1.RimWidth;
        // There is no field on which he could lean: he looks in from below.
        bool isOnLand = BoardCamera.IsWide && GameManager.Instance.GameBoard.OrNone() is null;
        bool isBeside = !isOnLand && room < LeastSpeaker && left - bubble.FullSize.X > -edge.X;
        float roomBelow = (Mask1.Area.Y - Mask1.RimWidth - MathF.Max(Mask2.Area.Top + Mask2.RimWidth, EdgeOfScreen - (Canvas.FullSize.Y / 2)) - bubble.FullSize.Y + HeadInBubble) / speaker.Y;
        float overRim = Mask1.Area.Top + Mask1.RimWidth;
        bool isAtSide = isOnLand || (room < LeastSpeaker && !isBeside && edge.Y - overRim >= bubble.FullSize.Y);
        bool isBelow = room < LeastSpeaker && !isBeside && !isAtSide;
        if (isBelow && TryPutBesideSource(box, bubble.FullSize, speaker, edge.X))
        {
            return;
        }
        isBelow &= roomBelow >= LeastSpeaker;
        m_speakerSize = isBeside ? 1 : Math.Clamp(isBelow ? roomBelow : room, LeastSpeaker, 1);
        speaker *= m_speakerSize;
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
                speaker /= m_speakerSize;
                (m_speakerSize, foot) = (1, -Canvas.FullSize.Y / 2);
                fromRim = MathF.Max(speaker.X, bubble.FullSize.X - (2 * TailFromMiddle));
            }
        }
        else if (isBelow)
        {
            foot = Mask1.Area.Y - Mask1.RimWidth - bubble.FullSize.Y + HeadInBubble - speaker.Y;
        }
        float bubbleY = MathF.Min(foot + speaker.Y - HeadInBubble, edge.Y - bubble.FullSize.Y) + (bubble.FullSize.Y / 2);
        float besideX = left - (bubble.FullSize.X / 2) - TipOfBubble;
        float sideX = Mask1.Area.Center.X > 0 ? Mask1.Area.X - Mask1.RimWidth - (fromRim / 2) : Mask1.Area.Right + Mask1.RimWidth + (fromRim / 2);
        float speakerX = Math.Clamp(isBeside ? besideX : isAtSide ? sideX : Mask1.Area.Center.X, -edge.X + (speaker.X / 2), edge.X - (speaker.X / 2));
        float bubbleX = speakerX + (speakerX > 0 ? -TailFromMiddle : TailFromMiddle);
        bubbleX = Math.Clamp(bubbleX, -edge.X + (bubble.FullSize.X / 2), edge.X - (bubble.FullSize.X / 2));
        Put(box, new Vector2(bubbleX, bubbleY), 1, new Vector2(speakerX, foot));
    }

    /// <summary>He and his words go where they belong now.</summary>
    public void MoveSpeaker(UiRect box)
    {
        (SceneObject words, SceneObject speaker) = (Content.Host, Girl.Parent!);
        (Vector3 wordsFrom, Vector3 speakerFrom) = (words.LocalPosition, speaker.LocalPosition);
        PlaceSpeaker(box);
        (Vector3 wordsTo, Vector3 speakerTo) = (words.LocalPosition, speaker.LocalPosition);
        (words.LocalPosition, speaker.LocalPosition) = (wordsFrom, speakerFrom);
        words.MoveLocalTo(wordsTo, DurationAnimation / 2).Id(ANIMATION_ID);
        speaker.MoveLocalTo(speakerTo, DurationAnimation / 2).Id(ANIMATION_ID);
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
        m_speakerSize = size;
        float at = -edge + (speaker.X * size / 2);
        bubble *= scale;
        Put(box, new Vector2(MathF.Max(at + (TailFromMiddle * scale), (bubble.X / 2) - edge), foot + (bubble.Y / 2)), scale, new Vector2(at, foot + HeadInBubble - (speaker.Y * size)));
        return true;
    }

    /// <summary>He looks over the frame of the field at one end of it, with his words beside him, below the goals.</summary>
    private void PutAbove((float Left, float Right) field, UiRect box, Vector2 bubble, Vector2 speaker, float edge)
    {
        float side = box.Host.Scale.X;
        float foot = Mask1.Area.Top;
        float height = (Canvas.FullSize.Y / 2) - BarAboveField - foot;
        m_speakerSize = MathF.Min(1, height / speaker.Y);
        float half = speaker.X * m_speakerSize / 2;
        float at = side > 0 ? field.Left + half : field.Right - half;
        float free = edge - (side * at) - half;
        float scale = MathF.Min(1, MathF.Min(free / bubble.X, height / (bubble.Y * WordsOfBubble)));
        float middle = foot + (height / 2) - (bubble.Y * scale * (1 - WordsOfBubble) / 2);
        Put(box, new Vector2(at + (side * (half + (bubble.X * scale / 2))), middle), scale, new Vector2(at, foot));
    }

    /// <summary>At a pixel.</summary>
    public bool IsBright(Vector2 pixel)
    {
        Vector2 place = ((pixel / Screen.Size) - new Vector2(0.5f)) * Canvas.FullSize;
        return Array.Exists<TutorialMask>([Mask1, Mask2], mask => mask.Host.Scale.X > 0 && mask.Area.Contains(place));
    }

    /// <summary>The bright places swell for a moment.</summary>
    public void Call()
    {
        foreach (TutorialMask mask in (TutorialMask[])[Mask1, Mask2])
        {
            if (mask.Host.Scale.X > 0 && !Tweens.IsRunning(mask.Host))
            {
                mask.Host.Punch(new Vector3(Swelling), SecondsOfCall, swings: 2).Id(mask.Host);
            }
        }
    }

    /// <summary>Below another window no place is bright and nobody speaks: that window has the word.</summary>
    public void Cover(bool isCovered)
    {
        float alpha = isCovered ? 0 : 1;
        Girl.ScaleTo(alpha * SpeakerGrowth * m_speakerSize, DurationAnimation);
        Content.FadeTo(alpha, DurationAnimation);
        MaskGroup.FadeTo(alpha, DurationAnimation);
        Mask1.Rim.FadeTo(alpha, DurationAnimation);
        Mask2.Rim.FadeTo(alpha, DurationAnimation);
    }

    public override void UpdateStartPosition()
    {
    }

    public override void StartShowAnimation()
    {
        Tweens.Sequence()
            .With(() => Girl.ScaleTo(SpeakerGrowth * m_speakerSize, DelayStartAnimation).Ease(Ease.OutBack))
            .With(MaskGroup.FadeTo(1, DurationAnimation))
            .With(Mask1.Host.ScaleTo(ShareOf(m_mask1Scale), 2 * DelayStartAnimation))
            .With(Mask2.Host.ScaleTo(ShareOf(m_mask2Scale), 2 * DelayStartAnimation))
            .At(DelayStartAnimation, Content.FadeTo(1, DurationAnimation))
            .OnEnd(() => Complete(nameof(StartShowAnimation)));
    }

    /// <summary>Both openings grow past the screen as the dark lifts. The speaker ducks last, and the line that he leans on goes with him.</summary>
    public override void StartHideAnimation()
    {
        Tweens.Complete(ANIMATION_ID);
        Mask1.IsRimAlone = Mask2.IsRimAlone = true;
        Tweens.Sequence()
            .With(Content.FadeTo(0, DurationAnimation))
            .With(Mask1.Host.ScaleTo(WideOpen, DurationAnimationHide))
            .With(Mask2.Host.ScaleTo(WideOpen, DurationAnimationHide))
            .With(MaskGroup.FadeTo(0, DurationAnimationHide))
            .With(Mask2.Rim.FadeTo(0, DurationAnimationHide / 2))
            .At(DurationAnimation, Girl.ScaleTo(0, DurationAnimationHide).Ease(Ease.InBack))
            .At(DurationAnimation, Mask1.Rim.FadeTo(0, DurationAnimationHide))
            .OnEnd(() => Complete(nameof(StartHideAnimation)));
    }

    /// <summary>The openings grow past the screen and close round the next places; meanwhile the words can change. The speaker goes along with his line.</summary>
    public void UpdateContent(Action? medium, Action onPlaced, Action? onComplete, Vector2 mask1Position, Vector2 mask2Position, Vector3 mask1Scale, Vector3 mask2Scale)
    {
        Tweens.Kill(ANIMATION_ID);
        if (medium is not null)
        {
            InTurn(ANIMATION_ID)
                .Then(Content.FadeTo(0, DurationAnimation))
                .Then(medium)
                .Delay(SecondsWithoutWords)
                .Then(Content.FadeTo(1, DurationAnimation))
                .OnEnd(() => Content.Alpha = 1);
        }
        (Rect first, Rect second) = (Mask1.Area, Mask2.Area);
        float half = DurationAnimation / 2;
        Open(Mask1, ShareOf(mask1Scale), half);
        Open(Mask2, ShareOf(mask2Scale), half);
        InTurn(ANIMATION_ID).Delay(half).Then(() =>
        {
            SetMaskData(mask1Scale, mask2Scale);
            Place(mask1Position, mask2Position);
            CloseRound(Mask1, first, ShareOf(mask1Scale), half);
            CloseRound(Mask2, second, ShareOf(mask2Scale), half);
            onPlaced();
        }).Delay(half).OnEnd(() =>
        {
            Mask1.IsRimAlone = Mask2.IsRimAlone = false;
            Mask1.Host.Scale = new Vector3(ShareOf(mask1Scale));
            Mask2.Host.Scale = new Vector3(ShareOf(mask2Scale));
            onComplete?.Invoke();
        });
    }

    /// <summary>The message is drawn once before it begins to open. Nobody sees that.</summary>
    protected override void OnCreated()
    {
        Girl.Scale = Mask1.Host.Scale = Mask2.Host.Scale = Vector3.Zero;
        Content.Alpha = MaskGroup.Alpha = 0;
    }

    /// <summary>The box may be mirrored, and the speaker with it. The bubble's tail is on his side of it, and its words are never mirrored.</summary>
    private void Put(UiRect box, Vector2 bubble, float scaleOfBubble, Vector2 speaker)
    {
        SceneObject words = Content.Host;
        words.LocalPosition = new Vector3((bubble.X - box.AnchoredPosition.X) * box.Host.Scale.X, bubble.Y - box.AnchoredPosition.Y, 0);
        float tail = speaker.X > bubble.X ? -1 : 1;
        words.Scale = new Vector3(tail * box.Host.Scale.X * scaleOfBubble, scaleOfBubble, scaleOfBubble);
        words.Find<Text>()!.Host.Scale = new Vector3(tail, 1, 1);
        Girl.Parent!.LocalPosition = new Vector3(speaker, 0);
        Girl.Parent.Scale = box.Host.Scale;
        if (Girl.Scale.X > 0)
        {
            Girl.Scale = new Vector3(SpeakerGrowth * m_speakerSize);
        }
    }

    /// <summary>The units between the edge of the window and the field, or a bright place that reaches further.</summary>
    private float? FindRoomBesideField(float edge) => FieldInWindow.HalfWidthOn(Canvas) is { } half
        ? edge - MathF.Max(half, MathF.Max(Mask1.Area.Right, Mask2.Area.Right))
        : null;

    /// <summary>One that will be hidden closes instead, and its line with it.</summary>
    private void Open(TutorialMask mask, float share, float seconds)
    {
        mask.IsRimAlone = share > 0 && mask.Host.Scale.X > 0;
        mask.Host.ScaleTo(share > 0 ? WideOpen : 0, seconds).Id(ANIMATION_ID);
    }

    private void CloseRound(TutorialMask mask, Rect from, float share, float seconds)
    {
        mask.Host.ScaleTo(share, seconds).Id(ANIMATION_ID);
        if (mask.IsRimAlone)
        {
            Rect to = mask.Area;
            mask.PutRim(from);
            Tweens.Value(0f, 1f, seconds, done => mask.PutRim(Rect.Around(Vector2.Lerp(from.Center, to.Center, done), Vector2.Lerp(from.Size, to.Size, done)))).Id(ANIMATION_ID);
        }
    }

    /// <summary>A mask has the size of its opening; a hidden one is closed.</summary>
    private static float ShareOf(Vector3 scale) => scale.X < 0.01f ? 0 : 1;
}
