/*
 * Gives StoryMilestone the progress of this land as rows that stay reached once the player is past
 * them. An object's state therefore comes from its lowest reached row, and rows of other objects
 * in between do not matter.
 */
using static TavinWendle.StoryMilestone;

namespace TavinWendle;

/// <summary>How far the stories of Sandpocket are at each of its levels.</summary>
internal static class World4Milestones
{
    /// <summary>
    /// FsmStateWorld4GoldBus shows this: at "w4-19" its rows "w4-13" and "w4-18" hold, with the
    /// swamp's between them, and HighlightButton wins over Waiting. FsmStateWorld4Storage stays
    /// Highlighted until "w4-45" is won.
    /// </summary>
    public static readonly StoryMilestone[] All =
    [
        Always(Set(UMFields.MAP_IS_WORLD_4_INTRO_COMPLETED)),
        After("w4-1", FsmStateWorld4Intro.WaitForQuest),
        After("w4-3", FsmStateWorld4Intro.Disabled, FsmStateWorld4PrisonBus.Highlighted, Open("w4-3-1")),
        After("w4-7", FsmStateWorld4PrisonBus.Disabled, Finish("w4-3-1")),
        After("w4-11", FsmStateWorld4Stargazer.Disabled),
        After("w4-13", FsmStateWorld4GoldBus.Waiting),
        After("w4-14", FsmStateWorld4Swamp.Highlighted),
        After("w4-17", FsmStateWorld4Swamp.Disabled),
        After("w4-18", FsmStateWorld4GoldBus.HighlightButton),
        After("w4-20", FsmStateWorld4GoldBus.WaitForQuest),
        After("w4-21", FsmStateWorld4GoldBus.Disabled, Open("w4-21-1")),
        After("w4-25", FsmStateWorld4Gate1.Disabled, Finish("w4-21-1")),
        After("w4-26", FsmStateWorld4Signal.Highlighted),
        After("w4-29", FsmStateWorld4Signal.WaitForQuest),
        After("w4-30", FsmStateWorld4Signal.Disabled),
        After("w4-32", FsmStateWorld4Gate2.Highlighted, Open("w4-32-1")),
        After("w4-36", FsmStateWorld4Gate2.Disabled, Finish("w4-32-1")),
        After("w4-37", FsmStateWorld4Guard.Highlighted),
        After("w4-40", FsmStateWorld4Guard.Disabled),
        After("w4-41", FsmStateWorld4Storage.Highlighted),
        Won("w4-45", FsmStateWorld4Storage.Disabled),
    ];
}
