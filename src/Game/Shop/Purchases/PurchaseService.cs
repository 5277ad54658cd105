using System.Globalization;
using Config;

namespace TavinWendle;

/// <summary>
/// Sells for coins and, through the store, for money. What was paid for is booked together with the payment; how it is
/// shown comes later and may be cut short.
/// </summary>
public sealed partial class PurchaseService
{
    private const float SecondsBeforeCoins = 1.1f;
    private const float SecondsBeforeOthers = 0.7f;
    private const float SecondsWhenRefused = 0.2f;

    private Action? m_wanted;

    public static PurchaseService Instance => RunningGame.Single<PurchaseService>();

    /// <summary>Rows that wait for the store add themselves here; they are told the product.</summary>
    public List<Action<string>> OnSuccessPurchase { get; } = [];

    public List<Action<string>> OnNotSuccessPurchase { get; } = [];

    /// <summary>The player has bought something in the store. It stays so.</summary>
    public bool IsPaying
    {
        get => UserManager.Instance.GetValue(UMFields.PURCHASE_SERVICE_KEY);
        set
        {
            if (!IsPaying)
            {
                UserManager.Instance.SetValue(UMFields.PURCHASE_SERVICE_KEY, value);
            }
        }
    }

    /// <summary>
    /// Notes what coins are missing for, to be said when the shop that sells them is open. Whoever opens such a shop anew
    /// wants something else.
    /// </summary>
    public void Want(Action purchase) => m_wanted = purchase;

    /// <summary>Coins are missing for something.</summary>
    public bool IsSomethingWanted => m_wanted is not null;

    public void ForgetWanted() => m_wanted = null;

    /// <summary>The coins are there: the player gets on with what he wanted them for.</summary>
    public void GoOnWithWanted()
    {
        Action? wanted = m_wanted;
        m_wanted = null;
        wanted?.Invoke();
    }

    /// <summary>Takes the coins after a question. If some are missing, the coin shop can open in its place.</summary>
    /// <param name="goods">What the player gets, in a few words with its picture.</param>
    /// <param name="isStillUseful">Asked again when the player has answered: time goes on during the question.</param>
    /// <param name="wanted">The same for the coin shop, if the shop that asks doesn't say it all.</param>
    public void PurchaseForGold(int price, Action onSuccess, bool isNeedNotSuccessAction, string analytics, string goods,
        Func<bool>? isStillUseful = null, PurchaseData? wanted = null)
    {
        int missing = price - CurrencyHelper.GetResourceAmount(CurrencyType.Coin);
        if (missing > 0)
        {
            if (!isNeedNotSuccessAction || !OfferCoins(missing, wanted))
            {
                Tweens.After(SecondsWhenRefused, UnlockButtons);
            }
            Want(() => PurchaseForGold(price, onSuccess, isNeedNotSuccessAction, analytics, goods, isStillUseful, wanted));
            EventDispatcher.Instance.Raise(new ShopNeedCoins());
            EventsCreate(false, "");
            return;
        }
        bool isPaid = false;
        if (price == 0)
        {
            Pay();
            return;
        }
        string sum = string.Format(CultureInfo.InvariantCulture, Translate("inapps.control.message"), price, price - missing);
        WhenAnswerable(() => StandardDialogsFactory.ShowWithTitleMessageAndTwoButtons(
            Translate("inapps.control.title"), $"{goods}\n{sum}", Translate("common.btn.ok"), Translate("common.btn.cancel"), Pay, UnlockButtons));

        // A second click on the leaving box must not pay twice.
        void Pay()
        {
            if (isPaid)
            {
                return;
            }
            isPaid = true;
            if (isStillUseful?.Invoke() == false)
            {
                UnlockButtons();
                return;
            }
            UserManager.SaveTogether(() =>
            {
                CurrencyHelper.SubstractResource(CurrencyType.Coin, price, analytics);
                onSuccess();
            });
            EventsCreate(true, "");
        }
    }

    /// <summary>Shows what was booked already. Input rests until it begins.</summary>
    public void UpdateGameInventory(CurrencyType currency, int amount, Action? onHideDialog)
    {
        InputController.Instance.ToggleInput(false, this);
        DialogBuyInventory.Expect(currency);
        Tweens.Sequence().Delay(currency == CurrencyType.Coin ? SecondsBeforeCoins : SecondsBeforeOthers).OnEnd(() =>
        {
            InputController.Instance.ToggleInput(true, this);
            DialogBuyInventory.CreateAndShow().AddCallbackOnEvent(DialogState.EndHideAnimation, () =>
            {
                UnlockButtons();
                onHideDialog?.Invoke();
            }).Init(currency, amount);
            RewardHelper.RaiseStartEvents(currency, amount);
        });
    }

    /// <summary>Coins that still fly into the purse hold the input.</summary>
    private static void WhenAnswerable(Action ask)
    {
        if (InputController.Instance.InputEnabled)
        {
            ask();
            return;
        }
        EventDispatcher.Instance.AddListener<InputToggledEvent>(OnToggled);

        void OnToggled(InputToggledEvent toggled)
        {
            if (toggled.IsEnabled)
            {
                EventDispatcher.Instance.RemoveListener<InputToggledEvent>(OnToggled);
                ask();
            }
        }
    }

    private static bool OfferCoins(int missing, PurchaseData? wanted)
    {
        if (DialogShop.CreateAndShow(ShopType.Coin) is not { } shop)
        {
            return false;
        }
        shop.SetNeededCoins(missing);
        (wanted is null ? shop.SetNeededData() : shop.SetNeededData(wanted)).AddCallbackOnCloseButton(UnlockButtons);
        return true;
    }

    private static void UnlockButtons() => EventDispatcher.Instance.Raise(new ShopButtonUnlock());
}
