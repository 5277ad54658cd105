/*
 * Reads achievements from the device at once, as text that RaveObject turns into objects, while
 * updating and unlocking report later through a callback.
 */
namespace RAVESDK;

/// <summary>The achievements that the social platform keeps.</summary>
public static class RaveAchievementsManager
{
    public static List<RaveAchievement> Achievements =>
        RaveObject.DeserializeList<RaveAchievement>(RaveDevice.Ask("RaveAchievementsManagerAchievements"));

    public static RaveAchievement GetAchievementByKey(string? key) =>
        RaveObject.Read<RaveAchievement>(RaveDevice.Ask("RaveAchievementsManagerGetAchievementByKey", key));

    public static void UpdateAchievements(RaveCompletionCallback? callback) =>
        RaveDevice.Call("RaveAchievementsManagerUpdateAchievements", RaveDevice.Back(callback));

    /// <summary>
    /// The key goes first and the three values of RaveDevice.Back follow, so the device gets four
    /// arguments in this order.
    /// </summary>
    public static void UnlockAchievement(string? achievementKey, RaveCompletionCallback? callback) =>
        RaveDevice.Call("RaveAchievementsManagerUnlockAchievement", [achievementKey, .. RaveDevice.Back(callback)]);
}
