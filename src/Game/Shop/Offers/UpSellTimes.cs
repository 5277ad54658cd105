namespace TavinWendle;

/// <summary>The countdown of the offer beside the board, and the rest after it was taken. Both go on while the game is closed.</summary>
public static class UpSellTimes
{
    private static readonly string s_key = UMFields.GAMEBOARD_UPSELL_CURRENT_TIMESTAMP.Path;
    private static readonly string s_finishKey = UMFields.GAMEBOARD_UPSELL_FINISH.Path;

    /// <summary>Goes on with the stored countdown, or begins one.</summary>
    public static BaseTimer Countdown(string uid) => Countdown(Find(uid).Duration);

    /// <summary>The rest in which nothing is offered.</summary>
    public static BaseTimer Rest(string uid) => new(
        Find(uid).DelayAfterPurchase, UMFields.GAMEBOARD_UPSELL_DELAY_CURRENT_TIMESTAMP.Path, UMFields.GAMEBOARD_UPSELL_DELAY_FINISH.Path);

    public static bool IsCountdown(BaseTimer timer) => timer.TimerKey == s_key && timer.TimerFinishKey == s_finishKey;

    /// <summary>The offer stands still while somebody looks at it.</summary>
    public static void Stop() => Pause(true);

    public static void GoOn() => Pause(false);

    /// <summary>The offer is over, and rests for a while.</summary>
    public static void End(string uid)
    {
        _ = Rest(uid);
        BaseTimer over = Countdown(TimeSpan.Zero);
        over.Reset();
        EventDispatcher.Instance.Raise(new BaseTimerUpdateEvent { Timer = over });
    }

    private static void Pause(bool isPaused) =>
        EventDispatcher.Instance.Raise(new BaseTimerPauseEvent { Timer = Countdown(TimeSpan.Zero), IsPaused = isPaused });

    private static BaseTimer Countdown(TimeSpan length) => new(length, s_key, s_finishKey);

    private static UpSellData Find(string uid) => GameData.Instanse.GetUpSellByUid($"gameboard.upsell.{uid}")
        ?? throw new InvalidOperationException($"there is no offer \"{uid}\" in the balance document");
}
