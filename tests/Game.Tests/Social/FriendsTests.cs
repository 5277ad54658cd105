using Backend;
using Config;
using SocialModule;

namespace TavinWendle.Tests.Social;

/// <summary>A player among his friends, in the whole program with its own backend.</summary>
public sealed class FriendsTests : IDisposable
{
    private const string Ada = "village.ada";
    private const string Bruno = "village.bruno";

    private readonly TestInstallation m_disk = new();
    private readonly HeadlessGame m_game;

    public FriendsTests()
    {
        m_game = m_disk.Start();
        Screen.Resize(576, 1024);
        Preferences.SetBool("Publisher/Consent", true);
        FirstScene.Open();
        m_game.Until(static () => SocialUtils.IsInitilized && VariantLoader.Instance is { IsCommonLoaded: true });
        m_game.Seconds(1);
        SocialUtils.LoginRaveAndSocial("test");
        m_game.Seconds(0.5);
        Scene.Find<AccountPanel>()!.OnAccept();
        m_game.Seconds(3);
    }

    private static int Lives { get => LifeController.Instance.CurrentLivesCount; set => UserManager.Instance.SetValue(UMFields.LIFES_CURRENT_KEY, value); }

    private static IEnumerable<MerryBandFriendItem> Rows => Scene.FindAll<MerryBandFriendItem>().Where(static row => !row.IsFake);

    public void Dispose()
    {
        m_game.Dispose();
        m_disk.Dispose();
    }

    [Fact]
    public void Ten_quick_clicks_send_one_heart()
    {
        Open();
        MerryBandFriendItem bruno = Row(Bruno);
        Assert.Equal(FriendState.LifeSend, bruno.View.GetCurrentState(isLife: true));
        int sent = SocialUtils.ResponseLogs.Count(static log => log.Method.StartsWith("SendGift"));
        for (int i = 0; i < 10; i++)
        {
            bruno.OnClick();
            m_game.Frame();
        }
        m_game.Seconds(4);
        Assert.Equal(sent + 1, SocialUtils.ResponseLogs.Count(static log => log.Method.StartsWith("SendGift")));
        Assert.Equal((true, false), (SocialUtils.IsSocialIdBlockedForSend(CurrencyType.Life, Bruno), SocialUtils.IsSocialIdBlockedForSend(CurrencyType.MerryPoint, Bruno)));

        // He is served, so he stands behind the others now, until tomorrow.
        Assert.Equal(Bruno, Rows.Last().View.GetId());
        Clock.Set(Clock.UtcNow.AddHours(25));
        Assert.Equal(FriendState.LifeSend, Rows.Last().View.GetCurrentState(isLife: true));
    }

    /// <summary>He sees three of them side by side, and taps their places. Those served stay there until he rests, and nobody is served by mistake then.</summary>
    [Fact]
    public void Who_taps_along_the_shelf_serves_those_he_sees()
    {
        Open();
        MerryBandFriendItem[] places = [.. Rows.Where(static row => row.View.GetCurrentState(isLife: true) == FriendState.LifeSend).Take(3)];
        string[] seen = [.. places.Select(static place => place.View.GetId()).Order()];
        foreach (MerryBandFriendItem place in places)
        {
            place.OnClick();
            m_game.Seconds(0.8);
        }
        Assert.Equal(seen, Served());

        string first = places[0].View.GetId();
        m_game.Until(() => places[0].View.GetId() != first);
        places[0].OnClick();
        m_game.Seconds(1);
        Assert.Equal(seen, Served());
        places[0].OnClick();
        m_game.Seconds(1);
        Assert.Equal(4, Served().Length);

        static string[] Served() => [.. Rows.Select(static row => row.View.GetId()).Where(static id => SocialUtils.IsSocialIdBlockedForSend(CurrencyType.Life, id)).Order()];
    }

    /// <summary>Somebody has set it on for more hearts.</summary>
    [Fact]
    public void A_visit_with_a_clock_far_ahead_parts_nobody_from_his_friends()
    {
        string before = Places();
        DateTime now = Clock.UtcNow;
        Clock.Set(now.AddYears(1));
        Assert.NotEqual(before, Places());
        Open();
        Row(Bruno).OnClick();
        m_game.Seconds(2);

        Clock.Set(now.AddMinutes(10));
        // Three hearts are missing, and three lay there before that visit. With more missing, one that Bruno has sent since might be shown.
        Lives = 2;
        Scene.Find<DialogMerryBand>()!.RefreshFriends();
        m_game.Seconds(2);
        Assert.Equal(before, Places());
        Assert.Equal(
            (FriendState.LifeClaim, FriendState.LifeSend), (Row(Ada).View.GetCurrentState(isLife: true), Row(Bruno).View.GetCurrentState(isLife: true)));

        // Turned to and fro on one day, it parts him from them until the next.
        Clock.Set(now.AddYears(1));
        SocialUtils.AddToCacheSentGifts(Bruno, nameof(CurrencyType.Life));
        Clock.Set(now.AddMinutes(20));
        Assert.True(SocialUtils.IsSocialIdBlockedForSend(CurrencyType.Life, Bruno));
        Clock.Set(now.AddDays(2));
        Assert.False(SocialUtils.IsSocialIdBlockedForSend(CurrencyType.Life, Bruno));

        // Set on twice, each time less far.
        foreach (DateTime date in new[] { now.AddYears(2), now.AddYears(1), now.AddDays(4) })
        {
            Clock.Set(date);
            Assert.False(SocialUtils.IsSocialIdBlockedForSend(CurrencyType.Life, Bruno));
            SocialUtils.AddToCacheSentGifts(Bruno, nameof(CurrencyType.Life));
        }

        string Places()
        {
            string places = "";
            SocialService.UserPosition.GetAsync(1, answer => places = Json.Write(answer.Items));
            m_game.Seconds(1);
            return places;
        }
    }

    /// <summary>The shelf is emptied while the heart is still on its way to the backend.</summary>
    [Fact]
    public void A_heart_flies_only_from_a_friend_who_is_still_there()
    {
        Open();
        DialogMerryBand dialog = Scene.Find<DialogMerryBand>()!;
        int things = dialog.Host.Children.Count;
        Row(Bruno).OnClick();
        dialog.OnUpdateFriendList([], isMailbox: true);
        m_game.Until(static () => SocialUtils.IsSocialIdBlockedForSend(CurrencyType.Life, Bruno));
        m_game.Frame();
        Assert.Equal(things, dialog.Host.Children.Count);
    }

    [Fact]
    public void One_alone_stands_in_the_middle_of_the_shelf_and_several_begin_at_the_left()
    {
        Open();
        DialogMerryBand dialog = Scene.Find<DialogMerryBand>()!;
        float end = Rows.First().Host.Position.X;
        Assert.True(end < dialog.FriendsScroll.Host.Position.X - 100);
        List<MerryBandFriendView> friends = [.. Rows.Skip(1).Select(static row => row.View)];

        dialog.OnUpdateFriendList([], isMailbox: true);
        m_game.Frame();
        Assert.Equal(dialog.FriendsScroll.Host.Position.X, Assert.Single(Rows).Host.Position.X, 1f);

        dialog.OnUpdateFriendList(friends, isMailbox: true);
        m_game.Frame();
        Assert.Equal(end, Rows.First().Host.Position.X, 1f);
    }

    [Fact]
    public void Friends_keep_their_faces_while_news_of_them_are_on_their_way()
    {
        static int Faces() => Rows.Count(static row => row.AvatarAsyncSprite.DownloadedSprite is not null);
        Open();
        int friends = Faces();
        Assert.NotEqual(0, friends);
        foreach (Action change in (Action[])[Scene.Find<DialogMerryBand>()!.RefreshFriends, static () => Scene.Find<DialogMerryBand>()!.SwitchPanel(0), () => Row(Bruno).OnClick()])
        {
            change();
            for (int frame = 0; frame < 20; frame++)
            {
                Assert.Equal(friends, Faces());
                m_game.Frame();
            }
        }
    }

    [Fact]
    public void A_heart_that_is_taken_counts_once_also_when_the_backend_is_away()
    {
        Lives = 1;
        Open();
        BackendSettings home = NetworkUtils.Instance.Settings;
        NetworkUtils.Instance.Init(new BackendSettings { Host = "http://127.0.0.1:1", Protocol = home.Protocol });
        MerryBandFriendView ada = Row(Ada).View;
        Row(Ada).OnClick();
        Row(Ada).OnClick();
        m_disk.WaitFor(static () => SocialUtils.ResponseLogs.Exists(static log => log.Method.StartsWith("ClaimGift")));
        Assert.Equal(2, Lives);
        Assert.Equal(ada.Gifts[0].Id, $"{Assert.Single(RequestsDeliveryService.Current!.GetRequestsQueue()).RequestData["giftid"]}");
        Assert.Equal(FriendState.LifeSend, ada.GetCurrentState(isLife: true));

        NetworkUtils.Instance.Init(home);
        SocialUtils.ClaimGifts(ada.Gifts, [ada], static (_, _) => { });
        RequestsDeliveryService.Current.PerformRequests();
        m_game.Seconds(1);
        Assert.Equal(2, Lives);
        Assert.Empty(RequestsDeliveryService.Current.GetRequestsQueue());
        Assert.Empty(SocialUtils.GetFromCacheConsumeGifts());
    }

    /// <summary>The letter with all of them lies there until new mail has come.</summary>
    [Fact]
    public void A_heart_that_was_taken_alone_is_not_in_the_letter_any_more()
    {
        Lives = 0;
        Open();
        MailboxItem letter = Scene.Find<MailboxItem>()!;
        Row(Ada).OnClick();
        m_game.Until(static () => Scene.Find<DialogYouGotaLive>() is not null, 5);
        letter.OnClick();
        m_game.Seconds(2);
        Assert.Equal(3, Lives);
    }

    [Theory]
    [InlineData("")]
    [InlineData("<html>")]
    [InlineData("""{"result":{"message":{"status":"ok"},"code":0}}""")]
    public void Who_takes_all_hearts_has_them_also_when_the_answer_makes_no_sense(string answer)
    {
        const string Address = "game://broken";
        Lives = 1;
        Open();
        Request.Serve(Address, _ => Answer.Ok(answer, new Dictionary<string, string> { ["date"] = "Fri, 01 May 2026 12:00:00 GMT" }));
        NetworkUtils.Instance.Init(new BackendSettings { Host = Address, Protocol = Versions.PROTOCOL });

        // The letter still lies there, and is empty.
        for (int taps = 0; taps < 2; taps++)
        {
            Scene.Find<MailboxItem>()!.OnClick();
            m_game.Seconds(2);

            Assert.Null(Scene.Find<DialogMessageBox>());
            Assert.Null(Scene.Find<DialogLoading>());
            Assert.Equal((4, 4), (Lives, StillToCome.Arrived(CurrencyType.Life)));
        }
    }

    [Fact]
    public void All_hearts_come_in_one_letter_and_can_be_returned()
    {
        Lives = 0;
        Open();
        MailboxItem letter = Scene.Find<MailboxItem>()!;
        Assert.Equal("Ada and 2 more sent you hearts.", letter.MessageSimple.Value);
        letter.OnClick();
        m_game.Until(static () => Scene.Find<DialogYouGotaLive>() is { CurrentDialogState: DialogState.Displayed }, 5);
        Assert.Equal(3, Lives);
        Scene.Find<DialogYouGotaLive>()!.OnClick();
        m_game.Seconds(4);
        Assert.Null(Scene.Find<DialogYouGotaLive>());
        Assert.Equal(3, SocialUtils.GetFromCacheSentGifts(CurrencyType.Life).Count);
        Assert.Null(Scene.Find<MailboxItem>());
        Assert.True(Scene.Find<DialogMerryBand>()!.EmptyMailbox.Active);
    }

    [Fact]
    public void Neighbours_bring_hearts_when_some_are_lost_and_no_more_than_that()
    {
        MapShortcut.Open(Scenes.MapEngland, "");
        m_game.Until(static () => Scene.Find<MailboxButton>() is not null);
        int most = LifeController.Instance.MaxLivesCount;
        Lives = most;
        m_game.Seconds(3);
        Open();
        DialogMerryBand dialog = Scene.Find<DialogMerryBand>()!;
        (bool, bool, int) Calls() =>
            (Scene.Find<MailboxButton>()!.NotificationIcon.Host.Active, dialog.MailsNotificationIcon.Host.Active, Rows.Count(static row => row.View.GetCurrentState(isLife: true) == FriendState.LifeClaim));
        Assert.Equal((false, false, 0), Calls());

        // An answer counts for half a minute.
        m_game.Seconds(31);
        Lives = most - 2;
        dialog.RefreshFriends();
        m_game.Seconds(2);
        Assert.Equal((true, true, 2), Calls());

        // They came back with time while the letter lay open.
        Lives = most;
        Row(Ada).OnClick();
        m_game.Seconds(1);
        Assert.Equal(Localizator.Instance.Get("dialog.merryBand.lives.full.title"), Scene.Find<DialogMessageBox>()!.Title!.GetComponent<IText>()!.Value);
    }

    [Fact]
    public void Friends_stand_at_their_levels_until_the_player_leaves_them()
    {
        MapShortcut.Open(Scenes.MapEngland, "");
        m_game.Until(static () => MapController.Instance?.FriendsPositionsController is not null && Scene.Find<FriendsDesc>() is not null);
        m_game.Seconds(2);
        FriendsPositionsController friends = MapController.Instance!.FriendsPositionsController!;
        string Places() => string.Join(" ", friends.LevelsWithFriends.Keys.Select(static pin => int.Parse(pin.Level)).Order());
        int Faces() => Scene.FindAll<FriendAvatar>().Sum(static avatar => avatar.Host.FindAll<FriendAvatarItem>().Count());

        // The first lesson of the map comes before friends, also for who logs in only now.
        friends.ProhibitAvatarsInLevels(["13"]);
        EventDispatcher.Instance.Raise(new SocialLogInEvent());
        m_game.Seconds(1);
        Assert.Equal(("", FriendsDescMode.Hidden), (Places(), Scene.Find<FriendsDesc>()!.Mode));
        FsmController.Instance.SetStateForObject(FsmController.Instance.GetFsmObject("World1BuildingsTutorial")!, new FsmState(FsmStateWorld1BuildingsTutorial.Disabled));
        m_game.Seconds(1);
        Assert.Equal(("3 6 9 17 22 26 31 38 44", FriendsDescMode.Friends), (Places(), Scene.Find<FriendsDesc>()!.Mode));
        Assert.Equal((MapLevelState.Locked, "44"), (MapController.GetLevelButton("44")!.LevelState, MapController.GetLevelButton("44")!.Label.Value));
        int faces = Faces();
        friends.LoadDataAsync();
        m_game.Seconds(1);
        Assert.Equal(faces, Faces());

        // Three of them share this level.
        friends.ProhibitAvatarsInLevels(["17"]);
        m_game.Seconds(1);
        Assert.Equal(("3 6 9 22 26 31 38 44", faces - 3), (Places(), Faces()));

        friends.ToggleAvatarsVisibility(isVisible: true, animated: true);
        m_game.Seconds(1.1);
        Assert.All(friends.LevelsWithFriends.Values, static avatar => Assert.Equal(0, avatar.Fader.Alpha));
        friends.ToggleAvatarsVisibility(isVisible: false, animated: false);
        Assert.All(friends.LevelsWithFriends.Values, static avatar => Assert.Equal(1, avatar.Fader.Alpha));

        EventDispatcher.Instance.Raise(new SocialLogOutEvent());
        m_game.Seconds(1);
        Assert.Equal(("", 0, FriendsDescMode.Hidden, false), (Places(), Faces(), Scene.Find<FriendsDesc>()!.Mode, MapController.GetLevelButton("44")!.Host.Active));
    }

    /// <summary>While the event's window is open, the levels of the map aren't there.</summary>
    [Fact]
    public void Friends_come_and_go_once_the_levels_of_their_map_are_there()
    {
        MapShortcut.Open(Scenes.MapEngland, "");
        m_game.Until(static () => MapController.Instance?.FriendsPositionsController is not null);
        m_game.Seconds(2);
        FriendsPositionsController friends = MapController.Instance!.FriendsPositionsController!;
        for (int times = 0; times < 2; times++)
        {
            int before = friends.LevelsWithFriends.Count;
            LevelsController.ChangeLevelsEngine(typeof(InfiniteLevelsControllerEngine), isInitRewards: true, isInitSpecialEventRewards: true);
            friends.LoadDataAsync();
            m_game.Seconds(1);
            Assert.Equal(before, friends.LevelsWithFriends.Count);

            LevelsController.ChangeLevelsEngine(Scenes.MapEngland, isInitRewards: true, isInitSpecialEventRewards: true);
            m_game.Seconds(0.5);
            Assert.NotEmpty(friends.LevelsWithFriends);
        }
    }

    [Fact]
    public void Friends_who_are_made_up_are_always_the_same_and_cost_no_request()
    {
        SocialUtils.IsSimulationMode = true;
        List<string> Ask()
        {
            List<string> friends = [];
            SocialUtils.GetFriendsAndGifts("", (views, _, _) => friends.AddRange(views.Select(static view => $"{view.GetId()} {string.Join(' ', view.Gifts.Select(static gift => gift.ItemType))}")), 1);
            return friends;
        }
        Assert.Equal(100, Ask().Count);
        Assert.Equal(Ask(), Ask());
        SocialCode? answer = null;
        SocialUtils.SendGiftBack([Ada, Bruno], CurrencyType.Life, 1, isCanBack: false, response => answer = response.Code);
        Assert.Equal((SocialCode.Success, 0), (answer, SocialUtils.GetFromCacheSentGifts(CurrencyType.Life).Count));
    }

    /// <summary>Two members of the band have ten points each, and each friend for whom the player plays brings five.</summary>
    [Fact]
    public void Fifty_points_are_worth_a_helper()
    {
        static int Have(CurrencyType currency) => CurrencyHelper.GetResourceAmount(currency);
        UserManager.Instance.SetValue(UMFields.MERRY_MARKS_FULL_QUESTION, true);
        LevelsController.Instance.UnlockLevel("40", 1);
        DialogMerryBand dialog = DialogMerryBand.CreateAndShow(isMailbox: false);
        m_game.Seconds(2);
        dialog.SwitchPanel(0);
        m_game.Seconds(2);
        foreach (MerryBandFriendItem member in Scene.FindAll<MerryBandFriendItem>().Where(static row => row.IsFake))
        {
            member.OnClick();
            m_game.Seconds(6);
        }
        Assert.Equal((20, false), (Have(CurrencyType.MerryPoint), dialog.BandBtnGetNow.Active));
        foreach (MerryBandFriendItem row in Rows.Where(static row => row.View.GetCurrentState(isLife: false) == FriendState.PointSend).Take(7).ToList())
        {
            row.OnClick();
            m_game.Seconds(6);
        }

        // The seventh friend has his notes, though the band has no room for more.
        Assert.Equal((50, 7, true), (Have(CurrencyType.MerryPoint), SocialUtils.GetFromCacheSentGifts(CurrencyType.MerryPoint).Count(static id => id.StartsWith("village")), dialog.BandBtnGetNow.Active));
        dialog.OnClickGetNow();
        dialog.OnClickGetNow();
        m_game.Seconds(5);
        Assert.Equal((0, 1, false), (Have(CurrencyType.MerryPoint), Have(CurrencyType.BoosterLevelUp), dialog.Exists()));
    }

    [Fact]
    public void Notes_that_are_bought_beside_a_board_become_the_helper()
    {
        UserManager.Instance.SetValue(UMFields.MERRY_MARKS_FULL_QUESTION, true);
        UserManager.Instance.SetValue(UMFields.Balance(CurrencyType.Coin), 1000);
        LevelsController.Instance.UnlockLevel("40", 1);
        ScenesManager.Instance.LoadScene(Scenes.Game, new() { [GlobalParams.Level] = "24", [GlobalParams.Stage] = "2" });
        m_game.Until(static () => Scene.Find<GameBoard>() is not null && InputController.Instance.InputEnabled);
        DialogMerryBand.CreateAndShow(isMailbox: false).OnClickGetMissing();
        m_game.Seconds(3);

        Scene.Find<DialogShopMerryBandItem>()!.OnClick();
        m_game.Seconds(1);
        Scene.Find<DialogMessageBox>()!.ButtonsPanel!.FindAll<Button>()[0].Press();
        m_game.Seconds(15);

        Assert.Equal((0, 1), (CurrencyHelper.GetResourceAmount(CurrencyType.MerryPoint), CurrencyHelper.GetResourceAmount(CurrencyType.BoosterLevelUp)));
        Assert.Null(Scene.Find<DialogMerryBand>());
    }

    /// <summary>He came to them from the shop for hearts, and one comes back with time.</summary>
    [Fact]
    public void Whoever_has_lost_a_level_and_gets_a_heart_among_his_friends_may_go_on()
    {
        ScenesManager.Instance.LoadScene(Scenes.Game, new() { [GlobalParams.Level] = "24", [GlobalParams.Stage] = "2" });
        m_game.Until(static () => Scene.Find<GameBoard>() is not null && InputController.Instance.InputEnabled);
        Lives = 0;
        GameManager.Instance.GameBoard.GameOverFail(GameOverReason.OutOfFreeCells);
        m_game.Until(static () => Scene.Find<DialogLevelFailed>() is { CurrentDialogState: DialogState.Displayed });
        Scene.Find<DialogLevelFailed>()!.ButtonsPanel!.FindAll<Button>()[1].Press();
        m_game.Until(static () => Scene.Find<DialogShop>() is { CurrentDialogState: DialogState.Displayed });
        Open();

        Lives = 1;
        Scene.Find<DialogMerryBand>()!.OnButtonClose();
        m_game.Seconds(3);

        Assert.IsType<DialogLevelFailed>(Assert.Single(DialogsController.Instance.GetDialogs<DialogBase>()));
    }

    [Fact]
    public void Free_hearts_are_offered_three_times_and_only_to_who_can_still_have_them()
    {
        UserManager.Instance.SetValue(UMFields.LOGIN_BONUS_USED, false);
        string Offers(params int[] hours) => string.Concat(hours.Select(pause =>
        {
            Clock.Set(Clock.UtcNow.AddHours(pause));
            bool isOffered = DialogWantToFreeRefill.CheckShow();
            if (isOffered)
            {
                UserManager.Instance.SetValue(UMFields.LOGIN_BONUS_REFIL_TIMESTAMP, Clock.LocalNow);
                UserManager.Instance.SetValue(UMFields.LOGIN_BONUS_REFIL_SHOW_COUNT, UserManager.Instance.GetValue(UMFields.LOGIN_BONUS_REFIL_SHOW_COUNT) + 1);
            }
            return isOffered ? '+' : '-';
        }));
        Assert.Equal("+-+-+-", Offers(0, 2, 1, 23, 1, 100));
        UserManager.Instance.SetValue(UMFields.LOGIN_BONUS_REFIL_SHOW_COUNT, 0);
        UserManager.Instance.SetValue(UMFields.LOGIN_BONUS_USED, true);
        Assert.False(DialogWantToFreeRefill.CheckShow());
    }

    private static MerryBandFriendItem Row(string friend) => Rows.First(row => row.View.GetId() == friend);

    private void Open()
    {
        DialogMerryBand.CreateAndShow(isMailbox: true);
        m_game.Seconds(2);
    }
}
