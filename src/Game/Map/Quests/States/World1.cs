/*
 * Lists, for each story object of the first world, the states it can pass through. StoryStates
 * finds these enumerations by their name prefix and turns each member into an id such as
 * Apiary:WaitForQuest, whose place is its index, here 2. IdOf uses the numeric value as that
 * index, so the members must keep their implicit values from 0 and the default int type.
 * World1Migrator sets some of these states directly.
 */
namespace TavinWendle;

// The stories of Millbrook, each from its first state to its last. Saved games hold these names.

[FsmStateWorld(1)]
public enum FsmStateApiary
{
    Hi, QuestBubble, WaitForQuest, Rebuilding, Rebuilded, Disabled,
}

/// <summary>
/// The spelling HasResourses is part of the id: PlaceOf ignores case but nothing else, so it finds
/// Army:HasResourses at 10 and gives -1 for Army:HasResources.
/// </summary>
[FsmStateWorld(1)]
public enum FsmStateArmy
{
    Hi, QuestBubble, QuestBober, SpawnCannoner, CannonerBubble, TavinQuestBubble, WantResources, Soldier1,
    Soldier2, Soldier3, HasResourses, Rebuilding, Rebuilded, Disabled,
}

/// <summary>
/// Ends with Rebuilded at place 6. There is no Disabled, so PlaceOf gives -1 for Bakery:Disabled.
/// </summary>
[FsmStateWorld(1)]
public enum FsmStateBakery
{
    Hi, QuestBubble, QuestBober, WantResources, HasResourses, Rebuilding, Rebuilded,
}

[FsmStateWorld(1)]
public enum FsmStateBakery2
{
    Hi, QuestBubble, QuestBober, WaitForQuest, HasResoursesAheadOfTime, Rebuilding, ForwardToMill, Rebuilded,
    WaitForGrab, Disabled,
}

[FsmStateWorld(1)]
public enum FsmStateBear
{
    Hi, QuestBubble, QuestBober, QuestBoberNoApiary, WaitApiary, WantResources, HasResourses, Rebuilding,
    Rebuilded,
}

[FsmStateWorld(1)]
public enum FsmStateBeekeeper
{
    Hi, QuestBubble, QuestBober, WantResources, HasResourses, Rebuilding, Rebuilded,
}

/// <summary>
/// Two rounds share one line of places: the anvil takes 1 to 6 and the hammer 7 to 11.
/// HammerCreated is the end, which World1Migrator sets for players moved to the bridge.
/// </summary>
[FsmStateWorld(1)]
public enum FsmStateBlackSmith
{
    Hi, WantAnvil, WantAnvilPresented, WantAnvilHasResources, AnvilCreating, HasAnvilDialog, HasAnvil,
    HammerQuest, HammerOffer, HammerOfferResourcesEnought, HammerCreating, HammerCreated,
}

[FsmStateWorld(1)]
public enum FsmStateBridge
{
    Hi, WantResourcesFirstMeetBubble, WantResourcesHummer, WantResourcesQuest, WantResources, ResourcesEnought,
    Rebuilding, Rebuilded,
}

[FsmStateWorld(1)]
public enum FsmStateCannon
{
    Hi, QuestBubble, QuestBober, WaitForQuest, ReadyForFire, Rebuilding, Rebuilded, FinalDialog, Sharing,
    Disabled,
}

[FsmStateWorld(1)]
public enum FsmStateCastle
{
    Hi, QuestBubble, QuestBober, WantResources, HasResourses, Rebuilding, Rebuilded, Disabled,
}

[FsmStateWorld(1)]
public enum FsmStateCrest
{
    Hi, QuestBubble, QuestBober, WaitForQuest, QuestCompleted, Rebuilding, Rebuilded, FinalDialog, Disabled,
}

/// <summary>
/// Disabled stands at place 8 with four names behind it, so the last id here is
/// Current:HammerOffer.
/// </summary>
[FsmStateWorld(1)]
public enum FsmStateCurrent
{
    Hi, QuestBubble, QuestBober, WantResources, HasResourses, Rebuilding, Rebuilded, WaitForQuest, Disabled,
    WantResourcesQuest, WantAnvilPresented, HasAnvil, HammerOffer,
}

[FsmStateWorld(1)]
public enum FsmStateEnglandIntro
{
    Hi, LevelCompleteBubble, AnimateShots, TavinBubble1, CameraMove1, SheriffBober1, Fire, SheriffBober2,
    CameraMove2, Disabled,
}

[FsmStateWorld(1)]
public enum FsmStateJohn
{
    Hi, AskScissorsBober, AskScissorsBuble, AskScissorsBober2, WantScissors, HasScissorsAheadOfTime,
    HasScissorsAheadOfTimeBuble, HasScissorsAheadOfTimeBober, HasScissors, Releasing, Released,
}

/// <summary>
/// World1Migrator enters this story at TavinInTheWay, place 3, or at HasResourses, place 9, so both
/// names must stay.
/// </summary>
[FsmStateWorld(1)]
public enum FsmStateJohn2
{
    Hi, JohnBubble, TavinBubble, TavinInTheWay, SoldiersAnimation, QuestBubble, QuestBober, BlackSmithOffer,
    WantResources, HasResourses, Rebuilding, Rebuilded, Sharing, Disabled,
}

/// <summary>
/// Holds two rounds of bringing things, the Baker states at 3 to 7 and the plain ones from 9 on.
/// Rebuilded, place 13, is the end.
/// </summary>
[FsmStateWorld(1)]
public enum FsmStateOrphans
{
    Hi, QuestBubble, QuestBober, BakerQuestBubble, BakerWantResources, BakerHasResources, BakerRebuilding,
    BakerRebuilded, WaitForTavin, WantResources, HasResourses, HasResoursesAheadOfTime, Rebuilding, Rebuilded,
}

[FsmStateWorld(1)]
public enum FsmStatePlagueBoiler
{
    Hi, Highlighted, QuestBubble, WantResources, HasResources, Rebuilding, Rebuilded, Disabled,
}

[FsmStateWorld(1)]
public enum FsmStatePlagueHoney
{
    Hi, QuestBubble, QuestBober, WantResources, HasResourses, Rebuilding, Rebuilded,
}

/// <summary>
/// Only the Bear states have a rebuilding here, so Port:Rebuilded is unknown and PlaceOf gives -1;
/// BearRebuilded is at 11.
/// </summary>
[FsmStateWorld(1)]
public enum FsmStatePort
{
    Hi, Intro, IntroDialog, WaitForTavin, WaitForTavinBearSaved, QuestBobers, BearQuestBubble,
    BearWantResources, BearHasResourcesAheadOfTimeBubble, BearHasResources, BearRebuilding, BearRebuilded,
    Battle, Water, Sharing, WaterFinal, Ship, ShipLeave, FinalBobers, Disabled,
}

/// <summary>
/// Starts with Hided, not Hi: the default value of this enumeration is Hided, and Hi has place 1.
/// </summary>
[FsmStateWorld(1)]
public enum FsmStateSailor
{
    Hided, Hi, QuestBubble, QuestBober, WaitForQuest, BetweenQuests, WaitForQuest2, Rebuilding, Rebuilded,
    Disabled,
}

[FsmStateWorld(1)]
public enum FsmStateSailor1
{
    Hi, QuestBubble, QuestBober, WantResources, HasResourses, Rebuilding, Rebuilded, Sailing, Sailed, Disabled,
}

[FsmStateWorld(1)]
public enum FsmStateWell
{
    Hi, QuestBubble, QuestBober, WaitForQuest, Rebuilding, Rebuilded, Disabled,
}

[FsmStateWorld(1)]
public enum FsmStateWindmill
{
    Hi, QuestBubble, WaitForQuest, Rebuilding, Rebuilded, Disabled,
}

/// <summary>
/// World1 stays in the object name, World1Bakery, which keeps it apart from Bakery. Two equal names
/// would make StoryStates fail while it builds its dictionary by object.
/// </summary>
[FsmStateWorld(1)]
public enum FsmStateWorld1Bakery
{
    Hi, QuestBubble, WantResources, HasResources, Rebuilding, Rebuilded, Sharing, Disabled,
}

[FsmStateWorld(1)]
public enum FsmStateWorld1BuildingsTutorial
{
    Hi, TavinBober, WaitForRebuild, TavinBubble, Disabled,
}

[FsmStateWorld(1)]
public enum FsmStateWorld1Donkey
{
    Hi, TavinBubble, TavinInTheWay, QuestBubble, WantResources, HasResources, Rebuilding, Rebuilded, Disabled,
}

[FsmStateWorld(1)]
public enum FsmStateWorld1TrapForBear
{
    Hi, BearTrapped, SoldiersAnimation, TavinBubble, TavinInTheWay, QuestBubble, WantResources, HasResources,
    Rebuilding, Rebuilded, Disabled,
}
