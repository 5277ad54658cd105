namespace TavinWendle;

/// <summary>The levels of one world and what the player has reached there.</summary>
public abstract class LevelsControllerEngine
{
    /// <summary>The world's name in the progress, such as "World_1".</summary>
    public abstract string CurrentWorldName { get; }

    public virtual void Load(LevelsControllerConfig config)
    {
    }

    public virtual bool IsStageCompleted(string levelId, int stage) => false;

    public virtual string GetLastUnlockedLevelId() => "";

    public virtual void InitRewardsDictionary(bool isInitSpecialEventRewards)
    {
    }
}
