/*
 * Passes alpha, order and layer on to a DrawnParts made for the host, and runs the host's particle
 * systems by alpha. Both are set up once in OnCreated, which must come before the other calls.
 */
namespace TavinWendle;

/// <summary>A part of a piece that follows it in alpha, order and layer, together with all below it.</summary>
public class PiecePartRenderer : Component
{
    private const float ParticlesShownFrom = 0.5f;
    private const float SecondsLeftWhenHidden = 0.2f;

    private DrawnParts m_parts = null!;
    private IReadOnlyList<ParticleSystem> m_particles = [];

    protected override void OnCreated()
    {
        m_parts = new DrawnParts(Host);
        m_particles = Host.FindAll<ParticleSystem>(inactive: true);
    }

    public virtual void SetAlpha(float alpha)
    {
        m_parts.Alpha = alpha;
        foreach (ParticleSystem particles in m_particles)
        {
            // At 0.5 a system that is not playing starts, at 0.49 a playing one stops; the
            // IsPlaying checks keep a fade from restarting it at every step.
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

    public virtual float GetAlpha() => m_parts.Alpha;

    public virtual void SetOrder(int order) => m_parts.SetOrder(order);

    public virtual void SetLayer(string layer) => m_parts.SetLayer(layer);
}
