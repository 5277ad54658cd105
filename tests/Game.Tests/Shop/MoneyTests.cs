namespace TavinWendle.Tests.Shop;

public class MoneyTests
{
    [Fact]
    public void Who_lacks_coins_for_lightning_is_led_to_them_and_back()
    {
        using ShopGame shop = new(coins: 20);
        DialogShop.CreateAndShowAndCheckCoin(ShopType.Lightning, CurrencyType.VazaSaw, false);
        shop.WaitForShop(ShopType.Coin);
        Assert.Contains("costs 30", ShopGame.Open!.Host.Find<DialogShopWantGroup>()!.Label.Value);

        shop.Buy(CurrencyType.Coin, 200);
        shop.Game.Seconds(1);
        shop.Answer(isYes: false);
        shop.Game.Seconds(1);
        shop.WaitForShop(ShopType.Lightning);
        Assert.Equal(220, ShopGame.Count(CurrencyType.Coin));

        shop.Buy(CurrencyType.VazaSaw, 3);
        shop.Answer(isYes: true);
        shop.Settle();
        Assert.Equal((140, 3), (ShopGame.Count(CurrencyType.Coin), ShopGame.Count(CurrencyType.VazaSaw)));
        Assert.True(PurchaseService.Instance.IsPaying);
    }

    [Theory]
    [InlineData(ShopType.None, CurrencyType.VazaSaw, 1, 30)]
    [InlineData(ShopType.All, CurrencyType.VazaCrystal, 1, 40)]
    [InlineData(ShopType.Lightning, CurrencyType.VazaSaw, 3, 80)]
    [InlineData(ShopType.Life, CurrencyType.Life, 1, 20)]
    public void Coins_that_were_bought_for_something_lead_to_it_with_one_answer(ShopType place, CurrencyType goods, int amount, int price)
    {
        using ShopGame shop = new(coins: 10);
        LevelsController.Instance.SetStageCompleted("6", 1, 0);
        LifeController.Instance.StopInifiniteLives();
        LifeController.Instance.LockLife();
        int before = ShopGame.Count(goods);
        if (place == ShopType.None)
        {
            DialogShop.CreateAndShowAndCheckCoin(ShopType.Lightning, goods, false);
        }
        else
        {
            DialogShop.CreateAndShow(place)!.IsBosterOpen = true;
            shop.WaitForShop(place);
            shop.Mouse.Click(goods == CurrencyType.Life ? ShopGame.Open!.Host.Find<DialogShopLifeItemCoins>()!.Button : ShopGame.ButtonOf(goods, amount));
        }
        shop.Game.Seconds(2);
        shop.Buy(CurrencyType.Coin, 200);
        shop.Answer(isYes: true);
        shop.Game.Seconds(1);
        shop.Settle();
        Assert.Equal((210 - price, before + amount), (ShopGame.Count(CurrencyType.Coin), ShopGame.Count(goods)));
    }

    public static TheoryData<string, Action<VillageStoreMood>, int> Moods() => new()
    {
        { "answers twice", static store => store.AnswersTwice = true, 200 },
        { "is late", static store => store.SecondsToAnswer = 8, 200 },
        { "doesn't know the purchase yet", static store => store.FailuresToConsume = 3, 200 },
        { "refuses", static store => store.Refuses = true, 0 },
        { "tells no prices", static store => store.TellsNonsense = true, 200 },
    };

    [Theory, MemberData(nameof(Moods))]
    public void Whatever_the_store_does_coins_come_once_or_not_at_all(string mood, Action<VillageStoreMood> set, int coins)
    {
        using ShopGame shop = new(coins: 0);
        set(ShopGame.Store);
        DialogShop.CreateAndShow(ShopType.All);
        shop.WaitForShop(ShopType.All);
        shop.Buy(CurrencyType.Coin, 200);
        shop.Answer(isYes: true);
        shop.Game.Seconds(30);
        Assert.Equal(coins == 0, Scene.Find<DialogMessageBox>() is not null);
        while (Scene.Find<DialogMessageBox>() is { } box)
        {
            box.CloseDialog();
            shop.Game.Seconds(1);
        }
        Assert.Equal((mood, coins, true), (mood, ShopGame.Count(CurrencyType.Coin), InputController.Instance.InputEnabled));
        Assert.Null(Scene.Find<DialogLoading>());
    }

    [Fact]
    public void A_heart_that_comes_back_during_the_question_costs_nothing()
    {
        using ShopGame shop = new(coins: 100);
        LifeController lives = OfferHearts(shop);
        shop.Mouse.Click(ShopGame.Open!.Host.Find<DialogShopLifeItemCoins>()!.Button);
        shop.Game.Until(static () => Scene.Find<DialogMessageBox>() is { CurrentDialogState: DialogState.Displayed });
        Clock.Set(Clock.UtcNow.AddSeconds(lives.LivesRestoreTime + 1));
        shop.Answer(isYes: true);
        shop.Game.Seconds(3);
        Assert.Equal((100, lives.MaxLivesCount), (ShopGame.Count(CurrencyType.Coin), lives.CurrentLivesCount));
        Assert.False(ShopGame.Open!.Host.Find<DialogShopLifeItemCoins>()!.Button.Interactable);
    }

    [Fact]
    public void The_price_of_hearts_is_red_only_while_one_is_missing()
    {
        using ShopGame shop = new(coins: 0);
        LifeController lives = OfferHearts(shop);
        DialogShopLifeItemCoins hearts = ShopGame.Open!.Host.Find<DialogShopLifeItemCoins>()!;
        Assert.Equal((Color.Parse("#C01E40"), null), (hearts.Price!.Color, hearts.Button.Sprites.Disabled));
        Clock.Set(Clock.UtcNow.AddSeconds(lives.LivesRestoreTime + 1));
        shop.Game.Until(() => !hearts.Button.Interactable);
        Assert.Equal(Color.White, hearts.Price.Color);
        Assert.NotNull(hearts.Button.Sprites.Disabled);
    }

    [Fact]
    public void Play_money_runs_out_and_whoever_saves_can_buy_the_largest_pack()
    {
        using ShopGame shop = new(coins: 0);
        int[] prices = [.. Packs().Select(static pack => PlayMoney.PriceOf(pack.PurchaseId))];
        Assert.True(prices.Order().Take(3).Sum() <= PlayMoney.EachDay, "the three smallest packs");
        PurchaseData middle = Packs().Last(static pack => PlayMoney.ReachesFor(pack.PurchaseId));
        Assert.True(Buy(middle));
        Assert.True(PlayMoney.Left < prices.Max());

        PurchaseData next = Packs().First(static pack => !PlayMoney.ReachesFor(pack.PurchaseId));
        int coins = ShopGame.Count(CurrencyType.Coin);
        Assert.False(Buy(next));
        Assert.Equal(coins, ShopGame.Count(CurrencyType.Coin));

        Clock.Set(Clock.UtcNow.AddDays(1));
        Assert.True(PlayMoney.ReachesFor(middle.PurchaseId));
        Clock.Set(Clock.UtcNow.AddDays(7));
        Assert.True(Buy(Packs().MaxBy(static pack => PlayMoney.PriceOf(pack.PurchaseId))!));

        static List<PurchaseData> Packs() => GameData.Instanse.GetPackProductByType(CurrencyType.Coin);

        // False if the store refuses. It says why, and asks nothing.
        bool Buy(PurchaseData pack)
        {
            DialogShop.CreateAndShow(ShopType.All);
            shop.WaitForShop(ShopType.All);
            Text price = Scene.FindAll<DialogShopScrollInapps>().First(row => row.Data == pack).Price;
            Assert.Equal(PlayMoney.ReachesFor(pack.PurchaseId) ? Color.White : Color.Parse("#C01E40"), price.Color);
            shop.Buy(CurrencyType.Coin, pack.Purchase.Amount);
            shop.Game.Until(static () => Scene.Find<StorePanel>() is not null || Scene.Find<DialogMessageBox>() is { CurrentDialogState: DialogState.Displayed });
            bool isAsked = Scene.Find<StorePanel>() is not null;
            Assert.Equal(!isAsked, Scene.Find<DialogMessageBox>() is { } box && box.Host.FindAll<Text>().Any(static text => text.Value.EndsWith(Localizator.Instance.Get("store.spent"), StringComparison.Ordinal)));
            shop.Answer(isYes: true);
            if (!isAsked)
            {
                shop.Game.Seconds(1);
                ShopGame.Open!.CloseDialog();
            }
            shop.Settle();
            return isAsked;
        }
    }

    [Fact]
    public void Who_thinks_better_of_it_at_the_till_stands_in_the_shop_again()
    {
        using ShopGame shop = new(coins: 0);
        DialogShop.CreateAndShow(ShopType.All);
        shop.WaitForShop(ShopType.All);
        shop.Buy(CurrencyType.Coin, 200);
        shop.Answer(isYes: false);
        shop.Game.Until(static () => Scene.Find<DialogMessageBox>() is { CurrentDialogState: DialogState.Displayed });
        shop.Answer(isYes: true);
        shop.Game.Seconds(2);
        Assert.Equal(1, DialogsController.Instance.GetCountDialogs());
        shop.Buy(CurrencyType.Coin, 200);
        shop.Answer(isYes: true);
        shop.Settle();
        Assert.Equal(200, ShopGame.Count(CurrencyType.Coin));
    }

    [Fact]
    public void A_store_that_never_answers_lets_the_player_go_on()
    {
        using ShopGame shop = new(coins: 0);
        ShopGame.Store.IsSilent = true;
        DialogShop.CreateAndShow(ShopType.All);
        shop.WaitForShop(ShopType.All);
        shop.Buy(CurrencyType.Coin, 200);
        shop.Answer(isYes: true);
        shop.Game.Seconds(2);
        Assert.Null(Scene.Find<DialogLoading>());
        ShopGame.Store.IsSilent = false;
        shop.Buy(CurrencyType.Coin, 200);
        shop.Answer(isYes: true);
        shop.Settle();
        Assert.Equal(200, ShopGame.Count(CurrencyType.Coin));
    }

    [Theory]
    [InlineData(CurrencyType.Coin, 200, 200)]
    [InlineData(CurrencyType.VazaCrystal, 1, -40)]
    public void A_game_that_ends_by_force_after_any_write_of_a_purchase_has_all_of_it_or_nothing(CurrencyType goods, int amount, int coins)
    {
        const int Before = 100;
        List<TestInstallation> disks = [];
        using (ShopGame shop = new(Before))
        {
            LevelsController.Instance.SetStageCompleted("6", 1, 0);
            DialogShop.CreateAndShow(ShopType.All)!.IsBosterOpen = goods != CurrencyType.Coin;
            shop.WaitForShop(ShopType.All);
            Config.UserManager.ForceSave();
            void Copy() => disks.Add(shop.Disk.Copy());
            Preferences.Written += Copy;
            shop.Buy(goods, amount);
            shop.Answer(isYes: true);
            shop.Game.Seconds(4);
            Preferences.Written -= Copy;
        }
        List<bool> bought = [];
        foreach (TestInstallation disk in disks)
        {
            using ShopGame again = new(disk);
            again.Game.Seconds(2);
            (int Coins, int Goods) now = (ShopGame.Count(CurrencyType.Coin), ShopGame.Count(goods));
            (int, int) all = (Before + coins, goods == CurrencyType.Coin ? Before + coins : amount);
            Assert.Contains(now, new[] { all, (Before, goods == CurrencyType.Coin ? Before : 0) });
            bought.Add(now == all);
        }
        Assert.True(bought[^1]);
        Assert.Equal(bought.Order(), bought);
    }

    private static LifeController OfferHearts(ShopGame shop)
    {
        LifeController lives = LifeController.Instance;
        lives.StopInifiniteLives();
        lives.LockLife();
        DialogShop.CreateAndShow(ShopType.Life);
        shop.WaitForShop(ShopType.Life);
        return lives;
    }
}
