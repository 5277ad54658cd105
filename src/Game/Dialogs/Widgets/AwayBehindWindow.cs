namespace TavinWendle;

/// <summary>Fades while a window is open that would hide a part of it.</summary>
public sealed class AwayBehindWindow : Component
{
    private const float Seconds = 0.15f;

    private readonly string m_animationId = UniqueAnimationId.Get();
    private bool m_isAway;

    protected override void OnFrame()
    {
        bool isAway = DialogsController.Instance.IsDimming || DevicePanel.Top is not null;
        if (isAway != m_isAway)
        {
            m_isAway = isAway;
            Tweens.Kill(m_animationId);
            GetComponent<CanvasGroup>()!.FadeTo(isAway ? 0 : 1, Seconds).Id(m_animationId);
        }
    }
}
