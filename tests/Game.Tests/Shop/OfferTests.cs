namespace TavinWendle.Tests.Shop;

public sealed class OfferTests
{
    [Theory]
    [InlineData(100, 0.25f, 20)]
    [InlineData(100, 0.75f, 80)]
    public void A_sale_ends_in_whole_tens(int price, float share, int sale)
    {
        using HeadlessGame game = new();
        GameData.Instanse.PhantomCrystalSalePercent = share;
        Assert.Equal(sale, DialogShopFantom.FindSalePrice(price));
    }

    [Fact]
    public void The_pack_for_new_players_is_over_for_good()
    {
        using HeadlessGame game = new();
        StarterPackTimer timer = new(TimeSpan.FromHours(1));
        Assert.True(timer.IsActive());
        Clock.Set(Clock.UtcNow.AddHours(1));
        Assert.False(timer.IsActive());
        Clock.Set(Clock.UtcNow.AddHours(-1));
        Assert.False(new StarterPackTimer(TimeSpan.FromHours(1)).IsActive());
    }

    [Theory]
    [InlineData(140)]
    [InlineData(20)]
    public void Bought_moves_let_a_lost_level_go_on_also_if_their_coins_had_to_be_bought(int coins)
    {
        using ShopGame shop = new(coins);
        LevelShortcut.Open("3", 2);
        shop.Game.Seconds(6);
        Mission moves = GameplayUi.PlayedLevel.Goals.GetCurrentMovesLimitMission()!;
        moves.CurrentValue = 1;
        GameplayUi.PlayedLevel.Drop(PieceType.A1, 0, 0);
        shop.WaitForShop(ShopType.OutOfMoves);
        shop.Mouse.Click(ShopGame.Open!.Host.Find<DialogShopOutOfItem>()!.Host.Find<Button>()!);
        if (coins < GameData.Instanse.InstantMovesPrice)
        {
            shop.WaitForShop(ShopType.Coin);
            shop.Buy(CurrencyType.Coin, 200);
            coins += 200;
        }
        shop.Answer(isYes: true);
        shop.Settle();
        shop.Game.Seconds(1);
        Assert.Equal((coins - GameData.Instanse.InstantMovesPrice, 5), (ShopGame.Count(CurrencyType.Coin), moves.CurrentValue));
        GameplayUi.PlayedLevel.Drop(PieceType.A1, 4, 0);
        shop.Game.Seconds(2);
        Assert.Equal(4, moves.CurrentValue);
    }

    [Fact]
    public void Hearts_whose_coins_had_to_be_bought_begin_the_lost_level_anew()
    {
        using ShopGame shop = new(coins: 0);
        LifeController.Instance.StopInifiniteLives();
        LevelShortcut.Open("3", 2);
        shop.Game.Seconds(6);
        GameplayUi.PlayedLevel.Drop(PieceType.A1, 0, 0);
        GameManager lost = GameManager.Instance;
        LifeController.Instance.LockLife();
        DialogShop.CreateAndShow(ShopType.Life, isMapLoad: true);
        shop.WaitForShop(ShopType.Life);
        shop.Mouse.Click(ShopGame.Open!.Host.Find<DialogShopLifeItemCoins>()!.Button);
        shop.WaitForShop(ShopType.Coin);
        shop.Buy(CurrencyType.Coin, 200);
        shop.Game.Seconds(1);
        shop.Answer(isYes: true);
        shop.Game.Until(() => RunningGame.HasSingle<GameManager>() && GameManager.Instance != lost);
        Assert.Equal(180, ShopGame.Count(CurrencyType.Coin));
    }

    [Theory]
    [InlineData(ShopType.OutOfMoves)]
    [InlineData(ShopType.OutOfCells)]
    [InlineData(ShopType.BombDetonation)]
    public void Who_declines_a_rescue_has_lost_the_level(ShopType rescue)
    {
        using ShopGame shop = new(coins: 1000);
        LevelShortcut.Open("3", 2);
        shop.Game.Seconds(6);
        DialogShop.CreateAndShow(rescue);
        shop.WaitForShop(rescue);
        shop.Mouse.Click(ShopGame.Open!.CloseButton!);
        shop.Game.Until(static () => Scene.Find<DialogLevelFailed>() is { CurrentDialogState: DialogState.Displayed }, 8);
        Assert.Equal(1000, ShopGame.Count(CurrencyType.Coin));
    }

    /// <summary>Coins alone would be no booster. Before its level there is none to be had.</summary>
    [Theory]
    [InlineData(PieceType.Crystal, 100, ShopType.Crystal)]
    [InlineData(PieceType.Crystal, 20, ShopType.Coin)]
    [InlineData(PieceType.Saw, 100, ShopType.None)]
    public void An_empty_slot_of_the_drawer_leads_to_its_own_booster(PieceType booster, int coins, ShopType expected)
    {
        using ShopGame shop = new(coins);
        LevelsController.Instance.SetStageCompleted("5", 1, 0);
        LevelShortcut.Open("3", 2);
        shop.Game.Seconds(6);
        Scene.Find<ChangeStateBottomPanel>()!.OnOpenShop();
        shop.Game.Seconds(1);
        shop.Mouse.Click(Scene.FindAll<ShopItem>().Single(slot => slot.CurrentType == booster));
        shop.Game.Seconds(1.5);

        Assert.Equal((expected, expected == ShopType.None, true),
            (ShopGame.Open?.DialogType ?? ShopType.None, DialogsController.Instance.GetLastDialog() is DialogMessageBox, GameManager.Instance.IsShopOpened));
    }

    /// <summary>He has bought one before, and knows where the price will be.</summary>
    [Theory]
    [InlineData(0.1)]
    [InlineData(0.3)]
    public void The_price_of_a_booster_can_be_tapped_while_its_shop_slides_in(double after)
    {
        using ShopGame shop = new(coins: 100);
        LevelsController.Instance.SetStageCompleted("5", 1, 0);
        LevelShortcut.Open("3", 2);
        shop.Game.Seconds(6);
        DialogShop.CreateAndShow(ShopType.Crystal);
        shop.WaitForShop(ShopType.Crystal);
        Vector2 price = Camera.Main.ToScreen(ShopGame.ButtonOf(CurrencyType.VazaCrystal, 1).Host.Position);
        shop.Mouse.Click(ShopGame.Open!.CloseButton!);
        shop.Game.Seconds(2);

        InventoryItem slot = GameManager.Instance.GameBoard.GetInventoryItem(CurrencyType.VazaCrystal)!;
        shop.Mouse.Click(Camera.Main.ToScreen(slot.Host.Position));
        shop.Game.Seconds(after);
        shop.Mouse.Click(price);
        shop.Game.Seconds(2);

        Assert.Equal((typeof(DialogMessageBox), 100), (DialogsController.Instance.GetLastDialog()?.GetType(), ShopGame.Count(CurrencyType.Coin)));
    }

    [Fact]
    public void Coins_bought_beside_the_board_are_counted_above_it()
    {
        using ShopGame shop = new(coins: 20);
        LevelShortcut.Open("3", 2);
        shop.Game.Seconds(6);
        DialogShop.CreateAndShowAndCheckCoin(ShopType.Lightning, CurrencyType.VazaSaw, false);
        shop.WaitForShop(ShopType.Coin);
        Assert.Contains("costs 30", ShopGame.Open!.Host.Find<DialogShopWantGroup>()!.Label.Value);
        shop.Buy(CurrencyType.Coin, 200);
        shop.WaitForShop(ShopType.Lightning);
        shop.Game.Seconds(3);
        Assert.Equal("220", Scene.Find<GamePlayTopPanelCoins>()!.GetComponent<Text>()!.Value);
    }

    [Theory]
    [InlineData(ShopType.OutOfCells)]
    [InlineData(ShopType.BombDetonation)]
    public void The_button_of_a_rescue_asks_for_the_coins(ShopType rescue)
    {
        using ShopGame shop = new(coins: 1000);
        LevelShortcut.Open("3", 2);
        shop.Game.Seconds(6);
        DialogShop.CreateAndShow(rescue);
        shop.WaitForShop(rescue);
        shop.Game.Seconds(2);
        shop.Mouse.Click(ShopGame.Open!.Host.Find<DialogShopScrollItemBase>()!.Host.Find<Button>()!);
        shop.Game.Until(static () => Scene.Find<DialogMessageBox>() is { CurrentDialogState: DialogState.Displayed }, 5);
    }

    [Fact]
    public void A_pack_that_arrives_when_the_shop_is_closed_is_shown_piece_by_piece()
    {
        using ShopGame shop = new(coins: 0);
        int shown = 0;
        EventDispatcher.Instance.AddListener<DialogChangedStateEvent>(e => shown += e.Self is DialogBuyInventory { CurrentDialogState: DialogState.StartShowAnimation } ? 1 : 0);
        PurchaseService.Instance.OnPurchase(PurchaseController.StarterPackId, true);
        shop.Game.Until(static () => Scene.Find<DialogMessageBox>() is { CurrentDialogState: DialogState.Displayed });
        Assert.All(GameData.Instanse.Packs[0].Purchases.Where(static part => part.Currency is CurrencyType.Coin or CurrencyType.VazaCrystal),
            static part => Assert.Equal(part.Amount, ShopGame.Count(part.Currency)));
        shop.Answer(isYes: true);
        shop.Game.Seconds(2);
        shop.Settle();
        Assert.Equal(3, shown);
    }
}
