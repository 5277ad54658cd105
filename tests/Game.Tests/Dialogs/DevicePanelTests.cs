using TavinWendle.Tests.Shop;

namespace TavinWendle.Tests.Dialogs;

public class DevicePanelTests
{
    public static TheoryData<string, Action> Panels() => new()
    {
        { "deeds", AchievementsPanel.Show },
        { "a page", static () => TextPage.Show("page.privacy") },
        { "the till", static () => StorePanel.Ask("", "", static _ => { }) },
    };

    [Theory, MemberData(nameof(Panels))]
    public void A_tap_beside_closes_what_lies_over_the_game_but_a_second_one_on_its_button_does_not(string name, Action open)
    {
        using ShopGame game = new(coins: 0);
        open();
        game.Game.Frame();
        game.Mouse.Click(new Vector2(20));
        Assert.True(DevicePanel.Top is not null, name);
        game.Game.Seconds(1);
        game.Mouse.Click(new Vector2(20));
        Assert.True(DevicePanel.Top is null, name);
    }

    [Fact]
    public void A_note_can_be_closed_while_coins_still_fly_in_the_game_below()
    {
        using ShopGame game = new(coins: 0);
        int closed = 0;
        TextPage.ShowNote("share.copied", () => closed++);
        game.Game.Seconds(1);
        InputStringBlocker flight = new("coins");
        InputController.Instance.ToggleInput(false, flight);
        game.Mouse.Click(DevicePanel.Top!.Host.FindAll<Button>().Last());
        Assert.Equal(1, closed);
        InputController.Instance.ToggleInput(true, flight);
    }
}
