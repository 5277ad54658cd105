/*
 * Plays the polar bear's story on the map, from her first roar to the opening of the next land. A
 * click replays the roar while she is highlighted. UpdateGraphics answers a state with a scenario
 * or a coroutine, and the coroutine calls Next when its scene has ended, which brings on the
 * following state. Input, top panel and camera are held in using blocks, and the move to the next
 * state comes after the block, so they are released first.
 */
using static TavinWendle.FsmStateWorld6PolarBear;
using static TavinWendle.StoryVerbs;

namespace TavinWendle;

/// <summary>Seven locks, and she roars at every wrong key.</summary>
public sealed class World6PolarBearLogic : MapCollectObjectLogic
{
    /// <summary>
    /// In Highlighted the click is spent on the roar and never reaches the base class.
    /// CameraAnimation leads back to Highlighted, so she can be made to roar again.
    /// </summary>
    public override void OnClick(string? tag = null)
    {
        if (IsIn(Highlighted))
        {
            Next(CameraAnimation);
        }
        else
        {
            base.OnClick(tag);
        }
    }
}

/// <summary>She has a few words with the sheriff. Tavin is only passing through, and rides off on her.</summary>
[Forces("CameraAnimation>Highlighted"), Forces("Rebuilding>Animation"), Forces("Animation>Rebuilded"), Forces("PeasantSpawn>PeasantDialog"), Forces("RideOff>DropReward"), Forces("DropReward>Disabled")]
public sealed class World6PolarBearGraphics : MapCollectObjectGraphics
{
    private const float VanishSeconds = 0.6f;

    [Doc("Seconds to whoever has come to say goodbye.")] public float CameraTime { get; set; } = 0.8f;
    [Doc("Seconds before the hero is back.")] public float TavinSpawn1Delay { get; set; } = 0.9f;
    [Doc("Seconds before the guest is there.")] public float PeasantSpawnDelay { get; set; } = 1.2f;
    [Doc("Seconds before the guest speaks.")] public float PeasantDialogDelay { get; set; } = 1;
    [Required, Doc("The hero comes back here.")] public SceneObject TavinPoint1 { get; set; } = null!;
    [Required, Doc("He walks up to here.")] public SceneObject TavinPoint2 { get; set; } = null!;
    [Required, Doc("The village has sent her.")] public SceneObject Peasant { get; set; } = null!;

    public override void UpdateGraphics(FsmState state, bool isLoading)
    {
        FsmStateWorld6PolarBear now = state.To<FsmStateWorld6PolarBear>();
        // A live rebuild only starts the spin and skips the base update. The story goes on when
        // the spin calls OnSpinEffectExplosion. On loading there is no spin, and the base class
        // draws the state.
        if (now == FsmStateWorld6PolarBear.Rebuilding && !isLoading)
        {
            Spin(SpinEffect, EffectFocusPoint, Fixed, Broken);
            return;
        }
        base.UpdateGraphics(state, isLoading);
        switch (now)
        {
            case Hi or WantResources or HasResources:
            // The condition belongs to Highlighted alone; the states above it play IDLE live as
            // well. Entered live, Highlighted leaves the scenario as it is after the roar.
            case Highlighted when isLoading:
                Scenario.PlayScenario("IDLE");
                break;
            case CameraAnimation:
                Play(Roar());
                break;
            case Animation:
                Play(SpeakWithSheriff());
                break;
            case PeasantSpawn:
                Play(MoveTavin());
                break;
            case TavinDialog:
                GameSoundManager.PlaySound("far_bells");
                break;
            case FsmStateWorld6PolarBear.RideOff:
                Play(RideOff());
                break;
            case FsmStateWorld6PolarBear.DropReward:
                Play(DropReward());
                break;
            // A finished story is restored without its scenes: her figures and the hero are hidden
            // at once. Live, DropReward has already hidden him.
            case Disabled when isLoading:
                Scenario.PlayScenario("HiddenAll");
                ShowHero(false);
                break;
        }
    }

    public override void OnSpinEffectExplosion() => Next(Animation);

    private IEnumerable<Wait> Roar()
    {
        using (HoldInput())
        {
            yield return PlayThrough(Scenario, "BearAgr");
        }
        Next(Highlighted);
    }

    private IEnumerable<Wait> SpeakWithSheriff()
    {
        using (HideTopPanel())
        using (HoldInput())
        using (GoNear(EffectFocusPoint!, WidthOfView, HeightOfView))
        {
            yield return PlayThrough(Scenario, "CutScene");
        }
        Next(FsmStateWorld6PolarBear.Rebuilded);
    }

    /// <summary>
    /// With the default times the guest speaks about 3.7 seconds after the start: 0.6 to vanish,
    /// 0.9 until the hero is back, 1.2 until the guest appears and 1 before the dialog.
    /// </summary>
    private IEnumerable<Wait> MoveTavin()
    {
        using (HoldInput())
        using (HideTopPanel())
        {
            Puff(Hero.Host);
            FadeHero(false);
            yield return Wait.Seconds(VanishSeconds);
            // The scroll is not waited for. It takes 0.8 seconds and the next wait 0.9, so the
            // camera has arrived before the hero does. Keep TavinSpawn1Delay above CameraTime when
            // changing either.
            ScrollTo(Peasant, CameraTime, Ease.InOutCubic);
            yield return Wait.Seconds(TavinSpawn1Delay);
            // He is moved while faded out, so the jump is not seen. Dropping his old place and
            // zeroing the local position puts him exactly on the point.
            Hero.Host.SetParent(TavinPoint1, keepPlace: false);
            Hero.Host.LocalPosition = Vector3.Zero;
            Puff(Hero.Host);
            // Perform lets him walk while this coroutine goes on counting towards the guest's
            // arrival.
            Perform(WalkUp());
            yield return Wait.Seconds(PeasantSpawnDelay);
            Peasant.Active = true;
            Puff(Peasant);
            yield return Wait.Seconds(PeasantDialogDelay);
        }
        Next(PeasantDialog);
    }

    private IEnumerable<Wait> WalkUp()
    {
        yield return FadeHero(true);
        yield return WalkHero(TavinPoint1, TavinPoint2);
        // The negative x mirrors him, so that he faces the other way once the walk is over.
        Hero.Host.Scale = new Vector3(-1, 1, 1);
    }

    private IEnumerable<Wait> RideOff()
    {
        using (HideTopPanel())
        using (HoldInput())
        using (GoNear(EffectFocusPoint!, WidthOfView, HeightOfView))
        {
            // The wait is kept instead of yielded here, so the hero can vanish 0.6 seconds into
            // the ride. It is yielded further down, and the reward comes only after the whole
            // scene.
            Wait ridden = PlayThrough(Scenario, "RideOff");
            yield return Wait.Seconds(VanishSeconds);
            Puff(Hero.Host);
            FadeHero(false);
            yield return ridden;
        }
        Next(FsmStateWorld6PolarBear.DropReward);
    }

    /// <summary>Everything is settled before the world opens: its map ends this scene.</summary>
    private IEnumerable<Wait> DropReward()
    {
        yield return GiveReward();
        using (HoldInput())
        {
            yield return Wait.Seconds(1);
        }
        ShowHero(false);
        OpenNextLand(Disabled);
    }
}
