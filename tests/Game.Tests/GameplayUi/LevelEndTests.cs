namespace TavinWendle.Tests.GameplayUi;

public class LevelEndTests
{
    [Fact]
    public void A_won_level_goes_from_the_last_flight_to_the_map()
    {
        using PlayedLevel level = new();
        Mission goal = PlayedLevel.Goals.GetCurrentBuildMission()!;
        level.Picture("0_start");
        goal.TargetValue = 1;
        PlayedLevel.Drop(PieceType.A3, 2, 4);
        PlayedLevel.Drop(PieceType.A3, 3, 4);
        level.Game.Seconds(1);
        PlayedLevel.Drop(PieceType.A3, 4, 4);
        for (int i = 1; i < 30; i++)
        {
            level.Game.Seconds(0.5);
            level.Picture($"1_{i:00}");
        }
    }
}
