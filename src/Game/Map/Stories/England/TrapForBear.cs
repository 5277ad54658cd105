/*
 * Shows the pit with the caught bear, the departure of the soldiers and her way out.
 * UpdateGraphics plays LetOut when Rebuilding is reached live and leaves other cases to the base
 * class and ShowPeople, which starts SendSoldiersAway for SoldiersAnimation. LetOut waits for
 * OnSpinEffectExplosion, then has PortGraphics show the bear at the harbour. Both scenes end with
 * Next, so the story goes on only when they have run through.
 */
using static TavinWendle.FsmStateWorld1TrapForBear;
using static TavinWendle.StoryVerbs;

namespace TavinWendle;

/// <summary>Noll and Perkin dug a pit for Tavin, and caught a lady.</summary>
[Forces("SoldiersAnimation>TavinBubble")]
public sealed class World1TrapForBearGraphics : MapCollectObjectGraphics
{
    /// <summary>
    /// Carries the moment of the burst from OnSpinEffectExplosion to LetOut. Without that call
    /// LetOut waits on and Rebuilded isn't reached.
    /// </summary>
    private bool m_isOut;

    [Required, Doc("The bear who wants out.")] public SceneObject BearActive { get; set; } = null!;
    [Required, Doc("The bear who waits.")] public SceneObject BearCalm { get; set; } = null!;
    [Required, Doc("The pit.")] public SceneObject Pit { get; set; } = null!;
    [Required, Doc("Its near edge, in front of the bear.")] public SceneObject PitMask { get; set; } = null!;
    [Required, Doc("Where she is seen again.")] public SceneObject BearSpawnEffect { get; set; } = null!;
    [Required, Doc("He leaves first.")] public SceneObject Soldier1 { get; set; } = null!;
    [Required, Doc("He follows.")] public SceneObject Soldier2 { get; set; } = null!;
    [Required, Doc("Where the first one was.")] public SceneObject Soldier1Effect { get; set; } = null!;
    [Required, Doc("Where the second one was.")] public SceneObject Soldier2Effect { get; set; } = null!;
    [Required, Doc("The camera looks at the pit.")] public SceneObject BearTrapCameraPoint { get; set; } = null!;
    [Required, Doc("The camera looks at the free bear.")] public SceneObject BearFreeCameraPoint { get; set; } = null!;
    [Required, Doc("The camera sees bear and hero.")] public SceneObject BetweenBearAndTavinCameraPoint { get; set; } = null!;

    public override void UpdateGraphics(FsmState state, bool isLoading)
    {
        if (state == Rebuilding && !isLoading)
        {
            Play(LetOut());
        }
        else
        {
            base.UpdateGraphics(state, isLoading);
            ShowPeople(state.To<FsmStateWorld1TrapForBear>(), isLoading);
        }
        // The pit is set after either branch, so it also holds during LetOut. It is there in every
        // state but Hi, while its near edge goes again in Disabled, when no bear has to be
        // covered.
        bool isDug = state != Hi;
        Pit.Active = isDug;
        PitMask.Active = isDug && state != Disabled;
    }

    public override void OnSpinEffectExplosion()
    {
        ShowBear(isCalm: null);
        m_isOut = true;
    }

    private void ShowPeople(FsmStateWorld1TrapForBear state, bool isLoading)
    {
        // This scene plays on loading too, because its end is what leads to TavinBubble.
        if (state == SoldiersAnimation)
        {
            ShowBear(isCalm: false);
            Play(SendSoldiersAway());
            return;
        }
        if (state == TavinInTheWay && !isLoading)
        {
            ScrollTo(BetweenBearAndTavinCameraPoint, 1.5f, Ease.InOutSine);
        }
        bool areGuarding = state == BearTrapped;
        Soldier1.Active = Soldier2.Active = areGuarding;
        // She is always restless while guarded. In the three later states she is so only when they
        // are reached live: QuestBubble shows BearActive in play, but BearCalm after loading.
        bool isRestless = areGuarding || (!isLoading && state is TavinBubble or TavinInTheWay or QuestBubble);
        ShowBear(isCalm: state is Hi or Rebuilded or Disabled ? null : !isRestless);
    }

    /// <summary>
    /// False shows the restless bear, true the calm one, and null neither, for when she is not in
    /// the pit.
    /// </summary>
    private void ShowBear(bool? isCalm)
    {
        BearActive.Active = isCalm == false;
        BearCalm.Active = isCalm == true;
    }

    private IEnumerable<Wait> SendSoldiersAway()
    {
        using (HoldInput())
        {
            ScrollTo(BearTrapCameraPoint, 0.6f, Ease.InOutSine);
            // The camera arrives after 0.6 seconds and rests for 0.4 before the first soldier
            // vanishes. The second follows at 1.35 seconds, and input is free again at 2.35.
            yield return Wait.Seconds(1);
            Vanish(Soldier1, Soldier1Effect);
            yield return Wait.Seconds(0.35f);
            Vanish(Soldier2, Soldier2Effect);
            yield return Wait.Seconds(1);
        }
        Next(TavinBubble);
    }

    private static void Vanish(SceneObject soldier, SceneObject effect)
    {
        soldier.Active = false;
        effect.Active = true;
        GameSoundManager.PlayCharAppearEffect();
    }

    /// <summary>Up the ladder she goes, and on to the harbour.</summary>
    private IEnumerable<Wait> LetOut()
    {
        Spin(SpinEffect, EffectFocusPoint, Fixed, Broken);
        yield return Wait.Until(() => m_isOut);
        using (HoldInput())
        {
            ScrollTo(BearFreeCameraPoint, 0.8f, Ease.InOutSine);
            yield return Wait.Seconds(1);
            // PortGraphics decides on the standing bear only in its own updates, so it has to be
            // told now. The camera has been in place for 0.2 seconds by then. If the scene has no
            // PortGraphics, this step is skipped.
            Scene.Find<PortGraphics>()?.ShowBearAfterTrapQuest();
            BearSpawnEffect.Active = true;
            yield return Wait.Seconds(2);
        }
        Next(Rebuilded);
    }
}
