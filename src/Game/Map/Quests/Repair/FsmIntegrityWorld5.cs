namespace TavinWendle;

/// <summary>From where the stories of Clinkstone go on after a forced end.</summary>
[FsmIntegrity(5)]
public static class FsmIntegrityWorld5
{
    /// <summary>In the order in which they are looked at; one is mended at each load.</summary>
    public static IReadOnlyList<FsmIntegrityTool> Checks { get; } =
    [
        new("World5Escape", "JailerBubble TavinBubble > Hi", "QuestBubble > Highlighted", "Rebuilded TavinTeleport > Rebuilding"),
        new("World5Jailer", "TavinBubble > Hi", "QuestBubble > Highlighted", "Rebuilding Rebuilded WalkAndOpen > HasResources", "Sharing DropReward > Disabled"),
        new("World5SailorSaving", "QuestBubble CameraAnimation > SailorBubble", "Rebuilding Rebuilded > HasResources"),
        new("World5PrisonGate", "QuestBubble > Highlighted", "RebuildAnimation Rebuilded TavinTeleport > Rebuilding"),
        new("World5Trolley", "QuestBubble > Highlighted", "Rebuilding Rebuilded TrolleyAnimation ArchitectBubble VillageCamera TavinBubble Sharing > HasResources"),
        new("World5Alarm", "Alarm > Hi", "QuestBubble > Highlighted", "Rebuilding Rebuilded FinalDialog > HasResources"),
        new("World5Fire", "BlackKnightDialog > Action", "QuestBubble > HighlightButton", "Rebuilded ShowNextQuest > Rebuilding"),
        new("World5Ambush", "Action > Hi", "QuestBubble > Highlighted", "Rebuilding Rebuilded FinalDialog > HasResources"),
        new("World5Wanted", "Action > Hi", "QuestBubble > HighlightButton", "Rebuilded Sharing > Rebuilding"),
        new("World5Pier", "Action > Hi", "QuestBubble > Highlighted", "Rebuilding Rebuilded Sailing FinalDialog > HasResources"),
    ];
}
