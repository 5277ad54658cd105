namespace TavinWendle;

/// <summary>Plays the particle effects of the board by name.</summary>
public sealed class ParticleFactory
{
    private const string Pack = "common";

    private readonly Dictionary<string, SceneObject> m_particles = [];

    public static ParticleFactory Instance => RunningGame.Single<ParticleFactory>();

    public bool IsContains(string name) => m_particles.ContainsKey(name);

    public void AddParticlePrefab(string name, SceneObject template) => m_particles[name] = template;

    public SceneObject? GetParticleByName(string name) => m_particles.GetValueOrDefault(name);

    /// <summary>Makes an effect known, if the packs have it.</summary>
    public SceneObject? Load(string name)
    {
        if (GetParticleByName(name) is not { } template)
        {
            template = ResourcesManager.Instance.Load<SceneObject>(name, Pack);
            if (template is null)
            {
                return null;
            }
            AddParticlePrefab(name, template);
        }
        return template;
    }

    /// <summary>Plays an effect in the world. With automatic destruction it goes back to its pool when it is over.</summary>
    public SceneObject? Play(string name, Vector3 position, bool autoDestroy = true, bool autoload = false)
    {
        if (autoload)
        {
            Load(name);
        }
        if (GetParticleByName(name) is not { } template)
        {
            Log.Error($"ParticleFactory::Play() - name = {name}, ContainsKey = false");
            return null;
        }
        SceneObject effect = Pool.Of(template).Take(null, position);
        if (autoDestroy)
        {
            float duration = ParticleSystem.LongestDuration(effect);
            if (duration <= 0)
            {
                Log.Error("ParticleFactory::Play() - durationDestroy = 0;");
            }
            // Whoever switches an effect off before its end takes care of it.
            Tweens.After(duration, () =>
            {
                if (effect.Exists() && effect.IsActive)
                {
                    Pool.GiveBack(effect);
                }
            });
        }
        return effect;
    }

    public void Clear() => m_particles.Clear();
}
