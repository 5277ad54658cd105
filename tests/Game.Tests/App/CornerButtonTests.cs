namespace TavinWendle.Tests;

public sealed class CornerButtonTests : IDisposable
{
    private readonly HeadlessGame m_game = new();
    private readonly List<string> m_device = [];

    public CornerButtonTests()
    {
        DeviceBridge.Recorder = (string _, string method, object?[] _, out object? result) =>
        {
            m_device.Add(method);
            result = null;
            return true;
        };
    }

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void Off_the_map_the_corner_button_stays_away()
    {
        CornerCrossSellController corner = new SceneObject("corner").Add<CornerCrossSellController>();
        CornerCrossSellBlocker blocker = new("panel");
        corner.ToggleButton(false, blocker);
        corner.ToggleButton(false, blocker);
        corner.ToggleButton(true, blocker);
        Assert.True(corner.IsBlockedBy(blocker));
        corner.ToggleButton(true, blocker);
        m_game.Seconds(1.5);
        Assert.False(corner.IsBlockedBy(blocker));
        Assert.Equal(["hideCcsButton"], m_device);
    }
}
