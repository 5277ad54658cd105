namespace TavinWendle;

/// <summary>Fades while something would hide a part of it.</summary>
public abstract class AwayBehind : Component
{
    private const float Seconds = 0.15f;

    private readonly string m_animationId = UniqueAnimationId.Get();
    private bool m_isAway;

    protected abstract bool IsHidden { get; }

    protected override void OnFrame()
    {
        bool isAway = IsHidden;
        if (isAway != m_isAway)
        {
            m_isAway = isAway;
            Tweens.Kill(m_animationId);
            CanvasGroup group = GetComponent<CanvasGroup>()!;
            group.TakesPointer = !isAway;
            Host.IsHidden = false;
            // Its pictures that aren't interface, like the board of a level, don't fade with it.
            group.FadeTo(isAway ? 0 : 1, Seconds).Id(m_animationId).OnEnd(() => Host.IsHidden = m_isAway);
        }
    }
}

/// <summary>Fades while a window is open that would hide a part of it.</summary>
public sealed class AwayBehindWindow : AwayBehind
{
    protected override bool IsHidden => DialogsController.Instance.IsDimming || DevicePanel.Top is not null;
}

/// <summary>Fades while the player's account or the question of the second start is open: both are about as large as a dialog.</summary>
public sealed class AwayBehindAccount : AwayBehind
{
    protected override bool IsHidden => DevicePanel.Top is AccountPanel or ConsentPanel;
}

/// <summary>Fades while somebody speaks before it. In a wide window he stands beside it.</summary>
public sealed class AwayBehindSpeaker : AwayBehind
{
    protected override bool IsHidden => !BoardCamera.IsWide && DialogsController.Instance.GetLastDialog() is TextBober { CurrentDialogState: not DialogState.StartHideAnimation };
}
