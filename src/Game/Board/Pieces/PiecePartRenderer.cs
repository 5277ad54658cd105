namespace TavinWendle;

/// <summary>A part of a piece that follows it in alpha, order and layer, together with all below it.</summary>
public class PiecePartRenderer : Component
{
    private const float ParticlesShownFrom = 0.5f;
    private const float SecondsLeftWhenHidden = 0.2f;

    private IReadOnlyList<Renderer> m_sprites = [];
    private IReadOnlyList<CanvasGroup> m_canvasGroups = [];
    private IReadOnlyList<Canvas> m_canvases = [];
    private IReadOnlyList<ParticleSystem> m_particles = [];

    protected override void OnCreated()
    {
        m_particles = Host.FindAll<ParticleSystem>(inactive: true);
        m_sprites = Host.FindAll<Renderer>(inactive: true);
        m_canvasGroups = Host.FindAll<CanvasGroup>(inactive: true);
        m_canvases = Host.FindAll<Canvas>(inactive: true);
    }

    public virtual void SetAlpha(float alpha)
    {
        foreach (Renderer sprite in m_sprites)
        {
            sprite.Alpha = alpha;
        }
        foreach (CanvasGroup group in m_canvasGroups)
        {
            group.Alpha = alpha;
        }
        foreach (ParticleSystem particles in m_particles)
        {
            if (alpha >= ParticlesShownFrom && !particles.IsPlaying)
            {
                particles.Play();
            }
            else if (alpha < ParticlesShownFrom && particles.IsPlaying)
            {
                ParticleSystemUtils.SetLifeTime(particles, SecondsLeftWhenHidden);
                particles.Stop();
            }
        }
    }

    public virtual float GetAlpha() =>
        m_sprites.Count > 0 ? m_sprites[0].Alpha : m_canvasGroups.Count > 0 ? m_canvasGroups[0].Alpha : 1;

    public virtual void SetOrder(int order)
    {
        foreach (Renderer sprite in m_sprites)
        {
            sprite.Order = order;
        }
        foreach (Canvas canvas in m_canvases)
        {
            canvas.Order = order;
        }
    }

    public virtual void SetLayer(string layer)
    {
        foreach (Renderer sprite in m_sprites)
        {
            sprite.Layer = layer;
        }
        foreach (Canvas canvas in m_canvases)
        {
            canvas.Layer = layer;
        }
    }
}
