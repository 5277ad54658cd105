namespace TavinWendle.Tests.Tutorials;

public class LessonTests
{
    private const int MostActions = 40;

    public static TheoryData<string> Levels => ["1", "2", "3", "5", "7", "9", "12", "13", "14", "15", "17", "21", "23", "27", "34"];

    /// <summary>Nothing of a lesson is left once it has ended, and nothing listens once its level is left.</summary>
    [Theory]
    [MemberData(nameof(Levels))]
    public void Who_follows_the_hand_finishes_the_lesson(string level)
    {
        using Pupil pupil = new(level);
        for (int actions = 0; LessonByMouse.Lesson is not { IsWorks: false }; actions++)
        {
            Assert.True(actions < MostActions, $"the lesson of level {level} does not end; it is at step {LessonByMouse.Lesson?.GetStep()}");
            pupil.Act();
        }
        pupil.Game.Seconds(5);
        while (Pupil.IsPieceFloating)
        {
            pupil.Act();
        }
        bool isWon = GameManager.Instance.MissionController.Status == MissionStatus.Success;
        Assert.Equal(0, isWon ? 0 : GameManager.Instance.GameBoard.GetLockedCellsCount());
        Assert.Empty(InputController.Instance.InputBlockers);
        Assert.Null(TutorialMessage.FindOpen());
        Assert.Null(Scene.Find<TutorialHandController>());

        Scene.Load("Main");
        pupil.Game.Seconds(1);
        Assert.DoesNotContain("Tutorial", $"{EventDispatcher.Instance}", StringComparison.Ordinal);
    }
}
