namespace TavinWendle.Tests.Map;

public sealed class PinTests : IDisposable
{
    private const string Level = "3";

    private readonly TestMap m_map = new();

    private static LevelButton Pin => MapController.GetLevelButton(Level)!;

    public void Dispose() => m_map.Dispose();

    [Fact]
    public void A_bubble_over_a_pin_keeps_its_award_until_it_is_meant()
    {
        Show(CurrencyType.SpecialStone);
        Show(CurrencyType.Wood);
        Assert.Equal(CurrencyType.SpecialStone, Pin.ResourceTarget.CurrencyType);

        Hide(CurrencyType.Wood, respectCurrencyType: true);
        Assert.True(Pin.ResourceTarget.IsBubleShowed());

        Hide(CurrencyType.Wood, respectCurrencyType: false);
        Assert.False(Pin.ResourceTarget.IsBubleShowed());
        m_map.Game.Seconds(0.5);
        Assert.Null(Scene.Find<BubbleTargetsLevel>());
    }

    [Fact]
    public void A_bubble_over_a_pin_makes_room_for_the_hero_while_he_waits_beside_it()
    {
        m_map.Win("1");
        m_map.Win("2");
        EventDispatcher.Instance.Raise(new ToggleLevelAwardBubbleEvent { Level = "2", Award = new Price(CurrencyType.SpecialStone, 1), IsEnabled = true });
        SceneObject bubble = Scene.Find<BubbleTargetsLevel>()!.Host;
        Vector3 usual = MapController.GetLevelButton("2")!.ResourceTarget.SpawnPoint.Position;
        Assert.True((bubble.Position.X - usual.X) * (TestMap.Map.PlayerAvatar.Host.Position.X - usual.X) < 0);

        m_map.FinishRoad();
        Assert.Equal("3", TestMap.Map.PlayerAvatar.CurrentPosition);
        Assert.Equal(usual, bubble.Position);
    }

    [Fact]
    public void Friends_hang_beside_the_hero_who_waits_at_their_level()
    {
        m_map.Win("1");
        m_map.Win("2");
        m_map.FinishRoad();
        m_map.Game.Frame();
        Assert.True(TestMap.Map.PlayerAvatar.Host.Position.X < Pin.Host.Position.X);

        TestMap.Map.ShowFriends();
        Rect friends = TestMap.Map.FriendsPositionsController!.LevelsWithFriends[Pin].Box;
        Assert.False(friends.Overlaps(TestMap.Map.PlayerAvatar.Body));
        Assert.DoesNotContain(TestMap.Map.LevelButtons, pin => Sights.IsHidden(pin.Box, [friends]));
        Rect[] all = [.. TestMap.Map.FriendsPositionsController.LevelsWithFriends.Values.Select(static one => one.Box)];
        Assert.All(all, one => Assert.False(Sights.IsHidden(one, [.. all.Where(other => other != one)])));
    }

    [Fact]
    public void A_lit_pin_stays_green_until_its_highlight_is_cleared()
    {
        m_map.Win("1");
        m_map.FinishRoad();
        LevelButton won = MapController.GetLevelButton("1")!;
        string plain = Picture(won);
        EventDispatcher.Instance.Raise(new BulbLevelButtonEvent { Level = "1" });
        EventDispatcher.Instance.Raise(new ToggleLevelAwardBubbleEvent { Level = "1", Award = new Price(CurrencyType.Coin, 1), IsEnabled = true });
        Assert.Equal(ButtonLevelStart.Green, Picture(won));

        EventDispatcher.Instance.Raise(new BulbLevelButtonEvent { Level = "1", CancelBulb = true });
        Assert.Equal(ButtonLevelStart.Green, Picture(won));

        EventDispatcher.Instance.Raise(new ToggleLevelAwardBubbleEvent { Level = "1", ClearHighlight = true });
        Assert.Equal(plain, Picture(won));
    }

    /// <summary>Who only wants him to go on taps anywhere on the dark land. Unless he has just named the level, or it is the next one.</summary>
    [Theory]
    [InlineData("Well.", "1", false)]
    [InlineData("There is iron in level 1, stage 2.", "1", true)]
    [InlineData("Well.", "7", true, 6)]
    public void A_tap_that_ends_a_speech_opens_no_old_level_behind_it(string words, string level, bool isMeant, int won = 3)
    {
        for (int i = 1; i <= won; i++)
        {
            m_map.Win($"{i}");
        }
        m_map.FinishRoad();
        // The first level lies beside him here.
        TextBober.CreateAndShow(words);
        m_map.Game.Seconds(3);

        new Mouse(m_map.Game).Click(MapController.GetLevelButton(level)!.Host.Position, "the dark level");
        m_map.Game.Seconds(3);

        Assert.Equal(isMeant ? level : null, (DialogsController.Instance.GetLastDialog() as DialogLoadLevel)?.Level);
    }

    /// <summary>He had decided on it before he could read a word, and once he has read them it opens.</summary>
    [Theory]
    [InlineData(0.2)]
    [InlineData(0.8)]
    public void Who_taps_the_next_level_as_somebody_comes_in_to_speak_goes_there_afterwards(double after)
    {
        for (int i = 1; i <= 6; i++)
        {
            m_map.Win($"{i}");
        }
        m_map.FinishRoad();
        TextBober speech = TextBober.CreateAndShow("Well.");
        m_map.Game.Seconds(after);
        new PlayerHand(m_map.Game).Click(Camera.Main.ToScreen(MapController.GetLevelButton("7")!.Host.Position));
        m_map.Game.Seconds(4);
        Assert.Equal(speech, DialogsController.Instance.GetLastDialog());

        new Mouse(m_map.Game).Click(speech.Buble.Host.Position, "his words");
        m_map.Game.Seconds(3);

        Assert.Equal("7", (DialogsController.Instance.GetLastDialog() as DialogLoadLevel)?.Level);
    }

    /// <summary>The border of his picture is free.</summary>
    [Theory]
    [InlineData(0.02f, "1")]
    [InlineData(0.15f, null)]
    public void A_level_that_was_named_can_be_tapped_close_to_the_speaker(float behindHim, string? opened)
    {
        m_map.Win("1");
        m_map.Win("2");
        m_map.FinishRoad();
        TextBober bubble = TextBober.CreateAndShow("There is iron in level 1, stage 2.");
        m_map.Game.Seconds(3);
        Vector2 pixel = new(0, Screen.Size.Y * 0.1f);
        while (!bubble.Girl.Host.Rect!.Covers(pixel))
        {
            pixel.X++;
        }
        if (pixel.X < 1)
        {
            // He stands on the left.
            while (bubble.Girl.Host.Rect!.Covers(pixel))
            {
                pixel.X++;
            }
            behindHim = -behindHim;
        }
        pixel.X += behindHim * Screen.Size.Y;
        SceneObject level = MapController.GetLevelButton("1")!.Host;
        Camera.Main.Host.Position += (level.Position - Camera.Main.ToWorld(pixel)) with { Z = 0 };

        new Mouse(m_map.Game).Click(level.Position, "the named level");
        m_map.Game.Seconds(3);

        Assert.Equal(opened, (DialogsController.Instance.GetLastDialog() as DialogLoadLevel)?.Level);
    }

    /// <summary>It looks for its place in the view that is there, and the player may have moved that.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(100)]
    [InlineData(160)]
    public void What_a_level_pays_leaves_the_next_one_free(float above)
    {
        for (int level = 1; level < 14; level++)
        {
            LevelsController.Instance.SetStageCompleted($"{level}", 1, 0);
        }
        m_map.Win("14");
        m_map.Game.Until(static () => TestMap.Map.IsClaimOpen);
        m_map.Game.Seconds(1);
        Vector3 view = Camera.Main.Host.Position;
        Screen.Resize(800, 1199);
        m_map.Game.Seconds(1);

        TestMap.Map.ScrollToPositionInWorld(view + new Vector3(0, above, 0), false, 0, Ease.Linear, ZoomState.Def);
        m_map.Game.Frame();
        Screen.Resize(800, 1200);
        m_map.Game.Seconds(1);

        Assert.NotEmpty(Sights.BoxesOf(SightKind.NewLevels));
        Assert.DoesNotContain(Sights.BoxesOf(SightKind.NewLevels), static level => Sights.IsHidden(level, [TestMap.Bubble!.Board]));
    }

    [Fact]
    public void The_veil_lifts_behind_the_hero()
    {
        SceneObject circles = Scene.Find<SadnessAnimationController>()!.CirclesContainer;
        Assert.Equal(0, circles.Find("lv_1")!.Scale.X);

        m_map.Win("1");
        m_map.Win("2");
        m_map.FinishRoad();

        Assert.Equal([1f, 1, 0], ((string[])["lv_1", "lv_2", "lv_3"]).Select(name => Scene.Find<SadnessAnimationController>()!.CirclesContainer.Find(name)!.Scale.X));
    }

    [Fact]
    public void The_hero_walks_on_in_new_clothes()
    {
        PlayerAvatar hero = TestMap.Map.PlayerAvatar;
        hero.SetSkin(PlayerAvatarSkin.World5Armor);
        m_map.Game.Frame();
        Assert.Single(hero.Host.FindAll<PlayerAvatarSkinController>());

        m_map.Win("1");
        m_map.Win("2");
        TestMap.Map.PlayerAvatar.SetSkin(PlayerAvatarSkin.World5Armor);
        m_map.FinishRoad();

        Assert.Equal("3", TestMap.Map.PlayerAvatar.CurrentPosition);
        Assert.True(TestMap.Map.PlayerAvatar.AnimationMoveSide.Host.IsActive);
    }

    [Fact]
    public void The_hero_can_vanish_and_appear_at_the_next_pin()
    {
        m_map.Win("1");
        m_map.Win("2");
        PlayerAvatar hero = TestMap.Map.PlayerAvatar;
        hero.SetTeleportModeForNextWalk();
        m_map.Claim();
        m_map.Game.Until(static () => Scene.Find("fx.spawn(Clone)") is not null);
        m_map.Game.Seconds(4);

        Assert.Null(Scene.Find("fx.spawn(Clone)"));
        Assert.Equal(Pin.PlayerPointIn.Position, hero.Host.Position);
        Assert.True(hero.IsVisible);
    }

    private static string Picture(LevelButton pin) => pin.Pin.GetComponent<Image>()!.Sprite!.Name;

    private static void Show(CurrencyType award) =>
        EventDispatcher.Instance.Raise(new ToggleLevelAwardBubbleEvent { Level = Level, Award = new Price(award, 1), IsEnabled = true });

    private static void Hide(CurrencyType award, bool respectCurrencyType) =>
        EventDispatcher.Instance.Raise(new ToggleLevelAwardBubbleEvent { Level = Level, Award = new Price(award, 0), RespectCurrencyType = respectCurrencyType });
}
