namespace TavinWendle.Tests.Tutorials;

public class LessonAnswerTests
{
    /// <summary>Whoever buys moves plays on without the lesson.</summary>
    [Theory]
    [InlineData("w4-12")]
    public void A_lesson_that_ends_with_the_game_says_nothing_more(string level)
    {
        using Pupil pupil = new(level);
        while (GameManager.Instance.GameBoard.CurrentStep == 0)
        {
            pupil.Act();
        }
        Assert.Null(TutorialMessage.FindOpen());
        EventDispatcher.Instance.Raise(new GameOverEvent { Result = GameOverResult.Fail });
        pupil.Game.Seconds(5);

        Assert.Null(TutorialMessage.FindOpen());
        Assert.Equal(0, GameManager.Instance.GameBoard.GetLockedCellsCount());
    }
}
