namespace TavinWendle.Tests.Map.Buildings;

public class MonumentTests
{
    private static SpecialBuildingController Castle => TestMap.Map.SpecialBuildingController!;

    private static int Coins => CurrencyHelper.GetResourceAmount(CurrencyType.Coin);

    [Fact]
    public void A_monument_grows_part_by_part_and_pays_for_each_once()
    {
        using TestMap map = new();
        Config.UserManager.Instance.SetValue(UMFields.MAP_IS_INTRO_COMPLETED, true);
        Config.UserManager.Instance.SetValue(UMFields.MAP_SPECIAL_BUILDING_LEVEL(SpecialBuildingType.Castle), 0);
        Let(FsmStateCastle.Hi);
        map.Open();
        Assert.Equal(0, Castle.GetLevel(SpecialBuildingType.Castle));
        LevelsController.Instance.UnlockLevel("19", 1);
        CurrencyHelper.AddResource(CurrencyType.Flower, 14, "test", true);
        map.Open();
        map.Game.Seconds(2);
        Look(map, "castle-0");
        Castle.OnClickLevelUp();
        Assert.Equal(1, Castle.GetLevel(SpecialBuildingType.Castle));
        map.Game.Seconds(2);
        TextBober words = Scene.Find<TextBober>()!;
        map.Picture("castle-1");
        map.Click(words.Buble);
        map.Game.Seconds(2);

        CurrencyHelper.AddResource(CurrencyType.Flower, 21, "test", true);
        Castle.UpdateBuildingElementPanel();
        map.Game.Seconds(1);
        map.Picture("castle-2");
        Castle.OnClickLevelUp();
        Assert.Equal((2, 20), (Castle.GetLevel(SpecialBuildingType.Castle), CurrencyHelper.GetResourceAmount(CurrencyType.Flower)));
        map.Game.Seconds(0.5);
        map.Picture("castle-3");
        // A map that loads meanwhile shows the coins first.
        EventDispatcher.Instance.Raise(new SpecialBuildingCollectResourceEvent { Building = SpecialBuildingType.Castle, Element = BuildingElementEnum.Element1 });
        map.Game.Seconds(6);
        map.Picture("castle-4");

        Let(FsmStateCastle.Disabled);
        Config.UserManager.ForceSave();
        using TestMap next = new(map.Disk());
        next.Game.Seconds(4);
        Look(next, "castle-5");
        int before = Coins;
        next.Click(Scene.Find<SpecialBuildingCoinsReward>()!.Button);
        next.Game.Seconds(4);
        Assert.Equal(before + 40, Coins);
        next.Open();
        next.Game.Seconds(1);
        Assert.Null(Scene.Find<SpecialBuildingCoinsReward>());

        CurrencyHelper.AddResource(CurrencyType.Flower, 200, "test", true);
        Castle.UpdateBuildingElementPanel();
        for (int level = 2; level < 6; level++)
        {
            Castle.OnClickLevelUp();
            next.Game.Seconds(8);
            next.Picture($"castle-{level + 4}");
        }
        Castle.OnClickLevelUp();
        Assert.Equal((6, 20 + 200 - 22 - 30 - 37 - 45), (Castle.GetLevel(SpecialBuildingType.Castle), CurrencyHelper.GetResourceAmount(CurrencyType.Flower)));
        next.Open();
        next.Game.Seconds(4);
        Look(next, "castle-10");
    }

    [Fact]
    public void The_green_button_builds_what_is_paid_for_and_leads_on_once_that_was_seen()
    {
        using TestMap map = new();
        Let(FsmStateCastle.Disabled);
        LevelsController.Instance.UnlockLevel("20", 1);
        CurrencyHelper.AddResource(CurrencyType.Flower, 15, "test", true);
        map.Open();
        map.FinishRoad();
        map.Game.Seconds(2);
        PlayNextButton green = Scene.Find<PlayNextButton>()!;
        map.Picture("green-builds");
        Assert.Equal("Build it", green.Label.Value);

        map.Click(green);
        map.Game.Seconds(2);
        map.Picture("green-waits");
        Assert.Equal((2, 0f), (Castle.GetLevel(SpecialBuildingType.Castle), green.GetComponent<CanvasGroup>()!.Alpha));

        map.Game.Seconds(4);
        map.Picture("green-leads-on");
        Assert.Equal(("Play 20", 1f), (green.Label.Value, green.GetComponent<CanvasGroup>()!.Alpha));
    }

    [Theory]
    [InlineData(576, 1024)]
    [InlineData(1056, 660)]
    public void Neither_its_price_nor_its_coins_hide_the_castle(int width, int height)
    {
        using TestMap map = new();
        Screen.Resize(width, height);
        Let(FsmStateCastle.Disabled);
        LevelsController.Instance.UnlockLevel("30", 1);
        CurrencyHelper.AddResource(CurrencyType.Flower, 200, "test", true);
        map.Open();
        map.FinishRoad();
        for (int level = 2; level <= 5; level++)
        {
            Castle.OnClickLevelUp();
            map.Game.Seconds(8);
            UiRect coins = Scene.Find<SpecialBuildingCoinsReward>()!.Host.Rect!;
            Rect[] over = [Scene.Find<SpecialBuildingElementPanel>()!.Box, Rect.Around(coins.Host.Position.AsVector2(), coins.FullSize * coins.Host.WorldScale.AsVector2())];
            Rect castle = Assert.Single(Scene.FindAll<SpecialBuildingElement>().SelectMany(static part => part.Host.FindAll<SpriteRenderer>()), static picture => picture.Enabled).Bounds;
            Assert.True(over.Sum(box => Sights.Covered(box, [castle])) < 0.05f * castle.Width * castle.Height, $"level {level}: {over[0]} and {over[1]} lie over {castle}");
            map.Picture($"castle-{width}-{level}");
            map.Click(Scene.Find<SpecialBuildingCoinsReward>()!.Button);
            map.Game.Seconds(3);
        }
    }

    [Theory]
    [InlineData(Scenes.MapEngland, "23")]
    [InlineData(Scenes.MapFrance, "w2-24")]
    [InlineData(Scenes.MapWorld3, "w3-16")]
    [InlineData(Scenes.MapWorld4, "w4-16")]
    [InlineData(Scenes.MapWorld5, "w5-25")]
    [InlineData(Scenes.MapWorld6, "w6-18")]
    [InlineData(Scenes.MapWorld7, "w7-23")]
    public void The_coins_of_each_part_lie_in_view_and_cover_nothing_that_is_wanted(Scenes land, string level)
    {
        using TestMap map = new(map: land);
        LevelsController.Instance.UnlockLevel(level, 1);
        map.Open();
        map.FinishRoad();
        for (int part = 1; part <= Castle.GetMaxBuildingLevel; part++)
        {
            CurrencyHelper.AddResource(Castle.CurrencyType, 100, "test", true);
            Castle.UpdateBuildingElementPanel();
            Castle.OnClickLevelUp();
            map.Game.Seconds(8);
            SpecialBuildingCoinsReward coins = Scene.Find<SpecialBuildingCoinsReward>()!;
            Rect box = coins.Host.Rect!.WorldBox;
            Assert.True(TestMap.Map.TopPanelController.LeavesFree(box), $"the coins of part {part} are not in view");
            Assert.DoesNotContain(Sights.Of(SightKind.Wanted | SightKind.Levels), one => Sights.Covered(box, [one.Box]) > 0.05f * box.Width * box.Height);

            int before = Coins;
            map.Click(coins.Button);
            map.Game.Seconds(3);
            Assert.Equal(before + coins.RewardPrice.Amount, Coins);
        }
    }

    [Theory]
    [InlineData(Scenes.MapEngland, "23")]
    [InlineData(Scenes.MapFrance, "w2-24")]
    [InlineData(Scenes.MapWorld5, "w5-25")]
    [InlineData(Scenes.MapWorld7, "w7-23")]
    public void Coins_that_nobody_takes_lie_beside_each_other(Scenes land, string level)
    {
        using TestMap map = new(map: land);
        LevelsController.Instance.UnlockLevel(level, 1);
        Screen.Resize(1366, 768);
        map.Open();
        map.FinishRoad();
        Config.UserManager.Instance.SetValue(UMFields.MAP_SPECIAL_BUILDING_LEVEL(Castle.BuildingType), Castle.GetMaxBuildingLevel + 1);
        for (BuildingElementEnum part = BuildingElementEnum.Element1; (int)part <= Castle.GetMaxBuildingLevel; part++)
        {
            SpecialBuildingController.SaveToConfigRewardCoins(Castle.BuildingType, part, SpecialElementCoinsCount.Max);
        }
        map.Open();
        map.Game.Seconds(4);
        Look(map, $"coins-left-{land}");

        Rect[] heaps = [.. Sights.BoxesOf(SightKind.Rewards)];
        Assert.Equal(Castle.GetMaxBuildingLevel, heaps.Length);
        Assert.All(heaps.Index(), heap => Assert.False(Sights.IsHidden(heap.Item, [.. heaps.Where((_, other) => other != heap.Index)])));
        Assert.DoesNotContain(Sights.BoxesOf(SightKind.Levels), pin => Sights.IsHidden(pin, heaps));
    }

    [Theory]
    [InlineData(SpecialElementCoinsCount.One)]
    [InlineData(SpecialElementCoinsCount.Max)]
    [InlineData(SpecialElementCoinsCount.ManyCoins)]
    public void Coins_beside_a_monument_are_taken_once_and_leave_nothing_behind(SpecialElementCoinsCount kind)
    {
        using TestMap map = new();
        Let(FsmStateCastle.Disabled);
        LevelsController.Instance.UnlockLevel("19", 1);
        Config.UserManager.Instance.SetValue(UMFields.MAP_SPECIAL_BUILDING_LEVEL(SpecialBuildingType.Castle), 3);
        SpecialBuildingController.SaveToConfigRewardCoins(SpecialBuildingType.Castle, BuildingElementEnum.Element2, kind);
        map.Open();
        map.Game.Seconds(1);
        if (kind == SpecialElementCoinsCount.ManyCoins)
        {
            Castle.CreateCoins();
        }
        map.Game.Seconds(3);
        Look(map, $"coins-{kind}");
        SpecialBuildingCoinsReward coins = Scene.Find<SpecialBuildingCoinsReward>()!;
        (int before, int worth) = (Coins, coins.RewardPrice.Amount);
        Assert.True(worth > 0);

        map.Click(coins.Button);
        map.Game.Seconds(6);

        Assert.Equal(before + worth, Coins);
        Assert.Null(Scene.Find<SpecialBuildingCoinsReward>());
        Assert.Empty(Scene.FindAll<WinSceneCoin>());
    }

    /// <summary>How far the story is that ends where the monument begins.</summary>
    private static void Let(FsmStateCastle state) => FsmController.Instance.SetStateForObject(FsmController.Instance.GetFsmObject("Castle")!, new FsmState(state));

    private static void Look(TestMap map, string name)
    {
        TestMap.Map.ScrollToPositionInWorld(Castle.PointFirstElement.Position, false, 0, null, ZoomState.Def);
        map.Game.Seconds(0.5);
        map.Picture(name);
    }
}
