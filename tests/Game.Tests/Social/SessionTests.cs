using SocialModule;

namespace TavinWendle.Tests.Social;

/// <summary>Who plays, over several starts of the whole program.</summary>
public sealed class SessionTests : IDisposable
{
    private readonly TestInstallation m_disk = new();
    private HeadlessGame m_game = null!;

    public void Dispose()
    {
        m_game.Dispose();
        m_disk.Dispose();
    }

    [Fact]
    public void A_player_whom_the_backend_has_lost_is_back_after_the_next_start()
    {
        Start();
        LogIn(wantsFriends: true);
        string id = SocialUtils.SessionUser!.UserId;
        Assert.Equal((LoginChanel.Facebook, id, id), (SocialUtils.GetLoginChanel(), SocialUtils.SessionUser.SocialId, SocialService.Session!.UserID));
        Preferences.Delete(FacebookSessionProvider.CacheKey);
        Start();
        Assert.Equal((id, id, true), (SocialUtils.SessionUser!.UserId, SocialUtils.SessionUser.SocialId, SocialUtils.SessionUser.BackendToken is { Length: > 0 }));

        // Without an answer he is still himself, and the game opens all the same.
        Preferences.Delete(FacebookSessionProvider.CacheKey);
        Start("http://127.0.0.1:1");
        Assert.Equal((id, null), (SocialUtils.SessionUser!.UserId, SocialUtils.SessionUser.BackendToken));
    }

    /// <summary>Whoever changes nothing in the field is the one who was here first.</summary>
    [Fact]
    public void Two_players_of_one_computer_keep_their_own_accounts()
    {
        Start();
        string[] ids = [.. new[] { "Tom", "Eva", null, "eva" }.Select(Visit)];
        Assert.Equal((ids[0], ids[1], 2), (ids[2], ids[3], ids.Distinct().Count()));

        // Eva calls herself Tom, too, and sees under which name she comes back. An older game had written down only who has logged out.
        LogIn(wantsFriends: false, "Eva");
        Preferences.SetText("SocialAccount/Players", $"{ids[0]} Tom");
        SocialUtils.ManageProfile(static () => { });
        m_game.Seconds(0.5);
        AccountPanel profile = Scene.Find<AccountPanel>()!;
        profile.NameField.Value = "Tom";
        profile.OnAccept();
        m_game.Seconds(0.5);
        Assert.Equal("Tom 2", SocialUtils.SessionUser!.Name);
        SocialUtils.LogOut(manual: true, LoginChanel.Qvn, null);
        Assert.Equal([ids[1], ids[0]], [Visit("Tom 2"), Visit("Tom")]);

        // In an older game she has taken his name before hers was written down, and then logged out there or not.
        LogIn(wantsFriends: false, "Tom 2");
        Preferences.SetText("SocialAccount/Players", $"{ids[0]} Tom");
        Preferences.SetText("SocialAccount/Name", "Tom");
        SocialUtils.ManageProfile(static () => { });
        m_game.Seconds(0.5);
        Assert.Equal("Tom 2", Scene.Find<AccountPanel>()!.NameField.Value);
        Scene.Find<AccountPanel>()!.OnSignOut();
        m_game.Seconds(0.5);
        Assert.Equal([ids[1], ids[0]], [Visit("Tom 2"), Visit("Tom")]);
        Preferences.SetText("SocialAccount/Players", $"{ids[0]} Tom\n{ids[1]} Tom");
        Assert.Equal([ids[1], ids[0]], [Visit("Tom 2"), Visit("Tom")]);

        // The backend has given Tom's account away. The next one is his own, too.
        string account = Directory.GetFiles(m_disk.Folder, $"{ids[0]}*", SearchOption.AllDirectories).Single(static file => file.Contains("accounts"));
        File.WriteAllText(account, File.ReadAllText(account).Replace("\"KeyHash\":\"", "\"KeyHash\":\"0"));
        LogIn(wantsFriends: false);
        Assert.False(SocialUtils.IsLoggedInRave);
        LogIn(wantsFriends: false);
        Assert.Equal(("Tom", false), (SocialUtils.SessionUser!.Name, ids.Contains(SocialUtils.SessionUser.UserId)));

        string Visit(string? name)
        {
            LogIn(wantsFriends: false, name);
            string id = SocialUtils.SessionUser!.UserId;
            SocialUtils.LogOut(manual: true, LoginChanel.Qvn, null);
            return id;
        }
    }

    [Fact]
    public void Whoever_does_not_want_friends_after_all_keeps_his_account()
    {
        Start();
        LogIn(wantsFriends: false);
        Assert.Equal((LoginChanel.Qvn, ""), (SocialUtils.GetLoginChanel(), SocialUtils.SessionUser!.SocialId ?? ""));
        SocialCode? end = null;
        SocialUtils.LoginRaveAndSocial("test", response => end = response.Code);
        m_game.Seconds(0.5);
        Scene.Find<AccountPanel>()!.OnButtonClose();
        m_game.Seconds(0.5);
        Assert.Equal((SocialCode.Canceled, true, false), (end, SocialUtils.IsLoggedInRave, SocialUtils.IsLoggedInSocial));
    }

    [Fact]
    public void A_silent_backend_shows_on_the_map()
    {
        Start();
        LogIn(wantsFriends: false);
        NetworkUtils.Instance.Init(new BackendSettings { Host = "http://127.0.0.1:1", Protocol = Versions.PROTOCOL });
        MapShortcut.Open(Scenes.MapEngland, "");
        m_game.Until(static () => Scene.Find<SyncButton>() is not null);
        global::Social.SyncController.Instance.OnImportantEvent(isForce: true);
        m_disk.WaitFor(static () => Scene.Find<SyncButton>()!.Error.Active);

        // Too soon for another question: what is known of the first one stays.
        global::Social.SyncController.Instance.OnSceneChange();
        Assert.True(Scene.Find<SyncButton>()!.Error.Active);

        ConnectionProblemIcon icon = Scene.Find<SyncButton>()!.Host.Parent!.Find<ConnectionProblemIcon>(inactive: true)!;
        Assert.False(icon.Host.Active);
        Device.HasNetwork = false;
        m_game.Seconds(4);
        Assert.True(icon.Host.Active);
        // It breathes, and may just be at its fullest.
        m_game.Until(() => icon.CanvasGroup.Alpha < 0.99f);
        Assert.InRange(icon.CanvasGroup.Alpha, 0.4f, 0.99f);
        Device.HasNetwork = true;
        m_game.Seconds(1.5);
        Assert.False(icon.Host.Active);
    }

    [Fact]
    public void The_pretended_account_remembers_who_is_logged_in()
    {
        Start();
        RaveEmulator account = new();
        Assert.Equal((false, false, null), (account.IsInitialized, account.IsLoggedIn, account.UserName));
        Assert.StartsWith("GUEST_", account.UserId);
        account.LogIn(static (_, _) => { }, isForceFacebook: false);
        m_game.Seconds(1.1);
        account = new RaveEmulator();
        Assert.Equal((true, $"Name_{account.UserId}"), (account.IsLoggedIn, account.UserName));
    }

    private void Start(string? backend = null)
    {
        m_game?.Dispose();
        m_game = m_disk.Start();
        Screen.Resize(576, 1024);
        Preferences.SetBool("Publisher/Consent", true);
        RunningGame.Single<BackendChoice>().Address = backend;
        FirstScene.Open();
        m_disk.WaitFor(static () => SocialUtils.IsInitilized && VariantLoader.Instance is { IsCommonLoaded: true });
        m_game.Seconds(1);
    }

    private void LogIn(bool wantsFriends, string? name = null)
    {
        SocialUtils.LoginOnlyRave("test");
        m_game.Seconds(0.5);
        AccountPanel panel = Scene.Find<AccountPanel>()!;
        panel.NameField.Value = name ?? panel.NameField.Value;
        panel.Friends.IsOn = wantsFriends;
        panel.OnAccept();
        m_game.Seconds(2);
    }
}
