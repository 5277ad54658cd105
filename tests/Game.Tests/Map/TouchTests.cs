namespace TavinWendle.Tests.Map;

public sealed class TouchTests
{
    [Theory]
    [InlineData(-10, -10, -135, TouchDirection.Left)]
    [InlineData(0, 5, 90, TouchDirection.Top)]
    [InlineData(0, -5, -90, TouchDirection.Bottom)]
    [InlineData(10, 3, 16.7, TouchDirection.Right)]
    [InlineData(-10, 3, 163.3, TouchDirection.Left)]
    public void A_swipe_knows_its_direction(float x, float y, float angle, TouchDirection direction)
    {
        TouchInfo swipe = new(new Vector2(100 + x, 100 + y), TouchPhase.Moved, 0, default, new Vector2(100), 0);
        Assert.Equal(angle, swipe.Angle, 0.1f);
        Assert.Equal(direction, swipe.Direction);
    }

    [Fact]
    public void A_finger_remembers_where_it_came_down_and_how_long_it_rests()
    {
        using HeadlessGame game = new();
        InputState input = RunningGame.Single<InputState>();
        List<TouchInfo> seen = [];
        new SceneObject("reader").Add<Reader>().Seen = seen;
        input.MovePointer(new Vector2(10));
        input.SetButton(true);
        game.Frame();
        input.MovePointer(new Vector2(40, 10));
        game.Frame();
        game.Frame();
        game.Frame();
        game.Frame();

        Assert.Equal([TouchPhase.Began, TouchPhase.Moved, TouchPhase.Stationary, TouchPhase.Stationary, TouchPhase.Stationary], seen.Select(static one => one.Phase));
        Assert.Equal(30, seen[1].DeltaPosition.X);
        Assert.Equal(30, seen[^1].Distance);
        Assert.Equal(2 / 60f, seen[^1].PhaseTime, 0.001f);
    }

    private sealed class Reader : Component
    {
        public List<TouchInfo> Seen { get; set; } = null!;

        protected override void OnFrame()
        {
            _ = InputUtils.Touches;
            InputUtils.ForeachTouch(Seen.Add);
        }
    }
}
