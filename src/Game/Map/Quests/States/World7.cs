/*
 * Gives the story objects of the seventh world their states, to be read by StoryStates. The
 * spelling of types and members goes into the ids as it stands, so renaming either one changes the
 * ids.
 */
namespace TavinWendle;

// The stories of Northbell, each from its first state to its last. Saved games hold these names.

[FsmStateWorld(7)]
public enum FsmStateWorld7Arsenal
{
    Hi, CannonShot, KnightBubble, Highlighted, QuestBubble, WantResources, HasResources, Rebuilding, Rebuilded,
    Disabled,
}

[FsmStateWorld(7)]
public enum FsmStateWorld7Boat
{
    Hi, Highlighted, TavinInTheWay, QuestBubble, WantResources, HasResources, Rebuilding, Rebuilded, Disabled,
}

/// <summary>
/// The shots are not in a row: CanonShot2 is at 1, Highlighted at 2 and CanonShot3 at 3.
/// </summary>
[FsmStateWorld(7)]
public enum FsmStateWorld7BrokenWall
{
    Hi, CanonShot2, Highlighted, CanonShot3, QuestBubble, WaitForQuest, Rebuilding, Rebuilded, Disabled,
}

/// <summary>
/// PlaceOf ignores case, so the mix of Bk and BK does not matter to it. Sharing at 10 is not near
/// the end: two WK states and DropReward still come before Disabled at 14.
/// </summary>
[FsmStateWorld(7)]
public enum FsmStateWorld7Cannon
{
    Hi, Highlighted, QuestBubble, WantResources, HasResources, Rebuilding, Rebuilded, Animation, BkBubble,
    BKAwayAnimation, Sharing, WKSpawn, WKBubble, DropReward, Disabled,
}

[FsmStateWorld(7)]
public enum FsmStateWorld7Catapult
{
    Hi, TavinBubble, Highlighted, QuestBubble, WantResources, HasResources, Rebuilding, Rebuilded, CannonShot,
    FinalDialog, Sharing, Disabled,
}

[FsmStateWorld(7)]
public enum FsmStateWorld7Fire
{
    Hi, Highlighted, QuestBubble, WantResources, HasResources, Rebuilding, Rebuilded, TavinTeleport, Disabled,
}

[FsmStateWorld(7)]
public enum FsmStateWorld7Fort
{
    Hi, PeasantBubble, CameraMove, TavinBubble, Highlighted, QuestBubble, WaitForQuest, Rebuilding, Rebuilded,
    Disabled,
}

[FsmStateWorld(7)]
public enum FsmStateWorld7Shopkeeper
{
    Hi, QuestBubble, WaitForQuest, Rebuilding, Animation, Rebuilded, Sharing, TavinTeleport, Disabled,
}

[FsmStateWorld(7)]
public enum FsmStateWorld7Sleigh
{
    Hi, QuestBubble, WaitForQuest, Rebuilding, Rebuilded, CameraMove, FinalBubble, Disabled,
}

[FsmStateWorld(7)]
public enum FsmStateWorld7SnowPile
{
    Hi, Highlighted, QuestBubble, WaitForQuest, Rebuilding, Animation, Rebuilded, Disabled,
}

/// <summary>
/// The object is named World7Tunel2 with one n, and StoryStates.Of compares exactly, so it gives
/// nothing for World7Tunnel2.
/// </summary>
[FsmStateWorld(7)]
public enum FsmStateWorld7Tunel2
{
    Hi, Highlighted, QuestBubble, WaitForQuest, Rebuilding, Rebuilded, Disabled,
}

[FsmStateWorld(7)]
public enum FsmStateWorld7Tunnel1
{
    Hi, Highlighted, CameraAnimation, QuestBubble, WantResources, HasResources, Rebuilding, Rebuilded, Disabled,
}
