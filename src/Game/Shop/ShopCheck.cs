using System.Xml.Linq;

namespace TavinWendle;

/// <summary>Whatever is offered has its picture, and its place on the shelf.</summary>
public sealed class ShopCheck : IContentCheck
{
    public void Check(CheckedContent content)
    {
        if (!content.Data.TryGetValue(nameof(GameData), out CheckedData? file))
        {
            return;
        }
        foreach (XElement icon in file.Source.Descendants(nameof(PurchaseData.Icon)).Where(icon => content.Library.FindSprite(icon.Value) is null))
        {
            content.Fault(icon, $"there is no picture \"{icon.Value}\"");
        }
        CheckShelfOfCoins(content, file.Source);
        CheckShelvesOfBoosters(content, file.Source);
        CheckLocks(content, file.Source);
    }

    /// <summary>A booster is sold from the moment at which the board gives it: the level after the one that opens it.</summary>
    private static void CheckLocks(CheckedContent content, XElement data)
    {
        foreach (XElement product in data.Elements(nameof(GameData.Products)).Elements(nameof(ProductData)))
        {
            string? sold = product.Descendants(nameof(PurchaseData.Purchase)).FirstOrDefault()?.Element(nameof(Price.Currency))?.Value;
            if (Enum.TryParse(sold, out CurrencyType booster) && BoostersUtils.Settings.TryGetValue(booster, out BoosterSettings? settings)
                && product.Element(nameof(ProductData.UnlockLevel)) is var level && level?.Value != $"{settings.UnlockAtLevel + 1}")
            {
                content.Fault(level ?? product, $"{booster} opens with level {settings.UnlockAtLevel} (OpeningLevels.cs), so its {nameof(ProductData.UnlockLevel)} is {settings.UnlockAtLevel + 1}");
            }
        }
    }

    /// <summary>A pack without a place would not be sold, and nobody would hear of it.</summary>
    private static void CheckShelfOfCoins(CheckedContent content, XElement data)
    {
        int? places = content.Library.Template(nameof(DialogShop))?.Find<DialogShop>(inactive: true)?.CoinsPack?.FindAll<DialogShopScrollInapps>(inactive: true).Count();
        XElement[] packs = [.. data.Elements(nameof(GameData.Products)).Descendants(nameof(PurchaseData))
            .Where(static pack => pack.Element(nameof(PurchaseData.Purchase))?.Element(nameof(Price.Currency))?.Value == nameof(CurrencyType.Coin))];
        if (places < packs.Length)
        {
            content.Fault(packs[places.Value], $"the shelf of coins in DialogShop has {places} places for {packs.Length} packs");
        }
    }

    private static void CheckShelvesOfBoosters(CheckedContent content, XElement data)
    {
        int? places = content.Library.Template("DialogShopPacks")?.FindAll<DialogShopItem>(inactive: true).Count();
        foreach (XElement shelf in data.Elements(nameof(GameData.Products)).Elements(nameof(ProductData)).Elements(nameof(ProductData.Purchases)))
        {
            XElement[] packs = [.. shelf.Elements().Where(static pack => Enum.TryParse(pack.Element(nameof(PurchaseData.Purchase))?.Element(nameof(Price.Currency))?.Value, out CurrencyType sold) && BoostersUtils.IsBooster(sold))];
            if (places < packs.Length)
            {
                content.Fault(packs[places.Value], $"a booster's shelf in DialogShopPacks has {places} places for {packs.Length} packs");
            }
        }
    }
}
