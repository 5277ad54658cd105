/*
 * Leads the sailor's repair quest to its end and hands over to the voyage. SailorLogic closes the
 * quest, drops the reward and then moves the second story, FsmStateSailor1, to its bubble.
 * SailorGraphics translates quest states into steps of the ship, and ShipStatesSwitcher turns a
 * step into visible parts. When the hero goes on board, Sailor1Graphics calls DisableAll to take
 * this ship away.
 */
using static TavinWendle.FsmStateSailor;
using static TavinWendle.StoryVerbs;

namespace TavinWendle;

/// <summary>His ship was tolled apart, plank by plank. It grows back in four steps.</summary>
[Forces("Rebuilded>Disabled")]
public sealed class SailorLogic : ObjectLogicType2
{
    public void OnQuestDlgCancel()
    {
        UpdateMapObjectQuestButtonIfExists();
        HighlightLevelsForCurrentStateIfExists(animated: true, noScroll: false);
    }

    /// <summary>The reward comes first, and then he thinks of his chart.</summary>
    public override void OnRebuildedDlgCancel()
    {
        // Disabled has to come before the voyage begins, because Sailor1Logic keeps its own
        // graphics hidden until this story is in that state.
        Next(Disabled);
        MapController.Instance!.DropRewardForTask(TaskService.Current?.GetMainLineTask(), () => Perform(BeginVoyage()));
    }

    private IEnumerable<Wait> BeginVoyage()
    {
        using (this.HoldInput())
        {
            yield return Wait.Seconds(1);
        }
        // Without a task service no task is selected, but the voyage still begins.
        TaskService.Current?.SelectNextMainLineTask(1, manualStart: true);
        Next(FsmStateSailor1.QuestBubble);
    }
}

/// <summary>The sailor beside his ship.</summary>
public sealed class SailorGraphics : ObjectGraphicsType2
{
    [Required, Doc("The ship.")]
    public ShipStatesSwitcher Ship { get; set; } = null!;

    [Required, Doc("The sailor, who has nothing to sail.")]
    public SceneObject SadSailorHost { get; set; } = null!;

    /// <summary>The voyage may begin at any moment, so the ship must be able to move.</summary>
    private static bool IsVoyageReady => IsIn(FsmStateSailor1.HasResourses)
        || FsmController.Instance.CheckTransitionConditions(new FsmState(FsmStateSailor1.WantResources), new FsmState(FsmStateSailor1.HasResourses));

    public override void SetGraphicsFixed(FsmState state, bool animated)
    {
        if (!animated)
        {
            Ship.SetState(ShipGraphicsState.State4);
        }
        // In an animated Disabled he stays visible, or he would be gone during the reward and the
        // pause after it. The voyage's SetGraphicsBroken hides him when its own sad sailor
        // appears.
        SadSailorHost.Active = state != Disabled || animated;
        base.SetGraphicsFixed(state, animated);
    }

    public override void SetGraphicsBroken(FsmState state, bool animated)
    {
        base.SetGraphicsBroken(state, animated);
        // While the quest is still hidden he shows only after level 41, the same level that brings
        // the sheriff's ship in PortGraphics.
        SadSailorHost.Active = state != Hided || IsWon("41");
        if (!animated)
        {
            // Two states show State3 and all others State2, so State1 is not chosen here.
            Ship.SetState(state == BetweenQuests || state == WaitForQuest2 ? ShipGraphicsState.State3 : ShipGraphicsState.State2);
        }
    }

    /// <summary>
    /// The parts are baked only while the quest is in Hided or Hi and the voyage can't start.
    /// IsVoyageReady also counts resources that would allow the step right now, not just a step
    /// already taken.
    /// </summary>
    public override void OnBatchStart(BatchStartEvent e) => Bake(Ship.Host.Children, isBaked: !IsVoyageReady && IsIn(Hided, Hi));
}

public enum ShipGraphicsState
{
    Unknown = 0,
    State1 = 1,
    State2 = 2,
    State3 = 3,
    State4 = 4,
}

/// <summary>A ship in four steps of its repair.</summary>
public sealed class ShipStatesSwitcher : Component
{
    [Required, Doc("The hull with its holes.")] public SceneObject HullBroken { get; set; } = null!;
    [Required, Doc("The sound hull.")] public SceneObject HullFixed { get; set; } = null!;
    [Required, Doc("Stands before the hull.")] public SceneObject ScaffoldFront { get; set; } = null!;
    [Required, Doc("Stands behind it.")] public SceneObject ScaffoldBack { get; set; } = null!;
    [Required, Doc("A bare mast.")] public SceneObject Mast1 { get; set; } = null!;
    [Required, Doc("Another one.")] public SceneObject Mast2 { get; set; } = null!;
    [Required, Doc("The sails.")] public SceneObject Sails { get; set; } = null!;
    [Required, Doc("The wheel.")] public SceneObject Wheel { get; set; } = null!;

    public int CurrentStateIndex { get; private set; }

    /// <summary>
    /// Numbers outside 0 to 4 throw. Unknown passes this check, but the overload below ignores it,
    /// so the ship stays as it was.
    /// </summary>
    public void SetState(ShipGraphicsState state)
    {
        if (state is < ShipGraphicsState.Unknown or > ShipGraphicsState.State4)
        {
            throw new ArgumentOutOfRangeException(nameof(state));
        }
        SetState((int)state);
    }

    /// <summary>Any other number changes nothing.</summary>
    public void SetState(int index)
    {
        if (index is < 1 or > 4)
        {
            return;
        }
        // Step 1 shows the broken hull, scaffold and bare masts; step 2 changes only the hull.
        // Step 3 replaces the bare masts with the sails, and step 4 drops the scaffold and adds
        // the wheel.
        CurrentStateIndex = index;
        HullBroken.Active = index == 1;
        HullFixed.Active = index > 1;
        ScaffoldFront.Active = ScaffoldBack.Active = index < 4;
        Mast1.Active = Mast2.Active = index < 3;
        Sails.Active = index > 2;
        Wheel.Active = index > 3;
    }

    /// <summary>The ship has left.</summary>
    public void DisableAll()
    {
        // This value lies outside the four steps, so it can't be mistaken for one. A later
        // SetState would bring back only the parts named above, though every child is switched off
        // here.
        CurrentStateIndex = int.MinValue;
        foreach (SceneObject part in Host.Children)
        {
            part.Active = false;
        }
    }
}
