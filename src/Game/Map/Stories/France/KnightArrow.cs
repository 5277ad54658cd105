/*
 * Flies arrows between two points and lets an archer's clip fire them. KnightArrow moves one arrow
 * object and fades it if asked. KnightArrowsController makes arrows from a template in two steps
 * that must come in order: SpawnArrow leaves a new arrow following the bow and remembers it in
 * m_lastArrow, then LaunchArrow frees it, sends it off with Fly and forgets it.
 */
namespace TavinWendle;

/// <summary>An arrow that flies straight from one place to another.</summary>
public sealed class KnightArrow : Component
{
    [Required, Doc("The arrow itself.")]
    public SceneObject Arrow { get; set; } = null!;

    [Required, Doc("It flies from here.")]
    public SceneObject StartPoint { get; set; } = null!;

    [Required, Doc("It lands here.")]
    public SceneObject EndPoint { get; set; } = null!;

    [Doc("Where it points. Down turns it upside down and lets it fall faster and faster.")]
    public Direction Direction
    {
        get;
        // Down reaches into Arrow, so Arrow must be set first, and it replaces Ease, so a
        // different ease must be set afterwards. Other values are only stored: they do not turn
        // the arrow back.
        set
        {
            field = value;
            if (value == Direction.Down)
            {
                Arrow.Scale = new Vector3(1, -1, 1);
                Ease = Ease.InQuart;
            }
        }
    }

    [Doc("Seconds on the way.")]
    public float FlyTime { get; set; } = 0.6f;

    [Doc("How it flies.")]
    public Ease Ease { get; set; } = Ease.Linear;

    [Doc("It is gone as soon as it lands.")]
    public bool AutomaticDestroy { get; set; }

    [Doc("It fades out at the end.")]
    public bool FadeOutOnEnd { get; set; }

    [Doc("Seconds until then.")]
    public float FadeOutOnEndDelay { get; set; }

    [Doc("Seconds that it takes.")]
    public float FadeOutOnEndDuration { get; set; } = 0.2f;

    [Doc("It fades in at the start.")]
    public bool FadeInOnStart { get; set; }

    [Doc("Seconds until then.")]
    public float FadeInOnStartDelay { get; set; }

    [Doc("Seconds that it takes.")]
    public float FadeInOnStartDuration { get; set; } = 0.1f;

    /// <summary>
    /// Both fades run beside the flight, and their delays count from this call, not from the
    /// landing. With a FlyTime of 0.6 and a FadeOutOnEndDelay of 0.5, the arrow begins to fade 0.1
    /// seconds before it lands.
    /// </summary>
    public void Fly(Action? onComplete)
    {
        if (FadeInOnStart)
        {
            ChangeAlpha(0, 0);
            Later(FadeInOnStartDelay, () => ChangeAlpha(1, FadeInOnStartDuration));
        }
        Arrow.Position = StartPoint.Position;
        // The target is read once, here. Moving EndPoint during the flight does not bend the path.
        Arrow.MoveTo(EndPoint.Position, FlyTime).Ease(Ease).OnEnd(() =>
        {
            if (AutomaticDestroy)
            {
                Host.Destroy();
            }
            // Comes after the host may have been destroyed, so the callback must not count on this
            // arrow. It may be null.
            onComplete?.Invoke();
        });
        if (FadeOutOnEnd)
        {
            Later(FadeOutOnEndDelay, () => ChangeAlpha(0, FadeOutOnEndDuration));
        }
    }

    public void ChangeAlpha(float alpha, float seconds)
    {
        const float AtOnce = 0.01f;
        // A delayed fade can arrive when the arrow is already gone.
        if (!Arrow.Exists())
        {
            return;
        }
        foreach (SpriteRenderer part in Arrow.FindAll<SpriteRenderer>())
        {
            // Times under 0.01 seconds set the alpha directly. That is why ChangeAlpha(0, 0) hides
            // an arrow before the fade-in begins.
            if (seconds < AtOnce)
            {
                part.SetAlpha(alpha);
            }
            else
            {
                part.FadeTo(alpha, seconds).Ease(Ease.Linear);
            }
        }
    }
}

/// <summary>Lets an archer shoot, at the moments that his clip chooses.</summary>
public sealed class KnightArrowsController : Component
{
    /// <summary>
    /// The arrow on the bow, or null when none is drawn.
    /// </summary>
    private KnightArrow? m_lastArrow;

    [Required, Doc("His bow. A drawn arrow stays with it.")]
    public SceneObject ArrowPoint { get; set; } = null!;

    [Required, Doc("Template of the arrow.")]
    public SceneObject KnightArrowPrefab { get; set; } = null!;

    public void OnSpawnArrowAnimationEvent() => SpawnArrow();

    public void OnLaunchArrowAnimationEvent() => LaunchArrow();

    public void SpawnArrow()
    {
        const float AppearSeconds = 0.2f;
        SceneObject arrow = KnightArrowPrefab.Copy();
        arrow.Position = ArrowPoint.Position;
        arrow.Add(new FollowGameObject2D { Target = ArrowPoint });
        // The template must carry a KnightArrow, or the next line fails.
        m_lastArrow = arrow.GetComponent<KnightArrow>()!;
        m_lastArrow.ChangeAlpha(0, 0);
        m_lastArrow.ChangeAlpha(1, AppearSeconds);
    }

    public void LaunchArrow()
    {
        // A launch without a drawn arrow does nothing, so a second event for the same arrow is
        // ignored.
        if (m_lastArrow.OrNone() is not { } arrow)
        {
            return;
        }
        GameSoundManager.PlayArrowsFlyEffect();
        // It must stop following the bow before it flies, or two movements would pull at it. Fly
        // begins at StartPoint, so that point is put where the bow is now.
        arrow.Host.Remove(arrow.GetComponent<FollowGameObject2D>()!);
        arrow.StartPoint.Position = ArrowPoint.Position;
        arrow.Fly(null);
        m_lastArrow = null;
    }
}
