using System.Globalization;
using System.Text.RegularExpressions;
using TavinWendle.Tests.Map;

namespace TavinWendle.Tests.Tasks;

public class TaskBarTests
{
    private static TaskManager Tasks => TaskService.Current!;

    private static TaskBubble? Card => Scene.Find<TaskBubble>();

    private static void Tap(TestMap map, TaskView slot) => map.Click(slot.Icon);

    [Fact]
    public void A_tap_opens_the_card_of_a_task_and_takes_what_a_finished_one_pays()
    {
        using TestMap map = new();
        Assert.Null(Scene.Find<TaskView>());

        Tasks.SetMainLineTaskByUid(1, "BlackSmith");
        Tasks.SelectFirstSecondaryQueststIfNeeded();
        map.Game.Seconds(1.5);
        map.Picture("task-0");
        TaskView[] slots = [.. Scene.FindAll<TaskView>()];
        Assert.Equal(["BlackSmith", "Cr3", "Build_A4"], slots.Select(static slot => slot.GetTaskUid()));
        map.Game.Seconds(4);
        Tap(map, slots[2]);
        map.Game.Seconds(1);
        map.Picture("task-1");
        Assert.Equal((TaskStatus.InProgress, TaskViewState.Open), (Tasks.Slots[2]!.State, Card!.State));
        Assert.False(Card.ButtonGo.IsActive);
        Tap(map, slots[0]);
        map.Game.Seconds(1);
        map.Picture("task-2");

        Tasks.UpdateTask(TaskType.BUILD_PIECE, 4, PieceType.A4);
        map.Game.Seconds(2);
        map.Picture("task-3");
        Tap(map, slots[2]);
        map.Game.Seconds(1);
        map.Picture("task-4");
        Assert.Equal(TaskStatus.Claimed, Tasks.Slots[2]!.State);
        Assert.NotNull(Scene.Find<DialogQuestReward>());

        map.Open();
        map.Game.Seconds(2);
        Assert.Equal([Look.Plain, Look.Plain, Look.Grey], Scene.FindAll<TaskView>().Select(static slot => slot.Icon.GetComponent<Image>()!.Look));
    }

    [Fact]
    public void The_chest_opens_for_a_tap_while_it_still_swings()
    {
        using TestMap map = new();
        DialogQuestReward.CreateAndShow(new Price(CurrencyType.Coin, 5), null, isMain: true, delay: 0);
        DialogQuestReward chest = Scene.Find<DialogQuestReward>()!;
        map.Game.Until(() => chest.CurrentDialogState == DialogState.StartShowAnimation);
        map.Game.Seconds(0.5);
        map.Click(chest.Content);
        map.Game.Seconds(4);

        Assert.Null(Scene.Find<DialogQuestReward>());
    }

    [Fact]
    public void Escape_closes_what_is_open_on_the_map_before_it_asks_whether_to_leave()
    {
        using TestMap map = new();
        Tasks.SelectFirstSecondaryQueststIfNeeded();
        map.Game.Seconds(5);
        Tap(map, Scene.FindAll<TaskView>().Last());
        map.Game.Seconds(1);
        Assert.Equal(TaskViewState.Open, Card!.State);

        DialogsController.Instance.CloseLastDialogUsingBackKey();
        map.Game.Seconds(1);
        Assert.Null(Card);
        Assert.Null(Scene.Find<DialogExit>());

        DialogsController.Instance.CloseLastDialogUsingBackKey();
        Assert.NotNull(Scene.Find<DialogExit>());
    }

    [Theory]
    [InlineData(0.1)]
    [InlineData(0.5)]
    [InlineData(2)]
    public void What_was_said_about_a_task_goes_with_it(double secondsUntilNext)
    {
        using TestMap map = new();
        map.Game.Seconds(4);
        Tasks.SetMainLineTaskByUid(1, "BlackSmith");
        map.Game.Seconds(secondsUntilNext);

        Tasks.SelectNextMainLineTask(1, manualStart: true);
        map.Game.Seconds(1);

        TaskArrow news = Assert.Single(Scene.FindAll<TaskArrow>());
        Assert.Equal(Tasks.GetMainLineTask()!.Uid, news.GetTaskUid());
    }

    [Fact]
    public void A_task_that_has_moved_on_counts_as_seen_when_its_news_was_shown()
    {
        using TestMap map = new();
        Tasks.SelectFirstSecondaryQueststIfNeeded();
        map.Game.Seconds(5);
        Tap(map, Scene.FindAll<TaskView>().Last());
        map.Game.Seconds(1);
        Tasks.UpdateTask(TaskType.BUILD_PIECE, 1, PieceType.A4);
        map.Game.Seconds(5);
        Assert.Equal(TaskStatus.Updated, Tasks.Slots[2]!.State);

        Scene.Find<TaskBarView>()!.CloseCard();
        map.Game.Until(static () => Tasks.Slots[2]!.State != TaskStatus.Updated);
        Assert.Equal(1, Scene.Find<TaskArrow>()!.Canvas!.Alpha);
        Assert.Equal(TaskStatus.InProgress, Tasks.Slots[2]!.State);
    }

    /// <summary>It waits until the card of another task has been read. By then four huts may be built.</summary>
    [Theory]
    [InlineData("1", "1/4")]
    [InlineData("1 1", "2/4")]
    [InlineData("1 1 2", "task.arrow.completed")]
    public void News_of_a_task_tells_how_it_stands_when_it_is_shown(string huts, string words)
    {
        using TestMap map = new();
        Tasks.SelectFirstSecondaryQueststIfNeeded();
        map.Game.Seconds(5);
        TaskView[] slots = [.. Scene.FindAll<TaskView>()];
        Tap(map, slots[2]);
        map.Game.Seconds(1);
        Tap(map, slots[1]);
        map.Game.Seconds(1);
        foreach (string built in huts.Split(' '))
        {
            Tasks.UpdateTask(TaskType.BUILD_PIECE, int.Parse(built, CultureInfo.InvariantCulture), PieceType.A4);
            map.Game.Seconds(1);
        }
        Scene.Find<TaskBarView>()!.CloseCard();
        map.Game.Until(static () => Scene.FindAll<TaskArrow>().Any(static one => one.Canvas!.Alpha > 0.5f));

        string news = Assert.Single(Scene.FindAll<TaskArrow>()).MessageLabel!.Value;
        Assert.Contains(Localizator.Instance.Get(words) is { Length: > 0 } told ? told : words, Regex.Replace(news, "<[^>]*>", ""), StringComparison.Ordinal);
    }

    [Fact]
    public void A_card_leads_nowhere_when_there_is_nothing_to_do_for_its_task()
    {
        using TestMap map = new();
        Config.UserManager.Instance.SetValue(UMFields.LEVELS_LAST_UNLOCKED("World_1"), 1);
        Config.UserManager.Instance.SetValue(UMFields.LEVELS_LAST_UNLOCKED("World_2"), 1);
        Tasks.SetMainLineTaskByUid(2, "LighthouseWell");
        Tasks.SelectFirstSecondaryQueststIfNeeded();
        map.Game.Seconds(5);
        Tap(map, Scene.FindAll<TaskView>().First());
        map.Game.Seconds(1);
        Assert.Equal((Localizator.Instance.Get("task.message.default.nextLocation"), false), (Card!.MessageLabel!.Value, Card.ButtonGo.Active));

        foreach (BaseTask? task in Tasks.LoadTasksFromFile(TaskManager.SECONDARY_TASK_FILE_NAME))
        {
            task!.State = TaskStatus.Claimed;
            Card.Init(task);
            Assert.False(Card.ButtonGo.Active, task.Uid);
        }
    }

    [Fact]
    public void Tasks_that_have_stepped_back_behind_words_cannot_be_pressed()
    {
        using TestMap map = new();
        Tasks.SelectFirstSecondaryQueststIfNeeded();
        map.Game.Seconds(5);
        TaskView[] slots = [.. Scene.FindAll<TaskView>()];
        SceneObject bubble = TestMap.Map.DialogRebuildPrefab.Copy();
        DialogRebuild words = bubble.Find<DialogRebuild>()!;
        words.Init(new DialogRebuildDef { Mode = DialogRebuildMode.Hello, Text = "What a fine day!" });
        map.Game.Seconds(1);
        // The view has moved under the player's hand.
        bubble.Position += slots[0].Icon.Host.Position - new Vector3(words.Board.Center, 0);
        map.Game.Seconds(1);
        map.Picture("task-behind-words");

        Tap(map, slots[2]);
        map.Game.Seconds(1);
        Assert.Null(Card);
    }

    /// <summary>The first tap only ends them, once they could be read, and then reaches the task.</summary>
    [Theory]
    [InlineData(0.2, false)]
    [InlineData(1, true)]
    public void A_card_opens_where_words_hang_only_once_they_are_gone(double secondsOfWords, bool isCardOpen)
    {
        using TestMap map = new();
        Tasks.SelectFirstSecondaryQueststIfNeeded();
        map.Game.Seconds(5);
        MapDialogDefText words = new() { Text = "map.more.again", Place = new Vector2(-130, 0), ShowPoint = TestMap.Map.PlayerAvatar.DialogPoint };
        TestMap.Map.Host.Add(words);
        words.Show();
        map.Game.Seconds(secondsOfWords);

        Tap(map, Scene.FindAll<TaskView>().Last());
        map.Game.Seconds(1.2);
        Assert.Equal((isCardOpen, !isCardOpen), (Card is not null, words.IsOpen));
    }

    [Fact]
    public void The_card_of_each_daily_task_shows_a_picture_of_what_it_pays()
    {
        using TestMap map = new();
        Tasks.SelectFirstSecondaryQueststIfNeeded();
        map.Game.Seconds(5);
        Tap(map, Scene.FindAll<TaskView>().Last());
        map.Game.Seconds(1);

        foreach (BaseTask? task in Tasks.LoadTasksFromFile(TaskManager.SECONDARY_TASK_FILE_NAME).Where(static task => Tasks.AllowedNow(task!)))
        {
            Card!.Init(task!);
            string picture = Card.RewardLabel.Value.Split("<sprite name=")[1].Split('>')[0];
            Assert.True(Library.Current.TextSprite(picture) is not null, $"{task!.Uid} pays in {picture}");
        }
    }

    [Theory]
    [InlineData("Row3")]
    [InlineData("Stage2")]
    [InlineData("House1")]
    [InlineData("Mon1")]
    public void A_daily_task_leads_to_its_place(string uid)
    {
        using TestMap map = new();
        Config.UserManager.Instance.SetValue(UMFields.MAP_IS_INTRO_COMPLETED, true);
        Enumerable.Range(1, 20).ToList().ForEach(static level => LevelsController.Instance.SetStageCompleted($"{level}", 1, 0));
        Config.UserManager.Instance.SetValue("Levels/World_1/Buildings/Building_6/Setting", 1);
        CurrencyHelper.AddResource(CurrencyType.SpecialStone, 5, "test", true);
        CurrencyHelper.AddResource(CurrencyType.Flower, 50, "test", true);
        map.Open();
        map.Game.Seconds(4);
        TestMap.Map.ScrollToPositionInWorld(new Vector3(500, 500, 0), false, 0, null, ZoomState.Def);
        map.Game.Seconds(1);

        Assert.True(Tasks.HighlightTask(Tasks.LoadTasksFromFile(TaskManager.SECONDARY_TASK_FILE_NAME).Find(task => task!.Uid == uid)!));
        map.Game.Seconds(1.2);

        map.Picture($"task-where-{uid}");
        SceneObject goal = uid switch
        {
            "Row3" => TestMap.Map.PlayerAvatar.Host,
            "Mon1" => TestMap.Map.SpecialBuildingController!.Host,
            _ => Scene.Find<TutorialArrow>()!.Host,
        };
        Assert.InRange(Vector3.Distance(Camera.Main.Host.Position with { Z = 0 }, goal.Position with { Z = 0 }), 0, 400);
    }

    /// <summary>He needs nothing yet, so that only the arrow tells.</summary>
    [Fact]
    public void An_arrow_is_seen_over_whoever_a_task_is_about()
    {
        using TestMap map = new();
        map.Open();
        SceneObject john = FsmController.Instance.GetFsmObject("John2")!.Host;

        TaskHighlightTools.ShowWhere(john);
        map.Game.Seconds(1);

        map.Picture("task-john");
        // Without a sheet nothing draws it.
        Assert.NotNull(john.Find<TutorialArrow>()!.Host.FindParent<Canvas>());
    }

    [Theory]
    [InlineData(FsmStateWindmill.Hi, false)]
    [InlineData(FsmStateWindmill.WaitForQuest, true)]
    public void The_card_leads_to_its_story_or_to_the_level_that_this_waits_for(FsmStateWindmill state, bool waitsForLevel)
    {
        using TestMap map = new();
        // What is said at the mill lies beside the tasks.
        Screen.Resize(1366, 768);
        LevelsController.Instance.UnlockLevel("22", 1);
        FsmController.Instance.SetStateForObject(FsmController.Instance.GetFsmObject("Windmill")!, new FsmState(state));
        map.Open();
        Tasks.SetMainLineTaskByUid(1, "Windmill");
        map.Game.Seconds(4);
        TestMap.Map.ScrollToPositionInWorld(new Vector3(500, 500, 0), false, 0, null, ZoomState.Def);
        map.Game.Seconds(1);

        Tap(map, Scene.FindAll<TaskView>()[0]);
        map.Game.Seconds(1);
        map.Click(Card!.ButtonGo.GetComponent<Button>()!);
        map.Game.Seconds(2);

        map.Picture($"task-where-{state}");
        Assert.Equal(waitsForLevel, Scene.Find<DialogLoadLevel>() is not null);
        Assert.True(waitsForLevel || CameraUtils.CameraViewRect.Contains(FsmController.Instance.GetFsmObject("Windmill")!.Host.Position.AsVector2()));
    }
}
