/*
 * Records how far this land's stories have come for each stretch of its road. Reach replays the
 * reached rows from the top, so a late jump passes through an object's earlier states before its
 * final one.
 */
using static TavinWendle.StoryMilestone;

namespace TavinWendle;

/// <summary>How far the stories of Northbell are at each of its levels.</summary>
internal static class World7Milestones
{
    /// <summary>
    /// At "w7-21" FsmStateWorld7Boat is TavinInTheWay and its side road is opened; a jump to
    /// "w7-23" runs that row too, then Disabled and Finish. The last row needs stage 1 of "w7-45"
    /// won, so unlocking that level leaves the cannon Highlighted.
    /// </summary>
    public static readonly StoryMilestone[] All =
    [
        Always(Set(UMFields.MAP_IS_WORLD_7_INTRO_COMPLETED)),
        After("w7-3", FsmStateWorld7Fort.Disabled),
        After("w7-4", FsmStateWorld7Catapult.Highlighted, Open("w7-4-1")),
        After("w7-6", FsmStateWorld7Catapult.Disabled, Finish("w7-4-1")),
        After("w7-10", FsmStateWorld7Sleigh.Disabled),
        After("w7-14", FsmStateWorld7Fire.Disabled),
        After("w7-17", FsmStateWorld7Shopkeeper.Disabled),
        After("w7-19", Set(UMFields.CURRENT_MAP_SPECIAL_BUILDING_TUTORIAL)),
        After("w7-20", FsmStateWorld7Boat.TavinInTheWay, Open("w7-20-1")),
        After("w7-22", FsmStateWorld7Boat.Disabled, Finish("w7-20-1")),
        After("w7-25", FsmStateWorld7SnowPile.Disabled),
        After("w7-29", FsmStateWorld7Tunnel1.Disabled),
        After("w7-31", FsmStateWorld7BrokenWall.Highlighted),
        After("w7-33", FsmStateWorld7BrokenWall.WaitForQuest),
        After("w7-34", FsmStateWorld7BrokenWall.Disabled),
        After("w7-36", FsmStateWorld7Arsenal.Highlighted, Open("w7-36-1")),
        After("w7-38", FsmStateWorld7Arsenal.Disabled, Finish("w7-36-1")),
        After("w7-39", FsmStateWorld7Tunel2.Highlighted),
        After("w7-42", FsmStateWorld7Tunel2.Disabled),
        After("w7-43", FsmStateWorld7Cannon.Highlighted),
        Won("w7-45", FsmStateWorld7Cannon.Disabled),
    ];
}
