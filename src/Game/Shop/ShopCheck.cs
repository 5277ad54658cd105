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
}
