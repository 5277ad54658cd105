/*
 * Holds the steps that bring the stories and side roads of this land up to the player's last
 * unlocked level. A bare state becomes a StoryEffect by conversion, so it can stand in a row
 * beside flags and side roads. Reach applies them all in order; StateOf looks at the states alone
 * and changes nothing.
 */
using static TavinWendle.StoryMilestone;

namespace TavinWendle;

/// <summary>How far the stories of Kippersea are at each of its levels.</summary>
internal static class World2Milestones
{
    /// <summary>
    /// A side road's Open stands above its Finish, so a jump past both opens it before completing
    /// it: at "w2-6", "w2-3-1" is opened by row "w2-3" and finished by row "w2-5". The three
    /// knights take turns: at "w2-42" the first is Disabled and the second Highlighted. The third
    /// waits at "w2-45" until stage 1 of that level is won.
    /// </summary>
    public static readonly StoryMilestone[] All =
    [
        Always(Set(UMFields.IS_TUTORIAL_STAGE_COMPLETED)),
        After("w2-2", FsmStateLighthouseKeeper.Disabled, FsmStateLighthouseWell.WaitForQuest, Set(UMFields.MAP_IS_FRANCE_INTRO_COMPLETED)),
        After("w2-3", FsmStateLighthouseWell.Disabled, FsmStateLighthouseCollect.WantResources, Open("w2-3-1")),
        After("w2-5", FsmStateLighthouseCollect.Disabled, FsmStateMines.WaitForQuest, Finish("w2-3-1")),
        After("w2-6", FsmStateMines.KnightWaitForQuest),
        After("w2-8", FsmStateMines.Disabled, FsmStateMiners.WantResources, FsmStateRobbers.MinersIntroduced, Open("w2-8-1")),
        After("w2-9", FsmStateRobbers.Highlighted),
        After("w2-12", FsmStateMiners.Disabled, FsmStateRobbers.Disabled, Finish("w2-8-1"), Open("w2-12-1")),
        After("w2-16", FsmStateValuables.Disabled, FsmStateTomatoes.Highlighted, Finish("w2-12-1"), Open("w2-16-1")),
        After("w2-20", FsmStateTomatoes.Disabled, Finish("w2-16-1")),
        After("w2-22", FsmStateCatapult.Highlighted, Set(UMFields.CURRENT_MAP_SPECIAL_BUILDING_TUTORIAL)),
        After("w2-25", FsmStateCatapult.Disabled),
        After("w2-28", FsmStateCircus.QuestBubble),
        After("w2-33", FsmStateCircus.Disabled, FsmStateStorehouse.Highlighted),
        After("w2-35", FsmStateStorehouse.WaitForQuest),
        After("w2-36", FsmStateStorehouse.Disabled, Open("w2-36-1")),
        After("w2-39", FsmStateSteward.Disabled, FsmStateTournamentKnight1.Highlighted, Finish("w2-36-1")),
        After("w2-40", FsmStateTournamentKnight1.WaitForQuest),
        After("w2-41", FsmStateTournamentKnight1.Disabled, FsmStateTournamentKnight2.Highlighted),
        After("w2-42", FsmStateTournamentKnight2.WaitForQuest),
        After("w2-43", FsmStateTournamentKnight2.Disabled, FsmStateTournamentKnight3.Highlighted),
        After("w2-44", FsmStateTournamentKnight3.WaitForQuest),
        Won("w2-45", FsmStateTournamentKnight3.Disabled, FsmStateFinalBattleBlackKnight.Disabled),
    ];
}
