/*
 * Shows and hides a hint in another order than the shop: she slides in first, then the dark and
 * the content fade in, and on hiding they fade before she leaves. The base versions aren't called,
 * so no counter is raised.
 */
namespace TavinWendle;

/// <summary>Somebody comes from the side with a hint.</summary>
public sealed class DialogUsePhantomAnimations : ShopBoberAnimations
{
    private const float DarkAlpha = 0.65f;

    /// <summary>
    /// Set by StartShowAnimation, so that must run before StartHideAnimation.
    /// </summary>
    private CanvasGroup m_contentCanvas = null!;

    public override void StartShowAnimation()
    {
        m_contentCanvas = Content.GetComponent<CanvasGroup>() ?? Content.Add<CanvasGroup>();
        m_contentCanvas.Alpha = 0;
        FadeBack(0, 0);
        Tweens.Sequence().Then(SlideIn()).Then(() => FadeBack(DarkAlpha, DurationAnimation)).Then(m_contentCanvas.FadeTo(1, DurationAnimation)).OnEnd(() =>
        {
            ReleaseInput();
            Complete("StartShowAnimation");
        });
    }

    public override void StartHideAnimation()
    {
        FadeBack(0, DurationAnimation);
        m_contentCanvas.FadeTo(0, DurationAnimation);
        // The field gets its room back only after the fade.
        Tweens.Sequence().Delay(DurationAnimation).Then(() => Host.Find<BesideField>()?.GiveRoomBack()).Then(SlideOut()).OnEnd(() => Complete("StartHideAnimation"));
    }

    private void FadeBack(float alpha, float seconds)
    {
        if (Back is { } back)
        {
            AddTweens(back, alpha, seconds);
        }
    }
}
