/*
 * Gives the story objects of the fourth world their states, to be read by StoryStates. The object
 * names keep the World4 part, as in World4Gate1:Hi, so StoryStates.Of has to be asked for
 * World4Gate1.
 */
namespace TavinWendle;

// The stories of Sandpocket, each from its first state to its last. Saved games hold these names.

[FsmStateWorld(4)]
public enum FsmStateWorld4Gate1
{
    Hi, Highlighted, QuestBubble, WantResources, HasResources, Rebuilding, Rebuilded, Sharing, Disabled,
}

[FsmStateWorld(4)]
public enum FsmStateWorld4Gate2
{
    Hi, Highlighted, ShowGate, Waiting, QuestBubble, WantResources, HasResources, Rebuilding, Rebuilded,
    Disabled,
}

/// <summary>
/// Two bubbles with gold come before the quest, with Waiting at 3 between them, so WaitForQuest is
/// only at 8.
/// </summary>
[FsmStateWorld(4)]
public enum FsmStateWorld4GoldBus
{
    Hi, Bubble1, ShowGold1, Waiting, Bubble2, ShowGold2, HighlightButton, QuestBubble, WaitForQuest, Rebuilding,
    Rebuilded, Disabled,
}

/// <summary>
/// Animate, place 5, lies between Rebuilding and Rebuilded, so Rebuilded is not the next place
/// after Rebuilding.
/// </summary>
[FsmStateWorld(4)]
public enum FsmStateWorld4Guard
{
    Hi, Highlighted, QuestBubble, WaitForQuest, Rebuilding, Animate, Rebuilded, Disabled,
}

/// <summary>
/// A short line without QuestBubble or any rebuilding; Disabled is already at 3.
/// </summary>
[FsmStateWorld(4)]
public enum FsmStateWorld4Intro
{
    Hi, WaitForQuest, Animation, Disabled,
}

[FsmStateWorld(4)]
public enum FsmStateWorld4PrisonBus
{
    Hi, ThiefBubble, PeasantsBubble, CameraFocus, Highlighted, QuestBubble, WantResources, HasResources,
    Rebuilding, Rebuilded, Sharing, Disabled,
}

[FsmStateWorld(4)]
public enum FsmStateWorld4Signal
{
    Hi, Spawn, Highlighted, QuestBubble, WaitForQuest, Rebuilding, Rebuilded, Disabled,
}

[FsmStateWorld(4)]
public enum FsmStateWorld4Stargazer
{
    Hi, PreQuestBubble, QuestBubble, WaitForQuest, Rebuilding, Rebuilded, Disabled,
}

[FsmStateWorld(4)]
public enum FsmStateWorld4Storage
{
    Hi, Highlighted, SheriffBubble, QuestBubble, WantResources, HasResources, Rebuilding, Rebuilded, WinDialog,
    CoinsRain, Sharing, DropReward, Disabled,
}

[FsmStateWorld(4)]
public enum FsmStateWorld4Swamp
{
    Hi, Highlighted, QuestBubble, WantResources, HasResources, Rebuilding, Rebuilded, Disabled,
}
