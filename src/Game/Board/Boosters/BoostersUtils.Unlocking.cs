namespace TavinWendle;

public static partial class BoostersUtils
{
    public static bool IsAnyBoosterUnlocked() => GetBoostersForGameboardInventory().Exists(IsBoosterUnlockedAtLevel);

    /// <summary>From its own level on; always while the rules run alone.</summary>
    public static bool IsBoosterUnlockedAtLevel(CurrencyType currencyType)
    {
        BoosterSettings settings = Settings[currencyType];
        ScenesManager scenes = ScenesManager.Instance;
        if (MapUtils.GetMapInfo(scenes.GetCurrentMapScene()) is { } world && settings.UnlockAtWorld < world.Index)
        {
            return true;
        }
        string unlockLevel = LevelUtils.GetLevelString(settings.UnlockAtWorld, settings.UnlockAtLevel);
        return scenes.CurrentScene == Scenes.Unknown
            || (scenes.CurrentScene == Scenes.Game && GameManager.Instance.CurrentLevel?.Id == unlockLevel)
            || LevelUtils.IsLevelCompletedInAnyWorld(settings.UnlockAtWorld, settings.UnlockAtLevel);
    }
}
