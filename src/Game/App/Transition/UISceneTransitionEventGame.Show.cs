namespace TavinWendle;

// What is seen: the way in, and the way out onto the new board.
public sealed partial class UISceneTransitionEventGame
{
    private const float FadeSeconds = 0.5f;
    private const float EventObjectJumpDuration = 0.8f;
    private const float EventObjectJumpPower = 150;

    /// <summary>The crate rests the higher, the lower the screen is.</summary>
    private static float RestOfBox => 43 * Math.Clamp(((16 / 9f) - (Screen.Size.Y / (float)Screen.Size.X)) / (4 / 9f), 0, 1);

    public void Hide(bool isAnimate)
    {
        if (!isAnimate)
        {
            ViewCanvas.Alpha = 0;
            Host.Active = false;
        }
        else
        {
            Perform(AnimateHide());
        }
    }

    private IEnumerable<Wait> AnimateShow()
    {
        const float SecondsOfBox = 0.8f;
        ViewCanvas.FadeTo(1, FadeSeconds);
        StageLabelView.Alpha = ProgressBarView.Alpha = 0;
        // Nobody is heard before he is there.
        foreach ((int i, (Animator person, SceneObject words)) in Persons.Zip([BubleLabel1.Host.Parent!, BubleLabel2.Host.Parent!]).Index())
        {
            words.Scale = Vector3.Zero;
            Tweens.Sequence(person).Delay(FadeSeconds + (0.2f * i)).Then(() => Appear(person)).Then(person.Host.ScaleTo(1, 0.5f).Ease(Ease.OutBack))
                .Then(words.ScaleTo(1, 0.3f).Ease(Ease.OutBack));
        }
        Fade(SpecialEventObjectViewAnchor.Host, 0, 0);
        Fade(SpecialEventObjectViewAnchor.Host, 1, FadeSeconds);

        yield return Wait.Seconds(1.5f);
        BoxRect.Active = true;
        BoxRect.MoveLocalTo(new Vector3(0, RestOfBox, 0), SecondsOfBox, Axes.Y).Ease(Ease.OutBack).OnEnd(static () => GameSoundManager.PlaySound("figure_set"));

        yield return Wait.Seconds(1.1f);
        BoxAnimator.SetTrigger("Open");
        m_nextEventObject?.LocalPosition = Vector3.Zero;
        GameSoundManager.PlaySound("2_gate_opening");

        yield return Wait.Seconds(1);
        m_nextEventObject?.MoveTo(SpecialEventObjectViewAnchor.Host.Position, FadeSeconds).Ease(Ease.InOutSine);
        m_nextEventObject?.ScaleTo(SpecialEventObjectViewAnchor.Host.Scale, FadeSeconds);

        yield return Wait.Seconds(FadeSeconds);
        SwapAnimator.SetTrigger(m_isEventCompleted ? "SwapEventCompleted" : "Swap");
        GameSoundManager.PlaySound("figure_set");
        if (m_isEventCompleted)
        {
            GameSoundManager.PlaySound("popup", delay: 2);
            GameSoundManager.PlaySound("popup", delay: 2.4f);
        }
        StageLabelView.FadeTo(1, 0.3f);

        yield return Wait.Seconds(0.3f);
        SwapEventObject();
        Persons.ForEach(static person => person.SetTrigger("Happy"));
        GameSoundManager.PlayWinWelldoneEffect();

        yield return Wait.Seconds(1.5f);
        if (!m_isEventCompleted)
        {
            SheriffView.ScaleTo(1, 0.8f).Ease(Ease.OutBack);
            GameSoundManager.PlaySound("popup");
        }

        yield return Wait.Seconds(2.3f);
        BoxRect.MoveLocalTo(new Vector3(0, -800, 0), SecondsOfBox, Axes.Y).Ease(Ease.OutBack);
        yield return Wait.Seconds(SecondsOfBox);
        ProgressBarView.FadeTo(1, FadeSeconds);
        yield return Wait.Seconds(FadeSeconds);
        BoxRect.Active = false;
        ShowAnimationComplete();
    }

    private IEnumerable<Wait> AnimateHide()
    {
        Persons.ForEach(static person => Fade(person.Host, 0, FadeSeconds));
        Fade(SheriffView, 0, FadeSeconds);
        SceneObject? target = m_activeEventData is null || m_isEventCompleted ? null
            : GetSourceObject(SpecialEventsUtils.GetCurrentStage(Uid), Uid, m_currentEventObject);
        if (target is null)
        {
            Fade(SpecialEventObjectViewAnchor.Host, 0, FadeSeconds);
        }
        target?.Active = false;
        ViewCanvas.FadeTo(0, 1);
        yield return Wait.Seconds(1);
        if (target.Exists() && m_currentEventObject is { } flying)
        {
            Vector3 place = m_canvas.Camera!.ToWorld(Camera.Main.ToScreen(target!.Position)) with { Z = flying.Position.Z };
            flying.JumpTo(place, EventObjectJumpPower, 1, EventObjectJumpDuration);
            flying.ScaleTo(1 / SpecialEventObjectViewAnchor.Host.Scale.X, EventObjectJumpDuration);
            yield return Wait.Seconds(EventObjectJumpDuration);
            target.OrNone()?.Active = true;
            GameSoundManager.PlaySound("figure_set");
        }
        Host.Active = false;
        if (!m_isEventCompleted)
        {
            Scene.Find<SpecialEventViewController>()?.ShowMissionIntro();
        }
    }

    /// <summary>The old work and the new part become one.</summary>
    private void SwapEventObject()
    {
        m_nextEventObject?.Destroy();
        m_currentEventObject = Put(SpecialEventsUtils.GetCurrentStage(Uid), SpecialEventObjectViewAnchor.Host, 1);
    }

    private static void Appear(Animator person)
    {
        person.SetTrigger("Sad");
        GameSoundManager.PlaySound("dialogue_char");
    }

    private static void Fade(SceneObject thing, float alpha, float seconds)
    {
        TKSpriteRendererGroup group = thing.GetComponent<TKSpriteRendererGroup>() ?? thing.Add<TKSpriteRendererGroup>();
        if (!group.IsCached || group.CachedRenderers.Keys.Any(static renderer => !renderer.Exists()))
        {
            group.Cache();
        }
        Tweens.Kill(group);
        if (seconds <= 0)
        {
            group.Alpha = alpha;
        }
        else
        {
            Tweens.Value(group.Alpha, alpha, seconds, now => group.Alpha = now).Id(group);
        }
    }
}
