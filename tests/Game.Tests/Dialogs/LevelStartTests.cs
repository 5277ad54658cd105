namespace TavinWendle.Tests.Dialogs;

public class LevelStartTests
{
    [Fact]
    public void Each_stage_shows_its_own_board_and_goals_and_is_built_once()
    {
        using TestDialogs dialogs = OnTheMap(stagesAreOpen: true);
        DialogLoadLevel dialog = DialogLoadLevel.CreateAndShow().SetLevel("12", 1);
        Assert.False(InputController.Instance.InputEnabled);
        dialogs.Game.Seconds(1);
        Assert.True(InputController.Instance.InputEnabled);
        Assert.Equal("Level_12_1", BoardOf(dialog));
        SceneObject first = dialog.Preview!;

        dialogs.Click(Tab(dialog, 2));
        Assert.Equal("Level_12_2", BoardOf(dialog));
        Assert.True(dialog.Preview!.IsActive && dialog.TargetScorePanel!.IsActive);
        Assert.False(first.IsActive);
        Assert.Equal("Level_12_2", GameManager.Instance.GameBoard.Level.LevelPath);

        dialogs.Click(Tab(dialog, 1));
        Assert.Same(first, dialog.Preview);
        Assert.Equal("Level_12_2", GameManager.Instance.GameBoard.Level.LevelPath);
        Assert.Equal(Camera.FitSize(640, 960), Camera.Main.Size);
    }

    /// <summary>A part of them is drawn by chance.</summary>
    [Fact]
    public void The_picture_of_a_level_shows_the_pieces_with_which_it_begins()
    {
        using TestDialogs dialogs = OnTheMap(stagesAreOpen: true);
        LevelsController.Instance.SetStageCompleted("19", 1, 0);
        DialogLoadLevel dialog = DialogLoadLevel.CreateAndShow().SetLevel("19", 1);
        dialogs.Game.Seconds(1);
        dialogs.Click(Tab(dialog, 2));
        Assert.Equal("Level_19_2", BoardOf(dialog));
        PieceType[,] shown = GameManager.Instance.GameBoard.GetLogicMatrixClone();

        LevelShortcut.Open("19", 2);
        dialogs.Game.Seconds(3);
        Assert.Equal(shown, GameManager.Instance.GameBoard.GetLogicMatrixClone());
    }

    /// <summary>The window stays bright below him. A tap anywhere else only ends what he says.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Who_taps_PLAY_while_Tavin_explains_the_stages_plays_the_second(bool isOnButton)
    {
        using TestDialogs dialogs = OnTheMap(stagesAreOpen: true);
        Config.UserManager.Instance.SetValue(UMFields.IS_TUTORIAL_STAGE_COMPLETED, false);
        Screen.Resize(1366, 768);
        DialogLoadLevel dialog = DialogLoadLevel.CreateAndShow().SetLevel("8", 2);
        dialogs.Game.Until(static () => TestDialogs.Stack.GetLastDialog() is TextBober { AllowClose: true, CurrentDialogState: DialogState.Displayed });
        dialogs.Game.Seconds(1);
        Button play = dialog.Host.FindAll<Button>().Single(static button => button.Host.Name == "ButtonPlay");
        int plays = 0;
        play.Clicked.Add(() => plays++);
        new Mouse(dialogs.Game).Click(isOnButton ? play.Host.Position : dialog.RewardHostAnchor.Position, "the window");
        dialogs.Game.Seconds(2);

        Assert.Equal((2, isOnButton ? 1 : 0), (dialog.Stage, plays));
    }

    [Fact]
    public void A_locked_stage_says_what_opens_it()
    {
        using TestDialogs dialogs = OnTheMap(stagesAreOpen: false);
        DialogLoadLevel dialog = DialogLoadLevel.CreateAndShow().SetLevel("2", 3);
        dialogs.Game.Seconds(1);
        Assert.Equal(1, dialog.Stage);

        dialogs.Click(Tab(dialog, 3));
        dialogs.Game.Seconds(1);

        Assert.Equal(1, dialog.Stage);
        DialogMessageBox box = Assert.IsType<DialogMessageBox>(TestDialogs.Stack.GetLastDialog());
        Assert.Contains("10", box.Message.Value);
    }

    [Fact]
    public void A_level_that_cannot_be_read_gives_the_input_back_and_says_so()
    {
        using TestDialogs dialogs = OnTheMap(stagesAreOpen: false);
        LevelsController.Instance.Levels["nowhere"] = LevelsController.Instance.GetLevelById("3")!;
        Camera.Main.Size = 700;
        DialogLoadLevel dialog = DialogLoadLevel.CreateAndShow().SetLevel("nowhere", 1);
        dialogs.Game.Seconds(2);

        Assert.False(dialog.Exists());
        Assert.True(InputController.Instance.InputEnabled);
        Assert.Equal(700, Camera.Main.Size);
        Assert.IsType<DialogMessageBox>(TestDialogs.Stack.GetLastDialog());
        Assert.Equal("120:Displayed", TestDialogs.Standing);
    }

    [Fact]
    public void A_lesson_leads_once_from_the_first_stage_to_the_second()
    {
        using TestDialogs dialogs = OnTheMap(stagesAreOpen: true);
        DialogLoadLevel dialog = DialogLoadLevel.CreateAndShow().SetLevel("12", 2);
        dialogs.Game.Seconds(4);
        TextBober bubble = Assert.IsType<TextBober>(TestDialogs.Stack.GetLastDialog());
        Assert.Equal(1, dialog.Stage);
        Assert.False(bubble.Buble.Rect.WorldBox.Overlaps(dialog.StagesTabsHost.Rect!.WorldBox));

        bubble.OnButtonClose();
        dialogs.Game.Seconds(2);
        Assert.Equal(2, dialog.Stage);
        Rect arrow = Assert.IsType<TutorialArrow>(Scene.Find<TutorialArrow>()).Image.Rect.WorldBox.Grow(-10);
        Assert.DoesNotContain(dialog.Host.FindAll<Text>(), text => text.Rect.WorldBox.Overlaps(arrow));
        dialog.OnButtonClose();
        dialogs.Game.Seconds(3);
        Assert.Null(Scene.Find<TutorialArrow>());

        dialog = DialogLoadLevel.CreateAndShow().SetLevel("12", 2);
        dialogs.Game.Seconds(2);
        Assert.Equal(2, dialog.Stage);
        Assert.Same(dialog, TestDialogs.Stack.GetLastDialog());
    }

    /// <summary>Among friends the window has no login offer, and the stages lie lower.</summary>
    [Fact]
    public void Whoever_explains_the_stages_leaves_them_free_in_a_smaller_window_too()
    {
        using TestDialogs dialogs = OnTheMap(stagesAreOpen: true);
        Screen.Resize(800, 1200);
        DialogLoadLevel dialog = DialogLoadLevel.CreateAndShow().SetLevel("12", 2);
        dialogs.Game.Frame();
        dialog.DialogPanel.Size -= new Vector2(0, dialog.SocialPanelHost.Rect!.Size.Y);
        dialogs.Game.Seconds(4);

        TextBober bubble = Assert.IsType<TextBober>(TestDialogs.Stack.GetLastDialog());
        Assert.False(bubble.Buble.Rect.WorldBox.Overlaps(dialog.StagesTabsHost.Rect!.WorldBox));
    }

    [Fact]
    public void The_loading_screen_tells_the_goals_of_the_chosen_stage_whatever_was_looked_at_last()
    {
        using TestDialogs dialogs = OnTheMap(stagesAreOpen: true);
        DialogLoadLevel dialog = LookAtSecondStage(dialogs, 1);
        dialogs.Click(Tab(dialog, 1));
        UISceneTransitionGameBoard screen = ResourcesManager.Instance.Load<SceneObject>("SceneTransitionGameBoard")!
            .Copy().GetComponent<UISceneTransitionGameBoard>()!;
        screen.CurrentCamera = Camera.Main;

        screen.Show(dialog);

        Assert.Equal("x2", screen.LevelTarget.PieceMissionText.Value);
    }

    [Fact]
    public void Two_goals_of_one_kind_are_both_told()
    {
        using TestDialogs dialogs = OnTheMap(stagesAreOpen: true);
        DialogLoadLevel dialog = LookAtSecondStage(dialogs, 2);
        DialogLoadLevelTarget panel = dialog.TargetScorePanel!.Find<DialogLoadLevelTarget>()!;

        // The loading screen fills its panel again and again.
        for (int i = 0; i < 2; i++)
        {
            Assert.Equal(["Pieces/A4 x1", "Pieces/A3 x5"], panel.PieceMissionIco.Host.Parent!.Parent!.Children.Where(static card => card.Active)
                .Select(static card => $"{card.Find<ImageLoader>()!.TexturePath} {card.Find<Text>()!.Value}"));
            panel.Init(dialog.Goals);
            dialogs.Game.Frame();
        }
    }

    /// <summary>A chest before a house, as in the level's file, and the score before both.</summary>
    [Fact]
    public void Goals_have_the_same_order_as_above_the_board()
    {
        using TestDialogs dialogs = OnTheMap(stagesAreOpen: true);
        DialogLoadLevelTarget panel = LookAtSecondStage(dialogs, 2).TargetScorePanel!.Find<DialogLoadLevelTarget>()!;

        panel.Init([.. new[] { "DestroySoul_CB", "Build_A4", "Score" }.Select(static (name, i) =>
            new Mission(name, 0, i + 1, MissionTargetOperator.GreaterOrEqual, MissionTargetAction.Success, []))]);

        Assert.Equal(["3", "x1", "x2"], panel.PieceMissionIco.Host.Parent!.Parent!.Children.Where(static card => card.Active).Select(static card => card.Find<Text>()!.Value));
    }

    [Fact]
    public void Dialogs_that_go_before_they_stand_give_the_input_back()
    {
        using TestDialogs dialogs = OnTheMap(stagesAreOpen: false);
        foreach (DialogGeneric2 dialog in new DialogGeneric2[] { DialogLoadLevel.CreateAndShow().SetLevel("2", 1), TextBober.CreateAndShow("Hello!") })
        {
            dialogs.Game.Seconds(0.2);
            Assert.False(InputController.Instance.InputEnabled);
            dialog.DialogCanvas.Host.Destroy();
        }
        dialogs.Game.Frame();

        Assert.True(InputController.Instance.InputEnabled);
    }

    [Fact]
    public void Two_clicks_on_play_begin_one_level()
    {
        using TestDialogs dialogs = OnTheMap(stagesAreOpen: false);
        int changes = 0;
        EventDispatcher.Instance.AddListener<StartSceneTransitionEvent>(_ => changes++);
        DialogLoadLevel dialog = DialogLoadLevel.CreateAndShow().SetLevel("2", 1);
        dialogs.Game.Seconds(1);

        dialog.OnClickLoadLevel();
        dialog.OnClickLoadLevel();
        dialogs.Game.Until(() => changes > 0);
        dialogs.Game.Seconds(0.2);

        Assert.Equal(1, changes);
    }

    [Fact]
    public void The_loading_screen_builds_the_board_where_the_level_shows_it()
    {
        using TestDialogs dialogs = OnTheMap(stagesAreOpen: false);
        ScenesManager.Instance.CurrentScene = Scenes.Game;
        ScenesManager.Instance.SceneParams = new() { [GlobalParams.Level] = "3", [GlobalParams.Stage] = "1" };
        SceneLoad load = Scene.Load(nameof(Scenes.Game));
        dialogs.Game.ExpectsErrors = true;
        dialogs.Game.Until(() => load.Done);
        dialogs.Game.Seconds(1);
        GameBoard board = GameManager.Instance.GameBoard;
        SceneObject copy = new("copy");

        copy.Add<GameBoardElementsLayout>().InitForPreview(Camera.Main, copy, board.Settings, null);

        Assert.NotEqual(default, board.Host.Position);
        Assert.Equal(board.Host.Position, copy.Position);
    }

    [Fact]
    public void Behind_the_account_nothing_is_left_of_the_window_and_its_board()
    {
        using TestDialogs dialogs = OnTheMap(stagesAreOpen: false);
        DialogLoadLevel dialog = DialogLoadLevel.CreateAndShow().SetLevel("2", 1);
        dialogs.Game.Seconds(1);

        AccountPanel.Show("friends", "Ann", asksForFriends: false, canSignOut: false, canTake: false, static _ => { });
        dialogs.Game.Seconds(1);
        Assert.True(dialog.DialogCanvas.Host.IsHidden);

        DevicePanel.Top!.OnBackKey();
        dialogs.Game.Seconds(1);
        Assert.False(dialog.DialogCanvas.Host.IsHidden);
    }

    private static TestDialogs OnTheMap(bool stagesAreOpen)
    {
        TestDialogs dialogs = new(Scenes.MapEngland);
        LevelsControllerEngine levels = LevelsController.ChangeLevelsEngine(typeof(EnglandLevelsControllerEngine), true, false);
        levels.SetStageCompleted("1", 1, 0);
        if (stagesAreOpen)
        {
            levels.UnlockLevel("12");
            levels.SetStageCompleted("10", 1, 0);
            levels.SetStageCompleted("12", 1, 0);
        }
        PieceFactory.Instance.Initialize();
        return dialogs;
    }

    /// <summary>Opens the dialog of level 11 for a stage, and its second tab.</summary>
    private static DialogLoadLevel LookAtSecondStage(TestDialogs dialogs, int stage)
    {
        LevelsController.Instance.SetStageCompleted("11", 1, 0);
        DialogLoadLevel dialog = DialogLoadLevel.CreateAndShow().SetLevel("11", stage);
        // Before the lesson about stages begins to speak.
        dialogs.Game.Seconds(0.5);
        dialogs.Click(Tab(dialog, 2));
        return dialog;
    }

    private static string BoardOf(DialogLoadLevel dialog) => dialog.Preview!.GetComponent<GameBoardLevel>()!.LevelPath;

    private static DialogLoadLevelStageTab Tab(DialogLoadLevel dialog, int stage) =>
        dialog.StagesTabsHost.Children[stage - 1].GetComponent<DialogLoadLevelStageTab>()!;
}
