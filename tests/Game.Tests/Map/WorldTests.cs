using Config;

namespace TavinWendle.Tests.Map;

public class WorldTests
{
    [Theory]
    [InlineData("", 1)]
    [InlineData("1", 2)]
    [InlineData("1 3", 2)]
    [InlineData("1 2 3 4 5 6 7", 7)]
    public void The_last_open_world_is_reached_without_passing_a_closed_one(string ended, int last)
    {
        using HeadlessGame game = new();
        Container other = new();
        foreach (string world in ended.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            other.SetValue(UMFields.LEVELS_LAST_UNLOCKED($"World_{world}"), 1);
        }

        Assert.Equal(last, MapUtils.GetLastUnlockedMapInfo(other).Index);
    }

    [Theory]
    [InlineData("Army", "15-1", "SpawnCannoner TavinQuestBubble WantResources Soldier1", "TavinQuestBubble WantResources")]
    [InlineData("Castle", "17-1", "QuestBubble QuestBober WantResources HasResourses", "QuestBober WantResources")]
    public void A_side_road_can_be_seen_while_somebody_talks_of_it(string name, string level, string states, string seen)
    {
        using TestMap map = new();
        map.Open();
        LevelsController.Instance.UnlockLevel(level.Split('-')[0]);
        FsmObject speaker = FsmController.Instance.GetFsmObject(name)!;

        Assert.Equal(seen.Split(' '), states.Split(' ').Where(state =>
        {
            FsmController.Instance.SetStateForObject(speaker, new FsmState(name, state));
            TestMap.Map.UpdateLevelsVisibilityToCorrespondBlockers();
            return MapController.GetLevelButton(level)!.Host.Active;
        }));
    }
}
