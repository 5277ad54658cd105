using Config;

namespace TavinWendle.Tests.Map;

public class OldProgressTests
{
    [Theory]
    [InlineData("5", 3, "", "5")]
    [InlineData("11", 0, "Bridge:Rebuilded John2:TavinInTheWay BlackSmith:HammerCreated", "12")]
    [InlineData("36", 7, "World1TrapForBear:TavinInTheWay World1Bakery:Disabled", "36")]
    [InlineData("40", 7, "World1TrapForBear:Disabled World1Donkey:Disabled", "40")]
    public void Progress_from_the_old_first_land_goes_on_in_the_new_one(string level, int iron, string states, string last)
    {
        using TestMap map = new();
        LevelsController.Instance.UnlockLevel(level, 1);
        UserManager.Instance.SetValue(UMFields.Balance(CurrencyType.Iron), 7);
        UserManager.Instance.SetValue(UMFields.LEGACY_ENGLAND, true);
        map.Open();

        Assert.Equal(iron, CurrencyHelper.GetResourceAmount(CurrencyType.Iron));
        Assert.Equal(last, LevelsController.Instance.GetLastUnlockedLevelId());
        Assert.All(states.Split(' ', StringSplitOptions.RemoveEmptyEntries), static state =>
            Assert.Equal(state, FsmController.Instance.GetStateForNotLoadedObject(state.Split(':')[0])));
        Assert.False(UserManager.Instance.GetValue(UMFields.LEGACY_ENGLAND));
    }

    [Theory]
    [InlineData("8@2", 5)]
    [InlineData("26-3@1", 0)]
    [InlineData("8@two", 0)]
    public void An_old_reward_that_waits_is_claimed_as_todays(string pending, int iron)
    {
        using TestMap map = new();
        LevelsController.Instance.UnlockLevel("9", 1);
        UserManager.Instance.SetValue(UMFields.PENDING_REWARD, pending);
        UserManager.Instance.SetValue(UMFields.LEGACY_ENGLAND, true);
        map.Open();

        Assert.Equal(iron, TestMap.Bubble?.Def.Prieces.Find(static price => price.Currency == CurrencyType.Iron).Amount ?? 0);
    }
}
