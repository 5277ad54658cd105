using System.Xml.Linq;

namespace TavinWendle;

/// <summary>Nothing is offered without its picture.</summary>
public sealed class ShopPicturesCheck : IContentCheck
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
    }
}
