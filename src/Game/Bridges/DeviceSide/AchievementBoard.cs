using System.Globalization;

namespace TavinWendle;

/// <summary>The list of achievements on this machine. Signing in always works.</summary>
internal sealed class AchievementBoard
{
    private const string SignedInKey = "Achievements/SignedIn";
    private const string ProgressKey = "Achievements/Progress/";

    public static double FindProgress(string id) => double.Parse(Preferences.GetText(ProgressKey + id, "0"), CultureInfo.InvariantCulture);

    public bool isAuthenticated() => Preferences.GetBool(SignedInKey);

    public void authenticate(Action<bool, string?> onAnswer)
    {
        Preferences.SetBool(SignedInKey, true);
        Tweens.After(0, () => onAnswer(true, null));
    }

    public void loadAchievementDescriptions(Action<AchievementDescription[]> onLoaded) =>
        Tweens.After(0, () => onLoaded([.. VTAchievementType.GPGSAchievements.Values.Select(static id => new AchievementDescription(id))]));

    public void loadAchievements(Action<AchievementRecord[]> onLoaded) =>
        Tweens.After(0, () => onLoaded([.. VTAchievementType.GPGSAchievements.Values.Select(static id => new AchievementRecord(id, FindProgress(id)))]));

    public void reportProgress(string id, double progress, Action<bool> onAnswer)
    {
        Preferences.SetText(ProgressKey + id, progress.ToString(CultureInfo.InvariantCulture));
        Tweens.After(0, () => onAnswer(true));
    }

    public void showAchievementsUI() => AchievementsPanel.Show();

    public void showLeaderboardUI() => AchievementsPanel.Show();
}
