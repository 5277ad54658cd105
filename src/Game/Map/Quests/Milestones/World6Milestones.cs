/*
 * Maps the main road of this land to the story states and side roads that go with it. Many objects
 * have just a closing row, so StateOf returns null for them until that row is reached.
 */
using static TavinWendle.StoryMilestone;

namespace TavinWendle;

/// <summary>How far the stories of Mittenfell are at each of its levels.</summary>
internal static class World6Milestones
{
    /// <summary>
    /// FsmStateWorld6FrozenLake, for one, has nothing at "w6-18" and is Disabled from "w6-19".
    /// FsmStateWorld6Climbdown takes three rows: Highlighted at "w6-39", WaitForQuest at "w6-40",
    /// Disabled from "w6-41".
    /// </summary>
    public static readonly StoryMilestone[] All =
    [
        Always(Set(UMFields.MAP_IS_WORLD_6_INTRO_COMPLETED)),
        After("w6-1", FsmStateWorld6Intro.Disabled),
        After("w6-5", FsmStateWorld6Mountain.Disabled),
        After("w6-8", FsmStateWorld6Granary1.Disabled),
        After("w6-10", FsmStateWorld6Tower.TavinInTheWay, Open("w6-9-1")),
        After("w6-13", FsmStateWorld6Tower.Disabled, Finish("w6-9-1")),
        After("w6-18", FsmStateWorld6FrozenLake.Disabled),
        After("w6-19", FsmStateWorld6Granary2.Highlighted),
        After("w6-22", FsmStateWorld6Granary2.Disabled),
        After("w6-25", FsmStateWorld6RopeBridge.TavinInTheWay, Open("w6-23-1")),
        After("w6-27", FsmStateWorld6RopeBridge.Disabled, Finish("w6-23-1")),
        After("w6-33", FsmStateWorld6Geysers.Disabled),
        After("w6-38", FsmStateWorld6Climbdown.Highlighted),
        After("w6-39", FsmStateWorld6Climbdown.WaitForQuest),
        After("w6-40", FsmStateWorld6Climbdown.Disabled),
        After("w6-41", FsmStateWorld6PolarBear.Highlighted),
        Won("w6-45", FsmStateWorld6PolarBear.Disabled),
    ];
}
