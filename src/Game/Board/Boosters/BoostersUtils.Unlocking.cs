namespace TavinWendle;

public static partial class BoostersUtils
{
    private static readonly string FirstLesson = $"{s_rows.Min(static row => row.UnlockAtLevel)}";

    /// <summary>Before that, the slots would hold nothing but padlocks.</summary>
    public static bool IsAnyBoosterUnlocked() => GetBoostersForGameboardInventory().Exists(IsBoosterUnlockedAtLevel);

    /// <summary>The lesson of the first booster brings it onto the field itself; the slots come after it, or with the first one that the player owns.</summary>
    public static bool HasSlots() => GetBoosterCountAll() > 0
        || (IsAnyBoosterUnlocked() && !(GameManager.Instance is { CurrentLevel.Id: var level, CurrentStage: 1 } && level == FirstLesson
            && !LevelsController.Instance.IsStageCompleted(level, 1) && !TutorialController.IsLearnt(typeof(TutorialCrystal))));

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
