/*
 * Describes story progress here with rows that begin after a level and a few that hold only up to
 * one. The latter give some objects a state from the start, where StateOf would otherwise return
 * null.
 */
using static TavinWendle.StoryMilestone;

namespace TavinWendle;

/// <summary>How far the stories of Clinkstone are at each of its levels.</summary>
internal static class World5Milestones
{
    /// <summary>
    /// An UpTo and the After below it share a level and must change together, or a gap or overlap
    /// appears. FsmStateWorld5Alarm is at Hi up to "w5-22", Highlighted from "w5-23" and Disabled
    /// from "w5-27".
    /// </summary>
    public static readonly StoryMilestone[] All =
    [
        Always(Set(UMFields.MAP_IS_WORLD_5_INTRO_COMPLETED)),
        After("w5-3", FsmStateWorld5Escape.Highlighted),
        After("w5-4", FsmStateWorld5Escape.Disabled),
        After("w5-6", FsmStateWorld5Jailer.Highlighted, Open("w5-6-1")),
        After("w5-9", FsmStateWorld5Jailer.Disabled, Finish("w5-6-1")),
        After("w5-11", FsmStateWorld5SailorSaving.SailorBubble),
        After("w5-14", FsmStateWorld5SailorSaving.Disabled),
        After("w5-16", FsmStateWorld5PrisonGate.Disabled),
        After("w5-20", FsmStateWorld5Trolley.Disabled),
        UpTo("w5-22", FsmStateWorld5Alarm.Hi),
        After("w5-22", FsmStateWorld5Alarm.Highlighted),
        After("w5-26", FsmStateWorld5Alarm.Disabled),
        After("w5-21", FsmStateWorld5Fire.Action),
        After("w5-28", FsmStateWorld5Fire.HighlightButton),
        After("w5-30", FsmStateWorld5Fire.Disabled, Open("w5-30-1")),
        UpTo("w5-31", FsmStateWorld5Ambush.Hi),
        After("w5-31", FsmStateWorld5Ambush.Highlighted),
        After("w5-35", FsmStateWorld5Ambush.Disabled, Finish("w5-30-1")),
        UpTo("w5-36", FsmStateWorld5Wanted.Hi),
        After("w5-36", FsmStateWorld5Wanted.HighlightButton),
        After("w5-40", FsmStateWorld5Wanted.Disabled, FsmStateWorld5Pier.Highlighted),
        Won("w5-45", FsmStateWorld5Pier.Disabled),
    ];
}
