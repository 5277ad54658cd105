/*
 * Ties each story of this land to the level after which it has moved on. StoryMilestone filters
 * the rows by the last unlocked level and keeps their order, both when bringing effects and when
 * looking up a state.
 */
using static TavinWendle.StoryMilestone;

namespace TavinWendle;

/// <summary>How far the stories of Otterwold are at each of its levels.</summary>
internal static class World3Milestones
{
    /// <summary>
    /// After excludes its own level. FsmStateCliff1 has no state from here at "w3-7", is at
    /// HighlightButton from "w3-8" and Disabled from "w3-10". A new row for the same object belongs
    /// between its neighbours in story order.
    /// </summary>
    public static readonly StoryMilestone[] All =
    [
        Always(Set(UMFields.MAP_IS_WORLD_3_INTRO_COMPLETED)),
        After("w3-2", FsmStateForestVillage.Disabled),
        After("w3-3", FsmStateRaft.Waiting),
        After("w3-6", FsmStateRaft.Disabled),
        After("w3-7", FsmStateCliff1.HighlightButton),
        After("w3-9", FsmStateCliff1.Disabled),
        After("w3-12", Set(UMFields.CURRENT_MAP_SPECIAL_BUILDING_TUTORIAL)),
        After("w3-13", FsmStateBonfire.Disabled, Open("w3-13-1"), FsmStateCliff2.HighlightButton),
        After("w3-14", FsmStateWolves.TavinBubble),
        After("w3-16", FsmStateCliff2.Disabled),
        After("w3-19", FsmStateWolves.Disabled, Finish("w3-13-1"), FsmStateRabbits1.HighlightButton),
        After("w3-25", FsmStateRabbits1.Disabled),
        After("w3-26", FsmStateRabbits2.HighlightButton),
        After("w3-27", Open("w3-27-1")),
        After("w3-31", FsmStateRabbits2.Disabled, FsmStateSawmill.Highlighted),
        After("w3-36", FsmStateSawmill.Disabled, Finish("w3-27-1"), FsmStateCliff3.HighlightButton),
        After("w3-38", FsmStateCliff3.Disabled),
        After("w3-39", FsmStateTrapForSheriff.Highlighted),
        After("w3-42", FsmStateTrapForSheriff.Disabled, Finish("w3-40-1")),
        Won("w3-45", FsmStateGates.Disabled),
    ];
}
