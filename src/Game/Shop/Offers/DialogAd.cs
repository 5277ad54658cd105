/*
 * Gives one free use of a booster for a rewarded video. CreateAndShow builds the dialog, SetData
 * picks the reward and fills the views, and OnAdClick switches the advert's events on and plays
 * the video. From there two paths run apart: the events of m_advert lead to OnAdEvent, which
 * closes the dialog and ends the offer, while the callback of Play leads to Pay and GiveFreeUse,
 * which change the slot on the board.
 */
using QVNSDK;

namespace TavinWendle;

/// <summary>One free use of a booster for watching a video.</summary>
public sealed class DialogAd : DialogGeneric2
{
    private const string Template = "Dialogs/DialogAdGameBoardUpSell";
    private const string Source = "gameboard_add_booster";
    private const float SmallIcon = 70;

    private readonly RewardedVideo m_advert;
    private Price m_reward;
    private string? m_upsellUid;

    /// <summary>
    /// Both callbacks lead to one handler, so the dialog closes whichever of them comes.
    /// </summary>
    public DialogAd() => m_advert = new RewardedVideo(this, OnAdEvent, OnAdEvent);

    [Required, Doc("The booster.")] public ImageLoader Icon { get; set; } = null!;
    [Doc("How many there are.")] public Text? Amount { get; set; }
    [Required, Doc("What the booster does.")] public Text Deed { get; set; } = null!;

    public static DialogAd CreateAndShow(CurrencyType currency, string? upsellUid)
    {
        DialogAd dialog = CreateCanvasAndCreateDialog(Template).Find<DialogAd>()!;
        dialog.SetTitle(Translate("dialog.shop.videoad.title"));
        dialog.SetData(currency);
        dialog.m_upsellUid = upsellUid;
        return dialog;
    }

    /// <summary>A booster without a reward of its own is given as often as any other.</summary>
    public void SetData(CurrencyType currency)
    {
        List<Price> rewards = GameData.Instanse.AdData.Rewards;
        m_reward = rewards.Find(reward => reward.Currency == currency);
        if (m_reward.Currency == CurrencyType.Unknown)
        {
            // The first reward that is neither lives nor endless energy lends its amount, and the
            // currency alone is replaced. If that entry gives 2 of another booster, the player is
            // offered 2 of this one.
            m_reward = rewards.Find(static reward => reward.Currency is not (CurrencyType.Life or CurrencyType.InfiniteGameEnergy)) with { Currency = currency };
        }
        Icon.TexturePath = CurrencyHelper.GetCurrencyTextureByType(currency, WantFromResourceTexture.Bonus);
        Deed.Value = ShopGoods.Explain(currency);
        FixIconSize(currency);
        Amount?.Value = $"x{m_reward.Amount}";
        Amount?.Host.Active = m_reward.Amount > 1;
    }

    public void FixIconSize(CurrencyType currency)
    {
        // The three currencies form one pattern, so the search for a layout applies to all of
        // them, and an icon without one keeps its size.
        if (currency is CurrencyType.VazaSaw or CurrencyType.BoosterClonePiece or CurrencyType.VazaJohn && Icon.GetComponent<LayoutItem>() is { } layout)
        {
            layout.Preferred = new Vector2(SmallIcon);
        }
    }

    public void OnAdClick()
    {
        GameSoundManager.PlayButtonClickEffect();
        m_advert.ToggleEvents(true);
        AnalyticsEvents.SendGameboardUpsellEvent("watch_click", false);
        // The callback holds this copy and calls a static method, so paying doesn't depend on the
        // dialog, which may be closed by then.
        Price reward = m_reward;
        RewardedVideo.Play(() => Pay(reward));
    }

    public void ResetUpSell()
    {
        if (m_upsellUid is { } uid)
        {
            UpSellTimes.End(uid);
        }
    }

    public override void OnButtonClose()
    {
        // Closing with the button leaves the offer open, so its countdown has to run again.
        UpSellTimes.GoOn();
        base.OnButtonClose();
    }

    private static void Pay(Price reward)
    {
        // The free use belongs to a slot of the board; in another scene there is nothing to put it
        // into.
        if (ScenesManager.Instance.CurrentScene != Scenes.Game)
        {
            Log.Error("a free booster was won where there is no board");
            return;
        }
        qvnGameReporting.logRewardedVideoSeenWithProviderVideoLocation(RewardedVideo.Provider, Source);
        if (GameManager.Instance.GameBoard.GetInventoryItem(reward.Currency) is { } slot)
        {
            ShopGoods.Present(reward, () => GiveFreeUse(slot));
        }
    }

    private static void GiveFreeUse(InventoryItem slot)
    {
        slot.CreateNewPiece();
        // The first free use sets IsFree; if that one is still unspent, the next is noted beside
        // it.
        if (slot.IsFree)
        {
            slot.AdditionalFreeBooster = true;
        }
        else
        {
            slot.IsFree = true;
        }
    }

    private void OnAdEvent()
    {
        // Switched off first, so that a second event doesn't close the dialog and end the offer
        // again.
        m_advert.ToggleEvents(false);
        CloseDialog();
        ResetUpSell();
    }
}
