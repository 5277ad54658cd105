namespace TavinWendle;

/// <summary>Fades the loading screen in, and away again once all of the new scene can be seen.</summary>
internal sealed class Curtain(Component owner, CanvasGroup group)
{
    private readonly string m_waitId = UniqueAnimationId.Get();
    private Action? m_fadeAway;

    public float Alpha { set => group.Alpha = value; }

    public void Close(Action onEnd) => group.FadeTo(1, SceneTransition.AnimationLength).OnEnd(() =>
    {
        Screen.Cover();
        onEnd();
    });

    public void Open(Action onBegin, Action onEnd)
    {
        group.Alpha = 1;
        m_fadeAway = () =>
        {
            Screen.Uncover();
            group.FadeTo(0, SceneTransition.AnimationLength).OnEnd(onEnd);
            onBegin();
        };
        owner.Perform(OpenOnceSharp(), m_waitId);
    }

    /// <summary>Who waits for the end of an earlier fade hears of it now; what is seen goes on from where it is.</summary>
    public void Finish()
    {
        Tweens.Kill(m_waitId);
        FadeAway();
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
    private IEnumerable<Wait> OpenOnceSharp()
    {
        do
        {
            yield return Wait.Frame;
        }
        while (!Screen.Sharpen());
        FadeAway();
    }

    private void FadeAway()
    {
        Action? fadeAway = m_fadeAway;
        m_fadeAway = null;
        fadeAway?.Invoke();
    }
}
