namespace TavinWendle;

public enum UISimpleBoberState
{
    None = 0,
    Showing = 1,
    Hiding = 2,
    Showed = 3,
    Hided = 4,
}

/// <summary>A speaker with a bubble inside another screen, who comes, talks and goes as that screen tells him.</summary>
public class UISimpleBoberViewController : Component
{
    // Outside of every screen.
    private const float ParkingPlace = 733;

    private readonly string m_mainAnimationId = UniqueAnimationId.Get();
    private Direction m_lastUsedDirection;
    private TextBoberEnum m_lastUsedBoberType;
    private Ease m_showEasing = Ease.OutBack;
    private Ease m_hideEasing = Ease.InBack;
    private string m_currentMessage = "";

    [Required, Doc("The words.")] public Text MessageLabel { get; set; } = null!;
    [Required, Doc("Fades the bubble.")] public CanvasGroup BubbleView { get; set; } = null!;
    [Required, Doc("The speaker.")] public UiRect BoberObjectRect { get; set; } = null!;
    [Required, Doc("The box of the bubble.")] public UiRect BubbleViewRect { get; set; } = null!;
    [Doc("Side from which he comes.")] public Direction Direction { get; set; } = Direction.Right;
    [Doc("Who speaks.")] public TextBoberEnum BoberObjectType { get; set; } = TextBoberEnum.Tavin;
    [Doc("Seconds of his way in.")] public float ShowAnimationDuration { get; set; } = 0.5f;
    [Doc("Seconds of his way out.")] public float HideAnimationDuration { get; set; } = 0.5f;
    [Doc("Seconds in which the bubble appears.")] public float ShowBubbleAnimationDuration { get; set; } = 0.5f;
    [Doc("Seconds in which it goes.")] public float HideBubbleAnimationDuration { get; set; } = 0.5f;
    [Doc("Places of all speakers.")] public List<BoberSettings> BobersSettings { get; set; } = [];

    public UISimpleBoberState CurrentState { get; private set; }

    public Action<UISimpleBoberViewController>? OnCompleteShowEvent { get; set; }

    public Action<UISimpleBoberViewController>? OnCompleteHideEvent { get; set; }

    public virtual UISimpleBoberViewController Show(Action<UISimpleBoberViewController>? onComplete)
    {
        OnCompleteShowEvent = onComplete;
        StartShowAnimation(null);
        return this;
    }

    public virtual UISimpleBoberViewController Hide(Action<UISimpleBoberViewController>? onComplete)
    {
        OnCompleteHideEvent = onComplete;
        StartHideAnimation(m_lastUsedDirection, null);
        return this;
    }

    public virtual UISimpleBoberViewController SetDirection(Direction direction)
    {
        Direction = direction;
        return this;
    }

    public virtual UISimpleBoberViewController SetBoberType(TextBoberEnum type)
    {
        BoberObjectType = type;
        return this;
    }

    public virtual UISimpleBoberViewController SetMessage(string message)
    {
        m_currentMessage = message;
        return this;
    }

    public virtual UISimpleBoberViewController SetEasing(Ease show, Ease hide)
    {
        m_showEasing = show;
        m_hideEasing = hide;
        return this;
    }

    public virtual void FadeOutBubble(Action? onComplete = null) => FadeBubble(0, ShowBubbleAnimationDuration).OnEnd(() => onComplete?.Invoke());

    public virtual void FadeInBubble(Action? onComplete = null) => FadeBubble(1, ShowBubbleAnimationDuration).OnEnd(() => onComplete?.Invoke());

    protected virtual void StartShowAnimation(Action? onComplete)
    {
        if (CurrentState == UISimpleBoberState.Showing)
        {
            return;
        }
        bool isSame = Direction == m_lastUsedDirection && BoberObjectType == m_lastUsedBoberType;
        if (!isSame && CurrentState == UISimpleBoberState.Showed)
        {
            // Another one goes first.
            StartHideAnimation(m_lastUsedDirection, () => StartShowAnimation(null));
            return;
        }
        m_lastUsedDirection = Direction;
        m_lastUsedBoberType = BoberObjectType;
        CurrentState = UISimpleBoberState.Showing;
        MessageLabel.Value = m_currentMessage;
        BoberStage.PutAside(BoberObjectRect, Direction);
        BoberObjectRect.Host.Scale = MessageLabel.Host.Scale = BoberStage.Facing(Direction);
        BubbleView.Alpha = 0;
        Tweens.Kill(m_mainAnimationId);
        Tweens.Sequence(m_mainAnimationId).Delay(0.1f)
            .Then(BoberObjectRect.MoveTo(new Vector2(BoberStage.RestingPlace(Direction), 0), ShowAnimationDuration, Axes.X).Ease(m_showEasing))
            .Then(() => FadeBubble(1, ShowBubbleAnimationDuration))
            .OnEnd(() =>
            {
                onComplete?.Invoke();
                CompleteStartShowAnimationCallback();
            });
    }

    protected override void OnStarted() => BoberObjectRect.AnchoredPosition = new Vector2(ParkingPlace, 0);

    protected virtual void StartHideAnimation(Direction side, Action? onComplete)
    {
        if (CurrentState == UISimpleBoberState.Hiding)
        {
            return;
        }
        CurrentState = UISimpleBoberState.Hiding;
        Tweens.Kill(m_mainAnimationId);
        Tweens.Sequence(m_mainAnimationId)
            .Then(() => FadeBubble(0, HideBubbleAnimationDuration))
            .Delay(HideBubbleAnimationDuration)
            .Then(BoberStage.Leave(BoberObjectRect, side, HideAnimationDuration).Ease(m_hideEasing))
            .OnEnd(() =>
            {
                onComplete?.Invoke();
                CompleteEndHideAnimationCallback();
            });
    }

    protected virtual void CompleteStartShowAnimationCallback()
    {
        CurrentState = UISimpleBoberState.Showed;
        OnCompleteShowEvent?.Invoke(this);
    }

    protected virtual void CompleteEndHideAnimationCallback()
    {
        CurrentState = UISimpleBoberState.Hided;
        OnCompleteHideEvent?.Invoke(this);
    }

    private Tween FadeBubble(float alpha, float seconds) => BubbleView.FadeTo(alpha, seconds).Id(m_mainAnimationId);
}
