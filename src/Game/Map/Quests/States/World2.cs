/*
 * Gives the story objects of the second world their states, which StoryStates reads by reflection
 * into ids and places. A name inserted in the middle moves the places of all names after it, while
 * the ids of the others stay the same.
 */
namespace TavinWendle;

// The stories of Kippersea, each from its first state to its last. Saved games hold these names.

[FsmStateWorld(2)]
public enum FsmStateCatapult
{
    Hi, Highlighted, QuestBubble, WantResources, HasResources, Rebuilding, Rebuilded, FinalDialog, Disabled,
}

[FsmStateWorld(2)]
public enum FsmStateCircus
{
    Hi, QuestBubble, Zoom, QuestGuard, QuestTavin, QuestCircus, WantResources, HasResources, Rebuilding,
    Rebuilded, Disabled,
}

/// <summary>
/// The longest line in this world: Rebuilded is at 7 and eleven states follow it, up to Disabled at
/// 18. Code that asks whether the rebuilding is over has to compare places, not test for Rebuilded
/// alone.
/// </summary>
[FsmStateWorld(2)]
public enum FsmStateFinalBattleBlackKnight
{
    Hi, Knight, Ready, QuestBubble, WantResources, HasResources, Rebuilding, Rebuilded, BattlePrepare,
    BattleReady, BattleReady2, BattleReady3, Battle, Swim, Swim2, Final, Sharing, Final2, Disabled,
}

/// <summary>
/// Has no QuestBubble: WantResources comes straight after Hi, at place 1, and BlockerReached lies
/// between it and HasResources.
/// </summary>
[FsmStateWorld(2)]
public enum FsmStateLighthouseCollect
{
    Hi, WantResources, BlockerReached, HasResources, Rebuilding, Rebuilded, DropReward, Disabled,
}

[FsmStateWorld(2)]
public enum FsmStateLighthouseKeeper
{
    Hi, KeeperBubble, Wait, Disabled,
}

[FsmStateWorld(2)]
public enum FsmStateLighthouseWell
{
    Hi, Introduced, QuestBubble, WaitForQuest, Rebuilding, Rebuilded, TavinBubble, ReturnTavin, DropReward,
    Disabled,
}

[FsmStateWorld(2)]
public enum FsmStateMineKeys
{
    Hi, QuestBubble, WantResources, HasResources, Rebuilding, Rebuilded, Disabled,
}

[FsmStateWorld(2)]
public enum FsmStateMiners
{
    Hi, MinersBubble, CameraAnimation, WantResources, HasResources, Rebuilding, Rebuilded, ResourceFly,
    Disabled,
}

/// <summary>
/// A second wait, KnightWaitForQuest at 7, comes after Rebuilded at 4, so Rebuilded does not mean
/// that no more quests are waited for.
/// </summary>
[FsmStateWorld(2)]
public enum FsmStateMines
{
    Hi, QuestBubble, WaitForQuest, Rebuilding, Rebuilded, KnightBubble, KnightAttack, KnightWaitForQuest,
    Disabled,
}

[FsmStateWorld(2)]
public enum FsmStateRobbers
{
    Hi, MinersIntroduced, Highlighted, QuestBubble, WantResources, HasResources, Rebuilding, Rebuilded,
    FinalDialog, Sharing, Disabled,
}

[FsmStateWorld(2)]
public enum FsmStateSteward
{
    Hi, QuestBubble, WantResources, HasResources, Rebuilding, Rebuilded, Disabled,
}

[FsmStateWorld(2)]
public enum FsmStateStorehouse
{
    Hi, Highlighted, QuestBubble, WaitForQuest, Rebuilding, Rebuilded, Disabled,
}

[FsmStateWorld(2)]
public enum FsmStateTomatoes
{
    Hi, Highlighted, QuestBubble, WantResources, HasResources, Rebuilding, Rebuilded, Battle, FinalDialog,
    Sharing, Disabled,
}

[FsmStateWorld(2)]
public enum FsmStateTournamentKnight1
{
    Hi, Highlighted, QuestBubble, WaitForQuest, Rebuilding, Rebuilded, Disabled,
}

[FsmStateWorld(2)]
public enum FsmStateTournamentKnight2
{
    Hi, Highlighted, QuestBubble, WaitForQuest, Rebuilding, Rebuilded, Disabled,
}

/// <summary>
/// Unlike the first two knights it has DropReward at 6, which moves Disabled from 6 to 7. A place
/// taken from one knight must not be used for another.
/// </summary>
[FsmStateWorld(2)]
public enum FsmStateTournamentKnight3
{
    Hi, Highlighted, QuestBubble, WaitForQuest, Rebuilding, Rebuilded, DropReward, Disabled,
}

[FsmStateWorld(2)]
public enum FsmStateValuables
{
    Hi, QuestBubble, WantResources, HasResources, Rebuilding, Rebuilded, Disabled,
}
