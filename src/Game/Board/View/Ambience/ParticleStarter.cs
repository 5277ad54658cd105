namespace TavinWendle;

/// <summary>Shows one effect whenever it is asked to, perhaps a little later.</summary>
public sealed class ParticleStarter : Component
{
    private readonly string m_animationId = UniqueAnimationId.Get();
    private SceneObject? m_particleInstance;

    [Required, Doc("The effect.")]
    public SceneObject ParticlePrefab { get; set; } = null!;

    [Doc("Where it is shown. Without it, here.")]
    public SceneObject? ParticleHost { get; set; }

    [Doc("Seconds between the call and the effect.")]
    public float DelayBeforeShow { get; set; }

    public void Show()
    {
        if (DelayBeforeShow <= 0)
        {
            ShowInternal();
            return;
        }
        Tweens.Kill(m_animationId);
        Later(DelayBeforeShow, ShowInternal).Id(m_animationId);
    }

    public void ShowInternal()
    {
        if (m_particleInstance.Exists())
        {
            m_particleInstance.Active = false;
            m_particleInstance.Active = true;
        }
        else
        {
            m_particleInstance = ParticlePrefab.Copy(ParticleHost ?? Host);
        }
    }
}
