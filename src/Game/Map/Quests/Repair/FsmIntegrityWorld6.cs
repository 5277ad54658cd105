namespace TavinWendle;

/// <summary>From where the stories of Mittenfell go on after a forced end.</summary>
[FsmIntegrity(6)]
public static class FsmIntegrityWorld6
{
    /// <summary>In the order in which they are looked at; one is mended at each load.</summary>
    public static IReadOnlyList<FsmIntegrityTool> Checks { get; } =
    [
        new("World6Intro", "ShipAnimation CameraAnimation TavinBubble1 TavinBubble2 PeasantBubble > Hi"),
        new("World6Mountain", "FishermanAnimation FishermanBubble CameraAnimation > Hi", "QuestBubble > Highlighted", "Rebuilding Rebuilded > HasResources"),
        new("World6Granary1", "QuestBubble > Highlighted", "Animation Rebuilded TeleportTavin Sharing > Rebuilding"),
        new("World6Tower", "TavinBubble > Hi", "QuestBubble > TavinInTheWay", "Rebuilding Rebuilded CameraFly > HasResources"),
        new("World6FrozenLake", "QuestBubble > WaitForTavin", "Rebuilding Rebuilded HunterBubble > HasResources"),
        new("World6Granary2", "CameraAnimation QuestBubble > Highlighted", "Rebuilded TavinDialog TeleportTavin > Rebuilding"),
        new("World6RopeBridge", "TavinBubble > Hi", "TavinBubble2 > TavinInTheWay", "QuestBubble > Highlighted", "Rebuilding Rebuilded > HasResources"),
        new("World6Geysers", "QuestBubble > Hi", "Rebuilding Rebuilded Sharing > HasResources"),
        new("World6Climbdown", "CameraAnimation TavinBubble > Highlighted", "Animation Rebuilded > Rebuilding"),
        new("World6PolarBear", "CameraAnimation QuestBubble > Highlighted", "Rebuilding Rebuilded Animation Sharing PeasantSpawn PeasantDialog TavinDialog RideOff DropReward > HasResources"),
    ];
}
