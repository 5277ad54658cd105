namespace TavinWendle;

/// <summary>One hint: a chain of pieces, or a picture with words. It fades as a whole.</summary>
public sealed class HintsPanel : Component
{
    private const float SecondsOfForcedHide = 0.15f;
    private const float SecondsToMove = 0.25f;
    private const float SecondsUntilSettled = 1;

    private readonly string m_idAnimation = UniqueAnimationId.Get();
    private readonly string m_idFadeOut = UniqueAnimationId.Get();
    private readonly List<Drawable> m_pictures = [];
    private readonly List<Drawable> m_texts = [];
    private readonly List<ParticleSystem> m_particles = [];
    private bool m_isLeaving;

    [Doc("Seconds of a fade.")]
    public float SpeedAnimation { get; set; } = 0.3f;

    /// <summary>The pieces of a chain, in order.</summary>
    public List<PieceType> Chain { get; set; } = [];

    public bool IsInView => Host.Active && !m_isLeaving;

    /// <summary>The hint counts as shown only some time after it can be seen.</summary>
    public bool IsShowed { get; private set; }

    /// <summary>Takes stock of everything in the panel, and puts the panel away.</summary>
    public void Initialize()
    {
        foreach (Drawable part in Host.FindAll<Drawable>())
        {
            switch (part)
            {
                case ParticleSystem particles:
                    m_particles.Add(particles);
                    break;
                case IText:
                    m_texts.Add(part);
                    break;
                default:
                    m_pictures.Add(part);
                    break;
            }
        }
        Host.Active = false;
    }

    public void ShowPanel(bool autoHide, float startDelay)
    {
        StopFades();
        m_isLeaving = false;
        bool wasAway = !Host.Active;
        Host.Active = true;
        if (wasAway)
        {
            SetAlpha(0);
        }
        Sequence show = Tweens.Sequence(autoHide ? m_idAnimation : null).Delay(startDelay).Then(FadeIn);
        show.Delay((autoHide ? SecondsUntilSettled : 0) + SpeedAnimation).OnEnd(() => IsShowed = true);
    }

    public void HidePanel(bool force, float delay)
    {
        if (m_isLeaving)
        {
            return;
        }
        float seconds = force ? SecondsOfForcedHide : SpeedAnimation;
        StopFades();
        m_isLeaving = true;
        Tweens.After(delay, () => FadeOut(seconds)).Id(m_idFadeOut);
        Tweens.Sequence(m_idAnimation).Delay(delay + seconds).OnEnd(() =>
        {
            IsShowed = false;
            this.OrNone()?.Host.Active = false;
        });
    }

    /// <summary>The pieces move on from where the last chain had them.</summary>
    /// <param name="way">Units to the right of their places at which they begin.</param>
    public void MoveOn(float way)
    {
        float edge = Host.Rect!.FullSize.X / 2;
        foreach (SceneObject part in Host.Children)
        {
            Vector3 home = part.LocalPosition;
            part.LocalPosition = home + new Vector3(way, 0, 0);
            part.MoveLocalTo(home, SecondsToMove).Ease(Ease.OutCubic).Id(m_idAnimation);
            if (MathF.Abs(part.LocalPosition.X) > edge)
            {
                part.Scale = Vector3.Zero;
                part.ScaleTo(1, SecondsToMove).Ease(Ease.OutCubic).Id(m_idAnimation);
            }
        }
    }

    /// <summary>In the middle, or only so far to the left of it as its length asks for.</summary>
    public void EndBefore(float end)
    {
        Vector3 place = Host.LocalPosition;
        float x = MathF.Min(0, end - (Host.Rect!.FullSize.X / 2));
        if (place.X != x)
        {
            Host.LocalPosition = place with { X = x };
        }
    }

    public IReadOnlyList<SpriteRenderer> GetSpriteRenderers() => [.. m_pictures.OfType<SpriteRenderer>().Where(static sprite => sprite.Exists())];

    /// <summary>Makes the panel as wide as its chain.</summary>
    public void UpdateBackgroundSize(IReadOnlyList<UiRect> chain)
    {
        float margin = chain.Count == 1 && !Host.Name.Contains("A1") ? 100 : 30;
        float width = chain.Sum(static part => part.FullSize.X) + margin + ((chain.Count + 2) * HintsScript.OffsetBetweenObjects);
        Host.Rect!.FullSize = Host.Rect.FullSize with { X = width };
    }

    /// <summary>A fade-out that still waits would take the new hint away again.</summary>
    private void StopFades()
    {
        Tweens.Kill(m_idFadeOut);
        if (Tweens.Complete(m_idAnimation) > 0)
        {
            IsShowed = false;
        }
    }

    private void FadeIn()
    {
        Fade(m_pictures, 1, SpeedAnimation);
        Fade(m_texts, 1, SpeedAnimation);
        foreach (ParticleSystem particles in m_particles.Where(static one => one.Exists()))
        {
            particles.Play();
        }
    }

    private void FadeOut(float seconds)
    {
        Fade(m_pictures, 0, seconds);
        Fade(m_texts, 0, SpeedAnimation);
        foreach (ParticleSystem particles in m_particles.Where(static one => one.Exists()))
        {
            foreach (ref Particle particle in particles.Live)
            {
                particle.LifeLeft = seconds;
            }
            particles.Stop();
        }
    }

    private void Fade(List<Drawable> parts, float alpha, float seconds)
    {
        parts.RemoveAll(static part => !part.Exists());
        foreach (Drawable part in parts)
        {
            part.FadeTo(alpha, seconds).Ease(EaseOf(part, alpha)).Id(m_idAnimation);
        }
    }

    /// <summary>Words come late and go soon, so that nobody sees them through what stood or will stand on the same strip.</summary>
    private Ease EaseOf(Drawable part, float alpha) =>
        Chain.Count > 0 || part is Image ? Ease.OutQuad : alpha > 0 ? Ease.InCubic : Ease.OutQuint;

    private void SetAlpha(float alpha)
    {
        foreach (Drawable part in m_pictures.Concat(m_texts).Where(static part => part.Exists()))
        {
            part.Alpha = alpha;
        }
    }
}
