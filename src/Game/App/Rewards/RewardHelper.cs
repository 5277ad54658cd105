namespace TavinWendle;

/// <summary>What reward dialogs tell the counters while icons fly into them.</summary>
public static class RewardHelper
{
    private const int CountersOrder = 1000;

    /// <summary>How many icons fly for an amount.</summary>
    public static int GetCount(int count) => count < 11 ? count : (count - 200) / 2480 + 5;

    /// <summary>Such as "1h 1m"; seconds only below a minute.</summary>
    public static string GetInfiniteLivesTimeAsText(int seconds)
    {
        TimeSpan time = TimeSpan.FromSeconds(seconds);
        string text = "";
        text += time.Days > 0 ? $"{time.Days}{Word("day")} " : "";
        text += time.Hours > 0 ? $"{time.Hours}{Word("hour")} " : "";
        text += time.Minutes != 0 ? $"{time.Minutes}{Word("minute")}" : "";
        text += time.TotalMinutes < 1 ? $"{time.Seconds}{Word("second")}" : "";
        return text.Trim();
    }

    /// <summary>A reward dialog starts: its counter shows the balance before the reward.</summary>
    public static void RaiseStartEvents(CurrencyType currency, int amount) =>
        CurrencyHelper.ShowWithout(currency, amount, isFromRewardAnimation: true);

    /// <summary>An icon of the reward has landed.</summary>
    public static void RaiseFinishEvents(CurrencyType currency, int index, int count, int countReal, float startDelay)
    {
        switch (currency)
        {
            case CurrencyType.InfiniteLives:
                if (index == 0)
                {
                    EventDispatcher.Instance.Raise(new UpdateInfiniteLivesCounterEvent { CountToAdd = countReal });
                }
                return;
            case CurrencyType.Coin:
                CountInOneGo(currency, index, countReal, startDelay);
                return;
        }
        Land(currency, index, count, countReal);
        if (index != count - 1)
        {
            return;
        }
        Scenes scene = ScenesManager.Instance.CurrentScene;
        if (currency != CurrencyType.Life || ScenesManager.IsSceneIsMap(scene))
        {
            EventDispatcher.Instance.Raise(new UpdateResourceValueCompleteEvent { Currency = currency });
        }
        else if (scene != Scenes.Unknown)
        {
            PlayAgain();
        }
    }

    /// <summary>The same for what comes out of a box: energy is counted in one go, as coins are, and lives begin no other try.</summary>
    public static void RaiseFinishEventsOfBox(CurrencyType currency, int index, int count, int countReal, float startDelay)
    {
        switch (currency)
        {
            case CurrencyType.InfiniteGameEnergy:
                CountInOneGo(currency, index, countReal, startDelay);
                break;
            case CurrencyType.Life when !ScenesManager.IsSceneIsMap(ScenesManager.Instance.CurrentScene):
                Land(currency, index, count, countReal);
                break;
            default:
                RaiseFinishEvents(currency, index, count, countReal, startDelay);
                break;
        }
    }

    /// <summary>Lifts the currency's counter above the dialogs until the answer is called.</summary>
    public static void CanvasSortingChange(CurrencyType currency, out Action recovery)
    {
        recovery = static () => { };
        if (GetCanwasWithTag(currency) is not { } canvas)
        {
            return;
        }
        (int order, string layer, bool takesPointer) = (canvas.Order, canvas.Layer, canvas.TakesPointer);
        (canvas.Order, canvas.Layer, canvas.TakesPointer) = (CountersOrder, "Dialogs", false);
        recovery = () => (canvas.Order, canvas.Layer, canvas.TakesPointer) = (order, layer, takesPointer);
    }

    public static Canvas? GetCanwasWithTag(CurrencyType currency)
    {
        string? tag = currency switch
        {
            CurrencyType.Life or CurrencyType.InfiniteLives => "LifeCounterUI",
            CurrencyType.Coin => "CoinCounterUI",
            _ => null,
        };
        return tag is null ? null : Scene.FindTagged(tag)?.GetComponent<Canvas>();
    }

    // Lives that came on the board are for another try, unless they came with the starter pack.
    private static void PlayAgain()
    {
        if (!DialogShop.IsStarterPack)
        {
            ScenesManager.Instance.ReloadCurrentScene(LifeController.Instance.LockLife);
        }
        DialogShop.IsStarterPack = false;
    }

    private static void CountInOneGo(CurrencyType currency, int index, int amount, float seconds)
    {
        if (index == 0)
        {
            CurrencyHelper.CountUp(currency, amount, seconds);
        }
    }

    /// <summary>The first icon stands for all that are too many to fly.</summary>
    private static void Land(CurrencyType currency, int index, int count, int amount)
    {
        StillToCome.Land(currency, index == 0 ? amount - count + 1 : 1);
        CurrencyHelper.ShowWithout(currency, count - index - 1);
    }

    private static string Word(string unit) => Translate($"common.abbr.{unit}");
}
