namespace TavinWendle;

/// <summary>Hands the reward of a finished task over.</summary>
public static class DialogQuestReward
{
    public static void CreateAndShow(Price reward, Action onComplete, bool isMainLine, float delay) => onComplete();
}
