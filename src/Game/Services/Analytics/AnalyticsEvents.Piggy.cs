/*
 * Reports the piggy bank's start, the levels played while it runs and its claim. Each method
 * builds its own parameters and ends in SendPiggy, which adds the lives, hands them to the
 * controller and sends the event. The flag IsPiggySkipped links the calls: SendPiggyLevelComplete
 * sets it and SendPiggyClaim tells it.
 */
using Config;
using static TavinWendle.AnalyticsDetails1;
using static TavinWendle.AnalyticsDetails2;

namespace TavinWendle;

// The piggy bank.
public static partial class AnalyticsEvents
{
    public static void SendPiggyBankStarted() =>
        SendPiggy("timer", "started", new() { ["level"] = NameOfLevel(LevelsController.Instance.GetLastUnlockedLevel(), 1) });

    public static void SendPiggyLevelComplete(bool isWin)
    {
        if (PiggyService.Current is not { PiggyState: PiggyStateType.InProgress } piggy || GameManager.Instance is not { CurrentLevel: { } level } course)
        {
            return;
        }
        bool isCounted = piggy.LevelIsContains(level.Id);
        // Once true it stays true here: a single level outside the piggy's own is enough to mark
        // it as skipped.
        piggy.IsPiggySkipped |= !isCounted;
        SendPiggy("level", isWin ? "win" : "fail", new()
        {
            ["level"] = NameOfLevel(level, course.CurrentStage),
            ["timer_value"] = MinutesLeft(),
            ["is_this_level_piggy"] = isCounted ? "1" : "0",
            ["restarts_count"] = $"{LevelsController.Instance.GetStageAttempts(level.Id, course.CurrentStage)}",
        });
    }

    public static void SendPiggyClaim(string action, int coins)
    {
        // The level before the last unlocked one is named, or that one itself if nothing comes
        // before it.
        LevelData last = LevelsController.Instance.GetLastUnlockedLevel();
        SendPiggy("claim", action, new()
        {
            ["level"] = NameOfLevel(last.Prev ?? last, 1),
            ["timer_value"] = MinutesLeft(),
            ["coins"] = $"{coins}",
            ["is_piggy_skipped"] = PiggyService.Current is { IsPiggySkipped: true } ? "1" : "0",
        });
    }

    private static void SendPiggy(string details, string name, Dictionary<string, string> parameters)
    {
        LifeController lives = LifeController.Instance;
        parameters["lives"] = lives.IsInfiniteLivesActive ? "infinite" : $"{lives.CurrentLivesCount}";
        SetParams(parameters);
        Send(Custom, Piggy_bank, details, name, Purse, UserManager.Instance.GetValue(UMFields.PIGGY));
    }

    private static string NameOfLevel(LevelData level, int stage) => LevelUtils.GetLevelNameForAnalytics(level.Id, stage);

    /// <summary>
    /// The fraction is cut off, so 12.9 gives "12"; without a piggy or a timer it is "0".
    /// </summary>
    private static string MinutesLeft() => $"{(int)(PiggyService.Current?.GetTimer()?.GetTotalMinutes() ?? 0)}";
}
