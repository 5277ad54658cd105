namespace TavinWendle;

/// <summary>Fades the loading screen in, and away again once all of the new scene can be seen.</summary>
internal sealed class Curtain(Component owner, CanvasGroup group, SceneObject panel)
{
    /// <summary>Seconds that are left for the fade, however late its own pictures come.</summary>
    private const float ShortestFade = 0.2f;

    private readonly string m_waitId = UniqueAnimationId.Get();
    private Action? m_fade;

    public float Alpha { set => group.Alpha = value; }

    public void Close(Action onEnd)
    {
        double end = Clock.Time + SceneTransition.AnimationLength;
        FadeOnce(() => Screen.Expect(panel) || Clock.Time > end - ShortestFade, () =>
        {
            Screen.Bring(panel);
            group.FadeTo(1, Math.Max((float)(end - Clock.Time), ShortestFade)).OnEnd(() =>
            {
                Screen.Cover();
                onEnd();
            });
        });
    }

    public void Open(Action onBegin, Action onEnd)
    {
        group.Alpha = 1;
        FadeOnce(Screen.Sharpen, () =>
        {
            Screen.Uncover();
            group.FadeTo(0, SceneTransition.AnimationLength).OnEnd(onEnd);
            onBegin();
        });
    }

    /// <summary>Who waits for the end of an earlier fade hears of it now; what is seen goes on from where it is.</summary>
    public void Finish()
    {
        Tweens.Kill(m_waitId);
        Fade();
        float alpha = group.Alpha;
        if (Tweens.Complete(group) > 0)
        {
            group.Alpha = alpha;
        }
    }

    /// <summary>
    /// Details come piece by piece, so that what moves goes on moving. And the fade never begins in a long frame: it would
    /// leap.
    /// </summary>
    private void FadeOnce(Func<bool> isSharp, Action fade)
    {
        m_fade = fade;
        owner.Perform(Steps(), m_waitId);

        IEnumerable<Wait> Steps()
        {
            do
            {
                yield return Wait.Frame;
            }
            while (!isSharp());
            Fade();
        }
    }

    private void Fade()
    {
        Action? fade = m_fade;
        m_fade = null;
        fade?.Invoke();
    }
}
