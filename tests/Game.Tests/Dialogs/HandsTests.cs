namespace TavinWendle.Tests.Dialogs;

public class HandsTests
{
    private const double SecondsToOpen = 1.5;
    private const double SecondsToAct = 5;

    [Theory]
    [MemberData(nameof(AllDialogs.Names), MemberType = typeof(AllDialogs))]
    public void Each_button_does_the_same_for_every_hand(string name)
    {
        for (int button = 0; Click(name, button, Hands.ClickStill) is { } wanted; button++)
        {
            foreach ((string hand, Action<HeadlessGame, Vector2> click) in Hands.Restless)
            {
                Assert.True(wanted == Click(name, button, click), $"{wanted}\n\nis what button {button} does, but not for somebody who {hand}:\n\n{Click(name, button, click)}");
            }
        }
    }

    /// <summary>What came of it; nothing if there is no such button.</summary>
    private static string? Click(string name, int button, Action<HeadlessGame, Vector2> click)
    {
        using TestDialogs dialogs = AllDialogs.Open(name);
        Screen.Resize(825, 516);
        string scenes = "";
        EventDispatcher.Instance.AddListener<StartSceneTransitionEvent>(_ => scenes += "left the scene\n");
        dialogs.Game.Seconds(SecondsToOpen);
        Control[] open = [.. TestDialogs.Stack.GetLastDialog()?.Host.FindAll<Control>().Where(IsOpen) ?? []];
        if (button >= open.Length)
        {
            return null;
        }
        double end = Clock.RealTime + SecondsToAct;
        click(dialogs.Game, Camera.Main.ToScreen(open[button].Host.Position));
        dialogs.Game.Until(() => Clock.RealTime >= end);
        return scenes + Hands.Result;
    }

    private static bool IsOpen(Control button) => Mouse.Find(button.Host.Position) is { } top && (top == button.Host || top.IsBelow(button.Host));
}
