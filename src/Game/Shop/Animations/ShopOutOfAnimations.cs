namespace TavinWendle;

/// <summary>A title pops up and goes; then she rolls in with her cart, and the panel appears.</summary>
public class ShopOutOfAnimations : ShopBoberAnimations
{
    private const float TitleGlowAlpha = 0.4f;
    private const float DarkAlpha = 0.65f;

    private CanvasGroup m_contentCanvas = null!;

    public override void StartShowAnimation()
    {
        m_contentCanvas = Content.GetComponent<CanvasGroup>() ?? Content.Add<CanvasGroup>();
        m_contentCanvas.Alpha = 0;
        float half = DurationAnimation / 2;
        PopUp(Title, 1, half);
        PopUp(Glow, TitleGlowAlpha, half);
        if (Back is { } back)
        {
            AddTweens(back, 0, 0);
        }
        Tweens.Sequence().Delay(DurationAnimation * 1.5f)
            .Then(SlideIn())
            .Then(Tip)
            .Then(() => FadeAll(0, DarkAlpha, 1))
            .Delay(DurationAnimation)
            .OnEnd(() =>
            {
                ReleaseInput();
                Complete("StartShowAnimation");
            });
    }

    public override void StartHideAnimation()
    {
        FadeAll(0, 0, 0);
        Tweens.Sequence().Delay(DurationAnimation).Then(SlideOut()).OnEnd(() => Complete("StartHideAnimation"));
    }

    /// <summary>The cart has stopped, and what stands on it has not.</summary>
    private void Tip() => Tweens.Sequence().Then(Girl.Host.TurnBy(-3, 0.12f)).Then(Girl.Host.TurnBy(3, 0.3f).Ease(Ease.OutBack));

    private static void PopUp(SceneObject? what, float alpha, float seconds)
    {
        if (what is not null)
        {
            what.Scale = Vector3.Zero;
            AddTweens(what, 0, 0);
            AddTweens(what, alpha, seconds);
            what.ScaleTo(1, seconds).Ease(Ease.OutBack);
        }
    }

    /// <summary>The title stays until the panel has brought its own, or the words would pale in between.</summary>
    private void FadeAll(float title, float back, float content)
    {
        foreach ((SceneObject? part, float alpha, Ease ease) in new[] { (Title, title, Ease.InCubic), (Glow, title, Ease.InCubic), (Back, back, Ease.OutQuad) })
        {
            if (part is not null)
            {
                AddTweens(part, alpha, DurationAnimation, ease);
            }
        }
        m_contentCanvas.FadeTo(content, DurationAnimation);
    }
}
