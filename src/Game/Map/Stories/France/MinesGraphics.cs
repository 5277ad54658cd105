/*
 * Draws the mines and plays their two long scenes, the rockfall and the knight's arrows. After the
 * base class UpdateGraphics splits: a load goes to ShowLook, which sets up a finished picture, and
 * a live change goes to Begin, which starts the coroutines. Rebuilded plays the rockfall and leads
 * to KnightBubble; KnightAttack plays the arrows and leads to KnightWaitForQuest. The top panel
 * stays hidden through m_clearView from the first scene to the end of the second. The lighthouse
 * scene calls Squeak from outside.
 */
using static TavinWendle.FsmStateMines;
using static TavinWendle.StoryVerbs;

namespace TavinWendle;

/// <summary>A mountain falls on the soldiers' road. The black knight answers with two arrows, and two empty houses burn.</summary>
[Forces("Rebuilded>KnightBubble"), Forces("KnightAttack>KnightWaitForQuest")]
public sealed class MinesGraphics : MapWellObjectGraphics
{
    private const int World = 2;
    private const string LevelOfStones = "w2-6";
    private const string LevelOfFire1 = "w2-7";
    private const string LevelOfFire2 = "w2-8";

    private IDisposable? m_clearView;
    /// <summary>
    /// True only while AnimateRockfall shakes the camera; OnLateFrame reads it.
    /// </summary>
    private bool m_clampCameraEnabled;

    [Required, Doc("The soldiers who wait.")] public SceneObject SoldiersIdleHost { get; set; } = null!;
    [Required, Doc("The soldiers who march.")] public SceneObject SoldiersMoveHost { get; set; } = null!;
    [Required, Doc("The first to march.")] public List<Animator> SoldersMoveAnimators { get; set; } = [];
    [Required, Doc("Those behind them.")] public List<Animator> SoldersSecondMoveAnimators { get; set; } = [];
    [Required, Doc("Those who climb out again, over the rocks.")] public SceneObject SoldiersOutHost { get; set; } = null!;
    [Doc("Seconds before they march.")] public float SoldiersStartMoveDelay { get; set; } = 0.6f;
    [Required, Doc("The camera looks at their road.")] public SceneObject RockfallCameraTarget { get; set; } = null!;
    [Required, Doc("The rocks. They know the triggers Fall and Idle.")] public Animator TrapAnimator { get; set; } = null!;
    [Required, Doc("The black knight, with all that belongs to him.")] public SceneObject KnightHost { get; set; } = null!;
    [Required, Doc("The black knight. He knows the triggers Angry and Shot.")] public Animator KnightAnimator { get; set; } = null!;
    [Required, Doc("What his knee says.")] public MicroBubbleGenerator Knee { get; set; } = null!;
    [Required, Doc("The button over him.")] public SceneObject KnightQuestButton { get; set; } = null!;
    [Required, Doc("The hero sees him from the lighthouse.")] public SceneObject KnightPreview { get; set; } = null!;
    [Required, Doc("He sees him, too.")] public SceneObject Soldier1Preview { get; set; } = null!;
    [Required, Doc("And him.")] public SceneObject Soldier2Preview { get; set; } = null!;
    [Required, Doc("The knight's place until then.")] public SceneObject KnightPreviewPoint { get; set; } = null!;
    [Required, Doc("The first soldier's place.")] public SceneObject Soldier1PreviewPoint { get; set; } = null!;
    [Required, Doc("The second soldier's place.")] public SceneObject Soldier2PreviewPoint { get; set; } = null!;
    [Required, Doc("Template of an arrow.")] public SceneObject KnightArrowPrefab { get; set; } = null!;
    [Required, Doc("The first one lands here.")] public SceneObject Arrow1Target { get; set; } = null!;
    [Required, Doc("The second one lands here.")] public SceneObject Arrow2Target { get; set; } = null!;
    [Required, Doc("Template of what follows.")] public SceneObject ExplosionPrefab { get; set; } = null!;
    [Required, Doc("The burning houses.")] public SceneObject BuildingsHost { get; set; } = null!;
    [Required, Doc("The first of them.")] public SceneObject Buildings1Host { get; set; } = null!;
    [Required, Doc("Its flames.")] public SceneObject Buildings1FireHost { get; set; } = null!;
    [Required, Doc("The second.")] public SceneObject Buildings2Host { get; set; } = null!;
    [Required, Doc("Its flames.")] public SceneObject Buildings2FireHost { get; set; } = null!;
    [Required, Doc("The camera looks at the fire.")] public SceneObject CameraToFireTarget { get; set; } = null!;
    [Doc("Seconds before it goes there.")] public float CameraToFireDelay { get; set; } = 0.2f;
    [Doc("Seconds on the way.")] public float CameraToFireTime { get; set; } = 0.6f;
    [Doc("How it goes there.")] public Ease CameraToFireEase { get; set; } = Ease.InOutSine;

    public override void UpdateGraphics(FsmState state, bool isLoading)
    {
        base.UpdateGraphics(state, isLoading);
        FsmStateMines now = state.To<FsmStateMines>();
        if (isLoading)
        {
            ShowLook(now);
        }
        // The &= can hide a house whose level is won but does not show one: a hidden house stays
        // hidden until AnimateBuildingExplosion turns it on.
        Buildings1Host.Active &= !IsWon(LevelOfFire1);
        Buildings2Host.Active &= !IsWon(LevelOfFire2);
        if (!isLoading)
        {
            Begin(now);
        }
    }

    /// <summary>One of the knight's knees wants oil, and everybody hears it.</summary>
    public void Squeak()
    {
        // Heard at the end of the rockfall and also from the lighthouse, while the mines do not
        // yet answer a click.
        GameSoundManager.PlaySound("squeak");
        Knee.Show();
    }

    /// <summary>For developers: the mountain has just come down, and the knight has something to say.</summary>
    public void OnDebugClick()
    {
        // Taken as a load, Rebuilded has no look of its own and does not start the rockfall, so
        // the fire and the step to KnightBubble follow by hand.
        UpdateGraphics(PutInto(Rebuilded), isLoading: true);
        UpdateBuildigsFire();
        ScrollTo(Host, 0);
        Next(KnightBubble);
    }

    /// <summary>A shaken view shows nothing beside the map.</summary>
    protected override void OnLateFrame()
    {
        if (m_clampCameraEnabled)
        {
            MapController.Instance?.TouchCameraControl.CalculateBoundsAndClamp();
        }
    }

    private void ShowLook(FsmStateMines state)
    {
        const float UntilItRests = 1000;
        // States without a case, such as Rebuilded or KnightAttack, keep what the scene and the
        // base class show.
        switch (state)
        {
            case Hi or QuestBubble or WaitForQuest or Rebuilding:
                BuildingsHost.Active = SoldiersMoveHost.Active = false;
                SoldiersIdleHost.Active = true;
                SetupPreviewMode(state);
                break;
            case KnightWaitForQuest:
                UpdateBuildigsFire();
                // The fires and the knight go by different levels: with w2-7 won and w2-8 not, the
                // first fire is out and the knight still stands here.
                LayRocks(isKnightHere: !IsWon(LevelOfFire2));
                break;
            case Disabled:
                LayRocks(isKnightHere: false);
                BuildingsHost.Active = false;
                break;
        }
        // Runs the animation far ahead, so that a loaded map shows the rocks at rest and not
        // falling. It has to follow the switch, where LayRocks sets the trigger.
        TrapAnimator.Advance(UntilItRests);
    }

    private void Begin(FsmStateMines state)
    {
        switch (state)
        {
            case WaitForQuest:
                // Only on a live change; a load leaves the chosen task alone.
                TaskService.Current?.SetMainLineTaskByUid(World, "Mines");
                break;
            case Rebuilded:
                // AnimateKnightAttack gives the panel back, so it stays hidden while the knight
                // speaks in between.
                m_clearView = HideTopPanel();
                Play(AnimateRockfall());
                break;
            case KnightAttack:
                Play(AnimateKnightAttack());
                break;
            case Disabled:
                KnightHost.Active = SoldiersOutHost.Active = false;
                break;
        }
    }

    /// <summary>
    /// ShowLook calls this for four states, but only Hi, and only before w2-6 is won, moves the
    /// three figures to their preview places.
    /// </summary>
    private void SetupPreviewMode(FsmStateMines state)
    {
        if (state != Hi || IsWon(LevelOfStones))
        {
            return;
        }
        foreach ((SceneObject who, SceneObject place) in ((SceneObject, SceneObject)[])
            [(KnightPreview, KnightPreviewPoint), (Soldier1Preview, Soldier1PreviewPoint), (Soldier2Preview, Soldier2PreviewPoint)])
        {
            who.SetParent(place, keepPlace: false);
            who.LocalPosition = Vector3.Zero;
        }
    }

    private void LayRocks(bool isKnightHere)
    {
        TrapAnimator.SetTrigger("Idle");
        SoldiersIdleHost.Active = SoldiersMoveHost.Active = false;
        KnightHost.Active = KnightQuestButton.Active = SoldiersOutHost.Active = isKnightHere;
    }

    private void UpdateBuildigsFire()
    {
        BuildingsHost.Active = true;
        Buildings1FireHost.Active = !IsWon(LevelOfFire1);
        Buildings2FireHost.Active = !IsWon(LevelOfFire2);
    }

    /// <summary>
    /// Takes about 11.4 seconds with the default delay: 0.6 until the march, 4.8 of marching, 3.2
    /// for the rocks, 0.8 of shaking and 2 for the soldiers and the knight. The input is held
    /// throughout and set free before KnightBubble.
    /// </summary>
    private IEnumerable<Wait> AnimateRockfall()
    {
        const float SecondsOfMarch = 4.4f;
        const float SecondsOfSteps = 0.4f;
        const int Swings = 10;
        const float ShakeSeconds = 0.8f;
        using (HoldInput())
        {
            yield return Wait.Seconds(SoldiersStartMoveDelay);
            SoldiersIdleHost.Active = false;
            SoldiersMoveHost.Active = true;
            // Puts the steps on the clock in advance, 0.4 seconds apart and below 4.4. The
            // soldiers vanish at 0.8 + 4 = 4.8, so no step is heard after them.
            for (float at = 0; at < SecondsOfMarch; at += SecondsOfSteps)
            {
                At(at, GameSoundManager.PlaySoldierStepEffect);
            }
            SoldersMoveAnimators.ForEach(static soldier => soldier.Host.Active = true);
            // Not waited for. Its six seconds end with the sound of the fall, at 0.8 + 4 + 1.2 =
            // 6, so the camera has arrived before the shake.
            ScrollTo(RockfallCameraTarget, 6, Ease.InOutSine);
            yield return Wait.Seconds(0.8f);
            SoldersSecondMoveAnimators.ForEach(static soldier => soldier.Host.Active = true);
            yield return Wait.Seconds(4);
            SoldiersMoveHost.Active = false;
            TrapAnimator.SetTrigger("Fall");
            yield return Wait.Seconds(1.2f);
            GameSoundManager.PlayMineFallEffect();
            yield return Wait.Seconds(2);
            // The callback lowers the flag when the block is left, and so the clamping ends with
            // the shake.
            using (UntilGone(() => m_clampCameraEnabled = false))
            {
                m_clampCameraEnabled = true;
                Camera.Main.Shake(ShakeSeconds, new Vector2(15, 15), Swings);
                yield return Wait.Seconds(ShakeSeconds);
            }
            Puff(SoldiersOutHost);
            SoldiersOutHost.Active = true;
            KnightAnimator.SetTrigger("Angry");
            yield return Wait.Seconds(0.3f);
            Squeak();
            yield return Wait.Seconds(1.7f);
        }
        Next(KnightBubble);
    }

    private IEnumerable<Wait> AnimateKnightAttack()
    {
        using (HoldInput())
        {
            BuildingsHost.Active = true;
            // The common host must be active for the houses to show, but each house waits for its
            // own arrow.
            Buildings1Host.Active = Buildings2Host.Active = Buildings1FireHost.Active = Buildings2FireHost.Active = false;
            KnightAnimator.SetTrigger("Shot");
            yield return Wait.Seconds(1);
            yield return AnimateAirStrike();
        }
        Next(KnightWaitForQuest);
        // Null if the game was loaded after Rebuilded; then there is nothing to give back.
        m_clearView?.Dispose();
    }

    /// <summary>Answers a wait for the second arrow.</summary>
    private Wait AnimateAirStrike()
    {
        // Shared by the second arrow's callback, which sets it, and the returned wait, which asks
        // for it. The landing of the first arrow is not waited for.
        bool isOver = false;
        CreateArrow(Arrow1Target, () => AnimateBuildingExplosion(Buildings1Host, Buildings1FireHost, Arrow1Target));
        At(0.2f, () => CreateArrow(Arrow2Target, () =>
        {
            AnimateBuildingExplosion(Buildings2Host, Buildings2FireHost, Arrow2Target);
            isOver = true;
        }));
        // The camera leaves at 0.2 seconds, together with the second arrow, and arrives at 0.8.
        At(CameraToFireDelay, () => ScrollTo(CameraToFireTarget, CameraToFireTime, CameraToFireEase));
        return Wait.Until(() => isOver);
    }

    /// <summary>An arrow falls out of the sky.</summary>
    private void CreateArrow(SceneObject target, Action onComplete)
    {
        const float Height = 1000;
        KnightArrow arrow = KnightArrowPrefab.Copy().GetComponent<KnightArrow>()!;
        arrow.EndPoint.Position = target.Position;
        // Straight above the target: for one at height 200 the flight starts at 1200.
        arrow.StartPoint.Position = target.Position + new Vector3(0, Height, 0);
        arrow.Direction = Direction.Down;
        (arrow.FadeOutOnEnd, arrow.FadeInOnStart) = (false, true);
        arrow.Fly(onComplete);
    }

    private void AnimateBuildingExplosion(SceneObject house, SceneObject fire, SceneObject target)
    {
        const float Seconds = 3;
        SpawnEffectAtPos(ExplosionPrefab, target.Position, Seconds);
        // Switched on in the same moment as the explosion, so that the burning house seems to come
        // out of it.
        house.Active = fire.Active = true;
        GameSoundManager.PlayTorchEffect();
    }
}
