/*
 * Turns deeds of the player into achievement points and passes them to the store as percents.
 * Count picks the achievement for a deed, IncrementAchievement adds to the points in the player's
 * save, and ReportAchievement sends the percent under the store's id. The save is the source of
 * the numbers; the store only receives them. After a successful sign-in the saved progress is
 * therefore sent again, which makes up for reports that failed before.
 */
using Config;
using Logger = Tarnwick.Core.Logger;

namespace TavinWendle;

/// <summary>Where the manager of achievements is registered.</summary>
public sealed class ChallengeService : ZQService<ChallengeService, ChallengeManager>
{
    public static ChallengeManager? Current => Instance.Manager;
}

/// <summary>Counts what the player does for his achievements, and tells the store how far he is.</summary>
public class ChallengeManager
{
    private const int All = 100;

    /// <summary>Told whether the sign-in worked, and what was wrong.</summary>
    public Action<bool, string?>? OnAuthenticatedEvent { get; set; }

    /// <summary>Known after the first sign-in.</summary>
    public IReadOnlyList<AchievementDescription>? AchievementDescriptions { get; private set; }

    public bool IsAuthenticated => StoreAchievements.isAuthenticated();

    public virtual void Init()
    {
    }

    public virtual void ShowAchievements() => StoreAchievements.showAchievementsUI();

    public virtual void ShowLeaderboard() => StoreAchievements.showLeaderboardUI();

    public virtual void LoadAchievementsProgress(Action<AchievementRecord[]> onComplete) => StoreAchievements.loadAchievements(onComplete);

    public virtual void GetAchievementProgress(string achievementId, Action<string, int> onComplete) => onComplete(achievementId, PointsOf(achievementId));

    public virtual void GetAchievementTargetPoints(string achievementId, Action<string, int> onComplete) => onComplete(achievementId, TargetOf(achievementId));

    public virtual void IncrementAchievement(string achievementId, int points, Action<bool>? onComplete)
    {
        // The sum isn't capped at the target. Points beyond it still give 100 percent.
        int counted = PointsOf(achievementId) + points;
        // Saved before the report goes out, so a point isn't lost when the store can't be reached.
        UserManager.Instance.SetValue(UMFields.ACHIEVEMENTS_PROGRESS_PATH(achievementId), counted);
        // FindPercent cuts off: 1 point of 3 gives 33, 2 of 3 give 66, 3 of 3 give 100. A target
        // of 0 gives 100 before any division takes place.
        ReportAchievement(achievementId, FindPercent(counted, TargetOf(achievementId)), onComplete);
    }

    public virtual void ReportAchievement(string achievementId, double progress, Action<bool>? onComplete)
    {
        Log($"[ChallengeManager] => report achievement:{achievementId}, progress:{progress}");
        // Callers pass the game's own name, such as Builder. Only here does it become the store's
        // id, so an id that is already converted must not be passed in.
        string storeId = ConvertToPlatformId(achievementId);
        StoreAchievements.reportProgress(storeId, progress, state =>
        {
            onComplete?.Invoke(state);
            Log($"[ChallengeManager] => report success achievement:{storeId}, state:{state}");
        });
    }

    /// <summary>Tells the store all of them; the answer comes once for each.</summary>
    public virtual void SyncAchievementsProgress(Action<bool>? onComplete)
    {
        // Reads the saved points and changes none, so it can be repeated without counting anything
        // twice.
        foreach (string name in VTAchievementType.GPGSAchievements.Keys)
        {
            int percent = FindPercent(PointsOf(name), TargetOf(name));
            Log($"[ChallengeManager]: sync: {name} => {percent}");
            ReportAchievement(name, percent, onComplete);
        }
    }

    public virtual void Authenticate(bool silent, Action<bool, string?>? onComplete)
    {
        Log($"[ChallengeManager]: try to sign in, silent = {silent}");
        if (silent)
        {
            throw new NotImplementedException("Authenticate with 'silent' flag not available for current platform");
        }
        // The descriptions arrive through a callback of their own, so whoever hears of the sign-in
        // can't rely on them being there yet. After a failure nothing is loaded or sent, but both
        // listeners are still told, with the error.
        StoreAchievements.authenticate((success, error) =>
        {
            Log($"[ChallengeManager]: sign in complete:{success} e:{error}");
            if (success)
            {
                StoreAchievements.loadAchievementDescriptions(descriptions =>
                {
                    Log($"[ChallengeManager]: achievementDescriptions:{Json.Write(descriptions)}");
                    AchievementDescriptions = descriptions;
                });
                SyncAchievementsProgress(null);
            }
            onComplete?.Invoke(success, error);
            OnAuthenticatedEvent?.Invoke(success, error);
        });
    }

    public virtual void Logout()
    {
    }

    public void Autologin() => Authenticate(true, null);

    public static string ConvertToPlatformId(string achievementUid) => VTAchievementType.ConvertToGPGS(achievementUid);

    /// <summary>
    /// Null as long as the descriptions aren't loaded, and also when none of them has the converted
    /// id.
    /// </summary>
    public AchievementDescription? GetAchievementDescription(string achievementUid) =>
        AchievementDescriptions?.FirstOrDefault(one => one.Id == ConvertToPlatformId(achievementUid));

    /// <summary>A deed of the player, as the tasks know it, may count for an achievement.</summary>
    public void Count(string deed, object? what, object? kind)
    {
        // The first matching arm wins, and a deed without one counts for nothing. Some deeds need
        // the right kind too: "UseBooster" counts only with the saw, and "CompleteStage" only when
        // kind is a boxed int 1; a long 1 would not match.
        string? achievement = deed switch
        {
            "UseBooster" when kind is PieceType.Saw => VTAchievementType.Thunderer,
            TaskType.BUILDING_REBUILD => VTAchievementType.Builder,
            "CompleteStage" when kind is 1 => VTAchievementType.Explorer,
            "Fsm" when what is FsmState reached && reached == FsmStateSailor1.Sailed => VTAchievementType.ByeHomeland,
            TaskType.MONUMENT_STAGE_REBUILD => VTAchievementType.FamilyCastle,
            _ => null,
        };
        if (achievement is not null)
        {
            IncrementAchievement(achievement, 1, null);
        }
    }

    /// <summary>Whole percents; the rest is cut off.</summary>
    public static int FindPercent(int points, int target) => points >= target ? All : (int)(All * Math.Clamp((float)points / target, 0, 1));

    private static int PointsOf(string name) => UserManager.Instance.GetValue(UMFields.ACHIEVEMENTS_PROGRESS_PATH(name), 0);

    /// <summary>
    /// An achievement without a definition gets a target out of reach: 5 points of 2147483647 are
    /// cut off to 0 percent, so it is never reported as reached by mistake.
    /// </summary>
    private static int TargetOf(string name) => GameData.Instanse.AchievementsData.GetDefByUid(name)?.Points ?? int.MaxValue;

    public static void Log(string log) => Logger.LogWarning(log);
}
