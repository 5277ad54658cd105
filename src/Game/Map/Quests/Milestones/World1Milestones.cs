/*
 * Lists, level by level, what a player of this land must already have behind him.
 * StoryMilestone.Reach runs the effects of the reached rows from top to bottom, while StateOf
 * picks the last reached state of one object. Rows add up, so a jump far ahead also brings the
 * earlier ones.
 */
using static TavinWendle.StoryMilestone;

namespace TavinWendle;

/// <summary>How far the stories of Millbrook are at each of its levels.</summary>
internal static class World1Milestones
{
    /// <summary>
    /// Keep the states of one object in story order, because the lowest reached row decides. With
    /// "11" as the last unlocked level, rows "4" and "10" both hold, and FsmStateBlackSmith stands
    /// at HammerCreated. Row "19" may stand below "22", since it only sets a flag.
    /// </summary>
    public static readonly StoryMilestone[] All =
    [
        Always(
            Set(UMFields.MAP_IS_INTRO_COMPLETED), Set(UMFields.MAP_IS_BUILDING_TUTORIAL_COMPLETED_1),
            Set(UMFields.MAP_IS_BUILDING_TUTORIAL_COMPLETED_2), Spend(CurrencyType.SpecialBread)),
        After("1", FsmStateEnglandIntro.Disabled),
        After("3", FsmStateWorld1BuildingsTutorial.Disabled),
        After("4", FsmStateBlackSmith.HasAnvil),
        After("9", FsmStateJohn2.TavinInTheWay),
        After("10", FsmStateBlackSmith.HammerCreated, FsmStateBridge.Rebuilded, Set(UMFields.IS_TUTORIAL_STAGE_COMPLETED), Win("8", 2), Win("9", 2)),
        After("13", FsmStateJohn2.Disabled, Win("10", 2), Set(UMFields.MAP_IS_HELIPAD_UNLOCKED)),
        After("14", FsmStateWell.Disabled),
        After("15", FsmStateArmy.Rebuilded, Finish("15-1")),
        After("16", FsmStateCannon.Disabled),
        After("17", FsmStateCastle.Disabled, Finish("17-1")),
        After("18", FsmStateCrest.Disabled),
        After("20", FsmStatePort.WaitForTavin),
        After("22", FsmStateWindmill.Disabled, Open("22-1")),
        After("19", Set(UMFields.CURRENT_MAP_SPECIAL_BUILDING_TUTORIAL)),
        After("26", FsmStateWorld1Bakery.Disabled, Finish("22-1")),
        After("27", FsmStateWorld1Donkey.TavinInTheWay, Open("27-1")),
        After("29", FsmStateWorld1Donkey.Disabled, Finish("27-1")),
        After("32", FsmStateApiary.WaitForQuest),
        After("33", FsmStateApiary.Disabled),
        After("34", FsmStateWorld1TrapForBear.TavinInTheWay),
        After("37", FsmStateWorld1TrapForBear.Disabled, FsmStatePort.WaitForTavinBearSaved, Open("37-1")),
        After("40", FsmStatePort.WaterFinal, Finish("37-1")),
        After("41", FsmStatePort.Disabled),
        Won("45", FsmStateSailor.Disabled, FsmStateSailor1.Sailed),
    ];
}
