namespace TavinWendle.Tests.Map;

public sealed class MovementTests : IDisposable
{
    private readonly HeadlessGame m_game = new();

    public void Dispose() => m_game.Dispose();

    [Theory]
    [InlineData(1, 1, 0, "first last each")]
    [InlineData(1, 2, 0, "first each")]
    [InlineData(2, 2, 0, "last each")]
    [InlineData(1, 1, 5000, "first last each")]
    public void A_flight_ends_once_even_if_its_target_runs_away(int id, int lastId, float targetSpeed, string told)
    {
        List<string> calls = [];
        SceneObject target = new("target") { Position = new Vector3(300, 0, 0) };
        FlyToMovingTagret flight = new()
        {
            TargetTransform = target, TotalTime = 0.5f, LastId = lastId,
            CallbackFirstIntersection = () => calls.Add("first"), CallbackLastIntersection = () => calls.Add("last"), CallbackIntersection = () => calls.Add("each"),
        };
        flight.SetId(id);
        new SceneObject("coin").Add(flight);

        for (int i = 0; i < 40; i++)
        {
            m_game.Seconds(0.1);
            target.Position += new Vector3(targetSpeed, 0, 0);
        }

        Assert.Equal(told, string.Join(' ', calls));
    }

    [Fact]
    public void A_jump_is_highest_in_the_middle_and_ends_on_the_ground()
    {
        SceneObject ball = new("ball") { Position = new Vector3(10, 5, 0) };
        ball.Add(new JumpBy { Width = 400, Height = 200, Duration = 1, AutoStart = true, StopOnGround = true, GroundPosition = -50 });
        float highest = 0;
        float whereHighest = 0;
        for (int i = 0; i < 90; i++)
        {
            m_game.Frame();
            (highest, whereHighest) = ball.Position.Y > highest ? (ball.Position.Y, ball.Position.X) : (highest, whereHighest);
        }

        Assert.Equal(205, highest, 2f);
        Assert.Equal(210, whereHighest, 10f);
        Assert.Equal(-50, ball.Position.Y);
    }
}
