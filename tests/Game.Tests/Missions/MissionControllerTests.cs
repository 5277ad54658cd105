namespace TavinWendle.Tests.GameplayUi.Missions;

public sealed class MissionControllerTests : IDisposable
{
    private readonly HeadlessGame m_game = new();
    private readonly MissionController m_controller = new(new MissionBehaviourBuilder());

    public void Dispose() => m_game.Dispose();

    /// <summary>Each goal as name, current value, sign and target; "!" marks one that fails the level.</summary>
    [Theory]
    [InlineData("Build_A3 5>5, MovesLimit 0<0!", MissionStatus.Success)]
    [InlineData("Build_A3 4>5, MovesLimit 0<0!", MissionStatus.Failed)]
    [InlineData("Build_A3 4>5, MovesLimit 3<0!", MissionStatus.InProgress)]
    [InlineData("MovesLimit 0<0!", MissionStatus.Success)]
    [InlineData("Score 9>5!", MissionStatus.Success)]
    [InlineData("Score 9>5!, MovesLimit 3<0!", MissionStatus.Failed)]
    [InlineData("Build_A3 5>5, Build_A4 0>1, MovesLimit 2<0!", MissionStatus.InProgress)]
    [InlineData("Build_A3 0>1?, MovesLimit 2<0!", MissionStatus.Success)]
    public void The_level_is_won_lost_or_goes_on(string goals, MissionStatus status)
    {
        foreach (string goal in goals.Split(", "))
        {
            m_controller.StartMission(Read(goal));
        }

        m_controller.UpdateStatus();

        Assert.Equal(status, m_controller.Status);
    }

    [Fact]
    public void Goals_are_found_by_the_beginning_of_their_name()
    {
        Mission piece = Read("DestroyPiece_A3 0>1");
        Mission soul = Read("DestroySoul_IB 0>1");
        Mission unknown = Read("Destroy 0>1");
        foreach (Mission mission in new[] { piece, soul, unknown, piece })
        {
            m_controller.StartMission(mission);
        }

        Assert.Equal([piece, soul], m_controller.GetMissionsByName(MissionName.Destroy));
        Assert.Equal([soul], m_controller.GetAllMissionsWithFilter(["DestroyPiece"]));
        Assert.Same(soul, m_controller.GetCurrentMissionFromTypes(MissionName.DestroyPiece, MissionName.Build, MissionName.DestroySoul));
        Assert.False(m_controller.IsMissionStarted(unknown));

        m_controller.ForceCompleteAllMissions();
        Assert.Equal(MissionStatus.Success, m_controller.Status);
    }

    /// <summary>What a player did, and the moves that are left after each.</summary>
    [Theory]
    [InlineData(5, "plain saw plain", "4 4 3")]
    [InlineData(5, "lift put plain", "4 4 3")]
    [InlineData(5, "crystal put put", "5 5 4")]
    [InlineData(5, "lift put+match lift put", "4 4 3 3")]
    [InlineData(2, "put+unlock put+unlock plain", "1 1 0")]
    [InlineData(5, "john-lift put plain", "5 5 4")]
    [InlineData(5, "chest take plain", "5 5 4")]
    [InlineData(1, "plain plain", "0 0")]
    public void Some_placements_cost_a_move(int moves, string placements, string left)
    {
        Mission limit = Read($"MovesLimit {moves}<0!");
        m_controller.StartMission(Read("Build_A3 0>1"));
        m_controller.StartMission(limit);

        Assert.Equal(left, string.Join(' ', placements.Split(' ').Select(placement => After(placement, limit))));
    }

    [Fact]
    public void After_the_win_the_moves_can_no_longer_lose_the_level()
    {
        Mission limit = Read("MovesLimit 1<0!");
        Mission build = Read("Build_A3 0>1");
        m_controller.StartMission(limit);
        m_controller.StartMission(build);

        EventDispatcher.Instance.Raise(new PieceBuildedEvent(PieceType.A3, null, PieceDragSource.Respawn, CellPoint.Zero, 1));
        int left = After("plain", limit);
        build.TargetValue = 2;
        m_controller.UpdateStatus();

        Assert.Equal(0, left);
        Assert.Equal(MissionStatus.InProgress, m_controller.Status);
    }

    [Fact]
    public void Collecting_goes_on_for_the_linked_goal()
    {
        Mission collect = Read("Collect_Coin 8>10");
        Mission build = Read("Build_A5 0>3");
        m_controller.StartMission(collect);
        m_controller.StartMission(build);

        EventDispatcher.Instance.Raise(new BonusesDroppedEvent { Bonuses = [Coins(3), new BonusDef { CurrencyType = CurrencyType.Wood, Amount = 7 }, Coins(1)] });

        Assert.Equal((12, 2), (collect.CurrentValue, build.CurrentValue));
        Assert.True(m_controller.IsWinOnNextMove(null!, 0, [], [], [Coins(1)]));
        build.TargetValue = 4;
        Assert.False(m_controller.IsWinOnNextMove(null!, 0, [], [], [Coins(1)]));
        Assert.True(m_controller.IsWinOnNextMove(null!, 0, [PieceType.A5], [], [Coins(1)]));
    }

    [Fact]
    public void Moves_cost_energy_until_the_stage_of_the_event_is_complete()
    {
        ScenesManager.Instance.CurrentScene = Scenes.Game;
        CurrencyHelper.UpdateResource(CurrencyType.InfiniteGameEnergy, 5, null, false);
        Mission energy = new("InfiniteGameEnergy", 0, 0, MissionTargetOperator.LessOrEqual, MissionTargetAction.None, []);
        m_controller.StartMission(energy);
        m_controller.StartMission(Read("SpecialEvent 0>1"));

        Assert.Equal([4, 4, 3], new[] { "plain", "saw", "plain" }.Select(placement => After(placement, energy)));
        Assert.Equal(3, CurrencyHelper.GetResourceAmount(CurrencyType.InfiniteGameEnergy));

        EventDispatcher.Instance.Raise(new CompleteSpecialEventStage());
        Assert.Equal(3, After("plain", energy));
        Assert.Equal(MissionStatus.Success, m_controller.Status);
        Assert.False(InputController.Instance.InputEnabled);
        m_game.Seconds(1.1);
        Assert.True(InputController.Instance.InputEnabled);
    }

    private static BonusDef Coins(int amount) => new() { CurrencyType = CurrencyType.Coin, Amount = amount };

    private static Mission Read(string goal)
    {
        string[] parts = goal.Split(' ', '>', '<');
        return new Mission(parts[0], int.Parse(parts[1]), int.Parse(parts[2].TrimEnd('!', '?')),
            goal.Contains('>') ? MissionTargetOperator.GreaterOrEqual : MissionTargetOperator.LessOrEqual,
            goal[^1] switch { '!' => MissionTargetAction.Fail, '?' => MissionTargetAction.None, _ => MissionTargetAction.Success }, []);
    }

    private static int After(string placement, Mission limit)
    {
        EventDispatcher.Instance.Raise(new MoveMadeEvent
        {
            PlacedPieceType = placement switch { "saw" => PieceType.Saw, "crystal" => PieceType.Crystal, _ => PieceType.A1 },
            PlacedPieceSoul = placement.StartsWith("john") ? new JohnPieceSoul() : null,
            LevitationStarted = placement.EndsWith("lift"),
            PiecePlacedFromLevitation = placement.StartsWith("put"),
            IsMatch = placement.EndsWith("match"),
            UnlockChest = placement.EndsWith("unlock"),
            OpenChest = placement == "chest",
            HelipadTake = placement == "take",
        });
        return limit.CurrentValue;
    }
}
