/*
 * Fades out a cloud and stops what falls from it, and tells the caller how many seconds that
 * takes.
 */
namespace TavinWendle;

/// <summary>A cloud over a cell.</summary>
public class SwarmGameBoardEntityView : GameBoardEntityView
{
    private const float SecondsToFade = 0.5f;
    private const float SecondsOfLastDrops = 0.3f;

    [Required, Doc("The cloud.")]
    public SpriteRenderer SwarmSprite { get; set; } = null!;

    [Doc("What falls out of it.")]
    public List<ParticleSystem> SwarmParticles { get; set; } = [];

    public virtual float AnimateHide()
    {
        Tweens.Kill(this);
        Tweens.Sequence(this).Then(SwarmSprite.FadeTo(0, SecondsToFade));
        foreach (ParticleSystem drops in SwarmParticles)
        {
            drops.Stop();
            // 0.3 seconds is shorter than the cloud's fade of 0.5.
            ParticleSystemUtils.SetLifeTime(drops, SecondsOfLastDrops);
        }
        return SecondsToFade;
    }

    /// <summary>
    /// Starts no tween; it only reports a length of 0.5 seconds.
    /// </summary>
    public virtual float AnimateMove() => SecondsToFade;
}
