namespace TavinWendle;

/// <summary>The slides of a dialog: in from above the screen, and out again.</summary>
[Needs(typeof(UiRect))]
public class DialogGenericStandartAnimations : Component
{
    // Free room between the waiting dialog and the upper edge.
    private const float Clearance = 40;

    private Action? m_onCompleteCallback;

    [Doc("Seconds of the way in.")]
    public float DurationAnimation { get; set; } = 0.4f;

    [Doc("Seconds of the way out.")]
    public float DurationAnimationHide { get; set; } = 0.4f;

    [Doc("Seconds before the way in begins.")]
    public float DelayStartAnimation { get; set; } = 0.1f;

    protected float Height => Host.Rect!.FullSize.Y * Host.Scale.Y;

    /// <summary>Called once, when the next slide ends.</summary>
    public void SetOnCompleteCallback(Action? callback) => m_onCompleteCallback = callback;

    public virtual void StartHideAnimation() =>
        Host.MoveLocalTo(new Vector3(0, Camera.Main.ViewSize.Y + Height, 0), DurationAnimationHide, Axes.Y)
            .Ease(Ease.InBack).OnEnd(() => Complete("StartHideAnimation"));

    public virtual void StartShowAnimation() => Tweens.Sequence().Delay(DelayStartAnimation)
        .Then(Host.MoveLocalTo(default, DurationAnimation, Axes.Y).Ease(Ease.OutBack))
        .OnEnd(() => Complete("StartShowAnimation"));

    /// <summary>Just above the upper edge.</summary>
    public virtual void UpdateStartPosition()
    {
        float screen = Host.FindParent<DialogGeneric2>()?.Host.Parent?.Rect is { } canvas
            ? canvas.FullSize.Y : DialogGeneric2.GetScreenHeight();
        Host.LocalPosition = new Vector3(0, screen * 0.5f + Height * Host.Rect!.Pivot.Y + Clearance, Host.Position.Z);
    }

    protected void Complete(string operation)
    {
        Log.Check(m_onCompleteCallback is not null, $"DialogGenericStandartAnimations::{operation}() - m_onCompleteCallback = null");
        Action? callback = m_onCompleteCallback;
        m_onCompleteCallback = null;
        callback?.Invoke();
    }
}
