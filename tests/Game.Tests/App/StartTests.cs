namespace TavinWendle.Tests.App;

/// <summary>The whole program from its first scene on, with a recorder where the device would be.</summary>
public sealed class StartTests : IDisposable
{
    private static readonly string[] s_unrecorded =
        ["AddObserver", "FlushNotificationQueue", "FlushMessageQueue", "isRaveInitialized", "isCurrentAuthenticated", "didAcceptPolicyControl", "qvnUDID", "hideCcsButton"];

    private static readonly string[] s_unrecordedDevices = ["GameReporting", "Purchase", "RewardedVideo", "Achievement"];

    private readonly TestInstallation m_disk = new();
    private readonly List<string> m_calls = [];
    private readonly HeadlessGame m_game;

    public StartTests()
    {
        m_game = m_disk.Start();
        Screen.Resize(576, 1024);
        Preferences.SetBool("Publisher/Consent", true);
        DeviceBridge.Recorder = Record;
    }

    private static bool IsReady => RaveController.Instance is { IsInitialized: true } && VariantLoader.Instance is { IsCommonLoaded: true };

    private static MainScreenController Main => Scene.Find<MainScreenController>()!;

    private static int Coins => CurrencyHelper.GetResourceAmount(CurrencyType.Coin);

    public void Dispose()
    {
        m_game.Dispose();
        m_disk.Dispose();
    }

    [Fact]
    public void Start_pause_resume_and_quit_keep_their_order()
    {
        Start();
        Assert.Equal(["setPlinthMessageHandlerObjectName", "UnscheduleAll", "Init"], TakeCalls());
        LifeController.Instance.InitIfNeeded();
        LifeController.Instance.StopInifiniteLives();
        for (int lives = LifeController.Instance.CurrentLivesCount; lives > 0; lives--)
        {
            LifeController.Instance.LockLife();
        }

        RunningGame.Current.Pause(true);
        Assert.Equal(["UnscheduleAll", "ScheduleLifes", "ScheduleDays"], TakeCalls());
        RunningGame.Current.Pause(false);
        Assert.Equal(["UnscheduleAll"], TakeCalls());
        RunningGame.Current.Quit();
        Assert.Equal(["UnscheduleAll", "ScheduleLifes", "ScheduleDays"], TakeCalls());
    }

    /// <summary>Who has written nothing hasn't answered.</summary>
    [Theory]
    [InlineData("", null)]
    [InlineData("15", false)]
    [InlineData("16", true)]
    [InlineData("16", true, 1)]
    public void A_new_player_writes_his_age(string written, bool? isOldEnough, int steps = 0)
    {
        FirstScene.Open();
        m_game.Until(static () => Scene.Find<QvnAgeGate>() is { AgeGatePanel.Active: true });
        QvnAgeGate gate = Scene.Find<QvnAgeGate>()!;
        if (steps > 0)
        {
            StepButton.Add(gate.AgeGateInput, steps, least: 1, most: 99);
        }
        Keyboard.Type(written);
        m_game.Frame();
        gate.AgeGateBtn!.GetComponent<Button>()!.Press();
        m_game.Seconds(1);
        Assert.Equal((isOldEnough is null, isOldEnough == true), (gate.AgeGatePanel.Active, Preferences.GetBool("Publisher/IsOldEnough")));
        Assert.Equal(isOldEnough is null, gate.Missing.Active);
    }

    /// <summary>The coins that he gets for his name still lie before the button, or fly to their counter.</summary>
    [Theory]
    [InlineData(0.8)]
    [InlineData(1.7)]
    public void Who_taps_play_while_coins_fly_plays(double after)
    {
        Start();
        Keyboard.Type("25");
        m_game.Frame();
        Scene.Find<QvnAgeGate>()!.AgeGateBtn!.GetComponent<Button>()!.Press();
        m_game.Until(static () => Scene.Find("ButtonPlay") is { IsActive: true });
        Mouse mouse = new(m_game);
        DialogBuyInventory coins = DialogBuyInventory.CreateAndShow();
        coins.Init(CurrencyType.Coin, 60);
        m_game.Seconds(1.5);
        mouse.Click(coins.PieceHost.Position, "the coins");
        m_game.Seconds(after);
        Assert.False(InputController.Instance.InputEnabled);

        mouse.Click(Scene.Find("ButtonPlay")!.Position, "the button");
        m_game.Seconds(4);

        Assert.Null(Scene.Find<MainScreenController>());
    }

    [Fact]
    public void A_late_platform_brings_up_a_box_that_goes_by_itself()
    {
        RunningGame.Single<SocialAccountSettings>().ReadyAfterSeconds = 30;
        FirstScene.Open();
        m_game.Until(static () => VariantLoader.Instance is { IsCommonLoaded: true } && Main is not null);
        Main.OnBtnPlayClick();
        Assert.InRange(m_game.Until(static () => Scene.Find<DialogRaveInitializationStuck>() is not null), 17, 22);
        Assert.False(IsReady);
        m_game.Until(static () => IsReady);
        m_game.Until(static () => Scene.Find<DialogRaveInitializationStuck>() is null, atMost: 3);
        m_game.Until(static () => ScenesManager.Instance.CurrentScene == Scenes.Game);
        WaitForScene();
    }

    /// <summary>No other picture comes between them, whichever land the player is in.</summary>
    [Theory]
    [InlineData(Scenes.MapEngland)]
    [InlineData(Scenes.MapWorld3)]
    public void The_title_becomes_the_start_screen(Scenes map)
    {
        ScenesManager.Instance.SetCurrentMapScene(map);
        FirstScene.Open();
        m_game.Until(() =>
        {
            Assert.False(SceneTransition.Instanse is { Panel.Active: true });
            return IsReady && VariantLoader.Instance!.IsLoadedPackForScene(map);
        });
        m_game.Seconds(1);
        Assert.False(SceneTransition.Instanse!.Panel.Active);
    }

    [Fact]
    public void The_back_key_asks_nothing_before_the_first_screen_stands()
    {
        FirstScene.Open();
        m_game.Until(static () => Scene.Find<ApplicationController>() is not null);
        PressBackKey();
        Assert.Equal(0, DialogsController.Instance.GetCountDialogs());
        m_game.Until(static () => IsReady);
        m_game.Seconds(1);
        PressBackKey();
        Assert.IsType<DialogExit>(DialogsController.Instance.GetLastDialog());
    }

    [Fact]
    public void No_scene_leaves_a_lock_behind()
    {
        Start();
        List<Scenes> changes = [];
        EventDispatcher.Instance.AddListener<SceneChangedEvent>(changed => changes.Add(changed.Scene));
        Main.OnBtnPlayClick();
        Main.OnBtnPlayClick();
        WaitForScene();
        foreach (Scenes scene in (Scenes[])[Scenes.MapEngland, Scenes.Main, Scenes.MapEngland, Scenes.Game, Scenes.Main])
        {
            ScenesManager.Instance.LoadScene(scene, scene != Scenes.Game ? null : new() { [GlobalParams.Level] = "1", [GlobalParams.Stage] = "1" });
            WaitForScene();
        }
        Assert.Equal([Scenes.Game, Scenes.MapEngland, Scenes.Main, Scenes.MapEngland, Scenes.Game, Scenes.Main], changes);
    }

    [Fact]
    public void A_lock_that_somebody_forgot_ends_with_its_scene()
    {
        Start();
        ScenesManager.Instance.LoadScene(Scenes.MapEngland);
        WaitForScene();
        InputController.Instance.ToggleInput(false, this);
        m_game.ExpectsErrors = true;
        ScenesManager.Instance.LoadScene(Scenes.Main);
        WaitForScene();
    }

    [Fact]
    public void What_gets_ready_late_does_not_lift_the_loading_screen_again()
    {
        Start();
        List<string> heard = [];
        EventDispatcher.Instance.AddListener<StartSceneTransitionEvent>(asked => heard.Add($"{asked.State}"));
        Scene.Loaded += heard.Add;
        Main.OnBtnPlayClick();
        m_game.Frame();
        EventDispatcher.Instance.Raise(new RaveInitializedEvent());
        WaitForScene();
        Assert.Equal(["Showed", "Preloader", "Game", "Hided"], heard);
    }

    [Fact]
    public void A_window_that_opens_in_the_first_moment_of_a_scene_can_be_closed()
    {
        Start();
        ScenesManager.Instance.LoadScene(Scenes.MapEngland);
        m_game.Until(static () => Scene.Name == nameof(Scenes.MapEngland));
        DialogMessageBox box = StandardDialogsFactory.ShowWithTitleMessageAndOk("", "");
        WaitForScene();
        box.OnButtonClose();
        m_game.Seconds(2);
        Assert.False(box.Exists());
    }

    /// <summary>He taps PLAY while the hero still walks. Otherwise nothing would come by itself any more: no daily gift, no event.</summary>
    [Fact]
    public void The_quiet_that_a_map_has_asked_for_ends_with_it()
    {
        Start();
        ScenesManager.Instance.LoadScene(Scenes.MapEngland);
        WaitForScene();
        SafeDialogsQueue queue = ApplicationController.Instance!.SafeDialogsQueue;
        queue.ToggleSafeTime(false, MapController.Instance!);
        ScenesManager.Instance.LoadScene(Scenes.Main);
        WaitForScene();
        Assert.Empty(queue.Blockers);
    }

    /// <summary>Who taps as soon as the words appear has meant what lay there until then, perhaps the way to a level.</summary>
    [Theory]
    [InlineData(0.2, false, true)]
    [InlineData(0.2, true, true)]
    [InlineData(3, false, false)]
    [InlineData(3, true, false)]
    public void What_a_stone_on_a_pin_means_is_told_again_if_nobody_could_read_it(double seconds, bool isMapLeft, bool isToldAgain)
    {
        LevelShortcut.OpenMapAfterStart("w5-12");
        Start();
        m_game.Until(static () => MapController.Instance.Exists());
        WaitForScene();
        CurrencyHelper.SubstractResource(CurrencyType.SpecialStone, CurrencyHelper.GetResourceAmount(CurrencyType.SpecialStone), null);
        m_game.Until(IsTold);
        m_game.Seconds(seconds);
        if (!isMapLeft)
        {
            DialogRebuild.Open!.PressBeside();
            m_game.Seconds(1);
        }
        ScenesManager.Instance.LoadScene(Scenes.MapWorld5);
        WaitForScene();
        m_game.Seconds(10);
        Assert.Equal(isToldAgain, IsTold());

        static bool IsTold() => DialogRebuild.Open?.Title.Value.StartsWith("See that stone", StringComparison.Ordinal) == true;
    }

    /// <summary>A level without a file, and a land whose pack is not there.</summary>
    [Theory]
    [InlineData(Scenes.Game, Scenes.MapEngland)]
    [InlineData(Scenes.MapWorld5, Scenes.Main)]
    public void A_place_that_cannot_be_shown_leads_back_and_says_so(Scenes wanted, Scenes back)
    {
        Start();
        ScenesManager.Instance.LoadScene(Scenes.MapEngland);
        WaitForScene();
        m_game.ExpectsErrors = true;
        if (wanted != Scenes.Game)
        {
            ScenesManager.Instance.SetCurrentMapScene(wanted);
        }
        ScenesManager.Instance.LoadScene(wanted, wanted != Scenes.Game ? null : new() { [GlobalParams.Level] = "1", [GlobalParams.Stage] = "9" });
        m_game.Until(static () => Scene.Find<DialogMessageBox>() is { CurrentDialogState: DialogState.Displayed });

        Assert.Equal((back, Scenes.MapEngland), (ScenesManager.Instance.CurrentScene, ScenesManager.Instance.GetCurrentMapScene()));
        Assert.Empty(InputController.Instance.InputBlockers);
        Scene.Find<DialogMessageBox>()!.Host.FindAll<Button>().Last().Press();
        m_game.Until(static () => Scene.Find<DialogMessageBox>() is null, 3);
    }

    [Fact]
    public void The_first_login_with_friends_pays_once()
    {
        Start();
        int before = Coins;
        LogIn(_ => PressBackKey());
        Assert.False(SocialUtils.IsLoggedInRave);
        Assert.Null(Scene.Find<DialogExit>());
        LogIn(panel => panel.Friends.IsOn = false);
        Assert.Equal((true, false, before), (SocialUtils.IsLoggedInRave, SocialUtils.IsLoggedInSocial, Coins));
        LogIn(panel => panel.NameField.Value = "Ada");
        Assert.Equal(("Ada", true, before + GameData.Instanse.LoginBonus), (SocialUtils.SessionUser!.Name, SocialUtils.IsLoggedInSocial, Coins));

        LogIn(panel => panel.OnSignOut());
        Assert.Null(SocialUtils.SessionUser!.BackendToken);
        LogIn(static _ => { });
        Assert.Equal((true, before + GameData.Instanse.LoginBonus), (SocialUtils.IsLoggedInSocial, Coins));
        Assert.Empty(InputController.Instance.InputBlockers);
    }

    [Fact]
    public void The_pay_of_the_first_login_outlives_a_game_that_is_ended_by_force()
    {
        Start();
        LogIn(static _ => { });
        int paid = Coins;
        using TestInstallation disk = m_disk.Copy();
        using HeadlessGame again = disk.Start();
        Assert.Equal(paid, Coins);
    }

    [Fact]
    public void A_melody_plays_on_while_the_next_scene_wants_the_same()
    {
        Start();
        AudioSource first = Melody;
        float time = first.Time;
        Config.UserManager.Instance.SetValue(UMFields.MUSIC, false);
        SoundClip clip = first.Clip!;
        AddPlayer(clip);
        m_game.Seconds(1);
        Assert.Same(first, Melody);
        Assert.True(first.Muted);
        Assert.InRange(first.Time, time + 0.9f, time + 1.1f);

        AddPlayer(new SoundClip("another", 44100, new short[44100]));
        m_game.Seconds(0.5);
        Assert.Equal(("another", true), (Melody.Clip!.Name, Melody.Muted));
        Config.UserManager.Instance.SetValue(UMFields.MUSIC, true);
        Assert.Equal((true, false), (Melody.IsPlaying, Melody.Muted));

        AddPlayer(clip);
        m_game.Seconds(0.5);
        Assert.InRange(Melody.Time, 0.3f, 0.8f);
    }

    private static AudioSource Melody => Assert.Single(Scene.FindAll<BackgroundMelodyPlayer>()).GetComponent<AudioSource>()!;

    private static void AddPlayer(SoundClip clip)
    {
        SceneObject draft = SceneObject.Draft("Melody");
        draft.Add<BackgroundMelodyPlayer>().Clip = clip;
        draft.Copy();
    }

    [Fact]
    public void The_main_screen_shows_that_the_sound_is_off()
    {
        Start();
        Config.UserManager.Instance.SetValue(UMFields.SOUND, false);
        MainScreenSettings settings = Library.Current.Template("MainSettings")!.Copy(Main.Host).GetComponent<MainScreenSettings>()!;
        m_game.Frame();
        Assert.Equal("Setting/ico_sound_off", settings.IconSound.TexturePath);
    }

    [Theory]
    [InlineData(3)]
    [InlineData(4)]
    [InlineData(5)]
    public void Impatient_clicks_never_leave_the_settings_open_while_their_button_says_shut(int clicks)
    {
        Start();
        MainScreenSettings settings = Scene.Find<MainScreenSettings>()!;
        for (int i = 0; i < clicks; i++)
        {
            new Mouse(m_game).Click(settings.Unfolding);
            m_game.Seconds(0.15);
        }
        m_game.Seconds(1);

        Assert.Equal(settings.Unfolding.IsOn, settings.Background.Active);
    }

    private void Start()
    {
        FirstScene.Open();
        m_game.Until(static () => IsReady);
        m_game.Seconds(1);
    }

    [Fact]
    public void Sharing_asks_the_player_to_join_his_friends_and_hands_him_words_and_picture()
    {
        List<string> kept = [];
        Device.Join(keepPicture: (name, png) => { kept.Add(name); return png.Length > 0; });
        Screen.Display = new BlankDisplay();
        Start();
        InstalledPacks.OpenAll();
        int ended = 0;
        SocialUtils.ShowSharingDialog("World1John", () => ended++);
        m_game.Seconds(1);
        DialogShare dialog = Scene.Find<DialogShare>()!;
        Assert.Equal((true, true, false), (dialog.ImageRequestCompleted, dialog.ShareSprite.IsOk, dialog.Loading.Active));

        // A login put away is no fault: the window stays as it was.
        dialog.OnClick();
        m_game.Seconds(0.5);
        Scene.Find<AccountPanel>()!.OnButtonClose();
        m_game.Seconds(2);
        Assert.Equal((0, 1), (ended, DialogsController.Instance.GetCountDialogs()));

        dialog.OnClick();
        m_game.Seconds(0.5);
        Scene.Find<AccountPanel>()!.OnAccept();
        m_game.Seconds(0.5);
        Scene.Find<TextPage>()!.OnButtonClose();
        m_game.Seconds(3);
        Assert.Equal(["john.png"], kept);
        Assert.StartsWith(Localizator.Instance.Get("share.world1.john"), Device.Clipboard, StringComparison.Ordinal);
        Assert.Equal((1, 0, GameData.Instanse.LoginBonus), (ended, Scene.FindAll<DialogShare>().Count(), Coins));
    }

    private void WaitForScene()
    {
        m_game.Frame();
        m_game.Until(static () => InputController.Instance.InputEnabled && SceneTransition.Instanse is { Panel.Active: false });
        m_game.Seconds(2);
        Assert.Empty(InputController.Instance.InputBlockers);
    }

    private void LogIn(Action<AccountPanel> fill)
    {
        Main.BtnConnect.OnClick();
        m_game.Seconds(0.5);
        AccountPanel panel = Scene.Find<AccountPanel>()!;
        fill(panel);
        if (Scene.Find<AccountPanel>() is not null)
        {
            panel.OnAccept();
        }
        m_game.Seconds(3);
        Assert.Null(Scene.Find<DialogLoading>());
    }

    private void PressBackKey()
    {
        InputState input = RunningGame.Single<InputState>();
        input.SetKey(KeyCode.Back, isDown: true);
        m_game.Frame();
        input.SetKey(KeyCode.Back, isDown: false);
        m_game.Frame();
    }

    private string[] TakeCalls()
    {
        string[] calls = [.. m_calls];
        m_calls.Clear();
        return calls;
    }

    private bool Record(string className, string method, object?[] arguments, out object? result)
    {
        if (!s_unrecorded.Contains(method) && !s_unrecordedDevices.Any(className.Contains))
        {
            m_calls.Add(method);
        }
        result = null;
        return false;
    }

    /// <summary>Pictures can be taken of it, with nothing on them.</summary>
    private sealed class BlankDisplay : IDisplay
    {
        public Page NewPage(int width, int height, bool target) => new(width, height);

        public void Write(Page page, Rect area, byte[] pixels) { }

        public void Draw(Page? target, Vertex[] vertices, List<DrawCall> calls) { }

        public void Drop(Page page) { }

        public byte[] Read(Page? target) => new byte[target!.Width * target.Height * 4];
    }
}
