namespace TavinWendle;

/// <summary>Tells in the coin shop what the player wanted and could not pay.</summary>
public sealed class DialogShopWantGroup : Component
{
    private const float SecondsBeforeTitle = 0.1f;

    [Required, Doc("What was wanted.")] public Text Label { get; set; } = null!;

    /// <summary>The shop that sent the player for coins; <see cref="ShopType.All"/> for none.</summary>
    public static ShopType Type
    {
        get => RunningGame.Single<State>().Type;
        set => RunningGame.Single<State>().Type = value;
    }

    private static bool IsEventWorld => LevelsController.Instance.CurrentWorldName == nameof(Scenes.Infinite);

    /// <summary>By the shop that sent him.</summary>
    public void SetData()
    {
        GameData goods = GameData.Instanse;
        (Price wanted, int coins) = Type switch
        {
            ShopType.All => (default, goods.InstantSherifMovesPrice),
            ShopType.OutOfCells when IsEventWorld => (default, goods.InfiniteGameRemovePrice),
            ShopType.OutOfCells when goods.GetFirstPack(CurrencyType.VazaSaw) is { } pack => (pack.Purchase, pack.Price.Amount),
            ShopType.OutOfMoves => (new Price(CurrencyType.Unknown, goods.InstantMovesCount), goods.InstantMovesPrice),
            ShopType.BombDetonation => (default, goods.InstantBombPrice),
            ShopType.GameBoardUpSell => FindUpSell() is { } offer ? (offer.Purchase, offer.Price.Amount) : default,
            ShopType.MerryBandPoint => (new Price(CurrencyType.MerryPoint, DialogShopMerryBandItem.MissingPoints), DialogShopMerryBandItem.PriceOfMissingPoints),
            _ => default((Price, int)),
        };
        SetData(new PurchaseData { Purchase = wanted, Price = new Price(CurrencyType.Coin, coins) });
    }

    public void SetData(PurchaseData wanted)
    {
        int amount = wanted.Purchase.Amount;
        string text = Translate(GetKey());
        text = amount == 1 ? text.Replace("{1}x", "", StringComparison.Ordinal) : text.Replace("{1}", $"{amount}", StringComparison.Ordinal);
        text = text.Replace("{2}", $"{wanted.Price.Amount}", StringComparison.Ordinal)
            .Replace("{icon}", $"{{{CurrencyHelper.CurrencyToPiece(wanted.Purchase.Currency)}}}", StringComparison.Ordinal)
            .Replace("  ", " ", StringComparison.Ordinal);
        Label.Value = PieceIcons.AddImageInText(text);
        CurrencyType currency = wanted.Purchase.Currency;
        if ((currency != CurrencyType.Unknown || IsEventWorld) && TitleOf(currency) is { } title)
        {
            Later(SecondsBeforeTitle, () => Host.FindParent<DialogShop>()?.SetTitle(Translate(title)));
        }
    }

    /// <summary>Most shops are still open below this one; the others are opened again, so they stay noted.</summary>
    public static string GetKey()
    {
        ShopType type = Type;
        if (DialogShop.SettingsOf(type) is { } booster)
        {
            return booster.TitleForShopCoinPack;
        }
        if (type is not (ShopType.Life or ShopType.MerryBandPoint))
        {
            Type = ShopType.All;
        }
        return type switch
        {
            ShopType.Life => "dialog.shop.coinPack.lives.message",
            ShopType.OutOfCells => IsEventWorld ? "dialog.shop.coinPack.infinite.message" : "dialog.shop.coinPack.cells.message",
            ShopType.OutOfMoves => "dialog.shop.coinPack.moves.message",
            ShopType.BombDetonation => "dialog.shop.coinPack.bomb.message",
            ShopType.GameBoardUpSell => "dialog.shop.coinPack.booster.message",
            ShopType.MerryBandPoint => "dialog.shop.coinPack.point.message",
            ShopType.Fantom => BoostersUtils.Settings[CurrencyType.VazaCrystal].TitleForShopCoinPack,
            _ => "dialog.shop.coinPack.sheriff.message",
        };
    }

    /// <summary>Who wants nothing but coins is told nothing.</summary>
    protected override void OnStarted() => Host.Active = Label.Value.Length > 0;

    private static string? TitleOf(CurrencyType currency) => currency switch
    {
        CurrencyType.Unknown => "outOfFreeCells.dialog.title",
        CurrencyType.Life => "dialog.shop.life.all.title",
        CurrencyType.MerryPoint => "merryBand.dialog.title",
        _ => BoostersUtils.Settings.GetValueOrDefault(currency)?.TitleForShopPacks,
    };

    private static PurchaseData? FindUpSell() => DialogsController.Instance.GetDialogs<DialogShop>()
        .Find(static shop => shop.DialogType == ShopType.GameBoardUpSell)?.CustomOffer?.FirstOrDefault();

    private sealed class State
    {
        public ShopType Type { get; set; }
    }
}
