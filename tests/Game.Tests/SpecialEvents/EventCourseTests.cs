using TavinWendle.Tests.Map;

namespace TavinWendle.Tests.SpecialEvents;

/// <summary>From the first day of an event to its end, on the map.</summary>
public sealed class EventCourseTests : IDisposable
{
    private readonly TestMap m_map = new();
    private readonly BackendElsewhere m_backend = new();

    public EventCourseTests()
    {
        RunningGame.SetSingle<NetworkUtils>(m_backend);
        LevelsController.Instance.UnlockLevel("24", 1);
        LevelsController.Instance.SetStageCompleted("23", 1, 0);
        new SceneObject("analytics").Add<GameAnalyticsToggler>();
        new SceneObject("application").Add<ApplicationController>();
    }

    private static DateTime LateOnFirstDay => RunningEvent.Data.FromDate.Date.AddHours(23.5);

    private static SpecialEventButtonViewController? Button =>
        Scene.Find<MapTopPanelController>()!.Host.Find<SpecialEventButtonViewController>(inactive: true);

    private static int Energy => CurrencyHelper.GetResourceAmount(CurrencyType.InfiniteGameEnergy);

    private static int LevelsThatPaySoup =>
        LevelsController.Instance.LevelsRewards.Values.Count(static rewards => rewards.Exists(static price => price.Currency == CurrencyType.InfiniteGameEnergy));

    public void Dispose() => m_map.Dispose();

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void An_event_opens_by_the_backends_clock_and_leads_to_its_first_level_however_its_news_is_closed(bool byButton)
    {
        // By the clock of the machine it is years away.
        OpenMapAt(LateOnFirstDay);
        Assert.Equal(100, Energy);
        Assert.Equal(1800, Timers.GetActiveTimer<ServerTimer>(RunningEvent.Uid)!.DelayInSeconds, tolerance: 1);
        DialogEventGameStart news = Scene.Find<DialogEventGameStart>()!;
        m_map.Click(byButton ? news.GoToEventButton.GetComponent<Button>()! : news.CloseButton!);
        m_map.Game.Until(static () => Scene.Find<DialogEventGameIntro>() is not null);
        m_map.Game.Seconds(2);
        DialogsController.Instance.CloseLastDialogUsingBackKey();
        for (int taps = 0; Scene.Find<DialogLoadLevelInfinite>() is null; taps++)
        {
            Assert.InRange(taps, 0, 20);
            m_map.Game.Seconds(1.5);
            new Mouse(m_map.Game).Click(Screen.Size / 2);
        }
        m_map.Game.Seconds(3);
        m_map.Picture("event-level");
        m_map.Click(Scene.Find<DialogLoadLevelInfinite>()!.CloseButton!);
        m_map.Game.Seconds(2);
        m_map.Picture("event-map");

        Assert.True(Button!.Host.IsActive);
        Assert.Equal("World_1", LevelsController.Instance.CurrentWorldName);
        OpenMapAt(LateOnFirstDay.AddMinutes(20));
        Assert.Null(Scene.Find<DialogEventGameStart>());
    }

    [Fact]
    public void Who_comes_to_the_map_behind_a_loading_screen_hears_of_the_event_too()
    {
        OpenMapAt(LateOnFirstDay.AddDays(-7));
        TimeController.Instance.ServerTimeRecieved(LateOnFirstDay);
        ScenesManager.Instance.LoadScene(Scenes.MapEngland);
        m_map.Game.Until(static () => Scene.Find<DialogEventGameStart>() is not null, 20);
    }

    [Fact]
    public void Every_event_has_a_title_of_its_own()
    {
        // Those of a later round are called as in the first.
        Assert.All(GameData.Instanse.SpecialEvents.GroupBy(static data => SpecialEventsUtils.GetText(data, "event.name.event.game.title")),
            static same => Assert.Single(same.DistinctBy(static data => SpecialEventData.LookOf(data.Uid))));
    }

    [Fact]
    public void Who_has_not_come_far_enough_hears_only_of_its_end()
    {
        LevelsController.Instance.LockLevelsFrom("9", 1);
        OpenMapAt(LateOnFirstDay);
        Assert.Equal((null, 0), (Button, DialogsController.Instance.GetCountDialogs()));
        OpenMapAt(RunningEvent.Data.ToDate.AddHours(1));
        Assert.NotNull(Scene.Find<DialogEventGameFinish>());
    }

    [Theory]
    [InlineData("w0-99")]
    [InlineData("1")]
    public void An_event_whose_levels_cannot_be_played_never_begins(string lastLevel)
    {
        RunningEvent.Data.StagesData[10].LevelName = lastLevel;
        OpenMapAt(LateOnFirstDay);
        Assert.Equal((true, 0), (Button is null, DialogsController.Instance.GetCountDialogs()));
    }

    [Theory]
    [InlineData(12, 1, 0)]
    [InlineData(33, 0, 200)]
    public void Its_end_is_told_once_and_pays_once(int goalsMet, int dialogsOfPart, int coins)
    {
        RunningEvent.Begin(goalsMet / 3);
        Config.UserManager.Instance.SetValue(UMFields.CURRENT_SPECIAL_EVENT_LEVEL(RunningEvent.Uid), goalsMet);
        int before = CurrencyHelper.GetResourceAmount(CurrencyType.Coin);
        OpenMapAt(goalsMet == 33 ? LateOnFirstDay : RunningEvent.Data.ToDate);
        Assert.Equal((dialogsOfPart, 1 - dialogsOfPart), (Scene.FindAll<DialogEventGameFinish>().Count, Scene.FindAll<DialogEventGameFinishFull>().Count));
        Assert.False(Timers.IsTimerActive(RunningEvent.Uid));

        Scene.Find<DialogEventGameFinish>()?.GoToEvent();
        DialogEventGameFinishFull? full = Scene.Find<DialogEventGameFinishFull>();
        full?.GoToEvent();
        full?.GoToEvent();
        m_map.Game.Seconds(2);
        OpenMapAt(RunningEvent.Data.ToDate.AddDays(1));

        Assert.Equal(before + coins, CurrencyHelper.GetResourceAmount(CurrencyType.Coin));
        Assert.Null((object?)Scene.Find<DialogEventGameFinish>() ?? Scene.Find<DialogEventGameFinishFull>());
    }

    /// <summary>Its battery was empty, or somebody has set it on. Without a server it is the backend's clock, too.</summary>
    [Theory]
    [InlineData(-4000)]
    [InlineData(-1)]
    [InlineData(22)]
    [InlineData(365)]
    public void A_visit_with_a_wrong_clock_ends_no_event(int days)
    {
        WinLevels();
        RunningEvent.Begin();
        SpecialEventsUtils.BeginSecondRun(RunningEvent.Data);
        Config.UserManager.Instance.SetValue(UMFields.CURRENT_SPECIAL_EVENT_PENDING_DAILY_ENERGY(RunningEvent.Uid), true);
        string board = LevelUtils.GetLevelFileName("w0-0", 1);
        List<PieceType[,]> pieces = LevelConfig.Load(board).Fields;
        pieces[0][3, 3] = PieceType.A9;
        Config.UserManager.Instance.SetValue($"Levels/Infinite/Progress/{board}", LevelSaveJson.Write(new LevelConfigSaveDef { Fields = pieces }));
        Visit(LateOnFirstDay.AddDays(days));
        DialogsController.Instance.CloseLastDialog();
        m_map.Game.Seconds(2);

        Visit(LateOnFirstDay);
        Assert.Equal(0, DialogsController.Instance.GetCountDialogs());
        Assert.True(Timers.IsTimerActive(RunningEvent.Uid));
        Assert.True(SpecialEventsUtils.IsNotClaimedDailyEnergyAvailable());
        Assert.Equal(5, LevelsThatPaySoup);
        Assert.Equal(PieceType.A9, LookAtBoard());

        SpecialEventData next = GameData.Instanse.SpecialEvents[1];
        Visit(next.FromDate.AddHours(1));
        Scene.Find<DialogEventGameFinish>()!.GoToEvent();
        m_map.Game.Seconds(2);
        Visit(next.FromDate.AddHours(2));
        Assert.NotNull(Scene.Find<DialogEventGameStart>());
        SpecialEventsUtils.EnterToSpecialEvent(next);
        Visit(next.FromDate.AddHours(3));
        Assert.NotEqual(PieceType.A9, LookAtBoard());
        m_map.Click(Button!);
        m_map.Game.Seconds(3);
        m_map.Click(Scene.Find<DialogLoadLevelInfinite>()!.BtnPlayLabel);
        m_map.Game.Until(static () => RunningGame.HasSingle<GameManager>() && Scene.Find<SpecialEventViewController>() is not null);
        Assert.NotEqual(PieceType.A9, GameManager.Instance.GameBoard.LogicMatrix[3, 3]);

        // The map stands before the backend has told the time.
        void Visit(DateTime time)
        {
            m_backend.Time = time;
            Clock.Set(Clock.UtcNow.AddMinutes(2));
            m_map.Open();
            m_map.Game.Seconds(5);
        }

        PieceType LookAtBoard()
        {
            m_map.Click(Button!);
            m_map.Game.Seconds(3);
            DialogLoadLevelInfinite dialog = Scene.Find<DialogLoadLevelInfinite>()!;
            PieceType piece = dialog.Preview.GetComponent<GameBoardLevel>()!.LevelConfig.Fields[0][3, 3];
            m_map.Click(dialog.CloseButton!);
            m_map.Game.Seconds(2);
            return piece;
        }
    }

    [Fact]
    public void While_the_end_of_another_event_is_told_the_running_one_is_there_whole()
    {
        WinLevels();
        SpecialEventData running = GameData.Instanse.SpecialEvents[1];
        OpenMapAt(running.FromDate.AddDays(1));
        SpecialEventsUtils.EnterToSpecialEvent(running);
        SpecialEventsUtils.BeginSecondRun(running);

        // The clock of one visit lies in the event before.
        OpenMapAt(LateOnFirstDay);
        OpenMapAt(running.FromDate.AddDays(2));
        Assert.NotNull(Scene.Find<DialogEventGameFinish>());
        Assert.True(Button!.Host.IsActive);
        Assert.Equal(5, LevelsThatPaySoup);
    }

    /// <summary>Without soup nobody can play, and levels pay it only to those who have played.</summary>
    [Fact]
    public void An_event_begins_with_a_full_bowl_also_after_a_visit_with_the_clock_ahead()
    {
        RunningEvent.Begin();
        DateTime next = GameData.Instanse.SpecialEvents[1].FromDate;
        int full = GameData.Instanse.InfiniteGameEnergyMaxCount;
        foreach (int bowl in new[] { full, full, 0 })
        {
            CurrencyHelper.SubstractResource(CurrencyType.InfiniteGameEnergy, Energy, null);
            OpenMapAt(next.AddDays(1));
            Assert.Equal(bowl, Energy);
            OpenMapAt(LateOnFirstDay);
        }
    }

    [Fact]
    public void Who_turns_his_clock_into_the_next_event_and_back_has_its_soup_once()
    {
        RunningEvent.Begin();
        DateTime next = GameData.Instanse.SpecialEvents[1].FromDate;
        int portions = 0;
        for (int turn = 0; turn < 3; turn++)
        {
            OpenMapAt(next.AddDays(2));
            OpenMapAt(next.AddDays(3));
            portions += SpecialEventsUtils.ValidateDailyReward() ? 1 : 0;
            OpenMapAt(LateOnFirstDay);
        }
        Assert.Equal(1, portions);
    }

    [Fact]
    public void A_prize_that_is_put_away_waits_for_the_next_visit()
    {
        RunningEvent.Begin(stage: 11);
        Config.UserManager.Instance.SetValue(UMFields.CURRENT_SPECIAL_EVENT_LEVEL(RunningEvent.Uid), 33);
        OpenMapAt(LateOnFirstDay);
        int before = CurrencyHelper.GetResourceAmount(CurrencyType.Coin);
        m_map.Picture("event-won");
        m_map.Click(Scene.Find<DialogEventGameFinishFull>()!.CloseButton!);
        m_map.Game.Seconds(2);
        Assert.Equal(before, CurrencyHelper.GetResourceAmount(CurrencyType.Coin));
        OpenMapAt(LateOnFirstDay.AddMinutes(20));
        Assert.NotNull(Scene.Find<DialogEventGameFinishFull>());
    }

    [Fact]
    public void The_next_event_knows_how_far_the_player_came_before()
    {
        RunningEvent.Begin(stage: 11);
        SpecialEventsUtils.FinishSpecialEvent(RunningEvent.Data);
        SpecialEventsUtils.ClaimResultReward(RunningEvent.Uid);
        SpecialEventData next = GameData.Instanse.SpecialEvents[1];
        SpecialEventsUtils.EnterToSpecialEvent(next);
        OpenMapAt(next.FromDate.AddHours(1));
        Button!.TryToShow(isAnimate: false);
        Button.Open();
        m_map.Game.Seconds(3);
        m_map.Click(Scene.Find<DialogLoadLevelInfinite>()!.BtnPrevResults.GetComponent<Button>()!);
        m_map.Game.Seconds(2);
        m_map.Picture("event-before");
        Assert.NotEmpty(Scene.Find<DialogEventGameFinish>()!.EventObject.ViewAnchor.Children);
    }

    [Theory]
    [InlineData(80, 20, 80)]
    [InlineData(10, 90, 90)]
    public void Each_midnight_serves_a_portion_that_is_taken_once(int eaten, int before, int after)
    {
        OpenMapAt(LateOnFirstDay);
        SpecialEventsUtils.EnterToSpecialEvent(RunningEvent.Data);
        DialogsController.Instance.CloseLastDialog();
        CurrencyHelper.SubstractResource(CurrencyType.InfiniteGameEnergy, eaten, null);
        Clock.Set(Clock.UtcNow.AddMinutes(31));
        OpenMapAt(LateOnFirstDay.AddMinutes(31));
        Button!.TryToShow(isAnimate: false);
        Assert.Equal(before != after, Button.PendingEnergyBonusWarning.Active);

        Button.Open();
        m_map.Game.Seconds(3);
        m_map.Picture($"event-portion-{eaten}");
        DialogLoadLevelInfinite dialog = Scene.Find<DialogLoadLevelInfinite>()!;
        Assert.Equal((before != after, before == after), (dialog.BtnClaimDailyEnergy.Active, dialog.BtnGetMoves.Active));
        if (dialog.BtnClaimDailyEnergy.Active)
        {
            m_map.Click(dialog.BtnClaimDailyEnergy.GetComponent<Button>()!);
            m_map.Game.Seconds(2);
            m_map.Picture("event-portion-taken");
        }

        // What doesn't fit stays on the table.
        Assert.Equal((after, before == after), (Energy, SpecialEventsUtils.IsNotClaimedDailyEnergyAvailable()));
    }

    [Fact]
    public void Five_levels_of_a_land_pay_energy_once_a_day()
    {
        for (int level = 1; level <= 22; level++)
        {
            LevelsController.Instance.SetStageCompleted($"{level}", 1, 0);
        }
        SpecialEventsUtils.BeginSecondRun(RunningEvent.Begin());
        OpenMapAt(LateOnFirstDay);
        List<LevelDef> levels = SpecialEventsLevelsSelector.GetLevelsForSpecialEvent();
        Assert.Equal([10, 10, 15, 15, 25], levels.Select(EnergyOf).Order());
        Assert.Equal(levels, SpecialEventsLevelsSelector.GetLevelsForSpecialEvent());

        LevelUtils.HighlightLevelsForSpecialEvent();
        m_map.Game.Seconds(2);
        m_map.Picture("event-energy-levels");
        Assert.All(levels, static level => Assert.True(MapController.Instance!.SpecialLevelsHighlighter!.IsLevelHighlightedNow(level.Id, CurrencyType.InfiniteGameEnergy, out _)));

        SpecialEventsLevelsSelector.RemoveLevelFromCache(levels[0]);
        LevelsController.Instance.InitRewardsDictionary(isInitSpecialEventRewards: true);
        Assert.Equal(0, EnergyOf(levels[0]));
        Assert.Equal(levels.Skip(1), SpecialEventsLevelsSelector.GetLevelsForSpecialEvent());
        Clock.Set(Clock.UtcNow.AddDays(1));
        Assert.Equal(5, SpecialEventsLevelsSelector.GetLevelsForSpecialEvent().Count);

        // One visit with the clock ahead costs no energy later.
        Clock.Set(Clock.UtcNow.AddDays(9));
        SpecialEventsLevelsSelector.RemoveLevelFromCache(SpecialEventsLevelsSelector.GetLevelsForSpecialEvent()[0]);
        Clock.Set(Clock.UtcNow.AddDays(-9));
        Assert.Equal(5, SpecialEventsLevelsSelector.GetLevelsForSpecialEvent().Count);

        // A damaged choice costs the energy of one day.
        m_map.Game.ExpectsErrors = true;
        Config.UserManager.Instance.SetValue(UMFields.CURRENT_SPECIAL_EVENT_ENERGY_ON_LEVELS_LIST(RunningEvent.Uid), "no level");
        Assert.Empty(SpecialEventsLevelsSelector.GetLevelsForSpecialEvent());
        m_map.Game.ExpectsErrors = false;
        Assert.Empty(SpecialEventsLevelsSelector.GetLevelsForSpecialEvent());
        Clock.Set(Clock.UtcNow.AddDays(1));
        Assert.Equal(5, SpecialEventsLevelsSelector.GetLevelsForSpecialEvent().Count);

        static int EnergyOf(LevelDef level) => LevelsController.Instance.GetRewardForLevel(level.Id, level.Stage)
            .Find(static price => price.Currency == CurrencyType.InfiniteGameEnergy).Amount;
    }

    private static void WinLevels()
    {
        for (int level = 1; level <= 22; level++)
        {
            LevelsController.Instance.SetStageCompleted($"{level}", 1, 0);
        }
    }

    private void OpenMapAt(DateTime serverTime)
    {
        m_backend.Time = serverTime;
        TimeController.Instance.ServerTimeRecieved(serverTime);
        m_map.Open();
        m_map.Game.Seconds(5);
    }

    /// <summary>Has a clock of its own.</summary>
    private sealed class BackendElsewhere : NetworkUtils
    {
        public DateTime Time { get; set; }

        public override void RequestToBackend(
            string endpoint, string? body, IReadOnlyDictionary<string, string?>? queryParams, PostToBackendCallback callback, int timeOut, RequestMethod method)
        {
            Tweens.After(0.1f, () =>
            {
                TimeController.Instance.ServerTimeRecieved(Time);
                callback(new BackendResponse { IsOk = endpoint == "tools/time" });
            });
        }
    }
}
