using Config;

namespace TavinWendle.Tests.Map;

public class CounterTests
{
    [Fact]
    public void The_reward_of_a_task_waits_to_be_taken_out_of_its_box_and_flies_to_its_counter()
    {
        using TestMap map = new();
        map.Open();
        List<SceneObject?> landed = [];
        EventDispatcher.Instance.AddListener<BulbImageEvent>(e => landed.Add(e.ObjectForBulbAnimation));
        DialogQuestReward.CreateAndShow(new Price(CurrencyType.Coin, 3), null, isMain: false, delay: 0);
        map.Game.Seconds(2);
        Canvas counter = Scene.FindTagged("CoinCounterUI")!.GetComponent<Canvas>()!;
        Assert.Equal("Dialogs", counter.Layer);

        map.Picture("reward-of-task");
        map.Game.Seconds(5);
        DialogQuestReward box = Scene.Find<DialogQuestReward>()!;
        Assert.Equal((DialogState.Displayed, 0), (box.CurrentDialogState, landed.Count));
        box.CloseDialog();
        map.Game.Seconds(0.7 + 2 * 0.15 + 1.3);
        Assert.True(box.Exists());
        map.Game.Seconds(1);
        Assert.Null(Scene.Find<DialogQuestReward>());
        Assert.Equal(3, landed.Count);
        Assert.All(landed, static target => Assert.Equal("CoinUI", target?.Tag));
        Assert.Equal("Hud", counter.Layer);
    }

    /// <summary>As soon as he can see it.</summary>
    [Theory]
    [InlineData(0.3)]
    [InlineData(0.7)]
    public void The_reward_of_a_task_can_be_taken_while_its_box_still_swings(double after)
    {
        using TestMap map = new();
        DialogQuestReward.CreateAndShow(new Price(CurrencyType.Coin, 3), null, isMain: false, delay: 0);
        map.Game.Until(static () => Scene.Find<DialogQuestReward>() is { CurrentDialogState: DialogState.StartShowAnimation });
        map.Game.Seconds(after);
        map.Click(Scene.Find<DialogQuestReward>()!.RewardBoxAnimator);
        map.Game.Seconds(4);

        Assert.Null(Scene.Find<DialogQuestReward>());
    }

    [Theory]
    [InlineData(CurrencyType.Coin)]
    [InlineData(CurrencyType.SpecialStone)]
    [InlineData(CurrencyType.VazaCrystal)]
    [InlineData(CurrencyType.Life)]
    public void A_gift_is_counted_when_it_lands(CurrencyType currency)
    {
        using TestMap map = new();
        new SceneObject("analytics").Add<GameAnalyticsToggler>();
        new SceneObject("application").Add<ApplicationController>();
        LifeController.Instance.StopInifiniteLives();
        UserManager.Instance.SetValue(UMFields.LIFES_CURRENT_KEY, 2);
        UserManager.Instance.SetValue(UMFields.Balance(currency), 2);
        map.Open();
        int landed = 0;
        EventDispatcher.Instance.AddListener<BulbImageEvent>(_ => landed++);
        Text counter = TestMap.Map.TopPanelController.GetLabelByType(currency) ?? Scene.Find<MapLivesController>()!.LblCount;

        CurrencyHelper.AddRewardWithDefaultAnimation([new Price(currency, 2)], null, "test");
        Assert.Equal(4, CurrencyHelper.GetResourceAmount(currency));
        while (landed == 0)
        {
            Assert.Equal("2", counter.Value);
            map.Game.Frame();
        }
        map.Game.Seconds(2);
        Assert.Equal("4", counter.Value);
    }

    [Fact]
    public void Coins_count_up_when_they_land()
    {
        using TestMap map = new();
        Text coins = TestMap.Map.TopPanelController.LblCoins;
        CurrencyHelper.AddResource(CurrencyType.Coin, 350, "test", isUpdateEvent: true);
        UserManager.Instance.SetValue(UMFields.PENDING_CLAIM_LEVEL, "1@1");
        UserManager.Instance.SetValue(UMFields.PENDING_CLAIM_REWARD, ListPriceJsonHelper.Serialize([new(CurrencyType.Coin, 100)]));
        CurrencyHelper.AddResource(CurrencyType.Coin, 100, "test", isUpdateEvent: true);
        Assert.Equal("350", coins.Value);
        UserManager.Instance.Remove(UMFields.PENDING_CLAIM);

        bool? isSkipped = null;
        TestMap.Map.ResourcesDelivery(
            new ReturnToMapDef { LevelId = "1", Stage = 1, Rewards = [new Price(CurrencyType.Coin, 100)] }, skipped => isSkipped = skipped);
        map.Game.Until(() => isSkipped is not null);
        Assert.False(isSkipped);
        map.Game.Seconds(0.3);
        Assert.InRange(int.Parse(coins.Value), 351, 449);
        map.Game.Seconds(2);
        Assert.Equal("450", coins.Value);
    }

    [Fact]
    public void Coins_that_wait_on_another_map_are_counted_on_this_one()
    {
        using TestMap map = new();
        UserManager.Instance.SetValue(UMFields.PENDING_CLAIM_LEVEL, "w2-25@1");
        UserManager.Instance.SetValue(UMFields.PENDING_CLAIM_REWARD, ListPriceJsonHelper.Serialize([new(CurrencyType.Coin, 35)]));
        UserManager.Instance.SetValue(UMFields.Balance(CurrencyType.Coin), 80);
        map.Open();
        Assert.Equal("80", TestMap.Map.TopPanelController.LblCoins.Value);
    }

    [Fact]
    public void A_heart_that_comes_with_time_is_seen_at_once()
    {
        using TestMap map = new();
        LifeController.Instance.StopInifiniteLives();
        UserManager.Instance.SetValue(UMFields.LIFES_CURRENT_KEY, 0);
        UserManager.Instance.SetValue(UMFields.LIFES_TIMESTAMP, Clock.UtcNow);
        MapLivesController counter = Scene.Find<MapLivesController>()!;
        counter.UpdateCount();
        map.Game.Seconds(1);
        Assert.Equal("0", counter.LblCount.Value);
        Clock.Set(Clock.UtcNow.AddSeconds(LifeController.Instance.LivesRestoreTime + 1));
        map.Game.Seconds(1);
        Assert.Equal("1", counter.LblCount.Value);
    }

    [Theory]
    [InlineData("", "1", true)]
    [InlineData("Wood:3", "1", true)]
    [InlineData("Coin:3", "99", true)]
    [InlineData("Coin:3 Wood:3", "1", false)]
    [InlineData("Iron:3", "1", false)]
    public void A_delivery_ends_exactly_once_whatever_it_brings(string rewards, string level, bool isSkipped)
    {
        using TestMap map = new();
        // He will need iron, and nobody else will need anything.
        UserManager.Instance.SetValue(UMFields.FSM_STATE("BlackSmith"), "BlackSmith:HasAnvil");
        map.Open();
        List<bool> ends = [];
        TestMap.Map.ResourcesDelivery(
            new ReturnToMapDef
            {
                LevelId = level,
                Stage = 1,
                Rewards = [.. rewards.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(static one => one.Split(':')).Select(static one => new Price(Enum.Parse<CurrencyType>(one[0]), int.Parse(one[1])))],
            },
            ends.Add);
        map.Game.Seconds(5);
        Assert.Equal([isSkipped], ends);
    }

    [Fact]
    public void The_panel_shows_again_when_everybody_who_hid_it_has_said_so()
    {
        using TestMap map = new();
        CanvasGroup panel = TestMap.Map.TopPanelController.Group;
        object story = new Version();
        foreach ((object who, bool isShow, float alpha) in ((object, bool, float)[])[(story, false, 0), (this, false, 0), (story, true, 0), (story, true, 0), (this, true, 1), (this, true, 1)])
        {
            EventDispatcher.Instance.Raise(new MapTopPanelToggleEvent { Who = who, isShow = isShow, Animated = false });
            Assert.Equal(alpha, panel.Alpha);
        }
        map.Game.Frame();
    }

    [Fact]
    public void The_drawer_shows_new_boosters_for_seven_seconds_unless_the_player_shuts_it()
    {
        using TestMap map = new();
        MapTopPanelController panel = TestMap.Map.TopPanelController;
        map.Game.Seconds(1);
        Assert.Equal("shut", Drawer());

        EventDispatcher.Instance.Raise(new AddBosterEvent { Currency = CurrencyType.Coin });
        map.Game.Seconds(1);
        Assert.Equal("shut", Drawer());

        EventDispatcher.Instance.Raise(new AddBosterEvent { Currency = CurrencyType.VazaCrystal });
        map.Game.Seconds(6);
        Assert.Equal("open", Drawer());
        EventDispatcher.Instance.Raise(new AddBosterEvent { Currency = CurrencyType.VazaCrystal });
        map.Game.Seconds(6);
        Assert.Equal("open", Drawer());
        map.Game.Seconds(2);
        Assert.Equal("shut", Drawer());

        map.Click(panel.OpenTogle);
        map.Game.Seconds(8);
        Assert.Equal("open", Drawer());
        map.Click(panel.CloseTogle);
        map.Game.Seconds(1);
        Assert.Equal("shut", Drawer());
        // It waits behind the beam, where nobody can mean it.
        Assert.DoesNotContain(Scene.FindAll<BagTile>(), static tile => Pointing.At(Camera.Main.ToScreen(tile.Host.Position))?.Host.IsBelow(tile.Host.Parent!) == true);

        string Drawer() => (panel.BoosterPanel.AnchoredPosition.Y, panel.OpenTogle.Host.Active, panel.CloseTogle.Host.Active) switch
        {
            (-95, false, true) => "open",
            (-32, true, false) => "shut",
            var other => $"{other}",
        };
    }

    [Fact]
    public void The_drawer_leaves_somebodys_words_free()
    {
        using TestMap map = new();
        map.Open();
        SceneObject bubble = TestMap.Map.DialogRebuildPrefab.Copy();
        bubble.Position = TestMap.Map.TopPanelController.BoosterPanel.Host.Position - new Vector3(0, 260, 0);
        bubble.Find<DialogRebuild>()!.Init(new DialogRebuildDef { Mode = DialogRebuildMode.Hello, Text = "Lightning?" });
        map.Game.Seconds(1);
        bubble.Position += new Vector3(0, 130, 0);
        EventDispatcher.Instance.Raise(new AddBosterEvent { Currency = CurrencyType.VazaCrystal });
        map.Game.Seconds(1.5);

        Assert.False(TestMap.Map.TopPanelController.CloseTogle.Host.Active);
    }

    [Fact]
    public void A_present_of_infinite_lives_counts_up_when_it_lands_and_the_clock_agrees()
    {
        using TestMap map = new();
        LifeController lives = LifeController.Instance;
        lives.AdjustInfiniteLivesTimerBySeconds(100 - (int)lives.GetRemainingInfiniteLivesTime());
        Text timer = TestMap.Map.TopPanelController.InfiniteLivesPanel.LblTimer;
        map.Game.Seconds(0.3);

        CurrencyHelper.AddResource(CurrencyType.InfiniteLives, 3600, "test", isUpdateEvent: true);
        Assert.Equal("00:01:40", timer.Value);
        EventDispatcher.Instance.Raise(new UpdateInfiniteLivesCounterEvent { CountToAdd = 3600, IsStart = true });
        map.Game.Seconds(2);
        Assert.Equal("00:01:40", timer.Value);
        EventDispatcher.Instance.Raise(new UpdateInfiniteLivesCounterEvent { CountToAdd = 3600 });
        map.Game.Seconds(0.76);
        Assert.StartsWith("00:3", timer.Value);
        map.Game.Seconds(0.8);
        Assert.Equal("01:01:40", timer.Value);
        Assert.InRange(lives.GetRemainingInfiniteLivesTime(), 3698, 3700);
    }
}
