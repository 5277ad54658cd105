namespace TavinWendle;

/// <summary>What the shop may already sell to this player.</summary>
public static class ShopLocks
{
    extension(BaceShopItemData item)
    {
        public bool IsActive =>
            LevelsController.Instance.IsStageCompleted(item.UnlockLevel, 1)
            || LevelUtils.CompareLevelsPositions(
                LevelsController.Instance.GetLastUnlockedLevelId(), item.UnlockLevel, LevelComparsionResult.AfterOrSame);
    }
}
