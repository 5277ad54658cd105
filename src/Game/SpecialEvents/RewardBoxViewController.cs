namespace TavinWendle;

/// <summary>A chest with rewards. What is in it belongs to the player as soon as it opens.</summary>
public class RewardBoxViewController : Component
{
    private List<Price> m_currentRewards = [];

    public virtual void Init(List<Price> rewards) => m_currentRewards = rewards;

    public virtual void Open(Action? onComplete, float delay, string analyticsTag)
    {
        foreach (Price reward in m_currentRewards)
        {
            CurrencyHelper.AddResource(reward.Currency, reward.Amount, analyticsTag, true);
        }
        Tweens.After(delay, () => onComplete?.Invoke());
    }
}
