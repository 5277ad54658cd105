namespace TavinWendle;

/// <summary>From where the stories of Otterwold go on after a forced end.</summary>
[FsmIntegrity(3)]
public static class FsmIntegrityWorld3
{
    /// <summary>In the order in which they are looked at; one is mended at each load.</summary>
    public static IReadOnlyList<FsmIntegrityTool> Checks { get; } =
    [
        new("Raft", "Highlighted SoldierAndRaft RaftIntro > ShowTask", "Rebuilding Rebuilded Swim Sharing > HasResources", "QuestBubble > Waiting"),
        new("ForestVillage", "PeasantDialog ShowMap FinalDialog > Hi"),
        new("Wolves", "WolvesIntro > Help", "QuestBubble > TavinBubble", "Rebuilding Rebuilded ShowTraps FinalDialog Sharing > HasResources"),
        new("Sawmill", "QuestBubble > Highlighted", "JohnBubble > JohnWaiting", "SideQuestUnlock > Hi", "Rebuilding Rebuilded > HasResources"),
        new("Cliff1", "SoldierBubble > Hi", "QuestBubble > HighlightButton"),
        new("Cliff2", "QuestBubble > HighlightButton"),
        new("Cliff3", "QuestBubble > HighlightButton"),
        new("Rabbits1", "QuestBubble > HighlightButton"),
        new("Rabbits2", "JohnBubble > JohnAndSoldier", "QuestBubble AnimalsIntro > HighlightButton"),
        new("TrapForSheriff", "SideQuestUnlock > Highlighted", "Rebuilding Rebuilded FinalDialog Gates Sharing > HasResources"),
        new("Gates", "QuestBubble > Hi", "Rebuilding Rebuilded DropReward > HasResources"),
        new("Bonfire", "SoldierBubble > Hi", "QuestBubble > Highlighted"),
    ];
}
