using TavinWendle.Tests.GameplayUi;

namespace TavinWendle.Tests.SpecialEvents;

public class EnergyLevelTests
{
    [Fact]
    public void A_bowl_fills_beside_the_board_and_is_handed_over_after_the_win()
    {
        using PlayedLevel level = new();
        SpecialEventsUtils.BeginSecondRun(RunningEvent.Begin());
        Config.Container progress = Config.UserManager.Instance;
        progress.SetValue(UMFields.CURRENT_SPECIAL_EVENT_ENERGY_ON_LEVELS_LIST(RunningEvent.Uid), "3-2");
        progress.SetValue(UMFields.CURRENT_SPECIAL_EVENT_ENERGY_ON_LEVELS_LAST_TIME(RunningEvent.Uid), Clock.LocalNow.Date);
        CurrencyHelper.SubstractResource(CurrencyType.InfiniteGameEnergy, 60, null);
        level.Open("3", 2);
        SpecialEventEnergyLevelViewController bowl = PlayedLevel.Find<SpecialEventEnergyLevelViewController>();
        Assert.True(bowl.IsCurrentEnergyLevel);
        level.Picture("energy-00");

        level.Win();
        List<string> counted = [];
        for (int i = 1; i < 30; i++)
        {
            level.Game.Seconds(0.5);
            level.Picture($"energy-{i:00}");
            if (bowl.CurrentResourceItem.Host.IsActive)
            {
                counted.Add(bowl.CurrentResourceItem.TextMesh!.Value);
            }
        }
        // What is still to fly there isn't counted yet.
        Assert.Equal(("40", "50"), (counted[0], counted[^1]));
        Assert.False(bowl.EnergyPanel.Active);
        Assert.Equal(50, CurrencyHelper.GetResourceAmount(CurrencyType.InfiniteGameEnergy));
    }
}
