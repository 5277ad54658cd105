using System.Globalization;

namespace TavinWendle.Tests.Map;

[Collection(LongestFirst.LongGames)]
public class WayBackTests
{
    private const string First = "1";
    private const string Won = "2";
    private const string Next = "3";

    [Fact]
    public void A_reward_is_claimed_flies_to_its_counter_and_the_hero_walks_on()
    {
        using TestMap map = new();
        map.Win(First);
        map.FinishRoad();
        int before = TestMap.Stones;
        map.Win(Won);
        Assert.Equal(before + 1, TestMap.Stones);
        map.Game.Seconds(30);
        Assert.Equal($"{before}", TestMap.ShownStones);
        Assert.Equal($"{LevelUtils.GetUserFriendlyLevelName(Won, 1)} pays", TestMap.Bubble!.Title.Value);

        map.FinishRoad();

        Assert.Equal($"{before + 1}", TestMap.ShownStones);
        Assert.Equal(before + 1, TestMap.Stones);
        Assert.Equal(Next, TestMap.Map.PlayerAvatar.CurrentPosition);
        Assert.Null(TestMap.Bubble);
        Assert.True(InputController.Instance.InputEnabled);
    }

    [Fact]
    public void The_purse_holds_the_coins_of_a_win_when_they_are_taken()
    {
        using TestMap map = new();
        CurrencyHelper.AddResource(CurrencyType.Coin, 100, "test", true);
        int before = CurrencyHelper.GetResourceAmount(CurrencyType.Coin);
        map.Play(Next, stage: 2);
        GameManager.Instance.GameBoard.GameOverWin();
        int won = CurrencyHelper.GetResourceAmount(CurrencyType.Coin) - before;
        Assert.NotEqual(0, won);

        Text purse = Scene.Find<GamePlayTopPanelCoins>()!.GetComponent<Text>()!;
        Assert.Equal($"{before}", purse.Value);
        map.Game.Until(static () => Scene.Find<WellDone>() is not null);
        Assert.Equal($"{before}", purse.Value);

        map.Game.Until(static () =>
        {
            Scene.Find<LevelCompleted>()?.Host.Find<Button>()?.Press();
            return TestMap.Bubble is { IsShowAnimationCompleted: true };
        });
        Assert.Equal($"{before}", TestMap.Map.TopPanelController.LblCoins.Value);

        // Others come meanwhile.
        CurrencyHelper.AddReward(CurrencyType.Coin, 50, "test", isUseFallback: false);
        Assert.Equal($"{before}", TestMap.Map.TopPanelController.LblCoins.Value);
        CurrencyHelper.CountUp(CurrencyType.Coin, 50, seconds: 0.5f);
        map.Game.Seconds(1);
        Assert.Equal($"{before + 50}", TestMap.Map.TopPanelController.LblCoins.Value);

        map.FinishRoad();
        Assert.Equal($"{before + 50 + won}", TestMap.Map.TopPanelController.LblCoins.Value);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Coins_that_come_in_two_parts_make_the_counter_rise_all_the_way(bool isOnlyLevelKept)
    {
        const string Level = "w2-25";
        using TestMap map = new(map: Scenes.MapFrance);
        map.Win(Level);
        // So an older game has kept them.
        List<Price> parts = [new(CurrencyType.Coin, 5), new(CurrencyType.Coin, CurrencyHelper.GetResourceAmount(CurrencyType.Coin) - 5)];
        Config.UserManager.Instance.SetValue(UMFields.PENDING_CLAIM_REWARD, ListPriceJsonHelper.Serialize(parts));
        if (isOnlyLevelKept)
        {
            Config.UserManager.Instance.Remove(UMFields.PENDING_CLAIM);
            Config.UserManager.Instance.SetValue(UMFields.PENDING_REWARD, $"{Level}@1");
        }
        map.Open();
        List<int> shown = [ReadCoins()];
        // The view goes there first.
        map.Game.Seconds(2);
        map.Claim();
        for (int i = 0; i < 300; i++)
        {
            map.Game.Frame();
            shown.Add(ReadCoins());
        }

        Assert.Equal((0, CurrencyHelper.GetResourceAmount(CurrencyType.Coin)), (shown[0], shown[^1]));
        Assert.Equal(shown.Order(), shown);

        static int ReadCoins() => int.Parse(TestMap.Map.TopPanelController.LblCoins.Value, CultureInfo.InvariantCulture);
    }

    [Fact]
    public void The_words_of_a_reward_stand_while_a_game_of_another_land_and_language_is_taken()
    {
        using TestMap map = new(map: Scenes.MapFrance);
        map.Win("w2-25");
        map.Game.Seconds(1);
        string words = TestMap.Bubble!.Title.Value;

        LevelsController.Instance.Levels.Clear();
        EventDispatcher.Instance.Raise(new LocalizationChangedEvent());
        map.Game.Frame();
        Assert.Equal(words, TestMap.Bubble!.Title.Value);
    }

    [Fact]
    public void Coins_in_a_chest_stay_out_of_the_counter_while_others_land()
    {
        using TestMap map = new();
        int before = CurrencyHelper.GetResourceAmount(CurrencyType.Coin);
        CurrencyHelper.AddReward(CurrencyType.Coin, 5, "test", false);
        CurrencyHelper.CountUp(CurrencyType.Coin, 5, seconds: 0.5f);
        CurrencyHelper.AddReward(CurrencyType.Coin, 40, "test", true);
        map.Game.Seconds(1);

        Assert.Equal($"{before + 5}", TestMap.Map.TopPanelController.LblCoins.Value);
    }

    [Fact]
    public void The_window_about_stones_marks_the_levels_that_it_speaks_of()
    {
        using TestMap map = new();
        map.Win(First);
        map.FinishRoad();

        TestMap.Map.TopPanelController.OnStonesClick();
        map.Game.Seconds(2);

        Assert.Contains(TestMap.Map.LevelButtons, static pin => pin.ResourceTarget.IsBubleShowed());
    }

    [Fact]
    public void A_game_that_ends_anywhere_on_the_road_goes_on_from_there_and_pays_once()
    {
        const double Between = 0.3;
        int before;
        List<TestInstallation> disks = [];
        using (TestMap map = new())
        {
            map.Win(First);
            before = TestMap.Stones;
            map.Play(Won);
            EventDispatcher.Instance.Raise(new LevelCompletedShowBoberEvent());
            while (MapController.Instance?.PlayerAvatar.CurrentPosition != Next || !InputController.Instance.InputEnabled)
            {
                disks.Add(map.Disk());
                map.Game.Seconds(Between);
                (Scene.Find<LevelCompleted>()?.Host.Find<Button>() ?? TestMap.Bubble?.Button)?.Press();
            }
            disks.Add(map.Disk());
        }
        HashSet<string> stages = [];
        foreach (TestInstallation disk in disks)
        {
            using TestMap again = new(disk);
            bool isWon = LevelsController.Instance.IsStageCompleted(Won, 1);
            stages.Add(!isWon ? "level" : TestMap.Map.IsClaimOpen ? "claim" : InputController.Instance.InputEnabled ? "map" : "walk");
            again.FinishRoad();

            string moment = $"moment {disks.IndexOf(disk)}";
            int paid = isWon ? before + 1 : before;
            Assert.Equal((moment, paid, isWon, true), (moment, TestMap.Stones, TestMap.Map.PlayerAvatar.CurrentPosition == Next, InputController.Instance.InputEnabled));
            again.Open();
            again.Game.Seconds(1);
            Assert.Null(TestMap.Bubble);
            Assert.Equal($"{paid}", TestMap.ShownStones);
        }
        Assert.Equal(["level", "claim", "walk", "map"], stages);
    }

    [Fact]
    public void Whoever_spoke_when_the_player_left_lets_him_claim_first()
    {
        using TestMap map = new(map: Scenes.MapWorld7);
        Config.UserManager.Instance.SetValue(UMFields.FSM_STATE("World7Fort"), "World7Fort:Disabled");
        Config.UserManager.Instance.SetValue(UMFields.FSM_STATE("World7Catapult"), "World7Catapult:Disabled");
        Config.UserManager.Instance.SetValue(UMFields.FSM_STATE("World7Sleigh"), "World7Sleigh:QuestBubble");
        LevelsController.Instance.UnlockLevel("w7-10", 1);

        map.Win("w7-10");
        map.Game.Seconds(2);
        Assert.Equal(DialogRebuildMode.Claim, Assert.Single(Scene.FindAll<DialogRebuild>()).Def.Mode);

        map.FinishRoad();
        Assert.Equal(DialogRebuildMode.Hello, Assert.Single(Scene.FindAll<DialogRebuild>()).Def.Mode);
    }

    /// <summary>Also if the story then goes on for a moment. A drag only ends the speech.</summary>
    [Theory]
    [InlineData(0, 0)]
    [InlineData(0, 2)]
    [InlineData(60, 0)]
    public void The_tap_on_a_level_that_ends_a_speech_also_opens_the_level(float way, double secondsOfStory)
    {
        using TestMap map = new(map: Scenes.MapWorld7);
        Config.UserManager.Instance.SetValue(UMFields.FSM_STATE("World7Sleigh"), "World7Sleigh:QuestBubble");
        map.Win("w7-9");
        map.FinishRoad();
        LevelButton pin = Scene.FindAll<LevelButton>().First(static one => one.LevelState != MapLevelState.Locked && Mouse.Find(one.Host.Position) is not null);

        Vector2 place = Camera.Main.ToScreen(pin.Host.Position);
        new PlayerHand(map.Game).Drag(place, place + new Vector2(way, 0));
        using (TestMap.Map.HoldInput())
        {
            map.Game.Seconds(secondsOfStory);
        }
        map.Game.Seconds(3);

        Assert.Null(TestMap.Bubble);
        Assert.Equal(way > 0 ? null : pin.Level, Scene.Find<DialogLoadLevel>()?.Level);
    }

    [Fact]
    public void Whoever_taps_on_play_too_early_hears_the_story_first()
    {
        using TestMap map = new(map: Scenes.MapWorld7);
        Config.UserManager.Instance.SetValue(UMFields.FSM_STATE("World7Shopkeeper"), "World7Shopkeeper:Hi");
        for (int level = 1; level < 16; level++)
        {
            LevelsController.Instance.SetStageCompleted($"w7-{level}", 1, 0);
        }
        map.Win("w7-16");
        map.Claim();

        map.Click(Scene.Find<PlayNextButton>()!);
        map.Game.Until(static () => TestMap.Bubble is { Def.Mode: DialogRebuildMode.Hello } || Scene.Find<DialogLoadLevel>() is not null);
        map.Game.Seconds(1);

        Assert.Null(Scene.Find<DialogLoadLevel>());
        Assert.Equal("World7Shopkeeper:QuestBubble", $"{FsmController.Instance.GetStateOfObject("World7Shopkeeper")}");
    }

    [Fact]
    public void Play_leads_to_what_opens_the_road_not_to_a_friend_behind_it()
    {
        using TestMap map = new(map: Scenes.MapWorld7);
        Config.UserManager.Instance.SetValue(UMFields.FSM_STATE("World7Fire"), "World7Fire:WantResources");
        // No feast holds the friend's place yet.
        Config.UserManager.Instance.SetValue(UMFields.FSM_STATE("World7Cannon"), "World7Cannon:Hi");
        for (int level = 1; level < 15; level++)
        {
            LevelsController.Instance.SetStageCompleted($"w7-{level}", 1, 0);
        }
        map.Open();
        TestMap.Map.ShowFriends();
        map.Game.Seconds(3);

        PlayNextButton play = Scene.Find<PlayNextButton>()!;
        Assert.Equal((MapLevelState.Locked, "Play 12"), (MapController.GetLevelButton("w7-15")!.LevelState, play.Label.Value));

        // A level can wait.
        CurrencyHelper.AddResource(CurrencyType.SpecialStone, 9, "test", true);
        map.Game.Seconds(2);
        Assert.Equal("Mend it", play.Label.Value);
    }

    [Fact]
    public void The_green_button_says_what_the_question_says_and_after_a_no_does_it_too()
    {
        using TestMap map = new();
        foreach (string level in (string[])["1", "2", "3"])
        {
            LevelsController.Instance.SetStageCompleted(level, 1, 0);
        }
        Config.UserManager.Instance.SetValue(UMFields.FSM_STATE("BlackSmith"), "BlackSmith:WantAnvilPresented");
        map.Win("4");
        map.Game.Until(static () => TestMap.Bubble is { CanvasGroup.Alpha: > 0 });
        map.Click(TestMap.Bubble!.Button);
        map.FinishRoad();
        PlayNextButton green = Scene.Find<PlayNextButton>()!;
        Assert.Equal(("Mend it", "Mend it", 1f), (TestMap.Bubble!.ButtonLabel.Value, green.Label.Value, green.GetComponent<CanvasGroup>()!.Alpha));

        new Mouse(map.Game).Click(Screen.Size * new Vector2(0.5f, 0.12f));
        map.Game.Seconds(1.1);
        Assert.Equal(("Mend it", 1f), (green.Label.Value, green.GetComponent<CanvasGroup>()!.Alpha));

        map.Click(green);
        map.Game.Seconds(1);
        Assert.NotEqual("BlackSmith:WantAnvilPresented", Config.UserManager.Instance.GetValue(UMFields.FSM_STATE("BlackSmith")));
        Assert.NotEqual("BlackSmith:WantAnvilHasResources", Config.UserManager.Instance.GetValue(UMFields.FSM_STATE("BlackSmith")));
    }

    [Fact]
    public void The_green_button_waits_until_one_scene_after_another_is_over()
    {
        using TestMap map = new();
        map.Win(First);
        map.FinishRoad();
        map.Game.Seconds(1);
        PlayNextButton green = Scene.Find<PlayNextButton>()!;
        Assert.True(IsSeen());

        for (int scene = 0; scene < 2; scene++)
        {
            using (green.HoldInput())
            {
                map.Game.Frame();
                Assert.False(IsSeen());
            }
            map.Game.Frame();
            Assert.False(IsSeen());
        }
        map.Game.Seconds(0.5);
        Assert.True(IsSeen());

        bool IsSeen() => green.GetComponent<CanvasGroup>()!.Alpha > 0;
    }

    /// <summary>The player would press "Play 2", and somebody speaks to him. It waits for no mere mark, nor as long as a mended house is looked at.</summary>
    [Theory]
    [InlineData(true, 0, false)]
    [InlineData(false, 0, true)]
    [InlineData(true, 5, true)]
    public void The_green_button_names_no_level_while_somebody_is_about_to_speak(bool opens, float secondsOfRest, bool isSeen)
    {
        using TestMap map = new();
        new SceneObject("analytics").Add<GameAnalyticsToggler>();
        new SceneObject("application").Add<ApplicationController>();
        map.Win(First);
        map.FinishRoad();
        PlayNextButton green = Scene.Find<PlayNextButton>()!;
        bool hasSpoken = false;
        MapController.DialogsQueue!.Add(new SafeDialogsQueueItem { Uid = "words", SceneType = SafeDialogsQueueSceneType.Maps, Opens = () => opens, Action = () => hasSpoken = true });
        MapController.DialogsQueue.ToggleSafeTimeToFalseForSeconds(secondsOfRest, this);
        map.Game.Seconds(0.2);
        Assert.Equal((false, isSeen ? 1f : 0), (hasSpoken, green.GetComponent<CanvasGroup>()!.Alpha));

        map.Game.Until(() => hasSpoken);
        map.Game.Seconds(0.5);
        Assert.Equal(1, green.GetComponent<CanvasGroup>()!.Alpha);
    }

    [Fact]
    public void The_green_button_buys_what_is_missing_as_the_open_offer_says()
    {
        using TestMap map = new();
        DialogRebuild offer = AskForIron(coins: 900);
        map.Game.Seconds(2);
        PlayNextButton green = Scene.Find<PlayNextButton>()!;
        map.Click(green);
        map.Game.Seconds(1.5);
        map.Picture("offer");

        Assert.Equal((DialogRebuildMode.Shop, offer.ButtonLabel.Value, 1f), (offer.Def.Mode, green.Label.Value, green.GetComponent<CanvasGroup>()!.Alpha));
        int price = int.Parse(green.Label.Value, null);
        map.Click(green);
        map.Game.Seconds(1);
        Assert.Equal(900 - price, CurrencyHelper.GetResourceAmount(CurrencyType.Coin));
    }

    /// <summary>In a wide window both buttons lie at one place.</summary>
    [Theory]
    [InlineData(0.4, false)]
    [InlineData(0.5, true)]
    public void A_quick_player_begins_the_level_as_soon_as_its_window_is_there(double after, bool isBegun)
    {
        using TestMap map = new();
        Screen.Resize(1366, 768);
        map.Win(First);
        map.FinishRoad();
        Vector2 green = Camera.Main.ToScreen(Scene.Find<PlayNextButton>()!.Host.Position);
        PlayerHand hand = new(map.Game);
        hand.Click(green);
        map.Game.Seconds(after);
        hand.Click(green);
        map.Game.Seconds(3);

        Assert.Equal(isBegun ? Scenes.Game : Scenes.MapEngland, ScenesManager.Instance.CurrentScene);
    }

    /// <summary>He can't have seen that he speaks already.</summary>
    [Theory]
    [InlineData(true, 0.7, true)]
    [InlineData(true, 1.2, false)]
    [InlineData(false, 0.7, false)]
    public void Who_taps_somebody_to_hear_him_doesnt_send_him_away(bool isOnSpeaker, double after, bool isStillThere)
    {
        using TestMap map = new();
        SceneObject smith = FsmController.Instance.GetFsmObject("BlackSmith")!.Host;
        TestMap.Map.TouchCameraControl.ScrollToPositionInWorld(smith.Position, false, 0, null, ZoomState.None, doNotForceZoom: true);
        DialogRebuild speech = TestMap.Map.DialogRebuildPrefab.Copy().Find<DialogRebuild>()!;
        speech.Host.Parent!.Position = smith.Position + new Vector3(0, 250, 0);
        speech.Init(new DialogRebuildDef { Mode = DialogRebuildMode.Hello, Text = "A hammer!", Owner = smith });
        map.Game.Seconds(after);
        Vector2 house = smith.FindAll<SpriteRenderer>().MaxBy(static part => part.Bounds.Width)!.Bounds.Center;
        new PlayerHand(map.Game).Click(isOnSpeaker ? Camera.Main.ToScreen(new Vector3(house, 0)) : Screen.Size * new Vector2(0.5f, 0.05f));

        Assert.Equal(isStillThere, DialogRebuild.Open == speech);
    }

    /// <summary>It has come up below his finger, and so does its price in coins. The button shows that it has heard him.</summary>
    [Fact]
    public void A_click_pays_for_nothing_that_the_player_cant_have_seen()
    {
        using TestMap map = new();
        DialogRebuild offer = AskForIron(coins: 900);
        foreach (DialogRebuildMode mode in (DialogRebuildMode[])[DialogRebuildMode.Rebuild, DialogRebuildMode.Shop])
        {
            map.Game.Seconds(0.35);
            map.Click(offer.Button);
            Assert.Equal((mode, 900), (offer.Def.Mode, CurrencyHelper.GetResourceAmount(CurrencyType.Coin)));
            map.Game.Seconds(0.1);
            Assert.NotEqual(1, offer.Button.Host.Scale.X);
            map.Game.Seconds(1);
            map.Click(offer.Button);
        }
        map.Game.Seconds(1);
        Assert.True(CurrencyHelper.GetResourceAmount(CurrencyType.Coin) < 900);
    }

    /// <summary>The player reads "Play 2" and presses it, but somebody has just begun to speak.</summary>
    [Theory]
    [InlineData(0.6, true)]
    [InlineData(1.1, false)]
    public void A_press_for_the_word_before_sends_nobody_away_who_has_just_spoken(double after, bool isStillThere)
    {
        using TestMap map = new();
        map.Win(First);
        map.FinishRoad();
        PlayNextButton green = Scene.Find<PlayNextButton>()!;
        string before = green.Label.Value;
        DialogRebuild speech = TestMap.Map.DialogRebuildPrefab.Copy().Find<DialogRebuild>()!;
        speech.Init(new DialogRebuildDef { Mode = DialogRebuildMode.Hello, Text = "A hammer!" });
        map.Game.Until(() => green.Label.Value != before);
        map.Game.Seconds(after);
        map.Click(green);
        map.Game.Seconds(1);

        Assert.Equal(isStillThere, DialogRebuild.Open == speech);
    }

    /// <summary>Only the first speaker came as a surprise.</summary>
    [Fact]
    public void Who_sends_one_speaker_after_another_away_need_not_wait_for_the_second()
    {
        using TestMap map = new();
        map.Win(First);
        map.FinishRoad();
        PlayNextButton green = Scene.Find<PlayNextButton>()!;
        string before = green.Label.Value;
        foreach (double after in (double[])[1.1, 0.5])
        {
            TestMap.Speak();
            map.Game.Until(() => green.IsShown && green.Label.Value != before);
            map.Game.Seconds(after);
            map.Click(green);
            map.Game.Seconds(0.1);

            Assert.Null(DialogRebuild.Open);
        }
    }

    [Fact]
    public void An_offer_looks_dear_only_until_the_player_has_the_coins_for_it()
    {
        using TestMap map = new();
        DialogRebuild offer = TestMap.Map.DialogRebuildPrefab.Copy().Find<DialogRebuild>()!;
        Sprite? usual = offer.Button.GetComponent<Image>()!.Sprite;
        offer.Init(new DialogRebuildDef { Prieces = [new(CurrencyType.Iron, 2)], Mode = DialogRebuildMode.Shop });
        Assert.NotEqual(usual, offer.Button.GetComponent<Image>()!.Sprite);

        CurrencyHelper.AddResource(CurrencyType.Coin, 900, "test", true);
        Assert.Equal(usual, offer.Button.GetComponent<Image>()!.Sprite);
    }

    [Fact]
    public void The_green_button_takes_the_reward_and_comes_with_its_last_word_once_that_has_landed()
    {
        using TestMap map = new();
        Config.UserManager.Instance.SetValue(UMFields.MAP_IS_INTRO_COMPLETED, true);
        map.Win(First);
        map.FinishRoad();
        map.Win(Won);
        PlayNextButton play = Scene.Find<PlayNextButton>()!;
        Vector2 place = Camera.Main.ToScreen(play.Host.Position);
        int stones = TestMap.Stones;
        HashSet<string> seen = [];
        bool isTapped = false;
        for (int i = 0; i < 600; i++)
        {
            map.Game.Frame();
            if (play.GetComponent<CanvasGroup>()!.Alpha > 0)
            {
                seen.Add(play.Label.Value);
                if (!isTapped)
                {
                    isTapped = true;
                    map.Game.Seconds(Sight.OfWord);
                    new Mouse(map.Game).Click(place);
                }
            }
        }
        Assert.Equal((stones, "Take it, Mend it"), (TestMap.Stones, string.Join(", ", seen)));

        map.Click(play);
        map.Game.Seconds(1);
        Assert.Equal(stones - 1, TestMap.Stones);
    }

    /// <summary>He has waited for it, and it comes where it has always come.</summary>
    [Theory]
    [InlineData(0.1)]
    [InlineData(0.45)]
    public void Who_presses_take_it_as_it_comes_up_need_not_press_again(double held)
    {
        using TestMap map = new();
        map.Win(First);
        PlayNextButton green = Scene.Find<PlayNextButton>()!;
        map.Game.Until(() => green.IsShown && TestMap.Bubble is { CanvasGroup.Alpha: > 0 });
        map.Game.Seconds(0.05);

        Mouse mouse = new(map.Game);
        mouse.Press(Camera.Main.ToScreen(green.Host.Position));
        map.Game.Seconds(held);
        mouse.Release();
        map.Game.Seconds(1);

        Assert.False(TestMap.Map.IsClaimOpen);
    }

    /// <summary>He sees what it says, and a moment later has read it. Whoever taps on all the time hasn't.</summary>
    [Theory]
    [InlineData(false, 0)]
    [InlineData(true, 1)]
    public void Who_presses_mend_it_soon_after_it_has_come_need_not_press_again(bool isTappingOn, int left)
    {
        using TestMap map = new();
        Config.UserManager.Instance.SetValue(UMFields.MAP_IS_INTRO_COMPLETED, true);
        map.Win(First);
        map.FinishRoad();
        map.Win(Won);
        map.Claim();
        PlayNextButton green = Scene.Find<PlayNextButton>()!;
        Vector2 place = Camera.Main.ToScreen(green.Host.Position);
        map.Game.Until(() => green.IsShown && green.Label.Value == "Mend it" && TestMap.Bubble is null);
        if (isTappingOn)
        {
            new Mouse(map.Game).Click(place);
        }
        map.Game.Seconds(0.25);

        new Mouse(map.Game).Click(place);
        map.Game.Seconds(0.6);

        Assert.Equal(left, TestMap.Stones);
    }

    /// <summary>His own press has sent the word before away. He sees that there is more to hear, and hears it to the end.</summary>
    [Fact]
    public void Who_presses_go_on_as_it_comes_up_after_take_it_need_not_press_again()
    {
        using TestMap map = new();
        map.Win(First);
        map.FinishRoad();
        PlayNextButton green = Scene.Find<PlayNextButton>()!;
        TestMap.Map.DialogRebuildPrefab.Copy().Find<DialogRebuild>()!.Init(new DialogRebuildDef { Mode = DialogRebuildMode.Claim, Text = "Three hats", BtnText = "Take it" });
        map.Game.Seconds(2);
        map.Click(green);
        map.Game.Until(static () => !DialogRebuild.IsAnyDialogRebuildDisplayed);
        TestMap.Speak();
        map.Game.Until(() => green.IsShown);
        map.Game.Seconds(0.3);

        map.Click(green);
        map.Game.Seconds(0.5);

        Assert.Null(DialogRebuild.Open);
    }

    /// <summary>And a third one there never gives the level up, but tries a lost one again.</summary>
    [Theory]
    [InlineData(576, 1024, 3)]
    [InlineData(768, 1024, 0.8)]
    [InlineData(1056, 660, 0.8)]
    [InlineData(1366, 768, 3)]
    public void Two_taps_at_one_place_start_the_level(int width, int height, double pause)
    {
        using TestMap map = new();
        Screen.Resize(width, height);
        map.Win(First);
        map.FinishRoad();
        Vector2 place = Camera.Main.ToScreen(Scene.Find<PlayNextButton>()!.Host.Position);
        map.Picture($"play_{width}");
        Tap();
        map.Game.Seconds(pause);
        CheckView<DialogLoadLevel>("start");
        Tap();
        map.Game.Until(static () => Scene.Find<GameBoard>() is { Respawn.IsTouchEnabled: true } && InputController.Instance.InputEnabled);
        map.Game.Seconds(3);

        DialogLevelFailed.CreateAndShow(isExit: true);
        map.Game.Seconds(1);
        CheckView<DialogLevelFailed>("leave");
        Tap();
        map.Game.Seconds(1);
        Assert.False(GameManager.Instance.IsRestartLevel);
        Assert.NotNull(Scene.Find<GameBoard>());
        Scene.Find<DialogLevelFailed>()?.CloseDialog();
        map.Game.Seconds(1);

        DialogLevelFailed.CreateAndShow(isExit: false);
        map.Game.Seconds(1);
        CheckView<DialogLevelFailed>("lost");
        Tap();
        Assert.True(GameManager.Instance.IsRestartLevel);

        void Tap() => new Mouse(map.Game).Click(place);

        void CheckView<T>(string name) where T : DialogGeneric2
        {
            map.Picture($"{name}_{width}");
            // Pictures have an empty rim.
            Rect view = new(-5, -5, width + 10, height + 10);
            foreach (Graphic part in Scene.Find<T>()!.Host.Find<LargerInWideWindow>()!.Host.FindAll<Graphic>())
            {
                Corners corners = part.Host.Rect!.WorldCorners();
                Assert.True(view.Contains(Camera.Main.ToScreen(corners.BottomLeft)) && view.Contains(Camera.Main.ToScreen(corners.TopRight)),
                    $"{part.Host.Path} is cut off in {width} x {height}");
            }
        }
    }

    /// <summary>A button that goes down and does nothing seems broken, and so does one that turns grey for a moment.</summary>
    [Fact]
    public void The_green_button_goes_down_only_under_a_click_that_it_obeys()
    {
        using TestMap map = new();
        map.Win(First);
        map.FinishRoad();
        Button play = Scene.Find<PlayNextButton>()!.GetComponent<Button>()!;
        Text words = play.GetComponent<PlayNextButton>()!.Label;
        Color green = words.OutlineColor;
        Mouse mouse = new(map.Game);
        ShowAgain();
        mouse.Click(play);
        map.Game.Seconds(1);
        Assert.Equal(1, DialogsController.Instance.GetCountDialogs());

        DialogsController.Instance.CloseLastDialog();
        map.Game.Seconds(1);
        // The player has yet to read it.
        words.Value = "";
        ShowAgain();
        foreach (bool isRead in new[] { false, true })
        {
            map.Game.Frame();
            Assert.Equal((null, green), (play.Sprites.Disabled, words.OutlineColor));
            mouse.Press(Camera.Main.ToScreen(play.Host.Position));
            Assert.Equal(isRead, play.State == ControlState.Pressed);
            mouse.Release();
            map.Game.Seconds(1);
            Assert.Equal(isRead ? 1 : 0, DialogsController.Instance.GetCountDialogs());
        }

        void ShowAgain()
        {
            DialogExit.CreateAndShow();
            map.Game.Seconds(1);
            DialogsController.Instance.CloseLastDialog();
            map.Game.Until(() => Mouse.Find(play.Host.Position) == play.Host);
        }
    }

    /// <summary>Both clicks come where its own PLAY will be.</summary>
    [Theory]
    [InlineData(0.1)]
    [InlineData(0.25)]
    public void A_double_click_on_play_leaves_the_window_of_the_level_to_be_read(double pause)
    {
        using TestMap map = new();
        map.Win(First);
        map.FinishRoad();
        Vector2 place = Camera.Main.ToScreen(Scene.Find<PlayNextButton>()!.Host.Position);
        Mouse mouse = new(map.Game);
        mouse.Click(place);
        map.Game.Seconds(pause);
        mouse.Click(place);

        map.Game.Seconds(3);
        Assert.IsType<DialogLoadLevel>(DialogsController.Instance.GetLastDialog());
    }

    [Fact]
    public void The_hero_is_in_view_while_he_speaks_of_something_far_away()
    {
        using TestMap map = new();
        for (int level = 1; level < 9; level++)
        {
            LevelsController.Instance.SetStageCompleted($"{level}", 1, 0);
        }
        Config.UserManager.Instance.SetValue(UMFields.FSM_STATE("John2"), "John2:Hi");
        map.Win("9");
        map.FinishRoad();
        TestMap.Bubble!.PressBeside();
        map.Game.Seconds(4);
        map.Picture("far-away");

        Assert.Equal("John2:TavinBubble", Config.UserManager.Instance.GetValue(UMFields.FSM_STATE("John2")));
        Vector3 feet = TestMap.Map.PlayerAvatar.Host.Position;
        Rect view = TestMap.Map.TopPanelController.FreeView;
        Assert.True(view.Contains(feet.AsVector2()), $"{feet} is not in {view}");
    }

    [Fact]
    public void Who_waits_for_the_bridge_stands_on_its_other_side_once_it_is_mended()
    {
        using TestMap map = new();
        Config.UserManager.Instance.SetValue(UMFields.FSM_STATE("Bridge"), "Bridge:ResourcesEnought");
        map.Open();
        BridgeGraphics bridge = Scene.Find<BridgeGraphics>()!;
        Assert.True(bridge.FamilySad.IsActive && bridge.FamilySad.Position.Y < bridge.Rebuilded.Position.Y);

        StoryVerbs.Next(FsmStateBridge.Rebuilding);
        map.FinishRoad();
        Assert.True(bridge.FamilyHappy.IsActive && bridge.FamilyHappy.Position.Y > bridge.Rebuilded.Position.Y);
    }

    [Fact]
    public void Only_a_yes_fires_the_cannon()
    {
        using TestMap map = new();
        foreach (LevelData level in LevelsController.Instance.Levels.Values.Where(static level => level.LevelNumber < 16))
        {
            LevelsController.Instance.SetStageCompleted(level.Id, 1, 0);
        }
        Config.UserManager.Instance.SetValue(UMFields.FSM_STATE("Cannon"), "Cannon:WaitForQuest");
        map.Win("16");
        map.FinishRoad();
        TestMap.Bubble!.PressBeside();
        map.Game.Seconds(2);
        Assert.Equal("Cannon:ReadyForFire", Config.UserManager.Instance.GetValue(UMFields.FSM_STATE("Cannon")));
        Assert.True(CameraUtils.CameraViewRect.Contains(Scene.Find<ArtyGraphics>()!.CannonHost.Position.AsVector2()));

        map.Click(Scene.Find<PlayNextButton>()!);
        map.Game.Seconds(1);
        Assert.Equal("Cannon:Rebuilding", Config.UserManager.Instance.GetValue(UMFields.FSM_STATE("Cannon")));
    }

    [Fact]
    public void Who_stays_after_the_story_finds_the_next_land_behind_play()
    {
        using TestMap map = new();
        foreach (string level in LevelsController.Instance.Levels.Keys)
        {
            LevelsController.Instance.SetStageCompleted(level, 1, 0);
        }
        FsmController.Instance.SetStateForNotLoadedObject(FsmStateSailor.Disabled);
        FsmController.Instance.SetStateForNotLoadedObject(FsmStateSailor1.Sailed);
        map.Open();
        DialogMiniMap lands = DialogMiniMap.CreateAndShow(storyCompleted: false, Scenes.ComingSoon);
        map.Game.Seconds(2);
        lands.OnButtonClose();
        map.Game.Until(static () => Scene.Find<DialogMiniMap>() is null);
        map.Game.Seconds(0.5);

        map.Click(Scene.Find<PlayNextButton>()!);

        Assert.NotNull(Scene.Find<DialogMiniMap>());
    }

    [Fact]
    public void A_booster_that_was_won_is_seen_in_its_drawer()
    {
        using TestMap map = new(map: Scenes.MapWorld7);
        LevelsController.Instance.UnlockLevel("w7-8", 1);
        map.Win("w7-8");
        MapTopPanelController panel = TestMap.Map.TopPanelController;
        Assert.False(panel.CloseTogle.Host.Active);
        map.Claim();
        map.Game.Seconds(2.4);

        Assert.Equal((true, "1"), (panel.CloseTogle.Host.Active, panel.LblJohn.Value));
    }

    [Fact]
    public void Flowers_bloom_where_a_level_has_paid()
    {
        using TestMap map = new();
        foreach (string level in (string[])[First, Won, Next])
        {
            map.Win(level);
            map.FinishRoad();
        }
        foreach (FlowerSpawner patch in Scene.FindAll<FlowerSpawner>())
        {
            Assert.All(patch.Flowers, flower => Assert.Equal((patch.Level, patch.Level == Next), (patch.Level, flower.Enabled)));
            Assert.NotEmpty(patch.Flowers);
        }
    }

    [Fact]
    public void A_finished_land_is_celebrated_once()
    {
        using TestMap map = new();
        FinishLand();
        foreach (bool isCelebrated in (bool[])[true, false])
        {
            map.Open(WonLastStage());
            map.FinishRoad();

            Assert.Equal(isCelebrated, Scene.Find<DialogAllStageComplete>() is not null);
            Scene.Find<DialogAllStageComplete>()?.OnButtonClose();
            map.Game.Seconds(5);
            Assert.True(InputController.Instance.InputEnabled);
            Assert.False(TestMap.Map.TouchCameraControl.ForceEnableTouch);
        }
    }

    [Fact]
    public void A_game_that_ends_during_the_fireworks_celebrates_again()
    {
        TestInstallation disk;
        using (TestMap map = new())
        {
            FinishLand();
            map.Open(WonLastStage());
            map.Claim();
            map.Game.Seconds(3.4);
            Assert.Null(Scene.Find<DialogAllStageComplete>());
            disk = map.Disk();
        }
        using TestMap again = new(disk);
        again.Game.Seconds(9);
        Assert.NotNull(Scene.Find<DialogAllStageComplete>());
    }

    /// <summary>In the middle of the view somebody wants what the player doesn't have. He has so many coins for it.</summary>
    private static DialogRebuild AskForIron(int coins)
    {
        CurrencyHelper.AddResource(CurrencyType.Coin, coins, "test", true);
        DialogRebuild offer = TestMap.Map.DialogRebuildPrefab.Copy().Find<DialogRebuild>()!;
        offer.Host.Parent!.Position = Camera.Main.Host.Position with { Z = 0 };
        offer.Init(new DialogRebuildDef { Prieces = [new(CurrencyType.Iron, 2)], AllowShop = true, Text = "Iron?", BtnText = "OK", PriceContainerTag = "iron" });
        return offer;
    }

    private static void FinishLand()
    {
        LevelsController.Instance.CompleteAllLevelsAndAllStages(skipLastStageOfLastLevel: false);
        Config.UserManager.Instance.SetValue(UMFields.CURRENT_MAP_AVATAR_POSITION(), "45");
    }

    private static Dictionary<GlobalParams, object> WonLastStage() => new()
    {
        [GlobalParams.ReturnToMapDef] = new ReturnToMapDef { LevelId = "45", Stage = 1, IsCompleted = true, Rewards = [new Price(CurrencyType.Coin, 5)] },
    };
}
