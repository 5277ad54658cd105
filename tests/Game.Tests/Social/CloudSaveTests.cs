using System.Text.RegularExpressions;
using Config;
using Social;

namespace TavinWendle.Tests.Social;

/// <summary>One account and two saved games, in the whole program with its own backend.</summary>
public sealed class CloudSaveTests : IDisposable
{
    private const int Mine = 700;

    private readonly TestInstallation m_disk = new();
    private readonly HeadlessGame m_game;
    private int m_saved;

    public CloudSaveTests()
    {
        m_game = m_disk.Start();
        Screen.Resize(576, 1024);
        Preferences.SetBool("Publisher/Consent", true);
        FirstScene.Open();
        m_game.Until(static () => SocialUtils.IsInitilized && VariantLoader.Instance is { IsCommonLoaded: true });
        m_game.Seconds(1);
    }

    private static int Coins => CurrencyHelper.GetResourceAmount(CurrencyType.Coin);

    private string FileOfAccount => Assert.Single(Directory.GetFiles(Path.Combine(m_disk.Folder, "Backend", "progress")));

    /// <summary>The coins of the game that lies in the account.</summary>
    private int CoinsInAccount
    {
        get
        {
            ConfigHandler copy = new(encoded: false, AutoSaveMode.Disabled);
            Assert.True(copy.LoadFromString(File.ReadAllText(FileOfAccount).Split('\n', 2)[1]));
            return copy.Data.GetValue(UMFields.Balance(CurrencyType.Coin));
        }
    }

    public void Dispose()
    {
        m_game.Dispose();
        m_disk.Dispose();
    }

    [Theory]
    [InlineData("", false, false)]
    [InlineData("ButtonLocal", false, true)]
    [InlineData("ButtonReplace", true, false)]
    public void Another_game_in_the_account_waits_for_the_players_choice(string button, bool takesCopy, bool overwrites)
    {
        DialogSync dialog = MeetSavedGame();
        Assert.Equal(($"{m_saved}", Mine), (dialog.CountCoins.Value, Coins));
        if (button.Length == 0)
        {
            dialog.OnButtonClose();
        }
        else
        {
            Choose(dialog, button);
        }
        m_game.Seconds(6);
        Assert.Null(Scene.Find<DialogSync>());
        Assert.Equal(takesCopy ? m_saved : Mine, Coins);

        // What happens now is sent at once, and still asks before it writes over the other game.
        SyncController.Instance.OnImportantEvent(isForce: true);
        m_game.Seconds(1);
        Assert.Equal(overwrites ? Mine : m_saved, CoinsInAccount);
        Assert.Equal(button.Length == 0 ? SyncStatus.DataAvailable : SyncStatus.NoData, SyncController.Instance.GetSyncStatus());
        Assert.Empty(InputController.Instance.InputBlockers);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Nothing_is_left_of_the_game_that_was_open_when_the_other_is_taken(bool isInLevel)
    {
        Reach("w2-4");
        DialogSync first = MeetSavedGame(() => Reach("w3-6"));
        first.OnButtonClose();
        m_game.Until(static () => Scene.Find<DialogSync>() is null, 5);
        OpenMap();
        Assert.Equal(Scenes.MapWorld3, ScenesManager.Instance.CurrentScene);
        if (isInLevel)
        {
            ScenesManager.Instance.LoadScene(Scenes.Game, new() { [GlobalParams.Level] = "w3-6", [GlobalParams.Stage] = "1" });
            m_game.Until(static () => Scene.Find<GameBoard>() is not null && SceneTransition.Instanse is { Panel.Active: false });
        }
        PiggyService.Current!.PiggyState = PiggyStateType.InProgress;
        ChallengeService.Current!.IncrementAchievement(VTAchievementType.Builder, 10, null);
        string copy = SyncController.Instance.PendingProgress!.ConfigText!;
        SyncButton.OnAvailableClick();
        m_game.Until(static () => Scene.Find<DialogSync>() is { CurrentDialogState: DialogState.Displayed }, 10);
        Choose(Scene.Find<DialogSync>()!, "ButtonReplace");
        AwaitStartScreen();
        m_game.Seconds(2);
        CheckTaken();
        Assert.Equal(WithoutInstallId(copy), WithoutInstallId(UserManager.Instance.Serialize("config")));
        Assert.Null(Scene.Find<GameBoard>());
        OpenMap();
        m_game.Seconds(5);
        CheckTaken();
        Assert.Equal((Scenes.MapFrance, PiggyStateType.Ready), (ScenesManager.Instance.CurrentScene, PiggyService.Current!.PiggyState));

        m_game.Run.Quit();
        m_disk.Start();
        CheckTaken();
    }

    /// <summary>
    /// His last coins may not have been sent yet, or he has just come back to the window, or he is gone before the account has answered.
    /// </summary>
    [Theory]
    [InlineData(false, false, false)]
    [InlineData(true, false, false)]
    [InlineData(true, true, false)]
    [InlineData(true, false, true)]
    public void Who_logs_out_and_in_again_is_asked_nothing(bool hasWonMore, bool hasJustComeBack, bool isHasty)
    {
        LogIn();
        SyncController.Instance.OnImportantEvent(isForce: true);
        m_game.Seconds(1);
        if (hasJustComeBack)
        {
            ComeBack();
        }
        if (isHasty)
        {
            PutBackendFarAway();
            SyncController.Instance.OnImportantEvent(isForce: true);
            m_game.Seconds(0.1);
        }
        int coins = hasWonMore ? Mine : Coins;
        SetCoins(coins);
        SocialUtils.LogOut(manual: true, LoginChanel.Qvn, null);
        if (hasJustComeBack)
        {
            ComeBack();
        }
        LogIn();
        m_game.Seconds(3);
        Assert.Equal((null, SyncStatus.NoData, coins), (Scene.Find<DialogSync>(), SyncController.Instance.GetSyncStatus(), CoinsInAccount));
    }

    /// <summary>The coins of his first login come before a server on the internet has answered his choice.</summary>
    [Theory]
    [InlineData("ButtonLocal", Mine)]
    [InlineData("ButtonReplace", 0)]
    public void Who_wins_again_before_his_account_has_answered_is_asked_nothing(string button, int coins)
    {
        DialogSync dialog = MeetSavedGame(wantsFriends: true);
        PutBackendFarAway();
        Choose(dialog, button);
        m_game.Seconds(6);
        Assert.True(Coins > coins);
        Assert.Equal((null, SyncStatus.NoData, Coins), (Scene.Find<DialogSync>(), SyncController.Instance.GetSyncStatus(), CoinsInAccount));
    }

    /// <summary>One copy has arrived, and the backend was away for the next one.</summary>
    [Fact]
    public void What_is_won_after_a_moment_without_the_backend_comes_into_the_account()
    {
        LogIn();
        SyncController.Instance.OnImportantEvent(isForce: true);
        m_game.Seconds(1);
        SocialUtils.LogOut(manual: true, LoginChanel.Qvn, null);
        PutBackendFarAway();
        LogIn();
        m_game.Until(static () => SyncController.Instance.GetSyncStatus() == SyncStatus.Loading, 5);
        SyncController.Instance.OnImportantEvent(isForce: true);
        BackendSettings home = NetworkUtils.Instance.Settings;
        NetworkUtils.Instance.Init(new BackendSettings { Host = "test://away", Protocol = home.Protocol });
        m_game.Until(static () => SyncController.Instance.GetSyncStatus() == SyncStatus.Error, 60);
        NetworkUtils.Instance.Init(home);

        SetCoins(Mine);
        m_game.Seconds(120);
        SyncController.Instance.OnImportantEvent();
        m_game.Seconds(2);
        Assert.Equal(Mine, CoinsInAccount);
    }

    /// <summary>Another computer has sent the game that he was shown once more, and nothing new with it.</summary>
    [Fact]
    public void Who_has_chosen_is_not_asked_about_the_same_game_again()
    {
        DialogSync dialog = MeetSavedGame();
        string file = FileOfAccount;
        File.WriteAllText(file, Regex.Replace(File.ReadAllText(file), "\"Time\":\"....", "\"Time\":\"2025"));
        Choose(dialog, "ButtonLocal");
        m_game.Seconds(3);
        Assert.Equal((null, SyncStatus.NoData, Mine), (Scene.Find<DialogSync>(), SyncController.Instance.GetSyncStatus(), CoinsInAccount));
    }

    [Fact]
    public void A_choice_made_while_the_backend_is_away_is_carried_out_later()
    {
        DialogSync dialog = MeetSavedGame();
        BackendSettings home = NetworkUtils.Instance.Settings;
        NetworkUtils.Instance.Init(new BackendSettings { Host = "test://away", Protocol = home.Protocol });
        Choose(dialog, "ButtonLocal");
        m_game.Until(static () => SyncController.Instance.GetSyncStatus() == SyncStatus.Error, 60);
        NetworkUtils.Instance.Init(home);
        Assert.Equal(m_saved, CoinsInAccount);

        SyncController.Instance.OnImportantEvent(isForce: true);
        m_game.Seconds(2);
        Assert.Equal((Mine, SyncStatus.NoData), (CoinsInAccount, SyncController.Instance.GetSyncStatus()));
        Assert.Null(Scene.Find<DialogSync>());
    }

    [Fact]
    public void Whoever_closes_the_choice_finds_it_again_on_the_map()
    {
        MeetSavedGame().OnButtonClose();
        m_game.Until(static () => Scene.Find<DialogSync>() is null, 5);
        SyncButton button = Library.Current.Template("SyncButton")!.Copy(Scene.Find<MainScreenController>()!.Host).GetComponent<SyncButton>()!;
        m_game.Frame();
        Assert.True(button.Available.Active);
        button.Available.GetComponent<Button>()!.Press();
        m_game.Until(static () => Scene.Find<DialogSync>() is { CurrentDialogState: DialogState.Displayed }, 5);
    }

    [Fact]
    public void Closing_the_window_takes_the_last_coins_along()
    {
        LogIn();
        SyncController.Instance.OnImportantEvent(isForce: true);
        m_game.Seconds(1);
        SetCoins(Mine);
        m_game.Run.Quit();
        Assert.Equal(Mine, CoinsInAccount);
    }

    /// <summary>A disk has damaged the saved game and its copy, or what was saved last doesn't open.</summary>
    [Theory]
    [InlineData("%&/(")]
    [InlineData("<config><item name=\"Version\" value=\"22\" type=\"Config.IntValue\" /><item name=\"FirstRun\" value=\"False\" type=\"Config.BoolValue\" /></config>")]
    public void An_older_game_that_opens_in_place_of_a_damaged_one_leaves_the_newer_one_in_the_account(string damaged)
    {
        LogIn();
        m_saved = Coins;
        UserManager.ForceSave();
        UserManager.KeepGood();
        SetCoins(Mine);
        m_game.Run.Quit();
        Assert.Equal(Mine, CoinsInAccount);
        using (m_disk.Start())
        {
            Preferences.SetText(UserManager.DEFAULT_FILE_PATH, damaged);
            Preferences.SetText(UserManager.DEFAULT_FILE_PATH + ".copy", damaged);
        }

        using HeadlessGame game = m_disk.Start();
        FirstScene.Open();
        game.Until(static () => SocialUtils.IsInitilized && SyncController.Instance.GetSyncStatus() == SyncStatus.DataAvailable);
        SyncController.Instance.OnImportantEvent(isForce: true);
        game.Seconds(1);
        Assert.Equal((m_saved, Mine, SyncStatus.DataAvailable), (Coins, CoinsInAccount, SyncController.Instance.GetSyncStatus()));
    }

    [Fact]
    public void A_backend_that_has_forgotten_the_player_gets_his_login_again()
    {
        LogIn();
        SyncController.Instance.OnImportantEvent(isForce: true);
        m_game.Seconds(1);
        Directory.Delete(Path.Combine(m_disk.Folder, "Backend"), recursive: true);
        SetCoins(Mine);
        SyncController.Instance.OnImportantEvent(isForce: true);
        m_game.Seconds(1);
        Assert.Equal((Mine, SyncStatus.NoData), (CoinsInAccount, SyncController.Instance.GetSyncStatus()));
    }

    /// <summary>A later version may keep something in another way. What it has written outlives his login with this one.</summary>
    [Theory]
    [InlineData("Lives", Versions.USER_PROGRESS + 1, "sync.dlg.old.client.version.message")]
    [InlineData("Lives", Versions.USER_PROGRESS, "sync.dlg.broken.file.message")]
    [InlineData("Coin", Versions.USER_PROGRESS, "sync.dlg.broken.file.message")]
    public void A_game_that_this_one_cannot_bear_holds_up_no_login_and_stays_in_the_account(string name, int version, string refusal)
    {
        string later = "";
        ComeBackToSavedGame(() =>
        {
            string[] parts = File.ReadAllText(FileOfAccount).Split('\n', 2);
            ConfigHandler copy = new(encoded: false, AutoSaveMode.Disabled);
            copy.LoadFromString(parts[1]);
            copy.Data.SetValue(UMFields.VERSION, version);
            copy.Data.SetItem(name, new IntValue { CurrentValue = 5 });
            later = $"{parts[0]}\n{copy}";
            File.WriteAllText(FileOfAccount, later);
        });
        m_game.Seconds(2);
        Assert.Equal((null, Localizator.Instance.Get(refusal)), (Scene.Find<DialogLoading>(), Scene.Find<DialogMessageBox>()?.Message.Value));
        SyncController.Instance.OnImportantEvent(isForce: true);
        m_game.Seconds(1);
        Assert.Equal((Mine, later), (Coins, File.ReadAllText(FileOfAccount)));
    }

    [Theory]
    [InlineData(null, "sync.dlg.broken.file.message")]
    [InlineData("<config", "sync.dlg.broken.file.message")]
    [InlineData("<config></config>", "sync.dlg.broken.file.message")]
    [InlineData("3", "sync.dlg.broken.file.message")]
    [InlineData("22", "sync.dlg.old.client.version.message")]
    [InlineData("<config><item name=\"Version\" value=\"22\" type=\"Config.IntValue\" /><item name=\"New\" type=\"Config.LaterValue\" /></config>", "sync.dlg.old.client.version.message")]
    [InlineData("21", null)]
    public void Only_a_game_that_opens_here_is_offered(string? copy, string? refusal)
    {
        if (int.TryParse(copy, out int version))
        {
            ConfigHandler handler = new(encoded: false, AutoSaveMode.Disabled);
            handler.LoadFromString(UserManager.Instance.Serialize("config"));
            handler.Data.SetValue(UMFields.VERSION, version);
            copy = $"{handler}";
        }
        bool isOffered = DialogSync.CreateAndShow(new DialogSyncDef { PendingProgress = new PendingProgress { ConfigText = copy } }, doNotShowErrorMessagebox: false);
        m_game.Seconds(2);
        Assert.Equal((refusal is null, refusal is null), (isOffered, Scene.Find<DialogSync>() is not null));
        Assert.Equal(refusal is null ? null : Localizator.Instance.Get(refusal), Scene.Find<DialogMessageBox>()?.Message.Value);
    }

    private static void SetCoins(int coins) => UserManager.Instance.SetValue(UMFields.Balance(CurrencyType.Coin), coins);

    /// <summary>Plays on to that level, and comes back to the start screen.</summary>
    private void Reach(string level)
    {
        CheatSheetLevelsController.UnlockLevelsAndProvideReward(level, completeAllStages: true);
        ScenesManager.Instance.SetCurrentMapScene(MapUtils.GetMapInfo(LevelUtils.GetWorldFromLevelId(level))!.Scene);
        ScenesManager.Instance.LoadScene(Scenes.Main);
        m_game.Seconds(1);
        AwaitStartScreen();
    }

    private void AwaitStartScreen() =>
        m_game.Until(static () => Scene.Find<MainScreenController>() is not null && SceneTransition.Instanse is { Panel.Active: false });

    private void OpenMap()
    {
        Scene.Find<MainScreenController>()!.Play();
        m_game.Until(static () => MapController.Instance.Exists() && SceneTransition.Instanse is { Panel.Active: false });
    }

    private static string WithoutInstallId(string progress)
    {
        ConfigHandler handler = new(encoded: false, AutoSaveMode.Disabled);
        Assert.True(handler.LoadFromString(progress));
        handler.Data.Remove(UMFields.INSTALL_ID);
        return $"{handler}";
    }

    private void CheckTaken()
    {
        Assert.Equal(m_saved, Coins);
        Assert.Null(SavedGame.Read(UserManager.Instance.Serialize("config"), out SavedGame? game));
        Assert.Equal((Scenes.MapFrance, "4"), (game!.World.Scene, game.Level));
        Assert.Equal(0, AchievementBoard.FindProgress(ChallengeManager.ConvertToPlatformId(VTAchievementType.Builder)));
        Assert.Empty(InputController.Instance.InputBlockers);
    }

    private void Choose(DialogSync dialog, string button)
    {
        dialog.OnClick(button);
        m_game.Seconds(2);
        Scene.Find<DialogMessageBox>()!.Host.FindAll<Button>().First(static one => one.Host.GetComponent<ButtonScript>() is not null).Press();
    }

    /// <summary>Saves a game in the account, leaves it, plays on, and comes back.</summary>
    private DialogSync MeetSavedGame(Action? playOn = null, bool wantsFriends = false)
    {
        ComeBackToSavedGame(playOn, wantsFriends);
        m_game.Until(static () => Scene.Find<DialogSync>() is { CurrentDialogState: DialogState.Displayed }, 5);
        return Scene.Find<DialogSync>()!;
    }

    private void ComeBackToSavedGame(Action? playOn, bool wantsFriends = false)
    {
        LogIn();
        m_saved = Coins;
        SyncController.Instance.OnImportantEvent(isForce: true);
        m_game.Seconds(1);
        SocialUtils.LogOut(manual: true, LoginChanel.Qvn, null);
        playOn?.Invoke();
        SetCoins(Mine);
        LogIn(wantsFriends);
    }

    private void LogIn(bool wantsFriends = false)
    {
        Scene.Find<MainScreenController>()!.BtnConnect.OnClick();
        m_game.Seconds(0.5);
        AccountPanel panel = Scene.Find<AccountPanel>()!;
        panel.Friends.IsOn = wantsFriends;
        panel.OnAccept();
        m_game.Seconds(0.5);
    }

    private void ComeBack()
    {
        m_game.Seconds(2);
        m_game.Run.Pause(true);
        m_game.Run.Pause(false);
    }

    private static void PutBackendFarAway()
    {
        BackendSettings settings = NetworkUtils.Instance.Settings;
        RunningGame.SetSingle<NetworkUtils>(new FarNetwork());
        NetworkUtils.Instance.Init(settings);
    }

    /// <summary>What is asked arrives at once, and the answers take their time.</summary>
    private sealed class FarNetwork : NetworkUtils
    {
        private const float SecondsBack = 0.3f;

        public override void RequestToBackend(
            string endpoint, string? body, IReadOnlyDictionary<string, string?>? queryParams, PostToBackendCallback callback,
            int timeOut = 30, RequestMethod method = RequestMethod.Post) =>
            base.RequestToBackend(endpoint, body, queryParams, answer => Tweens.After(SecondsBack, () => callback(answer)).RealTime(), timeOut, method);
    }
}
