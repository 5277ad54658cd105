using Config;

namespace TavinWendle.Tests.GameplayUi.Missions;

public sealed class MissionTests : IDisposable
{
    private readonly HeadlessGame m_game = new();

    public void Dispose() => m_game.Dispose();

    [Theory]
    [InlineData(3, 5, "GreaterOrEqual", "Success", 0, "InProgress")]
    [InlineData(3, 5, "GreaterOrEqual", "Success", 2, "Success")]
    [InlineData(1, 0, "LessOrEqual", "Fail", 0, "InProgress")]
    [InlineData(1, 0, "LessOrEqual", "Fail", -1, "Failed")]
    [InlineData(7, 7, "Equal", "Success", 0, "Success")]
    [InlineData(0, 0, "LessOrEqual", "None", 0, "Unknown")]
    public void The_status_follows_from_the_values(
        int current, int target, string targetOperator, string action, int added, string status)
    {
        Mission mission = new("Build_A3", current, target,
            Enum.Parse<MissionTargetOperator>(targetOperator), Enum.Parse<MissionTargetAction>(action), []);

        Assert.Equal(status, mission.GetStatus(added, out bool isSuccess).ToString());
        Assert.Equal(status == "Success", isSuccess);
    }

    [Fact]
    public void A_goal_is_kept_as_one_element_and_old_names_become_new()
    {
        const string saved = """
            <item name="m"><item name="DestroyPiece_E3" currentValue="4" targetValue="9" targetOperator="greaterorequal"
              targetAction="Success" tags=",, NoClamp,,b" type="MissionValue"/></item>
            """;
        Container missions = new();
        missions.Deserialize(System.Xml.Linq.XElement.Parse(saved));
        Mission read = missions.GetValue<Mission>("DestroyPiece_E3");
        Mission again = missions.CloneContainer().GetValue<Mission>("DestroyPiece_E3");

        foreach (Mission mission in new[] { read, again })
        {
            Assert.Equal("DestroySoul_IceBlock", mission.Name);
            Assert.Equal(MissionName.DestroySoul, mission.MissionType);
            Assert.Equal((4, 9), (mission.CurrentValue, mission.TargetValue));
            Assert.Equal((9, 4), (mission.InitialCurrentValue, mission.InitialTargetValue));
            Assert.Equal(MissionTargetOperator.GreaterOrEqual, mission.TargetOperator);
            Assert.Equal([" NoClamp", "b"], mission.Tags);
            Assert.True(mission.IsHasTag(MissionTag.NoClamp));
        }
    }

    [Fact]
    public void Every_new_value_is_announced_and_low_ones_are_marked()
    {
        List<string> heard = [];
        EventDispatcher.Instance.AddListener<MissionUpdatedEvent>(e => heard.Add($"{e.CurrentMission.CurrentValue} {e.IsEnabled}"));
        Mission moves = new("MovesLimit", 11, 0, MissionTargetOperator.LessOrEqual, MissionTargetAction.Fail, []);

        moves.CurrentValue = 10;
        moves.CurrentValue = 9;
        moves.CurrentValue = 9;

        Assert.Equal(["10 False", "9 True", "9 True"], heard);
    }
}
