/*
 * Hands the reminders about full lives and days of absence to a helper on the device, and cancels
 * them. Init clears what was set before and sends all texts as one string, built from
 * LocalNotificationDef rows; ScheduleLifes and ScheduleDays later start the reminders, if the
 * player's setting allows them. Calls to the device go through Call and Try, which log a failure
 * and carry on. The test mode is kept in a State object of the running game.
 */
using System.Text;
using Config;
using QVNSDK;

namespace TavinWendle;

/// <summary>
/// The names themselves go into the text for the helper, so renaming a member changes what is sent.
/// </summary>
public enum LocalNotificationType { Unknown, Life, Day1, Day3, Day5, Day15 }

/// <summary>One reminder in the player's language.</summary>
public sealed record LocalNotificationDef(LocalNotificationType Type, int DelayInSeconds, string Title, string Message, int Debug)
{
    public const string DELIMITER_FIELDS = "@@@";
    /// <summary>
    /// This mark contains the field mark, so a reader has to split the rows before the fields.
    /// </summary>
    public const string DELIMITER_ROWS = "@@@@@";

    public override string ToString() =>
        string.Join(DELIMITER_FIELDS, Type, DelayInSeconds, Encode(Title), Encode(Message), Debug);

    private static string Encode(string text) => Convert.ToBase64String(Encoding.UTF8.GetBytes(text));
}

/// <summary>Tells a player who is away that the lives are full, or that Millbrook misses somebody.</summary>
public static class LocalNotificationsController
{
    private const string SEPARATOR = "_";
    private const int Day = 86400;
    private const string Helper = "com.quorvanegames.qvnplinthandroid.localNotificationsHack.LocalNotificationHelper";
    private const string NativeTools = "tarnwick.core.common.NativeTools";

    /// <summary>Test mode: everything comes within seconds.</summary>
    public static bool IsDebugMode => RunningGame.Single<State>().IsDebugMode;

    public static void Init(bool debug)
    {
        RunningGame.Single<State>().IsDebugMode = debug;
        // Older reminders are cleared first, so that they don't remain beside the new ones.
        UnscheduleAll();
        try
        {
            // The rows are built before Call enters its Try, so a FormatException from a text
            // comes out here; the catch then leaves no reminders set.
            Call(Helper, "Init", string.Join(LocalNotificationDef.DELIMITER_ROWS, All(debug ? 1 : 0)));
        }
        catch (FormatException)
        {
            UnscheduleAll();
        }
    }

    public static void UnscheduleAll()
    {
        // Reminders are cancelled in two ways: through the helper, and one by one by the ids saved
        // under SCHEDULE_KEY. A failure of the first is only logged, so the second still runs.
        Call(Helper, "UnscheduleAll");
        string? old = UserManager.Instance.GetValue(UMFields.SCHEDULE_KEY, "");
        if (string.IsNullOrEmpty(old))
        {
            return;
        }
        // Parts that are not numbers are skipped: "12_x_34" cancels 12 and 34.
        foreach (string part in old.Split(SEPARATOR, StringSplitOptions.RemoveEmptyEntries))
        {
            if (long.TryParse(part, out long id))
            {
                Try(nameof(qvnLocalNotificationManager.cancelNotification), () => qvnLocalNotificationManager.cancelNotification(id));
            }
        }
        // The ids are used up, so the next call finds nothing to cancel here.
        UserManager.Instance.Remove(UMFields.SCHEDULE_KEY);
    }

    public static void ScheduleLifes(int delayInSeconds)
    {
        if (IsNotificationsEnabledInGame())
        {
            Call(Helper, "ScheduleLifes", delayInSeconds);
        }
    }

    public static void ScheduleDays()
    {
        if (IsNotificationsEnabledInGame())
        {
            Call(Helper, "ScheduleDays");
        }
    }

    public static bool IsNotificationsEnabledInGame() => UserManager.Instance.GetValue(UMFields.NOTIFICATION);

    public static bool IsLocalNotificationsEnabledAtAndroidLevel()
    {
        try
        {
            // This doesn't go through Try because it needs an answer; if the device gives none,
            // reminders count as enabled.
            return DeviceBridge.Call<bool>(NativeTools, "IsLocalNotificationsEnabledAtAndroidLevel");
        }
        catch (Exception error)
        {
            Log.Warning($"the device does not say whether it shows reminders: {error.Message}");
            return true;
        }
    }

    public static void OpenAndroidNotificationsSettingPage() => Call(NativeTools, "OpenAndroidNotificationsSettingPage");

    private static IEnumerable<LocalNotificationDef> All(int debug)
    {
        // This row has -1 in place of a delay, since the seconds are only known when ScheduleLifes
        // is called.
        yield return new(LocalNotificationType.Life, -1,
            Translate("schedule.lives.restored.title"), Translate("schedule.lives.restored.message"), debug);
        (LocalNotificationType Type, int Days, int Number)[] days =
            [(LocalNotificationType.Day1, 1, 1), (LocalNotificationType.Day3, 2, 3), (LocalNotificationType.Day5, 2, 5), (LocalNotificationType.Day15, 10, 15)];
        // Each delay counts from the reminder before it, not from the day of leaving: 1, 2, 2 and
        // 10 days add up to days 1, 3, 5 and 15. The row for Day3 therefore holds 172800 seconds.
        foreach ((LocalNotificationType type, int afterLast, int number) in days)
        {
            yield return new(type, afterLast * Day,
                Translate($"schedule.comeBack.day_{number}.title"), Translate($"schedule.comeBack.day_{number}.message"), debug);
        }
    }

    private static void Call(string className, string method, params object?[] arguments) =>
        Try(method, () => DeviceBridge.Call(className, method, arguments));

    // A reminder that can't be set never stops the game.
    private static void Try(string method, Action call)
    {
        try
        {
            call();
        }
        catch (Exception error)
        {
            Log.Warning($"{method}: {error.Message}");
        }
    }

    private sealed class State
    {
        public bool IsDebugMode { get; set; }
    }
}
