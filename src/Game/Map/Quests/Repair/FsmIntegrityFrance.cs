namespace TavinWendle;

/// <summary>From where the stories of Kippersea go on after a forced end.</summary>
[FsmIntegrity(2)]
public static class FsmIntegrityFrance
{
    /// <summary>In the order in which they are looked at; one is mended at each load.</summary>
    public static IReadOnlyList<FsmIntegrityTool> Checks { get; } =
    [
        new("LighthouseWell", "QuestBubble > Introduced", "Rebuilded TavinBubble ReturnTavin > WaitForQuest", "DropReward > Disabled"),
        new("LighthouseCollect", "Rebuilding Rebuilded DropReward > HasResources"),
        new("Mines", "QuestBubble > Hi", "Rebuilded KnightBubble KnightAttack > Rebuilding"),
        new("Miners", "MinersBubble CameraAnimation > Hi", "Rebuilding Rebuilded ResourceFly > HasResources"),
        new("Robbers", "QuestBubble > Highlighted", "Rebuilding Rebuilded Sharing > HasResources"),
        new("Valuables", "QuestBubble > Hi", "Rebuilding Rebuilded > HasResources"),
        new("Tomatoes", "QuestBubble > Hi", "Rebuilding Rebuilded Battle Sharing > HasResources"),
        new("Catapult", "QuestBubble > Highlighted", "Rebuilding Rebuilded > HasResources"),
        new("Circus", "Zoom QuestGuard QuestTavin QuestCircus > QuestBubble", "Rebuilding Rebuilded > HasResources"),
        new("Storehouse", "QuestBubble > Highlighted", "Rebuilded > Rebuilding"),
        new("Steward", "QuestBubble > Hi", "Rebuilding Rebuilded > HasResources"),
        new("TournamentKnight1", "QuestBubble > Highlighted", "Rebuilded > WaitForQuest"),
        new("TournamentKnight2", "QuestBubble > Highlighted", "Rebuilded > WaitForQuest"),
        new("TournamentKnight3", "QuestBubble > Highlighted", "Rebuilded DropReward > WaitForQuest"),
        new("FinalBattleBlackKnight", "Knight > Hi", "QuestBubble > Ready", "Rebuilding Rebuilded > HasResources", "BattleReady BattleReady2 BattleReady3 Battle Swim Final Sharing Final2 > BattlePrepare"),
    ];
}
