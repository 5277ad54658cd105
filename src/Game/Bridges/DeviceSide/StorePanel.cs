/*
 * Puts a purchase before the player as a question and passes the yes or no to a callback. Ask
 * copies the template, fills in goods, price and purse, and stores the callback. The accept and
 * decline handlers and the back key then all end in Answer, which closes the panel before it calls
 * back.
 */
namespace TavinWendle;

/// <summary>The store's question before a purchase. It says that nothing is ever charged.</summary>
public sealed class StorePanel : DevicePanel
{
    private const string TemplateName = "StorePanel";

    private Action<bool>? m_onAnswer;

    [Required, Doc("What is bought.")] public Text Goods { get; set; } = null!;
    [Required, Doc("What it costs, in play money.")] public Text Price { get; set; } = null!;
    [Required, Doc("How much play money is left.")] public Text Purse { get; set; } = null!;

    public static void Ask(string productId, string price, Action<bool> onAnswer)
    {
        if (Library.Current.Template(TemplateName)?.Copy().GetComponent<StorePanel>() is not { } panel)
        {
            // Without a template nobody can be asked, so the caller hears no before Ask returns.
            onAnswer(false);
            return;
        }
        GameData goods = GameData.Instanse;
        // Coin offers are searched before packs; an id found in neither ends at the text of
        // shop.coins.
        panel.Goods.Value = Translate(
            goods.GetPackProductByType(CurrencyType.Coin).Find(offer => offer.PurchaseId == productId)?.Title
            ?? goods.Packs.Find(pack => pack.PurchaseId == productId)?.Title ?? "shop.coins");
        panel.Price.Value = price;
        panel.Purse.Value = Translate("store.left").Replace("{0}", PlayMoney.Written(PlayMoney.Left), StringComparison.Ordinal);
        panel.m_onAnswer = onAnswer;
    }

    public void OnAccept() => Answer(true);

    public void OnDecline() => Answer(false);

    public override void OnBackKey() => OnDecline();

    private void Answer(bool isBought)
    {
        if (m_onAnswer is { } answer)
        {
            // Emptied first, so a second tap finds nothing and the caller hears one answer per
            // question.
            m_onAnswer = null;
            GameSoundManager.PlayButtonClickEffect();
            Leave();
            answer(isBought);
        }
    }
}
