namespace TavinWendle;

/// <summary>Changes what an effect has in the air at the moment.</summary>
public static class ParticleSystemUtils
{
    public static void SetAlpha(ParticleSystem effect, float alphaCoef)
    {
        foreach (ref Particle particle in effect.Live)
        {
            particle.Alpha = (byte)(particle.Alpha * alphaCoef);
        }
    }

    public static void SetLifeTime(ParticleSystem effect, float lifeTime)
    {
        foreach (ref Particle particle in effect.Live)
        {
            particle.LifeLeft = lifeTime;
        }
    }
}
