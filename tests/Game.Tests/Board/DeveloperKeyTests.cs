namespace TavinWendle.Tests.Board;

public class DeveloperKeyTests
{
    [Theory]
    [InlineData("A1 00 / -- A2")]
    [InlineData("A1 00 / A3 A2")]
    public void Control_and_Q_let_a_move_pass(string cells)
    {
        using TestBoard board = TestBoard.Read(cells);
        DeveloperSwitch.Remember(true);
        InputState keys = RunningGame.Single<InputState>();
        keys.SetKey(KeyCode.LeftControl, isDown: true);
        keys.SetKey('q', isDown: true);
        board.Seconds(0.1);
        Assert.Equal(0, board.Board.CurrentStep);

        keys.SetKey('q', isDown: false);
        board.Seconds(0.1);

        Assert.Equal(1, board.Board.CurrentStep);
        Assert.Equal(cells, board.ToString());
    }
}
