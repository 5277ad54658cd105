namespace TavinWendle;

/// <summary>
/// Opens the bright places and lets the speaker pop up behind the first of them, as behind a fence, with his bubble above him.
/// </summary>
public sealed class TutorialMessageAnimation : DialogGenericStandartAnimations
{
    private const float SecondsWithoutWords = 0.2f;
    private const float Swelling = 0.08f;
    private const float SecondsOfCall = 0.5f;

    /// <summary>An opening of this size reaches past the screen.</summary>
    private const float WideOpen = 10;

    private readonly string ANIMATION_ID = UniqueAnimationId.Get();
    private Vector3 m_mask1Scale;
    private Vector3 m_mask2Scale;

    [Required, Doc("The bubble with the words.")] public CanvasGroup Content { get; set; } = null!;
    [Required, Doc("The dark sheet with its openings.")] public CanvasGroup MaskGroup { get; set; } = null!;
    [Required, Doc("The first bright place.")] public TutorialMask Mask1 { get; set; } = null!;
    [Required, Doc("The second bright place.")] public TutorialMask Mask2 { get; set; } = null!;
    [Required, Doc("The speaker.")] public SceneObject Girl { get; set; } = null!;

    private UiRect Canvas => Host.Rect!;

    /// <summary>There the player can do something.</summary>
    private IEnumerable<TutorialMask> BrightPlaces => ((TutorialMask[])[Mask1, Mask2]).Where(static mask => mask.Host.Scale.X > 0 && !mask.IsForLater);

    private SpeakerPlace Speaker => field ??= new SpeakerPlace(this);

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

    public void PlaceSpeaker(UiRect box) => Speaker.Take(box);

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

    /// <summary>At a pixel.</summary>
    public bool IsBright(Vector2 pixel)
    {
        Vector2 place = ((pixel / Screen.Size) - new Vector2(0.5f)) * Canvas.FullSize;
        return BrightPlaces.Any(mask => mask.Area.Contains(place));
    }

    /// <summary>The bright places swell for a moment.</summary>
    public void Call()
    {
        foreach (TutorialMask mask in BrightPlaces)
        {
            if (!Tweens.IsRunning(mask.Host))
            {
                mask.Host.Punch(new Vector3(Swelling), SecondsOfCall, swings: 2).Id(mask.Host);
            }
        }
    }

    /// <summary>Below another window no place is bright and nobody speaks: that window has the word.</summary>
    public void Cover(bool isCovered)
    {
        float alpha = isCovered ? 0 : 1;
        Girl.ScaleTo(alpha * Speaker.Scale, DurationAnimation);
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
            .With(() => Girl.ScaleTo(Speaker.Scale, DelayStartAnimation).Ease(Ease.OutBack))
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
