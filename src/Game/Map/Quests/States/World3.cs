/*
 * Gives the story objects of the third world their states, to be read by StoryStates. Stories that
 * look alike differ in their opening states, so the same name can have another place in each.
 */
namespace TavinWendle;

// The stories of Otterwold, each from its first state to its last. Saved games hold these names.

[FsmStateWorld(3)]
public enum FsmStateBonfire
{
    Hi, SoldierBubble, BonfireTurnOff, Highlighted, QuestBubble, WaitForQuest, Rebuilding, Rebuilded, Disabled,
}

/// <summary>
/// SoldierBubble puts WaitForQuest at 4 here, while in FsmStateCliff2 and FsmStateCliff3 it is at
/// 3.
/// </summary>
[FsmStateWorld(3)]
public enum FsmStateCliff1
{
    Hi, SoldierBubble, HighlightButton, QuestBubble, WaitForQuest, Rebuilding, Rebuilded, Disabled,
}

[FsmStateWorld(3)]
public enum FsmStateCliff2
{
    Hi, HighlightButton, QuestBubble, WaitForQuest, Rebuilding, Rebuilded, Disabled,
}

[FsmStateWorld(3)]
public enum FsmStateCliff3
{
    Hi, HighlightButton, QuestBubble, WaitForQuest, Rebuilding, Rebuilded, Disabled,
}

/// <summary>
/// Nothing is rebuilt here: the talk and the map lead straight to Disabled at 4, and PlaceOf gives
/// -1 for a Rebuilding or Rebuilded id.
/// </summary>
[FsmStateWorld(3)]
public enum FsmStateForestVillage
{
    Hi, PeasantDialog, ShowMap, FinalDialog, Disabled,
}

[FsmStateWorld(3)]
public enum FsmStateGates
{
    Hi, QuestBubble, WantResources, HasResources, Rebuilding, Rebuilded, DropReward, Disabled,
}

[FsmStateWorld(3)]
public enum FsmStateRabbits1
{
    Hi, HighlightButton, QuestBubble, WaitForQuest, Rebuilding, Rebuilded, Disabled,
}

[FsmStateWorld(3)]
public enum FsmStateRabbits2
{
    Hi, JohnAndSoldier, JohnBubble, AnimalsIntro, HighlightButton, QuestBubble, WaitForQuest, Rebuilding,
    Rebuilded, Disabled,
}

[FsmStateWorld(3)]
public enum FsmStateRaft
{
    Hi, ShowTask, Highlighted, RaftIntro, SoldierAndRaft, SoldierAndRaftBack, Waiting, QuestBubble,
    WantResources, HasResources, Rebuilding, Rebuilded, Swim, Sharing, Disabled,
}

[FsmStateWorld(3)]
public enum FsmStateSawmill
{
    Hi, ShowTree, SideQuestUnlock, JohnWaiting, JohnBubble, Highlighted, QuestBubble, WantResources,
    HasResources, Rebuilding, Rebuilded, Disabled,
}

/// <summary>
/// Gates is a state here, with the id TrapForSheriff:Gates, and has nothing to do with the object
/// Gates, whose ids come from FsmStateGates.
/// </summary>
[FsmStateWorld(3)]
public enum FsmStateTrapForSheriff
{
    Hi, Highlighted, SideQuestUnlock, WaitForQuestBubble, QuestBubble, WantResources, HasResources, Rebuilding,
    Rebuilded, Gates, FinalDialog, Sharing, Disabled,
}

[FsmStateWorld(3)]
public enum FsmStateWolves
{
    Hi, Help, WolvesIntro, TavinBubble, Highlighted, QuestBubble, WantResources, HasResources, Rebuilding,
    Rebuilded, ShowTraps, FinalDialog, Sharing, Disabled,
}
