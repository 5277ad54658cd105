/*
 * Offers a single booster in exchange for a video. The booster is drawn once at random and cached,
 * so that the icon on the button and the dialog opened from it agree.
 */
using Tarnwick.Core;

namespace TavinWendle;

/// <summary>One free booster for watching a video.</summary>
public sealed class UpSellViewVideoAd : UpSellViewBase
{
    private static readonly CurrencyType[] s_boosters = [CurrencyType.VazaSaw, CurrencyType.VazaJohn, CurrencyType.VazaCrystal, CurrencyType.BoosterClonePiece];

    /// <summary>
    /// Null until the first draw. Later calls return the same list, even if the player's stock has
    /// changed since.
    /// </summary>
    private List<CurrencyType>? m_cache;

    [Required, Doc("The booster.")] public ImageLoader Icon { get; set; } = null!;

    protected override float SecondsToShow => 0.6f;

    /// <summary>One that the board has a slot for, rather one that the player lacks.</summary>
    public override List<CurrencyType> GetUpSellCurrencyTypes()
    {
        if (m_cache is null)
        {
            GameBoard board = GameManager.Instance.GameBoard;
            // The booster must be unlocked, and its slot on the board must exist and not be free.
            List<CurrencyType> possible = [.. s_boosters.Where(booster =>
                BoostersUtils.IsBoosterUnlockedAtLevel(booster) && board.GetInventoryItem(booster) is { IsFree: false })];
            List<CurrencyType> lacking = possible.FindAll(IsLacking);
            // Lacking boosters are preferred, and the others serve only if none is lacking. The
            // list is empty when nothing is possible.
            m_cache = [.. (lacking.Count > 0 ? lacking : possible).Shuffle().Take(1)];
        }
        return m_cache;
    }

    public override void SetIcons(IReadOnlyList<CurrencyType> boosters)
    {
        if (boosters.Count > 0)
        {
            ShowIcon(Icon, boosters[0]);
        }
    }

    /// <summary>
    /// Needs a booster in the list; CheckUpsell lets no video offer start with an empty one.
    /// </summary>
    public override void ShowUpSell(string uid) => DialogAd.CreateAndShow(GetUpSellCurrencyTypes()[0], uid);
}
