/*
 * Sets the trap, catches the two soldiers and the boar, and lets the sheriff shut the gate.
 * UpdateGraphics decides by state and won levels who is seen; the spin effect's explosion runs
 * CatchSomebody, which ends with everybody under the net. SetGraphicsFixed then brings the sheriff
 * to the gate in Rebuilded, and plays CloseGate in Gates, which leads to FinalDialog. ShowCaught
 * sets the same outcome without the scene when the story is Disabled. GatesGraphics uses OpenGates
 * and CloseGates for its key.
 */
using static TavinWendle.FsmStateTrapForSheriff;
using static TavinWendle.StoryVerbs;

namespace TavinWendle;

/// <summary>Tavin blows the horn for lunch. The sheriff has eaten; two soldiers and a boar have not.</summary>
[Forces("Gates>FinalDialog")]
public sealed class TrapForSheriffGraphics : SettledGraphics
{
    [Required, Doc("Tavin with the horn. He knows Horn.")] public Animator TavinAnimator { get; set; } = null!;
    [Required, Doc("The net. It knows FallDown and its end, NetFalled.")] public Animator TrapAnimator { get; set; } = null!;
    [Required, Doc("The boar. It knows Trap and its end, FallDown.")] public Animator BoarAnimator { get; set; } = null!;
    [Required, Doc("Noll.")] public Animator Soldier1Animator { get; set; } = null!;
    [Required, Doc("Perkin.")] public Animator Soldier2Animator { get; set; } = null!;
    [Required, Doc("The sheriff. He knows GoneReady and Gone.")] public Animator SheriffAnimator { get; set; } = null!;
    [Required, Doc("The gate. It knows Open, Close and Closed.")] public Animator GateAnimator { get; set; } = null!;
    [Required, Doc("Noll stands here under the net.")] public SceneObject Soldier1TrapAnchor { get; set; } = null!;
    [Required, Doc("Perkin stands here under the net.")] public SceneObject Soldier2TrapAnchor { get; set; } = null!;
    [Required, Doc("The sheriff stands here at the gate.")] public SceneObject SheriffGateAnchor { get; set; } = null!;
    [Required, Doc("A part of the net that waits in the first level of the side road.")] public SceneObject NetPart1 { get; set; } = null!;
    [Required, Doc("The part in the second one.")] public SceneObject NetPart2 { get; set; } = null!;
    [Required, Doc("The part in the third one.")] public SceneObject NetPart3 { get; set; } = null!;
    [Required, Doc("Template of the cloud in which somebody appears.")] public SceneObject FxSpawnParticles { get; set; } = null!;

    private static bool IsNetWon => IsWon("w3-40-1") && IsWon("w3-40-2") && IsWon("w3-40-3");

    public override void UpdateGraphics(FsmState state, bool isLoading)
    {
        base.UpdateGraphics(state, isLoading);
        FsmStateTrapForSheriff now = state.To<FsmStateTrapForSheriff>();
        // A part can be hidden here but not shown again: one that the base class or the scene has
        // switched off stays off.
        NetPart1.Active &= !IsWon("w3-40-1");
        NetPart2.Active &= !IsWon("w3-40-2");
        NetPart3.Active &= !IsWon("w3-40-3");
        if (now <= HasResources)
        {
            // After HasResources these three are left alone, because the scenes switch them on and
            // off themselves.
            Soldier1Animator.Host.Active = Soldier2Animator.Host.Active = SheriffAnimator.Host.Active = now != Hi;
        }
        TavinAnimator.Host.Active = now <= Sharing && IsWon("w3-42");
        // The figure with the horn is Tavin too, so the hero on the map gives way to it.
        // SetGraphicsFixed shows him again in Disabled, unless w3-45 is won.
        if (TavinAnimator.Host.Active)
        {
            ToggleHero(isVisible: false);
        }
        // The net hangs as soon as its three parts are won, even before HasResources.
        TrapAnimator.Host.Active = now >= HasResources || IsNetWon;
        if (now == Disabled)
        {
            ShowCaught();
        }
        else
        {
            KeepFriendsOff("w3-44");
        }
    }

    public override void SetGraphicsFixed(FsmState state, bool animated)
    {
        base.SetGraphicsFixed(state, animated);
        Log.Warning($"[TrapForSheriffGraphics]: UpdateState: {state.GetStateName()}");
        if (state == Disabled && !IsWon("w3-45"))
        {
            ToggleHero(isVisible: true);
        }
        else if (state == FsmStateTrapForSheriff.Gates)
        {
            Play(CloseGate());
        }
        else if (state == FsmStateTrapForSheriff.Rebuilded)
        {
            // CatchSomebody has switched the sheriff off, and Put brings him back at the gate.
            // GoneReady comes here, ahead of the Gone that CloseGate sends.
            Put(SheriffAnimator, SheriffGateAnchor);
            SheriffAnimator.SetTrigger("GoneReady");
        }
    }

    public override void OnSpinEffectExplosion() => Perform(CatchSomebody());

    public void OpenGates()
    {
        GateAnimator.SetTrigger("Open");
        GameSoundManager.PlayGateOpenEffect();
    }

    /// <summary>
    /// Closed is the trigger used without a scene. CloseGate uses Close instead, with a sound and a
    /// second to wait.
    /// </summary>
    public void CloseGates() => GateAnimator.SetTrigger("Closed");

    private static void ToggleHero(bool isVisible) => Hero.ToggleVisibility(isVisible, animated: false, null, showParticle: false);

    private static void Put(Animator who, SceneObject place)
    {
        who.Host.Active = true;
        // The soldier takes over the place of his new parent, and the reset below drops any
        // offset, size or turn he had before.
        who.Host.SetParent(place, keepPlace: false);
        (who.Host.LocalPosition, who.Host.Scale, who.Host.Rotation) = (Vector3.Zero, Vector3.One, Vector3.Zero);
    }

    private void ShowCaught()
    {
        SheriffAnimator.Host.Active = false;
        Put(Soldier1Animator, Soldier1TrapAnchor);
        Put(Soldier2Animator, Soldier2TrapAnchor);
        BoarAnimator.Play("FallDown", at: 1);
        Soldier1Animator.Play("TrapFallIdle");
        Soldier2Animator.Play("TrapFallIdle");
        TrapAnimator.Play("NetFalled");
        // Once the story of the gates is Disabled the gate has been opened, and must not be shut
        // again by this one.
        if (!IsIn(FsmStateGates.Disabled))
        {
            CloseGates();
        }
    }

    private IEnumerable<Wait> CatchSomebody()
    {
        yield return Wait.Seconds(0.5f);
        yield return ScrollTo(Soldier1Animator.Host, 0.5f, Ease.Linear);
        // Counted from the horn, Noll looks around at 1 second and Perkin at 1.3; they leave at
        // 2.3 and 2.8. After half a second of scrolling they appear by the boar at 3.3 and 3.8,
        // the net falls at 4.3 and the caught react at 4.9.
        TavinAnimator.SetTrigger("Horn");
        GameSoundManager.PlayTrapHornEffect();
        yield return Wait.Seconds(1);
        Soldier1Animator.SetTrigger("LookAround");
        yield return Wait.Seconds(0.3f);
        Soldier2Animator.SetTrigger("LookAround");
        yield return Wait.Seconds(1);
        Leave(Soldier1Animator);
        yield return Wait.Seconds(0.5f);
        Leave(Soldier2Animator);
        yield return ScrollTo(BoarAnimator.Host, 0.5f, Ease.Linear);
        ComeForLunch(Soldier1Animator, Soldier1TrapAnchor);
        // Switched off while the camera is at the boar. He is seen again when Rebuilded puts him
        // at the gate.
        SheriffAnimator.Host.Active = false;
        yield return Wait.Seconds(0.5f);
        ComeForLunch(Soldier2Animator, Soldier2TrapAnchor);
        yield return Wait.Seconds(0.5f);
        TrapAnimator.SetTrigger("FallDown");
        GameSoundManager.PlayTrapNetEffect();
        yield return Wait.Seconds(0.6f);
        foreach (Animator caught in (Animator[])[Soldier1Animator, Soldier2Animator, BoarAnimator])
        {
            caught.SetTrigger("Trap");
        }
    }

    private void Leave(Animator soldier)
    {
        soldier.Host.Active = false;
        // The cloud marks the place he leaves, so it must come before ComeForLunch moves him under
        // the net.
        ShowCloud(soldier.Host.Position);
    }

    private void ComeForLunch(Animator soldier, SceneObject place)
    {
        // Put comes first, since it also switches on the soldier whom Leave has switched off.
        Put(soldier, place);
        soldier.SetTrigger("BoarIdle");
        ShowCloud(place.Position);
    }

    private void ShowCloud(Vector3 position)
    {
        SpawnEffectAtPos(FxSpawnParticles, position, 2);
        GameSoundManager.PlayCharAppearEffect();
    }

    private IEnumerable<Wait> CloseGate()
    {
        using (HoldInput())
        {
            // The sheriff has one second to go before the gate starts to close, and the gate one
            // more before input is free and FinalDialog begins.
            SheriffAnimator.SetTrigger("Gone");
            yield return Wait.Seconds(1);
            GateAnimator.SetTrigger("Close");
            GameSoundManager.PlayGatCloseEffect();
            yield return Wait.Seconds(1);
        }
        Next(FinalDialog);
    }
}
