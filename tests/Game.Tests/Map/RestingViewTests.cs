using TavinWendle.Tests.GameplayUi;

namespace TavinWendle.Tests.Map;

public class RestingViewTests
{
    /// <summary>In the middle of a narrow window, the twelfth level of Sandpocket would leave half of the hammer below the starter pack.</summary>
    [Fact]
    public void No_button_at_the_edge_covers_a_hammer_when_the_player_arrives()
    {
        using TestMap map = new(map: Scenes.MapWorld4);
        for (int level = 1; level < 12; level++)
        {
            LevelsController.Instance.SetStageCompleted($"w4-{level}", 1, 0);
        }
        Screen.Resize(480, 900);

        map.Open();
        map.Game.Seconds(1);

        SceneObject hammer = Scene.Find<SpecialBuildingElementPanel>()!.Button.Host;
        Vector3 side = new(hammer.Rect!.FullSize.X * 0.4f, 0, 0);
        Assert.All([hammer.Position - side, hammer.Position + side], place => Assert.Equal(hammer, Pointing.At(Camera.Main.ToScreen(place))?.Host));
        Assert.True(CameraUtils.IsRectInsideCameraViewport(Rect.Around(MapController.GetLevelButton("w4-12")!.Host.Position.AsVector2(), new Vector2(90))));
    }

    /// <summary>In a wide window the bear's cage would lie below the button that plays on.</summary>
    [Fact]
    public void Once_only_the_last_level_is_left_no_button_covers_what_it_is_won_for()
    {
        using TestMap map = new(map: Scenes.MapWorld6);
        for (int level = 1; level < 45; level++)
        {
            LevelsController.Instance.SetStageCompleted($"w6-{level}", 1, 0);
        }
        Screen.Resize(1366, 768);

        map.Open();
        map.Game.Seconds(1);

        Vector3 cage = Scene.Find<World6PolarBearLogic>()!.Host.Position;
        Assert.True(CameraUtils.CameraViewRect.Contains(cage.AsVector2()));
        Assert.Null(Pointing.At(Camera.Main.ToScreen(cage))?.Host.FindParent<MapTopPanelController>());
    }

    /// <summary>Near the upper edge of a land, the levels that the lower beam hides would push him up to the other one.</summary>
    [Theory]
    [InlineData(Scenes.MapWorld4, "w4", 45)]
    [InlineData(Scenes.MapWorld6, "w6", 36)]
    public void Over_the_hero_who_arrives_there_is_room_for_his_words(Scenes land, string levels, int next)
    {
        const float HeadAndFirstLine = 200;
        using TestMap map = new(map: land);
        Reach(next, $"{levels}-");
        Screen.Resize(576, 1024);

        map.Open();
        map.Game.Seconds(1);

        float beam = TestMap.Map.TopPanelController.TopPanelRectTransform.WorldCorners().BottomLeft.Y;
        Assert.InRange(TestMap.Map.PlayerAvatar.Host.Position.Y, 0, beam - HeadAndFirstLine);
    }

    /// <summary>A won level whose rim is missing looks like a mistake.</summary>
    [Theory]
    [InlineData(Scenes.MapWorld4, "w4", 41)]
    [InlineData(Scenes.MapWorld5, "w5", 6)]
    [InlineData(Scenes.MapWorld6, "w6", 36)]
    public void The_tasks_never_cut_a_sliver_off_a_level(Scenes land, string levels, int next)
    {
        using TestMap map = new(map: land);
        Reach(next, $"{levels}-");
        TaskService.Instance.SetManager(TaskManager.CreateAndInit());
        TaskService.Current!.SelectFirstSecondaryQueststIfNeeded();
        Screen.Resize(552, 880);

        map.Open();
        map.Game.Seconds(1);

        Corners tasks = Scene.Find<TaskBarView>()!.Whole.Rect!.WorldCorners();
        Rect bar = Rect.Between(tasks.BottomLeft.AsVector2(), tasks.TopRight.AsVector2()).Intersect(TestMap.Map.TopPanelController.FreeView);
        Assert.All(TestMap.Map.LevelButtons.Where(static pin => pin.Host.Active && pin.Button.Interactable), pin =>
        {
            Rect disc = Rect.Around(pin.Host.Position.AsVector2(), new Vector2(60, 46));
            Rect hidden = disc.Intersect(bar);
            Assert.NotInRange(hidden.Width * hidden.Height / (disc.Width * disc.Height), 0.01f, 0.2f);
        });
    }

    /// <summary>The knight who speaks in Northbell draws the view so far that the next level lies below the tasks.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void After_a_story_the_view_steps_aside_for_the_next_level_unless_the_player_has_moved_it(bool isMoved)
    {
        using TestMap map = new(map: Scenes.MapWorld7);
        Reach(40, "w7-");
        TaskService.Instance.SetManager(TaskManager.CreateAndInit());
        TaskService.Current!.SelectFirstSecondaryQueststIfNeeded();
        Screen.Resize(552, 880);
        map.Open();
        map.Game.Seconds(2);

        TestMap.Map.ScrollToPositionInWorld(new Vector3(442, 702, 0), animated: true, 1, Ease.Linear, ZoomState.Def);
        map.Game.Until(static () => !TestMap.Map.TouchCameraControl.IsAutoFocus);
        if (isMoved)
        {
            PlayerHand hand = new(map.Game);
            hand.Press(Screen.Size / 2);
            hand.Move((Screen.Size / 2) + new Vector2(0, 30));
            map.Game.Seconds(0.1);
            hand.Release();
        }
        map.Game.Seconds(3);

        Assert.Equal(isMoved, Sights.FindInTwo(SightKind.Goals | SightKind.Hero).Any());
    }

    [Fact]
    public void A_map_that_nobody_has_moved_shows_hero_and_level_in_a_window_of_another_shape()
    {
        using TestMap map = new();
        Reach(27);
        Screen.Resize(1366, 768);
        map.Open();
        map.Game.Seconds(2);

        Screen.Resize(552, 880);
        map.Game.Seconds(0.1);

        Assert.Empty(Sights.FindInTwo(SightKind.Goals | SightKind.Hero));
    }

    [Fact]
    public void The_view_moves_aside_for_a_face_that_its_edge_would_cut()
    {
        using TestMap map = new();
        Screen.Resize(576, 1024);
        map.Open();
        map.Game.Seconds(1);
        Rect view = FindView();
        FaceInPicture mountain = new SceneObject("mountain") { Position = new Vector3(view.Right, view.Center.Y, 0) }.Add<FaceInPicture>();
        mountain.Size = new Vector2(100);

        Rect aside = FindView();
        new SceneObject("somebody who has yet to grow out of the ground") { Position = view.Center.AsVector3() }.Add<FaceInPicture>();

        Assert.NotInRange(mountain.Box.Intersect(aside).Width / mountain.Size.X, 0.2f, 0.8f);
        Assert.Equal(aside, FindView());

    }

    /// <summary>Nobody misses a face that is out of view, but everybody sees a body without one.</summary>
    [Fact]
    public void The_view_moves_aside_for_a_face_that_a_button_would_hide()
    {
        using TestMap map = new();
        Screen.Resize(576, 1024);
        map.Open();
        map.Game.Seconds(1);
        FaceInPicture miller = new SceneObject("miller").Add<FaceInPicture>();
        miller.Size = new Vector2(40);
        miller.Host.Position = ButtonIn(FindView()).Center.AsVector3();

        Assert.False(ButtonIn(FindView()).Overlaps(miller.Box));

        static Rect ButtonIn(Rect view) => CameraUtils.Follow(TestMap.Map.TopPanelController.LblStone!.Host.Parent!.Rect!.WorldBox, view);
    }

    /// <summary>A scene hides them, and leaves the view where nobody has looked for what they cover.</summary>
    [Fact]
    public void After_a_scene_the_view_steps_aside_for_a_face_that_the_returning_buttons_hide()
    {
        using TestMap map = new();
        Reach(12);
        Screen.Resize(576, 1024);
        map.Open();
        map.Game.Seconds(2);
        UiRect stones = TestMap.Map.TopPanelController.LblStone!.Host.Parent!.Rect!;
        FaceInPicture miller = new SceneObject("miller") { Position = stones.WorldBox.Center.AsVector3() }.Add<FaceInPicture>();
        miller.Size = new Vector2(40);
        CanvasGroup buttons = TestMap.Map.Menu.GetComponent<CanvasGroup>()!;

        buttons.Alpha = 0;
        map.Game.Seconds(1);
        Assert.True(stones.WorldBox.Overlaps(miller.Box));
        buttons.Alpha = 1;
        map.Game.Seconds(2);

        Assert.False(stones.WorldBox.Overlaps(miller.Box));
    }

    private static Rect FindView() =>
        TestMap.Map.TouchCameraControl.ViewFrom(RestingView.Near(TestMap.Map, MapController.GetLevelButton("12")!.Host.Position).AsVector2());

    [Fact]
    public void The_hero_looks_out_beside_the_leaves_while_another_level_is_shown()
    {
        using TestMap map = new();
        Reach(11);
        Screen.Resize(1366, 768);
        map.Open();
        map.Game.Seconds(1);

        EventDispatcher.Instance.Raise(new ScrollMapToTransformEvent { Transform = MapController.GetLevelButton("9")!.Host });
        map.Game.Seconds(0.1);

        Rect face = TestMap.Map.PlayerAvatar.Host.Find("head")!.GetComponent<SpriteRenderer>()!.Bounds;
        Assert.True(CameraUtils.CameraViewRect.Contains(face.Center));
        Assert.All(TestMap.Map.TopPanelController.Leaves, leaves =>
        {
            Corners corners = leaves.Rect!.WorldCorners();
            Assert.False(face.Overlaps(Rect.Between(corners.BottomLeft.AsVector2(), corners.TopRight.AsVector2())));
        });
    }

    [Fact]
    public void Once_John_has_called_from_over_the_river_the_next_level_is_seen_whole()
    {
        using TestMap map = new();
        Reach(10);
        FsmController.Instance.SetStateForNotLoadedObject(FsmStateJohn2.Hi);
        Screen.Resize(1366, 768);
        map.Open();
        while (!StoryVerbs.IsIn(FsmStateJohn2.TavinInTheWay))
        {
            map.Game.Until(static () => TestMap.Bubble is { IsShowAnimationCompleted: true });
            map.Game.Seconds(2);
            TestMap.Bubble!.PressBeside();
            map.Game.Seconds(1);
        }
        map.Game.Seconds(2);

        Assert.True(CameraUtils.IsRectInsideCameraViewport(Rect.Around(MapController.GetLevelButton("10")!.Host.Position.AsVector2(), new Vector2(90))));
    }

    [Fact]
    public void The_level_behind_John_carries_a_padlock_until_he_is_free()
    {
        using TestMap map = new();
        Reach(13);
        FsmController.Instance.SetStateForNotLoadedObject(FsmStateJohn2.TavinInTheWay);
        map.Open();
        SceneObject padlock = MapController.GetLevelButton("13")!.Padlock;
        Assert.True(padlock.IsActive);

        FsmController.Instance.SetStateForObject(FsmController.Instance.GetFsmObject("John2")!, new FsmState("John2", $"{FsmStateJohn2.Rebuilded}"));
        Assert.False(padlock.IsActive);
    }

    [Theory]
    [InlineData("Level (7)", 0.05)]
    [InlineData("Level (7)", 1)]
    [InlineData("Level (6)", 0.05)]
    [InlineData("Level (6)", 0.5)]
    [InlineData("BtnMiniMap", 0.2)]
    [InlineData("BtnMiniMap", 0.5)]
    public void Who_taps_on_while_his_reward_flies_need_not_tap_again(string name, double after)
    {
        using TestMap map = new();
        Reach(6);
        map.Win("6");
        // He reads what it is.
        map.Game.Seconds(2);
        map.Claim();
        map.Game.Seconds(after);
        map.Click(Scene.Find(name)!.Find<Button>()!);
        map.Game.Seconds(4);

        Assert.Equal(name == "BtnMiniMap" ? typeof(DialogMiniMap) : typeof(DialogLoadLevel), DialogsController.Instance.GetLastDialog()?.GetType());
    }

    /// <summary>The button stays bright, and he presses that, whether or not he listens. A click beside the window only ends the words.</summary>
    [Theory]
    [InlineData(0.3, true)]
    [InlineData(0.8, true)]
    [InlineData(1.5, true)]
    [InlineData(6, true)]
    [InlineData(1.5, false)]
    [InlineData(6, false)]
    public void Who_presses_play_while_Tavin_speaks_of_stages_begins_the_level(double after, bool isOnPlay)
    {
        using TestMap map = new();
        Screen.Resize(1366, 768);
        Reach(11);
        map.Open();
        map.Game.Seconds(2);
        DialogLoadLevel.CreateAndShow().SetLevel("8", 2);
        map.Game.Until(static () => Scene.Find<TextBober>() is { CurrentDialogState: DialogState.StartShowAnimation });
        map.Game.Seconds(after);
        new PlayerHand(map.Game).Click(isOnPlay ? Camera.Main.ToScreen(Scene.Find("ButtonPlay")!.Position) : new Vector2(60, 500));
        map.Game.Seconds(5);

        Assert.Equal(isOnPlay, ScenesManager.Instance.CurrentScene == Scenes.Game);
        Assert.Equal(isOnPlay ? null : typeof(DialogLoadLevel), DialogsController.Instance.GetLastDialog()?.GetType());
    }

    /// <summary>The window shows him the first stage, until Tavin has spoken of the second.</summary>
    [Fact]
    public void Who_has_come_for_a_second_stage_and_presses_play_before_Tavin_speaks_of_it_plays_that()
    {
        using TestMap map = new();
        Reach(11);
        map.Open();
        map.Game.Seconds(2);
        Vector2 play = Camera.Main.ToScreen(Scene.Find<PlayNextButton>()!.Host.Position);
        DialogLoadLevel.CreateAndShow().SetLevel("8", 2);
        map.Game.Seconds(0.4);
        new PlayerHand(map.Game).Click(play);
        map.Game.Seconds(4);

        Assert.Equal((Scenes.Game, 2), (ScenesManager.Instance.CurrentScene, GameManager.Instance.CurrentStage));
    }

    /// <summary>He knows what comes. A double click only opens the window.</summary>
    [Theory]
    [InlineData(0.25, false, true)]
    [InlineData(0.4, false, true)]
    [InlineData(0.7, true, true)]
    [InlineData(0.3, true, false)]
    public void Who_clicks_a_level_and_then_where_Play_comes_to_rest_plays(double after, bool isGreen, bool isMeant)
    {
        using TestMap map = new();
        Reach(7);
        map.Open();
        map.Game.Seconds(3);
        Vector2 play = Camera.Main.ToScreen(Scene.Find<PlayNextButton>()!.Host.Position);
        PlayerHand hand = new(map.Game);
        hand.Click(isGreen ? play : Camera.Main.ToScreen(MapController.GetLevelButton("7")!.Host.Position));
        map.Game.Seconds(after);
        hand.Click(play);
        map.Game.Seconds(4);

        Assert.Equal(isMeant, ScenesManager.Instance.CurrentScene == Scenes.Game);
    }

    [Fact]
    public void A_level_that_waits_for_coins_hops_until_it_opens()
    {
        using TestMap map = TakeRewardBeforeLevel7();
        LevelButton pin = MapController.GetLevelButton("7")!;
        float rest = pin.Pin.Host.LocalPosition.Y;
        new PlayerHand(map.Game).Click(Camera.Main.ToScreen(pin.Host.Position));
        int frames = 0;
        int still = 0;
        for (; DialogsController.Instance.GetLastDialog() is not DialogLoadLevel; frames++)
        {
            map.Game.Frame();
            still = pin.Pin.Host.LocalPosition.Y > rest ? 0 : still + 1;
            Assert.InRange(still, 0, 12);
        }
        Assert.True(frames > 20);
    }

    /// <summary>Its coins still fly, and the window of the next level waits for them.</summary>
    [Theory]
    [InlineData(0.15, true)]
    [InlineData(1, false)]
    public void Who_takes_a_reward_and_clicks_the_next_level_and_Play_at_once_plays(double after, bool isMeant)
    {
        using TestMap map = TakeRewardBeforeLevel7();
        PlayerHand hand = new(map.Game);
        hand.Click(Camera.Main.ToScreen(MapController.GetLevelButton("7")!.Host.Position));
        map.Game.Seconds(after);
        hand.Click(Camera.Main.ToScreen(Scene.Find<PlayNextButton>()!.Host.Position));
        map.Game.Seconds(6);

        Assert.Equal(isMeant, ScenesManager.Instance.CurrentScene == Scenes.Game);
    }

    /// <summary>It is to be seen while the level loads.</summary>
    [Fact]
    public void Who_taps_two_cells_of_the_field_that_is_still_built_up_has_laid_a_piece_on_each()
    {
        CellPoint[] cells = [new(0, 1), new(4, 1)];
        Vector2[] places = [];
        for (int visit = 0; visit < 2; visit++)
        {
            using TestMap map = new();
            Reach(3);
            map.Open();
            map.Game.Seconds(3);
            DialogLoadLevel.CreateAndShow().SetLevel("3", 1);
            map.Game.Seconds(2);
            map.Click(PlayedLevel.Find<DialogLoadLevel>().Host.FindAll<Button>().First(static button => button.Host.Name == "ButtonPlay"));
            map.Game.Until(static () => Scene.Find<UISceneTransitionGameBoard>() is not null);
            map.Game.Seconds(1);
            foreach (Vector2 place in places)
            {
                new PlayerHand(map.Game).Click(place);
                map.Game.Seconds(0.5);
            }
            map.Game.Seconds(6);
            places = [.. cells.Select(static cell => Camera.Main.ToScreen(new Vector3(PlayedLevel.Board.GameBoardRenderer!.GetCellWorldPositionInUnits(cell), 0)))];
            Assert.All(cells, cell => Assert.Equal(visit == 1, PlayedLevel.Board.GetPieceAtCell(cell) != PieceType.Free));
        }
    }

    /// <summary>He has clicked where he saw it, perhaps while the hero still walks.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Who_clicks_a_level_as_the_map_begins_to_glide_gets_there(bool isBusy)
    {
        using TestMap map = new();
        (SceneObject pin, Vector2 place) = FindLevel7(map);
        TestMap.Map.TouchCameraControl.ScrollToPositionInWorld(Camera.Main.Host.Position + new Vector3(0, 500, 0), true, 1, null, ZoomState.None, doNotForceZoom: true);
        map.Game.Seconds(0.2);
        Assert.True(Vector2.Distance(place, Camera.Main.ToScreen(pin.Position)) > 60);

        using (isBusy ? TestMap.Map.HoldInput() : null)
        {
            new PlayerHand(map.Game).Click(place);
            map.Game.Seconds(0.1);
            Assert.True(!isBusy || Tweens.IsRunning(MapController.GetLevelButton("7")!), "the level doesn't hop");
            map.Game.Seconds(0.9);
        }
        map.Game.Seconds(2);
        Assert.Equal("7", Assert.IsType<DialogLoadLevel>(DialogsController.Instance.GetLastDialog()).Level);
    }

    /// <summary>He has planned both clicks before the first.</summary>
    [Fact]
    public void Who_clicks_something_and_then_the_level_that_has_glided_away_meanwhile_gets_there()
    {
        using TestMap map = new();
        (SceneObject pin, Vector2 place) = FindLevel7(map);
        TestMap.Map.TouchCameraControl.ScrollToPositionInWorld(Camera.Main.Host.Position + new Vector3(0, 150, 0), true, 0.3f, null, ZoomState.None, doNotForceZoom: true);
        map.Game.Seconds(0.3);
        new PlayerHand(map.Game).Click(Screen.Size * new Vector2(0.1f, 0.45f));
        map.Game.Seconds(0.6);
        Assert.True(Vector2.Distance(place, Camera.Main.ToScreen(pin.Position)) > 60);
        new PlayerHand(map.Game).Click(place);
        map.Game.Seconds(2);

        Assert.Equal("7", Assert.IsType<DialogLoadLevel>(DialogsController.Instance.GetLastDialog()).Level);
    }

    /// <summary>Somebody leads the view to himself, and the hand comes down where the level has just been.</summary>
    [Theory]
    [InlineData(0.2)]
    [InlineData(0.4)]
    public void Who_clicks_the_next_level_as_a_speaker_leads_the_view_away_gets_there(double after)
    {
        using TestMap map = new();
        (SceneObject pin, Vector2 place) = FindLevel7(map);
        TestMap.Speak(Camera.Main.Host.Position + new Vector3(0, 900, 0));
        map.Game.Until(() => Vector2.Distance(place, Camera.Main.ToScreen(pin.Position)) > 5);
        map.Game.Seconds(after);
        Assert.True(Vector2.Distance(place, Camera.Main.ToScreen(pin.Position)) > 60);

        new PlayerHand(map.Game).Click(place);
        map.Game.Seconds(4);
        if (DialogRebuild.Open is not null)
        {
            map.Click(Scene.Find<PlayNextButton>()!);
            map.Game.Seconds(3);
        }
        Assert.Equal("7", Assert.IsType<DialogLoadLevel>(DialogsController.Instance.GetLastDialog()).Level);
    }

    /// <summary>He has read for a while. A tap on the land ends the words; one on a level is meant for that.</summary>
    [Theory]
    [InlineData("")]
    [InlineData("land")]
    [InlineData("5")]
    public void Who_taps_a_level_just_before_somebody_speaks_gets_there_afterwards(string end)
    {
        using TestMap map = new();
        Reach(6);
        map.Win("6");
        map.Game.Seconds(2);
        map.Claim();
        map.Game.Seconds(0.5);
        map.Click(MapController.GetLevelButton("7")!);
        TestMap.Speak();
        map.Game.Seconds(6);
        Assert.Null(DialogsController.Instance.GetLastDialog());

        if (end.Length == 0)
        {
            map.Click(Scene.Find<PlayNextButton>()!);
        }
        else if (end == "land")
        {
            new PlayerHand(map.Game).Click(Screen.Size * new Vector2(0.1f, 0.45f));
        }
        else
        {
            map.Click(MapController.GetLevelButton(end)!);
        }
        map.Game.Seconds(3);
        Assert.Equal(end == "5" ? "5" : "7", Assert.IsType<DialogLoadLevel>(DialogsController.Instance.GetLastDialog()).Level);
    }

    /// <summary>It is his anyway.</summary>
    [Fact]
    public void Who_taps_the_next_level_takes_what_the_last_one_has_paid_and_gets_there()
    {
        using TestMap map = new();
        Reach(6);
        map.Win("6");
        map.Game.Until(static () => TestMap.Bubble is { Def.Mode: DialogRebuildMode.Claim, IsShowAnimationCompleted: true });
        map.Game.Seconds(2);

        map.Click(MapController.GetLevelButton("7")!);
        map.Game.Seconds(6);

        Assert.Equal("7", Assert.IsType<DialogLoadLevel>(DialogsController.Instance.GetLastDialog()).Level);
        Assert.False(TestMap.Map.IsClaimOpen);
    }

    /// <summary>If he can have seen the words come, they go as soon as he can have read them.</summary>
    [Theory]
    [InlineData(0.1, false)]
    [InlineData(0.8, true)]
    public void Who_taps_a_level_before_he_can_have_read_new_words_gets_there_afterwards(double after, bool areSeen)
    {
        using TestMap map = ListenBeforeLevel7();
        map.Game.Seconds(after);
        map.Click(MapController.GetLevelButton("7")!);
        map.Game.Seconds(6);
        Assert.Equal(areSeen, DialogRebuild.Open is null);

        if (!areSeen)
        {
            map.Click(Scene.Find<PlayNextButton>()!);
            map.Game.Seconds(3);
        }
        Assert.Equal("7", Assert.IsType<DialogLoadLevel>(DialogsController.Instance.GetLastDialog()).Level);
    }

    /// <summary>The word on the green button has only just changed, and the press has to wait as well.</summary>
    [Fact]
    public void Who_taps_a_level_and_then_hurries_the_speaker_gets_there()
    {
        using TestMap map = new();
        Reach(7);
        map.Open();
        PlayNextButton green = Scene.Find<PlayNextButton>()!;
        map.Game.Until(() => green is { IsShown: true, Goal.Number: "7" });
        map.Game.Seconds(3);
        TestMap.Speak();
        map.Game.Seconds(0.1);
        map.Click(MapController.GetLevelButton("7")!);
        map.Game.Until(() => green is { IsShown: true, Goal: null });
        map.Game.Seconds(0.35);
        map.Click(green);
        Assert.IsType<TapOnWayOn>(EarlyTap.Waiting);
        map.Game.Seconds(6);

        Assert.Equal("7", Assert.IsType<DialogLoadLevel>(DialogsController.Instance.GetLastDialog()).Level);
    }

    /// <summary>Meanwhile another level has become the next one, or he has listened to somebody else for long.</summary>
    [Theory]
    [InlineData(false, 1, 2, "6")]
    [InlineData(true, 1, 2, null)]
    [InlineData(false, 2, 2, "6")]
    [InlineData(false, 2, 15, null)]
    public void An_old_level_that_was_tapped_long_ago_stays_closed(bool hasGoneOn, int speeches, float secondsToListen, string? opened)
    {
        using TestMap map = ListenBeforeLevel7();
        map.Game.Seconds(0.1);
        map.Click(MapController.GetLevelButton("6")!);
        map.Game.Seconds(2);
        if (hasGoneOn)
        {
            LevelsController.Instance.SetStageCompleted("7", 1, 0);
            MapController.GetLevelButton("8")!.Init();
            Assert.Equal("8", WayOn.NextLevel()?.Number);
        }

        for (int i = 0; i < speeches; i++)
        {
            map.Click(Scene.Find<PlayNextButton>()!);
            map.Game.Until(static () => DialogRebuild.Open is null);
            if (i + 1 < speeches)
            {
                TestMap.Speak();
                map.Game.Seconds(secondsToListen);
            }
        }
        map.Game.Seconds(3);

        Assert.Equal(opened, (DialogsController.Instance.GetLastDialog() as DialogLoadLevel)?.Level);
    }

    /// <summary>The window has just come to rest, a little farther on.</summary>
    [Theory]
    [InlineData(0.1, true)]
    [InlineData(0.7, false)]
    public void Who_clicks_where_he_has_just_seen_Play_plays(double after, bool isMeant)
    {
        using TestMap map = new();
        Reach(7);
        map.Open();
        map.Game.Seconds(3);
        map.Click(MapController.GetLevelButton("7")!);
        List<Vector2> way = [];
        map.Game.Until(() =>
        {
            if (Scene.FindAll<Button>().FirstOrDefault(static button => button.Host.Name == "ButtonPlay") is { } play)
            {
                way.Add(Camera.Main.ToScreen(play.Host.Position));
            }
            return DialogsController.Instance.GetLastDialog() is DialogLoadLevel { CurrentDialogState: DialogState.Displayed };
        });
        map.Game.Seconds(after);
        new PlayerHand(map.Game).Click(way.TakeLast(20).MaxBy(place => Vector2.Distance(place, way[^1])));
        map.Game.Seconds(4);

        Assert.Equal(isMeant, ScenesManager.Instance.CurrentScene == Scenes.Game);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Who_taps_a_level_under_words_and_then_something_else_goes_there_no_more(bool isElse)
    {
        using TestMap map = ListenBeforeLevel7();
        map.Game.Seconds(0.1);
        map.Click(MapController.GetLevelButton("7")!);
        map.Game.Seconds(2);
        if (isElse)
        {
            map.Click(Scene.FindAll<Control>().First(static one => one.Host.Path.Contains("openTogle", StringComparison.Ordinal)));
            map.Game.Seconds(1);
        }
        if (DialogRebuild.Open is not null)
        {
            map.Click(Scene.Find<PlayNextButton>()!);
        }
        map.Game.Seconds(3);

        Assert.Equal(isElse, DialogsController.Instance.GetLastDialog() is not DialogLoadLevel);
    }

    /// <summary>That has only led to more words.</summary>
    [Fact]
    public void A_level_that_was_tapped_to_end_a_speech_opens_after_the_next_one()
    {
        using TestMap map = ListenBeforeLevel7();
        map.Game.Seconds(2);
        map.Click(MapController.GetLevelButton("7")!);
        map.Game.Until(static () => DialogRebuild.Open is null);
        TextBober.CreateAndShow("We need cloth for that.");
        map.Game.Seconds(3);
        Assert.Null(Scene.Find<DialogLoadLevel>());

        new Mouse(map.Game).Click(Screen.Size * new Vector2(0.5f, 0.9f));
        map.Game.Seconds(3);

        Assert.Equal("7", Assert.IsType<DialogLoadLevel>(DialogsController.Instance.GetLastDialog()).Level);
    }

    [Fact]
    public void Who_taps_a_level_just_as_somebody_begins_to_speak_reads_that_before_it_opens()
    {
        using TestMap map = ListenBeforeLevel7();
        map.Game.Seconds(0.6);
        new PlayerHand(map.Game).Click(Camera.Main.ToScreen(MapController.GetLevelButton("7")!.Host.Position));
        map.Game.Seconds(2);
        Assert.NotNull(DialogRebuild.Open);

        map.Game.Until(static () => DialogsController.Instance.GetLastDialog() is DialogLoadLevel { Level: "7" }, atMost: 6);
    }

    [Fact]
    public void Who_taps_the_level_that_an_arrow_shows_gets_there_at_once()
    {
        using TestMap map = new();
        Reach(7);
        map.Open();
        map.Game.Seconds(2);
        LevelButton pin = MapController.GetLevelButton("7")!;
        TestMap.Speak(TestMap.Map.PlayerAvatar.Host.Position + new Vector3(200, 200, 0));
        TutorialArrow.ShowBeside(pin.Stone, new Vector2(18, -18), pin.Host);
        map.Game.Seconds(0.35);
        map.Click(pin);
        map.Game.Seconds(2);

        Assert.Equal("7", Assert.IsType<DialogLoadLevel>(DialogsController.Instance.GetLastDialog()).Level);
    }

    /// <summary>He goes on while the window or the words that he has closed still leave. A drag that begins then moves the map as soon as it can.</summary>
    [Theory]
    [InlineData(true, 0.1)]
    [InlineData(true, 0.5)]
    [InlineData(false, 0.1)]
    public void Who_closes_something_need_not_wait_for_the_map(bool isWindow, double after)
    {
        using TestMap map = new();
        Reach(6);
        map.Open();
        map.Game.Seconds(2);
        Close();
        map.Click(MapController.GetLevelButton("5")!);
        map.Game.Seconds(2);
        Assert.Equal(typeof(DialogLoadLevel), DialogsController.Instance.GetLastDialog()?.GetType());

        map.Click(((DialogLoadLevel)DialogsController.Instance.GetLastDialog()!).GetCloseButton()!);
        map.Game.Seconds(2);
        Close();
        map.Click(Scene.Find("openTogle")!.GetComponent<Toggle>()!);
        map.Game.Seconds(2);
        Assert.True(TestMap.Map.TopPanelController.CloseTogle.Host.Active);

        Close();
        Vector3 view = Camera.Main.Host.Position;
        PlayerHand hand = new(map.Game);
        Vector2 land = Screen.Size * new Vector2(0.7f, 0.6f);
        hand.Press(land);
        for (int way = 1; way <= 60; way++)
        {
            hand.Move(land - new Vector2(0, 4 * way));
        }
        hand.Release();
        Assert.True(Camera.Main.Host.Position.Y > view.Y + 50);

        void Close()
        {
            if (isWindow)
            {
                DialogMessageBox box = StandardDialogsFactory.ShowWithTitleMessageAndOk("Closed", "Not yet.");
                map.Game.Seconds(2);
                map.Click(box.Host.FindAll<Button>().Last());
            }
            else
            {
                TestMap.Speak(TestMap.Map.TouchCameraControl.Host.Position);
                map.Game.Seconds(2);
                map.Click(TestMap.Bubble!.Title);
            }
            map.Game.Seconds(after);
        }
    }

    [Fact]
    public void Who_taps_a_level_just_before_the_view_is_led_elsewhere_still_opens_it()
    {
        using TestMap map = new();
        Reach(6);
        map.Open();
        map.Game.Seconds(2);
        DialogMessageBox box = StandardDialogsFactory.ShowWithTitleMessageAndOk("Later", "First this one.", static () => WayOn.ScrollTo(MapController.GetLevelButton("16")!.Host));
        map.Game.Seconds(2);
        map.Click(box.Host.FindAll<Button>().Last());
        map.Game.Seconds(0.15);
        map.Click(MapController.GetLevelButton("5")!);
        map.Game.Seconds(4);

        Assert.Equal("5", Assert.IsType<DialogLoadLevel>(DialogsController.Instance.GetLastDialog()).Level);
    }

    [Fact]
    public void A_side_road_that_lights_up_is_shown_at_once_and_stays_in_view()
    {
        using TestMap map = new();
        Reach(40);
        map.Open();
        map.Game.Seconds(2);

        EventDispatcher.Instance.Raise(new BulbLevelButtonEvent { Level = "1", ScrollMapToLevel = true, AnimatedScroll = true });
        Assert.False(IsSeen());
        map.Game.Seconds(1.2);
        Assert.True(IsSeen());
        map.Game.Seconds(5);
        Assert.True(IsSeen());

        static bool IsSeen() => CameraUtils.CameraViewRect.Contains(MapController.GetLevelButton("1")!.Host.Position.AsVector2());
    }

    /// <summary>A house lacks stones. Its card tells where there are some, and its button leads there.</summary>
    [Theory]
    [InlineData("speaks", -0.5)]
    [InlineData("speaks", 0.8)]
    [InlineData("lights", -0.2)]
    [InlineData("lights", 0.3)]
    [InlineData("lights", 0.6)]
    [InlineData("lights", 1.3)]
    public void Who_asks_the_way_to_a_level_is_led_there_although_the_story_goes_on(string story, double after)
    {
        using TestMap map = new();
        AskForStones(map, out DialogRebuild card);
        if (after < 0)
        {
            GoOn();
            map.Game.Seconds(-after);
        }
        card.Answer();
        if (after > 0)
        {
            map.Game.Seconds(after);
            GoOn();
        }
        map.Game.Seconds(3);
        if (story == "speaks")
        {
            Assert.True(CameraUtils.CameraViewRect.Encloses(DialogRebuild.Open!.Board));
            DialogRebuild.Open.PressBeside();
            map.Game.Seconds(3);
        }

        Assert.Equal((true, "Play 1"), (IsInView("1"), Scene.Find<PlayNextButton>()!.Label.Value));

        void GoOn()
        {
            if (story == "lights")
            {
                EventDispatcher.Instance.Raise(new HighlightFsmObjectsCurrentLevelsEvent { Animated = true });
                return;
            }
            TestMap.Speak();
        }
    }

    [Fact]
    public void Who_asks_for_another_way_is_led_there_instead()
    {
        using TestMap map = new();
        AskForStones(map, out DialogRebuild card);
        card.Answer();
        map.Game.Seconds(3);
        Assert.False(IsInView("14"));

        FsmController.Instance.GetFsmObject("Well")!.GetComponent<MapFsmObject>()!.ShowNeeds(null);
        map.Game.Seconds(3);

        Assert.Equal((true, "Play 14"), (IsInView("14"), Scene.Find<PlayNextButton>()!.Label.Value));
    }

    [Fact]
    public void Who_asks_the_way_to_a_level_first_sees_the_scene_that_follows_a_speech()
    {
        using TestMap map = new();
        AskForStones(map, out DialogRebuild card);
        card.Answer();
        map.Game.Seconds(0.4);
        using (TestMap.Map.HoldInput())
        {
            map.Game.Seconds(3);
            Assert.False(IsInView("1"));
        }
        map.Game.Seconds(2);
        Assert.True(IsInView("1"));
    }

    private static bool IsInView(string level) => CameraUtils.CameraViewRect.Contains(MapController.GetLevelButton(level)!.Host.Position.AsVector2());

    /// <summary>The washerwoman waits for level 14, and lights it.</summary>
    private static void AskForStones(TestMap map, out DialogRebuild card)
    {
        Config.UserManager.Instance.SetValue(UMFields.MAP_IS_INTRO_COMPLETED, true);
        Config.UserManager.Instance.SetValue(UMFields.IS_TUTORIAL_STAGE_COMPLETED, true);
        FsmController.Instance.SetStateForNotLoadedObject(FsmStateWell.WaitForQuest);
        Reach(14);
        map.Open();
        map.Game.Seconds(2);
        Scene.FindAll<BuildingPanel>().First(static house => house.LacksStones).MendOrAsk();
        map.Game.Seconds(2);
        card = DialogRebuild.Open!;
    }

    /// <summary>The next level, and the pixel at which it is seen.</summary>
    private static (SceneObject Pin, Vector2 Pixel) FindLevel7(TestMap map)
    {
        Reach(7);
        map.Open();
        map.Game.Seconds(3);
        SceneObject pin = MapController.GetLevelButton("7")!.Pin.Host;
        return (pin, Camera.Main.ToScreen(pin.Position));
    }

    /// <summary>Somebody begins to speak beside the hero.</summary>
    private static TestMap ListenBeforeLevel7()
    {
        TestMap map = new();
        Reach(7);
        map.Open();
        map.Game.Seconds(2);
        TestMap.Speak(TestMap.Map.PlayerAvatar.Host.Position + new Vector3(200, 200, 0));
        return map;
    }

    /// <summary>It still flies.</summary>
    private static TestMap TakeRewardBeforeLevel7()
    {
        TestMap map = new();
        Reach(6);
        map.Win("6");
        map.Claim();
        map.Game.Seconds(0.2);
        return map;
    }

    /// <summary>All levels before this one are won, and the hero stands at it.</summary>
    private static void Reach(int next, string land = "")
    {
        for (int level = 1; level < next; level++)
        {
            LevelsController.Instance.SetStageCompleted($"{land}{level}", 1, 0);
        }
        Config.UserManager.Instance.SetValue(UMFields.CURRENT_MAP_AVATAR_POSITION(), $"{land}{next}");
    }
}
