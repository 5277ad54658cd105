namespace TavinWendle;

// The button: a crystal of the player, or an offer.
public partial class FantomHintGameBoardEntityView
{
    private const float SecondsBeforeDialog = 0.2f;

    public static bool IsCrystalInInventory() => CrystalSlot is { AvailableCount: > 0 };

    public void OnBtnOkClick()
    {
        if (IsCrystalInInventory())
        {
            Tweens.After(SecondsBeforeDialog, () => DialogUsePhantom.CreateAndShow().SetButtonAction(UseFromInventory));
        }
        else
        {
            ShowOffer(true);
        }
    }

    public void UseFromInventory()
    {
        AnalyticsEvents.SendGameboardFantomCrEvent("use_inventory");
        if (CrystalSlot is { } slot)
        {
            EventDispatcher.Instance.Raise(new SelectPieceInRegionEvent { Source = slot.DragSource, Tag = slot.Tag });
            if (slot.GetContainedPiece() is { } crystal)
            {
                Board.TapGameBoardWhenPieceSelectedEvent(crystal, m_fantomHintData!.Point, new PieceDragSourceDef(slot.DragSource, slot.Tag), false);
            }
        }
    }

    /// <summary>Whoever closes the offer is asked whether he means it.</summary>
    public void ShowOffer(bool firstTime)
    {
        if (firstTime)
        {
            AnalyticsEvents.SendGameboardFantomCrEvent("offer");
        }
        List<PurchaseData> crystals = GameData.Instanse.GetPackProductByType(CurrencyType.VazaCrystal);
        DialogShop.CreateAndShow(ShopType.Fantom, customOffer: crystals, customTitle: "dialog.shop.fantom.title")?.SetCallbackOnCloseButton(AskAgain);
    }

    private void AskAgain()
    {
        const string Texts = "dialog.fantom.offer.dismiss.";
        StandardDialogsFactory.ShowWithTitleMessageAndTwoButtons(
            Translate($"{Texts}title"), Translate($"{Texts}message"), Translate($"{Texts}btn.return.to.offer"), Translate($"{Texts}btn.dismiss"),
            () => ShowOffer(false),
            () =>
            {
                AnalyticsEvents.SendGameboardFantomCrEvent("dismiss");
                MarkAsUsedAndHide();
            });
    }
}
