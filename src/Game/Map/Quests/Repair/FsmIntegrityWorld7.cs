namespace TavinWendle;

/// <summary>From where the stories of Northbell go on after a forced end.</summary>
[FsmIntegrity(7)]
public static class FsmIntegrityWorld7
{
    /// <summary>In the order in which they are looked at; one is mended at each load.</summary>
    public static IReadOnlyList<FsmIntegrityTool> Checks { get; } =
    [
        new("World7Fort", "PeasantBubble CameraMove TavinBubble > Hi", "QuestBubble > Highlighted", "Rebuilded > Rebuilding"),
        new("World7Catapult", "TavinBubble > Hi", "QuestBubble > Highlighted", "Rebuilding Rebuilded CannonShot FinalDialog Sharing > HasResources"),
        new("World7Sleigh", "QuestBubble > Hi", "Rebuilded CameraMove FinalBubble > Rebuilding"),
        new("World7Fire", "QuestBubble > Highlighted", "Rebuilding Rebuilded TavinTeleport > HasResources"),
        new("World7Shopkeeper", "QuestBubble > Hi", "Animation Rebuilded Sharing TavinTeleport > Rebuilding"),
        new("World7Boat", "Highlighted > Hi", "QuestBubble > TavinInTheWay", "Rebuilding Rebuilded > HasResources"),
        new("World7SnowPile", "QuestBubble > Highlighted", "Animation Rebuilded > Rebuilding"),
        new("World7Tunnel1", "CameraAnimation QuestBubble > Highlighted", "Rebuilding Rebuilded > HasResources"),
        new("World7BrokenWall", "CanonShot2 > Hi", "CanonShot3 QuestBubble > Highlighted", "Rebuilded > Rebuilding"),
        new("World7Arsenal", "CannonShot KnightBubble > Hi", "QuestBubble > Highlighted", "Rebuilding Rebuilded > HasResources"),
        new("World7Tunel2", "QuestBubble > Highlighted", "Rebuilded > Rebuilding"),
        new("World7Cannon", "QuestBubble > Highlighted", "Rebuilding Rebuilded Animation BkBubble BKAwayAnimation Sharing WKSpawn WKBubble DropReward > HasResources"),
    ];
}
