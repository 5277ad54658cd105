using TavinWendle.Tests.Map;

namespace TavinWendle.Tests.Tasks;

/// <summary>Played on the first map, with the lists that players get.</summary>
public sealed class TaskTests : IDisposable
{
    private readonly TestMap m_map = new();
    private readonly List<string> m_news = [];

    public TaskTests() => Hear();

    private static TaskManager Tasks => TaskService.Current!;

    public void Dispose() => m_map.Dispose();

    [Fact]
    public void Daily_tasks_count_deeds_and_are_there_again_after_a_restart()
    {
        Assert.True(Tasks.SelectFirstSecondaryQueststIfNeeded());
        Assert.False(Tasks.SelectFirstSecondaryQueststIfNeeded());
        Assert.Equal(["1 Cr3 New", "2 Build_A4 New"], TakeNews());

        Tasks.UpdateTask(TaskType.USE_BOOSTER, 1, PieceType.Saw);
        Tasks.UpdateTask(TaskType.BUILD_PIECE, 0, PieceType.A4);
        Assert.Empty(TakeNews());
        Tasks.UpdateTask(TaskType.USE_BOOSTER, 1, PieceType.Crystal);
        Tasks.UpdateTask(TaskType.BUILD_PIECE, 3, PieceType.A4);
        Tasks.UpdateTask(TaskType.USE_BOOSTER, 1, PieceType.Crystal);
        Tasks.UpdateTask(TaskType.USE_BOOSTER, 1, PieceType.Crystal);
        Assert.Equal(["1 Cr3 Updated", "2 Build_A4 Updated", "1 Cr3 Completed"], TakeNews());
        Config.UserManager.ForceSave();

        using TestMap next = new(m_map.Disk());
        CounterTask crystals = (CounterTask)Tasks.Slots[1]!;
        Assert.Equal((2, TaskStatus.Completed, new Price(CurrencyType.VazaSaw, 3)), (crystals.Current, crystals.State, crystals.Reward[0]));
        Assert.Equal("task.BuildPiece", Tasks.Slots[2]!.Title);
        Tasks.MarkAsClaimed(crystals);
        Assert.Equal(TaskStatus.Claimed, Tasks.Slots[1]!.State);
    }

    [Fact]
    public void A_day_ends_once_however_long_it_was_and_keeps_what_was_earned()
    {
        Tasks.SelectFirstSecondaryQueststIfNeeded();
        Tasks.UpdateTask(TaskType.USE_BOOSTER, 2, PieceType.Crystal);
        Tasks.MarkAsViewedAll();
        TakeNews();

        Clock.Set(Clock.UtcNow.AddDays(3));
        Tasks.OnSceneChange();
        Tasks.OnSceneChange();

        Assert.Equal(["2 Build_A4 Failed", "2 Combo5 New"], TakeNews());
        Assert.Equal(TaskStatus.Completed, Tasks.Slots[1]!.State);
        Assert.InRange(Tasks.GetRemainingTime(), 1, 24 * 60 * 60);

        Clock.Set(Clock.UtcNow.AddDays(-2));
        Tasks.OnSceneChange();
        Assert.Empty(TakeNews());
        Assert.True(Tasks.GetRemainingTime() > 24 * 60 * 60);
    }

    [Fact]
    public void When_all_tasks_were_had_the_oldest_comes_again()
    {
        Tasks.SelectFirstSecondaryQueststIfNeeded();
        foreach (BaseTask? task in Tasks.LoadTasksFromFile(TaskManager.SECONDARY_TASK_FILE_NAME))
        {
            Tasks.AddTaskToCompletedList(task!);
        }
        TakeNews();

        // The crystal in the other slot keeps all boosters away; the task that leaves counts too.
        Tasks.SelectNextSecondaryTask(2);

        Assert.Equal(["2 Combo5 New"], TakeNews());
    }

    [Fact]
    public void A_lost_level_begins_the_row_anew()
    {
        Tasks.SetMainLineTaskByUid(1, "Well");
        Tasks.SelectFirstSecondaryQueststIfNeeded();
        BaseTask row = Tasks.LoadTasksFromFile(TaskManager.SECONDARY_TASK_FILE_NAME).Find(static task => task!.Uid == "Row3")!;
        Array.ForEach(["Cr3", "Combo5"], uid => Tasks.AddTaskToCompletedList(Find(uid)));
        Tasks.SelectNextSecondaryTask(1);
        Assert.Same(row, Tasks.Slots[1]);
        LevelsController.Instance.SetStageCompleted("1", 1, 0);
        LevelsController.Instance.SetStageCompleted("2", 1, 0);
        LevelsController.Instance.SetStageCompleted("2", 1, 0);
        Assert.Equal(2, ((CounterTask)row).Current);

        Tasks.ResetTask(TaskType.COMPLETE_LEVELS_IN_ROW);

        Assert.Equal((0, TaskStatus.InProgress), (((CounterTask)row).Current, row.State));
    }

    [Fact]
    public void The_story_leads_from_task_to_task()
    {
        Tasks.SelectNextMainLineTask(1, manualStart: false);
        Assert.Equal("BlackSmith", Tasks.GetMainLineTask()!.Uid);
        Tasks.UpdateTask(TaskType.FSM, new FsmState(FsmStateWell.Disabled), null);
        Assert.Equal(TaskStatus.New, Tasks.GetMainLineTask()!.State);
        Tasks.UpdateTask(TaskType.FSM, new FsmState(FsmStateBlackSmith.HasAnvil), null);
        Assert.Equal(TaskStatus.Completed, Tasks.GetMainLineTask()!.State);

        Tasks.SelectNextMainLineTask(1, manualStart: true);
        Assert.Equal("Bridge", Tasks.GetMainLineTask()!.Uid);
        Tasks.SetMainLineTaskByUid(3, "Raft");
        Tasks.SelectNextMainLineTask(2, manualStart: true);
        Assert.Equal("Raft", Tasks.GetMainLineTask()!.Uid);
        Tasks.SelectNextMainLineTaskByUid("Gates", 3, manualStart: true);
        Assert.Null(Tasks.GetMainLineTask());
    }

    [Theory]
    [InlineData("40", true)]
    [InlineData("41", false)]
    public void Nobody_saves_for_the_piggy_when_too_little_of_the_land_is_left(string won, bool canStart)
    {
        LevelsController.Instance.SetStageCompleted(won, 1, 0);
        Assert.Equal(canStart, Tasks.CanStartTask(Find("Piggy50")));
    }

    [Theory]
    [InlineData("[null,null")]
    [InlineData("[null]")]
    [InlineData("[{'$type':'System.IO.FileInfo, mscorlib'},null,null]")]
    [InlineData("[{'$type':'FsmTask, TavinWendle','Uid':7},null,null]")]
    public void Damaged_tasks_are_told_and_the_game_goes_on(string saved)
    {
        Config.UserManager.Instance.SetValue(UMFields.TASKS_ACTIVE, saved);

        TaskManager loaded = TaskManager.CreateAndInit();

        Assert.Equal([null, null, null], loaded.Slots);
        Assert.Contains("the saved tasks can't be read", Assert.Single(m_map.Game.TakeErrors()).Text);
    }

    [Fact]
    public void Every_daily_task_has_its_rules() => Assert.True(Tasks.PerformUnitTestValidateSecondaryTasks());

    private static BaseTask Find(string uid) => Tasks.LoadTasksFromFile(TaskManager.SECONDARY_TASK_FILE_NAME).Find(task => task!.Uid == uid)!;

    private void Hear() => EventDispatcher.Instance.AddListener<TaskUpdatedEvent>(e => m_news.Add($"{e.Slot} {e.Task?.Uid} {e.Task?.State}"));

    private string[] TakeNews()
    {
        string[] news = [.. m_news];
        m_news.Clear();
        return news;
    }
}
