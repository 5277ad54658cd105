/*
 * Sells room on the event's full board. OnOkClick asks for the price, and after payment
 * SuccessPurchaseByCoin closes the shop, removes some pieces and raises ReviveEvent.
 */
namespace TavinWendle;

/// <summary>The board of the event is full. For coins some pieces go.</summary>
public sealed class DialogShopOutOfCellsInfiniteGame : DialogShopEventRow
{
    private int m_price;

    public override void Decoration()
    {
        // Kept so that the click asks for the same sum that is shown.
        m_price = GameData.Instanse.InfiniteGameRemovePrice;
        SecondTitle.Value = Translate("outOfFreeCells.dialog.secondTitle");
        Message1.Value = Translate("outOfFreeCells.eventgame.dialog.message");
        CoinPrice.Show(Message3, m_price);
        BtnCancelLabel.Value = Translate("common.btn.cancel");
        BtnOkLabel.Value = Translate("common.btn.ok");
        base.Decoration();
    }

    public override void OnOkClick()
    {
        if (!IsButtonLock)
        {
            DialogShopWantGroup.Type = Type;
            BuyForCoin(m_price, SuccessPurchaseByCoin, true, "dlg_out_of_item", Message1.Value);
            OnClick();
        }
    }

    private void SuccessPurchaseByCoin() => CloseAnd(Type, () =>
    {
        // Pieces go only when the row stands in the OutOfCells shop; in another one paying just
        // closes it. The room is made before ReviveEvent, so its listeners find it there.
        if (Type == ShopType.OutOfCells)
        {
            GameManager.Instance.GameBoard.ClearSomePieces();
            EventDispatcher.Instance.Raise(new ReviveEvent());
        }
    });

    protected override void OnStarted()
    {
        // The row draws itself at the start; the base then turns off the back key.
        Decoration();
        base.OnStarted();
    }
}
