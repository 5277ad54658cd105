using TavinWendle.Tests.Map;

namespace TavinWendle.Tests.SpecialEvents;

public class LevelHighlightTests
{
    [Fact]
    public void Only_one_kind_of_level_is_lit_at_a_time()
    {
        using TestMap map = new();
        map.Win("1");
        map.FinishRoad();
        SpecialLevelsHighlighter light = TestMap.Map.SpecialLevelsHighlighter!;

        light.Highlight(CurrencyType.SpecialStone);
        map.Game.Seconds(2);
        LevelDef stone = Assert.Single(LevelsController.Instance.GetLevelsDef(unlockedStagesOnly: true), IsLit);
        light.Highlight(CurrencyType.SpecialStone);
        map.Game.Seconds(1);
        Assert.True(IsLit(stone));

        LevelUtils.HighlightLevelsForSpecialEvent();
        map.Game.Seconds(2);
        Assert.False(IsLit(stone));

        bool IsLit(LevelDef level) => light.IsLevelHighlightedNow(level.Id, CurrencyType.SpecialStone, out int stage) && stage == level.Stage;
    }
}
