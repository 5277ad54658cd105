using Config;

namespace TavinWendle;

// The coins of the first login.
public sealed partial class SmartLoginController
{
    private const float PaymentDelay = 0.01f;

    /// <summary>Pays once for all time, and tells whether it was now.</summary>
    public void ProvideLoginReward(Action<bool> onComplete)
    {
        if (UserManager.Instance.GetValue(UMFields.LOGIN_BONUS_USED))
        {
            onComplete(false);
            return;
        }
        if (LoginReward is not { } reward || (reward.ForSocialOnly && !SocialUtils.IsLoggedInSocial))
        {
            onComplete(false);
            return;
        }
        UserManager.Instance.SetValue(UMFields.LOGIN_BONUS_USED, true);
        UpdateViews();
        FixLifeRefillRewardIfExists(reward.Rewards);
        InputController.HoldFor(PaymentDelay, "ProvideLoginReward", () =>
        {
            CurrencyHelper.AddRewardWithDefaultAnimation(reward.Rewards, () => onComplete(true), "login_bonus");
            // The login outlives a game that is ended by force, so nothing would pay again.
            UserManager.ForceSave();
        });
    }

    // Lives are paid up to the full number, never above.
    private static void FixLifeRefillRewardIfExists(List<Price> rewards)
    {
        int missing = LifeController.Instance.MaxLivesCount - LifeController.Instance.CurrentLivesCount;
        if (rewards.RemoveAll(static reward => reward.Currency == CurrencyType.Life) > 0 && missing > 0)
        {
            rewards.Add(new Price(CurrencyType.Life, missing));
        }
    }
}
