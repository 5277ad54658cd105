using static TavinWendle.StoryVerbs;

namespace TavinWendle;

/// <summary>A part of the prison that the hero leaves by a way that nobody sees.</summary>
public abstract class HeroTeleport : MapWellObjectGraphics
{
    [Doc("Seconds in which he is nowhere.")]
    public float DelayBeforeReveal { get; set; } = 1.2f;

    [Required, Doc("Shown where he vanishes.")]
    public SceneObject SpawnParticle1 { get; set; } = null!;

    [Required, Doc("Shown where he comes out.")]
    public SceneObject SpawnParticle2 { get; set; } = null!;

    [Required, Doc("He vanishes here.")]
    public SceneObject TavinStartPoint { get; set; } = null!;

    [Required, Doc("He comes out here.")]
    public SceneObject TavinEndPoint { get; set; } = null!;

    /// <summary>The level that he leaves in this way.</summary>
    protected abstract string From { get; }

    /// <summary>The level at which he comes out.</summary>
    protected abstract string To { get; }

    /// <summary>The hero walks to where nobody sees him, and comes out looking the other way.</summary>
    public IEnumerable<Wait> TeleportTavin(Enum next, float delayBeforeHide = 0)
    {
        const float CameraSeconds = 0.8f;
        using (HideTopPanel())
        using (HoldInput())
        {
            yield return ScrollTo(TavinStartPoint, CameraSeconds, Ease.InOutSine);
            yield return WalkHero(Hero.Host, TavinStartPoint);
            yield return Wait.Seconds(delayBeforeHide);
            FadeHero(isVisible: false);
            Show(SpawnParticle1, TavinStartPoint);
            At(DelayBeforeReveal / 2, () => ScrollTo(TavinEndPoint, CameraSeconds, Ease.InOutSine));
            yield return Wait.Seconds(DelayBeforeReveal);
            MoveWalk();
            Hero.Host.Position = TavinEndPoint.Position;
            Hero.Host.Scale *= new Vector3(-1, 1, 1);
            Show(SpawnParticle2, TavinEndPoint);
            yield return FadeHero(isVisible: true);
        }
        Next(next);
    }

    protected static void Show(SceneObject effect, SceneObject at)
    {
        effect.Position = at.Position;
        effect.Active = true;
        GameSoundManager.PlayCharAppearEffect();
    }

    /// <summary>The hero's walk from one level to the next begins and ends where he vanishes: he is taken there, and stays.</summary>
    protected void MoveWalk()
    {
        Hero.PlayerPoints[From].PlayerPointOut.Position = TavinStartPoint.Position;
        Hero.PlayerPoints[To].PlayerPointIn.Position = TavinStartPoint.Position;
    }
}
