namespace TavinWendle;

/// <summary>What the player waited for is there: every loading dialog goes.</summary>
public sealed class HideLoadingEvent : GameEvent;

/// <summary>Keeps the player waiting while a server, a shop or an advert answers. Nothing below it can be touched.</summary>
public sealed class DialogLoading : DialogGeneric2
{
    private const float ANIMATION_TIME = 0.15f;
    private const float CloseDelay = 1;
    private const float PulseSize = 1.3f;

    private readonly string m_idleId = UniqueAnimationId.Get();
    private readonly string m_rotationId = UniqueAnimationId.Get();
    private CanvasGroup m_canvasGroup = null!;
    private bool m_isClosed;

    [Required, Doc("The pulsing words.")] public Text Text { get; set; } = null!;
    [Required, Doc("Turns round and round.")] public SceneObject Loading { get; set; } = null!;

    public static DialogLoading CreateAndShow() => CreateCanvasAndCreateDialog("Dialogs/DialogLoading").Find<DialogLoading>()!;

    /// <summary>Closes all that are open.</summary>
    public static void Hide() => EventDispatcher.Instance.Raise(new HideLoadingEvent());

    /// <summary>The window stays a moment longer, so that a quick answer doesn't make it flash.</summary>
    public override void CloseDialog()
    {
        if (m_isClosed)
        {
            return;
        }
        m_isClosed = true;
        DialogsController.Instance.PassTapsOn(this);
        Later(CloseDelay, () =>
        {
            StopIdling();
            base.CloseDialog();
        });
    }

    public override void UpdateStartPosition()
    {
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        this.Hear<HideLoadingEvent>(OnHideLoading);
        IgnoreBackKey = true;
        m_canvasGroup = GetComponent<CanvasGroup>()!;
        m_canvasGroup.Alpha = 0;
        Text.Host.ScaleTo(PulseSize, 0.5f).Loops(int.MaxValue, backAndForth: true).Id(m_idleId);
        Loading.TurnBy(-360, 1).Loops(int.MaxValue).Id(m_rotationId);
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        StopIdling();
    }

    protected override void StartShowСertainAnimation()
    {
        if (m_isClosed)
        {
            CurrentDialogState = DialogState.Displayed;
            base.CloseDialog();
            return;
        }
        m_canvasGroup.FadeTo(1, ANIMATION_TIME).OnEnd(CompleteStartShowAnimationCallback);
    }

    protected override void StartHideСertainAnimation() => m_canvasGroup.FadeTo(0, ANIMATION_TIME).OnEnd(CompleteEndHideAnimationCallback);

    private void OnHideLoading(HideLoadingEvent hide) => CloseDialog();

    private void StopIdling()
    {
        Tweens.Kill(m_idleId);
        Tweens.Kill(m_rotationId);
    }
}
