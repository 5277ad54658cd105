namespace TavinWendle;

/// <summary>From where the stories of Millbrook go on after a forced end.</summary>
[FsmIntegrity(1)]
public static class FsmIntegrityEngland
{
    /// <summary>In the order in which they are looked at; one is mended at each load.</summary>
    public static IReadOnlyList<FsmIntegrityTool> Checks { get; } =
    [
        new("EnglandIntro", "LevelCompleteBubble AnimateShots TavinBubble1 CameraMove1 SheriffBober1 Fire SheriffBober2 CameraMove2 > Hi"),
        new("World1BuildingsTutorial", "TavinBober WaitForRebuild TavinBubble > Hi"),
        new("BlackSmith", "AnvilCreating > WantAnvilHasResources", "HammerQuest > HasAnvil", "HammerCreating > HammerCreated"),
        new("Bridge", "WantResourcesFirstMeetBubble > Hi", "WantResourcesQuest > WantResources", "Rebuilding > ResourcesEnought"),
        new("John2", "JohnBubble TavinBubble > Hi", "SoldiersAnimation > TavinInTheWay", "QuestBober BlackSmithOffer > QuestBubble", "Rebuilding > HasResourses", "Sharing > Rebuilded"),
        new("Well", "QuestBubble QuestBober Rebuilded > WaitForQuest"),
        new("Army", "QuestBober SpawnCannoner CannonerBubble > QuestBubble", "Rebuilding Soldier3 > HasResourses"),
        new("Cannon", "QuestBober > QuestBubble", "Rebuilded FinalDialog Sharing Rebuilding > ReadyForFire"),
        new("Castle", "QuestBober > QuestBubble", "Rebuilding Rebuilded > HasResourses"),
        new("Crest", "QuestBubble QuestBober Rebuilded > WaitForQuest"),
        new("Windmill", "QuestBubble QuestBober > WaitForQuest"),
        new("World1Bakery", "QuestBubble > Hi", "Rebuilding Rebuilded Sharing > HasResources"),
        new("World1Donkey", "TavinBubble > Hi", "QuestBubble > TavinInTheWay", "Rebuilding Rebuilded > HasResources"),
        new("Apiary", "QuestBubble QuestBober > WaitForQuest"),
        new("World1TrapForBear", "SoldiersAnimation TavinBubble > BearTrapped", "QuestBubble > TavinInTheWay", "Rebuilding Rebuilded > HasResources"),
        new("Port", "Intro IntroDialog > Hi", "QuestBobers BearQuestBubble > WaitForTavin", "BearRebuilding BearRebuilded Battle Water Sharing > BearHasResources", "ShipLeave > Ship", "FinalBobers > Disabled"),
        new("Sailor", "QuestBubble QuestBober > Hi", "Rebuilded > WaitForQuest2"),
        new("Sailor1", "QuestBober > QuestBubble", "Rebuilding Rebuilded Sailing > HasResourses") { Follows = (new FsmState(FsmStateSailor.Disabled), "QuestBubble") },
        new("John", "AskScissorsBober > Hi", "AskScissorsBober2 > AskScissorsBuble", "HasScissorsAheadOfTimeBober > HasScissorsAheadOfTimeBuble", "Releasing > HasScissors"),
        new("Bear", "QuestBober QuestBoberNoApiary > QuestBubble", "Rebuilding > HasResourses"),
        new("Beekeeper", "QuestBober > QuestBubble", "Rebuilding > HasResourses"),
        new("PlagueHoney", "QuestBober > QuestBubble", "Rebuilding > HasResourses"),
        new("Orphans", "QuestBober > QuestBubble", "BakerRebuilding > BakerHasResources", "Rebuilding > HasResourses"),
        new("Bakery2", "QuestBober > QuestBubble", "Rebuilding > WaitForQuest"),
    ];
}
