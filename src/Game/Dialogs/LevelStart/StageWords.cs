namespace TavinWendle;

/// <summary>What stands below the board in a level's window.</summary>
internal static class StageWords
{
    private const string RewardPrefix = "load.level.dialog.reward.";

    /// <summary>Why the player is sent back to this stage, or what a reward is good for that nobody has asked for yet, or what the tick on the pin means, and which stage is chosen.</summary>
    /// <param name="stages">How many there are to choose from.</param>
    public static string Find(string level, int stage, int stages)
    {
        string? use = FindWay(new LevelDef(level, stage)) ?? FindUse(LevelsController.Instance.GetActualRewardsForLevel(level, stage))
            ?? (MapController.GetLevelButton(level) is { Check.Active: true } ? Translate("load.level.dialog.stage.all") : null);
        string chosen = stages < 2 ? "" : string.Format(Translate("load.level.dialog.stage"), stage, stages);
        return $"{use}\n{chosen}".Trim();
    }

    private static string? FindWay(LevelDef stage)
    {
        if (!WayOn.LeadsBack(stage, out string closed))
        {
            return null;
        }
        string why = closed.Length == 0 ? Translate("load.level.dialog.way.land")
            : string.Format(Translate(WayOn.IsMoreToCome ? "load.level.dialog.way.first" : "load.level.dialog.way.level"), closed);
        return $"<sprite name=iconLock> {why}";
    }

    private static string? FindUse(List<Price>? rewards)
    {
        List<IResourceEndPosition> wishes = MapController.GetIResourceTargetObjects();
        // The first of its kind says it for all.
        string? key = rewards?.Where(static reward => CurrencyHelper.GetResourceAmount(reward.Currency) == 0).Where(reward => !wishes.Exists(wish => wish.IsCurrencyExist(reward.Currency)))
            .Select(static reward => $"{RewardPrefix}{reward.Currency}").FirstOrDefault(Localizator.Instance.IsKeyExists);
        return key is null ? null : Translate(key);
    }
}
