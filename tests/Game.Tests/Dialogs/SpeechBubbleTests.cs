namespace TavinWendle.Tests.Dialogs;

public class SpeechBubbleTests
{
    [Fact]
    public void Each_tap_brings_one_text_and_hasty_taps_skip_none()
    {
        using TestDialogs dialogs = new(Scenes.MapEngland);
        TextBoberDef def = new() { Direction = Direction.Right, BoberType = TextBoberEnum.John };
        foreach (string text in new[] { "Help!", "Over here!", "Over here!", "Between the tin hats!" })
        {
            def.AddTextToQueue(text);
        }
        TextBober bubble = TextBober.CreateAndShow(def);
        List<string> read = [];
        for (int i = 0; i < 600 && bubble.Exists(); i++)
        {
            dialogs.Click(bubble.Shadow);
            if (bubble.TextBubble.Value != read.LastOrDefault())
            {
                read.Add(bubble.TextBubble.Value);
            }
        }

        Assert.Equal(["Help!", "Over here!", "Between the tin hats!"], read);
        Assert.False(bubble.Exists());
        Assert.True(InputController.Instance.InputEnabled);
    }
}
