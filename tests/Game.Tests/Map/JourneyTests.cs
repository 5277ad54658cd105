namespace TavinWendle.Tests.Map;

public class JourneyTests
{
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_mouse_alone_leads_from_the_start_screen_to_the_end_of_level_fifteen(bool isPatient)
    {
        using NewPlayer player = new(isPatient);
        player.Begin();
        for (int level = 1; level <= 15; level++)
        {
            if (level > 1)
            {
                player.OpenLevel(level);
            }
            player.Play(level, new CarefulPlayer());
            player.WalkOn(level);
            Assert.Empty(InputController.Instance.InputBlockers);
            foreach (CurrencyType currency in (CurrencyType[])[CurrencyType.Coin, CurrencyType.SpecialStone])
            {
                Assert.Equal((currency, $"{CurrencyHelper.GetResourceAmount(currency)}"), (currency, MapController.Instance!.TopPanelController.GetLabelByType(currency)!.Value));
            }
        }
    }
}
