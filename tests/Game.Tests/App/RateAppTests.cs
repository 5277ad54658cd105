using TavinWendle.Tests.Dialogs;

namespace TavinWendle.Tests;

public class RateAppTests
{
    [Theory]
    [InlineData(2, false)]
    [InlineData(4, true)]
    public void Stars_shine_up_to_the_one_that_was_tapped(int stars, bool isLiked)
    {
        using TestDialogs dialogs = AllDialogs.Open("stars");
        dialogs.Game.Seconds(2);
        DialogRateApp dialog = Scene.Find<DialogRateApp>()!;

        dialogs.Click(dialog.Stars[stars - 1]);
        dialogs.Game.Seconds(3);

        Assert.Equal(Enumerable.Range(1, 5).Select(star => star <= stars ? 1f : 0), dialog.Stars.Select(static star => star.Alpha));
        Assert.Equal((isLiked, !isLiked), (dialog.BtnRateApp.Active, dialog.BtnSendRewiew.Active));
    }
}
