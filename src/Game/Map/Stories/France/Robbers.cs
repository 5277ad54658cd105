/*
 * Runs the raid on the guards' camp and ties its order to the miners. RobbersLogic lets the miners
 * speak when the camp wants resources, and puts off highlighting the levels until a
 * ForceFsmTransitionEvent names the miners' Disabled state. RobbersGraphics draws the camp:
 * OnSpinEffectExplosion starts Jump and Fight side by side, Fight ends with FinalDialog, and
 * UpdateGraphics then removes the cloud. A load skips the fight and places the figures directly.
 */
using static TavinWendle.FsmStateRobbers;
using static TavinWendle.StoryVerbs;

namespace TavinWendle;

/// <summary>The night guard sleeps. While the miners are being freed, nobody speaks of him.</summary>
public sealed class RobbersLogic : MapCollectObjectLogic
{
    /// <summary>
    /// A highlight was asked for and put off; OnForceFsmTransitionEvent makes up for it.
    /// </summary>
    private bool m_minersHack;

    public override void ChangeState(bool isLoading, FsmTransition? transition)
    {
        base.ChangeState(isLoading, transition);
        if (!isLoading && transition is { } way && way.StateTo == WantResources && Scene.Find<MinersLogic>() is { } miners)
        {
            Perform(AskMiners(miners));
        }
    }

    /// <summary>The levels light up when the miners are free.</summary>
    public override void HighlightLevelsForCurrentStateIfExists(bool animated, bool noScroll)
    {
        // The first test asks for the robbers' own state, the second for the miners'. In Hi or
        // Disabled nothing is put off.
        if (!IsIn(Hi, Disabled) && IsIn(FsmStateMiners.HasResources, FsmStateMiners.Rebuilding))
        {
            m_minersHack = true;
            return;
        }
        base.HighlightLevelsForCurrentStateIfExists(animated, noScroll);
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        this.Hear<ForceFsmTransitionEvent>(OnForceFsmTransitionEvent);
    }

    private void OnForceFsmTransitionEvent(ForceFsmTransitionEvent e)
    {
        if (e.State != FsmStateMiners.Disabled)
        {
            return;
        }
        if (IsIn(Highlighted))
        {
            UpdateTargetBubleStateIfExists();
        }
        // In a state other than WantResources the mark stays set for a later event.
        if (m_minersHack && IsIn(WantResources))
        {
            // Cleared before the call, because that method sets it again if it has to put off once
            // more.
            m_minersHack = false;
            HighlightLevelsForCurrentStateIfExists(animated: true, noScroll: false);
        }
    }

    private IEnumerable<Wait> AskMiners(MinersLogic miners)
    {
        using (this.HoldInput())
        {
            // While the miners are in HasResources or Rebuilding this only sets m_minersHack;
            // their bubble follows all the same.
            HighlightLevelsForCurrentStateIfExists(animated: true, noScroll: true);
            yield return Wait.Seconds(1.4f);
            miners.ShowWantResourcesBubble();
        }
    }
}

/// <summary>Three miners with carpet beaters, a cloud of dust, and soldiers tied up with a bow.</summary>
[Forces("Rebuilded>FinalDialog")]
public sealed class RobbersGraphics : MapCollectObjectGraphics
{
    [Required, Doc("The soldiers asleep.")] public SceneObject SleepingSoldiersHost { get; set; } = null!;
    [Required, Doc("The soldiers tied up.")] public SceneObject BoundSoldiersHost { get; set; } = null!;
    [Required, Doc("The miners in the camp.")] public SceneObject MinersHost { get; set; } = null!;
    [Required, Doc("The cloud of dust.")] public SceneObject FightAnimationHost { get; set; } = null!;
    [Required, Doc("The three miners.")] public List<Animator> Miners { get; set; } = [];
    [Required, Doc("Where they stand afterwards.")] public List<SceneObject> MinerFinalPoints { get; set; } = [];
    /// <summary>
    /// Each delay starts when the one before it ends: the jumps come at 0.3, 0.5 and 0.7 seconds,
    /// before the cloud at 0.9.
    /// </summary>
    [Doc("Seconds before each of the miners jumps.")] public List<float> JumpDelays { get; set; } = [0.3f, 0.2f, 0.2f];
    [Doc("Seconds until the cloud is there.")] public float ShowFightHostDelay { get; set; } = 0.9f;
    [Doc("Seconds from then until nobody sleeps any more.")] public float HideSleepingHostDelay { get; set; } = 0.4f;
    [Doc("Seconds from then until they are tied up.")] public float ShowBoundSoldiersDelay { get; set; } = 1.6f;
    [Doc("Seconds from then until somebody speaks. All four last longer than the celebration.")] public float ShowFinalDialogDelay { get; set; } = 1.2f;

    public override void UpdateGraphics(FsmState state, bool isLoading)
    {
        base.UpdateGraphics(state, isLoading);
        if (state != FinalDialog && state != Disabled)
        {
            return;
        }
        // On the live path OnSpinEffectExplosion has shown the miners and Fight has moved them
        // already.
        if (isLoading)
        {
            MinersHost.Active = true;
            SetMinersToFinalPoints();
        }
        // Fight leaves the cloud switched on; it goes here, with the change to FinalDialog.
        FightAnimationHost.Active = SleepingSoldiersHost.Active = false;
        BoundSoldiersHost.Active = true;
    }

    public override void SetGraphicsBroken(FsmState state, bool animated)
    {
        MinersHost.Active = FightAnimationHost.Active = BoundSoldiersHost.Active = false;
        SleepingSoldiersHost.Active = true;
    }

    public override void OnSpinEffectExplosion()
    {
        MinersHost.Active = true;
        // The miners beside the mine go in the same moment as those in the camp appear, so that
        // they are not seen twice.
        Scene.Find<MinersGraphics>()?.HideMiners();
        Perform(Jump());
        Perform(Fight());
    }

    /// <summary>For developers: the guards sleep again, and can be visited.</summary>
    public void OnDebugClick()
    {
        UpdateGraphics(PutInto(HasResources), isLoading: true);
        Miners.ForEach(static miner => miner.Rebind());
        GetComponent<RobbersLogic>()!.OnClick();
    }

    private void SetMinersToFinalPoints()
    {
        foreach ((Animator miner, SceneObject place) in Miners.Zip(MinerFinalPoints))
        {
            miner.Host.SetParent(place, keepPlace: false);
            miner.Host.LocalPosition = Vector3.Zero;
        }
    }

    private IEnumerable<Wait> Jump()
    {
        // A miner without a delay does not jump, as Zip ends with the shorter list.
        foreach ((Animator miner, float delay) in Miners.Zip(JumpDelays))
        {
            yield return Wait.Seconds(delay);
            miner.SetTrigger("Jump");
        }
    }

    /// <summary>
    /// With the default delays the cloud comes at 0.9 seconds, the sleepers go at 1.3, the bound
    /// soldiers appear at 2.9 and the dialog opens at 4.1.
    /// </summary>
    private IEnumerable<Wait> Fight()
    {
        using (HoldInput())
        {
            yield return Wait.Seconds(ShowFightHostDelay);
            FightAnimationHost.Active = true;
            GameSoundManager.PlayMinersFightkEffect();
            yield return Wait.Seconds(HideSleepingHostDelay);
            SleepingSoldiersHost.Active = false;
            yield return Wait.Seconds(ShowBoundSoldiersDelay);
            BoundSoldiersHost.Active = true;
            // Done while the cloud is still there, so that the sudden change of place is less
            // seen.
            SetMinersToFinalPoints();
            Miners.ForEach(static miner => miner.SetTrigger("Idle"));
            yield return Wait.Seconds(ShowFinalDialogDelay);
        }
        Next(FinalDialog);
    }
}
