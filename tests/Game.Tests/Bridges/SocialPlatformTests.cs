using QVNSDK;
using RAVESDK;

namespace TavinWendle.Tests.Bridges;

/// <summary>What crosses the bridge to the social platform, letter for letter, and who hears the answers.</summary>
public sealed class SocialPlatformTests : IDisposable
{
    private const string Module = "RaveSocialManager";

    private readonly HeadlessGame m_game = new() { ExpectsErrors = true };
    private readonly List<string> m_heard = [];
    private string? m_call;
    private string? m_id;

    public void Dispose() => m_game.Dispose();

    private static string User(string email) =>
        string.Concat(new[] { "True", "Ann", "NULL", "ann", email, "", "r1", "NULL", "NULL", "NULL", "NULL", "p" }.Select(static field => $"{field}<RaveUser>"));

    private void Record(object? answer = null) => DeviceBridge.Recorder = (string _, string method, object?[] arguments, out object? result) =>
    {
        m_id = arguments.OfType<string>().FirstOrDefault(static text => Guid.TryParse(text, out Guid _));
        m_call = string.Join('|', [method, .. arguments.Select(argument => Equals(argument, m_id) ? "ID" : argument is float number ? $"{number}f" : argument)]);
        result = answer;
        return true;
    };

    private void Answer(string handler, string pieces)
    {
        Scene.Find(Module)!.Send(handler, $"{m_id}{pieces}");
    }

    public static TheoryData<Action, string> Calls => new()
    {
        { static () => RaveAchievementsManager.UnlockAchievement("crown", static _ => { }), $"RaveAchievementsManagerUnlockAchievement|crown|{Module}|ParseRaveCompletionCallback|ID" },
        { static () => RaveAppDataKeysManager.SelectKey("k", null), $"RaveAppDataKeysManagerSelectKey|{Module}|ParseRaveCompletionCallback|NO_CALLBACK|k" },
        { static () => RaveAppDataKeysManager.FetchUserKeySet(["a", "b"], static (_, _) => { }), $"RaveAppDataKeysManagerFetchUserKeySet|{Module}|ParseAppDataKeySetCallback|ID|a<ListRaveString>b" },
        { static () => RaveUsersManager.PushChangesToCurrentUser(new RaveUser { email = "e" }, null), $"RavePushChangesToCurrentUser|{Module}|ParseRaveCompletionCallback|NO_CALLBACK|displayName<DictRaveString>NULL<DictRaveString>realName<DictRaveString>NULL<DictRaveString>username<DictRaveString>NULL<DictRaveString>email<DictRaveString>e<DictRaveString>gender<DictRaveString>NULL<DictRaveString>birthdate<DictRaveString>NULL" },
        { static () => RaveUsersManager.FetchRandomUsersForApplication3("app", 1, 20, static (_, _) => { }), $"RaveUsersManagerFetchRandomUsersForApplication3|app|1f|20f|{Module}|ParseRaveUsersCallback|ID" },
        { static () => RaveContactsManager.FetchAllExternal(RaveContactsFilter.RaveContactsFilterExcludeUsingApp, static (_, _) => { }), $"RaveContactsManagerFetchAllExternal|2f|{Module}|ParseRaveContactsCallback|ID" },
        { static () => RaveGiftsManager.SendGifts("t", null, static (_, _, _) => { }), $"RaveGiftsManagerSendGifts|t|NULL|{Module}|ParseRaveGiftResultCallback|ID" },
        { static () => RaveLeaderboardManager.UpdateGlobalScoresByKey("l", 2, 25, null), $"RaveLeaderboardManagerUpdateGlobalScoresByKey|l|2f|25f|{Module}|ParseRaveCompletionCallback|NO_CALLBACK" },
        { static () => RaveSharingManager.ShareWithViaPlugin([new RaveContact { key = "k" }, new RaveContact { key = "m" }], "Google+", "s", "m", null), $"RaveSharingManagerShareWithViaPlugin|k<RaveContact>NULL<RaveContact>NULL<RaveContact><ListRaveContact>m<RaveContact>NULL<RaveContact>NULL<RaveContact>|Google+|s|m|{Module}|ParseRaveShareRequestCallback|NO_CALLBACK" },
        { static () => RaveSocial.ShowFindFriendsScreen(null), $"QuorvaneShowFindFriendsScene|{Module}|ParseRaveSceneCallback|ID" },
        { static () => RaveSocial.LoginWith(RaveConstants.CONNECT_PLUGIN_GPLUS, null), $"RaveSocialLoginWith|Google+|{Module}|ParseRaveCompletionCallback|NO_CALLBACK" },
        { static () => RaveSettings.Facebook.ApplicationId = "7", "RaveSettingsSetSetting|RaveSettings.Facebook.ApplicationId|7" },
    };

    [Theory]
    [MemberData(nameof(Calls), DisableDiscoveryEnumeration = true)]
    public void A_call_reaches_the_device_as_it_was_meant(Action call, string expected)
    {
        Record();
        call();
        Assert.Equal(expected, m_call);
    }

    [Fact]
    public void Whoever_waits_is_answered_once_and_observers_until_they_leave()
    {
        RaveSocial.Initialize(null);
        RaveSocial.Initialize(null);
        Assert.Single(Scene.Find(Module)!.FindAll<RaveCallbackManager>());
        Record();

        RaveAppDataKeysManager.FetchCurrentState((selected, rejected, unresolved, error) =>
            m_heard.Add($"{selected} {rejected.Count} {string.Join('+', unresolved)} <{error}>"));
        Answer("ParseAppDataKeyStateCallback", "|k1|NULL|k2<ListRaveString>k3|");
        Answer("ParseAppDataKeyStateCallback", "|k1|NULL||");
        Assert.Equal(["k1 0 k2+k3 <>"], m_heard);

        RaveConnectController controller = new("Facebook");
        controller.SetObserver(state => m_heard.Add($"{(int)state}"));
        Answer("ParseRaveConnectControllerCallback", "|1");
        Answer("ParseRaveConnectControllerCallback", "|x");
        Answer("ParseRaveConnectControllerCallback", "|7");
        string? id = m_id;
        controller.OnDestroy();
        m_id = id;
        Answer("ParseRaveConnectControllerCallback", "|2");
        Assert.Equal(["1", "7"], m_heard[1..]);
        Assert.Single(m_game.TakeErrors());

        Thread other = new(() => m_id = RaveCallbackManager.SetCallback((RaveSceneCallback)(error => m_heard.Add($"from afar <{error}>"))));
        other.Start();
        other.Join();
        Answer("ParseRaveSceneCallback", "|");
        Assert.Equal("from afar <>", m_heard[^1]);
    }

    [Fact]
    public void Records_come_back_as_they_went()
    {
        string gift = $"g<RaveGift>k<RaveGift>NULL<RaveGift>True<RaveGift>False<RaveGift>now<RaveGift>t<RaveGiftType>k<RaveGiftType>Apple<RaveGiftType>True<RaveGiftType>False<RaveGiftType><RaveGift>{User("NULL")}<RaveGift>r<RaveGift>";
        Record($"{gift}<ListRaveGift>{gift}");
        Assert.Equal([gift, gift], RaveGiftsManager.Gifts.Select(static item => item.Serialize()));
        Assert.Null(RaveGiftsManager.Gifts[0].sender!.email);

        Record("a<RaveLeaderboard>b<RaveLeaderboard>c<RaveLeaderboard>1.5<RaveLeaderboard>true<RaveLeaderboard><RaveLeaderboard>NULL<RaveLeaderboard>3<RaveLeaderboard>");
        RaveLeaderboard board = RaveLeaderboardManager.GetLeaderboardByKey("b");
        Assert.Equal((1.5f, true, RaveObject.ERROR_FLOAT, 0f, 3f), (board.sorter, board.isAscending, board.highScore, board.friendsPosition, board.globalPosition));

        RaveMergeUser merged = RaveObject.Read<RaveMergeUser>($"{User("e")}key");
        Assert.Equal(("e", "key"), (merged.email, merged.selectedAppDataKey));
        Assert.Equal("2", Assert.Single(RaveObject.DeserializeDict("a<DictRaveString>1<DictRaveString>a<DictRaveString>2<DictRaveString>c")).Value);
        Assert.Equal(["a", "b"], RaveObject.DeserializeList("a<ListRaveString><ListRaveString>NULL<ListRaveString>b"));

        Record("NULL");
        Assert.Null(RaveUsersManager.Current);
        Assert.Empty(RaveContactsManager.All);
        Assert.Throws<FormatException>(static () => RaveGiftsManager.GetGiftById("g"));
        Assert.Equal(RaveCALState.None, RaveSocial.GetCALState());
    }

    [Fact]
    public void This_machine_answers_that_nobody_else_is_there()
    {
        new SceneObject("[Plinth]").Add<PlinthMessageHandler>();
        RaveSocial.Initialize(null);
        RaveContactsManager.FetchAllExternal(RaveContactsFilter.RaveContactsFilterIncludeAll, (contacts, error) => m_heard.Add($"{contacts.Count}<{error}>"));
        RaveUsersManager.CheckAccountExists("a@b", (exists, _, error) => m_heard.Add($"{exists}<{error}>"));
        RaveGiftsManager.SendGifts("t", ["a"], (sent, failed, error) => m_heard.Add($"{sent.Count} {string.Join('+', failed)}<{error}>"));
        RaveSharingManager.PostToFacebook("Soup!", error => m_heard.Add($"{RaveSocial.HasError(error)}"));
        RaveSharingManager.ShareWith([], "s", "m", (_, error) => m_heard.Add($"{RaveSocial.HasError(error)}"));
        RaveAppDataKeysManager.SelectKey("k", error => m_heard.Add($"<{error}>"));
        RaveAppDataKeysManager.FetchSelected((key, error) => m_heard.Add($"{key}<{error}>"));
        Assert.Empty(m_heard);
        m_game.Frame();
        m_game.Frame();
        Assert.Equal(["0<>", "False<>", "0 a<>", "True", "True", "<>", "k<>"], m_heard);

        RaveSettings.General.LogLevel = "3";
        Assert.Equal("3", RaveSettings.General.LogLevel);
        Assert.Equal(qvnRave.currentRaveId(), RaveUsersManager.Current!.raveId);
        Assert.True(qvnSettings.getBoolean("anything", true));

        ReminderList reminders = RunningGame.Single<ReminderList>();
        reminders.Init("Life@@@0@@@TGl2ZXM=@@@ZnVsbA==@@@1");
        reminders.ScheduleLifes(0);
        long id = qvnLocalNotificationManager.scheduleNotification("Soup", "is ready", 0, 1000, true);
        qvnLocalNotificationManager.scheduleNotification("Bread", "too", 0, 0, 2000, true);
        qvnLocalNotificationManager.cancelNotification(id);
        Assert.Equal(["Bread too", "Lives full"], reminders.TakeDue(DateTime.MaxValue));
    }
}
