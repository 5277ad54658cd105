namespace TavinWendle;

/// <summary>An achievement as the store knows it.</summary>
public sealed record AchievementDescription(string Id);

/// <summary>How much of an achievement the store was told, in percent.</summary>
public sealed record AchievementRecord(string Id, double PercentCompleted);

/// <summary>The store's list of achievements. Answers come later.</summary>
public static class StoreAchievements
{
    private const string Device = "com.quorvanegames.achievements.AchievementBoard";

    public static bool isAuthenticated() => DeviceBridge.Call<bool>(Device, "isAuthenticated");

    public static void authenticate(Action<bool, string?> onAnswer) => DeviceBridge.Call(Device, "authenticate", onAnswer);

    public static void loadAchievementDescriptions(Action<AchievementDescription[]> onLoaded) => DeviceBridge.Call(Device, "loadAchievementDescriptions", onLoaded);

    public static void loadAchievements(Action<AchievementRecord[]> onLoaded) => DeviceBridge.Call(Device, "loadAchievements", onLoaded);

    public static void reportProgress(string id, double progress, Action<bool> onAnswer) => DeviceBridge.Call(Device, "reportProgress", id, progress, onAnswer);

    public static void showAchievementsUI() => DeviceBridge.Call(Device, "showAchievementsUI");

    public static void showLeaderboardUI() => DeviceBridge.Call(Device, "showLeaderboardUI");
}
