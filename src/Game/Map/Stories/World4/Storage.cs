/*
 * Drives the storehouse scenes that close the land. UpdateGraphics sets the standing look from the
 * state and starts one of three scenes: Incident in Rebuilded, HandOutGold in CoinsRain, EndLand
 * in DropReward. A scene ends by moving the state on. The crate is repaired apart from them, in
 * OnSpinEffectExplosion, as the fixed and broken hooks are empty. The batch hooks share IsBaked,
 * which keeps the parts live while a scene may still need them. Several tests compare states by
 * enum order, so that order is part of the logic.
 */
using static TavinWendle.FsmStateWorld4Storage;
using static TavinWendle.StoryVerbs;

namespace TavinWendle;

/// <summary>The sheriff counts, the cupboard leans, the cupboard falls. The gold goes home.</summary>
[Forces("Rebuilded>WinDialog"), Forces("CoinsRain>Sharing"), Forces("DropReward>Disabled")]
public sealed class World4StorageGraphics : MapCollectObjectGraphics
{
    [Required, Doc("Tavin behind the cupboard. He knows Push.")] public Animator TavinAnimator { get; set; } = null!;
    [Required, Doc("The sheriff. He knows Sit and Lay.")] public Animator SheriffAnimator { get; set; } = null!;
    [Required, Doc("The cupboard. It knows Fall, and Lay once it has gone to pieces.")] public Animator CupboardAnimator { get; set; } = null!;
    [Required, Doc("What is left of the cupboard at the next visit.")] public SceneObject CupboardFallen { get; set; } = null!;
    [Required, Doc("What he says before he can mend it.")] public MicroBubbleGenerator MendersWords { get; set; } = null!;
    [Required, Doc("Tavin between two soldiers.")] public SceneObject Arrest { get; set; } = null!;
    [Required, Doc("What John calls after him.")] public MicroBubbleGenerator Farewell { get; set; } = null!;
    [Required, Doc("The people outside.")] public SceneObject HappyPeasantsHost { get; set; } = null!;
    [Required, Doc("Who jumps first.")] public Animator HappyPeasant1Animator { get; set; } = null!;
    [Required, Doc("Who jumps next, and only once.")] public Animator HappyPeasant2Animator { get; set; } = null!;
    [Required, Doc("Shown where Tavin appears.")] public SceneObject SpawnParticle { get; set; } = null!;
    [Required, Doc("The camera looks at the sheriff here.")] public SceneObject CameraPoint { get; set; } = null!;
    [Doc("Seconds on its way.")] public float CameraTime { get; set; } = 1;
    [Doc("Seconds in which Tavin appears.")] public float TimeTavinSpawn { get; set; } = 0.6f;
    [Doc("Seconds in which he looks down.")] public float TimeBeforePush { get; set; } = 1;
    [Doc("Seconds from his push to the fall.")] public float TimeBeforeFall { get; set; } = 0.4f;
    [Doc("Seconds from the fall until the sheriff lies.")] public float TimeBeforeLay { get; set; } = 0.45f;
    [Doc("Seconds in which everybody looks at it.")] public float TimeAfterFall { get; set; } = 1.6f;
    [Required, Doc("Hands out the gold.")] public World4Gold Gold { get; set; } = null!;
    [Required, Doc("The camera looks here when the gold is handed out once more.")] public SceneObject DialogPointWall { get; set; } = null!;

    /// <summary>
    /// Searched for on first use and then kept.
    /// </summary>
    private World4Gate1Graphics Gate1 => field ??= Scene.Find<World4Gate1Graphics>()!;

    /// <summary>
    /// Asks whether the step from WantResources to HasResources would be allowed now. Highlighted
    /// counts too, though the question is still put for WantResources; in other states the answer
    /// is false without asking.
    /// </summary>
    public bool CanPay() =>
        IsIn(WantResources, Highlighted) && FsmController.Instance.CheckTransitionConditions(new FsmState(WantResources), new FsmState(HasResources));

    /// <summary>Whoever stood at the first gate has come here.</summary>
    public void HideGate1Peasants()
    {
        // Both changes belong together, or the same people would stand here and at the gate at
        // once.
        HappyPeasantsHost.Active = true;
        Gate1.HidePeasants();
    }

    public override void UpdateGraphics(FsmState state, bool isLoading)
    {
        base.UpdateGraphics(state, isLoading);
        FsmStateWorld4Storage now = state.To<FsmStateWorld4Storage>();
        // The people come as soon as the price can be paid, not only once it has been.
        if (now >= HasResources || CanPay())
        {
            HideGate1Peasants();
        }
        else
        {
            HappyPeasantsHost.Active = false;
        }
        // Sets the look before the repair. From Rebuilding on, the crate is left to
        // OnSpinEffectExplosion, so later state changes during play do not undo it.
        if (now < Rebuilding)
        {
            ShowCrate(isWhole: false);
            TavinAnimator.Host.Active = false;
            SheriffAnimator.SetTrigger("Sit");
        }
        // Has to run before the switch: a map loaded in DropReward gets the wreck first, with
        // Tavin hidden, and EndLand then brings him back.
        if (isLoading && now >= FsmStateWorld4Storage.DropReward)
        {
            ShowAfterwards();
        }
        switch (now)
        {
            case Rebuilded:
                Play(Incident());
                break;
            case CoinsRain:
                Play(HandOutGold());
                break;
            case FsmStateWorld4Storage.DropReward:
                Play(EndLand());
                break;
        }
    }

    /// <summary>Only the flash changes the crate, and a visit after it.</summary>
    public override void SetGraphicsFixed(FsmState state, bool animated)
    {
    }

    /// <inheritdoc cref="SetGraphicsFixed"/>
    public override void SetGraphicsBroken(FsmState state, bool animated)
    {
    }

    public override void OnSpinEffectExplosion()
    {
        FadeHero(isVisible: false);
        ShowCrate(isWhole: true);
        TavinAnimator.Host.Active = true;
        // He is switched on but clear, so that FadeTavin in Incident can fade him in.
        CascadeOpacity.SetForSprite(TavinAnimator.Host, 0, includeInactive: true);
        SheriffAnimator.SetTrigger("Sit");
    }

    /// <summary>While something can still happen here, nothing of it belongs to the map's tiles.</summary>
    public override void OnBatchStart(BatchStartEvent e)
    {
        foreach (SceneObject part in FixedForBatch)
        {
            Bake(part, IsBaked());
        }
    }

    public override void OnBatchEnd(BatchEndEvent e)
    {
        // Must be the same test as in OnBatchStart, or a part would count as baked in one hook and
        // as live in the other.
        if (IsBaked())
        {
            base.OnBatchEnd(e);
        }
    }

    /// <summary>For developers: the gold is handed out once more.</summary>
    public void OnDebugClick()
    {
        Gold.Refill();
        ScrollTo(DialogPointWall, 0.1f, Ease.InOutQuad);
        Later(1, () => Play(HandOutGold()));
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        HappyPeasant2Animator.Set("NoHappyIdle", true);
    }

    private bool IsBaked()
    {
        FsmStateWorld4Storage now = GetComponent<FsmObject>()!.CurrentState.To<FsmStateWorld4Storage>();
        // True before HasResources unless the price can be paid, and again in Disabled. So
        // WantResources with too little is baked, while WantResources with enough is not, and
        // neither is HasResources.
        return (now < HasResources || now == Disabled) && !CanPay();
    }

    private void ShowCrate(bool isWhole)
    {
        Broken.Active = !isWhole;
        Fixed.Active = isWhole;
    }

    private void ShowAfterwards()
    {
        ShowCrate(isWhole: true);
        SheriffAnimator.SetTrigger("Lay");
        CupboardAnimator.SetTrigger("Lay");
        HappyPeasant1Animator.SetTrigger("HappyIdle");
        CupboardFallen.Active = true;
        Gold.ShowHandedOut();
        ShowHero(isVisible: false);
        TavinAnimator.Host.Active = false;
    }

    /// <summary>
    /// Reaches active sprites alone, so the host has to be switched on first. It returns at once,
    /// and callers add the waiting themselves.
    /// </summary>
    private void FadeTavin(float alpha) => CascadeOpacity.AnimateSprite(TavinAnimator.Host, alpha, TimeTavinSpawn, null, Ease.Linear, includeInactive: false);

    private IEnumerable<Wait> Incident()
    {
        using (HideTopPanel())
        using (HoldInput())
        using (GoNear(CameraPoint, WidthOfView, HeightOfView, CameraTime))
        {
            SpawnParticle.Active = TavinAnimator.Host.Active = true;
            GameSoundManager.PlayCharAppearEffect();
            FadeTavin(1);
            // The 0.6 seconds of the fade are added to the 1 second in which he looks down. The
            // push comes at 1.6, the fall at 2, the sheriff lies at 2.45 and the block ends at
            // 4.05.
            yield return Wait.Seconds(TimeBeforePush + TimeTavinSpawn);
            TavinAnimator.SetTrigger("Push");
            yield return Wait.Seconds(TimeBeforeFall);
            CupboardAnimator.SetTrigger("Fall");
            GameSoundManager.PlaySheriffAvalanche();
            yield return Wait.Seconds(TimeBeforeLay);
            SheriffAnimator.SetTrigger("Lay");
            Camera.Main.Shake(0.4f, 12);
            yield return Wait.Seconds(TimeAfterFall);
        }
        // Asked for after the block, when the camera, the input and the panel have been given
        // back, in that order.
        Next(WinDialog);
    }

    private IEnumerable<Wait> HandOutGold()
    {
        using (HoldInput())
        {
            yield return Gold.HandOut(HappyPeasant1Animator, HappyPeasant2Animator);
        }
        Next(Sharing);
    }

    /// <summary>Tavin stays to mend the cupboard, and that is how they catch him. Everything is settled before the world opens: its map ends this scene.</summary>
    private IEnumerable<Wait> EndLand()
    {
        using (HideTopPanel())
        using (HoldInput())
        using (GoNear(CameraPoint, WidthOfView, HeightOfView))
        {
            TavinAnimator.Host.Active = true;
            FadeTavin(1);
            yield return Wait.Seconds(0.7f);
            MendersWords.Show();
            yield return Wait.Seconds(2.4f);
            // Not waited for: he fades out while the cloud and Arrest appear, 3.1 seconds into the
            // scene.
            FadeTavin(0);
            Puff(Arrest);
            Arrest.Active = true;
            // Nested, so this view is given back before the one on CameraPoint.
            using (GoNear(Gold.GoldCameraPoint2, WidthOfView, HeightOfView))
            {
                yield return Wait.Seconds(3);
                Farewell.Show();
                yield return Wait.Seconds(2.8f);
            }
        }
        // Stands outside the block, so this method holds neither input nor panel while the reward
        // is given. Input is held again for the last second before OpenNextLand.
        yield return GiveReward();
        using (HoldInput())
        {
            yield return Wait.Seconds(1);
        }
        OpenNextLand(Disabled);
    }
}
