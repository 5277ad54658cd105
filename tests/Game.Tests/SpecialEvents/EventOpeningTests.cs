using TavinWendle.Tests.Dialogs;

namespace TavinWendle.Tests.SpecialEvents;

public class EventOpeningTests
{
    /// <summary>Whoever pressed before has not read them.</summary>
    [Fact]
    public void Only_a_click_after_his_words_sends_the_sheriff_on_and_the_first_one_does()
    {
        using TestDialogs dialogs = AllDialogs.Open("event opening");
        UISimpleBoberViewController sheriff = Scene.Find<DialogEventGameIntro>()!.SheriffBober;
        PlayerHand hand = new(dialogs.Game);
        dialogs.Game.Until(() => sheriff.CurrentState == UISimpleBoberState.Showing);

        hand.Press(Screen.Size / 2);
        dialogs.Game.Until(() => sheriff.CurrentState == UISimpleBoberState.Showed);
        hand.Release();
        dialogs.Game.Seconds(0.2);
        Assert.InRange(sheriff.BubbleView.Alpha, 0.5f, 1);

        hand.Click(Screen.Size / 2);
        dialogs.Game.Seconds(0.6);
        Assert.Equal(0, sheriff.BubbleView.Alpha);
    }
}
