namespace TavinWendle;

/// <summary>A chest with rewards. What is in it belongs to the player as soon as it opens; then it is shown piece by piece.</summary>
public class RewardBoxViewController : Component
{
    private List<Price>? m_currentRewards;
    private int m_currentIndexOfReward;
    private Action? m_onCompleteEvent;
    private bool m_isGranted;

    [Doc("Moves the chest. Without a word the one beside it.")]
    public RewardBoxViewAnimation? RewardBoxViewAnimation { get; set; }

    protected IReadOnlyList<Price> CurrentRewards => m_currentRewards ?? [];

    public virtual void Init(List<Price> rewards) => m_currentRewards = rewards;

    /// <summary>Books all of it now; the next opening only shows it.</summary>
    public void GrantAhead(string analyticsTag)
    {
        Grant(analyticsTag);
        m_isGranted = true;
    }

    public virtual void Open(Action? onComplete, float delay, string analyticsTag)
    {
        if (!Book(onComplete, analyticsTag))
        {
            return;
        }
        if (RewardBoxViewAnimation is { } chest)
        {
            chest.Animate(SuccessRewardAnimation, delay);
        }
        else
        {
            Later(delay, SuccessRewardAnimation);
        }
    }

    /// <summary>Shows the next reward as soon as the one before it is put away.</summary>
    public virtual void SuccessRewardAnimation()
    {
        if (m_currentIndexOfReward >= m_currentRewards!.Count)
        {
            Complete();
            return;
        }
        Price reward = m_currentRewards[m_currentIndexOfReward++];
        UpdateGameInventory(reward.Currency, reward.Amount, SuccessRewardAnimation, isAdd: false);
    }

    /// <param name="isAdd">It is not booked yet.</param>
    public void UpdateGameInventory(CurrencyType currency, int amount, Action onHideDialog, bool isAdd)
    {
        if (isAdd)
        {
            CurrencyHelper.AddResource(currency, amount, "dlg_shop_item", isUpdateEvent: true);
            Social.SyncController.Instance.OnImportantEvent(true);
        }
        if (ApplicationController.Instance?.PurchaseService is { } service)
        {
            service.UpdateGameInventory(currency, amount, onHideDialog);
        }
        else
        {
            onHideDialog();
        }
    }

    protected override void OnCreated() => RewardBoxViewAnimation ??= GetComponent<RewardBoxViewAnimation>();

    /// <summary>Whatever is shown later, all of it is the player's now. False if the chest was never filled: then it is done.</summary>
    protected bool Book(Action? onComplete, string analyticsTag)
    {
        if (m_currentRewards is null)
        {
            onComplete?.Invoke();
            return false;
        }
        m_currentIndexOfReward = 0;
        m_onCompleteEvent = onComplete;
        if (!m_isGranted)
        {
            Grant(analyticsTag);
        }
        m_isGranted = false;
        return true;
    }

    protected void Complete() => m_onCompleteEvent?.Invoke();

    /// <summary>Books it; the counters go on showing what was there before, until they are told.</summary>
    protected static void AddResource(CurrencyType currency, int amount, string analyticsSource) =>
        CurrencyHelper.AddReward(currency, amount, analyticsSource, isUseFallback: false);

    private void Grant(string analyticsTag)
    {
        m_currentRewards?.ForEach(reward => AddResource(reward.Currency, reward.Amount, analyticsTag));
        Social.SyncController.Instance.OnImportantEvent(true);
    }
}
