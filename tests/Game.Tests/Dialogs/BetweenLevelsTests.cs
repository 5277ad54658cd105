using Backend;

namespace TavinWendle.Tests.Dialogs;

/// <summary>The dialogs that have nothing to do with a level.</summary>
public class BetweenLevelsTests
{
    [Theory]
    [InlineData("1.9.9", "2.0.008", false)]
    [InlineData("2.0.1", "2.0.1", true)]
    public void Only_a_game_that_is_too_old_ends_with_the_box(string lowest, string newest, bool isForced)
    {
        using TestDialogs dialogs = new();
        int quits = 0;
        string opened = "";
        Device.Join(quit: () => quits++, open: address => opened = address);
        UserManagerInitializer.Execute();
        NetworkUtils.Instance.Init(new BackendSettings { Host = "test://backend", Protocol = "v2" });
        Request.Serve("test://backend", _ => Answer.Ok(Json.Write(new { result = new { message = new { min_version = lowest, last_version = newest } } }),
            new Dictionary<string, string> { ["date"] = "Tue, 14 May 2024 09:00:00 GMT" }));
        UpdatesManager.Instance.CheckForcedUpdate();
        dialogs.Game.Seconds(0.1f);

        Assert.True(DialogForcedUpdate.ShowIfPendingUpdateExists());
        Assert.False(DialogForcedUpdate.ShowIfPendingUpdateExists());
        dialogs.Game.Seconds(1);
        DialogMessageBox box = (DialogMessageBox)TestDialogs.Stack.GetLastDialog()!;
        Assert.Equal(!isForced, box.GetCloseButton()!.Host.Active);
        dialogs.Click(box.Host.FindAll<ButtonScript>()[0]);
        Assert.StartsWith("https://", opened);
        Assert.Equal(DialogState.Displayed, box.CurrentDialogState);

        TestDialogs.Stack.CloseLastDialogUsingBackKey();
        dialogs.Game.Seconds(1);
        Assert.Equal(isForced ? 1 : 0, quits);
        Assert.True(DialogForcedUpdate.ShowIfPendingUpdateExists());

        // The server has been put right meanwhile.
        Assert.True(DialogForcedUpdate.TakeBack());
        dialogs.Game.Seconds(1);
        Assert.Equal((null, isForced ? 1 : 0), (TestDialogs.Stack.GetLastDialog(), quits));
    }

    [Fact]
    public void Credits_go_on_from_where_the_player_left_them_and_begin_again()
    {
        using TestDialogs dialogs = new();
        DialogCredits credits = DialogCredits.CreateAndShow();
        dialogs.Game.Seconds(7);
        Assert.InRange(credits.Scroll.Position.Y, 0.85f, 0.95f);
        credits.Pause();
        credits.Scroll.Position = new Vector2(0, 0.1f);
        dialogs.Game.Seconds(2);
        Assert.Equal(0.1f, credits.Scroll.Position.Y, 0.001f);
        credits.Play();
        dialogs.Game.Seconds(3);
        Assert.Equal(0.05f, credits.Scroll.Position.Y, 0.01f);
        dialogs.Game.Seconds(6);
        Assert.Equal(0.95f, credits.Scroll.Position.Y, 0.01f);
    }

    [Fact]
    public void Another_language_changes_the_words_of_the_settings_and_no_switch()
    {
        using TestDialogs dialogs = new();
        Config.UserManager.Instance.SetValue(UMFields.MUSIC, false);
        DialogSetting settings = DialogSetting.CreateAndShow();
        dialogs.Game.Seconds(1);
        List<string> changed = [];
        Config.UserManager.Instance.OnContainerContentChanged += changed.Add;
        settings.Host.FindAll<LanguageFlag>().Single(static flag => flag.Language == "de-DE").GetComponent<Button>()!.Press();

        Assert.Equal(("Musik", "Deutsch"), (settings.LabelBtnMusic.Value, settings.LabelBtnLang.Value));
        Assert.Equal((false, true, false), (settings.ToggleSound.IsOn, settings.ToggleMusic.IsOn, settings.ToggleNotification.IsOn));
        Assert.DoesNotContain(changed, static key => key is "Sound" or "Music" or "Used");
    }

    [Fact]
    public void One_failed_login_shows_one_box()
    {
        using TestDialogs dialogs = new();
        DialogSetting.CreateAndShow();
        dialogs.Game.Seconds(1);
        EventDispatcher.Instance.Raise(new SocialLogInErrorEvent { Error = "The gatekeeper is asleep." });
        dialogs.Game.Seconds(1);
        Assert.Single(TestDialogs.Stack.GetDialogs<DialogMessageBox>());
    }

    [Fact]
    public void The_way_to_the_land_where_one_is_leads_nowhere()
    {
        using TestDialogs dialogs = new(Scenes.MapEngland);
        ScenesManager.Instance.SetCurrentMapScene(Scenes.MapEngland);
        int travels = 0;
        EventDispatcher.Instance.AddListener<StartSceneTransitionEvent>(_ => travels++);
        DialogMiniMap worlds = DialogMiniMap.CreateAndShow(false, Scenes.Unknown);
        dialogs.Game.Seconds(1);
        IReadOnlyList<MiniMapItem> lands = worlds.Host.FindAll<MiniMapItem>();
        Assert.Equal("World1 World2 World3 World4 World5 World6 World7", string.Join(' ', lands.Select(static land => land.Host.Name)));
        Assert.Equal([true, false, false, false, false, false, false], lands.Select(static land => land.Highlight.Active));

        dialogs.Click(lands[0].Button.GetComponent<Button>()!);
        dialogs.Game.Seconds(2);
        Assert.Equal((0, 0), (travels, TestDialogs.Stack.GetCountDialogs()));
    }

    [Theory]
    [InlineData(0, false, ClientSupportState.Error)]
    [InlineData(1, true, ClientSupportState.Cancelled)]
    public void Help_is_taken_or_declined(int button, bool isDeclined, ClientSupportState state)
    {
        using TestDialogs dialogs = new();
        bool isCancelled = false;
        DialogClientSupport.ShowStartMessage(new ClientSupportDef { Id = "7", StartMessage = "Shall we mend it?" }, () => isCancelled = true);
        dialogs.Game.Seconds(1);
        dialogs.Click(TestDialogs.Stack.GetLastDialog()!.Host.FindAll<ButtonScript>()[button]);
        Assert.Equal((isDeclined, state), (isCancelled, UpdatesManager.Instance.SupportState));
    }
}
