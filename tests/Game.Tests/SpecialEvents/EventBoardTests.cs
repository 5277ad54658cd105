using TavinWendle.Tests.GameplayUi;

namespace TavinWendle.Tests.SpecialEvents;

public class EventBoardTests
{
    private static SpecialEventViewController View => PlayedLevel.Find<SpecialEventViewController>();

    [Fact]
    public void Debug()
    {
        using PlayedLevel level = new();
        RunningEvent.Begin(0);
        Config.UserManager.Instance.SetValue(UMFields.CURRENT_SPECIAL_EVENT_STAT("totalMoves", RunningEvent.Uid), 5L);
        level.Open("w0-0", 1);
        level.Game.Seconds(3);
        View.ActiveMission!.CurrentValue = 3;
        PlayedLevel.Drop(PieceType.A1, 2, 3);
        level.Game.Seconds(1);
        PlayedLevel.Drop(PieceType.A1, 3, 3);
        level.Game.Seconds(1);
        PlayedLevel.Drop(PieceType.A1, 4, 3);
        for (int i = 0; i < 14; i++)
        {
            level.Game.Seconds(0.5);
            level.Picture($"goal_{i:00}");
        }
        level.Click(new Vector2(288, 500));
        for (int i = 14; i < 24; i++)
        {
            level.Game.Seconds(0.5);
            level.Picture($"goal_{i:00}");
        }
        level.Click(new Vector2(288, 500));
        for (int i = 24; i < 50; i++)
        {
            level.Game.Seconds(0.5);
            level.Picture($"goal_{i:00}");
        }
        Assert.True(InputController.Instance.InputEnabled);
    }
}
