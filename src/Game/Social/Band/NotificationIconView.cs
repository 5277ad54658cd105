namespace TavinWendle;

/// <summary>A badge that tells of something new.</summary>
public sealed class NotificationIconView : Component
{
    private const float Seconds = 0.5f;

    public void ChangeState(bool state, bool isAnimate)
    {
        Tweens.Kill(Host);
        if (!isAnimate)
        {
            Host.Scale = Vector3.One;
            Host.Active = state;
        }
        else if (state)
        {
            Host.Active = true;
            Host.Scale = Vector3.Zero;
            Host.ScaleTo(1, Seconds).Ease(Ease.OutBack);
        }
        else
        {
            Host.ScaleTo(0, Seconds).Ease(Ease.InBack).OnEnd(() => Host.Active = false);
        }
    }
}
