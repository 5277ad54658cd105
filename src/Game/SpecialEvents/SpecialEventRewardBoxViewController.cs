namespace TavinWendle;

/// <summary>A chest of the event: it comes to the middle, waits for a tap, and throws out all that it holds.</summary>
public class SpecialEventRewardBoxViewController : RewardBoxViewController
{
    private const float BetweenRewards = 0.5f;
    private const float SecondsBeforeClose = 1.5f;

    private bool m_isInFront;
    private bool m_isReadyForOpen;

    [Required, Doc("What the goal has earned besides comes from here.")] public SceneObject ViewAnchor { get; set; } = null!;
    [Required, Doc("Template of a reward.")] public SceneObject DefaultRewardBoxItem { get; set; } = null!;
    [Required, Doc("Rewards jump out here.")] public SceneObject BoxCenterAnchor { get; set; } = null!;
    [Doc("Where they land, from left to right.")] public List<SceneObject> DropPositionAnchors { get; set; } = [];

    private SpecialEventRewardBoxViewAnimation Chest => (SpecialEventRewardBoxViewAnimation)RewardBoxViewAnimation!;

    public override void Open(Action? onComplete, float delay, string analyticsTag)
    {
        if (!Book(onComplete, analyticsTag))
        {
            return;
        }
        (m_isInFront, m_isReadyForOpen) = (true, false);
        Chest.Animate(() => m_isReadyForOpen = true, delay);
        GameSoundManager.PlayCharAppearEffect();
    }

    /// <summary>All at once, each into a place of its own.</summary>
    public override void SuccessRewardAnimation() => AnimateRewardsDrop(CurrentRewards);

    /// <summary>For developers: a chest as it comes, at any moment.</summary>
    public void TestOpen()
    {
        Init([new(CurrencyType.Coin, 10), new(CurrencyType.VazaSaw, 2), new(CurrencyType.InfiniteGameEnergy, 15)]);
        Open(static () => Log.Warning("open complete"), 0, "special_event_reward_pack");
    }

    /// <summary>Everything else is locked meanwhile, so the pointer itself is asked. No tap is meant for the field or its boosters, which lie in the dark.</summary>
    protected override void OnFrame()
    {
        if (m_isInFront)
        {
            EarlyTap.Forget<EarlyTap>();
        }
        if (m_isReadyForOpen && Input.Touches is [{ Phase: TouchPhase.Ended }, ..])
        {
            m_isReadyForOpen = false;
            Input.KeepClick();
            Haste.Forgive();
            OpenFinish();
        }
    }

    protected virtual void OpenFinish()
    {
        Chest.AnimateOpen(SuccessRewardAnimation, 0);
        GameSoundManager.PlaySound("amazing", playFromTime: 0.8f);
    }

    /// <summary>Coins fill the places from the right, everything else from the left.</summary>
    protected virtual void AnimateRewardsDrop(IReadOnlyList<Price> rewards)
    {
        int left = 0;
        int right = 0;
        Tweens.Kill(this);
        Sequence drops = Tweens.Sequence(this);
        foreach (Price reward in rewards)
        {
            int place = reward.Currency == CurrencyType.Coin ? DropPositionAnchors.Count - 1 - right++ : left++;
            drops.Then(() => Drop(reward, DropPositionAnchors.ElementAtOrDefault(place))).Delay(BetweenRewards);
        }
        drops.Delay(SecondsBeforeClose).OnEnd(() => Chest.AnimateClose(() =>
        {
            m_isInFront = false;
            Host.Active = false;
            Complete();
        }, 0));
    }

    private void Drop(Price reward, SceneObject? place)
    {
        const float SecondsBeforeFlight = 1;
        SceneObject thing = DefaultRewardBoxItem.Copy(Host);
        thing.Active = true;
        thing.Position = BoxCenterAnchor.Position;
        RewardBoxItem item = thing.GetComponent<RewardBoxItem>()!;
        item.Init(reward.Currency, reward.Amount);
        if (place is not null)
        {
            thing.JumpTo(place.Position with { Z = thing.Position.Z }, 200, 1, 0.5f);
        }
        else
        {
            thing.JumpTo(thing.Position, 50, 1, 1);
        }
        GameSoundManager.PlaySound("buy_bonus");
        Tweens.After(SecondsBeforeFlight, item.Apply);
    }
}
