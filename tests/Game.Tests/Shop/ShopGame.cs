namespace TavinWendle.Tests.Shop;

/// <summary>The whole game on the first map, with the store open and nobody at its till.</summary>
internal sealed class ShopGame : IDisposable
{
    public ShopGame(int coins) : this(new TestInstallation()) => Give(CurrencyType.Coin, coins);

    /// <summary>Goes on with what is on this disk.</summary>
    public ShopGame(TestInstallation disk)
    {
        Disk = disk;
        Game = disk.Start();
        Mouse = new Mouse(Game);
        Screen.Resize(576, 1024);
        Preferences.SetBool("Publisher/Consent", true);
        FirstScene.Open();
        Game.Until(static () => VariantLoader.Instance is { IsCommonLoaded: true } && PurchaseController.sharedInstance is { IsBillingInitializeSucceeded: true });
        MapShortcut.Open(Scenes.MapEngland);
        Game.Seconds(1);
    }

    public TestInstallation Disk { get; }

    public HeadlessGame Game { get; }

    public Mouse Mouse { get; }

    public static VillageStoreMood Store => RunningGame.Single<VillageStoreMood>();

    public static DialogShop? Open => DialogsController.Instance.GetDialogs<DialogShop>().LastOrDefault(static shop => shop.CurrentDialogState == DialogState.Displayed);

    public static int Count(CurrencyType currency) => CurrencyHelper.GetResourceAmount(currency);

    public static void Give(CurrencyType currency, int amount) => Config.UserManager.Instance.SetValue(UMFields.Balance(currency), amount);

    public void WaitForShop(ShopType type) => Game.Until(() => Open?.DialogType == type && InputController.Instance.InputEnabled);

    /// <summary>The button of the row that sells so much.</summary>
    public static Button ButtonOf(CurrencyType currency, int amount) =>
        Open!.Host.FindAll<DialogShopItem>().Where(one => one.Data.Purchase == new Price(currency, amount)).Select(static one => one.Host)
            .Concat(Open.Host.FindAll<DialogShopScrollInapps>().Where(one => one.Data?.Purchase == new Price(currency, amount)).Select(static one => one.Host))
            .First().Find<Button>()!;

    public void Buy(CurrencyType currency, int amount) => Mouse.Click(ButtonOf(currency, amount));

    /// <summary>The store's question, or the game's own.</summary>
    public void Answer(bool isYes)
    {
        Game.Until(static () => Scene.Find<StorePanel>() is not null || Scene.Find<DialogMessageBox>() is { CurrentDialogState: DialogState.Displayed });
        Game.Frame();
        if (Scene.Find<StorePanel>() is { } panel)
        {
            IReadOnlyList<Button> buttons = panel.Host.FindAll<Button>();
            Mouse.Click(buttons[isYes ? ^2 : ^1]);
        }
        else
        {
            Mouse.Click(Scene.Find<DialogMessageBox>()!.ButtonsPanel!.FindAll<Button>()[isYes ? 0 : ^1]);
        }
    }

    /// <summary>Until all dialogs are gone and everything has landed.</summary>
    public void Settle()
    {
        Game.Seconds(1);
        Game.Until(static () => DialogsController.Instance.GetCountDialogs() == 0 && InputController.Instance.InputEnabled && Scene.Find<RewardFlight>() is null);
    }

    public void Dispose()
    {
        Game.Dispose();
        Disk.Dispose();
    }
}
