namespace TavinWendle.Tests.Map.Buildings;

public class HouseTests
{
    [Fact]
    public void Stones_rebuild_a_house_which_gives_its_coins_once()
    {
        using TestMap map = new();
        Begin(map, stones: 0);
        BuildingController house = House("6");
        BuildingPanel panel = house.BuildingPanel!;
        map.Picture("house-0");
        Assert.True(panel.Host.IsActive);
        Assert.False(panel.ButtonBuild.Host.IsActive);
        Assert.Equal(("0", "/1"), (panel.TextCurrentValue.Value, panel.TextMaxValue.Value));

        CurrencyHelper.AddReward(CurrencyType.SpecialStone, 2, "test", isUseFallback: false);
        Assert.Equal(("0", false), (panel.TextCurrentValue.Value, panel.ButtonBuild.Host.IsActive));
        CurrencyHelper.CountUp(CurrencyType.SpecialStone, 2, seconds: 0);
        map.Game.Seconds(0.5);
        map.Picture("house-1");
        map.Click(panel.ButtonBuild);
        map.Game.Seconds(0.4);
        map.Picture("house-2");
        Assert.Equal((2, 1, house.Desc.GetBuildingLevel().Elements[0].Path, true), (house.Desc.State, TestMap.Stones, Look(house), panel.Host.IsActive));
        map.Game.Until(static () => Scene.Find<FlyToMovingTagret>() is null);
        map.Game.Seconds(0.6);
        map.Picture("house-3");
        map.Click(panel.ButtonBuild);
        Assert.Equal((3, 0), (house.Desc.State, TestMap.Stones));
        Assert.False(panel.Host.IsActive);
        map.Game.Seconds(0.6);
        map.Picture("house-4");

        // Ended before anybody took the coins.
        using TestMap next = new(map.Disk());
        next.Game.Seconds(1);
        next.Game.Seconds(5);
        next.Picture("house-5");
        int coins = CurrencyHelper.GetResourceAmount(CurrencyType.Coin);
        Assert.Equal(3, House("6").Desc.State);
        BuildingCoinsReward reward = Scene.Find<BuildingCoinsReward>()!;
        next.Click(reward.Button);
        next.Game.Seconds(0.3);
        next.Picture("house-6");
        next.Game.Seconds(5);
        Assert.Equal(coins + 30, CurrencyHelper.GetResourceAmount(CurrencyType.Coin));
        Assert.Null(Scene.Find<BuildingCoinsReward>());

        next.Open();
        next.Game.Seconds(1);
        Assert.Null(Scene.Find<BuildingCoinsReward>());
    }

    /// <summary>Also if one or two have something to say first, or more whom he hurries. Who has listened to three no longer expects it.</summary>
    [Theory]
    [InlineData(0.05)]
    [InlineData(0.5)]
    [InlineData(0.5, 1)]
    [InlineData(0.5, 2)]
    [InlineData(0.5, 3)]
    [InlineData(0.5, 3, 1.5)]
    public void Who_taps_a_house_while_its_stone_still_flies_mends_it(double after, int speeches = 0, double secondsEach = 5)
    {
        using TestMap map = new();
        int before = TapHouseWhileItsStoneFlies(map, after);
        for (int i = 0; i < speeches; i++)
        {
            TestMap.Speak();
            map.Game.Seconds(secondsEach);
            Assert.Equal(before, House("6").Desc.State);
            map.Click(Scene.Find<PlayNextButton>()!);
            map.Game.Until(static () => DialogRebuild.Open is null);
        }
        map.Game.Seconds(4);

        Assert.Equal(speeches < 3 || secondsEach < 5 ? before + 1 : before, House("6").Desc.State);
    }

    /// <summary>His second tap on it ends the words, and he doesn't wait for the hammer.</summary>
    [Fact]
    public void Who_taps_a_house_before_and_after_words_and_then_a_level_gets_both()
    {
        using TestMap map = new();
        int before = TapHouseWhileItsStoneFlies(map, 0.5);
        TestMap.Speak();
        map.Game.Seconds(4);
        new PlayerHand(map.Game).Click(Camera.Main.ToScreen(House("6").BuildingPanel!.ButtonBuild.Host.Position));
        map.Game.Seconds(0.4);
        map.Click(WayOn.NextLevel()!);
        map.Game.Seconds(8);

        Assert.Equal((before + 1, true), (House("6").Desc.State, DialogsController.Instance.GetLastDialog() is DialogLoadLevel));
    }

    [Theory]
    [InlineData(0.05, 0.5)]
    [InlineData(0.5, 0.2)]
    public void Who_taps_a_house_while_its_stone_still_flies_and_then_the_smith_mends_it(double after, double pause)
    {
        using TestMap map = new();
        int before = TapHouseWhileItsStoneFlies(map, after);
        map.Game.Seconds(pause);
        new Mouse(map.Game).Click(Rect.Around(Scene.Find<BlacksmithLogic>()!.Host.FindAll<SpriteRenderer>().Select(static one => one.Bounds)).Center.AsVector3(), "the smith");
        map.Game.Seconds(6);

        Assert.Equal(before + 1, House("6").Desc.State);
    }

    /// <summary>The hero has just arrived, and nothing has hidden the house meanwhile.</summary>
    [Theory]
    [InlineData(0.05)]
    [InlineData(0.3)]
    public void Who_taps_a_house_as_soon_as_the_map_is_quiet_again_mends_it(double after)
    {
        using TestMap map = new();
        Begin(map, stones: 0);
        int before = House("6").Desc.State;
        map.Win("1", stage: 2);
        map.Game.Seconds(2);
        map.Claim();
        map.Game.Until(static () => House("6").BuildingPanel is { IsReady: true } && InputController.Instance.InputEnabled);
        map.Game.Seconds(after);

        new Mouse(map.Game).Click(House("6").Boxes[0].Center.AsVector3() + new Vector3(-30, 40, 0), "the roof");
        map.Game.Seconds(2);

        Assert.Equal(before + 1, House("6").Desc.State);
    }

    [Fact]
    public void The_green_button_mends_a_house_as_long_as_it_can_be_paid()
    {
        using TestMap map = new();
        Begin(map, stones: 2);
        PlayNextButton play = Scene.Find<PlayNextButton>()!;
        TestMap.Map.TouchCameraControl.ScrollToPositionInWorld(new Vector3(0, 900, 0), false, 0, null, ZoomState.None, doNotForceZoom: true);
        foreach (int state in (int[])[2, 3])
        {
            Assert.Equal("Mend it", play.Label.Value);
            map.Click(play);
            // Once more, out of impatience.
            map.Game.Seconds(0.2);
            new Mouse(map.Game).Click(Camera.Main.ToScreen(play.Host.Position));
            map.Game.Seconds(1);
            map.Picture($"house-led-{state}");
            Assert.Equal((state, 3 - state), (House("6").Desc.State, TestMap.Stones));
            Assert.True(CameraUtils.CameraViewRect.Contains(House("6").Host.Position.AsVector2()));
            map.Game.Seconds(5);
        }
        Assert.Null(Scene.Find<DialogLoadLevel>());
        Assert.Equal("Play 3", play.Label.Value);
    }

    /// <summary>He only wants the speaker to go on. Where he has tapped lies "Mend it" by then.</summary>
    [Theory]
    [InlineData(0.9, 2)]
    [InlineData(2.5, 1)]
    public void Who_goes_on_tapping_pays_for_no_house_unread(double after, int left)
    {
        using TestMap map = new();
        Begin(map, stones: 2);
        TestMap.Speak();
        map.Game.Seconds(3);
        PlayNextButton green = Scene.Find<PlayNextButton>()!;

        map.Click(green);
        map.Game.Seconds(after);
        Assert.Equal("Mend it", green.Label.Value);
        map.Click(green);
        map.Game.Seconds(3);

        Assert.Equal(left, TestMap.Stones);
    }

    /// <summary>He has read the word before.</summary>
    [Theory]
    [InlineData(0.1)]
    [InlineData(0.4)]
    [InlineData(0.7)]
    [InlineData(0.9)]
    public void Who_closes_a_window_and_presses_the_green_button_mends_one_step(double after)
    {
        using TestMap map = new();
        Begin(map, stones: 2);
        PlayNextButton play = Scene.Find<PlayNextButton>()!;
        Assert.Equal("Mend it", play.Label.Value);
        Vector2 green = Camera.Main.ToScreen(play.Host.Position);
        DialogMessageBox box = StandardDialogsFactory.ShowWithTitleMessageAndOk("Closed", "Not yet.");
        map.Game.Seconds(3);
        map.Click(box.Host.FindAll<Button>().Last());
        map.Game.Seconds(after);
        new Mouse(map.Game).Click(green);
        map.Game.Seconds(3);

        Assert.Equal((2, 1), (House("6").Desc.State, TestMap.Stones));
    }

    [Fact]
    public void Whoever_taps_on_while_a_house_is_mended_opens_no_old_level()
    {
        using TestMap map = new();
        Begin(map, stones: 1);
        PlayNextButton play = Scene.Find<PlayNextButton>()!;
        map.Click(play);
        map.Game.Until(static () => House("6").IsBeingMended && InputController.Instance.InputEnabled);
        SceneObject old = MapController.GetLevelButton("2")!.Host;
        TestMap.Map.TouchCameraControl.ScrollToPositionInWorld(Camera.Main.Host.Position + old.Position - play.Host.Position, false, 0, null, ZoomState.None, doNotForceZoom: true);
        map.Game.Seconds(0.5);
        map.Picture("house-old-level");
        Assert.True(House("6").IsBeingMended);

        new Mouse(map.Game).Click(Camera.Main.ToScreen(play.Host.Position));
        map.Game.Seconds(2);
        Assert.Null(Scene.Find<DialogLoadLevel>());
    }

    [Fact]
    public void A_house_at_the_edge_of_the_view_comes_into_it_before_its_fireworks()
    {
        const float Aside = 200;
        using TestMap map = new();
        Begin(map, stones: 1);
        TestMap.Map.TouchCameraControl.ScrollToPositionInWorld(House("6").Host.Position + new Vector3(Aside, 0, 0), false, 0, null, ZoomState.None, doNotForceZoom: true);
        map.Game.Seconds(0.5);
        Assert.False(House("6").IsInView);

        map.Click(House("6").BuildingPanel!.ButtonBuild);
        map.Game.Seconds(1);

        Assert.Equal((0, true, true), (TestMap.Stones, House("6").IsBeingMended, House("6").IsInView));
    }

    /// <summary>The player sees its price before him, and the stones are few.</summary>
    [Fact]
    public void The_green_button_mends_the_house_that_the_player_sees_and_has_begun()
    {
        using TestMap map = new();
        CheatSheetLevelsController.ForceUnlockLevel("22");
        Begin(map, stones: 9);
        string[] ready = [.. Config.MapManager.Instance.Buildings.Where(static house => house.BuildingPanel!.IsReady).Select(static house => house.Guid)];
        Config.UserManager.Instance.SetValue($"Levels/World_1/Buildings/Building_{ready[^1]}/Setting", 2);
        map.Open();
        map.Game.Seconds(4);
        TestMap.Map.TouchCameraControl.ScrollToPositionInWorld(House(ready[^1]).Host.Position, false, 0, null, ZoomState.None, doNotForceZoom: true);

        new WorkToPay().Way()!.Go();
        map.Game.Seconds(4);

        Assert.True(ready.Length > 1);
        Assert.Equal(3, House(ready[^1]).Desc.State);
    }

    [Fact]
    public void Whoever_changes_the_language_while_a_builder_speaks_reads_the_new_one_everywhere()
    {
        using TestMap map = new();
        CheatSheetLevelsController.ForceUnlockLevel("22");
        OpenAndAsk();
        Localizator.Instance.CurrentLanguage = "de-DE";
        map.Game.Seconds(2);
        string[] changed = ReadAll();

        OpenAndAsk();
        Assert.Empty(changed.Except(ReadAll()));

        void OpenAndAsk()
        {
            map.Open();
            map.Game.Seconds(6);
            Scene.FindAll<BuildingPanel>().First(static panel => panel.LacksStones).MendOrAsk();
            map.Game.Seconds(2);
        }

        // What is out of sight finds its words when it comes back.
        static string[] ReadAll() => [.. Scene.FindAll<Text>().Where(static text => text.Host.FindParent<CanvasGroup>() is not { Alpha: 0 })
            .Select(static text => text.Value).Where(static words => words.Any(char.IsLetter))];
    }

    [Fact]
    public void The_hammer_of_a_house_is_faint_until_it_can_be_used()
    {
        using TestMap map = new();
        Begin(map, stones: 1);
        CanvasGroup light = House("6").BuildingPanel!.ButtonBuild.GetComponent<CanvasGroup>()!;
        using (TestMap.Map.HoldInput())
        {
            map.Game.Seconds(0.5);
            Assert.InRange(light.Alpha, 0.2f, 0.6f);
        }
        map.Game.Seconds(0.5);
        Assert.Equal(1, light.Alpha);
    }

    /// <summary>It comes by itself after a story, and its coins hold the map up.</summary>
    [Theory]
    [InlineData(false, false)]
    [InlineData(false, true)]
    [InlineData(true, false)]
    public void A_chest_only_puts_off_the_house_that_was_tapped_before_it_can_be_seen_or_while_its_coins_fly(bool isOpen, bool isComing)
    {
        using TestMap map = new();
        Begin(map, stones: 1);
        Mouse mouse = new(map.Game);
        Vector3 house = House("6").BuildingPanel!.ButtonBuild.Host.Position;
        if (!isOpen && !isComing)
        {
            using (TestMap.Map.HoldInput())
            {
                mouse.Click(house, "the hammer");
                map.Game.Seconds(0.05);
                Assert.NotEqual(Vector3.One, House("6").BuildingPanel!.ButtonBuild.Host.Scale);
                DialogQuestReward.CreateAndShow(new Price(CurrencyType.Coin, 8), null, isMain: false, delay: 0);
            }
        }
        else
        {
            DialogQuestReward.CreateAndShow(new Price(CurrencyType.Coin, 8), null, isMain: false, delay: 0);
        }
        if (isComing)
        {
            map.Game.Seconds(0.1);
            mouse.Click(house, "the hammer");
        }
        map.Game.Until(static () => Scene.Find<DialogQuestReward>() is { CurrentDialogState: DialogState.Displayed });
        map.Game.Seconds(1);
        Assert.Equal(1, TestMap.Stones);
        mouse.Click(Screen.Size / 2);
        if (isOpen)
        {
            map.Game.Seconds(1);
            mouse.Click(house, "the hammer");
            map.Game.Until(static () => DialogsController.Instance.GetCountDialogs() == 0);
            // The hero goes on to the next level.
            using (TestMap.Map.HoldInput())
            {
                map.Game.Seconds(1.5);
            }
        }
        map.Game.Seconds(6);

        Assert.Equal((0, 0), (TestMap.Stones, DialogsController.Instance.GetCountDialogs()));
    }

    /// <summary>A task's chest, for instance.</summary>
    [Fact]
    public void A_window_that_opens_on_the_way_to_a_house_only_puts_the_mending_off()
    {
        using TestMap map = new();
        Begin(map, stones: 1);
        TestMap.Map.TouchCameraControl.ScrollToPositionInWorld(new Vector3(0, 900, 0), false, 0, null, ZoomState.None, doNotForceZoom: true);
        map.Click(Scene.Find<PlayNextButton>()!);
        map.Game.Seconds(0.2);
        DialogMessageBox window = StandardDialogsFactory.ShowWithTitleMessageAndOk("", "");
        map.Game.Seconds(3);
        Assert.Equal(1, TestMap.Stones);

        window.CloseDialog();
        map.Game.Seconds(2);
        Assert.Equal(0, TestMap.Stones);
    }

    [Theory]
    [InlineData(0.5f, 0.5f, false)]
    [InlineData(0.1f, 0.9f, false)]
    [InlineData(0.9f, 0.1f, true)]
    [InlineData(0.5f, 0.8f, true)]
    public void A_tap_anywhere_on_a_half_built_house_mends_it(float x, float y, bool isLater)
    {
        using TestMap map = new();
        Begin(map, stones: 2);
        map.Click(Scene.Find<PlayNextButton>()!);
        map.Game.Seconds(5);
        Rect frame = House("6").Host.Find("Images")!.Find<SpriteRenderer>()!.Bounds;
        if (isLater)
        {
            map.Open();
            map.Game.Seconds(4);
        }

        Vector3 place = new(frame.X + (x * frame.Width), frame.Y + (y * frame.Height), 0);
        SceneObject? under = Mouse.Find(place);
        new Mouse(map.Game).Click(place, "the frame");

        Assert.True((House("6").Desc.State, TestMap.Stones) == (3, 0), $"{under?.Path} takes the tap");
    }

    /// <summary>On bare ground the second click would show the whole land.</summary>
    [Fact]
    public void A_double_click_on_a_house_mends_it_and_leaves_the_view()
    {
        using TestMap map = new();
        Begin(map, stones: 1);
        float size = Camera.Main.Size;
        Vector2 roof = Camera.Main.ToScreen(House("6").Boxes[0].Center.AsVector3() + new Vector3(-30, 40, 0));
        PlayerHand hand = new(map.Game) { IsQuick = true };
        hand.Click(roof);
        hand.Rest(0.05);
        hand.Click(roof);
        map.Game.Seconds(1.5);

        Assert.Equal((0, size), (TestMap.Stones, Camera.Main.Size));
    }

    [Fact]
    public void Houses_wait_for_their_level_and_bear_damaged_progress()
    {
        using TestMap map = new();
        Begin(map, stones: 9);
        Assert.All(Config.MapManager.Instance.Buildings, static house => Assert.NotNull(LevelsController.Instance.GetLevelById(house.Desc.UnlockLevel)));
        Assert.Equal(["6"], Config.MapManager.Instance.Buildings.FindAll(static house => house.BuildingPanel!.Host.IsActive).ConvertAll(static house => house.Guid));
        House("2").OnClickLevelUp(autoUpdate: false);
        map.Game.Seconds(1);

        Config.UserManager.Instance.SetValue("Levels/World_1/Buildings/Building_6/Setting", 7);
        map.Open();
        map.Game.Seconds(1);

        Assert.Equal((3, 1), (House("6").Desc.State, House("2").Desc.State));
    }

    /// <summary>The houses of Northbell stand close below the road, those of Millbrook between its bends.</summary>
    [Theory]
    [InlineData(Scenes.MapWorld7, "w7-20", 0)]
    [InlineData(Scenes.MapWorld7, "w7-45", 9)]
    [InlineData(Scenes.MapEngland, "45", 9)]
    public void No_price_and_no_hammer_covers_a_level(Scenes land, string level, int stones)
    {
        using TestMap map = new(map: land);
        Config.UserManager.Instance.SetValue(UMFields.MAP_IS_INTRO_COMPLETED, true);
        CheatSheetLevelsController.ForceUnlockLevel(level);
        CurrencyHelper.AddResource(CurrencyType.SpecialStone, stones, "test", true);
        map.Open();
        map.Game.Seconds(1);

        BuildingPanel[] panels = [.. Scene.FindAll<BuildingPanel>().Where(static panel => panel.Host.IsActive)];
        Rect[] pins = [.. Sights.Of(SightKind.Levels).Where(static pin => pin.Thing.Active).Select(static pin => pin.Box)];
        Assert.NotEmpty(panels);
        Assert.All(panels, panel =>
        {
            Assert.Equal(stones > 0, panel.IsReady);
            Assert.DoesNotContain(pins, Rect.Around(panel.Host.Position.AsVector2(), new Vector2(150, 88)).Overlaps);
            Assert.DoesNotContain(pins, pin => panel.IsReady && Rect.Around(panel.ButtonBuild.Host.Position.AsVector2(), new Vector2(72)).Overlaps(pin));
        });
    }

    /// <summary>The ruins of Clinkstone stand close together, and there is no room for all their prices side by side.</summary>
    [Fact]
    public void Each_price_points_at_its_own_house()
    {
        using TestMap map = new(map: Scenes.MapWorld5);
        CheatSheetLevelsController.ForceUnlockLevel("w5-45");
        CurrencyHelper.AddResource(CurrencyType.SpecialStone, 9, "test", true);
        map.Open();
        map.Game.Seconds(4);

        Assert.All(Config.MapManager.Instance.Buildings, static house =>
        {
            Rect pointer = house.BuildingPanel!.Pointer.Rect!.WorldBox;
            Assert.Contains(house.Boxes, box => box.Contains(new Vector2(pointer.Center.X, pointer.Y)));
        });
    }

    /// <summary>In these lands one stands right below the upper edge.</summary>
    [Theory]
    [InlineData(Scenes.MapFrance, "w2-45", 552, 880)]
    [InlineData(Scenes.MapWorld3, "w3-45", 1366, 768)]
    public void What_a_house_lacks_is_told_beside_it_and_in_view(Scenes land, string level, int width, int height)
    {
        using TestMap map = new(map: land);
        Screen.Resize(width, height);
        CheatSheetLevelsController.ForceUnlockLevel(level);
        map.Open();
        map.Game.Seconds(2);
        BuildingPanel[] houses = [.. Scene.FindAll<BuildingPanel>().Where(static one => one.LacksStones)];
        Assert.NotEmpty(houses);
        Assert.All(houses, house =>
        {
            house.ShowBoberForCurrentStateIfExists();
            map.Game.Seconds(2);
            DialogRebuild card = DialogRebuild.Open!;

            Assert.Empty(Sights.FindCutOff());
            Assert.All(Sights.Of(SightKind.Houses).Where(one => one.Thing == house.Host), one => Assert.False(Sights.IsHidden(one.Box, [card.Board])));
            card.Withdraw();
            map.Game.Seconds(1);
        });
    }

    [Theory]
    [InlineData(1, CurrencyType.SpecialStone, "Level 2, stage 1 has some.")]
    [InlineData(7, CurrencyType.SpecialStone, "Win level 9 to find more.")]
    [InlineData(9, CurrencyType.SpecialStone, "Win level 10: then earlier levels have a second stage with stones.")]
    [InlineData(10, CurrencyType.SpecialStone, "Level 1, stage 2 has some.")]
    [InlineData(11, CurrencyType.SpecialStone, "Level 1, stage 2 has some.")]
    [InlineData(17, CurrencyType.Flower, "Win level 19 to find more.")]
    [InlineData(19, CurrencyType.Flower, "Level 20, stage 3 has some.")]
    public void Whoever_lacks_something_hears_where_there_is_more(int won, CurrencyType currency, string truth)
    {
        using TestMap map = new();
        for (int level = 1; level <= won; level++)
        {
            LevelsController.Instance.SetStageCompleted($"{level}", 1, 0);
        }
        if (currency == CurrencyType.Flower)
        {
            LevelsController.Instance.SetStageCompleted("1", 2, 0);
        }
        map.Open();
        Assert.Equal($"Not enough. {truth}", SpecialLevelsHighlighter.TellWhereMoreIs(currency, "Not enough."));

        map.Game.Seconds(2);
        TestMap.Map.SpecialLevelsHighlighter!.Highlight(currency);
        map.Game.Seconds(2);
        string[] lit = [.. TestMap.Map.LevelButtons.Where(static pin => pin.ResourceTarget.IsBubleShowed()).Select(static pin => pin.Number)];
        Assert.Equal(truth.StartsWith("Level", StringComparison.Ordinal), lit.Length > 0);
    }

    [Fact]
    public void Nobody_is_sent_to_a_level_that_the_story_keeps_closed()
    {
        using TestMap map = new(map: Scenes.MapWorld6);
        for (int level = 1; level <= 13; level++)
        {
            LevelsController.Instance.SetStageCompleted($"w6-{level}", 1, 0);
        }
        FsmObject tower = FsmController.Instance.GetFsmObject("World6Tower")!;
        FsmController.Instance.SetStateForObject(tower, new FsmState(tower.Name, "WantResources"));
        map.Open();
        Assert.Equal("w6-14", MapController.GetFirstBlockedLevelId());
        Assert.Equal("Not enough. Win level 14 to find more.", SpecialLevelsHighlighter.TellWhereMoreIs(CurrencyType.World6Cannon, "Not enough."));

        TestMap.Map.SpecialLevelsHighlighter!.Highlight(CurrencyType.World6Cannon);
        map.Game.Seconds(2);
        Assert.Null(TestMap.Map.AskedFor);
    }

    [Fact]
    public void Levels_that_give_stones_carry_one_until_no_house_needs_any()
    {
        using TestMap map = new();
        for (int level = 1; level <= 11; level++)
        {
            LevelsController.Instance.SetStageCompleted($"{level}", 1, 0);
        }
        Config.UserManager.Instance.SetValue(UMFields.IS_TUTORIAL_STAGE_COMPLETED, true);
        Begin(map, stones: 0);
        LevelButton[] marked = Marked();
        Assert.True(marked.Length > 1);
        Assert.All(marked, static pin => Assert.Contains(
            LevelsController.Instance.GetRewardForLevel(pin.Level, LevelsController.Instance.GetStageToPlay(pin.Level)), static price => price.Currency == CurrencyType.SpecialStone));
        map.Picture("stones-marked");

        House("6").BuildingPanel!.ShowBoberForCurrentStateIfExists();
        map.Game.Seconds(2);
        map.Picture("stones-asked");
        TestMap.Bubble!.PressBeside();
        map.Game.Seconds(6);
        map.Picture("stones-named");
        Assert.Equal(marked, Marked());

        LevelButton[] lit = [.. TestMap.Map.LevelButtons.Where(static pin => pin.ResourceTarget.IsBubleShowed())];
        Assert.Equal(marked, lit);
        LevelButton named = lit[0];
        Assert.True(CameraUtils.CameraViewRect.Contains(named.Host.Position.AsVector2()));
        PlayNextButton play = Scene.Find<PlayNextButton>()!;
        Assert.Equal(($"Play {named.Number}", true, named.ResourceTarget.Picture), (play.Label.Value, play.PictureHost.IsActive, play.Picture.TexturePath));
        // It looks like something to tap, too.
        map.Click(play.Picture);
        map.Game.Seconds(3);
        map.Picture("stones-window");
        Assert.Equal((named.Level, 2), (Scene.Find<DialogLoadLevel>()!.Level, Scene.Find<DialogLoadLevel>()!.Stage));

        CurrencyHelper.AddResource(CurrencyType.SpecialStone, 50, "test", true);
        map.Game.Seconds(1);
        Assert.Empty(Marked());

        static LevelButton[] Marked() => [.. TestMap.Map.LevelButtons.Where(static pin => pin.Stone.Active)];
    }

    [Fact]
    public void The_hero_tells_once_what_a_stone_on_a_won_level_means()
    {
        using TestMap map = new();
        new SceneObject("analytics").Add<GameAnalyticsToggler>();
        new SceneObject("application").Add<ApplicationController>();
        for (int level = 3; level < 12; level++)
        {
            LevelsController.Instance.SetStageCompleted($"{level}", 1, 0);
        }
        Config.UserManager.Instance.SetValue(UMFields.CURRENT_MAP_AVATAR_POSITION(), "12");
        Begin(map, stones: 0);
        map.Game.Until(static () => TestMap.Bubble is { CanvasGroup.Alpha: 1 });
        map.Game.Seconds(1);
        map.Picture("stones-explained");
        Assert.Equal("See that stone?\nStage 2 pays again there.", TestMap.Bubble!.Title.Value);
        Vector3 arrow = Scene.Find<TutorialArrow>()!.Host.Position;
        Assert.True(TestMap.Map.TopPanelController.FreeView.Contains(arrow.AsVector2()));
        Assert.Contains(TestMap.Map.LevelButtons, pin => pin.Stone.Active && Vector3.Distance(pin.Stone.Position, arrow) < 60);

        PlayNextButton play = Scene.Find<PlayNextButton>()!;
        map.Click(play);
        map.Game.Seconds(2);
        Assert.Equal((null, null, "Play 12"), (TestMap.Bubble, Scene.Find<TutorialArrow>(), play.Label.Value));

        map.Open();
        map.Game.Seconds(4);
        Assert.Null(TestMap.Bubble);
    }

    [Theory]
    [InlineData("sign")]
    [InlineData("foot")]
    [InlineData("house")]
    public void A_tap_at_a_finished_house_takes_what_it_holds(string place)
    {
        using TestMap map = new();
        int coins = FinishHouse(map);
        BuildingCoinsReward gift = Scene.Find<BuildingCoinsReward>()!;
        map.Picture("gift");

        Assert.True(MapTapReactions.Poke(place switch
        {
            "sign" => gift.Sign.Position.AsVector2() + new Vector2(0, 30),
            "foot" => gift.Host.Position.AsVector2() - new Vector2(0, 90),
            _ => House("6").Host.Find("Images")!.Find<SpriteRenderer>()!.Bounds.Center,
        }));
        map.Game.Seconds(5);
        Assert.Equal(coins + 30, CurrencyHelper.GetResourceAmount(CurrencyType.Coin));
    }

    /// <summary>He can't have seen yet that somebody else speaks, whose words may come just there.</summary>
    [Theory]
    [InlineData("house", 500)]
    [InlineData("hammer", 500)]
    [InlineData("hammer", 60)]
    [InlineData("price", 500)]
    public void Who_taps_a_house_just_as_somebody_begins_to_speak_mends_it_afterwards(string part, float speaksBelow)
    {
        using TestMap map = new();
        Begin(map, stones: 2);
        map.Game.Seconds(3);
        BuildingPanel sign = House("6").BuildingPanel!;
        Vector2 place = part == "house" ? House("6").Boxes[0].Center + new Vector2(-30, 40) : (part == "hammer" ? sign.ButtonBuild.Host : sign.Host).Position.AsVector2();
        int before = House("6").Desc.State;
        Vector2 pixel = Camera.Main.ToScreen(place.AsVector3());
        TestMap.Speak(House("6").Host.Position - new Vector3(0, speaksBelow, 0));
        map.Game.Seconds(0.2);
        new PlayerHand(map.Game).Click(pixel);
        CheckMendedAfterWords(map, before);
    }

    /// <summary>The words wait until they could be read, and not for another tap. Whoever taps on where he has tapped before only wants them to go.</summary>
    [Theory]
    [InlineData(0.6, false)]
    [InlineData(2, false)]
    [InlineData(2, true)]
    public void Who_taps_a_house_while_somebody_speaks_gets_it_mended_once_that_could_be_read(double after, bool isTappingOn)
    {
        using TestMap map = new();
        Begin(map, stones: 2);
        map.Game.Seconds(3);
        int before = House("6").Desc.State;
        Vector2 place = Camera.Main.ToScreen(House("6").Boxes[0].Center.AsVector3());
        PlayerHand hand = new(map.Game);
        if (isTappingOn)
        {
            TextBober.CreateAndShow("We need stones for that.");
            map.Game.Seconds(3);
            hand.Click(place);
            map.Game.Seconds(1);
        }
        TestMap.Speak(House("6").Host.Position - new Vector3(0, 500, 0));
        map.Game.Seconds(after);
        hand.Click(place);
        map.Game.Seconds(4);

        Assert.Equal((isTappingOn ? before : before + 1, null), (House("6").Desc.State, DialogRebuild.Open));
    }

    /// <summary>Nothing happens for two long frames, and then somebody speaks.</summary>
    [Fact]
    public void A_house_that_was_tapped_is_not_mended_just_as_somebody_begins_to_speak()
    {
        using TestMap map = new();
        Begin(map, stones: 2);
        map.Game.Seconds(3);
        int before = House("6").Desc.State;
        using (TestMap.Map.HoldInput())
        {
            new PlayerHand(map.Game).Click(Camera.Main.ToScreen(House("6").BuildingPanel!.ButtonBuild.Host.Position));
            map.Game.Seconds(0.2);
        }
        map.Game.Frame(0.1);
        map.Game.Frame(0.1);
        TestMap.Speak(House("6").Host.Position - new Vector3(0, 500, 0));
        CheckMendedAfterWords(map, before);
    }

    /// <summary>He knows the way, and doesn't wait for the map. The view may be led to where it is already.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Who_taps_a_house_and_then_the_next_level_while_the_map_is_busy_gets_both(bool isViewLed)
    {
        using TestMap map = new();
        Begin(map, stones: 2);
        map.Game.Seconds(3);
        int before = House("6").Desc.State;
        PlayerHand hand = new(map.Game);
        using (TestMap.Map.HoldInput())
        {
            if (isViewLed)
            {
                TestMap.Map.TouchCameraControl.ScrollToPositionInWorld(Camera.Main.Host.Position, true, 1, null, ZoomState.None, doNotForceZoom: true);
                map.Game.Seconds(0.3);
            }
            hand.Click(Camera.Main.ToScreen(House("6").BuildingPanel!.ButtonBuild.Host.Position));
            map.Game.Seconds(0.5);
            hand.Click(Camera.Main.ToScreen(MapController.GetLevelButton("3")!.Host.Position));
            map.Game.Seconds(0.2);
        }
        map.Game.Seconds(8);

        Assert.Equal((before + 1, "3"), (House("6").Desc.State, (DialogsController.Instance.GetLastDialog() as DialogLoadLevel)?.Level));
    }

    [Fact]
    public void Who_taps_the_coins_of_a_house_while_they_jump_out_gets_them()
    {
        using TestMap map = new();
        Begin(map, stones: 2);
        House("6").OnClickLevelUp(autoUpdate: false);
        map.Game.Seconds(4);
        House("6").OnClickLevelUp(autoUpdate: false);
        map.Game.Until(static () => Scene.Find<BuildingCoinsReward>() is not null);
        map.Game.Seconds(0.5);
        BuildingCoinsReward gift = Scene.Find<BuildingCoinsReward>()!;
        Assert.False(gift.Button.Interactable);
        int coins = CurrencyHelper.GetResourceAmount(CurrencyType.Coin);

        new PlayerHand(map.Game).Click(Camera.Main.ToScreen(gift.Host.Position));
        map.Game.Seconds(6);
        Assert.Equal(coins + 30, CurrencyHelper.GetResourceAmount(CurrencyType.Coin));
    }

    /// <summary>As long as they jump out of it, he has to wait.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Who_taps_the_coins_of_a_house_just_before_somebody_speaks_gets_them(bool areOut)
    {
        using TestMap map = new();
        int coins = FinishHouse(map);
        Button gift = Scene.Find<BuildingCoinsReward>()!.Button;
        using (TestMap.Map.HoldInput())
        {
            gift.Interactable = areOut;
            new PlayerHand(map.Game).Click(Camera.Main.ToScreen(areOut ? gift.Host.Position : House("6").Boxes[0].Center.AsVector3() + new Vector3(-30, 40, 0)));
            map.Game.Seconds(0.2);
        }
        TestMap.Speak();
        map.Game.Seconds(4);
        Assert.Equal(areOut ? coins + 30 : coins, CurrencyHelper.GetResourceAmount(CurrencyType.Coin));

        gift.Interactable = !areOut;
        map.Click(Scene.Find<PlayNextButton>()!);
        map.Game.Seconds(6);
        Assert.Equal(coins + 30, CurrencyHelper.GetResourceAmount(CurrencyType.Coin));
    }

    [Fact]
    public void A_house_that_waits_says_for_which_level()
    {
        using TestMap map = new();
        Begin(map, stones: 0);
        map.Game.Seconds(3);
        BuildingController house = House("3");
        Vector2 wall = house.Boxes[0].Center;

        // Just beside his round head, which is drawn in a square.
        SceneObject hero = TestMap.Map.PlayerAvatar.Host;
        Rect head = hero.FindAll<SpriteRenderer>().First(static part => part.Host.Name == "head").Bounds;
        hero.Position += (wall - head.Center + (head.Size * new Vector2(0.47f, -0.47f))).AsVector3();
        Assert.True(MapTapReactions.Poke(wall));
        map.Game.Seconds(1);

        Assert.Contains(Scene.Find<DialogMessageBox>()!.Host.FindAll<Text>(), static text => text.Value == "Win level 9 first.");
    }

    [Fact]
    public void Smoke_rises_once_a_house_is_whole()
    {
        using TestMap map = new(map: Scenes.MapFrance);
        Assert.All(Config.MapManager.Instance.Buildings, static house =>
        {
            house.LoadLevel(2, force: false);
            Assert.Null(house.Smoke!.Find<ParticleSystem>());
            house.LoadLevel(3, force: false);
            Assert.NotNull(house.Smoke.Find<ParticleSystem>());
        });
    }

    /// <summary>What the player has before he takes its coins.</summary>
    private static int FinishHouse(TestMap map)
    {
        Begin(map, stones: 2);
        House("6").OnClickLevelUp(autoUpdate: false);
        map.Game.Seconds(4);
        House("6").OnClickLevelUp(autoUpdate: false);
        map.Game.Seconds(6);
        return CurrencyHelper.GetResourceAmount(CurrencyType.Coin);
    }

    /// <summary>What is drawn over the picture of the map.</summary>
    private static string Look(BuildingController house) => string.Join(' ', house.Host.Find("Images")!.FindAll<SpriteLoader>().Select(static one => one.TexturePath));

    private static BuildingController House(string guid) => Config.MapManager.Instance.Buildings.Find(house => house.Desc.Guid == guid)!;

    private static void CheckMendedAfterWords(TestMap map, int before)
    {
        map.Game.Seconds(5);
        Assert.Equal(before, House("6").Desc.State);

        map.Click(Scene.Find<PlayNextButton>()!);
        map.Game.Seconds(4);
        Assert.Equal(before + 1, House("6").Desc.State);
    }

    /// <summary>Answers how far it was mended before.</summary>
    private static int TapHouseWhileItsStoneFlies(TestMap map, double after)
    {
        Begin(map, stones: 0);
        int before = House("6").Desc.State;
        map.Win("1", stage: 2);
        // He reads what it is.
        map.Game.Seconds(2);
        map.Claim();
        map.Game.Seconds(after);
        new Mouse(map.Game).Click(House("6").Boxes[0].Center.AsVector3() + new Vector3(-30, 40, 0), "the roof");
        return before;
    }

    private static void Begin(TestMap map, int stones)
    {
        Config.UserManager.Instance.SetValue(UMFields.MAP_IS_INTRO_COMPLETED, true);
        LevelsController.Instance.SetStageCompleted("1", 1, 0);
        LevelsController.Instance.SetStageCompleted("2", 1, 0);
        CurrencyHelper.AddResource(CurrencyType.SpecialStone, stones, "test", true);
        map.Open();
        map.Game.Seconds(4);
    }
}
