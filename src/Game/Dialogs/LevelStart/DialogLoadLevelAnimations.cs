/*
 * Moves the two boxes in opposite directions and calls Complete when the later one has arrived.
 * UpdateStartPosition has to run first, while the login offer still stands at its shown place: it
 * remembers that place and works out the hidden one from it, and the animations use both.
 */
namespace TavinWendle;

/// <summary>The panel drops in from above while the login offer rises from below.</summary>
public sealed class DialogLoadLevelAnimations : DialogGenericStandartAnimations
{
    private Vector2 m_socialHidePosition;
    private Vector2 m_socialShowPosition;

    [Required, Doc("The panel.")] public UiRect DialogPanel { get; set; } = null!;
    [Required, Doc("Holds the login offer.")] public UiRect SocialPanel { get; set; } = null!;

    // Heights count from the lower edge of the view, wherever on the map it is; boxes lie around its middle.
    private static float LowerEdge => -Camera.Main.ViewSize.Y / 2;

    public override void UpdateStartPosition()
    {
        DialogPanel.Host.LocalPosition = new Vector3(0, LowerEdge + DialogGeneric2.GetScreenHeight() + DialogPanel.FullSize.Y, 0);
        Vector3 shown = SocialPanel.Host.LocalPosition;
        m_socialShowPosition = new Vector2(shown.X, shown.Y);
        m_socialHidePosition = new Vector2(shown.X, shown.Y - 2 * SocialPanel.FullSize.Y);
        SocialPanel.Host.LocalPosition = new Vector3(m_socialHidePosition, 0);
    }

    public override void StartShowAnimation()
    {
        Tweens.Sequence().Delay(DelayStartAnimation)
            .Then(DialogPanel.Host.MoveLocalTo(default, DurationAnimation, Axes.Y).Ease(Ease.OutBack));
        // It starts at 0.45 of the duration and takes 0.75 of it, so it ends at 1.2, after the
        // panel at 1; that is why Complete hangs here.
        Tweens.Sequence().Delay(DelayStartAnimation + 0.45f * DurationAnimation)
            .Then(SocialPanel.Host.MoveLocalTo(new Vector3(m_socialShowPosition, 0), 0.75f * DurationAnimation, Axes.Y).Ease(Ease.OutCirc))
            .OnEnd(() => Complete("StartShowAnimation"));
    }

    public override void StartHideAnimation()
    {
        // With a view 10 high and a panel of 6 this is -5 + 10 + 6 = 11, so the panel's lower
        // edge, at 8, clears the view's upper edge at 5.
        float above = LowerEdge + Camera.Main.ViewSize.Y + DialogPanel.FullSize.Y;
        Tweens.Sequence().Delay(0.2f)
            .Then(DialogPanel.Host.MoveLocalTo(new Vector3(0, above, 0), 0.4f, Axes.Y).Ease(Ease.InBack))
            .OnEnd(() => Complete("StartHideAnimation"));
        // This ends after 0.4 seconds and the panel after 0.2 + 0.4 = 0.6, so here Complete hangs
        // on the panel.
        SocialPanel.Host.MoveLocalTo(new Vector3(m_socialHidePosition, 0), 0.4f, Axes.Y).Ease(Ease.InCirc);
    }
}
