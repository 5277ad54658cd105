/*
 * Gives the story objects of the fifth world their states, to be read by StoryStates. World5 is
 * part of each object name, and without it World5Fire and World7Fire would both be Fire and clash
 * as keys.
 */
namespace TavinWendle;

// The stories of Clinkstone, each from its first state to its last. Saved games hold these names.

[FsmStateWorld(5)]
public enum FsmStateWorld5Alarm
{
    Hi, Alarm, Highlighted, QuestBubble, WantResources, HasResources, Rebuilding, Rebuilded, FinalDialog,
    Disabled,
}

[FsmStateWorld(5)]
public enum FsmStateWorld5Ambush
{
    Hi, Action, Highlighted, QuestBubble, WantResources, HasResources, Rebuilding, Rebuilded, FinalDialog,
    Disabled,
}

[FsmStateWorld(5)]
public enum FsmStateWorld5Escape
{
    Hi, JailerBubble, TavinBubble, Highlighted, QuestBubble, WaitForQuest, Rebuilding, Rebuilded, TavinTeleport,
    Disabled,
}

[FsmStateWorld(5)]
public enum FsmStateWorld5Fire
{
    Hi, Action, BlackKnightDialog, HighlightButton, QuestBubble, WaitForQuest, Rebuilding, Rebuilded,
    ShowNextQuest, Disabled,
}

[FsmStateWorld(5)]
public enum FsmStateWorld5Jailer
{
    Hi, TavinBubble, Highlighted, QuestBubble, WantResources, HasResources, Rebuilding, Rebuilded, WalkAndOpen,
    Sharing, DropReward, Disabled,
}

[FsmStateWorld(5)]
public enum FsmStateWorld5Pier
{
    Hi, Action, Highlighted, QuestBubble, WantResources, HasResources, Rebuilding, Rebuilded, FinalDialog,
    Sailing, DropReward, Disabled,
}

/// <summary>
/// RebuildAnimation, place 6, comes between Rebuilding and Rebuilded, so adding one to the place of
/// Rebuilding does not give Rebuilded.
/// </summary>
[FsmStateWorld(5)]
public enum FsmStateWorld5PrisonGate
{
    Hi, Highlighted, QuestBubble, WantResources, HasResources, Rebuilding, RebuildAnimation, Rebuilded,
    TavinTeleport, Disabled,
}

/// <summary>
/// CameraAnimation, place 3, parts QuestBubble from WantResources, which are neighbours in most
/// collecting stories of this world.
/// </summary>
[FsmStateWorld(5)]
public enum FsmStateWorld5SailorSaving
{
    Hi, SailorBubble, QuestBubble, CameraAnimation, WantResources, HasResources, Rebuilding, Rebuilded,
    Disabled,
}

/// <summary>
/// Six states follow Rebuilded, from TrolleyAnimation at 7 to Disabled at 12, so the story goes on
/// well after the rebuilding.
/// </summary>
[FsmStateWorld(5)]
public enum FsmStateWorld5Trolley
{
    Hi, Highlighted, QuestBubble, WantResources, HasResources, Rebuilding, Rebuilded, TrolleyAnimation,
    ArchitectBubble, VillageCamera, TavinBubble, Sharing, Disabled,
}

[FsmStateWorld(5)]
public enum FsmStateWorld5Wanted
{
    Hi, Action, HighlightButton, QuestBubble, WaitForQuest, Rebuilding, Rebuilded, Sharing, Disabled,
}
