namespace TavinWendle;

/// <summary>Two boosters at a good price.</summary>
public sealed class UpSellViewInapp : UpSellViewBase
{
    private const int BoostersOfOffer = 2;

    private static readonly CurrencyType[] s_boosters = [CurrencyType.VazaCrystal, CurrencyType.VazaJohn, CurrencyType.VazaSaw, CurrencyType.BoosterClonePiece];

    private List<CurrencyType> m_offered = [];

    [Doc("The boosters.")]
    public List<ImageLoader> Icons { get; set; } = [];

    protected override float SecondsToShow => 0.8f;

    public static bool IsAnyNeeded() => s_boosters.Any(static booster => IsLacking(booster) && IsUnlocked(booster));

    /// <summary>The first booster in its smallest pack and one of the second, whose prices share the sale.</summary>
    public static List<PurchaseData> GetUpSellPack(IReadOnlyList<CurrencyType> boosters)
    {
        GameData goods = GameData.Instanse;
        PurchaseData first = goods.GetFirstPack(boosters[0])!.Copy();
        PurchaseData second = goods.GetSinglePack(boosters[1])!;
        float sale = goods.UpSellSalePercent;
        int total = first.Price.Amount + second.Price.Amount;
        if (sale > 0 && total > 0)
        {
            first.Price = first.Price with { Amount = (int)(total * sale) };
            second.Price = second.Price with { Amount = (int)(total * (1 - sale)) };
        }
        return [first, second];
    }

    /// <summary>First what the player lacks, then what he could have more of.</summary>
    public override List<CurrencyType> GetUpSellCurrencyTypes() =>
        [.. s_boosters.Where(IsUnlocked).OrderBy(static booster => IsLacking(booster) ? 0 : 1).Take(BoostersOfOffer)];

    public override void SetIcons(IReadOnlyList<CurrencyType> boosters)
    {
        m_offered = [.. boosters];
        if (Icons.Count == boosters.Count)
        {
            for (int i = 0; i < boosters.Count; i++)
            {
                ShowIcon(Icons[i], boosters[i]);
            }
        }
    }

    public override void ShowUpSell(string uid) =>
        DialogShop.CreateAndShow(ShopType.GameBoardUpSell, false, GetUpSellPack(m_offered), "dialog.shop.gameboard.upsell.title", uid);

    // The mirror comes late; the others are sold from the first level on.
    private static bool IsUnlocked(CurrencyType booster) =>
        booster != CurrencyType.BoosterClonePiece || BoostersUtils.IsBoosterUnlockedAtLevel(booster);
}
