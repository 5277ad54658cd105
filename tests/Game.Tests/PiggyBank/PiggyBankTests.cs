/*
 * Plays the piggy bank race from offer to countdown, win or loss, and on to the run of the next
 * land. Many tests open a TestMap, give PiggyService a new PiggyManager and call Reach, which
 * completes levels, sets the coins and opens the map, so the manager has to be set first. Long
 * waits are made with Clock.Set, while Game.Seconds and Game.Until run the game so that windows
 * and scene changes can finish. PIGGY in the progress holds the index of the current run.
 */
using TavinWendle.Tests.GameplayUi;
using TavinWendle.Tests.Map;

namespace TavinWendle.Tests.PiggyBank;

public class PiggyBankTests
{
    /// <summary>
    /// The stake of each race. Doubled it is 1800, and with the share of a late player it is 900 +
    /// 225 = 1125.
    /// </summary>
    private const int Savings = 900;

    /// <summary>
    /// The values are positions in the button list of the failed-level window, so their order has
    /// to follow the buttons.
    /// </summary>
    public enum Answer
    {
        Map,
        Restart,
    }

    /// <summary>
    /// Asks the service each time, so it follows a manager set in the middle of a test.
    /// </summary>
    private static PiggyManager Piggy => PiggyService.Current!;

    /// <summary>The countdown of 45 minutes stands still while the window is away.</summary>
    [Theory]
    [InlineData(40, 1800)]
    [InlineData(50, 1125)]
    public void Whoever_is_in_time_doubles_the_coins_and_whoever_is_late_keeps_a_share(int minutes, int coins)
    {
        using TestMap map = new();
        PiggyService.Instance.SetManager(new PiggyManager());
        Reach(map, 22);
        map.Game.Seconds(1);
        Assert.True(Piggy.IsOffered);
        Scene.Find<PiggyOnMap>()!.ShowFirstTutorial();
        map.Game.Seconds(2);
        map.Picture("piggy-intro");
        new Mouse(map.Game).Click(Scene.Find<MapBlockerRegion>()!.TouchRegion.Host.Position, "the piggy");
        map.Game.Seconds(2);
        map.Picture("piggy-start");
        map.Click(Dialog.BottomButton);
        map.Game.Until(static () => Scene.Find<DialogLoadLevel>() is { CurrentDialogState: DialogState.Displayed });
        // By the time the level window is shown, the intro must have given back all input.
        Assert.Empty(InputController.Instance.InputBlockers);
        // 45 minutes are 2700 seconds; the tolerance of 10 covers the game time that has run since
        // the start.
        Assert.Equal(2700, Piggy.GetTimer()!.GetTotalSeconds(), 10f);

        // Three hours pass between pause and resume, four times the whole countdown. Were they
        // counted, even the player who needs 40 minutes would be late.
        Piggy.TimerPause();
        Clock.Set(Clock.UtcNow.AddHours(3));
        Piggy.TimerResume();
        Clock.Set(Clock.UtcNow.AddMinutes(minutes));
        // In time he passes level 26, the last of the run. In the late case 50 minutes have used
        // up the 45, and he has only come to level 24.
        Reach(map, minutes < 45 ? 26 : 24);
        map.Game.Seconds(2);
        map.Picture($"piggy-map-{minutes}");
        Scene.Find<PiggyOnMap>()!.OnClick();
        map.Game.Seconds(1);
        map.Picture($"piggy-race-{minutes}");
        // The taps must wait until the prompt to claim is fully visible.
        map.Game.Until(static () => Dialog is { TapToClaimView.Alpha: >= 1 });
        map.Game.Seconds(1);
        map.Picture($"piggy-claim-{minutes}");
        for (int taps = 0; taps < 3; taps++)
        {
            new Mouse(map.Game).Click(Screen.Size / 2);
        }
        map.Game.Seconds(5);

        // Reach set the coins to 900 just before the claim, so the total shows exactly what the
        // race paid: 900 more when won, 225 more when late.
        Assert.Equal(coins, CurrencyHelper.GetResourceAmount(CurrencyType.Coin));
        Assert.Equal(PiggyStateType.Ready, Piggy.PiggyState);
        // Won or lost, the next piggy is ready in world 3.
        Assert.Equal(3, Piggy.GetPiggy()!.WorldIndex);
        Assert.Null(Scene.Find<DialogPiggyBank>());
        Assert.Empty(InputController.Instance.InputBlockers);
    }

    /// <summary>The last story wants the view for its level, which is far away.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(0.2)]
    [InlineData(1.2)]
    [InlineData(2)]
    public void The_bright_place_on_the_dark_map_stays_in_view_whoever_else_leads_it(double after)
    {
        using TestMap map = new();
        PiggyService.Instance.SetManager(new PiggyManager());
        Reach(map, 22);
        map.Game.Seconds(1);
        Scene.Find<PiggyOnMap>()!.ShowFirstTutorial();
        // The rival scroll starts at different moments, from the very start of the tutorial to two
        // seconds into it.
        map.Game.Seconds(after);
        // Level 1 is far from level 23, where Reach has put the avatar, so an unopposed scroll
        // would carry the piggy out of view.
        EventDispatcher.Instance.Raise(new ScrollMapToTransformEvent { Transform = MapController.GetLevelButton("1")!.Host, Animated = true, AnimationTime = 0.5f });
        map.Game.Seconds(4);

        // The click is aimed at the spot on the screen, so the window opens only if the piggy is
        // still there.
        new Mouse(map.Game).Click(Scene.Find<MapBlockerRegion>()!.TouchRegion.Host.Position, "the piggy");
        map.Game.Seconds(2);

        Assert.Equal(DialogState.Displayed, Dialog.CurrentDialogState);
    }

    /// <summary>The thieves need 45 minutes, and level 26 is the last of the run.</summary>
    [Theory]
    [InlineData(23, null, null)]
    [InlineData(24, 10, "dialog.piggybank.outOff.message")]
    [InlineData(24, 50, null)]
    [InlineData(26, 50, "dialog.piggybank.outOffLastLevel.message")]
    public void Whoever_gives_a_level_up_is_told_that_the_piggy_is_in_danger(int level, int? minutes, string? words)
    {
        using PlayedLevel played = new();
        PiggyService.Instance.SetManager(new PiggyManager());
        Piggy.Create();
        // Wins the levels before the one given up, so 24 means that 1 to 23 are done.
        for (int won = 1; won < level; won++)
        {
            LevelsController.Instance.SetStageCompleted($"{won}", 1, 0);
        }
        // Null means that the race never began; then no reminder is expected.
        if (minutes is { } late)
        {
            Piggy.StartTimer();
            Clock.Set(Clock.UtcNow.AddMinutes(late));
        }
        DialogLevelFailed.CreateAndShow(isExit: true);
        played.Game.Seconds(2);
        played.Picture($"piggy-at-stake-{level}-{minutes}");

        PiggyDialogContent? reminder = Scene.Find<PiggyDialogContent>();
        Assert.Equal(words is null ? null : Localizator.Instance.Get(words), reminder?.Message.Value);
        // Only the running countdown at level 24 shows a timer. At level 26 after 50 minutes there
        // are words but no time left to show, and at level 24 after 50 minutes there is no
        // reminder.
        Assert.Equal(level == 24 && words is not null, reminder?.Timer.Exists() == true);
    }

    [Theory]
    [InlineData(1, "The piggy waits at level 24 in another land.")]
    [InlineData(4, null)]
    public void The_piggy_tells_of_the_land_where_it_waits_until_none_has_anything_left_to_save(int run, string? words)
    {
        using TestMap map = new();
        PiggyService.Instance.SetManager(new PiggyManager());
        Reach(map, 22);
        Assert.NotNull(Scene.Find<PiggyOnMap>());

        // Run 1 belongs to another land than the open map, and run 4 lies beyond runs 0 to 3 of
        // the table test below. The map has to be opened again to show the change.
        Config.UserManager.Instance.SetValue(UMFields.PIGGY, run);
        map.Open();

        // The piggy may be missing from the map, and then there is no one to speak; null is the
        // expected answer for run 4.
        Scene.Find<PiggyOnMap>()?.OnClick();
        map.Game.Seconds(1);
        Assert.Equal(words, Scene.Find<TextBober>()?.TextBubble.Value);
    }

    /// <summary>His newest land has no piggy of its own.</summary>
    [Theory]
    [InlineData("", "w3-24")]
    [InlineData("w3-24", "w5-35")]
    [InlineData("w3-24 w5-35", "w7-14")]
    [InlineData("w3-24 w5-35 w7-14", null)]
    public void Whoever_has_passed_runs_without_a_race_is_told_of_the_first_that_he_can_still_win(string passed, string? next)
    {
        using TestMap map = new();
        PiggyService.Instance.SetManager(new PiggyManager());
        Config.UserManager.Instance.SetValue(UMFields.PIGGY, 0);
        // Moves two lands on for each passed run: 2 for none, 4 after w3, 6 after w5 and 8 after
        // w7.
        int newestLand = 2;
        foreach (string last in passed.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            // Only the last level of the run is entered as completed, which is enough for the run
            // to count as passed.
            Config.UserManager.Instance.SetValue($"Levels/World_{LevelUtils.GetWorldFromLevelId(last)}/StageCompleted", $"{last}:1");
            newestLand += 2;
        }
        Config.UserManager.Instance.SetValue(UMFields.LEVELS_LAST_UNLOCKED($"World_{newestLand}"), 1);
        // Completing levels 1 to 26 also passes the first run without a race. So even with an
        // empty list the answer is w3-24, not the piggy of the first land.
        Reach(map, 26);
        Assert.Equal(next, Piggy.GetPiggy()?.Level);
    }

    [Fact]
    public void The_thieves_wait_while_the_game_is_closed()
    {
        using TestMap map = new();
        new SceneObject("analytics").Add<GameAnalyticsToggler>();
        new SceneObject("application").Add<ApplicationController>();
        Reach(map, 22);
        Piggy.StartTimer();
        map.Game.Run.Quit();

        using TestMap later = new(map.Disk());
        PiggyService.Instance.SetManager(new PiggyManager());
        Clock.Set(Clock.UtcNow.AddHours(3));
        later.Open();

        Assert.Equal(2700, Piggy.GetTimer()!.GetTotalSeconds(), 30f);
    }

    [Theory]
    [InlineData(0, Scenes.MapEngland)]
    [InlineData(1, Scenes.MapWorld3)]
    [InlineData(2, Scenes.MapWorld5)]
    [InlineData(3, Scenes.MapWorld7)]
    public void The_piggy_stands_where_the_table_says_near_the_last_level_of_its_run(int run, Scenes land)
    {
        using TestMap map = new(map: land);
        PiggyData row = GameData.Instanse.PiggyBank[run];
        Vector2 place = Scene.Find<PiggyOnMap>()!.Host.LocalPosition.AsVector2();
        Assert.Equal(row.Position, place);
        // The place comes from the table, and this check ties it to the level button: it may be at
        // most 250 units away.
        Assert.InRange(Vector2.Distance(MapController.GetLevelButton(row.Level)!.Host.Position.AsVector2(), place), 0, 250);
    }

    /// <summary>The first level of each run is hidden until this story is told.</summary>
    [Theory]
    [InlineData(0, Scenes.MapEngland, FsmStateWindmill.Disabled)]
    [InlineData(1, Scenes.MapWorld3, FsmStateWolves.Disabled)]
    [InlineData(2, Scenes.MapWorld5, FsmStateWorld5Fire.Disabled)]
    [InlineData(3, Scenes.MapWorld7, FsmStateWorld7Sleigh.Disabled)]
    public void No_race_begins_past_a_closed_story_but_one_that_has_begun_goes_on(int run, Scenes land, Enum end)
    {
        using TestMap map = new(map: land);
        PiggyService.Instance.SetManager(new PiggyManager());
        Config.UserManager.Instance.SetValue(UMFields.PIGGY, run);
        string first = GameData.Instanse.PiggyBank[run].TimerLevel;
        // Completes each level before the first of the run by following Next. That level has to be
        // in this land's chain, or the walk would run off its end.
        for (LevelData level = LevelsController.Instance.GetFirstLevel()!; level.Id != first; level = level.Next!)
        {
            LevelsController.Instance.SetStageCompleted(level.Id, 1, 0);
        }
        CurrencyHelper.AddResource(CurrencyType.Coin, Savings, "test", true);
        map.Open();
        FsmObject story = FsmController.Instance.GetFsmObject(new FsmState(end).GetObjectName())!;
        // Puts the story into each of its states in turn and collects those in which the race is
        // offered. The comparison below then demands the end state and no other.
        Enum[] told = [.. Enum.GetValues(end.GetType()).Cast<Enum>().Where(state =>
        {
            story.CurrentState = new FsmState(state);
            return Piggy.IsOffered;
        })];
        Assert.Equal([end], told);

        // An earlier version let the player begin it there.
        story.CurrentState = new FsmState(story.Name, story.FirstState);
        // The story is back in its first state, where the loop saw no offer. The running countdown
        // alone must now keep the race open.
        Piggy.StartTimer();
        Assert.True(Piggy.IsOffered);
    }

    /// <summary>45 minutes are up before or after he asks for another try. It is the same question in both windows.</summary>
    [Theory]
    [InlineData(true, 50, 0, Answer.Restart, PiggyStateType.Win)]
    [InlineData(false, 50, 0, Answer.Restart, PiggyStateType.Win)]
    [InlineData(true, 40, 10, Answer.Restart, PiggyStateType.Win)]
    [InlineData(true, 50, 0, Answer.Map, PiggyStateType.Failed)]
    [InlineData(false, 50, 0, Answer.Map, PiggyStateType.Failed)]
    public void Another_try_at_the_last_level_still_saves_the_piggy(bool isExit, int minutes, int minutesOfRetry, Answer answer, PiggyStateType end)
    {
        using TestMap map = new();
        PiggyService.Instance.SetManager(new PiggyManager());
        Config.UserManager.Instance.SetValue(UMFields.PIGGY, 0);
        // Leaves level 26, the last of the run, as the next to play.
        Reach(map, 25);
        Piggy.StartTimer();
        map.Play("26");
        Clock.Set(Clock.UtcNow.AddMinutes(minutes));
        DialogLevelFailed.CreateAndShow(isExit);
        map.Game.Seconds(1);
        Scene.Find<DialogLevelFailed>()!.ButtonsPanel!.FindAll<Button>().ElementAt((int)answer).Press();
        // The Preloader has to be seen first. After a restart the target is again the Game scene,
        // so the second wait alone could be satisfied by the scene that is being left.
        map.Game.Until(static () => Scene.Name == nameof(Scenes.Preloader));
        map.Game.Until(() => Scene.Name == (answer == Answer.Map ? nameof(Scenes.MapEngland) : nameof(Scenes.Game)) && InputController.Instance.InputEnabled);
        // With 40 and 10 the 45 minutes run out during the new try; with 50 and 0 they were over
        // before the question.
        Clock.Set(Clock.UtcNow.AddMinutes(minutesOfRetry));

        // Completing level 26 stands for the won retry. It must save the piggy after Restart, but
        // comes too late after Map.
        Reach(map, 26);

        Assert.Equal(end, Piggy.PiggyState);
    }

    private static DialogPiggyBank Dialog => Scene.Find<DialogPiggyBank>()!;

    /// <summary>
    /// Completes levels 1 to lastLevel, puts the avatar on the next one and opens the map. The
    /// coins are set, not added to: the difference to 900 is booked, so a balance of 950 gets -50
    /// and a second call does not pile up.
    /// </summary>
    private static void Reach(TestMap map, int lastLevel)
    {
        for (int level = 1; level <= lastLevel; level++)
        {
            LevelsController.Instance.SetStageCompleted($"{level}", 1, 0);
        }
        CurrencyHelper.AddResource(CurrencyType.Coin, Savings - CurrencyHelper.GetResourceAmount(CurrencyType.Coin), "test", true);
        Config.UserManager.Instance.SetValue(UMFields.CURRENT_MAP_AVATAR_POSITION(), $"{lastLevel + 1}");
        map.Open();
    }
}
