namespace TavinWendle.Tests.GameplayUi;

public class ChestRowTests
{
    [Theory]
    [InlineData(0, false, "0.52 0.56 0.6", 158, 0.41f)]
    [InlineData(1, false, "- 0.56 0.6", 210, 0.64f)]
    [InlineData(1, true, "- 0.56 0.6", 210, 0.64f)]
    [InlineData(2, true, "- - 0.6", 264, 0.89f)]
    public void The_next_chest_moves_up(int active, bool isAnimated, string scales, float label, float bar)
    {
        using PlayedLevel level = new();
        TargetUiObjectChests chests = PlayedLevel.Find<GamePlayTopPanel>().CreateChests();
        chests.ActivateMission(PlayedLevel.Goals.GetCurrentBuildMission()!);
        chests.ActivateChest(active, isAnimated, 0.3f);
        level.Game.Seconds(2);
        level.Picture($"chests_{active}");

        Assert.Equal(scales, string.Join(' ', chests.Chests.Select(static chest => chest.Host.Active ? $"{chest.Host.Scale.X:0.###}" : "-")));
        Assert.Equal(label, chests.MissionProgressLabelRect.FullSize.X);
        Assert.Equal(bar, chests.MissionProgressBarView.ProgressBarPercentOffset);
        Assert.False(chests.CommonShineView.Active);
    }
}
