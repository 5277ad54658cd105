namespace TavinWendle;

// What lies on the shelves of each kind of shop.
public partial class DialogShop
{
    // The first letter of the crystal's title is the Cyrillic one.
    private const string CrystalTitle = "dialog.shop.\u0441rystal.title";

    private void Fill()
    {
        GameData goods = GameData.Instanse;
        switch (DialogType)
        {
            case ShopType.All:
                StartAllShop();
                break;
            case ShopType.Coin:
                StartPacksShop(goods.GetNeededCoinsProduct(m_neededCoinsAmount), "dialog.shop.coin.title");
                break;
            case ShopType.Life:
                StartLifeShop();
                break;
            case ShopType.OutOfCells or ShopType.OutOfMoves:
                StartOutOfShop();
                break;
            case ShopType.CrystalForTutorial:
                StartPacksShopForCrystakTutorial([CrystalOfLesson()], CrystalTitle);
                DialogType = ShopType.Crystal;
                break;
            case ShopType.BombDetonation:
                SetTitle(Translate("bombDetonation.dialog.title"));
                break;
            case ShopType.GameBoardUpSell or ShopType.Fantom:
                StartPacksShop(CustomOffer ?? [], CustomTitle ?? "");
                break;
            case ShopType.MerryBandPoint:
                SetTitle(Translate("merryBand.dialog.title"));
                ShowPurse();
                break;
            default:
                if (SettingsOf(DialogType) is { } settings)
                {
                    StartPacksShop(goods.GetPackProductByType(settings.CurrencyType), settings.TitleForShopPacks);
                }
                break;
        }
    }

    private static PurchaseData CrystalOfLesson() => new()
    {
        Title = "dialog.shop.product.pgotcrystal.title",
        Icon = "Pieces/gem",
        Price = new Price(CurrencyType.Coin, 0),
        Purchase = new Price(CurrencyType.VazaCrystal, 1),
    };

    /// <summary>A row without an offer goes.</summary>
    private void StartPacksShop(List<PurchaseData> offer, string title)
    {
        foreach (DialogShopItem row in Host.FindAll<DialogShopItem>(inactive: true))
        {
            if (row.Index < offer.Count)
            {
                row.Data = offer[row.Index];
            }
            else
            {
                row.Host.Active = false;
            }
        }
        EvenLetters([.. Host.FindAll<DialogShopItem>().Select(static row => row.Title).OfType<Text>()]);
        SetTitle(Translate(title));
        TitleSecond?.Value = offer.Count == 0 ? "" : Translate(offer[0].Title).Replace('\n', ' ');
        ShowPurse();
    }

    private void StartPacksShopForCrystakTutorial(List<PurchaseData> offer, string title)
    {
        StartPacksShop(offer, title);
        if (Array.Find([.. Host.FindAll<DialogShopItem>(inactive: true)], static row => row.Index == 0) is { } gift)
        {
            gift.PrepareDataForTutorial();
            Shelf?.Interactable = true;
            Shelf?.Clicked.Add(gift.Button.Press);
        }
        GiftWords?.Active = true;
    }

    private void StartLifeShop()
    {
        if (Host.Find<DialogShopItem>(inactive: true) is { } row && LifeOffers is [{ } offer, ..])
        {
            row.Data = offer;
        }
        SetTitle(Translate("dialog.shop.life.all.title"));
        ShowPurse();
    }

    private void StartOutOfShop()
    {
        Host.Find<DialogShopScrollItemBase>(inactive: true)?.Type = DialogType;
        if (DialogType == ShopType.OutOfCells)
        {
            SetTitle(Translate("outOfFreeCells.dialog.title"));
        }
        else if (!IsEventWorld)
        {
            SetTitle(Translate("outOfMoves.dialog.title"));
        }
    }

    private void ShowPurse()
    {
        Label?.Value = Translate("dialog.shop.have.label");
        Amount?.Value = $"{CurrencyHelper.GetResourceAmount(CurrencyType.Coin)}";
    }
}
