using System.Runtime.InteropServices;
using TavinWendle.Desktop;
using TavinWendle.Engine;

namespace TavinWendle.Tests;

public sealed class ComingBackTests
{
    /// <summary>The window hears of the click first, and then that it is in front.</summary>
    [Fact]
    public void The_click_with_which_the_player_comes_back_is_heard()
    {
        using HeadlessGame game = new();
        Screen.Resize(100, 100);
        PlayerEvents events = new();
        using InputFeed feed = new(events);
        feed.FollowWindow(isActive: true);
        feed.FollowWindow(isActive: false);

        byte[] click = new byte[PlayerEvents.Length];
        BitConverter.GetBytes((uint)PlayerEvents.EventType.Down).CopyTo(click, 0);
        click[16] = 1;
        click[20] = click[24] = 50;
        events.Take(0, MemoryMarshal.AsRef<PlayerEvents.PlayerEvent>(click));
        feed.FollowWindow(isActive: false);
        game.Frame();

        Assert.Single(Input.Touches);
    }
}
