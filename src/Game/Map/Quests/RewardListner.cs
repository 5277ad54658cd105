namespace TavinWendle;

/// <summary>Somebody of the story has handed something over.</summary>
public sealed class RewardRecievedEvent : GameEvent
{
    public List<Price> Reward = [];
}

/// <summary>When the story hands over its currency, the animator beside it shows that.</summary>
public sealed class RewardListner : Component
{
    [Doc("What it waits for.")]
    public CurrencyType Currency { get; set; }

    public bool IsAffectedByEvent(RewardRecievedEvent e) => e.Reward.Exists(price => price.Currency == Currency);

    public void OnRewardRecievedEvent(RewardRecievedEvent e)
    {
        if (IsAffectedByEvent(e))
        {
            GetComponent<SpecialResourcesAnimator>()?.PlayAnimation(null);
        }
    }

    protected override void OnStarted() => this.Hear<RewardRecievedEvent>(OnRewardRecievedEvent);
}
