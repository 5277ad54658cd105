/*
 * Carries a purchase for money from the press to the goods. Purchase asks the store and sets a
 * repeating watch, and OnPurchase takes the answer, from the store or from the watch that gave up.
 * EventsCreate tells the listeners, and one that hands out the goods says so with Claim. Goods
 * that nobody claims are booked by FindRestorePurchase and shown one by one by Restore.
 */
using Config;
using QVNSDK;

namespace TavinWendle;

// Purchases for money.
public sealed partial class PurchaseService
{
    private const float SecondsBetweenChecks = 10;

    private readonly string m_watchId = UniqueAnimationId.Get();
    /// <summary>
    /// Goods that are booked already and wait just to be shown.
    /// </summary>
    private readonly List<Price> m_restorePurchase = [];
    private bool m_isPurchaseLoading;
    private string? m_claimed;

    /// <summary>Begins a purchase in the store, one at a time. The answer comes later.</summary>
    public void Purchase(string productId)
    {
        if (m_isPurchaseLoading)
        {
            return;
        }
        // Set before the network is checked, so a second press can't open a second error dialog.
        m_isPurchaseLoading = true;
        if (!NetworkUtils.Instance.CheckInternetConnection() || PurchaseController.sharedInstance is not { } store)
        {
            StandardDialogsFactory.ShowNoInternetError(() =>
            {
                m_isPurchaseLoading = false;
                UnlockButtons();
            });
            return;
        }
        DialogLoading.CreateAndShow();
        Tweens.Kill(m_watchId);
        // Set up before the store is asked, so that even an answer that comes at once finds the
        // watch and ends it.
        Tweens.Sequence(m_watchId).Delay(SecondsBetweenChecks).Then(() => GiveUpIfForgotten(productId)).Loops(Tween.Endless);
        store.processBeginPurchase(productId);
    }

    /// <summary>The store has answered.</summary>
    public void OnPurchase(string productId, bool isSuccess)
    {
        EndWaiting();
        if (isSuccess)
        {
            IsPaying = true;
            EventsCreate(true, productId);
            RateAppService.Current?.InitStep(RateAppManager.Step.Purchase, true);
            RecordPurchase(productId);
            return;
        }
        string message = Translate("inapps.unsuccessfullyPurchased.dialog.message");
        // The extra line appears if the price is above what is left: a price of 9 with 7 in the
        // purse. A product without a known price counts as 0 and gets none.
        string reason = PlayMoney.ReachesFor(productId) ? "" : $"\n{Translate("store.spent")}";
        // The listeners hear of the failure when the dialog has gone, not before.
        StandardDialogsFactory.ShowWithTitleMessageAndOk(Translate("inapps.unsuccessfullyPurchased.dialog.title"), message + reason, null, UnlockButtons)
            .AddCallbackOnEvent(DialogState.EndHideAnimation, () => EventsCreate(false, productId));
    }

    /// <summary>A row takes the goods that it was waiting for.</summary>
    public void Claim(string productId) => m_claimed = productId;

    private void EndWaiting()
    {
        m_isPurchaseLoading = false;
        Tweens.Kill(m_watchId);
        DialogLoading.Hide();
    }

    private void EventsCreate(bool isSuccess, string productId)
    {
        // A claim left from an earlier purchase of the same product would pass for this one.
        m_claimed = null;
        // A copy is walked through, because a listener may add or remove listeners while it runs.
        foreach (Action<string> listener in (isSuccess ? OnSuccessPurchase : OnNotSuccessPurchase).ToArray())
        {
            listener(productId);
        }
        // The claim must come while the listeners run; one made later is too late, and the goods
        // would be given twice.
        if (isSuccess && productId.Length > 0 && m_claimed != productId)
        {
            FindRestorePurchase(productId);
        }
    }

    /// <summary>Nobody waits for this purchase any more: it is booked now, and shown after a word about it.</summary>
    private void FindRestorePurchase(string productId)
    {
        GameData goods = GameData.Instanse;
        // New goods begin at this index. With 2 waiting and a pack of 3, entries 2, 3 and 4 are
        // booked below, and the older two aren't booked again.
        int waiting = m_restorePurchase.Count;
        if (goods.GetPackProductByType(CurrencyType.Coin).Find(offer => offer.PurchaseId == productId) is { } coins)
        {
            m_restorePurchase.Add(coins.Purchase);
        }
        if (goods.Packs.Find(pack => pack.PurchaseId == productId) is { } pack)
        {
            m_restorePurchase.AddRange(pack.Purchases);
        }
        if (m_restorePurchase.Count == waiting)
        {
            Log.Error($"\"{productId}\" was bought, but nobody knows what it is");
            return;
        }
        foreach (Price bought in m_restorePurchase.Skip(waiting))
        {
            ShopGoods.Add(bought, "restore");
        }
        // If others were waiting, their dialog or the running chain reaches the new ones too,
        // since Restore goes on until the list is empty.
        if (waiting == 0)
        {
            StandardDialogsFactory.ShowWithTitleMessageAndOk(
                    Translate("inapps.restore.success.title"), Translate("inapps.restore.success.message"))
                .AddCallbackOnEvent(DialogState.EndHideAnimation, Restore);
        }
    }

    private void Restore()
    {
        if (m_restorePurchase.Count > 0)
        {
            Price bought = m_restorePurchase[0];
            // Taken out before it is shown, so the next call, made when this showing ends, finds
            // the next one.
            m_restorePurchase.RemoveAt(0);
            UpdateGameInventory(bought.Currency, bought.Amount, Restore);
        }
    }

    /// <summary>Keeps the products in the order in which they were bought, without the name of the game.</summary>
    private static void RecordPurchase(string productId)
    {
        if (productId.Length > 0)
        {
            string before = UserManager.Instance.GetValue(UMFields.ANALYTICS_COMPLETED_INAPS_LIST, "");
            // Each package name is cut out with its dot: for a package "a.b", "a.b.coins" becomes
            // "coins".
            string name = PurchaseController.Packages.Aggregate(productId, static (id, package) => id.Replace($"{package}.", "", StringComparison.Ordinal));
            UserManager.Instance.SetValue(UMFields.ANALYTICS_COMPLETED_INAPS_LIST, before.Length == 0 ? name : $"{before},{name}");
        }
    }

    /// <summary>A store that has lost the purchase never answers; the player must not wait for ever.</summary>
    private void GiveUpIfForgotten(string productId)
    {
        // While the store's own window is open the player may still be deciding, so the next round
        // checks again. Giving up goes through OnPurchase, which also ends the watch.
        if (!qvnPurchase.purchaseActivityInProgress())
        {
            OnPurchase(productId, false);
        }
    }
}
