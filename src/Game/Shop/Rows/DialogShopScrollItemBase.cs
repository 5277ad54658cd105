namespace TavinWendle;

/// <summary>
/// One offer in a shop. While a purchase that it began is running its button rests. After a purchase its shop closes, and
/// the goods, booked already, are shown.
/// </summary>
public abstract class DialogShopScrollItemBase : Component
{
    private const int LeastPlainAmount = 100;

    private ShopType m_shopType;
    private bool m_isHearing;

    /// <summary>The shop that it serves.</summary>
    public ShopType Type
    {
        get => m_shopType;
        set
        {
            m_shopType = value;
            Decoration();
        }
    }

    protected bool IsButtonLock { get; set; }

    protected static PurchaseService Service => PurchaseService.Instance;

    /// <summary>Closes the lowest shop of that kind and answers it.</summary>
    public static DialogGeneric2? CloseDialogByType(ShopType type)
    {
        DialogShop? shop = DialogsController.Instance.GetDialogs<DialogShop>().Find(one => one.DialogType == type);
        shop?.CloseDialog();
        return shop;
    }

    public virtual void Decoration()
    {
        if (!m_isHearing)
        {
            m_isHearing = true;
            this.Hear<ShopButtonUnlock>(_ => OnUnlockButton());
        }
    }

    public virtual void OnClick()
    {
        IsButtonLock = true;
        GameSoundManager.PlayButtonClickEffect();
    }

    public void OnUnlockButton() => IsButtonLock = false;

    public virtual void SuccessPurchase(string productId) => StopWaiting();

    public virtual void NotSuccessPurchase(string productId)
    {
        StopWaiting();
        IsButtonLock = false;
    }

    protected override void OnStarted() => Decoration();

    protected override void OnDestroyed() => StopWaiting();

    protected void BuyForCoin(int price, Action onSuccess, bool isNeedNotSuccessAction, string analytics, string goods)
    {
        if (!IsButtonLock)
        {
            Service.PurchaseForGold(price, onSuccess, isNeedNotSuccessAction, analytics, goods);
        }
    }

    protected void BuyForMoney(string productId)
    {
        if (!IsButtonLock)
        {
            StopWaiting();
            Service.OnSuccessPurchase.Add(SuccessPurchase);
            Service.OnNotSuccessPurchase.Add(NotSuccessPurchase);
            Service.Purchase(PurchaseController.MapInAppIdFromAndroidToIos(productId));
        }
    }

    /// <summary>"5x" with the number on the left, else "x5"; large amounts are plain.</summary>
    protected static void SetAmount(Text label, int value, bool isLeft) => label.Value = value >= LeastPlainAmount ? $"{value}" : isLeft ? $"{value}x" : $"x{value}";

    protected static bool IsSame(string productId, string other) =>
        PurchaseController.MapInAppIdFromAndroidToIos(productId) == PurchaseController.MapInAppIdFromAndroidToIos(other);

    /// <summary>Closes the shop; what follows runs when it is gone, or at once if there is none.</summary>
    protected static void CloseAnd(ShopType shop, Action next)
    {
        if (CloseDialogByType(shop) is { } closed)
        {
            closed.SetCallbackOnEvent(DialogState.EndHideAnimation, next);
        }
        else
        {
            next();
        }
    }

    private void StopWaiting()
    {
        Service.OnSuccessPurchase.Remove(SuccessPurchase);
        Service.OnNotSuccessPurchase.Remove(NotSuccessPurchase);
    }
}
