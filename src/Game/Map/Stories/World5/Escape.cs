/*
 * Shows the prison with its three doors and plays the way in. In Hi, SetGraphicsBroken starts
 * Intro, which opens the doors, flies the camera past them as they slam and asks for JailerBubble;
 * the top panel it hid comes back in Highlighted. The other states that pass through the two
 * graphics hooks close the doors, and TavinTeleport starts the hero's move when animated. The
 * batch hooks share three tests that decide which doors go into the tiles and which stay live.
 */
using static TavinWendle.FsmStateWorld5Escape;
using static TavinWendle.StoryVerbs;

namespace TavinWendle;

/// <summary>Three doors slam, one after the other. They searched Tavin's pockets, not his hair, and there is a spoon in it.</summary>
[Forces("Hi>JailerBubble"), Forces("TavinTeleport>Disabled")]
public sealed class World5EscapeGraphics : HeroTeleport
{
    private const float MaxZoom = 500;

    /// <summary>
    /// Taken in Intro but kept out of its using block, so the panel stays hidden through
    /// JailerBubble until Highlighted.
    /// </summary>
    private IDisposable? m_clearView;

    [Required, Doc("The camera sets off here.")] public SceneObject CameraStart { get; set; } = null!;
    [Required, Doc("It arrives here.")] public SceneObject CameraEnd { get; set; } = null!;
    [Doc("Seconds on its way.")] public float CameraMoveTime { get; set; } = 6;
    [Doc("Seconds until the first door slams.")] public float Door1Delay { get; set; } = 0.9f;
    [Doc("Seconds until the second one does.")] public float Door2Delay { get; set; } = 3;
    [Doc("Seconds until the third one does.")] public float Door3Delay { get; set; } = 4.6f;
    [Required, Doc("The door to the yard.")] public Animator Gate1 { get; set; } = null!;
    [Required, Doc("The door between the wings.")] public Animator Gate2 { get; set; } = null!;
    [Required, Doc("The door of the cells.")] public Animator Gate3 { get; set; } = null!;

    protected override string From => "w5-4";

    protected override string To => "w5-5";

    private SceneObject Door1 => Gate1.Host;

    private SceneObject Door2 => Gate2.Host;

    private SceneObject Door3 => Gate3.Host;

    private bool IsBegun => !IsIn(Hi);

    public override void SetGraphicsBroken(FsmState state, bool animated)
    {
        base.SetGraphicsBroken(state, animated);
        if (state == Hi)
        {
            Play(Intro());
            // Leaves before the doors are closed below, because Intro needs them open.
            return;
        }
        ToggleGates(isOpen: false);
        if (state == Highlighted)
        {
            m_clearView?.Dispose();
            TaskService.Current?.SetMainLineTaskByUid(5, "World5Escape");
        }
    }

    public override void SetGraphicsFixed(FsmState state, bool animated)
    {
        base.SetGraphicsFixed(state, animated);
        ToggleGates(isOpen: false);
        if (state == Rebuilding)
        {
            MoveWalk();
        }
        else if (state == TavinTeleport && animated)
        {
            Play(TeleportTavin(Disabled));
        }
    }

    public void ToggleGates(bool isOpen)
    {
        foreach (Animator gate in (ReadOnlySpan<Animator>)[Gate1, Gate2, Gate3])
        {
            Move(gate, isOpen ? "Opened" : "Closed");
        }
    }

    public void OpenDoor1(bool animated) => Move(Gate1, animated ? "Opening" : "OpenFast");

    public void OpenDoor2(bool animated) => Move(Gate2, animated ? "Opening" : "OpenFast");

    // A door that still has a scene before it stays out of the map's tiles.
    public bool IsCanBatchDoor1() => IsBegun && (IsWon("w5-17") || !IsWon("w5-16"));

    /// <summary>
    /// Kept out for one stretch, with w5-9 won and w5-11 not; before and after it the door may be
    /// baked. The first door has the same gap between w5-16 and w5-17.
    /// </summary>
    public bool IsCanBatchDoor2() => IsBegun && (IsWon("w5-11") || !IsWon("w5-9"));

    public bool IsCanBatchDoor3() => IsBegun;

    public override void OnBatchStart(BatchStartEvent e)
    {
        Bake(Door1, IsCanBatchDoor1());
        Bake(Door2, IsCanBatchDoor2());
        Bake(Door3, IsCanBatchDoor3());
        Bake(FixedHost, IsIn(Disabled));
    }

    public override void OnBatchEnd(BatchEndEvent e)
    {
        // The reverse of the tests in OnBatchStart: a baked door is switched off because the tiles
        // show it, and the others stay live. Change both methods together.
        Door1.Active = !IsCanBatchDoor1();
        Door2.Active = !IsCanBatchDoor2();
        Door3.Active = !IsCanBatchDoor3();
        // Can switch it off but not on, so a host that is already hidden stays hidden.
        FixedHost.Active &= !IsIn(Disabled);
    }

    /// <summary>The camera comes in by the gate and goes to the last cell, and behind it the doors fall shut.</summary>
    public IEnumerable<Wait> Intro()
    {
        m_clearView?.Dispose();
        m_clearView = HideTopPanel(animated: false);
        using (HoldInput())
        using (UntilGone(static () => BasicIntro.IsIntro = false))
        {
            BasicIntro.IsIntro = true;
            ToggleGates(isOpen: true);
            // Zero seconds turn the animation off in MoveCamera, so the camera jumps.
            MoveCamera(CameraStart, 0, null);
            yield return UntilMapIsSeen();
            bool hasArrived = false;
            // The flag is static and the wait lets other code run, so it is set once more for the
            // flight.
            BasicIntro.IsIntro = true;
            MoveCamera(CameraEnd, CameraMoveTime, () => hasArrived = true);
            // Counted from the start of the flight, and nothing waits for the doors. The default
            // 4.6 of the last one fits into the 6 seconds of the flight; with a CameraMoveTime of
            // 4 it would still be open when the camera arrives.
            At(Door1Delay, () =>
            {
                Gate1.SetTrigger("Closed");
                GameSoundManager.PlaySound("1_doors_closing_1");
            });
            At(Door2Delay, () =>
            {
                Gate2.SetTrigger("Closed");
                GameSoundManager.PlaySound("1_doors_closing_2");
            });
            At(Door3Delay, () =>
            {
                Gate3.SetTrigger("Closed");
                GameSoundManager.PlaySound("1_doors_closing_3");
            });
            yield return Wait.Until(() => hasArrived);
        }
        Next(JailerBubble);
    }

    private static void MoveCamera(SceneObject to, float seconds, Action? onArrived) =>
        MapController.Instance!.MoveTo(to.Position, seconds > 0, seconds, Ease.InOutSine, onArrived, withZoom: false, MaxZoom);

    /// <summary>Seen at once, also by the tiles that are about to be drawn.</summary>
    private static void Move(Animator gate, string trigger)
    {
        gate.SetTrigger(trigger);
        // Zero seconds make the trigger take effect now without moving the new clip on.
        gate.Advance(0);
    }
}
