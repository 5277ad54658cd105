using Config;

namespace TavinWendle.Tests;

public sealed class TimeTests : IDisposable
{
    private readonly HeadlessGame m_game = new();
    private readonly Backend m_backend = new();
    private readonly List<string> m_heard = [];

    public TimeTests()
    {
        RunningGame.SetSingle<NetworkUtils>(m_backend);
        EventDispatcher.Instance.AddListener<TimerUpdatedEvent>(e => m_heard.Add($"{e.Timer.Name} {(e.Timer.IsValidated ? "confirmed" : "ended")}"));
    }

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void All_who_wait_share_one_question_to_the_backend()
    {
        List<int> answers = [];
        for (int i = 0; i < 3; i++)
        {
            int who = i;
            TimeController.Instance.GetServerUtcNow((isOk, _) =>
            {
                answers.Add(who);
                if (who == 0)
                {
                    TimeController.Instance.GetServerUtcNow((_, _) => answers.Add(9));
                    throw new InvalidOperationException("a faulty receiver");
                }
            });
        }
        m_game.ExpectsErrors = true;
        m_backend.Answer(isOk: false, default);
        Assert.Equal(1, m_backend.Requests);
        Assert.Equal([0, 1, 2, 9], answers);
    }

    [Fact]
    public void Server_time_is_reckoned_on_for_a_minute()
    {
        DateTime server = Clock.UtcNow.AddMinutes(2);
        TimeController.Instance.ServerTimeRecieved(server);
        Clock.Set(Clock.UtcNow.AddSeconds(60));
        Assert.True(TimeController.Instance.TryGetServerTimeWithoutServer(out DateTime now));
        Assert.Equal(server.AddSeconds(60), now);
        Clock.Set(Clock.UtcNow.AddMilliseconds(1));
        Assert.False(TimeController.Instance.TryGetServerTimeWithoutServer(out _));
        Clock.Set(Clock.UtcNow.AddHours(-1));
        Assert.True(TimeController.Instance.TryGetServerTimeWithoutServer(out _));
    }

    [Fact]
    public void A_day_begins_at_the_local_midnight()
    {
        Clock.Set(Clock.UtcNow, TimeZoneInfo.CreateCustomTimeZone("east", TimeSpan.FromHours(2), null, null));
        DateTime day = new DateTime(2019, 3, 1, 10, 20, 30).AddTicks(1234567).ConvertUtcToLocalAndTruncDateTimeToDays();
        Assert.Equal(new DateTime(2019, 3, 1).AddTicks(4567), day);
    }

    [Fact]
    public void A_timer_goes_on_while_the_game_is_closed()
    {
        m_backend.IsOnline = false;
        SegmentTimer.Create(3600, "InfiniteLives", "it's \"mine\"").Start();
        string record = UserManager.Instance.GetValue<string>("SegmentTimers/InfiniteLives");
        Assert.Contains("'DelayInSeconds':3600.0,", record);
        Assert.Contains("'EndUtcTimeServer':'0001-01-01T00:00:00'", record);
        Assert.Throws<InvalidOperationException>(() => SegmentTimer.Create(1, "InfiniteLives", null));

        TimeController.Instance.ServerTimeRecieved(Clock.UtcNow.AddHours(5));
        Timers.ReloadAllTimers();
        SegmentTimer timer = Timers.GetActiveTimer<SegmentTimer>("InfiniteLives")!;
        Assert.Equal((true, "it's \"mine\"", 3600), (timer.SyncedWithServer, timer.Payload, timer.GetRemainingSeconds()));
        Assert.Equal(Clock.UtcNow.AddHours(6), timer.EndUtcTimeServer);

        Clock.Set(Clock.UtcNow.AddHours(2));
        m_game.Seconds(0.3);
        Assert.Equal(["InfiniteLives ended"], m_heard);
        Assert.True(Timers.Kill("InfiniteLives"));
        Assert.False(Timers.Kill("InfiniteLives"));
        Assert.False(UserManager.Instance.IsValueExists("SegmentTimers/InfiniteLives"));
    }

    [Fact]
    public void The_backend_confirms_the_end_of_a_server_timer()
    {
        bool? started = null;
        ServerTimer timer = ServerTimer.Create(100, "IceFloe1", null);
        timer.Start(isOk => started = isOk, noValidation: false);
        m_backend.Answer(isOk: true, Clock.UtcNow);
        Assert.True(started);

        // The player sets the device's clock on.
        Clock.Set(Clock.UtcNow.AddSeconds(200));
        m_game.Seconds(0.6);
        Assert.Equal(["IceFloe1 ended"], m_heard);
        m_backend.Answer(isOk: true, Clock.UtcNow.AddSeconds(-190));
        Assert.False(timer.IsValidated);
        TimeController.Instance.ServerTimeRecieved(Clock.UtcNow);
        Assert.Equal(["IceFloe1 ended", "IceFloe1 confirmed"], m_heard);
    }

    [Fact]
    public void A_damaged_timer_is_dropped_and_all_others_are_loaded()
    {
        m_backend.IsOnline = false;
        SegmentTimer.Create(10, "first", null).Start();
        SegmentTimer.Create(10, "last", null).Start();
        UserManager.Instance.SetValue("SegmentTimers/first", "{'Name':'fir");
        Timers.ReloadAllTimers();
        Assert.False(Timers.IsTimerActive("first"));
        Assert.True(Timers.IsTimerActive("last"));
        SegmentTimer.Create(10, "first", null).Start();
    }

    private sealed class Backend : NetworkUtils
    {
        private PostToBackendCallback? m_waiting;

        public int Requests { get; private set; }
        public bool IsOnline { get; set; } = true;

        public void Answer(bool isOk, DateTime now)
        {
            if (isOk)
            {
                TimeController.Instance.ServerTimeRecieved(now);
            }
            m_waiting!(new BackendResponse { IsOk = isOk });
        }

        public override bool CheckInternetConnection() => IsOnline;

        public override void RequestToBackend(
            string endpoint, string? body, IReadOnlyDictionary<string, string?>? queryParams, PostToBackendCallback callback, int timeOut, RequestMethod method)
        {
            Requests++;
            m_waiting = callback;
        }
    }
}
