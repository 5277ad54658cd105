namespace TavinWendle;

/// <summary>Offers all lives for the first login; without that offer, the shop for lives.</summary>
public sealed class DialogWantToFreeRefill
{
    public static void CreateAndShow(SmartLoginController? controller) => DialogShop.CreateAndShow(ShopType.Life);
}
