using static TavinWendle.StoryVerbs;

namespace TavinWendle;

/// <summary>A closed road that the hero passes as a plant. It sneaks, crouches when somebody looks, and sneaks on.</summary>
[Forces("Rebuilded>FinalDialog")]
public abstract class Disguise : MapCollectObjectGraphics
{
    private const float EffectSeconds = 2;

    [Required, Doc("The hero steps out here.")]
    public SceneObject FinalTavinPosition { get; set; } = null!;

    /// <summary>The plant with the hero inside. Knows the triggers Move1 and Move2 and the switch Down.</summary>
    protected abstract Animator Plant { get; }

    protected abstract SceneObject SpawnEffect { get; }

    /// <summary>Seconds of the whole way.</summary>
    protected abstract float WaySeconds { get; }

    public override void UpdateGraphics(FsmState state, bool isLoading)
    {
        base.UpdateGraphics(state, isLoading);
        if (isLoading)
        {
            Plant.Host.Active = false;
        }
        else if (state.GetStateName() == "Rebuilded")
        {
            Play(ToTavinMove(state.Beside("FinalDialog")));
        }
        else if (state.GetStateName() == "Disabled")
        {
            Hero.StopCurrentAnimations();
        }
    }

    public override void OnSpinEffectExplosion()
    {
        Plant.Host.Active = true;
        ShowHero(isVisible: false);
    }

    /// <summary>Somebody or something is here now, in a small cloud.</summary>
    protected void Spawn(SceneObject at)
    {
        SpawnEffectAtPos(SpawnEffect, at.Position, EffectSeconds);
        at.Active = true;
        GameSoundManager.PlayCharAppearEffect();
    }

    private IEnumerable<Wait> ToTavinMove(FsmState next)
    {
        using (HoldInput())
        {
            ScrollTo(FinalTavinPosition, 5, Ease.InOutSine);
            Plant.SetTrigger("Move1");
            GameSoundManager.PlaySound("bush_steps");
            yield return Wait.Seconds(1.5f);
            Plant.Set("Down", true);
            yield return Wait.Seconds(2);
            Plant.Set("Down", false);
            yield return Wait.Seconds(1);
            Plant.SetTrigger("Move2");
            GameSoundManager.PlaySound("bush_steps");
            // This way is twice as long.
            GameSoundManager.PlaySound("bush_steps", delay: 1.4f);
            yield return Wait.Seconds(WaySeconds - 4.5f);
            Hero.Host.Position = FinalTavinPosition.Position;
            FadeHero(isVisible: true);
            Plant.Host.Active = false;
            Spawn(FinalTavinPosition);
        }
        Next(next);
    }
}
