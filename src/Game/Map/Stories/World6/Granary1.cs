/*
 * Stages the trick with the purse, from the guards' arrival to the hero beyond the granary.
 * World6IntroGraphics calls SpawnSoldiersNearGranary during its tour; on loading, ProcessSoldiers
 * does so without the show. That call also stores where the guards came from, and FinalAnimation
 * needs those places to put them under the snow. From Rebuilding on, the figure Tavin stands in
 * for the hidden hero, TeleportTavin carries it to the next pin, and a live Disabled changes it
 * back into the hero.
 */
using static TavinWendle.FsmStateWorld6Granary1;
using static TavinWendle.StoryVerbs;

namespace TavinWendle;

/// <summary>A purse lies in the snow. Two unpaid guards go and look, and the snow comes down behind them.</summary>
[Forces("Animation>Rebuilded"), Forces("TeleportTavin>Sharing")]
public sealed class World6Granary1Graphics : MapWellObjectGraphics
{
    private const string Snow = "Fall";
    private const float Vanishing = 0.2f;
    private const float AfterFall = 2.5f;
    private const float OverPin = 32;

    /// <summary>
    /// Parent and local position from before guard duty. They hold nothing useful until
    /// SpawnSoldiersNearGranary has run.
    /// </summary>
    private (SceneObject? Parent, Vector3 Place) m_soldierLBkp;
    private (SceneObject? Parent, Vector3 Place) m_soldierRBkp;

    [Required, Doc("The camera sees purse and granary from here.")] public SceneObject CameraPoint { get; set; } = null!;
    [Doc("Seconds until then.")] public float CameraTime { get; set; } = 1;
    [Required, Doc("The left guard.")] public SceneObject SoldierL { get; set; } = null!;
    [Required, Doc("The right guard.")] public SceneObject SoldierR { get; set; } = null!;
    [Required, Doc("The left one guards here.")] public SceneObject SoldierLPoint { get; set; } = null!;
    [Required, Doc("The right one guards here.")] public SceneObject SoldierRPoint { get; set; } = null!;
    [Doc("Seconds between the two, when they come.")] public float SoldierSpawnDelay { get; set; } = 0.5f;
    [Doc("Seconds between the two, when they go.")] public float SoldierTeleportDelay { get; set; } = 0.5f;
    [Doc("Seconds until the first has seen the purse.")] public float WaitForSoldiersBubble { get; set; } = 2.3f;
    [Doc("Seconds until the purse lands.")] public float WaitBeforeBagSwitch { get; set; } = 0.7f;
    [Doc("Seconds of thought.")] public float WaitBeforeTeleport { get; set; } = 1.5f;
    [Doc("Seconds until the snow comes.")] public float WaitBeforeDown { get; set; } = 0.8f;
    [Required, Doc("The hero with the purse.")] public SceneObject Tavin { get; set; } = null!;
    [Required, Doc("Fades him.")] public TKSpriteRendererGroup TavinGroup { get; set; } = null!;
    [Required, Doc("The purse in the snow, and the snow above it.")] public Animator AvalancheAnimator { get; set; } = null!;

    public override void UpdateGraphics(FsmState state, bool isLoading)
    {
        base.UpdateGraphics(state, isLoading);
        FsmStateWorld6Granary1 now = state.To<FsmStateWorld6Granary1>();
        if (isLoading)
        {
            ProcessSoldiers(now);
            Tavin.Active = now is FsmStateWorld6Granary1.Rebuilding or Animation;
        }
        switch (now)
        {
            // Without a loading guard, so it holds for both. PrepareToIntro leaves the guards to
            // the intro's tour.
            case Hi:
                Scenario.PlayScenario(IsIn(FsmStateWorld6Intro.Disabled) ? "Before" : "PrepareToIntro");
                break;
            case Highlighted or WantResources when isLoading:
                Scenario.PlayScenario("Before");
                break;
            // A loaded Disabled ends here, so ReturnHero further down runs in live play alone.
            case Disabled when isLoading:
                AvalancheAnimator.Host.Active = false;
                break;
            case FsmStateWorld6Granary1.Rebuilding:
                FinalAnimationSetup();
                break;
            case Animation:
                Play(FinalAnimation());
                break;
            case Disabled:
                ReturnHero();
                break;
            case TeleportTavin when !isLoading:
                Play(TeleportTavinToTheNextPin());
                break;
        }
    }

    /// <summary>The guards come, one after the other. Their places before that are where the purse will lie.</summary>
    public void SpawnSoldiersNearGranary(bool animated)
    {
        // Guard has to read the old place before it moves the soldier. A second call before
        // PutBack would store the guard post as the old place.
        m_soldierLBkp = Guard(SoldierL, SoldierLPoint);
        m_soldierRBkp = Guard(SoldierR, SoldierRPoint);
        if (animated)
        {
            // Both are hidden first, and Come switches them on one by one.
            SoldierL.Active = SoldierR.Active = false;
            Perform(Come());
        }
        else
        {
            SoldierL.Active = SoldierR.Active = true;
        }
    }

    private static (SceneObject? Parent, Vector3 Place) Guard(SceneObject soldier, SceneObject place)
    {
        (SceneObject? Parent, Vector3 Place) before = (soldier.Parent, soldier.LocalPosition);
        soldier.SetParent(place, keepPlace: false);
        soldier.LocalPosition = Vector3.Zero;
        return before;
    }

    private static void PutBack(SceneObject soldier, (SceneObject? Parent, Vector3 Place) place)
    {
        // The parent goes first, because the stored place is local to it.
        soldier.SetParent(place.Parent, keepPlace: false);
        soldier.LocalPosition = place.Place;
    }

    private static Wait Fade(TKSpriteRendererGroup group, float alpha, float seconds)
    {
        // The tween runs by itself. A caller may yield the returned wait or drop it and go on
        // during the fade.
        Tweens.To(group, () => group.Alpha, alpha, seconds, float.Lerp, value => group.Alpha = value).Ease(Ease.InCubic);
        return Wait.Seconds(seconds);
    }

    private static TKSpriteRendererGroup GroupOf(SceneObject soldier)
    {
        // The search includes inactive objects, so a group that is switched off is found too.
        TKSpriteRendererGroup group = soldier.Find<TKSpriteRendererGroup>(inactive: true)!;
        group.Cache();
        group.ForceUpdateEveryFrame = true;
        return group;
    }

    /// <summary>The hero is where his figure stood, so nobody walks there once more.</summary>
    private void ReturnHero()
    {
        SceneObject here = Hero.PlayerPoints["w6-9"].PlayerPointIn;
        // Exit of w6-8 and entrance of w6-9 now coincide. The figure stood OverPin above this same
        // point.
        Hero.PlayerPoints["w6-8"].PlayerPointOut.Position = here.Position;
        Hero.Host.Position = here.Position;
        Tavin.Active = false;
        ShowHero(true);
    }

    private void ProcessSoldiers(FsmStateWorld6Granary1 now)
    {
        // In Hi the guards are there only after the intro, which otherwise brings them itself.
        // Rebuilding and Animation need them as well, since FinalAnimation puts them back to the
        // places stored by this call.
        if ((now == Hi && IsIn(FsmStateWorld6Intro.Disabled)) || now is Highlighted or QuestBubble or WantResources or FsmStateWorld6Granary1.Rebuilding or Animation)
        {
            SpawnSoldiersNearGranary(animated: false);
        }
        else
        {
            SoldierL.Active = SoldierR.Active = false;
        }
    }

    private IEnumerable<Wait> Come()
    {
        foreach (SceneObject soldier in (SceneObject[])[SoldierL, SoldierR])
        {
            Puff(soldier);
            // He is switched on before his animator is looked up, as this Find does not ask for
            // inactive objects.
            soldier.Active = true;
            soldier.Find<Animator>()!.Play("JailerIDLE");
            yield return Wait.Seconds(SoldierSpawnDelay);
        }
    }

    private void FinalAnimationSetup()
    {
        // Runs in Rebuilding and again at the start of FinalAnimation, so a map loaded into
        // Animation starts from the same picture.
        ShowHero(false);
        Tavin.Active = true;
        AvalancheAnimator.Play("AvalacheIDLEWithoutBag");
        SoldierL.Find<Animator>()!.Play("SoldierWithBag");
        SoldierR.Find<Animator>()!.Play("SoldierIDLEEmpty");
    }

    private IEnumerable<Wait> FinalAnimation()
    {
        FinalAnimationSetup();
        using (HoldInput())
        {
            // These run beside the main sequence. With the default times the throw comes at 1, the
            // purse lies at 1.7, the bubbles follow at 2.3 and 2.9, and the guards leave from 3.2.
            At(WaitForSoldiersBubble, () => Trigger(SoldierL, "Bubble"));
            At(WaitForSoldiersBubble + 0.6f, () => Trigger(SoldierR, "Bubble"));
            yield return ScrollTo(CameraPoint, CameraTime, Ease.InOutCubic);
            Trigger(Tavin, "ThrowBag");
            At(0.6f, GameSoundManager.PlayGranary1_part1);
            yield return Wait.Seconds(WaitBeforeBagSwitch);
            AvalancheAnimator.Play("AvalacheIDLE");
            yield return Wait.Seconds(WaitBeforeTeleport);
            TKSpriteRendererGroup[] groups = [GroupOf(SoldierL), GroupOf(SoldierR)];
            // Each fade takes 0.2 of the 0.5 seconds, so the first guard is gone before the second
            // starts.
            foreach (TKSpriteRendererGroup group in groups)
            {
                Puff(group.Host);
                Fade(group, 0, Vanishing);
                yield return Wait.Seconds(SoldierTeleportDelay);
            }
            // Both must be invisible by now. A SoldierTeleportDelay shorter than Vanishing would
            // show the second one jumping.
            PutBack(SoldierL, m_soldierLBkp);
            PutBack(SoldierR, m_soldierRBkp);
            Animator[] soldiers = [SoldierL.Find<Animator>()!, SoldierR.Find<Animator>()!];
            // Zip pairs by position, so both arrays must name the guards in the same order.
            foreach ((TKSpriteRendererGroup group, Animator soldier) in groups.Zip(soldiers))
            {
                Puff(group.Host);
                // They stand and stare until the snow comes.
                soldier.Play("SoldierDown");
                // A step of zero applies the first pose of SoldierDown; after that, speed 0 holds
                // it.
                soldier.Advance(0);
                soldier.Speed = 0;
                Fade(group, 1, Vanishing);
            }
            yield return Wait.Seconds(WaitBeforeDown);
            // Let go right before the snow scenario starts, so that guards and snow move together.
            Array.ForEach(soldiers, static soldier => soldier.Speed = 1);
            At(1.7f, GameSoundManager.PlayGranary1_part2);
            yield return PlayThrough(Scenario, Snow);
            yield return Wait.Seconds(AfterFall);
        }
        Next(FsmStateWorld6Granary1.Rebuilded);
    }

    /// <summary>A figure stands for the hero until he is where the road goes on.</summary>
    private IEnumerable<Wait> TeleportTavinToTheNextPin()
    {
        const float Seconds = 0.5f;
        using (HoldInput())
        {
            TavinGroup.Cache();
            Puff(Tavin);
            yield return Fade(TavinGroup, 0, Seconds);
            yield return Wait.Seconds(0.3f);
            // Moved while its alpha is 0, so nobody sees the jump. Camera and fade then take the
            // same half second.
            Tavin.Position = Hero.PlayerPoints["w6-9"].PlayerPointIn.Position + new Vector3(0, OverPin, 0);
            ScrollTo(Tavin, Seconds, Ease.InOutSine);
            Puff(Tavin);
            yield return Fade(TavinGroup, 1, Seconds);
            yield return Wait.Seconds(1.5f);
        }
        Next(Sharing);
    }
}
