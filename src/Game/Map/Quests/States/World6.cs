/*
 * Gives the story objects of the sixth world their states, to be read by StoryStates. Animation
 * means a different moment from story to story, so its place has to be looked up in its own
 * enumeration.
 */
namespace TavinWendle;

// The stories of Mittenfell, each from its first state to its last. Saved games hold these names.

[FsmStateWorld(6)]
public enum FsmStateWorld6Climbdown
{
    Hi, Highlighted, CameraAnimation, TavinBubble, TavinBubble2, QuestBubble, WaitForQuest, Rebuilding,
    Animation, Rebuilded, Disabled,
}

[FsmStateWorld(6)]
public enum FsmStateWorld6FrozenLake
{
    Hi, WaitForTavin, Highlighted, QuestBubble, WantResources, HasResources, Rebuilding, Rebuilded,
    HunterBubble, Disabled,
}

[FsmStateWorld(6)]
public enum FsmStateWorld6Geysers
{
    Hi, QuestBubble, WantResources, HasResources, Rebuilding, Rebuilded, Sharing, Disabled,
}

/// <summary>
/// Has no HasResources: WantResources at 3 is followed by Rebuilding at 4, and PlaceOf gives -1 for
/// World6Granary1:HasResources.
/// </summary>
[FsmStateWorld(6)]
public enum FsmStateWorld6Granary1
{
    Hi, Highlighted, QuestBubble, WantResources, Rebuilding, Animation, Rebuilded, TeleportTavin, Sharing,
    Disabled,
}

[FsmStateWorld(6)]
public enum FsmStateWorld6Granary2
{
    Hi, Highlighted, CameraAnimation, QuestBubble, WaitForQuest, Rebuilding, Rebuilded, TavinDialog,
    TeleportTavin, Disabled,
}

[FsmStateWorld(6)]
public enum FsmStateWorld6Intro
{
    Hi, ShipAnimation, TavinBubble1, PeasantBubble, CameraAnimation, TavinBubble2, Disabled,
}

[FsmStateWorld(6)]
public enum FsmStateWorld6Mountain
{
    Hi, FishermanAnimation, FishermanBubble, CameraAnimation, Highlighted, QuestBubble, WantResources,
    HasResources, Rebuilding, Rebuilded, Disabled,
}

/// <summary>
/// Animation comes after Rebuilded here, at 8, while in FsmStateWorld6Climbdown it comes before it.
/// Eight states follow Rebuilded, with Sharing and DropReward apart at 9 and 14.
/// </summary>
[FsmStateWorld(6)]
public enum FsmStateWorld6PolarBear
{
    Hi, Highlighted, CameraAnimation, QuestBubble, WantResources, HasResources, Rebuilding, Rebuilded,
    Animation, Sharing, PeasantSpawn, PeasantDialog, TavinDialog, RideOff, DropReward, Disabled,
}

[FsmStateWorld(6)]
public enum FsmStateWorld6RopeBridge
{
    Hi, TavinBubble, TavinInTheWay, TavinBubble2, Highlighted, QuestBubble, WantResources, HasResources,
    Rebuilding, Rebuilded, Disabled,
}

[FsmStateWorld(6)]
public enum FsmStateWorld6Tower
{
    Hi, TavinBubble, TavinInTheWay, QuestBubble, WantResources, HasResources, Rebuilding, Rebuilded, CameraFly,
    Disabled,
}
