namespace TavinWendle;

// Switching the region off and on, and hints that point at it.
public partial class RegionForPiece
{
    private const float SecondsBeforeShown = 0.2f;
    private const float SecondsToFade = 0.15f;
    private const float SecondsBeforeArrow = 1.5f;
    private const float SecondsToHideArrow = 0.7f;
    private const float ArrowBelow = 49;
    private const int MOVES_FIRST = 7;
    private const int MOVES_SECOND = 3;
    private const float LongestDelayOfJump = 0.3f;
    private const float HeightOfJump = 20;
    private const float SecondsOfJump = 0.6f;
    private const float SecondsOfLift = 0.7f;
    private const float ScaleOfPop = 1.3f;

    private readonly string ANIMATION_ID_TOGGLE = UniqueAnimationId.Get();
    private readonly string ANIMATION_ARROW_ID = UniqueAnimationId.Get();

    protected bool m_isHelp;
    private bool m_isOff;
    private bool m_isArrowDue;
    private bool m_isToggleAnimated;
    private TutorialArrow? m_arrow;

    /// <summary>It can be seen, and taken from.</summary>
    public bool IsOn => !m_isOff;

    /// <summary>How visible a text of the region is while the region is on.</summary>
    protected virtual float GetTextAlpha(WorldText text) => 1;

    /// <summary>Off, the region hears no touch and can't be seen. A won level keeps its regions off.</summary>
    public virtual void Toggle(bool enabled, bool animated)
    {
        if (enabled && GameManager.Instance.MissionController.Status == MissionStatus.Success)
        {
            return;
        }
        if (!enabled)
        {
            bool isArrowDue = m_isArrowDue || m_arrow.Exists() || Tweens.IsRunning(ANIMATION_ARROW_ID);
            HideArrow();
            m_isArrowDue = isArrowDue;
        }
        m_isOff = !enabled;
        m_boxCollider?.Enabled = enabled;
        m_isTouchEnabled = enabled;
        Tweens.Complete(ANIMATION_ID_SHINE);
        Tweens.Kill(ANIMATION_ID_TOGGLE);
        if (animated)
        {
            m_isToggleAnimated = true;
            if (m_dragSource == PieceDragSource.Respawn)
            {
                Shine?.Host.Active = true;
            }
            Tweens.Sequence(ANIMATION_ID_TOGGLE)
                .Delay(enabled ? SecondsBeforeShown : 0)
                .Then(() => Fade(enabled, SecondsToFade))
                .OnEnd(() => m_isToggleAnimated = false);
        }
        else
        {
            m_isToggleAnimated = false;
            Fade(enabled, 0);
        }
        EnablePartiles(enabled);
        if (enabled && m_isArrowDue)
        {
            ShowArrow();
        }
    }

    public void EnablePartiles(bool enabled)
    {
        foreach (ParticleSystem particles in m_particles)
        {
            if (particles.Exists())
            {
                particles.Host.Active = enabled;
            }
        }
    }

    /// <summary>Reminds the player of the region, a moment later. While it is off, the reminder waits for it.</summary>
    public void ShowArrow(float after = SecondsBeforeArrow)
    {
        m_isArrowDue = m_isOff;
        if (m_arrow.Exists() || m_isOff)
        {
            return;
        }
        Tweens.Kill(ANIMATION_ARROW_ID);
        Tweens.Sequence(ANIMATION_ARROW_ID).Delay(after).Then(() =>
        {
            if (this.Exists() && Scene.Find("CanvasUI") is { } canvas)
            {
                m_arrow = TutorialArrow.CreateAndShow(Direction.Up, Host, new Vector2(0, -ArrowBelow), canvas);
                m_arrow.Host.Rotation = new Vector3(0, 0, 180);
            }
        });
    }

    public void HideArrow()
    {
        m_isArrowDue = false;
        Tweens.Kill(ANIMATION_ARROW_ID);
        m_arrow.OrNone()?.Hide(SecondsToHideArrow, 0);
        m_arrow = null;
    }

    /// <summary>Late in a level the piece jumps once, so that it is not forgotten.</summary>
    public void Jump()
    {
        if (m_piece is not { } piece || m_isHelp || !IsFreeForHighlight()
            || GameManager.Instance.MissionController.GetFirstMissionByName(MissionName.MovesLimit) is not { CurrentValue: MOVES_FIRST or MOVES_SECOND })
        {
            return;
        }
        m_isHelp = true;
        Tweens.Sequence()
            .Delay(RandomUtils.FloatRange(0, LongestDelayOfJump))
            .Then(piece.Host.JumpLocalTo(piece.Host.LocalPosition, HeightOfJump, 2, SecondsOfJump));
    }

    /// <summary>A piece pops up, at once or when the helicopter has brought it.</summary>
    protected void LetPieceArrive(bool isLifted, Action? onEnd = null)
    {
        if (m_piece is not { } piece)
        {
            return;
        }
        Sequence arrival = Tweens.Sequence();
        if (isLifted && piece.Renderer is not null)
        {
            piece.Alpha = 0;
            arrival.Delay(SecondsOfLift).Then(() => m_piece?.Alpha = m_isOff ? 0 : 1);
        }
        arrival
            .Then(piece.Host.ScaleTo(ScaleOfPop, 0.1f))
            .Then(piece.Host.ScaleTo(PieceScale, 0.2f))
            .OnEnd(() =>
            {
                if (m_piece == piece)
                {
                    UpdateSortingLayer(false);
                    onEnd?.Invoke();
                }
            });
    }

    protected virtual void OnToggleRegionsForPieceEvent(ToggleRegionsForPieceEvent e)
    {
        if (e.Sources.Contains(m_dragSource) && !(e.Enabled && GameManager.Instance.IsShopOpened))
        {
            Toggle(e.Enabled, e.Animated && (e.Enabled || m_dragSource != PieceDragSource.Helipad));
        }
    }

    private void Fade(bool isShown, float seconds)
    {
        float alpha = isShown ? 1 : 0;
        foreach (SpriteRenderer sprite in Host.FindAll<SpriteRenderer>())
        {
            FadeTo(sprite, alpha, seconds);
        }
        foreach (Image image in Host.FindAll<Image>())
        {
            FadeTo(image, alpha, seconds);
        }
        foreach (WorldText text in Host.FindAll<WorldText>())
        {
            FadeTo(text, Math.Min(alpha, GetTextAlpha(text)), seconds);
        }
        if (m_piece is not { } piece)
        {
            return;
        }
        if (seconds > 0)
        {
            Tweens.To(piece.Host, () => piece.Alpha, alpha, seconds, float.Lerp, now => piece.Alpha = now).Ease(Ease.Linear).Id(ANIMATION_ID_TOGGLE);
        }
        else
        {
            piece.Alpha = alpha;
        }
    }

    private void FadeTo(Drawable thing, float alpha, float seconds)
    {
        if (seconds > 0)
        {
            thing.FadeTo(alpha, seconds).Ease(Ease.Linear).Id(ANIMATION_ID_TOGGLE);
        }
        else
        {
            thing.Alpha = alpha;
        }
    }
}
