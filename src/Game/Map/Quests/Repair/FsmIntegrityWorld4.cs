namespace TavinWendle;

/// <summary>From where the stories of Sandpocket go on after a forced end.</summary>
[FsmIntegrity(4)]
public static class FsmIntegrityWorld4
{
    /// <summary>In the order in which they are looked at; one is mended at each load.</summary>
    public static IReadOnlyList<FsmIntegrityTool> Checks { get; } =
    [
        new("World4Intro", "Animation > WaitForQuest"),
        new("World4PrisonBus", "PeasantsBubble ThiefBubble CameraFocus > Hi", "QuestBubble > Highlighted", "Rebuilding Rebuilded Sharing > HasResources"),
        new("World4Stargazer", "QuestBubble > PreQuestBubble", "Rebuilded > Rebuilding"),
        new("World4Swamp", "QuestBubble > Highlighted", "Rebuilding Rebuilded > HasResources"),
        new("World4GoldBus", "Bubble1 ShowGold1 > Hi", "Bubble2 ShowGold2 > Waiting", "QuestBubble > HighlightButton", "Rebuilding Rebuilded > WaitForQuest"),
        new("World4Gate1", "QuestBubble > Highlighted", "Rebuilding Rebuilded Sharing > HasResources"),
        new("World4Guard", "QuestBubble > Highlighted", "Animate Rebuilded > Rebuilding"),
        new("World4Signal", "Spawn QuestBubble > Highlighted", "Rebuilded > Rebuilding"),
        new("World4Gate2", "Waiting ShowGate > Hi", "QuestBubble > Highlighted", "Rebuilding Rebuilded > HasResources"),
        new("World4Storage", "SheriffBubble QuestBubble > Highlighted", "Rebuilding Rebuilded WinDialog CoinsRain Sharing > HasResources"),
    ];
}
